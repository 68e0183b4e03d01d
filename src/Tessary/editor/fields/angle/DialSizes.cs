namespace Tessary.Blockwork;

/// <summary>The measures of one kind of direction dial, in layout units.</summary>
/// <param name="Half">Half the side of the element.</param>
/// <param name="Radius">Of the disc, on whose rim the handle lies.</param>
internal sealed record DialSizes(
    float Half, float Radius, float HandleRadius, float HandleGlowWidth, float AngleMarkInnerRadius, float AngleMarkOuterRadius,
    float AngleMarkWidth, float AngleLineWidth)
{
    /// <summary>The dial of a block's field, which grows with the skin.</summary>
    public static DialSizes InBlocks => new(60 * Skin, 47 * Skin, 10 * Skin, 3 * Skin, 34 * Skin, 40 * Skin, Skin, Skin);

    /// <summary>The dial for the direction of a sprite.</summary>
    public static DialSizes ForSprites => new(72, 52, 16, 4, 31.5f, 37.5f, 1, 1);

    public float BackStrokeWidth { get; } = Skin;

    public float CenterRadius { get; } = 2 * Skin;

    public float ArrowWidth => 2 * HandleRadius;

    private static float Skin => VEStaticData.SkinScale;
}
