using Engine;
using SkiaSharp;
using Toolkit;

namespace Tessary.ZedavuzPaint;

// From shapes to pixels and back. The drawing stays where it is.
internal sealed partial class PaintEditor
{
    /// <summary>Converts the drawing, as a step that can be undone.</summary>
    public void SwitchPaintMode()
    {
        FinishEditing();
        List<SVGItem> items = SceneRoot.GetOrderdSVGItemList();
        SwitchModeCmd command = IsBitmapMode
            ? BitmapPaper.GetSwitchToSvgCmd(items, CurPaintToolIndex)
            : new SwitchToBitmapCmd(items, CurPaintToolIndex);
        command.Execute(this);
        PushUndoCommand(command);
    }

    public void SwitchToBitmap()
    {
        // What hangs over the paper's edge is converted too.
        SKRect painted = SceneRoot.svgLayer.CalcPaintedRect();
        SKRectI area = SKRectI.Ceiling(SVGLayer.LimitToCostume(SKRect.Union(painted, PaperSize.Whole.ToSkia())), outwards: true);
        using var image = new Texture(area.Width, area.Height);
        Render(SceneRoot.GetOrderdSVGItemList(), image, new(area.Left, area.Top));

        RemoveAllItems();
        SetInitImage(image, area.Left, area.Top);
        if (CurTool == null) CurPaintToolIndex = (int)BitmapPaintTool.Select;
    }

    /// <param name="imageId">The id that the picture had when this was first done; later steps know it by that.</param>
    public void SwitchToSvg(ulong? imageId = null)
    {
        bool hasContent = Compose(out Texture image, out int offsetX, out int offsetY);
        RemoveAllItems();
        BitmapPaper.ClearPaper(true);
        if (hasContent)
        {
            SVGItem item = imageId is { } id ? new(id) : SceneRoot.CreateSVGItem();
            SVGUtility.FillImage(item, new(offsetX, offsetY, image.Width, image.Height), ImageCodec.EncodePngQuickly(image));
            AddSVGItem(item);
        }

        CurPaintMode = PaintMode.Svg;
    }

    /// <summary>Takes a switch to bitmap mode back.</summary>
    public void RestoreSvg(List<SVGItem> items, int paintTool)
    {
        BitmapPaper.ClearPaper(true);
        RestoreItems(items, PaintMode.Svg, paintTool);
        if (paintTool != (int)SvgPaintTool.Select) ClearSelection(); // the others may not show it
    }

    /// <summary>Takes a switch to vector mode back.</summary>
    public void RestoreBitmap(List<SVGItem> items, uint[] pixels, List<IBitmapFragment> workStack, int workStackIndex, int paintTool)
    {
        BitmapPaper.Restore(pixels, workStack, workStackIndex);
        RestoreItems(items, PaintMode.Bitmap, paintTool);
    }

    private void RestoreItems(List<SVGItem> items, PaintMode mode, int paintTool)
    {
        RemoveAllItems();
        CurPaintMode = mode;
        CurPaintToolIndex = paintTool;
        foreach (SVGItem item in items) AddSVGItem(item);
        Select(items);
    }

    private void RemoveAllItems()
    {
        ClearSelection();
        SceneRoot.RemoveAllItems();
    }
}
