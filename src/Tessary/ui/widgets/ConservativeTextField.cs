/*
 * Keeps two views of one text in the same place, a label and an input, and shows one of them at a
 * time. TextInput holds the value, and the label gets a copy through SetDisplayTextAndColor.
 * ShowDisplay switches between the two, while SyncStyle copies the input's measures so that the
 * text does not jump. EditManipulator starts edits, ends them on Enter, and puts the label back
 * when TextInput reports that the touch keyboard has gone.
 */
using SkiaSharp;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>
/// A rounded text field that shows a plain label until someone edits it: its text with dots at the end, or a placeholder.
/// </summary>
internal partial class ConservativeTextField : RoundedElementView
{
    private const string styleClassName = "ovgui-conservative-textfield";
    private const string placeholderClassName = "placeholder-color";
    private const string editingClassName = "editing";

    private static readonly CustomStyleProperty<SKColor> PlaceholderColor = new("--ovgui-placeholder-color");

    private readonly VisualElement _contentContainer = new() { name = "content-container" };
    private readonly StrongerLabel _displayLabel = new() { name = "label" };
    private string? _placeHolder;
    /// <summary>
    /// Filled by OnCustomStyleResolved; until then it is the default SKColor.
    /// </summary>
    private SKColor _placeHolderColor;

    public ConservativeTextField() : this(false) { }

    /// <param name="focusWhenUp">Editing starts with the release, for fields in lists that scroll.</param>
    public ConservativeTextField(bool focusWhenUp)
    {
        AddToClassList(styleClassName);
        focusable = true;
        this.SetDelegatesFocus(true);

        // With no margin on either view, SyncStyle has only paddings, borders and the font size to
        // match.
        TextInput.style.SetMargin(0);
        TextInput.style.flexGrow = 1;
        TextInput.isDelayed = true;
        _displayLabel.style.SetMargin(0);
        _displayLabel.style.flexGrow = 1;
        _displayLabel.style.overflow = Overflow.Hidden;
        _displayLabel.style.textOverflow = TextOverflow.Ellipsis;
        // Goes in through hierarchy because contentContainer names this very element as the place
        // for ordinary children.
        hierarchy.Add(_contentContainer);
        _contentContainer.style.flexGrow = 1;
        _contentContainer.Add(TextInput);
        _contentContainer.Add(_displayLabel);
        multiline = false;
        ShowDisplay(true);
        SetDisplayTextAndColor();

        AddManipulator(editManipulator = new EditManipulator(focusWhenUp));
        // The label holds copied numbers that do not follow the input, so they are taken again
        // when the layout changes.
        RegisterCallback<GeometryChangedEvent>(_ => SyncStyle());
    }

    public EditManipulator editManipulator { get; }

    /// <inheritdoc cref="EditManipulator.FocusCallBack"/>
    public Action? FocusCallBack { get => editManipulator.FocusCallBack; set => editManipulator.FocusCallBack = value; }

    /// <summary>The field in which the text is edited, for validators and filters.</summary>
    public VerifyTextField TextInput { get; } = new() { name = "inputbox" };

    public override VisualElement contentContainer => _contentContainer;

    /// <summary>Presses never start an edit.</summary>
    public bool readOnly { get; set; }

    /// <summary>
    /// No flag is kept: whatever shows or hides TextInput, ShowDisplay included, decides the
    /// answer. The manipulator starts no edit while this is true.
    /// </summary>
    public bool IsEditing => TextInput.resolvedStyle.display == Toolkit.Display.Flex;

    public bool multiline
    {
        get => TextInput.multiline;
        set
        {
            TextInput.multiline = value;
            // Both views must wrap alike, or the lines would break differently once the edit
            // starts.
            TextInput.textInput.style.whiteSpace = _displayLabel.style.whiteSpace = value ? WhiteSpace.Normal : WhiteSpace.NoWrap;
        }
    }

    public int maxLength { get => TextInput.maxLength; set => TextInput.maxLength = value; }

