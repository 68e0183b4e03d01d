namespace Tessary.VM;

/// <summary>The names of the groups of layers.</summary>
internal static class StageLayering
{
    public const string BACKGROUND_LAYER = "background";
    public const string VIDEO_LAYER = "video";
    public const string PEN_LAYER = "pen";
    public const string SPRITE_LAYER = "sprite";

    /// <summary>From back to front.</summary>
    public static string[] LAYER_GROUPS() => [BACKGROUND_LAYER, VIDEO_LAYER, PEN_LAYER, SPRITE_LAYER];
}
