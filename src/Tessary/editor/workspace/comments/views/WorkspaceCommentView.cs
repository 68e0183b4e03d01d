using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The bubble of a free comment. It has no line, and lies where the view itself lies.</summary>
internal sealed class WorkspaceCommentView : ZedavuzBubbleView
{
    public Action<VisualElement, ClickEvent>? ContentClickMaskCallback { get; set; }

    /// <summary>Covers the text of a comment that isn't selected, so that it can be dragged by all of its paper.</summary>
    public VisualElement? ContentMaskView { get; private set; }

    /// <summary>Call it after the content was added.</summary>
    public void SetUpContentClickMask()
    {
        var mask = new VisualElement { style = { left = 0, top = 0, width = Length.Percent(100), height = Length.Percent(100) } };
        ContentMaskView = AddPart(m_ContentContainer, mask, "blockwork-bubble-content-click-mask", takesPointers: true);
        mask.RegisterCallback<ClickEvent>(e => ContentClickMaskCallback?.Invoke(mask, e));
    }

    public override void SetBubblePos(Vector2 position) { }

    public override void OnBackTouchMove(PointerMoveEvent e)
    {
        if (moveLock) translate = moveStartOrigin + e.position - moveStartPoint;
    }

    protected override void SetUpArrow() { }
}
