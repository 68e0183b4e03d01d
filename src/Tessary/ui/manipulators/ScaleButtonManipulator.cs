using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Lets an element grow while it is pressed, without making it a button.</summary>
internal sealed class ScaleButtonManipulator : Manipulator
{
    private readonly PressZoom _zoom = new();

    protected override void OnAttached()
    {
        Listen<PointerDownEvent>(OnPointerDown);
        Listen<PointerUpEvent>(OnPointerUp);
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
