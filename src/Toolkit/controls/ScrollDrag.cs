using System.Numerics;

namespace Toolkit;

/// <summary>Lets the content of a scroll view follow the pointer, and glide on a little when it is let go.</summary>
internal sealed class ScrollDrag(ScrollView view) : Manipulator
{
    private const float StartDistance = 10; // layout units; presses of items in the view end at this distance too
    private const float TickMs = 16;
    private const float KeptSpeed = 0.92f; // after each tick of gliding
    private const float SlowestSpeed = 0.02f; // layout units a millisecond

    private int _pointer = PointerId.Invalid;
    private VisualElement? _root;
    private VisualElement? _pressed;
    private ScheduledItem? _glide;
    private Vector2 _pressedAt;
    private Vector2 _offsetAtPress;
    private Vector2 _lastOffset;
    private Vector2 _speed;
    private bool _isDragging;
    private bool _isTaking;

    // On the way down and inside the view: owners may clear the primary flag first, items may stop the press later.
    protected override void OnAttached() => Listen<PointerDownEvent>(OnDown, TrickleDown.TrickleDown);

    protected override void OnDetaching() => Stop();

    private void OnDown(PointerDownEvent e)
    {
        if (!view.canDrag || !e.isPrimary || e.button != 0 || e.pointerType == PointerType.Mouse) return;
        if (view.panel is not { } panel) return; // an ancestor has closed the view at this very press
        Stop();
        _glide?.Pause();
        _speed = Vector2.Zero;
        _pointer = e.pointerId;
        _pressed = e.target;
        _pressedAt = view.WorldToLocal(e.position);
        _offsetAtPress = _lastOffset = view.scrollOffset;
        // The root receives the pointer's events wherever it is and whoever holds it.
        _root = panel.root;
        _root.RegisterCallback<PointerMoveEvent>(OnMove, TrickleDown.TrickleDown);
        _root.RegisterCallback<PointerUpEvent>(OnUp, TrickleDown.TrickleDown);
        _root.RegisterCallback<PointerCancelEvent>(OnCancel, TrickleDown.TrickleDown);
    }

    private void OnMove(PointerMoveEvent e)
    {
        if (e.pointerId != _pointer) return;
        Vector2 way = _pressedAt - view.WorldToLocal(e.position);
        if (!_isDragging && !TryStart(way, e)) return;
        view.scrollOffset = _offsetAtPress + way;
        // Only now, so that an item that loses the pointer can see that the view is scrolling.
        if (view.panel != null && !attachedTarget.HasPointerCapture(_pointer)) TakePointer(e);
    }

    /// <summary>From here on the pressed element receives no pointer events, so its press ends.</summary>
    private void TakePointer(PointerMoveEvent e)
    {
        attachedTarget.CapturePointer(_pointer);
        _isTaking = true;
        _pressed?.SendEvent(new PointerCancelEvent
        {
            pointerId = e.pointerId, pointerType = e.pointerType, position = e.position, modifiers = e.modifiers,
        });
        _isTaking = false;
    }

    private bool TryStart(Vector2 way, PointerMoveEvent e)
    {
        if (way.Length() < StartDistance) return false;
        if (!view.canDrag || (e.target is IKeepsPointer && e.target.HasPointerCapture(_pointer)))
        {
            Stop();
            return false;
        }
        if (!CanFollow(view, way) || InnerViewFollows(way)) return false;
        _isDragging = true;
        _glide ??= view.schedule.Every(TickMs, Tick);
        _glide.Restart(TickMs);
        return true;
    }

    private bool InnerViewFollows(Vector2 way)
    {
        for (var inner = _pressed; inner != null && inner != view; inner = inner.hierarchy.parent)
            if (inner is ScrollView { canDrag: true } other && CanFollow(other, way)) return true;
        return false;
    }

    /// <summary>Whether the view can move in the direction in which the pointer mainly goes.</summary>
    private static bool CanFollow(ScrollView view, Vector2 way)
    {
        Vector2 main = MathF.Abs(way.X) > MathF.Abs(way.Y) ? new(way.X, 0) : new(0, way.Y);
        return view.Limit(view.scrollOffset + main) != view.scrollOffset;
    }

    private void OnUp(PointerUpEvent e)
    {
        if (e.pointerId == _pointer) Stop();
    }

    private void OnCancel(PointerCancelEvent e)
    {
        if (e.pointerId == _pointer && !_isTaking) Stop();
    }

    private void Stop()
    {
        if (_root == null) return;
        _root.UnregisterCallback<PointerMoveEvent>(OnMove, TrickleDown.TrickleDown);
        _root.UnregisterCallback<PointerUpEvent>(OnUp, TrickleDown.TrickleDown);
        _root.UnregisterCallback<PointerCancelEvent>(OnCancel, TrickleDown.TrickleDown);
        attachedTarget.ReleasePointer(_pointer);
        _root = _pressed = null;
        _pointer = PointerId.Invalid;
        _isDragging = false;
    }

    /// <summary>Measures the speed while the pointer is down, and moves the content on afterwards.</summary>
    private void Tick(TimerState time)
    {
        if (_isDragging)
        {
            Vector2 speed = (view.scrollOffset - _lastOffset) / MathF.Max(1, time.deltaTime);
            _speed = Vector2.Lerp(_speed, speed, 0.5f);
            _lastOffset = view.scrollOffset;
            return;
        }
        Vector2 before = view.scrollOffset;
        _speed *= KeptSpeed;
        view.scrollOffset += _speed * time.deltaTime;
        if (_speed.Length() < SlowestSpeed || view.scrollOffset == before) _glide!.Pause(); // it is what calls Tick
    }
}
