using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

/// <summary>The blocks by which a lesson tells how it went. They speak Chinese in every language.</summary>
internal static class MagicBlocks
{
    private const string Statement = "colours_pen shape_statement";

    private static readonly RowArg Icon = Image("Icons/Blocks/block-magic-icon", 100, 100, name: "icon");

    public static readonly BlockRow[] Rows =
    [
        Row("magicblocks_magicGoNext", Statement, "%1 %2 进入下一课"),
        Row("magicblocks_magicNoticePassFail", Statement, "%1 %2 通知通关失败"),
        Row("magicblocks_magicHideRelatives", Statement, "%1 %2 隐藏我们"),
        Row("magicblocks_magicPrecedentRunningHat", "colours_pen shape_hat", "%1 %2 当初始化"),
        Row("magicblocks_magicGoNextWithInfo", Statement, "%1 %2 进入下一课 %3", Value("INFO")),
        Row("magicblocks_magicNoticePassFailWithInfo", Statement, "%1 %2 通知通关失败 %3", Value("INFO")),
    ];

    private static BlockRow Row(string type, string extensions, string text, params RowArg[] values) =>
        new(type, "music", extensions, Line(text, [Icon, IconSeparator, .. values])) { AnyLanguage = true };
}
