/*
 * Shows the text of a menu's chosen entry beside an arrow, with a box behind it that is hidden on
 * shadows and ellipses. SetType leads to SetShadow, which leads to StyleChildren, where margins
 * and arrow position are worked out anew. Sizes come from custom style properties or else from the
 * constants. The stored value and the shown text arrive separately, through SetValue and SetText.
 * While the view is bleak, SetColor leaves the box alone.
 */
using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The chosen entry of a menu with an arrow, in a box of its own or directly on a round block.</summary>
internal partial class FieldDropdownView : FieldView
{
    public new const string styleClassName = "blockwork-field-dropdown-view";
    public const float ARROW_SIZE = 12;
    public const float BOX_FIELD_PADDING = 8;
    public const float DROPDOWN_ARROW_PADDING = 8;

    private static readonly CustomStyleProperty<float> s_ArrowSizeProperty = new("--blockwork-arrow-size");
    private static readonly CustomStyleProperty<float> s_BoxPaddingProperty = new("--blockwork-box-padding");
    private static readonly CustomStyleProperty<float> s_ArrowPaddingProperty = new("--blockwork-arrow-padding");
    private static readonly CustomStyleProperty<float> s_VerticalMarginProperty = new("--blockwork-vertical-margin");

    private readonly VisualElement _arrowAnchor = new() { name = "arrow-anchor" };
    private readonly DropdownArrow _arrow = new();
    /// <summary>
    /// The sizes in use, kept so that SetShadow can lay out again without waiting for another style
    /// event.
    /// </summary>
    private float _arrowSize, _boxPadding, _arrowPadding, _verticalMargin;
    private bool _isBleak;

    public FieldDropdownView() : this(false) { }

    public FieldDropdownView(bool shadow) : base(shadow)
    {
        AddToClassList(styleClassName);
        AddArgType(ARG_TYPE);
        // Index 0 puts the box behind the label and the arrow, since later children are drawn on
        // top.
        Insert(0, box);
        SetShadow(shadow);
        RegisterCallback<CustomStyleResolvedEvent>(OnCustomStyleResolved);
    }

    public enum DropdownType { Rectangle, Ellipse }

    public virtual string ARG_TYPE => "dropdown";

    public DropdownType CurrentDropDownType { get; private set; }

    /// <summary>The stored value of the entry; <see cref="FieldView.GetValue"/> gives its text.</summary>
    public string? value { get; private set; }

    /// <summary>Where the menu was left; it opens there again.</summary>
    public float scrollPos { get; private set; }

    public FieldBox box { get; } = new();

    public void OnMenuScroll(float scroll) => scrollPos = scroll;

    /// <summary>On a shadow the view has no box of its own.</summary>
    public void SetShadow(bool shadow)
    {
        IsShadow = shadow;
        box.Display(!shadow);
        EnableInClassList("blockwork-field-bare", shadow);
        // The inset and outer margin depend on IsShadow. On the first call the sizes are still 0
        // and become the defaults.
        StyleChildren(_arrowSize, _boxPadding, _arrowPadding, _verticalMargin);
    }

    public void SetType(DropdownType type)
    {
        CurrentDropDownType = type;
        SetShadow(type == DropdownType.Ellipse);
    }

    /// <summary>A value of 0 stands for the default.</summary>
    public void StyleChildren(float arrowSize, float boxPadding, float arrowPadding, float verticalMargin)
    {
        _arrowSize = arrowSize > 0 ? arrowSize : ARROW_SIZE;
        _boxPadding = boxPadding > 0 ? boxPadding : BOX_FIELD_PADDING;
        _arrowPadding = arrowPadding > 0 ? arrowPadding : DROPDOWN_ARROW_PADDING;
        _verticalMargin = MathF.Max(0, verticalMargin);

        float inset = IsShadow ? 0 : _boxPadding / 2;
        // The right margin keeps the text clear of the arrow. With the defaults the margins are 4
        // and 4 + 12 + 8 = 24, and on a shadow 0 and 20.
        if (textLabel != null) (textLabel.style.marginLeft, textLabel.style.marginRight) = (inset, inset + _arrowSize + _arrowPadding);
        style.marginTop = style.marginBottom = IsShadow ? 0 : _verticalMargin;
        _arrowAnchor.style.right = _arrowSize / 2 + _arrowPadding;
        _arrow.style.width = _arrow.style.height = _arrowSize;
        // Moving back by half the size centres the arrow on the anchor's corner: -6 for a size of
        // 12.
        _arrow.style.left = _arrow.style.top = -_arrowSize / 2;
    }

    public virtual void SetColor(SKColorF color, SKColorF borderColor)
    {
        // Colours given while bleak are dropped, not stored; FieldChangeToBleak gets the current
        // ones when the greying ends.
        if (!_isBleak) box.SetColors(color, borderColor);
    }

    public override void SetValue(string? newValue)
    {
        // Only stores the value: the label changes through SetText, and null leaves the former
        // value.
        if (newValue != null && newValue != GetText()) value = newValue;
    }

    public override void SetText(string? newText)
    {
        base.SetText(newText);
        ShowInLabel(newText);
    }

    public void FieldChangeToBleak(bool toBleak, SKColorF mainColor, SKColorF borderColor)
    {
        _isBleak = toBleak;
        BlockInk.SetGreyed(this, toBleak);
        box.SetColors(mainColor.GreyedIf(toBleak), borderColor.GreyedIf(toBleak));
    }

    public override void Reset()
    {
        base.Reset();
        // Clears the greyed ink and the flag, so that the next SetColor reaches the box again.
        FieldChangeToBleak(false, box.BgColor, box.BorderColor);
        // Set directly, without a new layout; Prepare calls SetShadow when the view is next taken.
        CurrentDropDownType = DropdownType.Rectangle;
        scrollPos = 0;
    }

    protected override void Init(bool shadow)
    {
        base.Init(shadow);
        // Field initializers run before a base constructor, so both elements exist even if Init is
        // called from there.
        _arrowAnchor.Add(_arrow);
        Add(_arrowAnchor);
        AddHotSpot();
    }

    private void OnCustomStyleResolved(CustomStyleResolvedEvent evt)
    {
        StyleChildren(Read(s_ArrowSizeProperty), Read(s_BoxPaddingProperty), Read(s_ArrowPaddingProperty), Read(s_VerticalMarginProperty));

        // A property the style sheet lacks reads as 0, which StyleChildren turns into the default
        // size, or into no vertical margin.
        float Read(CustomStyleProperty<float> property) => evt.customStyle.TryGetValue(property, out float size) ? size : 0;
    }
}
