using Toolkit;

namespace Tessary.OVGUI;

/// <summary>A label of one line that is never narrower than its text.</summary>
internal class StraightLabel : Label
{
    private const string styleClassName = "ovgui-straight-label";

    public StraightLabel()
    {
        AddToClassList(styleClassName);
        style.whiteSpace = WhiteSpace.NoWrap;
        RegisterCallback<GeometryChangedEvent>(_ => UpdateMinWidth());
        RegisterCallback<CustomStyleResolvedEvent>(_ => UpdateMinWidth()); // perhaps with another font
    }

    /// <summary>Called with the width that the text needs, after each measuring.</summary>
    public Action<float>? GeometryChangedEndCallBack { get; set; }

    /// <summary>The width that the text needs, without padding.</summary>
    public float textWidth { get; private set; }

    public override string text
    {
        get => base.text;
        set
        {
            if (base.text == value) return;
            base.text = value;
            UpdateMinWidth();
        }
    }

    public void UpdateMinWidth()
    {
        textWidth = MeasureTextWidth(text);
        style.minWidth = textWidth + resolvedStyle.paddingLeft + resolvedStyle.paddingRight;
        GeometryChangedEndCallBack?.Invoke(textWidth);
    }
}
