/*
 * Converts the effect values that blocks use into the numbers for drawing. Each entry of Infos
 * ties an effect's name to a single-bit mask, a converter and a shape flag, and EffectValues.Set
 * uses the same mask to choose the field it writes. ClampEffect works on the block's value, not on
 * the converted one. A new effect needs a free bit, an entry in Infos and a case in Set.
 */
namespace Tessary.VM;

/// <summary>The seven graphic effects: how a block's value becomes the number that drawing works with.</summary>
internal static class EffectsInfos
{
    /// <param name="shapeChanges">The effect moves pixels, so the outline must be found anew.</param>
    internal readonly record struct Info(
        string toggleName, string uniformName, int mask, Func<float, float> converter, bool shapeChanges);

    public const int _colorMask = 1;
    public const int _fisheyeMask = 2;
    public const int _whirlMask = 4;
    public const int _pixelateMask = 8;
    public const int _mosaicMask = 16;
    public const int brightNessMask = 32;
    public const int _ghostMask = 64;

    /// <summary>
    /// Must list the same effects as the entries of Infos whose shapeChanges is true, since nothing
    /// else keeps the two in step.
    /// </summary>
    public const int ShapeMasks = _fisheyeMask | _whirlMask | _pixelateMask | _mosaicMask;

    /// <summary>
    /// For example, color 250 gives 0.25, and -50 gives -0.25 because the remainder keeps its sign.
    /// Mosaic 25 gives 3.5, which rounds to 4, but 15 gives 2.5, which rounds to the even 2. Ghost
    /// 25 gives 0.75, so a higher ghost means a smaller number.
    /// </summary>
    public static readonly Dictionary<string, Info> Infos = new()
    {
        ["color"] = new("ENABLE_color", "u_color", _colorMask, x => x / 200 % 1, false),
        ["fisheye"] = new("ENABLE_fisheye", "u_fisheye", _fisheyeMask, x => Math.Max(0, (x + 100) / 100), true),
        ["whirl"] = new("ENABLE_whirl", "u_whirl", _whirlMask, x => -x * MathF.PI / 180, true),
        ["pixelate"] = new("ENABLE_pixelate", "u_pixelate", _pixelateMask, x => Math.Abs(x) / 10, true),
        ["mosaic"] = new("ENABLE_mosaic", "u_mosaic", _mosaicMask,
            x => Math.Clamp(MathF.Round((Math.Abs(x) + 10) / 10), 1, 512), true),
        ["brightness"] = new("ENABLE_brightness", "u_brightness", brightNessMask, x => Math.Clamp(x, -100, 100) / 100, false),
        ["ghost"] = new("ENABLE_ghost", "u_ghost", _ghostMask, x => 1 - Math.Clamp(x, 0, 100) / 100, false),
    };
}

/// <summary>The numbers that drawing and touching work with; see <see cref="EffectsInfos"/>.</summary>
internal record struct EffectValues
{
    /// <summary>
    /// All are 0 in a default value, which for u_ghost is what a ghost of 100 converts to; start
    /// from Neutral, which matches converting 0 for each effect.
    /// </summary>
    public float u_color, u_fisheye, u_whirl, u_pixelate, u_mosaic, u_brightness, u_ghost;

    /// <summary>A picture without any effect.</summary>
    public static readonly EffectValues Neutral = new() { u_fisheye = 1, u_mosaic = 1, u_ghost = 1 };

    /// <summary>
    /// Expects a converted value and one single mask; a combination such as ShapeMasks matches no
    /// case and changes nothing.
    /// </summary>
    public void Set(int mask, float value)
    {
        switch (mask)
        {
            case EffectsInfos._colorMask: u_color = value; break;
            case EffectsInfos._fisheyeMask: u_fisheye = value; break;
            case EffectsInfos._whirlMask: u_whirl = value; break;
            case EffectsInfos._pixelateMask: u_pixelate = value; break;
            case EffectsInfos._mosaicMask: u_mosaic = value; break;
            case EffectsInfos.brightNessMask: u_brightness = value; break;
            case EffectsInfos._ghostMask: u_ghost = value; break;
        }
    }
}

/// <summary>Keeps the effects of the looks blocks in their range.</summary>
internal static class ClampEffect
{
    /// <summary>
    /// Ghost 150 becomes 100 and brightness -130 becomes -100; other effects pass through with only
    /// the narrowing to float.
    /// </summary>
    public static float Clamp(string effect, double value) => (float)(effect switch
    {
        "ghost" => MathUtil.Clampd(value, 0, 100),
        "brightness" => MathUtil.Clampd(value, -100, 100),
        _ => value,
    });
}
