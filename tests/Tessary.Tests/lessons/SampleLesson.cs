using Tessary.Scenes;
using Tessary.Tests.Ide;
using Tessary.Tests.VM;
using Tessary.VM;

namespace Tessary.Tests.Lessons;

/// <summary>Opens and plays the lessons that ship with the program.</summary>
internal static class SampleLesson
{
    /// <param name="start">The beginning of the file's name.</param>
    public static string PathOf(string start) =>
        Directory.GetFiles(IDELauncher.SampleLessons, start + "*.sb3", SearchOption.AllDirectories).Single();

    public static TestProgram AsStudent(string start) => new(PathOf(start), enter: launcher => launcher.OnEnterChallengeStudentMode());

    public static TestProgram AsTeacher(string start) => new(PathOf(start), enter: launcher => launcher.OnEnterChallengeTeacherMode());

    /// <summary>The one sprite that cannot be deleted.</summary>
    public static RenderedTarget Hero(this TestProgram program) =>
        program.Targets.targets.Single(target => target.isSprite() && target.disabled);

    /// <summary>Gives the hero a script for one try, and returns the verdict.</summary>
    public static string? Try(this TestProgram program, string script)
    {
        BlockSkeleton top = ScriptText.Store(program.Hero(), script);
        program.Runner.StartClick();
        for (int second = 0; second < 30 && program.Dialog is null; second++) program.Step(60);
        program.Hero().blocks!.RemoveBlock(top.id);
        string? verdict = program.Message;
        if (program.Dialog is { ConfirmBtn: { } ok, CancelBtn: var stay }) program.Click(stay ?? ok);
        return verdict;
    }
}
