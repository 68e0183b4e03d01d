/*
 * Lets code react to pointer events on an element without handling event objects. The base class
 * listens for the single event type that a subclass names as its type argument, drops raw mouse
 * events and hands the rest to Report, where the subclass raises its own C# events. Those are
 * public, so further handlers can join the one given to the constructor.
 */
using System.Numerics;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Passes one kind of pointer event on an element to plain callbacks. Events of a raw mouse are left out.</summary>
internal abstract class PointerReporter<TEvent> : Manipulator where TEvent : PointerEvent
{
    /// <summary>
    /// Runs only for events that passed the mouse test, so implementations needn't repeat it.
    /// </summary>
    protected abstract void Report(TEvent e);

    protected override void OnAttached() => Listen<TEvent>(OnEvent);

    private void OnEvent(TEvent e)
    {
        if (e.pointerType != PointerType.Mouse) Report(e);
    }
}

/// <summary>Presses; elements around the target don't receive them. Places are the panel's.</summary>
internal sealed class PointerDownManipulator : PointerReporter<PointerDownEvent>
{
    public PointerDownManipulator(Action pointerDown) => this.pointerDown += pointerDown;

    /// <summary>
    /// Each constructor fills one of two separate events and leaves the other null, hence the
    /// null-conditional calls in Report.
    /// </summary>
    public PointerDownManipulator(Action<Vector2> pointerDownWithPos) => this.pointerDownWithPos += pointerDownWithPos;

    public event Action? pointerDown;

    public event Action<Vector2>? pointerDownWithPos;

    protected override void Report(PointerDownEvent e)
    {
        pointerDown?.Invoke();
        pointerDownWithPos?.Invoke(e.position);
        // Comes after both callbacks, and isn't reached for a raw mouse event, which thus travels
        // on.
        e.StopPropagation();
    }
}

/// <summary>
/// The release is not stopped here, so elements around the target can receive it too, unlike the
/// press.
/// </summary>
internal sealed class PointerUpManipulator : PointerReporter<PointerUpEvent>
{
    public PointerUpManipulator(Action pointerUp) => this.pointerUp += pointerUp;

    public event Action? pointerUp;

    protected override void Report(PointerUpEvent e) => pointerUp?.Invoke();
}

/// <summary>Moves over the element, with and without a press. Places are the panel's.</summary>
internal sealed class PointerMoveManipulator : PointerReporter<PointerMoveEvent>
{
    public PointerMoveManipulator(Action<Vector2> pointerMove) => this.pointerMove += pointerMove;

    public event Action<Vector2>? pointerMove;

    protected override void Report(PointerMoveEvent e) => pointerMove?.Invoke(e.position);
}

internal sealed class PointerEnterManipulator : PointerReporter<PointerEnterEvent>
{
    public PointerEnterManipulator(Action pointerEnter) => this.pointerEnter += pointerEnter;

    public event Action? pointerEnter;

    protected override void Report(PointerEnterEvent e) => pointerEnter?.Invoke();
}

internal sealed class PointerLeaveManipulator : PointerReporter<PointerLeaveEvent>
{
    public PointerLeaveManipulator(Action pointerLeave) => this.pointerLeave += pointerLeave;

    public event Action? pointerLeave;

    protected override void Report(PointerLeaveEvent e) => pointerLeave?.Invoke();
}

internal sealed class PointerOverManipulator : PointerReporter<PointerOverEvent>
{
    public PointerOverManipulator(Action pointerOver) => this.pointerOver += pointerOver;

    public event Action? pointerOver;

    protected override void Report(PointerOverEvent e) => pointerOver?.Invoke();
}
