/*
 * Wraps its text to the width at hand, so that a long one grows downwards and can be scrolled.
 * Code sets the text through LabelView, and markup through the "text" attribute, which ends up in
 * the same label.
 */
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A text that may be longer than its room.</summary>
internal sealed class LabelWithScroller : ScrollView
{
    private const float PADDING = 5;

    public LabelWithScroller()
    {
        AddToClassList("idegui-label-with-scroller");
        LabelView.style.whiteSpace = WhiteSpace.Normal;
        LabelView.style.textAlign = TextAnchor.MiddleCenter;
        LabelView.style.paddingLeft = LabelView.style.paddingRight = PADDING;
        Add(LabelView);
    }

    /// <summary>
    /// Ignores the pointer, so that it reaches the scroll view behind the text.
    /// </summary>
    public StrongerLabel LabelView { get; } = new() { name = "label", pickingMode = PickingMode.Ignore };

    public new class MarkupTraits : ScrollView.MarkupTraits
    {
        private readonly MarkupAttribute<string> _text = new("text", "");

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            ((LabelWithScroller)element).LabelView.text = _text.Read(attributes);
        }
    }
}
