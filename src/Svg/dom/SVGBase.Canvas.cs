using System.Text;
using System.Xml;
using SkiaSharp;

namespace Tessary.SvgEngine;

public sealed partial class SVGBase
{
    /// <summary>
    /// The drawing with a canvas around all that it draws. Null when its own canvas cuts nothing off, and when there is nothing to show.
    /// </summary>
    /// <param name="shown">What its own canvas shows, in the drawing's coordinates.</param>
    /// <param name="visible">What lies outside doesn't matter. Null when all of it does.</param>
    /// <param name="tryReserve">See <see cref="TryReserve"/>.</param>
    public static string? ShowWhole(string svg, SKRect shown, SKRect? visible, Predicate<long>? tryReserve)
    {
        const float tolerance = 2; // edges are smooth, and the area is found to a unit
        if (getFromString(svg) is not { rootElement: not null } document) return null;
        document.TryReserve = tryReserve;
        using SKPicture picture = document.DrawWithoutCanvas(out SKRect around);
        shown.Inflate(tolerance, tolerance);
        if (shown.Contains(SKRect.Intersect(around, visible ?? around))) return null;

        // The bounds are generous: they count the widest line everywhere, and what is clipped.
        SKRect drawn = PictureImage.FindDrawnArea(picture, around);
        drawn = SKRect.Intersect(drawn, visible ?? drawn);
        return drawn.IsEmpty || shown.Contains(drawn) ? null : WithCanvas(svg, SKRectI.Ceiling(drawn, outwards: true));
    }

    /// <summary>Draws in the drawing's own coordinates, whatever the document says about its size, which it forgets.</summary>
    private SKPicture DrawWithoutCanvas(out SKRect around)
    {
        Svg root = rootElement!; // the caller has seen it
        SKSize size = root.viewBox is { } box ? new(box.width, box.height) : SizeToDraw; // percentages count in it
        if (size.Width <= 0 || size.Height <= 0) size = new(DEFAULT_PICTURE_WIDTH, DEFAULT_PICTURE_HEIGHT);
        (root.viewBox, root.width, root.height) = (null, null, null);
        return renderToPicture(size.Width, size.Height, out _, out around);
    }

    private static string WithCanvas(string svg, SKRectI area)
    {
        using var text = new StringReader(WithoutDeclaration(svg));
        using XmlReader reader = SVGParser.OpenReader(text);
        var result = new StringBuilder();
        // Copied as it comes: a tree in memory takes minutes for drawings that nest thousands of levels.
        using (var writer = XmlWriter.Create(result, new() { OmitXmlDeclaration = true }))
        {
            reader.MoveToContent();
            writer.WriteStartElement(reader.Prefix, reader.LocalName, reader.NamespaceURI);
            while (reader.MoveToNextAttribute())
            {
                if (reader.Name is not ("width" or "height" or "viewBox"))
                    writer.WriteAttributeString(reader.Prefix, reader.LocalName, reader.NamespaceURI, reader.Value);
            }
            writer.WriteAttributeString("width", $"{area.Width}");
            writer.WriteAttributeString("height", $"{area.Height}");
            writer.WriteAttributeString("viewBox", $"{area.Left} {area.Top} {area.Width} {area.Height}");
            reader.Read();
            while (reader.Depth > 0) writer.WriteNode(reader, defattr: false);
        }
        return result.ToString();
    }
}
