/*
 * Registers event handlers on elements and gives back a record of each, with which the handler can
 * be removed later. BindEvent leads to BindEventWithChecks, and both forms of UnbindEvent
 * unregister through the record and then clear it. Releases of the pointer take another way: they
 * hang on a delegate of the InputManager and have no record. BindAction and BindFunc fix the first
 * argument of a function, to make handlers of the shape that is wanted.
 */
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

internal static partial class BlockworkStatics
{
    /// <summary>
    /// Compared with case, so "MouseDown" is refused.
    /// </summary>
    private static readonly HashSet<string> BindableEvents =
    [
        "mousedown", "mouseup", "mousemove", "mouseover", "mouseout", "wheel", "change", "keydown", "keyup", "keypress",
        "contextmenu", "click", "input", "resize", "touchend", "touchcancel",
    ];

    /// <summary>Registers a handler. The name only has to be a known one: the type says which events it gets.</summary>
    public static EventWraper<T> BindEventWithChecks<T>(
        VisualElement? node, string name, object? thisObject, Action<T>? func, bool optNoCaptureIdentifier = false,
        bool optNoPreventDefault = false) where T : EventBase
    {
        // A missing node, handler or name is refused silently; only an unknown name gets a
        // warning.
        if (node == null || func == null || name.Length == 0) return new(node, name, null);
        if (!BindableEvents.Contains(name))
        {
            BlockLog.Warn($"Not supported event type: {name}");
            return new(node, name, null);
        }
        node.RegisterCallback(func);
        return new(node, name, func);
    }

    public static EventWraper<T> BindEvent<T>(VisualElement? node, string name, object? thisObject, Action<T>? func)
        where T : EventBase => BindEventWithChecks(node, name, thisObject, func);

    public static void UnbindEvent<T>(EventWraper<T> record) where T : EventBase
    {
        // This must come before Dispose, which clears the node and the handler it needs. Unbinding
        // the same record again does nothing.
        if (record.func != null) record.node?.UnregisterCallback(record.func);
        record.Dispose();
    }

    public static void UnbindEvent<T>(Stack<EventWraper<T>> records) where T : EventBase
    {
        // Takes the last bound first and leaves the stack empty. A record without a handler,
        // refused or already unbound, gives a warning but does not stop the rest.
        while (records.TryPop(out var record))
        {
            if (record.func == null) BlockLog.Warn("UnbindEvent func is null.");
            UnbindEvent(record);
        }
    }

    /// <summary>Calls the handler when a pointer is released anywhere, also outside the window.</summary>
    public static void BindMouseUpEvent(InputManager? inputManager, Action func)
    {
        // Removing before adding keeps a handler from being called twice: bound two times, it
        // still runs once, now last in the order.
        if (inputManager != null) inputManager.MouseUpCallBack = inputManager.MouseUpCallBack - func + func;
    }

    public static void UnbindMouseUpEvent(InputManager? inputManager, Action func)
    {
        // Takes away only an equal delegate, one with the same method and object; with any other
        // nothing changes.
        if (inputManager != null) inputManager.MouseUpCallBack -= func;
    }

    /// <summary>
    /// The value is fixed when binding. Each call makes a new delegate that equals no earlier one,
    /// so whoever wants to unbind the result must keep it.
    /// </summary>
    public static Action BindAction<T>(Action<T> action, T value) => () => action(value);

    public static Action<T1> BindAction<T, T1>(Action<T, T1> action, T value) => first => action(value, first);

    public static Action<T1, T2> BindAction<T, T1, T2>(Action<T, T1, T2> action, T value) =>
        (first, second) => action(value, first, second);

    public static Func<R> BindFunc<T, R>(Func<T, R> func, T value) => () => func(value);

    public static Func<T1, R> BindFunc<T, T1, R>(Func<T, T1, R> func, T value) => first => func(value, first);

    public static Func<T1, T2, R> BindFunc<T, T1, T2, R>(Func<T, T1, T2, R> func, T value) =>
        (first, second) => func(value, first, second);

    /// <summary>One registered handler. It holds no handler when registering was refused.</summary>
    public sealed class EventWraper<T>(VisualElement? node, string? eventType, Action<T>? func) where T : EventBase
    {
        public VisualElement? node { get; private set; } = node;

        public string? eventType { get; private set; } = eventType;

        public Action<T>? func { get; private set; } = func;

        /// <summary>
        /// Only lets go of the references; by itself it leaves the handler registered on the node.
        /// </summary>
        public void Dispose() => (node, eventType, func) = (null, null, null);
    }
}
