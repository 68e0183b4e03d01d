using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>
/// A step that concerns one item, which it knows by id and selects when it is undone or redone. It keeps copies and
/// hands out copies, so later editing never changes it.
/// </summary>
internal abstract class ShapeCommand(ulong id, PaintMode paintMode, int paintTool) : PaintCommand(paintMode, paintTool)
{
    protected void Recreate(PaintEditor context, SvgNode snapshot, int childIndex)
    {
        var item = new SVGItem(id, snapshot.Clone());
        context.AddSVGItemAt(item, childIndex);
        SelectWithLook(context, item);
    }

    protected void Remove(PaintEditor context)
    {
        if (context.GetSVGItemByID(id) is { } item) context.RemoveSVGItem(item);
    }

    protected void Install(PaintEditor context, SvgNode snapshot)
    {
        if (context.GetSVGItemByID(id) is not { } item) return;
        context.ChangeSVGItemContent(item, snapshot.Clone());
        SelectWithLook(context, item);
    }

    protected void Move(PaintEditor context, SvgMatrix matrix)
    {
        if (context.GetSVGItemByID(id) is not { } item) return;
        item.Transform(matrix);
        context.AddToSelection(item);
        context.SceneRoot.svgLayer.Dirty = true;
    }

    private static void SelectWithLook(PaintEditor context, SVGItem item)
    {
        // A stroke that joins shapes changes one and deletes it. Selected twice, it would move twice as far as the pointer.
        if (!context.IsItemSelected(item)) context.AddToSelection(item);
        // Groups and pictures have no look; taking that would leave the tools with neither fill nor outline.
        if (item.GetPaintState() is { isOutline: not null } look) context.SetPaintState(look);
    }
}

internal sealed class CreateShapeCmd(ulong id, SvgNode shapeNode, int childIndex, PaintMode paintMode, int paintTool)
    : ShapeCommand(id, paintMode, paintTool)
{
    private readonly SvgNode _shapeNode = shapeNode.Clone();

    public override void Execute(PaintEditor context) => Recreate(context, _shapeNode, childIndex);

    public override void UnExecute(PaintEditor context) => Remove(context);
}

internal sealed class DeleteShapeCmd(ulong id, SvgNode shapeNode, int childIndex, PaintMode paintMode, int paintTool)
    : ShapeCommand(id, paintMode, paintTool)
{
    private readonly SvgNode _shapeNode = shapeNode.Clone();

    public override void Execute(PaintEditor context) => Remove(context);

    public override void UnExecute(PaintEditor context) => Recreate(context, _shapeNode, childIndex);
}

internal sealed class ModifyShapeCmd(
    ulong id, SvgNode oldContent, SvgNode newContent, PaintMode paintMode, int paintTool, SnapshotPool snapshots)
    : ShapeCommand(id, paintMode, paintTool)
{
    private readonly SvgNode _oldContent = snapshots.Copy(oldContent), _newContent = snapshots.Copy(newContent);

    public override void Execute(PaintEditor context) => Install(context, _newContent);

    public override void UnExecute(PaintEditor context) => Install(context, _oldContent);
}

internal sealed class TransformShapeCmd(ulong id, SvgMatrix transform, PaintMode paintMode, int paintTool)
    : ShapeCommand(id, paintMode, paintTool)
{
    public SvgMatrix Transform => transform;

    public override void Execute(PaintEditor context) => Move(context, transform);

    public override void UnExecute(PaintEditor context) => Move(context, transform.Inverse());
}
