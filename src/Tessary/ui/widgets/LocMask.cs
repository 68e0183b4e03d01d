using SkiaSharp;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>
/// Darkens everything but one rectangle, a spotlight. Presses elsewhere reach nothing in the mask's parent, which should
/// fill the screen.
/// </summary>
internal sealed class LocMask : VisualElement
{
    private static readonly SKColorF DefaultColor = new(0, 0, 0, 0.7f);

    private readonly SKPaint _paint = new(); // smooth edges would show as seams between the four parts
    private VisualElement? _tempParent;
    private bool _isPressed;

    public LocMask() : this(new Rect(50, 50, 100, 100)) { }

    /// <param name="hole">In the parent's coordinates.</param>
    public LocMask(Rect hole, SKColorF? color = null)
    {
        Hole = hole;
        _paint.ColorF = color ?? DefaultColor;
        pickingMode = PickingMode.Ignore;
        style.position = Position.Absolute;
        style.left = style.top = style.right = style.bottom = 0f;
        RegisterCallback<AttachToPanelEvent>(OnAttach);
        RegisterCallback<DetachFromPanelEvent>(OnDetach);
    }

    /// <summary>In the parent's coordinates.</summary>
    public Rect Hole
    {
        get;
        set
        {
            field = value;
            MarkDirtyRepaint();
        }
    }

    /// <summary>Called when a press outside the hole is released outside it.</summary>
    public Action? ClickMaskCallBack { get; set; }

    protected override void Draw(SKCanvas canvas)
    {
        Rect room = localRect, hole = Hole.Intersect(room);
        Fill(0, 0, room.width, hole.y);
        Fill(0, hole.y, hole.x, hole.yMax);
        Fill(hole.xMax, hole.y, room.width, hole.yMax);
        Fill(0, hole.yMax, room.width, room.height);

        void Fill(float left, float top, float right, float bottom) => canvas.DrawRect(new(left, top, right, bottom), _paint);
    }

    // On the way down through the parent, so that nothing in it sees a press beside the hole.
    private void OnAttach(AttachToPanelEvent e)
    {
        _tempParent = parent;
        _tempParent?.RegisterCallback<PointerDownEvent>(OnPointerDown, TrickleDown.TrickleDown);
        _tempParent?.RegisterCallback<PointerUpEvent>(OnPointerUp, TrickleDown.TrickleDown);
    }

    private void OnDetach(DetachFromPanelEvent e)
    {
        _tempParent?.UnregisterCallback<PointerDownEvent>(OnPointerDown, TrickleDown.TrickleDown);
        _tempParent?.UnregisterCallback<PointerUpEvent>(OnPointerUp, TrickleDown.TrickleDown);
        _tempParent = null;
    }

    private void OnPointerDown(PointerDownEvent e)
    {
        if (IsInHole(e)) return;
        e.StopImmediatePropagation();
        _isPressed = true;
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        bool isClick = _isPressed && !IsInHole(e);
        _isPressed = false;
        if (isClick) ClickMaskCallBack?.Invoke();
    }

    private bool IsInHole(PointerEvent e) => Hole.Contains(e.localPosition);
}
