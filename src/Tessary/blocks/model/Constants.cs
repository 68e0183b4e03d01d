namespace Tessary.Blockwork;

/// <summary>The fixed numbers and names of the block editor.</summary>
internal static partial class Constants
{
    // Connection and input types.
    public const int INPUT_VALUE = 1;
    public const int OUTPUT_VALUE = 2;
    public const int NEXT_STATEMENT = 3;
    public const int PREVIOUS_STATEMENT = 4;
    public const int DUMMY_INPUT = 5;

    public const int ALIGN_LEFT = -1;
    public const int ALIGN_CENTRE = 0;
    public const int ALIGN_RIGHT = 1;

    public const int OUTPUT_SHAPE_HEXAGONAL = 1;
    public const int OUTPUT_SHAPE_ROUND = 2;
    public const int OUTPUT_SHAPE_SQUARE = 3;

    // Distances in workspace units, times in milliseconds.
    public const int DRAG_RADIUS = 10;
    public const int SNAP_RADIUS = 48;
    public const int CONNECTING_SNAP_RADIUS = 68;
    public const int CURRENT_CONNECTION_PREFERENCE = 20;
    public const int BUMP_DELAY = 0;
    public const int LONGPRESS = 750;

    public const int TOOLBOX_AT_TOP = 0;
    public const int TOOLBOX_AT_BOTTOM = 1;
    public const int TOOLBOX_AT_LEFT = 2;
    public const int TOOLBOX_AT_RIGHT = 3;

    public const int DELETE_AREA_NONE = 0;
    public const int DELETE_AREA_TRASH = 1;
    public const int DELETE_AREA_TOOLBOX = 2;

    /// <summary>What lies under the pointer of a drag.</summary>
    public enum DeleteAreaType
    {
        DELETE_AREA_NOT_DEFINE = -1,
        DELETE_AREA_NONE,
        DELETE_AREA_TRASH,
        DELETE_AREA_TOOLBOX,
    }

    public const string VARIABLE_CATEGORY_NAME = "VARIABLE";
    public const string PROCEDURE_CATEGORY_NAME = "PROCEDURE";
    public const string RENAME_VARIABLE_ID = "RENAME_VARIABLE_ID";
    public const string DELETE_VARIABLE_ID = "DELETE_VARIABLE_ID";
    public const string NEW_BROADCAST_MESSAGE_ID = "NEW_BROADCAST_MESSAGE_ID";

    public const string BROADCAST_MESSAGE_VARIABLE_TYPE = "broadcast_msg";
    public const string LIST_VARIABLE_TYPE = "list";
    public const string SCALAR_VARIABLE_TYPE = "";

    public const string PROCEDURES_DEFINITION_BLOCK_TYPE = "procedures_definition";
    public const string PROCEDURES_PROTOTYPE_BLOCK_TYPE = "procedures_prototype";
    public const string PROCEDURES_CALL_BLOCK_TYPE = "procedures_call";
    public const string PROCEDURES_NEXT_STUDY_BLOCK_TYPE = "procedures_next_study";
    public const string MAGIC_BLOCKS_BLOCK_TYPE = "magicblocks";

    /// <summary>Ends the type of a block that stands for a custom block of the lesson.</summary>
    public const string DISGUISE_SUFFIX = "_fake";

    /// <summary>The input in which a definition holds its prototype.</summary>
    public const string PROTOTYPE_INPUT = "custom_block";

    public static readonly Dictionary<int, int> OPPOSITE_TYPE = new()
    {
        [INPUT_VALUE] = OUTPUT_VALUE,
        [OUTPUT_VALUE] = INPUT_VALUE,
        [NEXT_STATEMENT] = PREVIOUS_STATEMENT,
        [PREVIOUS_STATEMENT] = NEXT_STATEMENT,
    };

    /// <summary>The scale at which blocks are shown; a scene with a full-screen stage sets 0.34.</summary>
    public static float BLOCK_SCALE_DEFAULT => SkinSizes.Current.BlockScale;
}
