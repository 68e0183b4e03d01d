/*
 * Describes the blocks that ask about touch, distance, keys, mouse, sound, time and other sprites.
 * Some choices sit straight in a block's line, such as Attribute and DateOrTime; others are menu
 * blocks from MenuBlock that go into a socket. The key menu is borrowed from EventBlocks, so a
 * change to it there shows here too. Rows takes in these arguments while it is filled and runs
 * none of them until a language is known.
 */
using static Tessary.Blockwork.Constants;
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

internal static class SensingBlocks
{
    /// <summary>
    /// For the blocks that act: asking, setting the drag mode and resetting the timer.
    /// </summary>
    private const string Statement = "colours_sensing shape_statement";
    /// <summary>
    /// Also used for sensing_answer and sensing_username, so it must not be read as a promise that
    /// the value is a number.
    /// </summary>
    private const string Number = "colours_sensing output_number";
    private const string Truth = "colours_sensing output_boolean";

    /// <summary>
    /// Used by sensing_of, where it is %1 and the OBJECT socket is %2. Values such as "backdrop #"
    /// are keys with exact spelling and spaces, whatever the language of the text. Must stay above
    /// Rows, because static fields are filled in the order in which they are written.
    /// </summary>
    private static readonly RowArg Attribute = Menu("PROPERTY",
        (SENSING_OF_BACKDROPNUMBER, "backdrop #"), (SENSING_OF_BACKDROPNAME, "backdrop name"),
        (SENSING_OF_XPOSITION, "x position"), (SENSING_OF_YPOSITION, "y position"), (SENSING_OF_DIRECTION, "direction"),
        (SENSING_OF_COSTUMENUMBER, "costume #"), (SENSING_OF_COSTUMENAME, "costume name"),
        (SENSING_OF_SIZE, "size"), (SENSING_OF_VOLUME, "volume"));

    /// <summary>
    /// The field is named CURRENTMENU, but it is a menu within the line of sensing_current and not
    /// a menu block. It too must come before Rows.
    /// </summary>
    private static readonly RowArg DateOrTime = Menu("CURRENTMENU",
        (SENSING_CURRENT_YEAR, "YEAR"), (SENSING_CURRENT_MONTH, "MONTH"), (SENSING_CURRENT_DATE, "DATE"),
        (SENSING_CURRENT_DAYOFWEEK, "DAYOFWEEK"), (SENSING_CURRENT_HOUR, "HOUR"), (SENSING_CURRENT_MINUTE, "MINUTE"),
        (SENSING_CURRENT_SECOND, "SECOND"));

    /// <summary>
    /// sensing_of has only the colour extension and sets Output and OutputShape itself, so adding
    /// an output_ extension would set its output in two places. Menu blocks and sockets share a
    /// field name, as with TOUCHINGOBJECTMENU and DISTANCETOMENU; renaming one means renaming the
    /// other.
    /// </summary>
    public static readonly BlockRow[] Rows =
    [
        new("sensing_touchingobject", "sensing", Truth, Line(SENSING_TOUCHINGOBJECT, Value("TOUCHINGOBJECTMENU"))),
        MenuBlock("sensing_touchingobjectmenu", null,
            Menu("TOUCHINGOBJECTMENU", (SENSING_TOUCHINGOBJECT_POINTER, "_mouse_"), (SENSING_TOUCHINGOBJECT_EDGE, "_edge_"))),
        new("sensing_touchingcolor", "sensing", Truth, Line(SENSING_TOUCHINGCOLOR, Value("COLOR"))),
        new("sensing_coloristouchingcolor", "sensing", Truth, Line(SENSING_COLORISTOUCHINGCOLOR, Value("COLOR"), Value("COLOR2"))),
        new("sensing_distanceto", "sensing", Number, Line(SENSING_DISTANCETO, Value("DISTANCETOMENU"))),
        MenuBlock("sensing_distancetomenu", null, Menu("DISTANCETOMENU", (SENSING_DISTANCETO_POINTER, "_mouse_"))),
        new("sensing_askandwait", "sensing", Statement, Line(SENSING_ASKANDWAIT, Value("QUESTION"))),
        new("sensing_answer", "sensing", Number, Line(SENSING_ANSWER)) { Monitor = true },
        new("sensing_keypressed", "sensing", Truth, Line(SENSING_KEYPRESSED, Value("KEY_OPTION"))),
        MenuBlock("sensing_keyoptions", null, EventBlocks.Key),
        new("sensing_mousedown", "sensing", Truth, Line(SENSING_MOUSEDOWN)),
        new("sensing_mousex", "sensing", Number, Line(SENSING_MOUSEX)),
        new("sensing_mousey", "sensing", Number, Line(SENSING_MOUSEY)),
        new("sensing_setdragmode", "sensing", Statement, Line(SENSING_SETDRAGMODE, Menu("DRAG_MODE",
            (SENSING_SETDRAGMODE_DRAGGABLE, "draggable"), (SENSING_SETDRAGMODE_NOTDRAGGABLE, "not draggable")))),
        new("sensing_loudness", "sensing", Number, Line(SENSING_LOUDNESS)) { Monitor = true },
        new("sensing_loud", "sensing", Truth, Line(SENSING_LOUD)),
        new("sensing_timer", "sensing", Number, Line(SENSING_TIMER)) { Monitor = true },
        new("sensing_resettimer", "sensing", Statement, Line(SENSING_RESETTIMER)),
        MenuBlock("sensing_of_object_menu", "sensing", Menu("OBJECT", (SENSING_OF_STAGE, "_stage_"))),
        new("sensing_of", "sensing", "colours_sensing", Line(SENSING_OF, Attribute, Value("OBJECT")))
            { Output = "True", OutputShape = OUTPUT_SHAPE_ROUND },
        new("sensing_current", "sensing", Number, Line(SENSING_CURRENT, DateOrTime)) { Monitor = true },
        new("sensing_dayssince2000", "sensing", Number, Line(SENSING_DAYSSINCE2000)),
        new("sensing_username", "sensing", Number, Line(SENSING_USERNAME)) { Monitor = true },
        new("sensing_userid", "sensing", Number, Line(SENSING_USERID)),
    ];

    /// <summary>
    /// The category is a parameter because it differs: sensing_of_object_menu passes "sensing" and
    /// the other menus pass null. The colours come from "sensing" either way, with the secondary
    /// colour used for the first two of the three.
    /// </summary>
    private static BlockRow MenuBlock(string type, string? category, RowArg menu) =>
        new(type, category, "output_string", Only(menu)) { Colours = MenuColours("sensing") };
}
