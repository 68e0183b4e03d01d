using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>The box around the selection with its handles. It decides what a press does, and passes the gesture on.</summary>
/// <param name="isVectorSelect">A press on a shape outside the box selects and moves that shape.</param>
internal sealed class BoundingBoxTool(PaintEditor context, bool isVectorSelect)
{
    private const float HandleReach = 4; // units of the screen beyond what is drawn

    // As parts of the box, clockwise from the top left: even ones are corners, and four further lies the opposite one.
    private static readonly Vector2[] ScaleHandleOffset =
        [new(0, 0), new(0.5f, 0), new(1, 0), new(1, 0.5f), new(1, 1), new(0.5f, 1), new(0, 1), new(0, 0.5f)];

    private readonly ToolMark _outline = new(context), _box = new(context), _rotateHandle = new(context);
    private readonly ToolMark[] _scaleHandles = Array.ConvertAll(ScaleHandleOffset, _ => new ToolMark(context));
    private readonly MoveTool _moveTool = new(context);
    private readonly RotateTool _rotateTool = new(context);
    private readonly ScaleTool _scaleTool = new(context);
    private BoundingBoxMode _mode;
    private int _hitHandle;

    public enum BoundingBoxMode { None, Scale, Rotate, Move }

    public PaintEditor Context => context;

    private TransformTool? Gesture => _mode switch
    {
        BoundingBoxMode.Scale => _scaleTool,
        BoundingBoxMode.Rotate => _rotateTool,
        BoundingBoxMode.Move => _moveTool,
        _ => null,
    };

    public static Rect EnlargedRect(Rect rect, float size) => rect.Inflate(size);

    /// <summary>True when the press is the box's; the owner then passes the drag and the release on.</summary>
    public bool OnMouseDown(Vector2 pos)
    {
        _mode = DetermineMode(pos);
        Rect box = _box.Item?.BoundingRect ?? default;
        if (_mode == BoundingBoxMode.Move) _moveTool.OnMouseDown(pos);
        else if (_mode == BoundingBoxMode.Rotate) _rotateTool.OnMouseDown(pos, box.center);
        else if (_mode == BoundingBoxMode.Scale) BeginScaling(pos, box);
        return _mode != BoundingBoxMode.None;
    }

    public void OnMouseDrag(Vector2 pos, bool altKey, bool shiftKey)
    {
        if (Gesture is not { } gesture) return;
        gesture.OnMouseDrag(pos, altKey, shiftKey);
        SetBoundingRect(showBoundingBox: _mode != BoundingBoxMode.Rotate, showHandle: false);
    }

    public void OnMouseUp(Vector2 pos)
    {
        if (Gesture is not { } gesture) return;
        gesture.OnMouseUp(pos);
        SetBoundingRect(true, true);
    }

    /// <summary>Hovering shows nothing on the box.</summary>
    public void OnMouseMove(Vector2 pos) { }

    public void OnSelectionChanged(List<SVGItem> selectedItems)
    {
        if (selectedItems.Count == 0) RemoveBoundingRect();
        else SetBoundingRect(true, true);
    }

    public void OnZoomScaleChange() => SetBoundingRect(true, true);

    public void DeactiveTool() => RemoveBoundingRect();

    public void SetBoundingRect(bool showBoundingBox, bool showHandle)
    {
        if (context.GetSelectedItems() is not { Count: > 0 } items) return;
        (uint color, float zoom) = (context.ToolColor, context.ZoomScale);

        // Thousands of outlines would only hide the drawing, and slow every step.
        if (LayerPainter.IsHeavy(items.Select(item => item.SVGContent))) _outline.Hide();
        else SVGUtility.FillSelectionOutline(_outline.Show(), items, color, SVGUtility.OutlineWidth / zoom, context.IsBitmapMode);

        Rect bounds = context.GetSelectedBoundingRect();
        if (showBoundingBox) SVGUtility.FillBoundingBox(_box.Show(), bounds, color, zoom);
        else _box.Hide();

        if (showHandle) SVGUtility.FillRotateHandle(_rotateHandle.Show(), new(bounds.center.X, bounds.yMax), color, zoom);
        else _rotateHandle.Hide();

        for (int i = 0; i < _scaleHandles.Length; i++)
        {
            if (showHandle) SVGUtility.FillScaleHandle(_scaleHandles[i].Show(), HandleOf(bounds, i), color, zoom);
            else _scaleHandles[i].Hide();
        }
    }

    /// <summary>Until the next <see cref="SetBoundingRect"/>. The blue lines lie just over the outlines of the shapes.</summary>
    public void ShowOnlyHandles()
    {
        _outline.Hide();
        _box.Hide();
    }

    public void RemoveBoundingRect()
    {
        foreach (ToolMark mark in (ToolMark[])[_outline, _box, _rotateHandle, .. _scaleHandles]) mark.Remove();
    }

    private static Vector2 HandleOf(Rect box, int index) => box.position + box.size * ScaleHandleOffset[index % ScaleHandleOffset.Length];

    private void BeginScaling(Vector2 pos, Rect box)
    {
        // At the end of a level or upright line the corner handle is hit first. Keeping proportions, it could never shorten the line.
        bool isCorner = _hitHandle % 2 == 0 && context.GetSelectedBoundingRect() is { width: > 0, height: > 0 };
        _scaleTool.OnMouseDown(pos, HandleOf(box, _hitHandle + 4), box.center, HandleOf(box, _hitHandle), isCorner);
    }

    private BoundingBoxMode DetermineMode(Vector2 pos)
    {
        bool IsHit(ToolMark mark, float reach) =>
            mark.Item is { } item && EnlargedRect(item.BoundingRect, reach / context.ZoomScale).Contains(pos);
        _hitHandle = Array.FindIndex(_scaleHandles, handle => IsHit(handle, HandleReach));
        if (_hitHandle >= 0) return BoundingBoxMode.Scale;
        if (IsHit(_rotateHandle, HandleReach)) return BoundingBoxMode.Rotate;
        if (IsHit(_box, 0)) return BoundingBoxMode.Move;

        SvgNode? pressed = isVectorSelect ? context.SceneRoot.svgLayer.HitTestAll(pos, context.ZoomScale)?.node : null;
        if (context.SceneRoot.FindSVGItemByNode(pressed) is not { } shape) return BoundingBoxMode.None;
        context.SelectSvgItem(shape);
        return BoundingBoxMode.Move;
    }
}
