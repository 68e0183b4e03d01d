using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>One drag of the reshape tool. It changes the shapes in place and records them, before and after, at the release.</summary>
internal abstract class ReshapeGesture(PaintEditor context)
{
    private List<SvgNode> _oldContents = [];
    private Vector2 _lastPos;
    private bool _changed;

    public PaintEditor Context { get; } = context;

    protected List<SVGItem> Items { get; private set; } = [];

    public void OnMouseDrag(Vector2 pos, bool altKey = false)
    {
        if ((pos - _lastPos).IsZero()) return;
        Move(pos - _lastPos, altKey);
        (_lastPos, _changed) = (pos, true);
        Context.SceneRoot.svgLayer.MarkChanged(Items);
    }

    public void OnMouseUp(Vector2 pos)
    {
        if (_changed)
        {
            foreach (SVGItem item in Items) item.CalcBoundingRect();
            Context.SceneRoot.svgLayer.Dirty = true;
            Context.PushGroup(Items.Zip(_oldContents, Context.MakeModifyCommand));
        }

        Begin(pos, []);
    }

    /// <param name="oldContent">Of a single item that the press itself has changed already.</param>
    protected void Begin(Vector2 pos, List<SVGItem> items, SvgNode? oldContent = null)
    {
        (Items, _lastPos, _changed) = ([.. items], pos, oldContent != null);
        _oldContents = oldContent != null ? [oldContent] : items.ConvertAll(item => item.SVGContent.Clone());
    }

    protected abstract void Move(Vector2 step, bool altKey);
}

/// <summary>Drags the marked lines, texts and pictures.</summary>
internal sealed class ReshapeMoveTool(PaintEditor context) : ReshapeGesture(context)
{
    public void OnMouseDown(Vector2 pos) => Begin(pos, Context.GetSelectedItems());

    protected override void Move(Vector2 step, bool altKey)
    {
        foreach (SVGItem item in Items) item.SVGContent.TransformSelection(SvgMatrix.MakeTranslate(step));
    }
}

/// <summary>Drags points, which take their handles with them.</summary>
internal sealed class ReshapePointTool(PaintEditor context) : ReshapeGesture(context)
{
    private List<SvgBezierPoint> _modifyPoints = [];

    public void OnMouseDown(Vector2 pos, List<SVGItem> items, List<SvgBezierPoint> points)
    {
        _modifyPoints = points;
        Begin(pos, items);
    }

    /// <summary>For a point that was just inserted, which is a step even without a drag.</summary>
    public void OnMouseDown(Vector2 pos, SVGItem item, SvgBezierPoint point, SvgNode oldContent)
    {
        _modifyPoints = [point];
        Begin(pos, [item], oldContent);
    }

    protected override void Move(Vector2 step, bool altKey)
    {
        foreach (SvgBezierPoint point in _modifyPoints) point.point += step;
    }
}

/// <summary>Drags one handle. At a smooth point the other turns with it, unless Alt is held.</summary>
internal sealed class ReshapeHandleTool(PaintEditor context) : ReshapeGesture(context)
{
    private SvgBezierPoint? _modifyPoint;
    private bool _isModifyHandle1;

    public void OnMouseDown(Vector2 pos, SVGItem item, SvgBezierPoint point, bool isHandle1)
    {
        (_modifyPoint, _isModifyHandle1) = (point, isHandle1);
        Begin(pos, [item]);
    }

    protected override void Move(Vector2 step, bool altKey)
    {
        if (_modifyPoint is not { } point) return;
        bool staysSmooth = !altKey && point.IsColinear();
        ref Vector2 dragged = ref _isModifyHandle1 ? ref point.handle1 : ref point.handle2;
        ref Vector2 other = ref _isModifyHandle1 ? ref point.handle2 : ref point.handle1;
        dragged += step;
        if (staysSmooth) other = -dragged.Unit() * other.Length();
    }
}
