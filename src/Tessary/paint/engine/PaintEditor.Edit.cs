/*
 * The edit commands choose between three targets: the pixels of the paper, whole items, or the
 * marked parts of a shape. MeansPixels and MeantItems make that choice from the mode and the
 * selection. Each handler calls FinishEditing before it reads or changes the drawing, and what it
 * changes is recorded through PushUndoCommand or PushGroup, so that one command is one step to
 * undo.
 */
using Engine;
using Tessary.Core;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

// Copy, paste, delete and flip take the selection, or the whole drawing when nothing is selected.
internal sealed partial class PaintEditor
{
    public PaintClipboard Clipboard { get; init; } = SceneState.Of<PaintClipboard>();

    public bool CanPaste => Clipboard.CanPaste;
    public bool CanCurved => _selectedItems.Exists(item => item.SVGContent.HasSelectedUncurvedPoint());
    public bool CanPointed => _selectedItems.Exists(item => item.SVGContent.HasSelectedUnpointedPoint());

    /// <summary>
    /// A selected item in bitmap mode still floats over the paper, so it is meant rather than the
    /// pixels.
    /// </summary>
    private bool MeansPixels => IsBitmapMode && _selectedItems.Count == 0;

    /// <summary>
    /// A selection is sorted into canvas order, so that copies are stacked like their originals and
    /// not in the order of selecting.
    /// </summary>
    private List<SVGItem> MeantItems => _selectedItems.Count > 0 ? SortSelectedItems() : SceneRoot.GetOrderdSVGItemList();

    public void HandleCopy()
    {
        FinishEditing();
        if (!MeansPixels)
        {
            // With no items the clipboard keeps what it had.
            if (MeantItems is { Count: > 0 } items) Clipboard.CopyToClipboard(items);
        }
        else if (BitmapPaper.CopyPixels(out Rect rect) is { } pixels)
        {
            // Copied pixels become an item holding a PNG, so pasting needs no separate path for
            // them.
            var picture = new SVGItem();
            SVGUtility.FillImage(picture, rect, ImageCodec.EncodePngQuickly(pixels));
            Clipboard.CopyToClipboard([picture]);
        }
    }

    public void HandlePaste()
    {
        if (!CanPaste) return;
        FinishEditing();
        // In bitmap mode the items already floating become pixels first. Their commands open the
        // same group, so one undo takes back both the paste and the stamping.
        List<IPaintCommand> commands = StampFloatingItems();
        List<SVGItem> pasted = Clipboard.Paste(SceneRoot);
        foreach (SVGItem item in pasted)
        {
            AddSVGItem(item);
            commands.Add(MakeCreateCommand(item));
        }

        Select(pasted);
        PushGroup(commands);
    }

    public void HandleDelete()
    {
        FinishEditing();
        if (MeansPixels)
        {
            // No step is recorded when the paper reports that nothing was deleted.
            if (BitmapPaper.DeleteAll()) PushUndoCommand(MakeBitmapCommand());
        }
        else if (CurTool is VectorReshapeTool && _selectedItems.Count > 0) DeleteMarkedParts();
        else
        {
            List<SVGItem> items = MeantItems;
            // Cleared beforehand, so that RemoveSVGItem doesn't raise a selection event for each
            // item.
            ClearSelection();
            // The query is lazy: the items leave the canvas when PushGroup copies the commands
            // into its list.
            PushGroup(items.Select(DeleteItem));
        }
    }

    public void HandleFlipHorizontal() => Flip(-1, 1, BitmapPaper.FlipHorizontal);

    public void HandleFlipVertical() => Flip(1, -1, BitmapPaper.FlipVertical);

    public void HandleCurved() => ChangePoints(node => node.HasSelectedUncurvedPoint(), node => node.CurvedSelectedPoints());

    public void HandlePointed() => ChangePoints(node => node.HasSelectedUnpointedPoint(), node => node.PointedSelectedPoints());

    // The marked points; without any, the marked lines and shapes.
    private void DeleteMarkedParts()
    {
        List<SVGItem> withPoints = _selectedItems.FindAll(item => item.SVGContent.HasSelectedPoint());
        bool deletesPoints = withPoints.Count > 0;
        var commands = new List<IPaintCommand>();
        // The selection is copied because DeleteItem removes from it, which would break a loop
        // over the list itself.
        foreach (SVGItem item in deletesPoints ? withPoints : [.. _selectedItems])
        {
            // Only the clone is edited, which keeps the old content whole for the command.
            SvgNode before = item.SVGContent, after = before.Clone();
            // On true the whole item goes. It still holds the old content then, so undoing brings
            // back the full shape, and the edited clone is dropped.
            if (deletesPoints ? after.DeleteSelectedPoint() : after.DeleteSelectedGraph())
            {
                commands.Add(DeleteItem(item));
                continue;
            }

            ChangeSVGItemContent(item, after);
            commands.Add(MakeModifyCommand(item, before));
        }

        PushGroup(commands);
        RaiseSelectionChanged();
    }

    private void Flip(float scaleX, float scaleY, Func<bool> flipPixels)
    {
        FinishEditing();
        if (MeansPixels)
        {
            if (flipPixels()) PushUndoCommand(MakeBitmapCommand());
            return;
        }

        List<SVGItem> items = MeantItems;
        // All items share one centre and so trade places as well. With items at x 0 to 10 and 30
        // to 40 the centre is 20, and a horizontal flip puts the first at 30 to 40 and the second
        // at 0 to 10.
        SvgMatrix mirror = SvgMatrix.MakeScale(scaleX, scaleY, CalcBoundingRect(items).center);
        foreach (SVGItem item in items) item.Transform(mirror);
        SceneRoot.svgLayer.Dirty = true;
        // The commands keep just the matrix, and undoing applies its inverse.
        PushGroup(items.Select(item => MakeTransformCommand(item, mirror)));
        RaiseSelectionChanged();
    }

    private void ChangePoints(Func<SvgNode, bool> applies, Action<SvgNode> change)
    {
        FinishEditing();
        var commands = new List<IPaintCommand>();
        // Items without a point to change are passed over, so they add no command; if none is
        // left, PushGroup records no step. Replacing content doesn't touch the selection, so the
        // loop can run over it directly.
        foreach (SVGItem item in _selectedItems.Where(item => applies(item.SVGContent)))
        {
            SvgNode before = item.SVGContent, after = before.Clone();
            change(after);
            ChangeSVGItemContent(item, after);
            commands.Add(MakeModifyCommand(item, before));
        }

        PushGroup(commands);
        (CurTool as VectorReshapeTool)?.UpdateSelectionItem();
    }
}
