using System.Numerics;
using Engine;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Reports Escape to a dialog that covers the screen, unless another lies over it or a text is being typed.</summary>
internal sealed class EscapeManipulator(Action pressed) : Manipulator
{
    // Keys go to the panel's root while nothing has the focus.
    protected override void OnAttached()
    {
        Listen<AttachToPanelEvent>(e => ListenAt(e.panel));
        Listen<DetachFromPanelEvent>(e => StopListeningAt(e.panel));
        ListenAt(attachedTarget.panel);
    }

    protected override void OnDetaching() => StopListeningAt(attachedTarget.panel);

    private void ListenAt(Panel? panel) => panel?.root.RegisterCallback<KeyDownEvent>(OnKeyDown, TrickleDown.TrickleDown);

    private void StopListeningAt(Panel? panel) => panel?.root.UnregisterCallback<KeyDownEvent>(OnKeyDown, TrickleDown.TrickleDown);

    private void OnKeyDown(KeyDownEvent e)
    {
        if (e.keyCode != Key.Escape || e.target is TextInput || target?.panel is not { } panel) return;
        bool isOnTop = target.Contains(panel.Pick(target.worldBound.position + Vector2.One));
        if (!isOnTop) return;
        e.StopImmediatePropagation(); // the dialog below is on top next
        pressed();
    }
}
