/*
 * Describes the pen blocks, nearly all through Statement, which adds the icon, the separator and
 * the pen's look. The choice of a colour part is a menu block of its own, with options from
 * PenConstant.
 */
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

internal static class PenBlocks
{
    private static readonly RowArg Icon = Image("Icons/Blocks/block-pen-icon", 100, 91, name: "icon");

    /// <summary>
    /// The with expression copies a row and changes only its category, so pen_clear and pen_penUp
    /// keep the pen's colours. The menu's field is colorParam, though the sockets are called
    /// COLOR_PARAM.
    /// </summary>
    public static readonly BlockRow[] Rows =
    [
        Statement("pen_clear", PEN_CLEAR) with { Category = "music" },
        Statement("pen_penDown", PEN_PENDOWN),
        Statement("pen_penUp", PEN_PENUP) with { Category = "music" },
        Statement("pen_stamp", PEN_STAMP),
        Statement("pen_setPenSizeTo", PEN_SETPENSIZE, "SIZE"),
        Statement("pen_changePenSizeBy", PEN_CHANGEPENSIZE_BY, "SIZE"),
        new("pen_menu_colorParam", null, "output_string", Only(Menu("colorParam", PenConstant.GetColorParamOptionsInitStruct)))
            { Colours = MenuColours("pen") },
        Statement("pen_setPenColorToColor", PEN_SETPENCOLORTOCOLOR, "COLOR"),
        Statement("pen_setPenColorParamTo", PEN_SETPENCOLORPARAMTO, "COLOR_PARAM", "VALUE"),
        Statement("pen_changePenColorParamBy", PEN_CHANGEPENCOLORPARAMBY, "COLOR_PARAM", "VALUE"),
        Statement("pen_setPenShadeToNumber", PEN_SETPENSHADETO, "SHADE"),
        Statement("pen_changePenShadeBy", PEN_CHANGE_PEN_SHADE_BY, "SHADE"),
        Statement("pen_setPenHueToNumber", PEN_SET_PEN_COLOR_TO_NUMBER, "HUE"),
        Statement("pen_changePenHueBy", PEN_CHANGE_PEN_COLOR_BY, "HUE"),
    ];

    /// <summary>
    /// Names become sockets from %3 on, after icon and separator: COLOR_PARAM is %3 and VALUE is
    /// %4.
    /// </summary>
    private static BlockRow Statement(string type, Msg.Message text, params string[] values) =>
        new(type, "pen", "colours_pen shape_statement", Line(text, [Icon, IconSeparator, .. values.Select(Value)]));
}
