using System.Numerics;
using Engine;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>Selects with a rubber band: shapes in vector mode; in bitmap mode pixels, which are cut out and float.</summary>
internal sealed class ItemSelecting(PaintEditor context, bool isVectorSelect) : BoxedTool(context, isVectorSelect)
{
    private readonly SelectionBoxTool _selectionBoxTool = new(context);

    public override void OnColorStateChange()
    {
        if (!Context.IsBitmapMode) Restyling.ApplyFillGradient();
    }

    public override void OnOutlineStateChange()
    {
        if (!Context.IsBitmapMode) Restyling.ApplyVectorOutline();
    }

    /// <summary>Cuts a rectangle out of the paper and selects it.</summary>
    public void Lift(Rect rect)
    {
        using Texture? pixels = Context.BitmapPaper.TakePixels(rect);
        if (pixels == null) return;
        SVGItem item = Context.AddNewItem();
        SVGUtility.FillImage(item, rect, ImageCodec.EncodePngQuickly(pixels));
        Context.SelectSvgItem(item);
        Context.PushGroup([Context.MakeBitmapCommand(), Context.MakeCreateCommand(item)]);
    }

    protected override void OnPress(Vector2 pos, bool shiftKey)
    {
        Context.CommitFloatingItems();
        _selectionBoxTool.OnMouseDown(pos, multiSelect: shiftKey);
    }

    protected override void OnDrag(Vector2 pos) => _selectionBoxTool.OnMouseDrag(pos);

    protected override void OnRelease(Vector2 pos)
    {
        if (Context.IsBitmapMode) Lift(_selectionBoxTool.OnMouseUpBitmap(pos));
        else _selectionBoxTool.OnMouseUpVector(pos);
    }
}
