using System.Numerics;
using Engine;

namespace Toolkit;

/// <summary>Turns the window's pointer input into events: who is hit, who is hovered, who holds a pointer.</summary>
internal sealed class PointerDispatcher(Panel panel)
{
    private const float DoubleClickRadius = 12; // in the panel's units; who moves further between two presses means two things

    private readonly Dictionary<int, Pointer> _pointers = [];
    private readonly List<Pointer> _resting = [];
    private readonly PointerMoveEvent _reusedMove = new();
    private long _hoverVersion;
    private Pointer? _lastUsed;

    public int PressedCount => _pointers.Values.Count(pointer => pointer.Last.PressedButtons != 0);

    public void OnPointer(in PointerInput input)
    {
        if (!_pointers.TryGetValue(input.PointerId, out Pointer? pointer)) _pointers[input.PointerId] = pointer = new();
        Vector2 position = new Vector2(input.X, input.Y) / panel.scale;
        if (pointer.IsPressIgnored && input.Action == PointerAction.Move)
        {
            if (Vector2.Distance(position, pointer.PressedAt) <= DoubleClickRadius) return;
            pointer.IsPressIgnored = false; // it becomes a drag, which no double click is
            Press(pointer);
        }

        _lastUsed = pointer;
        pointer.Last = input;
        pointer.Delta = pointer.IsKnown ? position - pointer.Position : Vector2.Zero;
        pointer.Position = position;
        pointer.IsKnown = true;
        pointer.HasStayed &= Vector2.Distance(position, pointer.PressedAt) <= DoubleClickRadius;
        Hover(pointer, input.Action == PointerAction.Leave ? null : panel.Pick(position));
        if (input.Action == PointerAction.Down) NotePress(pointer);
        if (pointer.IsPressIgnored)
        {
            pointer.IsPressIgnored = input.Action is not (PointerAction.Up or PointerAction.Cancel);
            if (!pointer.IsPressIgnored && input.Kind == PointerKind.Touch) Forget(pointer);
            return;
        }

        switch (input.Action)
        {
            case PointerAction.Move: Move(pointer); break;
            case PointerAction.Down: Press(pointer); break;
            case PointerAction.Up: Release(pointer); break;
            case PointerAction.Cancel: Cancel(pointer); break;
            case PointerAction.Leave: pointer.IsKnown = false; break;
            case PointerAction.Wheel:
                Send(new WheelEvent { delta = new(input.WheelX, input.WheelY) }, pointer, pointer.Over ?? panel.root);
                break;
        }
    }

    /// <summary>Elements may have moved below a resting pointer.</summary>
    public void UpdateHover()
    {
        if (_hoverVersion == panel.GeometryVersion) return;
        _hoverVersion = panel.GeometryVersion;
        _resting.Clear();
        _resting.AddRange(_pointers.Values); // handlers may add pointers by capturing them
        foreach (Pointer pointer in _resting)
        {
            if (pointer.IsKnown) Hover(pointer, panel.Pick(pointer.Position));
        }
    }

    /// <summary>A held button keeps the cursor as it is, so that it doesn't flicker during a drag.</summary>
    public void UpdateCursor()
    {
        if (panel.window == null || _lastUsed is not { Last.PressedButtons: 0 } pointer) return;
        VisualElement? element = pointer.Over;
        while (element != null && (element.cursor == null || !element.enabledInHierarchy)) element = element.OwnParent;
        panel.window.Cursor = element?.cursor ?? CursorShape.Arrow;
    }

    public VisualElement? CapturedBy(int pointerId) => _pointers.GetValueOrDefault(pointerId)?.Holder;

    public void Capture(int pointerId, VisualElement? element)
    {
        if (!_pointers.TryGetValue(pointerId, out Pointer? pointer)) _pointers[pointerId] = pointer = new();
        VisualElement? old = pointer.Holder;
        if (old == element) return;
        pointer.Holder = element;
        old?.SendEvent(new PointerCaptureOutEvent { pointerId = pointerId });
    }

    /// <summary>Ends all presses without a release.</summary>
    public void CancelAll()
    {
        foreach (Pointer pointer in _pointers.Values.ToArray())
        {
            if (pointer.Last.PressedButtons != 0) Cancel(pointer);
        }
    }

    /// <summary>The subtree is about to leave the panel: nothing in it may stay hovered, pressed or hold a pointer.</summary>
    public void OnLeaving(VisualElement subtree)
    {
        foreach ((int id, Pointer pointer) in _pointers.ToArray())
        {
            if (subtree.Contains(pointer.Holder)) Capture(id, null);
            if (subtree.Contains(pointer.Over)) Hover(pointer, subtree.OwnParent);
            if (subtree.Contains(pointer.Pressed)) SetPressed(pointer, null);
        }
    }

    private void Move(Pointer pointer)
    {
        // Moves are frequent, so one event serves them all, unless a handler caused another move.
        PointerMoveEvent e = _reusedMove.currentTarget == null ? _reusedMove : new();
        Send(e, pointer, pointer.Target(panel));
    }

