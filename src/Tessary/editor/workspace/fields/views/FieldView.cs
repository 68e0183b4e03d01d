using System.Globalization;
using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Checks what was typed into a field that has got it through <see cref="FieldView.SetInputValidtor"/>.</summary>
internal interface IInputValidtor
{
    /// <summary>The text to use, or null to refuse it.</summary>
    string? Validate(string? input);
}

/// <summary>Shows one field of a block and reports presses and edits to it. The field owns the value.</summary>
internal partial class FieldView : VisualElement
{
    public const char NBSP = '\u00A0';
    public const int MAX_DISPLAY_LENGTH = int.MaxValue; // nothing reads it
    public const string styleClassName = "blockwork-field-view";
    public const string labelClassName = "blockwork-text";
    public const string nonEditableClassName = "blockwork-non-editable-text";

    private readonly List<string> _argType = [];
    private IInputValidtor? _inputValidtor;

    public FieldView() : this(false) { }

    /// <summary>Calls <see cref="Init"/>, which therefore runs before the constructors of derived views.</summary>
    public FieldView(bool shadow)
    {
        IsShadow = shadow;
        Init(shadow);
    }

    /// <summary>The old and the new text, before the new one is stored.</summary>
    public event Action<string?, string>? ValueChangeEvent;

    /// <summary>Raised by the views that have a hotspot.</summary>
    public event Action<PointerDownEvent>? FieldPointerDownEvent;

    public bool EDITABLE { get; protected set; } = true;
    public bool SERIALIZABLE { get; protected set; } = true;

    /// <summary>The field's block is a shadow.</summary>
    public bool IsShadow { get; protected set; }

    public string tooltip { get; protected set; } = "";

    /// <summary>Null in views without text.</summary>
    public StraightLabel? textLabel { get; private set; }

    /// <summary>Takes presses a little beyond the view. Null in views that cannot be pressed.</summary>
    public VisualElement? hotspot { get; private set; }

    /// <summary>Null until it is first set.</summary>
    protected string? text { get; set; }

    /// <summary>Not a number when the text is none.</summary>
    public static float ParseFloat(string? text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : float.NaN;

    public virtual void OnFieldPointerDown(PointerDownEvent evt) => FieldPointerDownEvent?.Invoke(evt);

    public virtual void SetColor(SKColorF color) { }

    public virtual void SetTooltip(string newTip) { }

    public virtual string? GetValue() => GetText();

    public virtual void SetValue(string? newValue)
    {
        if (newValue != null && newValue != GetValue()) SetText(newValue);
    }

    public virtual string? GetText() => text;

    public virtual void SetText(string? newText)
    {
        if (newText == null || newText == text) return;
        RaiseValueChange(text, newText);
        text = newText;
    }

    /// <summary>Nothing in the program calls this: each view checks its text in <see cref="ClassValidator"/>.</summary>
    public virtual void SetInputValidtor(IInputValidtor? validator) => _inputValidtor = validator;

    public virtual IInputValidtor? GetInputValidtor() => _inputValidtor;

    public virtual string? ClassValidator(string? text) => text;

    /// <summary>Null when the text is refused.</summary>
    public virtual string? CallValidator(string? text)
    {
        string? result = ClassValidator(text);
        return result == null || _inputValidtor == null ? result : _inputValidtor.Validate(result);
    }

    public virtual string GetDisplayText() => OnOneLine(text);

    public virtual bool ReferencesVariables() => false;

    public virtual void UpdateEditable() { }

    /// <summary>Forgets the field and the block that the view has shown, before it goes back to its pool.</summary>
    public virtual void Reset()
    {
        if (textLabel != null) textLabel.style.minWidth = 0;
        style.marginLeft = style.marginRight = null;
        tooltip = "";
        RemoveFromClassList(nonEditableClassName);
        FieldChangeToBleak(false);
    }

    public virtual void FieldChangeToBleak(bool toBleak) { }

    public void AddArgType(string name) => _argType.Add(name);

    public string GetArgType() => string.Join(' ', _argType);

    public void AddHotSpot()
    {
        Insert(0, hotspot = new() { name = "hotspot" });
        this.AddManipulator(new FieldHotSpotClickManipulator());
    }

    public void UpdateEditableStyle(bool editable)
    {
        if (EDITABLE) EnableInClassList(nonEditableClassName, !editable);
    }

    /// <summary>Builds the children.</summary>
    protected virtual void Init(bool shadow)
    {
        AddToClassList(styleClassName);
        textLabel = new() { name = "label" };
        textLabel.AddToClassList(labelClassName);
        Add(textLabel);
    }

    protected void RaiseValueChange(string? oldText, string newText) => ValueChangeEvent?.Invoke(oldText, newText);

    protected void ShowInLabel(string? shown)
    {
        if (shown != null && textLabel != null) textLabel.text = OnOneLine(shown);
    }

    private static string OnOneLine(string? text) => string.IsNullOrEmpty(text)
        ? NBSP.ToString()
        : string.Create(text.Length, text, static (shown, source) =>
        {
            for (int i = 0; i < shown.Length; i++) shown[i] = char.IsWhiteSpace(source[i]) ? NBSP : source[i];
        });

    /// <summary>Hands presses on the view and on its hotspot to the view. The sheet lets the hotspot reach beyond it.</summary>
    internal sealed class FieldHotSpotClickManipulator : Manipulator
    {
        protected override void OnAttached() => Listen<PointerDownEvent>(OnPointerDown);

        private void OnPointerDown(PointerDownEvent evt)
        {
            if (evt.pointerType != PointerType.Mouse && !Proxy.IDEProxy.StaticParam) (target as FieldView)?.OnFieldPointerDown(evt);
        }
    }
}
