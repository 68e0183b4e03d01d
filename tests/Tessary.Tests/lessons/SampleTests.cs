/*
 * Plays the lessons that ship with the program in a headless editor and checks verdicts, panels,
 * saving and layout. Most tests open a lesson through SampleLesson, run a script or call an
 * IDEProxy delegate directly, step frames, and read the dialog that appears. A second group edits
 * a lesson as a teacher, saves it to a temporary folder and opens the result as a student, so the
 * file is the only link between the two programs. Opening a program replaces static state such as
 * SimulationScene.Current, which is why the teacher is disposed before the student starts.
 */
using System.Numerics;
using System.Text;
using Engine;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Scenes;
using Tessary.Simulation3D;
using Tessary.Tests.Blocks;
using Tessary.Tests.Editor;
using Tessary.Tests.Ide;
using Tessary.Tests.Projects;
using Tessary.Tests.VM;
using Tessary.VM;
using Toolkit;

namespace Tessary.Tests.Lessons;

/// <summary>
/// Tests in one xUnit collection do not run in parallel with each other, which these need because
/// they share static delegates and the current scene.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class SampleTests
{
    private const string Start = "challenge_whenStart ";
    /// <summary>
    /// Stops just before the step that decides: going Up at once leaves a coin behind and fails,
    /// while pickup(Up) first and then the same way passes.
    /// </summary>
    private const string ToTheCoins = Start + "step(Right) pickup(Right) steps(Right, 2) steps(Up, 2) ";
    /// <summary>
    /// Covers the long lesson up to its last coin, so that the failing and the passing script
    /// differ only in the final pickup(Down).
    /// </summary>
    private const string ToTheLastCoin = Start
        + "step(Right) pickup(Right) steps(Right, 2) pickup(Up) jump(Right) attack(Right) step(Right) "
        + "pickup(Down) step(Down) pickup(Right) steps(Up, 2) attack(Right) step(Right) pickup(Right) step(Right) ";
    /// <summary>
    /// Goes 24 times 10, which is the same 240 as the single move of the wrong script. The two
    /// differ in the places passed on the way, not in the distance.
    /// </summary>
    private const string Apple = "flag repeat(math_number(NUM:24)) { move(math_number(NUM:10)) }";

    // The wrong script runs first, so the right one also shows that a try leaves nothing behind. The guided lessons' own scripts
    // lack their last block.
    public static TheoryData<string, string, string> Lessons => new()
    {
        { "1", Start + "step(Right) step(Right)", Start + "step(Right) step(Right) step(Right)" },
        { "2", ToTheCoins + "step(Up) steps(Right, 3)", ToTheCoins + "pickup(Up) step(Up) steps(Right, 3)" },
        { "3", Start + "steps(Right, 3)", Start + "step(Right) jump(Right) pickup(Right) steps(Right, 3) jump(Up) step(Up) step(Left)" },
        {
            "4", Start + "step(Right) attack(Right) steps(Right, 2) jump(Right)",
            Start + "step(Right) repeat(3) { attack(Right) steps(Right, 2) } step(Right) jump(Up)"
        },
        {
            "5", Start + "repeat(9) { step(Right) }",
            Start + "until(isat(Center, 旗子 Flag)) { ifelse(isat(Right, 木头 Log)) { jump(Right) } { step(Right) } }"
        },
        { "6", "flag move(math_number(NUM:240))", Apple },
        { "A", Start, Start + "wait(3) step(Right)" },
        { "B", Start, Start + "wait(6) jump(Right)" },
    };

    [Theory, MemberData(nameof(Lessons))]
    public void A_wrong_script_fails_and_the_right_one_passes_in_both_skins(string lesson, string wrong, string right)
    {
        // Each skin gets a program of its own, but both scripts run in the same one, so the second
        // try starts from whatever the first left.
        foreach (var open in (Func<string, TestProgram>[])[SampleLesson.AsTeacher, SampleLesson.AsStudent])
        {
            using var program = open(lesson);
            program.Loop.HasChanged = () => false; // nobody looks
            Assert.Equal(Texts.LessonFailed.In(Locale.LocaleLanguage.en), program.Try(wrong));
            Assert.Equal(Texts.LessonPassed.In(Locale.LocaleLanguage.en), program.Try(right));
        }
    }

    /// <summary>
    /// The changes are separated by a comma and a space, each one a verb, a colon and a sprite's
    /// name, with the new name after an equals sign for a rename. The scripts use the names that
    /// hold after the changes, so Goal and Trunk must be known to the student's program.
    /// </summary>
    [Theory]
    [InlineData("1", "rename:旗子 Flag=Goal", Start + "steps(Right, 2)", Start + "steps(Right, 3)")]
    [InlineData("5", "rename:木头 Log=Goal, rename:木头 Log=Trunk, rename:旗子 Flag=Goal", Start + "repeat(9) { step(Right) }",
        Start + "until(isat(Center, Goal)) { ifelse(isat(Right, Trunk)) { jump(Right) } { step(Right) } }")]
    [InlineData("6", "rename:Tess=Rex", "flag move(math_number(NUM:240))", Apple)]
    [InlineData("2", "delete:金币 Coin 1", ToTheCoins + "step(Up) steps(Right, 3)", ToTheCoins + "pickup(Up) step(Up) steps(Right, 3)")]
    [InlineData("2", "copy:金币 Coin 2", ToTheCoins + "step(Up) steps(Right, 3)", ToTheCoins + "pickup(Up) step(Up) steps(Right, 3)")]
    [InlineData("Your", "delete:宝石 Gem 4, copy:金币 Coin 5", ToTheLastCoin + "step(Right)", ToTheLastCoin + "pickup(Down) step(Right)")]
    public void When_a_teacher_renames_deletes_or_copies_sprites_a_wrong_script_still_fails_and_the_right_one_passes(
        string lesson, string changes, string wrong, string right)
    {
        using var folder = new TempFolder();
        string file;
        using (var teacher = SampleLesson.AsTeacher(lesson))
        {
            // The names are looked up once, before any change. That lets the row for lesson 5
            // rename the same log twice, first to Goal and then to Trunk, with its old name as the
            // key both times.
            Dictionary<string, RenderedTarget> sprites = teacher.Targets.targets.ToDictionary(target => target.GetName());
            // "rename:Tess=Rex" becomes three parts, while a copy or a delete has only two, so the
            // third part may be read for a rename only.
            foreach (string[] change in changes.Split(", ").Select(change => change.Split(':', '=')))
            {
                RenderedTarget sprite = sprites[change[1]];
                if (change[0] == "rename") sprite.SetName(change[2]);
                if (change[0] == "copy") teacher.Targets.Add(sprite.duplicate()!);
                if (change[0] == "delete") teacher.Targets.Remove(sprite);
            }
            // In the row that renames the log, its old name must be gone from the offered blocks
            // before saving as well as after loading.
            Assert.DoesNotContain("木头 Log", Offered(teacher));
            Task<byte[]> saving = ProjectSaver.SaveProjectSb3(teacher.Context, null);
            // Frames have to go on while the save runs. Once the task is complete, reading its
            // result does not block the thread that steps the program.
            teacher.Until(() => saving.IsCompleted);
            file = folder.Write("lesson.sb3", saving.Result);
        }

        using var student = new TestProgram(file, enter: launcher => launcher.OnEnterChallengeStudentMode());
        Assert.DoesNotContain("木头 Log", Offered(student));
        Assert.Equal(Texts.LessonFailed.English, student.Try(wrong));
        Assert.Equal(Texts.LessonPassed.English, student.Try(right));

        static string Offered(TestProgram program) =>
            string.Concat(program.Context.whiteList.whiteListXml.Values.Select(block => block.InnerText));
    }

    [Theory]
    [InlineData("1", Start + "hide")]
    [InlineData("6", "flag hide")]
    public void A_hero_that_hid_is_there_again_for_the_next_try(string lesson, string script)
    {
        using var program = SampleLesson.AsStudent(lesson);
        Assert.Equal(Texts.LessonFailed.English, program.Try(script));
        // The hero is looked at after the verdict's panel has been answered, since Try clicks it
        // away before it returns.
        Assert.True(program.Hero().visible);
    }

    /// <summary>
    /// A heading that starts with # and has a closing * is hidden, whether the parameter stands
    /// inside the name, after it or before the star. Without the marks, as in "score %s", the
    /// script is seen. The flag script is hidden because of the block it contains.
    /// </summary>
    [Theory]
    [InlineData("define(#score*) show", false)]
    [InlineData("define(#score* %s, n) show", false)]
    [InlineData("define(#score* %s points, n) show", false)]
    [InlineData("define(#my %s score*, n) show", false)]
    [InlineData("define(#判断 对错* %s, n) show", false)]
    [InlineData("define(score %s, n) show", true)]
    [InlineData("define(#score *) show", false)]
    [InlineData("define(#score %s *, n) show", false)]
    [InlineData("define(#1 %s * 2 *, n) show", true)] // no name, but a product
    [InlineData("flag magicblocks_magicHideRelatives show", false)]
    public void A_student_does_not_see_the_teachers_scripts(string script, bool isSeen)
    {
        using var program = SampleLesson.AsStudent("1");
        string id = ScriptText.Store(program.Hero(), script).id;
        Assert.Equal(isSeen, program.Hero().blocks!.HasView(id));
    }

    /// <summary>The panel is the only question, also when blocks are not saved.</summary>
    [Theory]
    [InlineData("B", "Next lesson", "1 Three steps 走三步.sb3")]
    [InlineData("2", "Next lesson", "3 Rivers 跳过小河.sb3")]
    [InlineData("6", "To the start page", null)]
    [InlineData("own", "To the start page", null)]
    [InlineData("older program/samples/lessons", "Next lesson", "3 Rivers 跳过小河.sb3")]
    public void After_a_pass_a_student_goes_on_or_back_to_the_start_page(string lesson, string wayOn, string? next)
    {
        using var folder = new TempFolder();
        // A single character is the start of a sample's name. Anything longer is a folder to make,
        // into which lesson 2 is copied under its usual file name.
        string file = lesson.Length == 1 ? SampleLesson.PathOf(lesson) : folder.PathOf(lesson, "2 Coins 捡金币.sb3");
        if (lesson.Length > 1)
        {
            Directory.CreateDirectory(folder.PathOf(lesson));
            // The assets folder beside samples gives the copy the surroundings of an installed
            // program. The temporary folder holds only lesson 2, so the expected lesson 3 has to
            // be found somewhere else. The folder "own" lies outside that layout, and its copy
            // leads back to the start page.
            Directory.CreateDirectory(folder.PathOf("older program", "assets"));
            File.Copy(SampleLesson.PathOf("2"), file);
        }
        using var program = new TestProgram(file, enter: launcher => launcher.EnterLesson(launcher.Sb3Path));
        // Set by hand so that the panel has unsaved blocks to warn about; the warning and the way
        // on must then share one panel.
        program.Context.uiManager.Sb3Changed = true;
        Proxy.IDEProxy.NextChapterListener!(false);
        program.Step(3);
        Assert.Contains(program.Dialog!.QueryAll<Label>(), label => label.text == Texts.BlocksNotSaved.English);
        Assert.Equal(wayOn, program.Dialog!.ConfirmBtn!.Label.text);
        if (next is null)
        {
            program.Click(program.Dialog.ConfirmBtn);
            program.Until(() => program.StartPage != null);
            return;
        }
        // The click loads another lesson, so it runs inside Reopen and the context is read afresh
        // afterwards.
        program.Reopen(() => program.Click(program.Dialog.ConfirmBtn));
        Assert.Equal(next, Path.GetFileName(program.Context.uiManager.LocalFiles.OpenedFile));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_verdict_waits_for_the_open_question_and_ends_with_the_lesson(bool leaves)
    {
        using var program = SampleLesson.AsStudent("1");
        // The back button opens a question, and its text is kept to show later that it is still
        // the one on screen.
        program.Click(program.Bar.BackBtn);
        string? question = program.Message;
        // Two verdicts arrive while the question is open, first a fail and then a pass. Neither
        // may add a panel or replace the text.
        Proxy.IDEProxy.SendIDENotification(Proxy.IDEProxy.IDENotification.ResultFail);
        Proxy.IDEProxy.NextChapterListener!(false);
        program.Step(5);
        Assert.Equal(question, Assert.Single(program.Root.QueryAll<ConfirmPanel>()).MessageText.text);

        program.Click(leaves ? program.Dialog!.ConfirmBtn! : program.Dialog!.CancelBtn!);
        if (leaves) program.Until(() => program.StartPage != null);
        // Staying brings up the fail, the earlier of the two. After that panel is closed there is
        // no dialog, so the pass that came second is not shown in turn.
        Assert.Equal(leaves ? null : Texts.LessonFailed.English, program.Message);
        // Leaving ends in another lesson, where the absence of a dialog shows that the waiting
        // verdict did not come along.
        if (leaves) program.Reopen(() => program.Launcher.EnterLesson(SampleLesson.PathOf("2")));
        else program.Click(program.Dialog!.ConfirmBtn!);
        Assert.Null(program.Dialog);
        // A fresh pass must still get its panel, which would not happen if the earlier verdict had
        // left the waiting state switched on.
        Proxy.IDEProxy.NextChapterListener!(false);
        program.Step(3);
        Assert.Equal(Texts.LessonPassed.English, program.Message);
    }

    [Fact]
    public void A_verdict_waits_for_the_save_that_is_under_way()
    {
        using var folder = new TempFolder();
        using var program = SampleLesson.AsStudent("1");
        program.Context.uiManager.Sb3Changed = true;
        // Keeps the file dialog open until the test supplies a result, which holds the save
        // halfway for as long as needed.
        var dialog = new TaskCompletionSource<IReadOnlyList<string>?>();
        program.Desktop.OpenDialog = dialog.Task;
        program.Click(program.Bar.LocalSaveBtn);
        Proxy.IDEProxy.NextChapterListener!(false);
        program.Step(3);
        Assert.Null(program.Dialog);
        // Answering the dialog lets the save finish first and the panel follow, so the panel has
        // no unsaved blocks to mention.
        dialog.SetResult([folder.PathOf("mine.sb3")]);
        program.Until(() => program.Dialog != null);
        Assert.DoesNotContain(program.Dialog!.QueryAll<Label>(), label => label.text == Texts.BlocksNotSaved.English);
    }

    /// <summary>The run that passes moves the hero, which is a change, too.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_a_pass_saved_blocks_are_not_called_unsaved(bool isSaved)
    {
        using var program = SampleLesson.AsStudent("A");
        ScriptText.Store(program.Hero(), Start + "wait(3) step(Right)");
        program.Context.uiManager.Sb3Changed = !isSaved;
        // Started directly and not through Try, which would remove the script and close the panel
        // before it could be examined.
        program.Runner.StartClick();
        program.Until(() => program.Dialog != null);
        // The flag is true here in both rows, because the run itself changed the project. The
        // warning must therefore depend on the state before the run: it is absent for saved blocks
        // although the flag says changed.
        Assert.True(program.Context.uiManager.Sb3Changed);
        Assert.Equal(!isSaved, program.Dialog!.QueryAll<Label>().Any(label => label.text == Texts.BlocksNotSaved.English));
    }

    [Fact]
    public void A_teacher_who_passes_a_changed_lesson_stays_in_it()
    {
        using var program = SampleLesson.AsTeacher("A");
        Context work = program.Context;
        work.uiManager.Sb3Changed = true;
        Proxy.IDEProxy.NextChapterListener!(false);
        program.Step(3);
        // With no cancel button, confirming is the only answer, and for a teacher it must not lead
        // away.
        Assert.Null(program.Dialog!.CancelBtn);
        program.Click(program.Dialog.ConfirmBtn!);
        program.Step(10);
        // The same context object shows that nothing was reopened, and the flag that is still set
        // shows that the work was not saved or dropped on the way.
        Assert.Equal((work, true), (program.Scenes.Find<IDE>()?.context, work.uiManager.Sb3Changed));
    }

    // Blocks are larger in a student's skin, but a file has one place for each script.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_script_of_a_sample_or_a_new_project_lies_over_another_or_under_a_note(bool isStudent)
    {
        Action<IDELauncher> enter = isStudent ? it => it.OnEnterChallengeStudentMode() : it => it.OnEnterChallengeTeacherMode();
        List<string> crowded = [];
        // The null at the end opens the program without a file, which adds a new project to the
        // samples.
        foreach (string? file in Directory.GetFiles(IDELauncher.SampleLessons, "*.sb3", SearchOption.AllDirectories).Append(null))
        {
            using var program = new TestProgram(file, enter: enter);
            foreach (RenderedTarget target in program.Targets.targets.Where(each => each.drawableType == DRAW_TYPE.RENDER_TARGET))
            {
                // Sprites with this status are left out for the student only; the teacher's round
                // checks them too.
                if (isStudent && target.targetStatus == Target.TargetStatus.HIDE) continue;
                // The current workspace shows one target at a time, so each is selected in turn
                // and given a few frames to lay out its blocks before they are measured.
                program.Targets.ChangeTarget(target.Sprite, targetsListChanged: false, showFrameAnim: false);
                program.Step(5);
                if (HasOverlap(BlockworkStatics.currentWorkspace!)) crowded.Add($"{target.GetName()} in {Path.GetFileName(file) ?? "New"}");
            }
        }
        // Crowded places are collected first, so a failure names every sprite and file at once and
        // not just the first.
        Assert.Empty(crowded);
    }

    [Theory]
    [InlineData("magicblocks_magicGoNextWithInfo(INFO=done_3_0_0_gold)", true)]
    [InlineData("procedures_next_study", true)]
    [InlineData("magicblocks_magicNoticePassFailWithInfo(INFO=too far)", false)]
    public void Without_a_host_the_other_endings_are_told_too(string block, bool isPassed)
    {
        using var program = SampleLesson.AsStudent("1");
        Assert.Equal((isPassed ? Texts.LessonPassed : Texts.LessonFailed).In(Locale.LocaleLanguage.en), program.Try("flag " + block));
    }

    [Theory]
    [InlineData("2", "challengeMap.json")]
    [InlineData("2", "project.xml")]
    [InlineData("6", "autoTest.json")]
    public void The_rules_of_a_lesson_survive_editing_and_saving(string lesson, string entry)
    {
        using var program = SampleLesson.AsStudent(lesson);
        // This script makes the project differ from the sample without being run, because no key
        // is pressed before the save.
        ScriptText.Store(program.Hero(), "key(a) show");
        Task<byte[]> saving = ProjectSaver.SaveProjectSb3(program.Context, null);
        program.Until(() => saving.IsCompleted);
        Assert.Equal(Entry(File.ReadAllBytes(SampleLesson.PathOf(lesson))), Entry(saving.GetAwaiter().GetResult()));

        // Parsing and printing again evens out white space, so only the content counts. The entry
        // project.xml is read as JSON too, whatever its extension says.
        string Entry(byte[] file) => JToken.Parse(Encoding.UTF8.GetString(ProjectFiles.Read(file, entry))).ToString();
    }

    [Fact]
    public void A_teacher_is_offered_the_sprites_cell_and_a_marked_cell_is_unsaved_work()
    {
        using var editor = new TestEditor(SampleLesson.AsTeacher("1"));
        TestProgram program = editor.Program;
        program.Targets.ChangeTarget(program.Hero().Sprite, targetsListChanged: false, showFrameAnim: false);
        program.Step(10);
        // The two number blocks inside the offered block must already hold the hero's cell, 6 and
        // 6.
        Assert.Equal(["6", "6"], editor.Offered("motion_gotoxy").GetChildren(true).Select(number => number.GetField("NUM")!.GetText()));

        ScriptText.Store(program.Targets.Stage!, "key(a) mark(1, 1, Road, sand)");
        // Cleared after the script is stored, so that a set flag below can only come from the run
        // that marks the cell.
        program.Context.uiManager.Sb3Changed = false;
        program.Runner.RunHats("event_whenkeypressed");
        program.Step(3);
        Assert.True(program.Context.uiManager.Sb3Changed);
    }

    [Fact]
    public void A_teacher_draws_a_level_in_rows_and_saves_it_away_from_the_sample_for_a_student_to_solve()
    {
        using var folder = new TempFolder();
        string file = folder.PathOf("Your own level.sb3");
        using (var teacher = SampleLesson.AsTeacher("Your"))
        {
            string sample = SampleLesson.PathOf("Your");
            string inOtherCase = Path.Combine(Path.GetDirectoryName(sample)!.ToUpperInvariant(), Path.GetFileName(sample));
            // Only the folder is put in upper case. The save must still recognise the sample and
            // suggest the project folder instead of writing over it.
            teacher.Context.uiManager.LocalFiles.Opened(inOtherCase); // which finds the sample on most systems
            teacher.Context.shell.Settings.ProjectFolder = folder.FullName;
            // The two strings are rows, the upper one first. The solving script fits them: from S
            // it takes the coin c on the left, steps onto it, goes up to the equals sign and jumps
            // right over the wave to G. The dot to the right of S is where the first wrong script
            // fails.
            teacher.Targets.Stage!.GetVariable("#drawing*", Variable.LIST_TYPE)!.value.ListValue!.AddRange([new("=~G"), new("cS.")]);
            ScriptText.Store(teacher.Targets.CurrentTarget!, "key(a) broadcast(#build*)");
            teacher.Runner.RunHats("event_whenkeypressed");
            teacher.Step(120);
            // The answer to the save dialog has to be in place before the click that opens it. The
            // suggestion checked below is what the program proposed by itself.
            teacher.Desktop.ChosenFile = file;
            teacher.Click(teacher.Bar.LocalSaveBtn);
            teacher.Until(() => !teacher.Context.uiManager.Sb3Changed);
            Assert.Equal(file, teacher.Desktop.Suggestion);
        }

        using var student = new TestProgram(file, enter: launcher => launcher.OnEnterChallengeStudentMode());
        const string toTheFlag = "step(Left) step(Up) jump(Right)";
        Assert.Equal(Texts.LessonFailed.In(Locale.LocaleLanguage.en), student.Try(Start + "pickup(Left) step(Right) step(Up)")); // grass
        Assert.Equal(Texts.LessonFailed.In(Locale.LocaleLanguage.en), student.Try(Start + toTheFlag)); // the coin is left
        Assert.Equal(Texts.LessonPassed.In(Locale.LocaleLanguage.en), student.Try(Start + "pickup(Left) " + toTheFlag));
    }

    [Fact]
    public void A_level_without_a_landscape_shows_its_marks_as_tiles()
    {
        using var program = SampleLesson.AsStudent("6");
        // The marks carry an empty name in place of a model such as sand, so only their kind, Road
        // or Object, is left to decide how the cell looks.
        ScriptText.Store(program.Hero(), "key(a) challenge_setStageType(TYPE:120) mark(3, 3, Road, '') mark(4, 2, Object, '')");
        program.Runner.RunHats("event_whenkeypressed");
        program.Step(5);
        using Texture picture = program.ReadPicture();
        SKRect stage = SimulationScene.Current!.StagePlace;
        // Both places are fractions of the stage, measured from its left and top edges, so they do
        // not depend on the window's size.
        Assert.Equal(((0xfb, 0xe9, 0xc0), (0x4f, 0xb8, 0xf0)), (ColourAt(0.7f, 0.28f), ColourAt(0.88f, 0.5f)));

        (int, int, int) ColourAt(float right, float down)
        {
            // The picture's rows count from the bottom while the stage is placed from the top, so
            // the vertical position has to be turned over.
            var pixel = picture[(int)(stage.Left + right * stage.Width), picture.Height - (int)(stage.Top + down * stage.Height)];
            return (pixel.R, pixel.G, pixel.B);
        }
    }

    /// <summary>Compares the top rows of the blocks, so a script may stand in the free corner of another.</summary>
    private static bool HasOverlap(WorkspaceSVG workspace)
    {
        // Notes are measured in the canvas's own coordinates and block rows in world coordinates;
        // adding the canvas's origin makes them comparable.
        Vector2 origin = workspace.GetCanvas()!.contentContainer!.LocalToWorld(Vector2.Zero);
        List<(object Owner, Rect Place)> parts = [];
        foreach (IComment note in workspace.GetTopComments(false)) parts.Add((note, note.GetBoundingRectangle().Offset(origin)));
        foreach (Block block in workspace.GetAllBlocks(false))
        {
            // The owner is the root block, so rows of one script may touch each other. Blocks
            // without a drawn top row are passed over.
            if (block is BlockSvg { blockView.UpBar: { } row }) parts.Add((block.GetRootBlock(), row.worldBound));
        }
        return parts.Any(one => parts.Any(other => one.Owner != other.Owner && one.Place.Overlaps(other.Place)));
    }
}
