using System.Numerics;

namespace Toolkit;

/// <summary>
/// Turns a press and its release over the element into a click. Subclasses decide which events they pass on to the
/// <c>Process</c> methods.
/// </summary>
public class ClickManipulator : Manipulator
{
    private readonly double _delayMs;
    private readonly double _intervalMs; // 0 clicks once, on release
    private int _pointerId = PointerId.Invalid;
    private ScheduledItem? _repeat;

    public ClickManipulator(Action clicked) => this.clicked += clicked;

    public ClickManipulator(Action<EventBase> clicked) => clickedWithEventInfo += clicked;

    /// <summary>Clicks at the press, after the delay, and then again in every interval while the element is held.</summary>
    public ClickManipulator(Action clicked, double delayMs, double intervalMs) : this(clicked)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(intervalMs);
        (_delayMs, _intervalMs) = (delayMs, intervalMs);
    }

    public event Action? clicked;

    public event Action<EventBase>? clickedWithEventInfo;

    /// <summary>The button that clicks.</summary>
    public int button { get; set; }

    /// <summary>Quick presses a click needs; 0 takes any number.</summary>
    public int clickCount { get; set; }

    /// <summary>A press is being followed. Clearing it abandons the click.</summary>
    public bool active { get; protected set; }

    /// <summary>The pointer's last place in the element's coordinates.</summary>
    protected Vector2 lastPosition { get; private set; }

    protected override void OnAttached()
    {
        Listen<PointerDownEvent>(OnPointerDown);
        Listen<PointerMoveEvent>(OnPointerMove);
        Listen<PointerUpEvent>(OnPointerUp);
        Listen<PointerCancelEvent>(OnPointerCancel);
        Listen<PointerCaptureOutEvent>(OnPointerCaptureOut);
    }

    protected bool CanStartManipulation(PointerEvent e) =>
        e.button == button && (clickCount == 0 || e.clickCount == clickCount);

    protected bool CanStopManipulation(PointerEvent e) => e.button == button && e.pointerId == _pointerId;

    protected virtual void ProcessDownEvent(EventBase e, Vector2 localPosition, int pointerId)
    {
        active = true;
        _pointerId = pointerId;
        lastPosition = localPosition;
        if (_intervalMs <= 0) return;
        _repeat?.Pause();
        _repeat = attachedTarget.schedule.Every(_intervalMs, ClickWhileOver, _delayMs);
    }

    protected virtual void ProcessMoveEvent(EventBase e, Vector2 localPosition) => lastPosition = localPosition;

    protected virtual void ProcessUpEvent(EventBase e, Vector2 localPosition, int pointerId)
    {
        lastPosition = localPosition;
        bool isClick = active && _intervalMs <= 0 && attachedTarget.ContainsPoint(localPosition);
        End();
        if (isClick) Invoke(e);
    }

    /// <param name="e">Null when code ends the press.</param>
    protected virtual void ProcessCancelEvent(EventBase? e, int pointerId) => End();

    protected void Invoke(EventBase e)
    {
        clicked?.Invoke();
        clickedWithEventInfo?.Invoke(e);
    }

    private void OnPointerDown(PointerDownEvent e)
    {
        if (!CanStartManipulation(e)) return;
        attachedTarget.CapturePointer(e.pointerId);
        ProcessDownEvent(e, e.localPosition, e.pointerId);
        e.StopImmediatePropagation();
    }

    private void OnPointerMove(PointerMoveEvent e)
    {
        if (active && e.pointerId == _pointerId) ProcessMoveEvent(e, e.localPosition);
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        if (!active || !CanStopManipulation(e)) return;
        ProcessUpEvent(e, e.localPosition, e.pointerId);
        target?.ReleasePointer(e.pointerId);
        e.StopPropagation();
    }

    private void OnPointerCancel(PointerCancelEvent e)
    {
        if (active && e.pointerId == _pointerId) ProcessCancelEvent(e, e.pointerId);
    }

    private void OnPointerCaptureOut(PointerCaptureOutEvent e)
    {
        if (active && e.pointerId == _pointerId) ProcessCancelEvent(e, e.pointerId);
    }

    private void ClickWhileOver()
    {
        if (active && target?.ContainsPoint(lastPosition) == true) clicked?.Invoke();
    }

    private void End()
    {
        active = false;
        _pointerId = PointerId.Invalid;
        _repeat?.Pause();
        _repeat = null;
    }
}
