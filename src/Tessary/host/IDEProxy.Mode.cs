namespace Tessary.Proxy;

/// <summary>What the host of the IDE tells it before it starts, and how the IDE reports back.</summary>
internal static partial class IDEProxy
{
    public static TessaryMode Mode { get; set; }

    public static bool IsTeacherMode { get; set; }

    /// <summary>The lesson has fixed all values: fields and text inputs can only be read.</summary>
    public static bool StaticParam { get; set; }

    public static bool IsChallengeMode => Mode == TessaryMode.Challenge;

    public static bool IsOverseaMode => Mode == TessaryMode.Oversea;
}
