/*
 * Holds a picture in its encoded form and writes the same bytes back as a base64 data URI on
 * export. The rectangle stays in the image's own coordinates and the node's transform places it,
 * so moving an image leaves rect alone. The recolouring copies all end in the plain Clone.
 */
using System.Text;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>An encoded picture, fitted into a rectangle.</summary>
public sealed class SvgImage(SKRect rect, byte[] imgBytes, string imgType) : SvgGraphics
{
    public SKRect rect = rect;
    public byte[] imageBytes = imgBytes; // never changed in place, so copies share them
    public string imageType = imgType;

    public override bool Selected { get; set; }

    public override SKRect CalcBoundingRect() => rect;

    public override SvgGraphics Clone()
    {
        // The memberwise copy takes opacity and selection along, but would share the outline
        // object; it is cloned so that moving one image does not shift the other's outline.
        var copy = (SvgImage)MemberwiseClone();
        copy.rectBoundPath = rectBoundPath?.Clone();
        return copy;
    }

    // An image keeps its colours.
    public override SvgGraphics Clone(uint fillColor) => Clone();
    public override SvgGraphics Clone(uint strokeColor, float strokeWidth) => Clone();
    public override SvgGraphics Clone(uint fillColor, uint strokeColor, float strokeWidth) => Clone();
    public override SvgGraphics Clone(int gradientType, uint color1, uint color2, SvgNode root) => Clone();

    public override void ExportSvg(StringBuilder sb, SvgMatrix transform)
    {
        sb.Append($"<image transform=\"{SvgWriter.Matrix(transform)}\" ");
        sb.Append($"x=\"{SvgWriter.Number(rect.Left)}\" y=\"{SvgWriter.Number(rect.Top)}\" ");
        sb.Append($"width=\"{SvgWriter.Number(rect.Width)}\" height=\"{SvgWriter.Number(rect.Height)}\" ");
        ExportOpacity(sb);
        // The type sits inside a quoted attribute, where a bare quote would end the value early.
        string type = SvgWriter.Text(imageType).Replace("\"", "&quot;");
        sb.Append($"xlink:href=\"data:image/{type};base64,{Convert.ToBase64String(imageBytes)}\" />\n");
    }
}
