using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>An element that distinguishes a held press from one that moves away. Its secondary button counts as held at once.</summary>
internal class LocInteractableElement : VisualElement
{
    private const double DefaultTimeOfLongPressed = 1200; // ms
    private const float MoveDistance = 20; // layout units

    private ScheduledItem? _longPress;
    private VisualElement? _watched; // the panel's root during a press, for a quick pointer that has left already
    private int _pointer;

    /// <summary>Called with the place in the panel, the element and the press.</summary>
    public Action<Vector2, LocInteractableElement, PointerDownEvent>? LongPressedCallBack { get; set; }

    protected bool isPressed { get; private set; }

    /// <summary>The pointer has moved away since the press.</summary>
    protected bool hasMove { get; private set; }

    protected Vector2 pressedPos { get; private set; }

    /// <summary>Subclasses call it to get the presses.</summary>
    public virtual void RegisterEvent()
    {
        RegisterCallback<PointerDownEvent>(PointerDown);
        RegisterCallback<PointerMoveEvent>(PointerMove);
        RegisterCallback<PointerUpEvent>(PointerUp);
        RegisterCallback<PointerCancelEvent>(OnPointerCancel);
    }

    public void Reset()
    {
        isPressed = hasMove = false;
        _longPress?.Pause();
        _watched?.UnregisterCallback<PointerMoveEvent>(OnMovedAnywhere, TrickleDown.TrickleDown);
        _watched?.UnregisterCallback<PointerUpEvent>(OnReleasedAnywhere, TrickleDown.TrickleDown);
        _watched = null;
    }

    public virtual void Dispose()
    {
        Reset();
        LongPressedCallBack = null;
        UnregisterCallback<PointerDownEvent>(PointerDown);
        UnregisterCallback<PointerMoveEvent>(PointerMove);
        UnregisterCallback<PointerUpEvent>(PointerUp);
        UnregisterCallback<PointerCancelEvent>(OnPointerCancel);
    }

    protected virtual void PointerDown(PointerDownEvent e)
    {
        if (e.pointerType == PointerType.Mouse) return;
        Reset();
        if (e.button == 1) LongPressedCallBack?.Invoke(e.position, this, e);
        if (e.button != 0) return;
        isPressed = true;
        pressedPos = e.position;
        _pointer = e.pointerId;
        _watched = panel?.root;
        _watched?.RegisterCallback<PointerMoveEvent>(OnMovedAnywhere, TrickleDown.TrickleDown);
        _watched?.RegisterCallback<PointerUpEvent>(OnReleasedAnywhere, TrickleDown.TrickleDown);
        var press = (PointerDownEvent)e.Copy(); // outlives the handlers
        _longPress = schedule.Execute(() => OnLongPressed(press), DefaultTimeOfLongPressed);
    }

    /// <summary>For subclasses: the pointer moves over the element.</summary>
    protected virtual void PointerMove(PointerMoveEvent e) { }

    protected virtual void PointerUp(PointerUpEvent e)
    {
        if (e.pointerType == PointerType.Mouse) return;
        ReleasePointer(e.pointerId);
        Reset();
    }

    protected virtual void OnLongPressed(PointerDownEvent e)
    {
        Reset();
        LongPressedCallBack?.Invoke(e.position, this, e);
    }

    private void OnMovedAnywhere(PointerMoveEvent e)
    {
        if (e.pointerId != _pointer || hasMove || Vector2.Distance(e.position, pressedPos) < MoveDistance) return;
        hasMove = true;
        _longPress?.Pause();
    }

    private void OnReleasedAnywhere(PointerUpEvent e)
    {
        if (e.pointerId == _pointer && !Contains(e.target)) Reset(); // else the event reaches it later
    }

    private void OnPointerCancel(PointerCancelEvent e) => Reset();
}
