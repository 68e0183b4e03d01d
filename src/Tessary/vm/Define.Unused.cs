/*
 * Holds fixed names, field settings and type aliases as constants and tables, along with two
 * enums. Apart from the data there is one pure function, which pairs kinds of connection and works
 * on EConnection alone, so nothing here keeps state or needs a set-up call.
 */
namespace Tessary.VM;

// Nothing in the program reads these: changing a value has no effect. Their names and values are fixed.
internal static partial class Define
{
    public const string VARIABLE_CATEGORY_NAME = "VARIABLE";
    public const string PROCEDURE_CATEGORY_NAME = "PROCEDURE";
    public const string VARIABLE_GET_BLOCK_TYPE = "variables_get";
    public const string VARIABLE_SET_BLOCK_TYPE = "variables_set";
    public const string DEFINE_NO_RETURN_BLOCK_TYPE = "procedures_defnoreturn";
    public const string DEFINE_WITH_RETURN_BLOCK_TYPE = "procedures_defreturn";
    public const string CALL_NO_RETURN_BLOCK_TYPE = "procedures_callnoreturn";
    public const string CALL_WITH_RETURN_BLOCK_TYPE = "procedures_callreturn";

    public const bool FIELD_VARIABLE_ADD_MANIPULATION_OPTIONS = false;
    public const bool FIELD_ANGLE_CLOCKWISE = true;
    public const int FIELD_ANGLE_OFFSET = 90;
    public const int FIELD_ANGLE_WRAP = 360;
    public const int FIELD_IMAGE_WIDTH_DEFAULT = 30;
    public const int FIELD_IMAGE_HEIGHT_DEFAULT = 30;

    /// <summary>
    /// The field is readonly but the array is not: its elements can still be overwritten for the
    /// whole program.
    /// </summary>
    public static readonly string[] FIELD_TYPES =
    [
        "field_label", "field_input", "field_angle", "field_checkbox", "field_colour",
        "field_variable", "field_dropdown", "field_image", "field_number", "field_date",
    ];

    public static readonly string[] INPUT_TYPES = ["input_value", "input_statement", "input_dummy"];

    /// <summary>
    /// EDataType.Undefined has no entry, so indexing with it throws KeyNotFoundException;
    /// TryGetValue copes with it.
    /// </summary>
    public static readonly IReadOnlyDictionary<EDataType, string[]> DataTypeDB = new Dictionary<EDataType, string[]>
    {
        [EDataType.Boolean] = ["bool", "boolean"],
        [EDataType.Long] = ["long", "int"],
        [EDataType.Double] = ["float", "double"],
        [EDataType.String] = ["string"],
        [EDataType.List] = ["ArrayList", "list"],
    };

    /// <summary>
    /// The pairs are symmetric, so applying this twice to one of the four paired kinds returns it.
    /// None and DummyInput both give None.
    /// </summary>
    public static EConnection OppositeConnection(EConnection type) => type switch
    {
        EConnection.InputValue => EConnection.OutputValue,
        EConnection.OutputValue => EConnection.InputValue,
        EConnection.NextStatement => EConnection.PrevStatement,
        EConnection.PrevStatement => EConnection.NextStatement,
        _ => EConnection.None,
    };
}

internal enum EConnection
{
    None,
    InputValue,
    OutputValue,
    NextStatement,
    PrevStatement,
    DummyInput,
}

/// <summary>
/// Center is 0 and therefore what an unset field holds.
/// </summary>
internal enum EAlign
{
    Left = -1,
    Center = 0,
    Right = 1,
}
