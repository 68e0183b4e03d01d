using System.Text;
using Engine;
using SkiaSharp;
using Tessary.SvgEngine;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.Tests.Svg;

/// <summary>Draws SVG text as the stage does, and sends it through the editable model as the paint editor does.</summary>
internal static class TestDrawing
{
    public static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "drawings");

    /// <summary>A document of 240 x 180 around some elements.</summary>
    public static string Svg(string content, string attributes = "width=\"240\" height=\"180\"") =>
        $"<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" {attributes}>{content}</svg>";

    public static SVGBase Parse(string svg) =>
        SVGBase.getFromString(svg) ?? throw new InvalidDataException("The drawing cannot be read: " + svg);

    public static Texture Draw(string svg, float scale = 1)
    {
        using SKPicture picture = Parse(svg).renderToPicture(out SKSize size, out _);
        using var target = new RenderTarget((int)Math.Ceiling(size.Width * scale), (int)Math.Ceiling(size.Height * scale));
        target.Canvas.Clear(SKColors.White);
        target.Canvas.Scale(scale);
        target.Canvas.DrawPicture(picture);
        return target.ReadTexture();
    }

    /// <summary>Opened in the editor and saved at once.</summary>
    public static string SavedAgain(string svg)
    {
        SVGBase document = Parse(svg);
        document.renderToPicture(out SKSize size, out _).Dispose();
        var text = new StringBuilder();
        document.ToSvgNode().ExportSvg(text, true);
        return Svg("\n" + text, FormattableString.Invariant($"version=\"1.1\" width=\"{size.Width}\" height=\"{size.Height}\""));
    }

    /// <summary>As the paint editor shows it.</summary>
    public static Texture DrawModel(string svg, float scale = 1)
    {
        SVGBase document = Parse(svg);
        document.renderToPicture(out SKSize size, out _).Dispose();
        using var target = new RenderTarget((int)Math.Ceiling(size.Width * scale), (int)Math.Ceiling(size.Height * scale));
        using SKPicture picture = new SvgDocument { root = document.ToSvgNode() }
            .RenderToPicture(target.Width, target.Height, new SKRect(0, 0, target.Width / scale, target.Height / scale));
        target.Canvas.Clear(SKColors.White);
        target.Canvas.DrawPicture(picture);
        return target.ReadTexture();
    }

    public static SvgNode Model(string content) => Parse(Svg(content)).ToSvgNode();

    /// <summary>The pixel at a place counted from the top left.</summary>
    public static Rgba At(Texture picture, int x, int y) => picture[x, picture.Height - 1 - y];
}
