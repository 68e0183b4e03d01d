using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>An element that tells a press that is held from one that moves away. Its secondary button counts as held at once.</summary>
internal class LocInteractableElement : VisualElement
{
    private const double DefaultTimeOfLongPressed = 1200; // ms
    private const float MoveDistance = 20; // layout units

    private ScheduledItem? _longPress;

    /// <summary>Told the place in the panel, the element and the press.</summary>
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
        var press = (PointerDownEvent)e.Copy(); // outlives the handlers
        _longPress = schedule.Execute(() => OnLongPressed(press), DefaultTimeOfLongPressed);
    }

    protected virtual void PointerMove(PointerMoveEvent e)
    {
        if (e.pointerType == PointerType.Mouse || !isPressed || hasMove) return;
        if (Vector2.Distance(e.position, pressedPos) < MoveDistance) return;
        hasMove = true;
        _longPress?.Pause();
    }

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

    private void OnPointerCancel(PointerCancelEvent e) => Reset();
}
