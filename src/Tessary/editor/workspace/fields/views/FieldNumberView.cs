/*
 * Specialises the text view for numbers, angles and notes. A number view turns its limits into
 * three flags, and these pick the pattern that restricts typing; the limits do not clamp the
 * value. Angle and note views have fixed patterns and correct the value in ClassValidator, whose
 * null result makes the inherited SetValue keep the text as given.
 */
using System.Text.RegularExpressions;

namespace Tessary.Blockwork;

/// <summary>A number; its limits decide which characters can be typed.</summary>
internal sealed partial class FieldNumberView : FieldTextInputView
{
    public new const string styleClassName = "blockwork-field-number-view";

    /// <summary>Indexed by what is allowed: 1 for the point, 2 for the minus, 4 for an exponent.</summary>
    private static readonly Regex[] patterns =
    [
        new(@"[\d]"), new(@"[\d]|[\.]"), new(@"[\d]|[-]"), new(@"[\d]|[\.]|[-]"),
        new(@"[\d]|[eE]"), new(@"[\d]|[\.]|[eE]"), new(@"[\d]|[-]|[eE]"), new(@"[\d]|[\.]|[-]|[eE]"),
    ];

    /// <summary>
    /// These limits give index 1 + 4 = 5: digits, point and exponent, but no minus.
    /// </summary>
    public FieldNumberView() : this("0", "0", "0") { }

    public FieldNumberView(string? min, string? max, string? precision)
    {
        AddToClassList(styleClassName);
        SetInfo(min, max, precision);
    }

    /// <summary>Every character that a number may have.</summary>
    public static Regex AnyNumber => patterns[^1];

    public static Regex PositiveNumber => patterns[1];

    public override string ARG_TYPE => "number";

    public bool DecimalAllowed { get; private set; }
    public bool NegativeAllowed { get; private set; }
    public bool ExponentialAllowed { get; private set; }

    /// <summary>A text that is no number sets no limit.</summary>
    public void SetInfo(string? min, string? max, string? precision) =>
        SetRestrictor(GetNumRestrictor(ParseFloat(min), ParseFloat(max), ParseFloat(precision)));

    public void SetConstraints(float min, float max, float precision)
    {
        // A precision of 0 or one that is not whole, such as 0.1, allows fractions; so does NaN,
        // which is no integer. A precision of 1 allows digits without point or exponent.
        DecimalAllowed = ExponentialAllowed = precision == 0 || !float.IsInteger(precision);
        // NaN stands for a missing lower limit, so the minus is allowed.
        NegativeAllowed = float.IsNaN(min) || min < 0;
    }

    public Regex GetNumRestrictor(float min, float max, float precision)
    {
        SetConstraints(min, max, precision);
        // The flags add up to the index: a minimum of -5 with precision 0.1 gives 1 + 2 + 4 = 7,
        // and a minimum of 0 with precision 1 gives 0, digits only.
        return patterns[(DecimalAllowed ? 1 : 0) + (NegativeAllowed ? 2 : 0) + (ExponentialAllowed ? 4 : 0)];
    }

    public override void SetValue(string? newValue)
    {
        base.SetValue(newValue);
        ShowInLabel(newValue);
    }
}

/// <summary>Degrees above -180 and up to 180.</summary>
internal sealed partial class FieldAngleView : FieldTextInputView
{
    public new const string styleClassName = "blockwork-field-angle-view";
    public const int WRAP = 180;

    public FieldAngleView() : this(false) { }

    /// <summary>
    /// Allows the minus, so that negative angles can be typed.
    /// </summary>
    public FieldAngleView(bool shadow) : base(FieldNumberView.AnyNumber, shadow) => AddToClassList(styleClassName);

    public override string ARG_TYPE => "angle";

    public override void SetValue(string? newValue)
    {
        base.SetValue(newValue);
        ShowInLabel(newValue);
    }

    public override string? ClassValidator(string? text)
    {
        float angle = ParseOrZero(text) % 360;
        // The remainder keeps the sign of the angle: -190 stays -190 and becomes 170 here.
        if (angle < 0) angle += 360;
        // 270 becomes -90, 180 stays, and -180 ends as 180. NaN passes both comparisons unchanged
        // and gives null.
        return Format(angle > WRAP ? angle - 360 : angle);
    }
}

/// <summary>The number of a musical note.</summary>
internal sealed partial class FieldNoteView : FieldTextInputView
{
    public new const string styleClassName = "blockwork-field-note-view";
    public const int MAX_NOTE = 130;

    public FieldNoteView() : this(false) { }

    public FieldNoteView(bool shadow) : base(FieldNumberView.PositiveNumber, shadow) => AddToClassList(styleClassName);

    /// <summary>
    /// 200 becomes 130, and 60.5 keeps its fraction. NaN passes through the clamp, so Format
    /// returns null.
    /// </summary>
    public override string? ClassValidator(string? text) => Format(Math.Clamp(ParseOrZero(text), 0, MAX_NOTE));
}
