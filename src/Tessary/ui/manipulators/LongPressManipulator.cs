/*
 * Waits for a press to last longPressTime and then reports where it began. StartPress notes the
 * pointer and its place and schedules OnHeld; StopPress takes the wait back when the pointer moves
 * too far, leaves, is released or cancelled, or when the manipulator is detached. The secondary
 * button reports directly, without touching a wait.
 */
using System.Numerics;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Reports a press that is held still, and at once a press of the secondary button. Places are the panel's.</summary>
internal sealed class LongPressManipulator : Manipulator
{
    private const double longPressTime = 750; // ms

    private ScheduledItem? _longPid;
    private Vector2 _pressDownPos;
    private int _pointerID = PointerId.Invalid;

    public LongPressManipulator(Action<Vector2> longPress) => this.longPress += longPress;

    public event Action<Vector2>? longPress;

    /// <summary>How far the pointer may move meanwhile.</summary>
    public float detailOffest { get; set; } = 20;

    public void Invoke(Vector2 position) => longPress?.Invoke(position);

    protected override void OnAttached()
    {
        Listen<PointerDownEvent>(OnPointerDown);
        Listen<PointerMoveEvent>(OnPointerMove);
        Listen<PointerUpEvent>(OnPointerUp);
        Listen<PointerLeaveEvent>(OnPointerLeave);
        Listen<PointerCancelEvent>(OnPointerCancel);
    }

    protected override void OnDetaching() => StopPress();

    private void OnPointerDown(PointerDownEvent e)
    {
        if (e.pointerType == PointerType.Mouse) return;
        if (e.button == 0) StartPress(e);
        else if (e.button == 1) longPress?.Invoke(e.position);
        e.StopPropagation();
    }

    private void StartPress(PointerDownEvent e)
    {
        // A second press replaces the first, whose timer would else still fire.
        StopPress();
        _pressDownPos = e.position;
        _pointerID = e.pointerId;
        _longPid = attachedTarget.schedule.Execute(OnHeld, longPressTime);
    }

    private void OnHeld()
    {
        // Two fingers on the panel are no long press. With no target or panel the count is null,
        // the comparison is false and nothing is reported.
        if (target?.panel?.pressedPointerCount <= 1) longPress?.Invoke(_pressDownPos);
    }

    private void OnPointerMove(PointerMoveEvent e)
    {
        if (e.pointerId == _pointerID && Vector2.Distance(e.position, _pressDownPos) > detailOffest) StopPress();
    }

    /// <summary>
    /// The id is not tested: the release of another pointer ends the wait too.
    /// </summary>
    private void OnPointerUp(PointerUpEvent e) => StopPress();

    private void OnPointerLeave(PointerLeaveEvent e) => StopPress();

    private void OnPointerCancel(PointerCancelEvent e) => StopPress();

    private void StopPress()
    {
        _pointerID = PointerId.Invalid;
        _longPid?.Pause();
        _longPid = null;
    }
}
