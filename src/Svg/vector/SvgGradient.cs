/*
 * Describes the colour gradients that fill shapes, both for drawing and for SVG text. The base
 * class holds colours, stops, spread and matrix, while the linear and radial classes add their
 * geometry and pass it to a shader factory or to the shared export method. Both outputs take their
 * colours from AllStops, so screen and file agree. The id has to be set before the export, which
 * writes it into the element.
 */
using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>
/// The gradient of a path or text. The editor makes gradients of two colours; those read from a drawing may have more,
/// and keep them until they are recoloured.
/// </summary>
public abstract class SvgGradient(uint color1, uint color2, SvgMatrix matrix)
{
    public readonly record struct Stop(float offset, uint color);

    /// <summary>Given by the writer, so that shapes can refer to the gradient.</summary>
    public string? id;
    /// <summary>
    /// Drawing and export read these two colours only while stops is null; changing them alone does
    /// not recolour a gradient that has stops.
    /// </summary>
    public uint color1 = color1;
    public uint color2 = color2;
    public SvgMatrix matrix = matrix;

    /// <summary>Null for <see cref="color1"/> at 0 and <see cref="color2"/> at 1.</summary>
    public Stop[]? stops;
    public SKShaderTileMode spread = SKShaderTileMode.Clamp;

    public SvgMatrix Matrix => matrix;
    public uint Color1 => color1;
    public uint Color2 => color2;

    /// <summary>
    /// Makes a new native shader on each call, so whoever calls it has to dispose it.
    /// </summary>
    public abstract SKShader GetGraphicsShader();

    public abstract SvgGradient Clone();

    public abstract void ExportSvg(StringBuilder sb);

    /// <summary>
    /// The new matrix stands on the left and so acts after the present one; the geometry itself is
    /// left as it was.
    /// </summary>
    public void Transform(SvgMatrix mat) => matrix = mat * matrix;

    /// <summary>#RRGGBB, or #RRGGBBAA when not opaque.</summary>
    public static string ColorBytesToHex(uint colour)
    {
        SKColor c = PackedColour.Unpack(colour);
        return c.Alpha == 255 ? $"#{c.Red:X2}{c.Green:X2}{c.Blue:X2}" : $"#{c.Red:X2}{c.Green:X2}{c.Blue:X2}{c.Alpha:X2}";
    }

    protected Stop[] AllStops => stops ?? [new(0, color1), new(1, color2)];

    protected SKColor[] Colours => [.. AllStops.Select(stop => PackedColour.Unpack(stop.color))];

    protected float[] Offsets => [.. AllStops.Select(stop => stop.offset)];

    /// <summary>
    /// Carries over what the constructors do not take. Both gradients then share one stops array,
    /// so replace it instead of writing into it. The id is not copied: a clone has none until it is
    /// given one.
    /// </summary>
    protected T WithDetailsOfThis<T>(T copy) where T : SvgGradient
    {
        copy.stops = stops;
        copy.spread = spread;
        return copy;
    }

    protected void ExportSvg(StringBuilder sb, string element, params (string Name, float Value)[] geometry)
    {
        sb.Append('<').Append(element);
        foreach ((string name, float value) in geometry) sb.Append($" {name}=\"{SvgWriter.Number(value)}\"");
        // With userSpaceOnUse the numbers are coordinates, as the shader takes them; SVG's default
        // would read them as fractions of the shape's bounding box.
        sb.Append($" gradientUnits=\"userSpaceOnUse\" id=\"{id}\"");
        if (matrix != SvgMatrix.identity) sb.Append($" gradientTransform=\"{SvgWriter.Matrix(matrix)}\"");
        // Clamp needs no attribute, because it matches pad, SVG's default.
        if (spread == SKShaderTileMode.Mirror) sb.Append(" spreadMethod=\"reflect\"");
        if (spread == SKShaderTileMode.Repeat) sb.Append(" spreadMethod=\"repeat\"");
        sb.Append(">\n");
        // Alpha travels inside the colour, as no stop-opacity is written: red with alpha 128
        // becomes #FF000080.
        foreach (Stop stop in AllStops)
            sb.Append($"<stop offset=\"{SvgWriter.Number(stop.offset)}\" stop-color=\"{ColorBytesToHex(stop.color)}\"/>\n");
        sb.Append("</").Append(element).Append(">\n");
    }
}

public sealed class SvgLinearGradient(uint color1, uint color2, Vector2 start, Vector2 end, SvgMatrix matrix)
    : SvgGradient(color1, color2, matrix)
{
    private readonly Vector2 start = start;
    private readonly Vector2 end = end;

    public SvgLinearGradient(uint color1, uint color2, Vector2 start, Vector2 end)
        : this(color1, color2, start, end, SvgMatrix.identity) { }

    public Vector2 Start => start;
    public Vector2 End => end;

    /// <summary>
    /// The matrix goes in as the shader's local matrix, so start and end are passed untransformed,
    /// just as the export writes them beside gradientTransform.
    /// </summary>
    public override SKShader GetGraphicsShader() =>
        SKShader.CreateLinearGradient(new(start.X, start.Y), new(end.X, end.Y), Colours, Offsets, spread, matrix);

    public override SvgGradient Clone() => WithDetailsOfThis(new SvgLinearGradient(color1, color2, start, end, matrix));

    public override void ExportSvg(StringBuilder sb) =>
        ExportSvg(sb, "linearGradient", ("x1", start.X), ("y1", start.Y), ("x2", end.X), ("y2", end.Y));
}

public sealed class SvgRadialGradient(uint color1, uint color2, Vector2 center, float radius, SvgMatrix matrix)
    : SvgGradient(color1, color2, matrix)
{
    private readonly Vector2 center = center;
    private readonly float radius = radius;

    public SvgRadialGradient(uint color1, uint color2, Vector2 center, float radius)
        : this(color1, color2, center, radius, SvgMatrix.identity) { }

    public Vector2 Center => center;
    public float Radius => radius;

    /// <summary>
    /// There is a single radius, so an elliptical or slanted gradient can come only from the
    /// matrix.
    /// </summary>
    public override SKShader GetGraphicsShader() =>
        SKShader.CreateRadialGradient(new(center.X, center.Y), radius, Colours, Offsets, spread, matrix);

    public override SvgGradient Clone() => WithDetailsOfThis(new SvgRadialGradient(color1, color2, center, radius, matrix));

    public override void ExportSvg(StringBuilder sb) =>
        ExportSvg(sb, "radialGradient", ("cx", center.X), ("cy", center.Y), ("r", radius));
}
