/*
 * Describes the small blocks that carry a single literal, such as a number, a text or a note. Row
 * gives them the same round output and language setting, so a declaration names only its type,
 * output check, colours, field and extensions.
 */
using static Tessary.Blockwork.Constants;
using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

/// <summary>The values that lie in empty inputs: each is one field.</summary>
internal static class ValueBlocks
{
    public static readonly BlockRow ColourRow = Row("colour_picker", "Colour", null, ColourPicker("COLOUR", "RANDOM"));
    /// <summary>
    /// Passes no colours of its own; the colours_pen extension sets them when the block is built.
    /// </summary>
    public static readonly BlockRow MatrixRow = Row("matrix", "Number", null, Plain("field_matrix", "MATRIX"), "colours_pen");
    public static readonly BlockRow NoteRow = Row("note", "Number", White, Note("NOTE", "60"));
    public static readonly BlockRow TextRow = Row("text", "String", White, Text("TEXT"));

    /// <summary>
    /// The first four differ in the limits passed to the field: whole numbers combine a minimum of
    /// 0 with a precision of 1.
    /// </summary>
    public static readonly BlockRow[] NumberRows =
    [
        Row("math_number", "Number", White, Number("NUM", "0")),
        Row("math_integer", "Number", White, Number("NUM", precision: "1")),
        Row("math_whole_number", "Number", White, Number("NUM", min: "0", precision: "1")),
        Row("math_positive_number", "Number", White, Number("NUM", min: "0")),
        Row("math_angle", "Number", White, Angle("NUM", "90")),
    ];

    private static BlockRow Row(string type, string output, RowColours? colours, RowArg field, string extensions = "") =>
        new(type, null, extensions, Only(field))
        { AnyLanguage = true, Output = output, OutputShape = OUTPUT_SHAPE_ROUND, Colours = colours };
}
