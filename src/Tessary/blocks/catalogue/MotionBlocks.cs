/*
 * Describes the blocks that move, turn and place a sprite, as rows that pair a type with its look,
 * its message and its arguments. Blocks that aim at a target have only a socket; the choice itself
 * lives in a menu block from TargetMenu, with a field of the same name. The rows hold functions
 * for their arguments, which are run later with a language.
 */
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

internal static class MotionBlocks
{
    /// <summary>
    /// Colours and shape are separate extensions in one string, parted by a space.
    /// </summary>
    private const string Statement = "colours_motion shape_statement";
    /// <summary>
    /// For the three reporters of position and direction, which are also marked as monitors.
    /// </summary>
    private const string Reporter = "colours_motion output_number";

    /// <summary>
    /// The order of arguments sets their numbers. In the turning blocks the arrow is %1 and DEGREES
    /// is %2; in motion_glidesecstoxy SECS comes before X and Y. The values of STYLE, such as
    /// "don't rotate" with its apostrophe, are keys and stay as they are in other languages.
    /// </summary>
    public static readonly BlockRow[] Rows =
    [
        new("motion_movesteps", "motion", Statement, Line(MOTION_MOVESTEPS, Value("STEPS"))),
        new("motion_turnright", "motion", Statement, Line(MOTION_TURNRIGHT, Image("Icons/Blocks/rotate-right", 80, 80), Value("DEGREES"))),
        new("motion_turnleft", "motion", Statement, Line(MOTION_TURNLEFT, Image("Icons/Blocks/rotate-left", 80, 80), Value("DEGREES"))),
        new("motion_xposition", "motion", Reporter, Line(MOTION_XPOSITION)) { Monitor = true },
        new("motion_yposition", "motion", Reporter, Line(MOTION_YPOSITION)) { Monitor = true },
        new("motion_direction", "motion", Reporter, Line(MOTION_DIRECTION)) { Monitor = true },
        new("motion_goto", "motion", Statement, Line(MOTION_GOTO, Value("TO"))),
        TargetMenu("motion_goto_menu", "TO", (MOTION_GOTO_RANDOM, "_random_"), (MOTION_GOTO_POINTER, "_mouse_")),
        new("motion_gotoxy", "motion", Statement, Line(MOTION_GOTOXY, Value("X"), Value("Y"))),
        TargetMenu("motion_glideto_menu", "TO", (MOTION_GLIDETO_RANDOM, "_random_"), (MOTION_GLIDETO_POINTER, "_mouse_")),
        new("motion_glideto", "motion", Statement, Line(MOTION_GLIDETO, Value("SECS"), Value("TO"))),
        new("motion_glidesecstoxy", "motion", Statement, Line(MOTION_GLIDESECSTOXY, Value("SECS"), Value("X"), Value("Y"))),
        new("motion_changexby", "motion", Statement, Line(MOTION_CHANGEXBY, Value("DX"))),
        new("motion_setx", "motion", Statement, Line(MOTION_SETX, Value("X"))),
        new("motion_changeyby", "motion", Statement, Line(MOTION_CHANGEYBY, Value("DY"))),
        new("motion_sety", "motion", Statement, Line(MOTION_SETY, Value("Y"))),
        new("motion_pointindirection", "motion", Statement, Line(MOTION_POINTINDIRECTION, Value("DIRECTION"))),
        TargetMenu("motion_pointtowards_menu", "TOWARDS", (MOTION_POINTTOWARDS_POINTER, "_mouse_")),
        new("motion_pointtowards", "motion", Statement, Line(MOTION_POINTTOWARDS, Value("TOWARDS"))),
        new("motion_ifonedgebounce", "motion", Statement, Line(MOTION_IFONEDGEBOUNCE)),
        new("motion_setrotationstyle", "motion", Statement, Line(MOTION_SETROTATIONSTYLE, Menu("STYLE",
            (MOTION_SETROTATIONSTYLE_LEFTRIGHT, "left-right"), (MOTION_SETROTATIONSTYLE_DONTROTATE, "don't rotate"),
            (MOTION_SETROTATIONSTYLE_ALLAROUND, "all around")))),
    ];

    /// <summary>
    /// The given options come first and the project's sprites after them. MenuColours looks up
    /// "motion" only when the colours are asked for, so a missing entry would throw then and not
    /// while the table is built.
    /// </summary>
    private static BlockRow TargetMenu(string type, string name, params (RowText, string)[] options) =>
        new(type, null, "output_string", Only(Menu(name, options))) { Colours = MenuColours("motion") };
}