    /// <summary>
    /// The second press of a double click is ignored where the first has brought something else under the pointer, or where another
    /// click would undo the first.
    /// </summary>
    private void NotePress(Pointer pointer)
    {
        VisualElement target = pointer.Target(panel);
        bool isSame = pointer.PressedBefore.TryGetTarget(out VisualElement? before) && (before.Contains(target) || target.Contains(before));
        isSame |= target is TextInput && target == panel.focusedElement; // the first press has opened the text, the second chooses a word
        bool isDoubleClick = pointer.HasStayed && pointer.Last.ClickCount is > 0 and var count && count % 2 == 0;
        pointer.IsPressIgnored = isDoubleClick && (!isSame || IsInToggle(target));
        pointer.PressedBefore.SetTarget(target);
        (pointer.PressedAt, pointer.HasStayed) = (pointer.Position, true);
    }

    private static bool IsInToggle(VisualElement? element)
    {
        while (element is { togglesOnClick: false }) element = element.OwnParent;
        return element != null;
    }

    private void Press(Pointer pointer)
    {
        VisualElement target = pointer.Target(panel);
        SetPressed(pointer, target);
        Send(new PointerDownEvent(), pointer, target);
    }

    private void Release(Pointer pointer)
    {
        VisualElement? pressed = pointer.Pressed;
        Send(new PointerUpEvent(), pointer, pointer.Target(panel));
        if (pointer.Last.Button == 0 && pressed?.panel == panel) Click(pointer, pressed);
        if (pointer.Last.PressedButtons != 0) return;
        SetPressed(pointer, null);
        Capture(pointer.Last.PointerId, null);
        if (pointer.Last.Kind == PointerKind.Touch) Forget(pointer);
    }

    private void Click(Pointer pointer, VisualElement pressed)
    {
        VisualElement? released = panel.Pick(pointer.Position);
        while (released != null && !released.Contains(pressed)) released = released.OwnParent;
        if (released != null) Send(new ClickEvent(), pointer, released);
    }

    private void Cancel(Pointer pointer)
    {
        pointer.Last = pointer.Last with { PressedButtons = 0, Button = -1 };
        pointer.IsPressIgnored = false;
        Send(new PointerCancelEvent(), pointer, pointer.Target(panel));
        SetPressed(pointer, null);
        Capture(pointer.Last.PointerId, null);
        if (pointer.Last.Kind == PointerKind.Touch) Forget(pointer);
    }

    /// <summary>A finger that left the screen hovers over nothing.</summary>
    private void Forget(Pointer pointer)
    {
        pointer.IsKnown = false;
        Hover(pointer, null);
    }

    private static void SetPressed(Pointer pointer, VisualElement? element)
    {
        for (VisualElement? e = pointer.Pressed; e != null; e = e.OwnParent) e.SetState(ElementState.Active, false);
        pointer.Pressed = element;
        for (VisualElement? e = element; e != null; e = e.OwnParent) e.SetState(ElementState.Active, true);
    }

    private static void Hover(Pointer pointer, VisualElement? over)
    {
        // Others notice nothing of a pointer that someone holds.
        if (pointer.Holder != null && !pointer.Holder.Contains(over)) over = null;
        VisualElement? old = pointer.Over;
        if (old == over) return;
        pointer.Over = over;
        if (old != null) Send(new PointerOutEvent(), pointer, old);
        for (VisualElement? e = old; e != null && !e.Contains(over); e = e.OwnParent)
        {
            e.SetState(ElementState.Hover, false);
            if (e.Listens(typeof(PointerLeaveEvent))) Send(new PointerLeaveEvent(), pointer, e);
        }
        if (pointer.Over != over || over == null) return; // a handler has changed the tree
        Send(new PointerOverEvent(), pointer, over);
        Enter(over);

        void Enter(VisualElement element)
        {
            if (element.Contains(old)) return;
            if (element.OwnParent != null) Enter(element.OwnParent);
            element.SetState(ElementState.Hover, true);
            if (element.Listens(typeof(PointerEnterEvent))) Send(new PointerEnterEvent(), pointer, element);
        }
    }

    private static void Send(PointerEvent e, Pointer pointer, VisualElement target)
    {
        ref readonly PointerInput input = ref pointer.Last;
        e.pointerId = input.PointerId;
        e.pointerType = PointerType.Of(input.Kind);
        e.isPrimary = input.IsPrimary;
        e.position = pointer.Position;
        e.deltaPosition = pointer.Delta;
        e.button = input.Button;
        e.pressedButtons = input.PressedButtons;
        e.clickCount = input.ClickCount;
        e.modifiers = input.Modifiers;
        target.SendEvent(e);
    }

    private sealed class Pointer
    {
        public PointerInput Last;
        public Vector2 Position, Delta, PressedAt;
        public bool IsKnown, IsPressIgnored;
        public bool HasStayed; // near PressedAt, since then
        public VisualElement? Holder, Over, Pressed;
        public readonly WeakReference<VisualElement?> PressedBefore = new(null); // it may belong to a screen that has ended

        public VisualElement Target(Panel panel) => Holder ?? Over ?? panel.root;
    }
}
