using Engine;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Covers the screen below one pop-up list and closes it at a press elsewhere, or by Escape.</summary>
internal sealed class BubbleLayer : VisualElement
{
    private LocNormalFoldout? _current;

    public BubbleLayer()
    {
        name = "BubbleLayer";
        AddToClassList(name);
        style.position = Position.Absolute;
        style.left = style.top = style.right = style.bottom = 0f;
        RegisterCallback<PointerDownEvent>(_ => Close());

        // Keys go to the panel's root while nothing has the focus.
        RegisterCallback<AttachToPanelEvent>(e => e.panel.root.RegisterCallback<KeyDownEvent>(OnKeyDown));
        RegisterCallback<DetachFromPanelEvent>(e => e.panel.root.UnregisterCallback<KeyDownEvent>(OnKeyDown));
    }

    public void AddBubble(LocNormalFoldout popup)
    {
        BringToFront();
        Add(popup);
        _current = popup;
    }

    private void OnKeyDown(KeyDownEvent e)
    {
        if (e.keyCode == Key.Escape) Close();
    }

    private void Close()
    {
        if (_current is not { } popup) return;
        _current = null;
        popup.Hide();
        BlockworkStatics.HideChaff();
    }
}
