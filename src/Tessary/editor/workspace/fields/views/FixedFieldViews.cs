/*
 * Shows the parts of a block that a child cannot type into: labels, variable names, pictures and
 * separator lines. The FieldView constructor calls Init first, so the children exist, or are left
 * out, before the constructors here add style classes and set EDITABLE to false. Text views store
 * through the base SetText and then copy the text to the label. The picture and the separator
 * build no label, so their textLabel stays null.
 */
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;

namespace Tessary.Blockwork;

// The views that have no editor; a press on them is one on their block.

internal class FieldLabelView : FieldView
{
    public new const string styleClassName = "blockwork-field-label-view";

    private string _optClass = "";

    public FieldLabelView() : this(null) { }

    public FieldLabelView(string? optClass)
    {
        AddToClassList(styleClassName);
        // With EDITABLE false, UpdateEditableStyle does nothing, so these views do not get the
        // non-editable style from it.
        EDITABLE = SERIALIZABLE = false;
        SetOptClass(optClass);
    }

    /// <summary>Custom blocks have such labels between their arguments. They take no room.</summary>
    public bool IsEmpty => string.IsNullOrEmpty(text);

    public void SetOptClass(string? optClass)
    {
        // Remembered so that Reset can take the class off the label again. A second call does not
        // remove the class set before it.
        _optClass = optClass ?? "";
        textLabel?.AddToClassList(_optClass);
    }

    public override void SetText(string? newText)
    {
        // The base call must come first, because IsEmpty reads the stored text. Null changes
        // neither text nor label; "" is stored, shown as one no-break space and marked as empty.
        base.SetText(newText);
        ShowInLabel(newText);
        EnableInClassList("blockwork-field-empty", IsEmpty);
    }

    public override void SetTooltip(string newTip) => tooltip = newTip;

    public override void FieldChangeToBleak(bool toBleak) => BlockInk.SetGreyed(this, toBleak);

    public override void Reset()
    {
        base.Reset();
        // Must run before the name is cleared, or the class would stay on the label of a pooled
        // view.
        textLabel?.RemoveFromClassList(_optClass);
        _optClass = "";
    }
}

internal sealed class FieldLabelSerializableView : FieldLabelView
{
    public new const string styleClassName = "blockwork-field-label-serializable-view";

    public FieldLabelSerializableView() : this(null) { }

    public FieldLabelSerializableView(string? optClass)
    {
        AddToClassList(styleClassName);
        // The base constructor has already run and set this to false.
        SERIALIZABLE = true;
        textLabel?.AddToClassList(optClass ?? "");
    }
}

internal sealed class FieldVariableGetterView : FieldView
{
    public new const string styleClassName = "blockwork-field-variable-getter-view";

    public FieldVariableGetterView()
    {
        AddToClassList(styleClassName);
        EDITABLE = false;
    }

    public override void SetText(string? newText)
    {
        base.SetText(newText);
        ShowInLabel(newText);
    }

    public override bool ReferencesVariables() => true;
}

internal sealed class FieldImageView : FieldView
{
    public new const string styleClassName = "blockwork-field-image-view";

    private string? _src;

    public FieldImageView()
    {
        AddToClassList(styleClassName);
        EDITABLE = false;
    }

    public override string? GetValue() => _src;

    public override void SetValue(string? newValue)
    {
        // Null or empty keeps the picture that is already there.
        if (string.IsNullOrEmpty(newValue)) return;
        _src = newValue;
        style.backgroundImage = AssetLoad.LoadSprite(newValue);
    }

    /// <summary>Says what the picture shows; it is not drawn.</summary>
    public override void SetText(string? newText) => text = newText ?? text;

    public override void SetTooltip(string newTip) => tooltip = newTip;

    public override void FieldChangeToBleak(bool toBleak) => this.SetImageColor(new SKColorF(1, 1, 1).GreyedIf(toBleak));

    protected override void Init(bool shadow) { }
}

internal sealed class FieldVerticalSeparatorView : FieldView
{
    public new const string styleClassName = "blockwork-field-vertical-separator-view";
    public const int ICON_SEPARATOR_WIDTH = 2;
    public const int ICON_SEPARATOR_HEIGHT = 40;

    /// <summary>
    /// The colour without greying. FieldChangeToBleak starts from it, so greying twice does not add
    /// up.
    /// </summary>
    private SKColorF _mainColor;

    public FieldVerticalSeparatorView() : this(ICON_SEPARATOR_WIDTH, ICON_SEPARATOR_HEIGHT) { }

    public FieldVerticalSeparatorView(int width, int height)
    {
        AddToClassList(styleClassName);
        EDITABLE = false;
        SetWidthHeight(width, height);
    }

    public void SetWidthHeight(int width, int height)
    {
        this.SetLocBoundSize(width, height);
        // Integer division: width 2 gives radius 1, and width 1 gives 0.
        style.SetBorderRadius(width / 2);
    }

    public override void SetColor(SKColorF color) => this.SetBackgroundColor(_mainColor = color);

    public override void SetValue(string? newValue) { }

    public override void SetText(string? newText) { }

    public override void FieldChangeToBleak(bool toBleak) => this.SetBackgroundColor(_mainColor.GreyedIf(toBleak));

    /// <summary>
    /// Qualified because the plain name means this class's own constant, which the constructor
    /// adds.
    /// </summary>
    protected override void Init(bool shadow) => AddToClassList(FieldView.styleClassName);
}
