/*
 * Shows text in a scroll view that widens between a minimum and a maximum; beyond that the text
 * wraps, and past the maximum height it scrolls. The constants are unscaled, and the static
 * properties multiply them by the skin's scale. The constructor reads them once, so a box keeps
 * the scale it was built with.
 */
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The value of a clicked reporter. A long one wraps, and a very long one scrolls.</summary>
internal sealed class ValueReportBox : ScrollView
{
    public const string styleClassName = "blockwork-value-report-box";
    public const float MAX_WIDTH = 300;
    public const float MAX_HEIGHT = 200;
    public const float MIN_WIDTH = 50;
    public const float OFFSET = 4;
    public const float PADDING = 5;

    public ValueReportBox()
    {
        AddToClassList(styleClassName);
        (style.minWidth, style.maxWidth, style.maxHeight) = (MinWidth, MaxWidth, MaxHeight);
        // The label stays narrower than the box by the offset: at a skin scale of 1 it is 46 to
        // 296 wide in a box of 50 to 300.
        InlineStyle text = LabelView.style;
        (text.minWidth, text.maxWidth) = (MinWidth - Offset, MaxWidth - Offset);
        text.paddingLeft = text.paddingRight = Padding;
        text.whiteSpace = WhiteSpace.Normal;
        text.textAlign = TextAnchor.MiddleCenter;
        text.fontSize = 15 * VEStaticData.SkinScale;
        Add(LabelView);
    }

    public static float MaxWidth => MAX_WIDTH * VEStaticData.SkinScale;

    public static float MaxHeight => MAX_HEIGHT * VEStaticData.SkinScale;

    public static float MinWidth => MIN_WIDTH * VEStaticData.SkinScale;

    public static float Offset => OFFSET * VEStaticData.SkinScale;

    public static float Padding => PADDING * VEStaticData.SkinScale;

    public StrongerLabel LabelView { get; } = new() { name = "label" };

    public new sealed class MarkupTraits : ScrollView.MarkupTraits
    {
        private readonly MarkupAttribute<string> _text = new("text", "");

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            // The cast fails for an element of another type.
            base.Init(element, attributes);
            ((ValueReportBox)element).LabelView.text = _text.Read(attributes);
        }
    }
}
