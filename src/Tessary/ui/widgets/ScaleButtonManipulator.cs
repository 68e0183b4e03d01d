/*
 * Grows the target through a PressZoom on a press and shrinks it on release, for pointers other
 * than the mouse; neither handler stops the event, so the element's other handlers can still
 * react.
 */
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Lets an element grow while it is pressed, without making it a button.</summary>
internal sealed class ScaleButtonManipulator : Manipulator
{
    /// <summary>
    /// Shared by both handlers, so that Shrink acts on the object that received Grow.
    /// </summary>
    private readonly PressZoom _zoom = new();

    protected override void RegisterCallbacksOnTarget()
    {
        attachedTarget.RegisterCallback<PointerDownEvent>(OnPointerDown);
        attachedTarget.RegisterCallback<PointerUpEvent>(OnPointerUp);
    }

    protected override void UnregisterCallbacksFromTarget()
    {
        attachedTarget.UnregisterCallback<PointerDownEvent>(OnPointerDown);
        attachedTarget.UnregisterCallback<PointerUpEvent>(OnPointerUp);
    }

    private void OnPointerDown(PointerDownEvent e)
    {
        if (e.pointerType != PointerType.Mouse) _zoom.Grow(target);
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        if (e.pointerType != PointerType.Mouse) _zoom.Shrink(target);
    }
}
