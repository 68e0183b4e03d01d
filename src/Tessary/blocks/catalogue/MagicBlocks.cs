/*
 * Lists the lesson blocks, which Row builds with a shared icon, the category "music" and the
 * colours of the pen; category and colours are set apart from each other, so changing one leaves
 * the other.
 */
using static Tessary.Blockwork.RowWords;
using static Tessary.Texts.LessonBlocks;

namespace Tessary.Blockwork;

/// <summary>The blocks by which a lesson tells how it went.</summary>
internal static class MagicBlocks
{
    private const string Statement = "colours_pen shape_statement";

    private static readonly RowArg Icon = Image("Icons/Blocks/block-magic-icon", 100, 100, name: "icon");

    public static readonly BlockRow[] Rows =
    [
        Row("magicblocks_magicGoNext", Statement, GoNext),
        Row("magicblocks_magicNoticePassFail", Statement, Fail),
        Row("magicblocks_magicHideRelatives", Statement, HideUs),
        Row("magicblocks_magicPrecedentRunningHat", "colours_pen shape_hat", WhenSettingUp),
        Row("magicblocks_magicGoNextWithInfo", Statement, GoNextWithInfo, Value("INFO")),
        Row("magicblocks_magicNoticePassFailWithInfo", Statement, FailWithInfo, Value("INFO")),
    ];

    /// <summary>
    /// Icon and separator are %1 and %2, so INFO is %3. Icon is read while Rows is being filled and
    /// must stay above it.
    /// </summary>
    private static BlockRow Row(string type, string extensions, RowText text, params RowArg[] values) =>
        new(type, "music", extensions, Line(text, [Icon, IconSeparator, .. values]));
}
