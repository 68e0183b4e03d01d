using Tessary.Core;

namespace Tessary;

/// <summary>The start page, and what the launcher says in place of a host.</summary>
internal static partial class Texts
{
    public static readonly Phrase Slogan = new("Snap blocks together and make things move.", "拼起积木，让你的想法动起来。");
    public static readonly Phrase Create = new("Create", "开始创作");
    public static readonly Phrase PathPlaceholder = new("Project file or address (empty: a new project)", "作品文件或网址（不填就是新作品）");
    public static readonly Phrase Choose = new("Choose…", "选择…");
    public static readonly Phrase ChooseProjectFile = new("Choose Sb3 File", "选择作品文件");
    public static readonly Phrase ChooseLesson = new("Choose a lesson", "选择一节课");
    public static readonly Phrase Lessons = new("Lessons", "课程");
    public static readonly Phrase Challenge = new("Challenge", "闯关");
    public static readonly Phrase ChallengeHint = new("Solve a level on the grid", "在格子地图上过关");
    public static readonly Phrase Course = new("Course", "上课");
    public static readonly Phrase CourseHint = new("A lesson on the large stage", "在大舞台上学一课");
    public static readonly Phrase Teacher = new("Teacher", "老师");
    public static readonly Phrase TeacherHint = new("Prepare a project", "准备课程作品");
    public static readonly Phrase ChallengeTeacher = new("Teacher: challenge", "老师：闯关");
    public static readonly Phrase ChallengeTeacherHint = new("Build a level", "制作关卡");
    public static readonly Phrase ChangeSample = new("Change a sample level", "修改示例关卡");
    public static readonly Phrase TryCourse = new("Try a course as its student", "以学生身份试上课程");
    public static readonly Phrase UpdateLibrary = new("Update the library", "更新素材库");
    public static readonly Phrase UpdatingLibrary = new("Updating the library…", "正在更新素材库…");

    public static readonly Phrase LessonPassed = new("Well done! You made it.", "太棒了，你成功了！");
    public static readonly Phrase LessonFailed = new("Not yet. Change your blocks and try again!", "还差一点，改改积木再试一次吧！");
}
