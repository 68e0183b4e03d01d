using Tessary.VM;

namespace Tessary.Projects;

/// <summary>Reads and writes project documents.</summary>
internal static partial class Sb3
{
    // What stands first in an input.
    public const int INPUT_SAME_BLOCK_SHADOW = 1;
    public const int INPUT_BLOCK_NO_SHADOW = 2;
    public const int INPUT_DIFF_BLOCK_SHADOW = 3;

    // What stands first in a block that is written as a short list.
    public const int MATH_NUM_PRIMITIVE = 4;
    public const int POSITIVE_NUM_PRIMITIVE = 5;
    public const int WHOLE_NUM_PRIMITIVE = 6;
    public const int INTEGER_NUM_PRIMITIVE = 7;
    public const int ANGLE_NUM_PRIMITIVE = 8;
    public const int COLOR_PICKER_PRIMITIVE = 9;
    public const int TEXT_PRIMITIVE = 10;
    public const int BROADCAST_PRIMITIVE = 11;
    public const int VAR_PRIMITIVE = 12;
    public const int LIST_PRIMITIVE = 13;

    private static readonly Dictionary<string, (int Code, string Field)> primitiveOpcodeInfoMap = new()
    {
        ["math_number"] = (MATH_NUM_PRIMITIVE, "NUM"),
        ["math_positive_number"] = (POSITIVE_NUM_PRIMITIVE, "NUM"),
        ["math_whole_number"] = (WHOLE_NUM_PRIMITIVE, "NUM"),
        ["math_integer"] = (INTEGER_NUM_PRIMITIVE, "NUM"),
        ["math_angle"] = (ANGLE_NUM_PRIMITIVE, "NUM"),
        ["colour_picker"] = (COLOR_PICKER_PRIMITIVE, "COLOUR"),
        ["text"] = (TEXT_PRIMITIVE, "TEXT"),
        ["event_broadcast_menu"] = (BROADCAST_PRIMITIVE, "BROADCAST_OPTION"),
        ["data_variable"] = (VAR_PRIMITIVE, "VARIABLE"),
        ["data_listcontents"] = (LIST_PRIMITIVE, "LIST"),
    };

    /// <summary>Block types that begin so need no extension.</summary>
    public static readonly string[] CORE_EXTENSIONS =
    [
        "argument", "colour", "control", "data", "event", "looks", "math", "motion", "operator", "procedures", "sensing",
        "sound", "challenge",
    ];

    /// <summary>Null for a block type of the core language.</summary>
    public static string? GetExtensionIdForOpcode(string opcode)
    {
        int end = opcode.IndexOf('_');
        if (end <= 0) return null;
        string id = opcode[..end];
        return CORE_EXTENSIONS.Contains(id) ? null : id;
    }

    /// <summary>What the id of a field refers to; null for a plain field.</summary>
    public static string? GetVariableType(string fieldName) => fieldName switch
    {
        "BROADCAST_OPTION" => Variable.BROADCAST_MESSAGE_TYPE,
        "VARIABLE" => Variable.SCALAR_TYPE,
        "LIST" => Variable.LIST_TYPE,
        _ => null,
    };
}