    /// <summary>
    /// The constructor reads this through SetDisplayTextAndColor, so an override runs before the
    /// constructor body of its own class.
    /// </summary>
    public virtual string value
    {
        get => TextInput.value;
        set
        {
            TextInput.value = value;
            SetDisplayTextAndColor();
        }
    }

    public string? placeHolder
    {
        get => _placeHolder;
        set
        {
            _placeHolder = value;
            SetDisplayTextAndColor();
        }
    }

    public virtual void SetValueWithoutNotify(string value) => TextInput.SetValueWithoutNotify(value);

    /// <summary>
    /// Only an empty text brings the placeholder; a single space counts as text. With neither, the
    /// label is empty.
    /// </summary>
    public string GetDisplayText() => value.Length == 0 ? _placeHolder ?? "" : value;

    public SKColor GetDisplayTextColor() => value.Length == 0 ? _placeHolderColor : TextInput.textInput.resolvedStyle.color;

    /// <summary>
    /// Sets no colour itself: the class placeholder-color marks an empty value for the style
    /// sheets.
    /// </summary>
    public void SetDisplayTextAndColor()
    {
        _displayLabel.text = GetDisplayText();
        EnableInClassList(placeholderClassName, value.Length == 0);
    }

    /// <summary>Shows the label, or else the field to write in.</summary>
    public void ShowDisplay(bool show)
    {
        if (show) SyncStyle();
        TextInput.Display(!show);
        _displayLabel.Display(show);
        EnableInClassList(editingClassName, !show);
    }

    /// <summary>Puts the label's text where the input has its own.</summary>
    public void SyncStyle()
    {
        ResolvedStyle outer = TextInput.resolvedStyle, inner = TextInput.textInput.resolvedStyle;
        InlineStyle label = _displayLabel.style;
        // The input's text sits inside two nested paddings and the label has one, so they are
        // added: 4 outside and 6 inside give the label 10.
        label.paddingLeft = outer.paddingLeft + inner.paddingLeft;
        label.paddingTop = outer.paddingTop + inner.paddingTop;
        label.paddingRight = outer.paddingRight + inner.paddingRight;
        label.paddingBottom = outer.paddingBottom + inner.paddingBottom;
        label.borderLeftWidth = inner.borderLeftWidth;
        label.borderTopWidth = inner.borderTopWidth;
        label.borderRightWidth = inner.borderRightWidth;
        label.borderBottomWidth = inner.borderBottomWidth;
        label.fontSize = inner.fontSize;
    }

    /// <summary>Starts editing from code.</summary>
    public void SuperFocusSafe()
    {
        // Neither readOnly nor FocusCallBack plays a part here; the manipulator checks the one
        // before this call and invokes the other after it.
        ShowDisplay(false);
        TextInput.SuperFocusSafe();
    }

    /// <summary>
    /// Does not call ShowDisplay; the label returns when the manipulator hears false from
    /// TouchScreenKeyboardAppearEvent.
    /// </summary>
    public void SuperBlur() => TextInput.SuperBlur();

    protected override void OnCustomStyleResolved(CustomStyleResolvedEvent e)
    {
        base.OnCustomStyleResolved(e);
        // The out argument overwrites the field even if the property is missing, so no earlier
        // colour stays behind.
        e.customStyle.TryGetValue(PlaceholderColor, out _placeHolderColor);
        SyncStyle();
    }

    public new class MarkupTraits : RoundedElementView.MarkupTraits
    {
        private readonly MarkupAttribute<bool> _multiline = new("multiline", false);
        private readonly MarkupAttribute<int> _maxLength = new("maxLength", int.MaxValue);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var field = (ConservativeTextField)element;
            // Both are written even if the markup leaves them out, with false and int.MaxValue as
            // defaults.
            field.multiline = _multiline.Read(attributes);
            field.maxLength = _maxLength.Read(attributes);
        }
    }
}
