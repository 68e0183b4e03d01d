namespace Tessary.VM;

/// <summary>
/// The graphic effects on the processor: touching sees what <see cref="EffectShader"/> draws.
/// A formula that changes here has to change there too.
/// </summary>
internal static class EffectTransform
{
    public const float CENTER_X = 0.5f;
    public const float CENTER_Y = 0.5f;

    // Black and grey have no hue to turn, so the colour effect first gives them a little colour.
    public const double MinValue = 0.055;
    public const double MinSaturation = 0.09;

    public static (float u, float v) transformPoint(Drawable drawable, float u, float v) =>
        transformPoint(drawable.enabledEffects, drawable.getUniforms().effectInfos, drawable.skinSizeWidth, drawable.skinSizeHeight, u, v);

    /// <summary>Where in the costume the colour shown at (u, v) comes from. (0, 0) is its bottom left corner.</summary>
    public static (float u, float v) transformPoint(
        int enabledEffects, in EffectValues values, float skinWidth, float skinHeight, float u, float v)
    {
        if ((enabledEffects & EffectsInfos._mosaicMask) != 0)
        {
            u = values.u_mosaic * u % 1;
            v = values.u_mosaic * v % 1;
        }
        if ((enabledEffects & EffectsInfos._pixelateMask) != 0)
        {
            float tx = skinWidth / values.u_pixelate, ty = skinHeight / values.u_pixelate;
            u = MiddleOfBlock(u, tx);
            v = MiddleOfBlock(v, ty);
        }
        if ((enabledEffects & EffectsInfos._whirlMask) != 0)
        {
            float dx = u - CENTER_X, dy = v - CENTER_Y;
            float factor = Math.Max(1 - 2 * MathF.Sqrt(dx * dx + dy * dy), 0);
            var (sin, cos) = MathF.SinCos(values.u_whirl * factor * factor);
            u = CENTER_X + dx * cos - dy * sin;
            v = CENTER_Y + dx * sin + dy * cos;
        }
        if ((enabledEffects & EffectsInfos._fisheyeMask) != 0)
        {
            float vx = (u - CENTER_X) / 0.5f, vy = (v - CENTER_Y) / 0.5f;
            float length = MathF.Sqrt(vx * vx + vy * vy);
            // The exact centre has no direction to move in.
            if (length == 0) return (CENTER_X, CENTER_Y);
            float r = MathF.Pow(Math.Min(length, 1), values.u_fisheye) * Math.Max(length, 1);
            u = CENTER_X + 0.5f * (vx / length) * r;
            v = CENTER_Y + 0.5f * (vy / length) * r;
        }
        return (u, v);
    }

    /// <param name="blocks">How many fit into the costume; of the last one only a part may lie in it.</param>
    private static float MiddleOfBlock(float place, float blocks)
    {
        float start = MathF.Floor(place * blocks);
        return (start + Math.Min(start + 1, blocks)) / 2 / blocks;
    }

    /// <param name="colour">Premultiplied, as is the result.</param>
    /// <param name="effectMask">The effects to apply; 0 applies all that are on.</param>
    public static uint transformColor(Drawable drawable, uint colour, int effectMask) => transformColor(
        effectMask == 0 ? drawable.enabledEffects : drawable.enabledEffects & effectMask, drawable.getUniforms().effectInfos, colour);

    public static uint transformColor(int effects, in EffectValues values, uint colour)
    {
        int alpha = Color.Alpha(colour);
        if (alpha == 0) return colour;
        int r = Color.Red(colour), g = Color.Green(colour), b = Color.Blue(colour);
        if ((effects & (EffectsInfos._colorMask | EffectsInfos.brightNessMask)) != 0)
        {
            float a = alpha / 255f;
            r = Math.Min((int)(r / a), 255);
            g = Math.Min((int)(g / a), 255);
            b = Math.Min((int)(b / a), 255);
            if ((effects & EffectsInfos._colorMask) != 0) (r, g, b) = TurnHue(r, g, b, values.u_color);
            if ((effects & EffectsInfos.brightNessMask) != 0)
            {
                int lighter = (int)(values.u_brightness * 255);
                r = Math.Clamp(r + lighter, 0, 255);
                g = Math.Clamp(g + lighter, 0, 255);
                b = Math.Clamp(b + lighter, 0, 255);
            }
            r = (int)(a * r);
            g = (int)(a * g);
            b = (int)(a * b);
        }
        if ((effects & EffectsInfos._ghostMask) != 0)
        {
            r = (int)(values.u_ghost * r);
            g = (int)(values.u_ghost * g);
            b = (int)(values.u_ghost * b);
            alpha = (int)(values.u_ghost * alpha);
        }
        return Color.Pack(r, g, b, alpha);
    }

    private static (int r, int g, int b) TurnHue(int r, int g, int b, float turn)
    {
        var hsv = rgbToHsv(Color.Pack(r, g, b));
        if (hsv.v < MinValue) hsv = new(0, 1, MinValue);
        else if (hsv.s < MinSaturation) hsv = new(0, MinSaturation, hsv.v);
        uint turned = hsvToRgb(hsv.h + turn + 1, hsv.s, hsv.v, 0);
        return (Color.Red(turned), Color.Green(turned), Color.Blue(turned));
    }

    /// <summary>Unlike <see cref="Color.rgbToHsv"/> this gives the hue as a part of a full turn.</summary>
    public static HSV rgbToHsv(uint colour)
    {
        double r = Color.Red(colour) / 255.0, g = Color.Green(colour) / 255.0, b = Color.Blue(colour) / 255.0;
        double k = 0;
        if (g < b) { (g, b) = (b, g); k = -1; }
        if (r < g) { (r, g) = (g, r); k = -1.0 / 3 - k; }
        double chroma = r - Math.Min(g, b);
        return new(Math.Abs(k + (g - b) / (6 * chroma + double.Epsilon)), chroma / (r + double.Epsilon), r);
    }

    /// <summary>The alpha of <paramref name="dst"/> stays.</summary>
    public static uint hsvToRgb(double h, double s, double v, uint dst)
    {
        var (r, g, b) = Color.MixHue(h % 1 * 6, s, v);
        return Color.Pack((int)(r * 255 + 0.5), (int)(g * 255 + 0.5), (int)(b * 255 + 0.5), Color.Alpha(dst));
    }
}
