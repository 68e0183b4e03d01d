using System.Text;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>One line of a text.</summary>
public readonly record struct SvgTspan(string text);

/// <summary>Lines of text, one under the other, from the node's origin.</summary>
public sealed class SvgText : SvgGraphics
{
    public const float LineHeight = 1.2f; // of the font size

    public List<SvgTspan>? tspans;
    public float fontSize = 40;

    /// <summary>From one baseline to the next; the first lies at 0.</summary>
    public float rowHeight = 40 * LineHeight;
    public uint textColor;
    public SvgGradient? gradient;

    public override bool Selected { get; set; }

    /// <summary>The lines joined; empty ones at the beginning are left out.</summary>
    public string Text
    {
        get
        {
            var text = new StringBuilder();
            foreach (SvgTspan line in tspans ?? [])
            {
                if (text.Length > 0) text.Append('\n');
                text.Append(line.text);
            }
            return text.ToString();
        }
    }

    public override SKRect CalcBoundingRect()
    {
        using var renderer = new SVGRenderer(null, 96);
        return renderer.CalcTextBoundingRect(this);
    }

    // Tails of letters hang below the box.
    public override SKRect CalcPaintedRect() => tspans == null ? default : SKRect.Inflate(CalcBoundingRect(), fontSize / 8, fontSize / 4);

    public override SvgGraphics Clone() => Copy();

    public override SvgGraphics Clone(uint fillColor)
    {
        SvgText copy = Copy();
        copy.textColor = fillColor;
        copy.gradient = null;
        return copy;
    }

    // A text has no stroke.
    public override SvgGraphics Clone(uint strokeColor, float strokeWidth) => Clone();

    public override SvgGraphics Clone(uint fillColor, uint strokeColor, float strokeWidth) => Clone(fillColor);

    /// <summary>Lays the gradient over the text as it stands in the root.</summary>
    public override SvgGraphics Clone(int gradientType, uint color1, uint color2, SvgNode root)
    {
        root.GetGraphMatrix(this, out SvgMatrix toRoot);
        SKRect bounds = SvgNode.TransformRect(toRoot, CalcBoundingRect());
        SvgText copy = Copy();
        copy.gradient = CreateGradient(gradientType, color1, color2, bounds, new(bounds.MidX, bounds.MidY), toRoot.Inverse());
        return copy;
    }

    public override void ExportSvg(StringBuilder sb, SvgMatrix transform)
    {
        string fill = gradient == null ? SvgGradient.ColorBytesToHex(textColor) : $"url(#{gradient.id})";
        sb.Append($"<text transform=\"{SvgWriter.Matrix(transform)}\" fill-rule=\"nonzero\" fill=\"{fill}\" ");
        sb.Append($"font-size=\"{SvgWriter.Number(fontSize)}\" font-family=\"Sans Serif\" font-weight=\"normal\" ");
        ExportOpacity(sb);
        if (tspans?.Any(line => HasSpacesToKeep(line.text)) == true) sb.Append("xml:space=\"preserve\" ");
        sb.Append("text-anchor=\"start\">\n");
        for (int i = 0; i < (tspans?.Count ?? 0); i++)
            sb.Append($"<tspan x=\"0\" dy=\"{SvgWriter.Number(i == 0 ? 0 : rowHeight)}\">{SvgWriter.Text(tspans![i].text)}</tspan>\n");
        sb.Append("</text>\n");
    }

    // SVG drops spaces at the ends of a line and all but one of several, unless told otherwise.
    private static bool HasSpacesToKeep(string text) => text.StartsWith(' ') || text.EndsWith(' ') || text.Contains("  ");

    private SvgText Copy()
    {
        var copy = (SvgText)MemberwiseClone();
        copy.rectBoundPath = rectBoundPath?.Clone();
        copy.tspans = tspans == null ? null : [.. tspans];
        copy.gradient = gradient?.Clone();
        return copy;
    }
}
