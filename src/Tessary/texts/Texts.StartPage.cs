/*
 * Pairs English and Chinese wordings for the start page, the teachers' entries and the messages at
 * the end of a lesson. LessonNames differs from the rest: it is an array of nine phrases, told
 * apart by position, so an insertion shifts the ones after it. Its readonly guards the reference,
 * not the elements. Both wordings of a lesson can recur in its file name, so compare the shipped
 * files before rewording one.
 */
using Tessary.Core;

namespace Tessary;

/// <summary>The start page, and what the launcher says in place of a host.</summary>
internal static partial class Texts
{
    /// <summary>
    /// The line break falls at the same point of the sentence in both languages, which keeps the
    /// slogan at two lines.
    /// </summary>
    public static readonly Phrase Slogan = new("Snap blocks together\nand make things move.", "拼起积木，\n让你的想法动起来。");
    public static readonly Phrase Create = new("Create", "开始创作");
    /// <summary>
    /// The field takes a path or a web address, and the hint has to mention both.
    /// </summary>
    public static readonly Phrase PathPlaceholder = new("Project file or address", "作品文件或网址");
    public static readonly Phrase Choose = new("Choose…", "选择…");
    public static readonly Phrase ChooseProjectFile = new("Choose Sb3 File", "选择作品文件");
    public static readonly Phrase ChooseLesson = new("Choose a lesson", "选择一节课");
    public static readonly Phrase Lessons = new("Lessons", "课程");

    /// <summary>Of the shipped lessons. Their files are named in both languages, like "1 Three steps 走三步.sb3".</summary>
    public static readonly Phrase[] LessonNames =
    [
        new("First steps", "第一课"), new("Over the river", "过小河"), new("Three steps", "走三步"), new("Coins", "捡金币"),
        new("Rivers", "跳过小河"), new("Slimes", "捣蛋鬼"), new("The log", "会跑的木头"), new("The apple", "去摘苹果"),
        new("Your own level", "自己做关卡"),
    ];

    public static readonly Phrase ForTeachers = new("For teachers", "老师");
    public static readonly Phrase PrepareProject = new("Prepare a project", "准备课程作品");
    public static readonly Phrase BuildLevel = new("Build a level", "制作关卡");
    public static readonly Phrase ChangeSample = new("Change a sample level", "修改示例关卡");
    public static readonly Phrase TryLevel = new("Try a level", "试玩关卡");
    public static readonly Phrase TryCourse = new("Try a course", "试上课程");
    public static readonly Phrase TryCourses = new("Try several courses", "连续试上课程"); // the same with a button for the next file
    public static readonly Phrase UpdateLibrary = new("Update the library", "更新素材库");
    public static readonly Phrase UpdatingLibrary = new("Updating the library…", "正在更新素材库…");

    public static readonly Phrase LessonPassed = new("Well done! You made it.", "太棒了，你成功了！");
    public static readonly Phrase NextLesson = new("Next lesson", "下一课");
    public static readonly Phrase ToStartPage = new("To the start page", "回到开始页面");
    /// <summary>
    /// A warning about unsaved blocks, separate from NotSaved, which speaks of the whole work.
    /// </summary>
    public static readonly Phrase BlocksNotSaved = new("Your blocks are not saved.", "你的积木还没有保存。");
    public static readonly Phrase LessonFailed = new("Not yet. Change your blocks and try again!", "还差一点，改改积木再试一次吧！");
}
