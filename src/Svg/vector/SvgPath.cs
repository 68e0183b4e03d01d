/*
 * Holds the shape and paint of a path and turns them into copies, bounding boxes, pens and SVG
 * text. Shape and paint are independent: hasFill and hasStroke decide whether the colours,
 * gradient and width are used at all. The Clone methods make a deep copy through Copy and then
 * repaint only the copy through Fill and Stroke. Export relies on the gradients having received
 * their ids before, which SvgNode does when it writes the root.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>One or more subpaths with one fill and one stroke. The points lie in the coordinates of the tree's root.</summary>
public sealed partial class SvgPath : SvgGraphics
{
    /// <summary>
    /// Length of a smoothing handle as a share of its segment: a segment of length 10 gets a handle
    /// of about 3.9.
    /// </summary>
    public const float HANDLE_RATIO = 0.39026284f;

    public List<SvgBezierPath>? paths;
    /// <summary>
    /// Must be set for a gradient to show as well; a gradient alone fills nothing.
    /// </summary>
    public bool hasFill;
    public SvgGradient? gradient; // fills instead of fillColor
    public uint fillColor;
    public string fillRule = "nonzero";
    public bool hasStroke;
    public uint strokeColor;
    public float strokeWidth;
    public string strokeLineCap = "butt";
    public string strokeLineJoin = "miter";
    public float strokeMiterLimit = 10;
    public float[]? strokeDashArray;
    public float strokeDashOffset;

    public override bool Selected
    {
        get => paths?.Any(path => path.Selected) == true;
        set
        {
            foreach (SvgBezierPath path in paths ?? [])
            {
                path.Selected = value;
                // Selecting leaves the points as they are, but unselecting clears them too, so
                // that no selected point remains in an unselected subpath.
                if (!value) path.UnSelectAllPoints();
            }
        }
    }

    /// <summary>
    /// Also true when there are no subpaths, where Selected is false. False guarantees that paths
    /// is not null, which callers use.
    /// </summary>
    [MemberNotNullWhen(false, nameof(paths))]
    public bool AllSelected => paths?.All(path => path.Selected) != false;

    public override SvgGraphics Clone() => Copy();

    public override SvgGraphics Clone(uint fillColor)
    {
        SvgPath copy = Copy();
        copy.Fill(fillColor);
        return copy;
    }

    public override SvgGraphics Clone(uint strokeColor, float strokeWidth)
    {
        SvgPath copy = Copy();
        copy.Stroke(strokeColor, strokeWidth);
        return copy;
    }

    public override SvgGraphics Clone(uint fillColor, uint strokeColor, float strokeWidth)
    {
        SvgPath copy = Copy();
        copy.Fill(fillColor);
        copy.Stroke(strokeColor, strokeWidth);
        return copy;
    }

    public override SvgGraphics Clone(int gradientType, uint color1, uint color2, SvgNode root)
    {
        SvgPath copy = Copy();
        SKRect bounds = CalcBoundingRect();
        // The box is measured in the points' own coordinates, so the gradient needs no further
        // mapping and gets the identity. If no gradient results, the copy has no fill.
        copy.gradient = CreateGradient(gradientType, color1, color2, bounds, new(bounds.MidX, bounds.MidY), SvgMatrix.identity);
        copy.hasFill = copy.gradient != null;
        return copy;
    }

    /// <summary>Without the width of the stroke.</summary>
    public override SKRect CalcBoundingRect()
    {
        SKRect? bounds = null;
        foreach (SvgBezierPath path in paths ?? [])
        {
            // Starts from the first box and not from an empty rectangle, which would draw in the
            // origin: a box from (10, 10) to (20, 20) would then begin at (0, 0). Subpaths without
            // a box are passed over.
            if (path.CalcBoundingRect() is { } box) bounds = SKRect.Union(bounds ?? box, box);
        }

        return bounds ?? default;
    }

    public override SKRect CalcPaintedRect()
    {
        SKRect bounds = CalcBoundingRect();
        // An empty path must not be widened, or it would seem to paint a small square at the
        // origin.
        if (!hasStroke || bounds == default) return bounds;
        float half = strokeWidth / 2;
        bounds.Inflate(half, half);
        // With other joins and caps no paint lies further than half the width from the line, so
        // the widened box is enough and the costly outline is saved.
        if (strokeLineJoin != "miter" && strokeLineCap != "square") return bounds;

        // Sharp corners reach further.
        using SKPaint pen = MakePen();
        using SKPath? line = GetGraphicsPath(), outline = pen.GetFillPath(line);
        return outline is { IsEmpty: false } ? SKRect.Union(bounds, outline.TightBounds) : bounds;
    }

    /// <summary>The stroke's width, ends and corners, without colour and dashes. The caller disposes it.</summary>
    public SKPaint MakePen()
    {
        var pen = new SKPaint();
        ShapePen(pen);
        return pen;
    }

    /// <summary>
    /// Sets only the shape of the stroke, so a colour or dash effect that the caller gave the pen
    /// survives. Unknown names of caps and joins fall back to butt and miter, the defaults of SVG.
    /// </summary>
    internal void ShapePen(SKPaint pen)
    {
        pen.IsAntialias = true;
        pen.Style = SKPaintStyle.Stroke;
        pen.StrokeWidth = strokeWidth;
        pen.StrokeCap = strokeLineCap switch { "round" => SKStrokeCap.Round, "square" => SKStrokeCap.Square, _ => SKStrokeCap.Butt };
        pen.StrokeJoin = strokeLineJoin switch { "round" => SKStrokeJoin.Round, "bevel" => SKStrokeJoin.Bevel, _ => SKStrokeJoin.Miter };
        pen.StrokeMiter = strokeMiterLimit;
    }

    /// <summary>Changes the stroke's width and its dashes.</summary>
    public void ScaleStroke(float factor)
    {
        // TransformPath leaves the width alone, so scaling a path with its stroke takes both
        // calls. Factor 1.5 turns width 2 with dashes 4, 2 into width 3 with dashes 6, 3. The
        // miter limit is a ratio to the width and stays.
        strokeWidth *= factor;
        strokeDashOffset *= factor;
        strokeDashArray = strokeDashArray?.Select(dash => dash * factor).ToArray();
    }

    public override void ExportSvg(StringBuilder sb, SvgMatrix transform)
    {
        sb.Append($"<path transform=\"{SvgWriter.Matrix(transform)}\" ");
        if (hasFill)
        {
            sb.Append($"fill-rule=\"{fillRule}\" ");
            // The id must match the one written in the defs element. When there is no fill, "none"
            // has to be written out, because SVG fills with black by default.
            sb.Append($"fill=\"{(gradient == null ? SvgGradient.ColorBytesToHex(fillColor) : $"url(#{gradient.id})")}\" ");
        }
        else sb.Append("fill=\"none\" ");
        if (hasStroke)
        {
            sb.Append($"stroke=\"{SvgGradient.ColorBytesToHex(strokeColor)}\" stroke-width=\"{SvgWriter.Number(strokeWidth)}\" ");
            sb.Append($"stroke-linecap=\"{strokeLineCap}\" stroke-linejoin=\"{strokeLineJoin}\" ");
            sb.Append($"stroke-miterlimit=\"{SvgWriter.Number(strokeMiterLimit)}\" ");
            sb.Append($"stroke-dasharray=\"{string.Join(", ", (strokeDashArray ?? []).Select(SvgWriter.Number))}\" ");
            sb.Append($"stroke-dashoffset=\"{SvgWriter.Number(strokeDashOffset)}\" ");
        }
        else sb.Append("stroke=\"none\" ");
        ExportOpacity(sb);
        if (paths != null) sb.Append($"d=\"{PathData(paths)}\" ");
        sb.Append("/>\n");
    }

    private SvgPath Copy()
    {
        // The memberwise copy shares every reference, so whatever can be changed in place is
        // copied again below. A new field holding a list, an array or another mutable object must
        // be added here, or editing a copy would alter its source.
        var copy = (SvgPath)MemberwiseClone();
        copy.rectBoundPath = rectBoundPath?.Clone();
        copy.paths = paths == null ? null : [.. paths.Select(path => path.Clone())];
        copy.gradient = gradient?.Clone();
        copy.strokeDashArray = strokeDashArray == null ? null : [.. strokeDashArray];
        return copy;
    }

    /// <summary>A transparent colour means no fill.</summary>
    public void Fill(uint colour)
    {
        hasFill = !PackedColour.IsTransparent(colour);
        fillColor = hasFill ? colour : 0;
        // The gradient would otherwise go on covering the new colour.
        gradient = null;
    }

    public void Stroke(uint colour, float width)
    {
        // A visible colour and a positive width are both required; if either is missing, colour
        // and width are both reset to 0. Caps, joins and dashes are kept.
        hasStroke = !PackedColour.IsTransparent(colour) && width > 0;
        strokeColor = hasStroke ? colour : 0;
        strokeWidth = hasStroke ? width : 0;
    }

    private static string PathData(List<SvgBezierPath> paths)
    {
        var data = new StringBuilder();
        foreach (SvgBezierPath path in paths)
        {
            // Follows the same rules as GetGraphicsPath, so that the saved path matches the drawn
            // one.
            if (path.points is not { Count: >= 2 } points) continue;
            data.Append('M').Append(Pair(points[0].point));
            for (int i = 1; i < points.Count; i++) AppendCurve(data, points[i - 1], points[i]);
            if (!path.closed) continue;
            // The closing segment may be curved, and Z alone would draw it straight.
            AppendCurve(data, points[^1], points[0]);
            data.Append('Z');
        }
        return data.ToString();
    }

    /// <summary>
    /// Writes absolute coordinates, so the handles are added to their points: from (0, 0) with
    /// handle2 (3, 0) to (10, 0) with handle1 (-3, 0), the control points are (3, 0) and (7, 0).
    /// Zero handles give a straight line.
    /// </summary>
    private static void AppendCurve(StringBuilder data, SvgBezierPoint from, SvgBezierPoint to) =>
        data.Append($"C{Pair(from.point + from.handle2)} {Pair(to.point + to.handle1)} {Pair(to.point)}");

    private static string Pair(Vector2 point) => $"{SvgWriter.Number(point.X)} {SvgWriter.Number(point.Y)}";
}
