using System.Numerics;
using System.Text;
using Engine;
using SkiaSharp;
using Tessary.SvgEngine;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

// How a costume gets onto the canvas and back.
internal sealed partial class PaintEditor
{
    private RenderTarget? _svgRenderTarget;

    /// <summary>Gets the picture after each step, with the place of its top left corner on the paper.</summary>
    public Action<Texture, int, int>? UpdateImageCallback { get; set; }

    /// <summary>The vector items as they were last rendered, as large as the paper.</summary>
    public Texture SVGRenderTex { get; } = new(PaperSize.Width, PaperSize.Height);

    /// <param name="offsetX">Where the drawing's origin lies, in units from the left edge of the stage.</param>
    /// <param name="resolution">The drawing's pixels for each unit; it grows or shrinks about the middle.</param>
    public void SetInitSvg(string svgContent, float offsetX, float offsetY, float resolution = 1)
    {
        CurPaintMode = PaintMode.Svg;
        if (SVGBase.getFromString(svgContent) is not { } document) return;

        // The model counts from the corner of the view box, the rotation centre from the drawing's origin.
        Vector2 corner = document.getRootElement()?.viewBox is { } box ? new(box.minX, box.minY) : Vector2.Zero;
        Vector2 fromCenter = corner + new Vector2(offsetX, offsetY) - PaperSize.Center / PaperSize.PixelsPerUnit;
        SvgNode root = document.ToSvgNode();
        root.Transform(SvgMatrix.MakeTranslate(fromCenter));
        root.Magnify(PaperSize.PixelsPerUnit / resolution);
        root.Transform(SvgMatrix.MakeTranslate(PaperSize.Center));
        root.InitRectBoundPath();

        List<SvgNode> nodes = root is { children: { } children, opacity: 1 } ? children : [root];
        foreach (SvgNode node in nodes.Where(node => node.CalcPaintedRect() != default)) AddSVGItem(SceneRoot.CreateSVGItem(node));
    }

    /// <param name="offsetX">Where the picture's left edge lies on the paper.</param>
    public void SetInitImage(Texture tex, int offsetX, int offsetY)
    {
        BitmapPaper.SetInitImage(tex, offsetX, offsetY);
        CurPaintMode = PaintMode.Bitmap;
    }

    /// <summary>Hands the picture on the canvas to <see cref="UpdateImageCallback"/>.</summary>
    public void UpdateImage()
    {
        if (UpdateImageCallback == null) return;
        Compose(out Texture image, out int offsetX, out int offsetY);
        UpdateImageCallback(image, offsetX, offsetY);
    }

    /// <summary>The vector drawing as a file, and where its origin lies on the stage.</summary>
    public string GetSvgContent(out float offsetX, out float offsetY)
    {
        FinishEditing();
        var text = new StringBuilder(PaintUtils.XmlDeclaration);
        SceneRoot.svgLayer.ExportSvg(text, out offsetX, out offsetY);
        return text.ToString();
    }

    public void RenderSVGItemsToTexture(IEnumerable<SVGItem> items, Texture outTex) => Render(items, outTex, Vector2.Zero);

    /// <summary>What the eyedropper magnifies.</summary>
    public Texture GetPickColorTex()
    {
        HandleMouseOut();
        SceneRoot.svgLayer.ReadPaper(SVGRenderTex);
        return BitmapPaper.GetPickColorTex(!IsBitmapMode, SVGRenderTex);
    }

    /// <summary>The colour as of the last <see cref="GetPickColorTex"/> or step. Clear outside the paper.</summary>
    public SKColorF GetPixel(Vector2 pos)
    {
        SKColorF onPaper = BitmapPaper.GetPixel(pos);
        if (IsBitmapMode && SceneRoot.SvgList.Count == 0 || !PaperSize.Whole.Contains(pos)) return onPaper;
        uint drawn = PixelBlock.PixelsOf(SVGRenderTex)[(int)pos.X + (PaperHeight - 1 - (int)pos.Y) * PaperWidth];
        return Color32Utils.ToFloats(IsBitmapMode ? Color32Utils.Over(drawn, Color32Utils.Pack(onPaper)) : drawn);
    }

    /// <summary>In bitmap mode, shapes, texts and cut-outs float over the paper until this makes pixels of them, as one step.</summary>
    public void CommitFloatingItems()
    {
        if (!_isReplaying) PushGroup(StampFloatingItems());
    }

    private List<IPaintCommand> StampFloatingItems()
    {
        if (!IsBitmapMode || SceneRoot.SvgList.Count == 0) return [];
        List<SVGItem> items = SceneRoot.GetOrderdSVGItemList();
        RenderSVGItemsToTexture(items, SVGRenderTex);
        BitmapPaper.Blend(PixelBlock.PixelsOf(SVGRenderTex));
        ClearSelection();
        return [MakeBitmapCommand(), .. items.Select(DeleteItem)];
    }

    private bool Compose(out Texture image, out int offsetX, out int offsetY)
    {
        BitmapPaper.PrepareFinalImage();
        if (SceneRoot.SvgList.Count > 0)
        {
            SceneRoot.svgLayer.ReadPaper(SVGRenderTex);
            BitmapPaper.BlendToFinalImage(PixelBlock.PixelsOf(SVGRenderTex));
        }

        return BitmapPaper.GetFinalImage(out image, out offsetX, out offsetY);
    }

    private void Render(IEnumerable<SVGItem> items, Texture outTex, Vector2 corner)
    {
        if (_svgRenderTarget?.Width != outTex.Width || _svgRenderTarget.Height != outTex.Height)
        {
            _svgRenderTarget?.Dispose();
            _svgRenderTarget = new(outTex.Width, outTex.Height);
        }

        LayerPainter.Paint(
            _svgRenderTarget, [.. items.Select(item => item.SVGContent)], new(corner.X, corner.Y, outTex.Width, outTex.Height));
        _svgRenderTarget.ReadInto(outTex);
    }
}
