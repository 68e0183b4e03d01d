/*
 * Pairs English and Chinese wordings for submitting a work, sharing it, finishing a challenge and
 * waiting for a project to load. Age and LessonGoesOnIn are format strings and need an argument;
 * the rest are complete as they stand.
 */
using Tessary.Core;

namespace Tessary;

/// <summary>Publishing a work, the panels at its end, and the panel for loading.</summary>
internal static partial class Texts
{
    public static readonly Phrase ResetStage = new("Reset", "重置");
    public static readonly Phrase Publish = new("Submit", "提交");
    public static readonly Phrase Age = new("{0} years old", "{0}岁");
    public static readonly Phrase SampleNickName = new("Young coder", "小创作家");
    public static readonly Phrase SampleIntroduction = new("Do you like this work? Give it a like!", "喜欢这个作品吗？点个赞吧！");

    /// <summary>
    /// The Chinese wording names one particular messaging app, while the English one leaves the app
    /// open.
    /// </summary>
    public static readonly Phrase ShareWork = new("Scan the QR code with your messaging app to share your work!", "快用微信扫描二维码，分享你的作品吧~");
    public static readonly Phrase BackToWorks = new("Back to my works", "返回作品中心");
    public static readonly Phrase ChallengeDone = new("Challenge complete", "挑战完成");
    public static readonly Phrase OnToNextLevel = new("Great job! On to the next level!", "太棒了，继续向前闯关吧！");
    /// <summary>
    /// {0} is a number of seconds, so a countdown has to format the phrase again for each new
    /// value.
    /// </summary>
    public static readonly Phrase LessonGoesOnIn = new("You did it! The lesson goes on in {0} s", "恭喜完成挑战，{0}秒后继续上课");

    public static readonly Phrase LoadingProject = new("Loading Project", "载入项目");
    public static readonly Phrase CreatingBlocks = new("Creating Blocks ...", "正在创建积木......");
}
