using System.Globalization;
using System.Text.RegularExpressions;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A text in a white box.</summary>
internal partial class FieldTextInputView : FieldView
{
    public new const string styleClassName = "blockwork-field-textinput-view";
    public new const string labelClassName = "blockwork-editable-label";

    public FieldTextInputView() : this(null) { }

    public FieldTextInputView(Regex? restrictor, bool shadow = false, float borderRadius = 0) : base(shadow)
    {
        AddToClassList(styleClassName);
        AddArgType(ARG_TYPE);
        this.restrictor = restrictor;
        this.borderRadius = borderRadius;
        if (shadow) return;
        textLabel?.AddToClassList(labelClassName);
        Insert(0, box = new() { name = "box" });
    }

    public virtual string ARG_TYPE => "text";

    /// <summary>Matches each character that may be typed. Null allows all.</summary>
    public Regex? restrictor { get; private set; }

    public bool spellcheck { get; private set; } = true;
    public float borderRadius { get; }

    /// <summary>Null in a view that was built for a shadow.</summary>
    public VisualElement? box { get; }

    public bool isShowEditor { get; protected set; }
    public float textWidth => textLabel?.textWidth ?? 0;
    public Label? labelInternal => textLabel;

    public void SetSpellcheck(bool check) => spellcheck = check;

    public void SetRestrictor(Regex? restrictor) => this.restrictor = restrictor;

    public override void OnFieldPointerDown(PointerDownEvent evt)
    {
        if (!isShowEditor) base.OnFieldPointerDown(evt);
    }

    /// <summary>A value that the validators refuse is shown as it is.</summary>
    public override void SetValue(string? newValue)
    {
        if (newValue != null) base.SetValue(CallValidator(newValue) ?? newValue);
    }

    public override void SetText(string? newText)
    {
        base.SetText(newText);
        ShowInLabel(newText);
    }

    public override void Reset()
    {
        base.Reset();
        ForgetEditor();
        isShowEditor = false;
        text = null;
    }

    protected override void Init(bool shadow)
    {
        base.Init(shadow);
        AddHotSpot();
    }

    /// <summary>Null for what is not a number.</summary>
    protected static string? Format(float number) =>
        float.IsNaN(number) ? null : (number + 0f).ToString("G7", CultureInfo.InvariantCulture); // adding 0 drops the sign of -0

    /// <summary>The empty text counts as 0.</summary>
    protected static float ParseOrZero(string? text) => text == "" ? 0 : ParseFloat(text);

    /// <summary>
    /// Accepts numbers, also with commas in them or the letter O for zero. Nothing in the program uses it: fields for numbers
    /// limit what can be typed (<see cref="restrictor"/>), and those for angles and notes have a <see cref="FieldView.ClassValidator"/>.
    /// </summary>
    internal class NumberValidator : IInputValidtor
    {
        public virtual string? Validate(string? input) => input == null ? null : Format(ValidateInternal(input));

        public virtual float ValidateInternal(string input) => ParseOrZero(input.Replace('O', '0').Replace('o', '0').Replace(",", ""));
    }

    internal sealed class NonnegativeIntegerValidator : NumberValidator
    {
        public override string? Validate(string? input) =>
            input == null ? null : Format(MathF.Max(0, MathF.Floor(ValidateInternal(input))));
    }
}

/// <summary>A label or argument of a custom block that can be taken out again.</summary>
internal sealed partial class FieldTextInputRemovableView : FieldTextInputView
{
    public new const string styleClassName = "blockwork-field-textinput-removable-view";

    public FieldTextInputRemovableView() : this(null) { }

    public FieldTextInputRemovableView(Regex? restrictor, bool shadow = false, float borderRadius = 0)
        : base(restrictor, shadow, borderRadius) => AddToClassList(styleClassName);
}

/// <summary>A text with an arrow that promises suggestions.</summary>
internal partial class FieldTextDropdownView : FieldTextInputView
{
    public const float ARROW_SIZE = 12;

    public FieldTextDropdownView() : this(null) { }

    public FieldTextDropdownView(Regex? restrictor, bool shadow = false) : base(restrictor, shadow)
    {
        arrow.style.width = arrow.style.height = ARROW_SIZE;
        Add(arrow);
    }

    public override string ARG_TYPE => "textdropdown";

    public VisualElement arrow { get; } = new DropdownArrow();
}

internal sealed class FieldNumberDropdownView : FieldTextDropdownView;
