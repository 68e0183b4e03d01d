/*
 * Describes the blocks for speech, costumes, backdrops, size, effects and layers as rows of data.
 * A row joins a type, a category, the extensions for colour and shape, and a line of text with its
 * arguments. The arguments are functions that build a fresh object for the language they are
 * given, so the table is built once and serves several languages. Costumes and backdrops are
 * chosen in separate menu blocks, made by ProjectMenu, whose field has the same name as the socket
 * it fills.
 */
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

internal static class LooksBlocks
{
    /// <summary>
    /// Extensions are parted by a space: the first gives the colours, the second the shape.
    /// </summary>
    private const string Statement = "colours_looks shape_statement";
    /// <summary>
    /// Also used for the costume and backdrop reporters, which can give a name, so it does not
    /// promise that the value is a number.
    /// </summary>
    private const string Reporter = "colours_looks output_number";

    /// <summary>
    /// Shared by the blocks that change and set an effect, so both offer the same choices in the
    /// same order. The second part of each pair is the value behind the translated text and must
    /// not be translated. Keep this field above Rows: static fields are filled from top to bottom,
    /// and Rows would otherwise take in a null argument.
    /// </summary>
    private static readonly RowArg Effect = Menu("EFFECT",
        (LOOKS_EFFECT_COLOR, "COLOR"), (LOOKS_EFFECT_FISHEYE, "FISHEYE"), (LOOKS_EFFECT_WHIRL, "WHIRL"),
        (LOOKS_EFFECT_PIXELATE, "PIXELATE"), (LOOKS_EFFECT_MOSAIC, "MOSAIC"), (LOOKS_EFFECT_BRIGHTNESS, "BRIGHTNESS"),
        (LOOKS_EFFECT_GHOST, "GHOST"));

    /// <summary>
    /// Shared by the costume and backdrop reporters. The values are in lower case here, unlike
    /// those of Effect. It too must stand above Rows.
    /// </summary>
    private static readonly RowArg NumberOrName = Menu("NUMBER_NAME", (LOOKS_NUMBERNAME_NUMBER, "number"), (LOOKS_NUMBERNAME_NAME, "name"));

    /// <summary>
    /// Arguments fill the places of a message by position, so their order here must agree with it:
    /// in looks_goforwardbackwardlayers the menu is %1 and NUM is %2. The BACKDROP menu suits two
    /// sockets, that of looks_switchbackdropto and that of looks_switchbackdroptoandwait.
    /// </summary>
    public static readonly BlockRow[] Rows =
    [
        new("looks_sayforsecs", "looks", Statement, Line(LOOKS_SAYFORSECS, Value("MESSAGE"), Value("SECS"))),
        new("looks_say", "looks", Statement, Line(LOOKS_SAY, Value("MESSAGE"))),
        new("looks_thinkforsecs", "looks", Statement, Line(LOOKS_THINKFORSECS, Value("MESSAGE"), Value("SECS"))),
        new("looks_think", "looks", Statement, Line(LOOKS_THINK, Value("MESSAGE"))),
        new("looks_show", "looks", Statement, Line(LOOKS_SHOW)),
        new("looks_hide", "looks", Statement, Line(LOOKS_HIDE)),
        new("looks_hideallsprites", "looks", Statement, Line(LOOKS_HIDEALLSPRITES)),
        new("looks_changeeffectby", "looks", Statement, Line(LOOKS_CHANGEEFFECTBY, Effect, Value("CHANGE"))),
        new("looks_seteffectto", "looks", Statement, Line(LOOKS_SETEFFECTTO, Effect, Value("VALUE"))),
        new("looks_cleargraphiceffects", "looks", Statement, Line(LOOKS_CLEARGRAPHICEFFECTS)),
        new("looks_changesizeby", "looks", Statement, Line(LOOKS_CHANGESIZEBY, Value("CHANGE"))),
        new("looks_setsizeto", "looks", Statement, Line(LOOKS_SETSIZETO, Value("SIZE"))),
        new("looks_size", "looks", Reporter, Line(LOOKS_SIZE)) { Monitor = true },
        new("looks_changestretchby", "looks", Statement, Line(LOOKS_CHANGESTRETCHBY, Value("CHANGE"))),
        new("looks_setstretchto", "looks", Statement, Line(LOOKS_SETSTRETCHTO, Value("STRETCH"))),
        ProjectMenu("looks_costume", "COSTUME", ("costume1", "COSTUME1"), ("costume2", "COSTUME2")),
        new("looks_switchcostumeto", "looks", Statement, Line(LOOKS_SWITCHCOSTUMETO, Value("COSTUME"))),
        new("looks_nextcostume", "looks", Statement, Line(LOOKS_NEXTCOSTUME)),
        new("looks_switchbackdropto", "looks", Statement, Line(LOOKS_SWITCHBACKDROPTO, Value("BACKDROP"))),
        ProjectMenu("looks_backdrops", "BACKDROP", ("backdrop1", "BACKDROP1")),
        new("looks_gotofrontback", "looks", Statement, Line(LOOKS_GOTOFRONTBACK, Menu("FRONT_BACK",
            (LOOKS_GOTOFRONTBACK_FRONT, "front"), (LOOKS_GOTOFRONTBACK_BACK, "back")))),
        new("looks_goforwardbackwardlayers", "looks", Statement, Line(LOOKS_GOFORWARDBACKWARDLAYERS, Menu("FORWARD_BACKWARD",
            (LOOKS_GOFORWARDBACKWARDLAYERS_FORWARD, "forward"), (LOOKS_GOFORWARDBACKWARDLAYERS_BACKWARD, "backward")), Value("NUM"))),
        new("looks_backdropnumbername", "looks", Reporter, Line(LOOKS_BACKDROPNUMBERNAME, NumberOrName)) { Monitor = true },
        new("looks_costumenumbername", "looks", Reporter, Line(LOOKS_COSTUMENUMBERNAME, NumberOrName)) { Monitor = true },
        new("looks_switchbackdroptoandwait", "looks", Statement, Line(LOOKS_SWITCHBACKDROPTOANDWAIT, Value("BACKDROP"))),
        new("looks_nextbackdrop", "looks", Statement, Line(LOOKS_NEXTBACKDROP_BLOCK)),
    ];

    /// <summary>The options only stand in for the project's own.</summary>
    private static BlockRow ProjectMenu(string type, string name, params (RowText, string)[] options) =>
        new(type, null, "output_string", Only(Menu(name, options))) { AnyLanguage = true, Colours = MenuColours("looks") };
}
