/*
 * Builds the shader that draws a costume with its effects. Create takes the program for the given
 * set of effects from a table, or has Compile put its source together from the fragments below,
 * then binds the picture and the values. In the program, the shape effects first move the place to
 * read from, then the colour there is read and changed. The order of the steps matters, and it
 * matches that in EffectTransform.
 */
using System.Text;
using SkiaSharp;

namespace Tessary.VM;

/// <summary>
/// The graphic effects as drawing applies them: <see cref="EffectTransform"/> holds the same formulas for touching.
/// Each mix of effects is a program of its own, so a sprite pays only for those that are on.
/// </summary>
internal static class EffectShader
{
    /// <summary>
    /// The effect mask itself is the index, so it has to lie between 0 and 127. Programs stay here
    /// for reuse and are not disposed of.
    /// </summary>
    private static readonly SKRuntimeEffect?[] _programs = new SKRuntimeEffect?[128];

    /// <param name="image">The costume.</param>
    /// <param name="skin">The costume's size in stage units at 100 %.</param>
    /// <returns>Draws the effected costume over the image's own rectangle, its origin top left.</returns>
    public static SKShader Create(SKImage image, SKSize skin, int effects, in EffectValues values, SKSamplingOptions sampling,
        SKMatrix place)
    {
        var program = _programs[effects] ??= Compile(effects);
        using var picture = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, sampling);
        using var uniforms = new SKRuntimeEffectUniforms(program);
        using var children = new SKRuntimeEffectChildren(program) { ["picture"] = picture };
        // In pixels of the image, because picture.eval expects those; skin is in stage units and
        // sets only the size of the pixelate blocks.
        uniforms["size"] = new SKSize(image.Width, image.Height);
        Set("skin", skin);
        Set("u_color", values.u_color);
        Set("u_fisheye", values.u_fisheye);
        Set("u_whirl", values.u_whirl);
        Set("u_pixelate", values.u_pixelate);
        Set("u_mosaic", values.u_mosaic);
        Set("u_brightness", values.u_brightness);
        Set("u_ghost", values.u_ghost);
        return program.ToShader(uniforms, children, place);

        void Set(string name, SKRuntimeEffectUniform value)
        {
            // Compile declares a uniform only if its effect is on, and setting a name that the
            // program lacks would throw.
            if (uniforms.Contains(name)) uniforms[name] = value;
        }
    }

    private static SKRuntimeEffect Compile(int effects)
    {
        var source = new StringBuilder("uniform shader picture; uniform float2 size;\n");
        if (Has(EffectsInfos._pixelateMask)) source.Append("uniform float2 skin;\n");
        foreach (var info in EffectsInfos.Infos.Values)
            if (Has(info.mask)) source.Append($"uniform float {info.uniformName};\n");
        if (Has(EffectsInfos._colorMask)) source.Append(HueFunctions);

        // The formulas count from the bottom left, the image from the top left, so y is flipped
        // here and back again before reading.
        source.Append("half4 main(float2 place) { float2 p = place / size; p.y = 1 - p.y;\n");
        if (Has(EffectsInfos._mosaicMask)) source.Append("p = fract(u_mosaic * p);\n");
        if (Has(EffectsInfos._pixelateMask)) source.Append(Pixelate);
        if (Has(EffectsInfos._whirlMask)) source.Append(Whirl);
        if (Has(EffectsInfos._fisheyeMask)) source.Append(Fisheye);
        // Leaving at zero alpha also keeps the division by alpha below from dividing by zero.
        source.Append("p.y = 1 - p.y; float4 c = picture.eval(p * size); if (c.a == 0) return half4(0);\n");
        // Colours arrive premultiplied. Hue and brightness need the plain colour, so alpha is
        // divided out before them and multiplied in again after; ghost simply scales all four
        // channels.
        if (Has(EffectsInfos._colorMask | EffectsInfos.brightNessMask)) source.Append("c.rgb /= c.a;\n");
        if (Has(EffectsInfos._colorMask)) source.Append("c.rgb = turnHue(c.rgb, u_color);\n");
        if (Has(EffectsInfos.brightNessMask)) source.Append("c.rgb = clamp(c.rgb + u_brightness, 0, 1);\n");
        if (Has(EffectsInfos._colorMask | EffectsInfos.brightNessMask)) source.Append("c.rgb *= c.a;\n");
        if (Has(EffectsInfos._ghostMask)) source.Append("c *= u_ghost;\n");
        source.Append("return half4(c); }");

        return SKRuntimeEffect.CreateShader(source.ToString(), out string errors)
            ?? throw new InvalidOperationException(errors);

        bool Has(int mask) => (effects & mask) != 0;
    }

    /// <summary>
    /// Reads the middle of the block, and the last block may be cut off. With skin 100 and
    /// u_pixelate 30 there are 3.33 blocks; p = 0.92 falls in block 3, which spans 90 to 100, and
    /// gives 0.95.
    /// </summary>
    private const string Pixelate = """
        { float2 blocks = skin / u_pixelate; float2 start = floor(p * blocks); p = (start + min(start + 1, blocks)) / 2 / blocks; }

        """;

    /// <summary>
    /// The turn is full at the centre and fades to none at distance 0.5. At distance 0.25, f is 0.5
    /// and the angle a quarter of u_whirl.
    /// </summary>
    private const string Whirl = """
        { float2 d = p - 0.5; float f = max(1 - 2 * length(d), 0); float a = u_whirl * f * f;
          p = 0.5 + float2(d.x * cos(a) - d.y * sin(a), d.x * sin(a) + d.y * cos(a)); }

        """;

    /// <summary>
    /// Distance 1 is the middle of a side. Inside it the power bends the distance, so 0.5 with
    /// exponent 0.5 becomes 0.71; beyond it places stay as they are. The centre is skipped because
    /// it has no direction to divide by.
    /// </summary>
    private const string Fisheye = """
        { float2 d = (p - 0.5) / 0.5; float far = length(d);
          if (far > 0) p = 0.5 + 0.5 * d / far * pow(min(far, 1), u_fisheye) * max(far, 1); }

        """;

    /// <summary>
    /// Hue is a part of a full turn: green is 2 / 6, and a turn of 0.5 makes it 0.83, magenta. The
    /// limits 0.055 and 0.09 must equal MinValue and MinSaturation in EffectTransform, or touching
    /// would see other colours than those drawn.
    /// </summary>
    private const string HueFunctions = """
        float3 turnHue(float3 c, float turn) {
          float high = max(max(c.r, c.g), c.b); float chroma = high - min(min(c.r, c.g), c.b);
          float h = 0; float s = high > 0 ? chroma / high : 0; float v = high;
          if (chroma > 0) {
            if (high == c.r) h = (c.g - c.b) / chroma + (c.g < c.b ? 6 : 0);
            else if (high == c.g) h = (c.b - c.r) / chroma + 2;
            else h = (c.r - c.g) / chroma + 4;
            h /= 6;
          }
          if (v < 0.055) { h = 0; s = 1; v = 0.055; }
          else if (s < 0.09) { h = 0; s = 0.09; }
          h = fract(h + turn + 1);
          float3 k = abs(fract(float3(h) + float3(1, 2.0 / 3, 1.0 / 3)) * 6 - 3);
          return v * mix(float3(1), clamp(k - 1, 0, 1), s);
        }

        """;
}
