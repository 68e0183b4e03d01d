using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The text box that lies over a field while it is edited.</summary>
internal partial class FieldInputBox : RoundedElementView
{
    public const string styleClassName = "blockwork-field-input-box";
    public const float MIN_WIDTH = 28;
    public const float HEIGHT = 25;
    public const float LABEL_MARGIN = 8;
    public const float TEXT_PADDING = 2;

    public static readonly SKColorF INVALID_COLOR = new(1, 0.67f, 0.67f);
    public static readonly SKColorF FONT_COLOR = new(0.341f, 0.368f, 0.459f);
    public static readonly SKColorF OUTLINE_COLOR = new(1, 1, 1, 0.3f);

    protected static readonly SKColorF UsualBorder = new(0.2f, 0.45f, 0.8f);

    private static readonly Key[] KEYDOWNEVENT_WITELIST =
    [
        Key.Backspace, Key.Escape, Key.Tab, Key.Return, Key.KeypadEnter, Key.LeftShift, Key.RightShift,
        Key.Left, Key.Up, Key.Right, Key.Down,
    ];

    private readonly VisualElement clipLayer = new() { name = "clip-layer" };
    private readonly VisualElement inputboxAnchor = new() { name = "input-anchor" };
    private Vector2 size = new(MIN_WIDTH, HEIGHT);
    private float labelMargin = LABEL_MARGIN;
    private float _maxWidth = float.MaxValue;

    public FieldInputBox() : this(UsualBorder, OUTLINE_COLOR) { }

    public FieldInputBox(SKColorF borderColor, SKColorF outlineColor)
    {
        Init(borderColor, outlineColor);
        InitState(size, labelMargin, borderColor, outlineColor);
        SetValidState(true);
    }

    /// <summary>Raised with the keys that steer the editing: Return, Tab, Escape, Backspace, Shift and the arrows.</summary>
    public event Action<KeyDownEvent>? FeildKeyDownEvent;

    /// <summary>The user has changed the text. Not raised for a value that code sets.</summary>
    public event Action<string>? InputChangeEvent;

    public StrongerTextField InputBox { get; } = new() { name = "input" };

    /// <summary>The text at the opening, which Escape brings back.</summary>
    public string DefaultValue { get; set; } = "";

    /// <summary>What each typed or pasted character has to match; null takes all.</summary>
    public Regex? Restrictor { get; set; }

    public int SelectionStart => InputBox.textInput.editor.SelectionStart;

    public int SelectionEnd => InputBox.textInput.editor.SelectionEnd;

    /// <summary>The zoom of the workspace.</summary>
    protected float Zoom { get; private set; } = 1;

    public virtual void SetScale(float scale)
    {
        Zoom = scale;
        InitState(size, labelMargin, borderColor, outlineColor);
    }

    /// <summary>Follows the field.</summary>
    /// <param name="labelMargin">From the field's side to its text, on the screen.</param>
    /// <param name="size">Without the zoom.</param>
    public void UpdateGeometry(float labelMargin, Vector2 size, Vector2 pos)
    {
        (style.left, style.top) = (pos.X, pos.Y);
        (this.labelMargin, this.size) = (labelMargin, size);
        SizeTextField();
    }

    /// <summary>On the screen. A longer text scrolls in the box.</summary>
    public void SetMaxWidth(float maxWidth)
    {
        _maxWidth = maxWidth;
        SizeTextField();
    }

    public void SetValidState(bool valid)
    {
        backgroundColor = valid ? SKColors.White : INVALID_COLOR;
        EnableInClassList("blockwork-invalid-input", !valid);
        MarkDirtyRepaint();
    }

    public void SelectAll() => InputBox.SelectAll();

    public void SelectRange(int selectionStart, int selectionEnd) => InputBox.SelectRange(selectionEnd, selectionStart);

    /// <summary>Brings the caret into view. The keyboard and the number pad share one selection, so none has to be copied.</summary>
    public void UpdateSelection() => SelectRange(SelectionStart, SelectionEnd);

