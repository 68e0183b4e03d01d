/*
 * Defines the typed-in fields of a block: plain text, numbers, angles, notes and texts with
 * suggestions. They share FieldTextInput, whose constructor puts the starting content in Text, and
 * differ in the defaults, limits or suggestions they add. Each kind has one factory for JSON and
 * one for init structs, and the two may read differently named members. Static factories are not
 * virtual, so the caller must name the right type.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>A text that is typed.</summary>
internal partial class FieldTextInput : Field
{
    public FieldTextInput(string? text, FieldValidator? optValidator, Block? sourceBlock, bool hasView)
        : base(optValidator, sourceBlock, hasView) => Text = text ?? "";

    /// <summary>
    /// The text passes through Localised here, while the struct factory below takes it unchanged.
    /// </summary>
    public static Field CreateFromJson(JObject options, Block? sourceBlock, bool hasView) =>
        new FieldTextInput(Localised(options, "text"), null, sourceBlock, hasView);

    public static Field CreateFromInitStruct(BlockInitMessageArgStructBase options, Block? sourceBlock, bool hasView) =>
        new FieldTextInput(options.text, null, sourceBlock, hasView);

    /// <summary>
    /// Replaces only null and empty text. Anything else passes unchanged, so "007" stays "007" and
    /// a single space stays a space. The numeric kinds call it on the way to the base constructor,
    /// before Text is first set.
    /// </summary>
    protected static string OrZero(string? text) => string.IsNullOrEmpty(text) ? "0" : text;
}

/// <summary>A label or argument of a custom block that is being designed.</summary>
internal sealed partial class FieldTextInputRemovable(string? text, FieldValidator? optValidator, bool hasView)
    : FieldTextInput(text, optValidator, null, hasView)
{
    /// <summary>
    /// The sourceBlock parameter keeps the signature equal to the other factories, but this kind
    /// always starts with a null block.
    /// </summary>
    public static new Field CreateFromJson(JObject options, Block? sourceBlock, bool hasView) =>
        new FieldTextInputRemovable(Localised(options, "text"), null, hasView);

    public static new Field CreateFromInitStruct(BlockInitMessageArgStructBase options, Block? sourceBlock, bool hasView) =>
        new FieldTextInputRemovable(options.text, null, hasView);

    /// <exception cref="NotImplementedException">Always: the dialog removes the field through its block.</exception>
    public void RemoveCallback() => throw new NotImplementedException("A field does not remove itself.");
}

/// <summary>A number, kept exactly as it was typed. The limits decide which characters can be typed.</summary>
internal sealed partial class FieldNumber(
    string? optValue, string? optMin, string? optMax, string? optPrecision, FieldValidator? optValidator, Block? sourceBlock, bool hasView)
    : FieldTextInput(OrZero(optValue), optValidator, sourceBlock, hasView)
{
    /// <summary>
    /// The limits stay strings and the constructor does not compare the starting value with them: a
    /// value of "200" with a max of "100" is stored as "200".
    /// </summary>
    public readonly string? min = optMin;
    public readonly string? max = optMax;
    public readonly string? precision = optPrecision;

    /// <summary>
    /// Reads "value" without Localised, unlike the "text" of a plain input.
    /// </summary>
    public static new Field CreateFromJson(JObject options, Block? sourceBlock, bool hasView) =>
        new FieldNumber(
            options.GetString("value"), options.GetString("min"), options.GetString("max"), options.GetString("precision"),
            null, sourceBlock, hasView);

    public static new Field CreateFromInitStruct(BlockInitMessageArgStructBase options, Block? sourceBlock, bool hasView) =>
        new FieldNumber(options.value, options.min, options.max, options.precision, null, sourceBlock, hasView);
}

/// <summary>A text with suggestions.</summary>
internal partial class FieldTextDropdown : FieldTextInput
{
    /// <summary>
    /// The suggestions do not restrict the starting text, which may be absent from the list. The
    /// list is stored by reference and may be null.
    /// </summary>
    public FieldTextDropdown(string? text, List<string>? menuGenerator, FieldValidator? opt_validator, bool hasView)
        : base(text, opt_validator, null, hasView)
    {
        this.menuGenerator = menuGenerator;
        AddArgType("textdropdown");
    }

    public List<string>? menuGenerator { get; }

    /// <summary>
    /// The lower-case first letter makes this a different method from the inherited CreateFromJson,
    /// which builds a plain FieldTextInput. Keep the spelling in mind when calling it.
    /// </summary>
    public static Field createFromJson(JObject element, Block? sourceBlock, bool hasView) =>
        new FieldTextDropdown(element.GetString("text"), element.GetObject<List<string>>("options"), null, hasView);

    /// <summary>
    /// Only the value of each option becomes a suggestion and its text is dropped. Null options
    /// stay a null list.
    /// </summary>
    public static Field createFromInitStruct(BlockInitMessageArgStructBase element, Block? sourceBlock, bool hasView) =>
        new FieldTextDropdown(element.text, element.options?.ConvertAll(option => option.value), null, hasView);
}

internal sealed partial class FieldNumbersDropdown : FieldTextDropdown
{
    /// <summary>
    /// The base constructor runs first, so AddArgType is called with "textdropdown" and then with
    /// "numberdropdown".
    /// </summary>
    public FieldNumbersDropdown(string? value, List<string>? menuGenerator, FieldValidator? optValidator, bool hasView)
        : base(value, menuGenerator, optValidator, hasView) => AddArgType("numberdropdown");

    /// <summary>
    /// The starting content comes from "value", whereas the parent's factory reads "text". Missing
    /// content is not replaced by "0" here, as OrZero is not called.
    /// </summary>
    public static new Field CreateFromJson(JObject element, Block? sourceBlock, bool hasView) =>
        new FieldNumbersDropdown(element.GetString("value"), element.GetObject<List<string>>("options"), null, hasView);

    public static new Field CreateFromInitStruct(BlockInitMessageArgStructBase element, Block? sourceBlock, bool hasView) =>
        new FieldNumbersDropdown(element.value, element.options?.ConvertAll(option => option.value), null, hasView);
}

/// <summary>Degrees, also chosen on a dial.</summary>
internal sealed partial class FieldAngle(string? optValue, FieldValidator? optValidator, Block? block, bool hasView)
    : FieldTextInput(OrZero(optValue), optValidator, block, hasView)
{
    /// <summary>
    /// JSON carries the starting angle under "angle", the struct under value. Both end in OrZero,
    /// so null or empty becomes "0".
    /// </summary>
    public static new Field CreateFromJson(JObject options, Block? sourceBlock, bool hasView) =>
        new FieldAngle(options.GetString("angle"), null, sourceBlock, hasView);

    public static new Field CreateFromInitStruct(BlockInitMessageArgStructBase options, Block? sourceBlock, bool hasView) =>
        new FieldAngle(options.value, null, sourceBlock, hasView);
}

/// <summary>The number of a musical note, chosen on a piano.</summary>
internal sealed partial class FieldNote(string? optValue, FieldValidator? optValidator, Block? sourceBlock, bool hasView)
    : FieldTextInput(OrZero(optValue), optValidator, sourceBlock, hasView)
{
    /// <summary>
    /// Both factories take the note from value, and null or empty becomes "0" as for angles.
    /// </summary>
    public static new Field CreateFromJson(JObject options, Block? sourceBlock, bool hasView) =>
        new FieldNote(options.GetString("value"), null, sourceBlock, hasView);

    public static new Field CreateFromInitStruct(BlockInitMessageArgStructBase options, Block? sourceBlock, bool hasView) =>
        new FieldNote(options.value, null, sourceBlock, hasView);
}
