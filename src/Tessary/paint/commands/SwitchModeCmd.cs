/*
 * A switch between vector and bitmap mode is undone from a stored canvas and redone by switching
 * again. Execute takes a fresh list of the items before it calls Switch; UnExecute hands the
 * stored state to the editor along with the tool, which Replay doesn't set for these steps. Both
 * subclasses give the base the mode that is being left.
 */
namespace Tessary.ZedavuzPaint;

/// <summary>A switch of mode. It keeps all that was on the canvas before.</summary>
internal abstract class SwitchModeCmd(IEnumerable<SVGItem> items, PaintMode paintMode, int paintTool) : IPaintCommand
{
    public PaintMode paintMode { get; } = paintMode;
    public int paintTool { get; } = paintTool;
    public bool IsBitmapCommand => false;
    public bool IsSwitchModeCommand => true;

    /// <summary>
    /// The list is new but the items in it are the same objects, not clones.
    /// </summary>
    protected List<SVGItem> SvgItems { get; private set; } = [.. items];

    public void Execute(PaintEditor context)
    {
        // Undoing and redoing earlier steps has perhaps put other objects in the place of the items.
        SvgItems = context.SceneRoot.GetOrderdSVGItemList();
        Switch(context);
    }

    public abstract void UnExecute(PaintEditor context);

    protected abstract void Switch(PaintEditor context);
}

internal sealed class SwitchToBitmapCmd(IEnumerable<SVGItem> items, int paintTool) : SwitchModeCmd(items, PaintMode.Svg, paintTool)
{
    private List<IBitmapFragment>? _undoneSteps; // the paper's history, which redoing the later steps needs

    public override void UnExecute(PaintEditor context)
    {
        _undoneSteps = [.. context.BitmapPaper.WorkStack];
        context.RestoreSvg(SvgItems, paintTool);
    }

    protected override void Switch(PaintEditor context)
    {
        context.SwitchToBitmap();
        // Null until this step has been undone once; from then on the paper gets back the history
        // it had at the last undo.
        if (_undoneSteps != null) context.BitmapPaper.Rewind(_undoneSteps);
    }
}

internal sealed class SwitchToSvgCmd(
    IEnumerable<SVGItem> items, uint[] pixels, IEnumerable<IBitmapFragment> workStack, int workStackIndex, int paintTool)
    : SwitchModeCmd(items, PaintMode.Bitmap, paintTool)
{
    private readonly uint[] _bitmapPixels = [.. pixels];
    private readonly List<IBitmapFragment> _bitmapWorkStack = [.. workStack];
    private ulong? _imageId;

    public override void UnExecute(PaintEditor context) =>
        context.RestoreBitmap(SvgItems, _bitmapPixels, _bitmapWorkStack, workStackIndex, paintTool);

    protected override void Switch(PaintEditor context)
    {
        // Later shape steps find their item by id, so the id of the first item after one switch is
        // handed to the next. It is null when none has been noted yet.
        context.SwitchToSvg(_imageId);
        _imageId = context.SceneRoot.SvgList.FirstOrDefault()?.ID;
    }
}