    public virtual void InitState(Vector2 size, float labelMargin, SKColorF borderColor, SKColorF outlineColor)
    {
        (this.size, this.labelMargin) = (size, labelMargin);
        InputBox.style.fontSize = InitFontSize * Zoom;
        SizeTextField();
        ShowOpening(true, 0);
    }

    protected virtual void Init(SKColorF borderColor, SKColorF outlineColor)
    {
        (this.borderColor, this.outlineColor) = (borderColor, outlineColor);
        AddToClassList(styleClassName);
        style.position = Position.Absolute;
        Add(clipLayer);
        clipLayer.Add(inputboxAnchor);
        inputboxAnchor.Add(InputBox);
        InputBox.style.color = FONT_COLOR.ToColor32();
        InputBox.textInput.editor.Filter = Restrict;
        RegisterCallback<KeyDownEvent>(OnKeyDownEvent, TrickleDown.TrickleDown);
        RegisterCallback<PointerDownEvent>(KeepFocus);
        RegisterCallback<InputEvent>(OnInputEvent);
        InputBox.RegisterCallback<GeometryChangedEvent>(OnInputBoxGeometryChangedEvent);
        InputBox.RegisterCallback<FocusOutEvent>(OnFocusOutEvent);
    }

    // The text field is laid out for the larger text with which the box opens, and shrinks with it.
    private void SizeTextField()
    {
        InlineStyle field = InputBox.style;
        float padding = Math.Clamp(labelMargin - TEXT_PADDING * Zoom, TEXT_PADDING * Zoom, LABEL_MARGIN * Zoom);
        field.paddingLeft = field.paddingRight = padding / FinalTextScale;
        field.height = size.Y * Zoom / FinalTextScale;
        field.minWidth = MathF.Min(size.X * Zoom, _maxWidth) / FinalTextScale;
        field.maxWidth = _maxWidth == float.MaxValue ? null : _maxWidth / FinalTextScale;
    }

    private void OnInputBoxGeometryChangedEvent(GeometryChangedEvent e)
    {
        Vector2 box = e.newRect.size * FinalTextScale;
        this.SetLocBoundSize(box);
        InputBox.translate = -e.newRect.size / 2;
        float border = BorderLineWidth * Zoom;
        InlineStyle clip = clipLayer.style;
        clip.left = clip.right = 2 * border;
        clip.top = clip.bottom = border;
        clip.borderTopLeftRadius = clip.borderTopRightRadius = box.Y / 2 - border;
        clip.borderBottomLeftRadius = clip.borderBottomRightRadius = box.Y / 2 - border;
    }

    // A press on the rim belongs to the text, too: without the keyboard, the next Backspace would delete the block.
    private void KeepFocus(PointerDownEvent e)
    {
        if (!InputBox.Contains(e.target)) e.PreventDefault();
    }

    // Only numbers are restricted.
    private string Restrict(string typed) => Restrictor is { } allowed
        ? string.Concat(TypedNumber.Plain(typed).Where(character => allowed.IsMatch(character.ToString())))
        : typed;

    private void OnKeyDownEvent(KeyDownEvent e)
    {
        // While a word is composed, Return and Escape belong to the input method.
        if (!KEYDOWNEVENT_WITELIST.Contains(e.keyCode) || InputBox.textInput.editor.IsComposing) return;
        if (e.keyCode == Key.Escape)
        {
            InputBox.value = DefaultValue;
            SelectAll();
            e.PreventDefault();
            InputChangeEvent?.Invoke(DefaultValue);
        }
        FeildKeyDownEvent?.Invoke(e);
    }

    private void OnInputEvent(InputEvent e) => InputChangeEvent?.Invoke(e.newData);

    // The next key of the number pad then replaces the text.
    private void OnFocusOutEvent(FocusOutEvent e) => SelectAll();

    public new class MarkupTraits : RoundedElementView.MarkupTraits
    {
        private readonly MarkupAttribute<float> _scale = new("scale", 1);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            ((FieldInputBox)element).SetScale(_scale.Read(attributes));
        }
    }
}
