using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Covers the screen below one pop-up list and closes it at a press elsewhere.</summary>
internal sealed class BubbleLayer : VisualElement
{
    private LocNormalFoldout? _current;

    public BubbleLayer()
    {
        name = "BubbleLayer";
        AddToClassList(name);
        style.position = Position.Absolute;
        style.left = style.top = style.right = style.bottom = 0f;
        RegisterCallback<PointerDownEvent>(OnPressedOutside);
    }

    public void AddBubble(LocNormalFoldout popup)
    {
        BringToFront();
        Add(popup);
        _current = popup;
    }

    private void OnPressedOutside(PointerDownEvent e)
    {
        if (_current is not { } popup) return;
        _current = null;
        popup.Hide();
        BlockworkStatics.HideChaff(false);
    }
}
