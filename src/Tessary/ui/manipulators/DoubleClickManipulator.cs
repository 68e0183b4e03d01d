using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Reports two quick presses with the primary button; a third one is none.</summary>
internal sealed class DoubleClickManipulator : Manipulator
{
    public DoubleClickManipulator(Action doubleClick) => this.doubleClick += doubleClick;

    public event Action? doubleClick;

    public void Invoke() => doubleClick?.Invoke();

    protected override void OnAttached() => Listen<PointerDownEvent>(OnPointerDown);

    private void OnPointerDown(PointerDownEvent e)
    {
        if (e.pointerType == PointerType.Mouse) return;
        if (e is { button: 0, clickCount: 2 }) doubleClick?.Invoke();
        e.StopPropagation();
    }
}
