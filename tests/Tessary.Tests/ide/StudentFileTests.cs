/*
 * Follows a lesson from its opening through saving to the next opening, and checks the suggested
 * file name, the mode and the lesson it began with. The link between a saved file and its lesson
 * is kept by UserSettings, through NoteLesson and LessonOf, outside the shown scene, so it has to
 * survive GoBack and Reopen. Tests therefore save with SaveWork, open the file again in some way,
 * and compare IDEProxy.Mode and LocalFiles.Beginning. Each case has a temporary folder of its own
 * with Dog.sb3 in it.
 */
using Engine;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.Games;
using Tessary.Tests.Lessons;

namespace Tessary.Tests.Ide;

/// <summary>A student's work on a lesson is a file of its own, which is known as such.</summary>
[Collection(EditorCollection.Name)]
public sealed class StudentFileTests : IDisposable
{
    private readonly TempFolder _folder = new();

    public StudentFileTests() => _folder.Write("Dog.sb3", new GameFile("garden").Sprite("Dog", "dog").Build());

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData("Dog", "en", "Dog 2.sb3")]
    [InlineData("A First steps 第一课 0add73b0-104a-48ae-a09c-e8465d1c735630002036", "en", "A First steps.sb3")]
    [InlineData("1 Three steps 走三步", "en", "1 Three steps.sb3")]
    [InlineData("1 Three steps 走三步", "zh", "1 走三步.sb3")]
    public void Student_is_offered_a_new_file_and_never_that_of_the_lesson(string lesson, string language, string offered)
    {
        string file = PathOf(lesson + ".sb3");
        // The project is the same in all cases; only the file name differs, as the suggestion is
        // made from it.
        if (lesson != "Dog") File.Copy(PathOf("Dog.sb3"), file);
        using var program = new TestProgram(file, language: language, enter: launcher => launcher.OnEnterOverseaStudentMode());
        program.Scenes.Find<UserSettings>()!.ProjectFolder = _folder.FullName;
        program.Click(program.Bar.LocalSaveBtn);
        // "Dog.sb3" is taken by the lesson, so a number is added. From "1 Three steps 走三步" the
        // name in the page's language is left, "1 走三步.sb3" for zh, and as no such file exists it
        // needs no number.
        Assert.Equal(PathOf(offered), program.Desktop.Suggestion);
    }

    [Fact]
    public void Students_saved_lesson_keeps_its_name_and_starting_over_opens_the_lesson()
    {
        using var program = new TestProgram(PathOf("Dog.sb3"), enter: launcher => launcher.OnEnterOverseaStudentMode());
        double start = program["Dog"].X;
        // Marks the work: 33 is seen after opening the saved file, and the old place after
        // starting over.
        program["Dog"].setXY(33, 0, force: true);
        program.SaveWork(PathOf("work.sb3"));
        program.Reopen(() => program.Drop(PathOf("work.sb3")));
        Assert.Equal((33, PathOf("work.sb3")), (program["Dog"].X, Offered(program)));
        program.Reopen(program.Bar.RedoProcess);
        // Starting over also lets go of work.sb3, so the next save is offered a new name beside
        // the lesson and can't replace the work.
        Assert.Equal((start, PathOf("Dog 2.sb3")), (program["Dog"].X, Offered(program)));

        // What a teacher saves there is a lesson again.
        Enter(program.Launcher.OnEnterChallengeTeacherMode);
        program.Desktop.AsksAboutReplacing = true;
        program.SaveWork(PathOf("work.sb3"));
        Enter(program.Launcher.OnEnterOverseaStudentMode);
        Assert.Equal(PathOf("work 2.sb3"), Offered(program));

        void Enter(Action enter)
        {
            // The path is set after going back and before entering, because the entering method is
            // passed no file and takes the one set in the launcher.
            program.GoBack();
            program.Launcher.Sb3Path = PathOf("work.sb3");
            program.Reopen(enter);
        }
    }

    [Theory]
    [InlineData("2", "Open", TessaryMode.Challenge)]
    [InlineData("2", "Open", TessaryMode.Challenge, true)]
    [InlineData("2", "drop on the start page", TessaryMode.Challenge)]
    [InlineData("Dog", "command line", TessaryMode.Oversea)]
    [InlineData("2", "Open in a project", TessaryMode.Challenge)]
    [InlineData("Dog", "drop on a project", TessaryMode.Oversea)]
    [InlineData("2", "drop on another lesson", TessaryMode.Challenge)]
    [InlineData("2", "Open as a teacher", TessaryMode.IDELauncher)]
    [InlineData("2", "TryCourse", TessaryMode.Oversea)]
    public void Students_saved_lesson_opens_as_that_lesson_except_for_a_teacher(
        string lesson, string way, TessaryMode mode, bool hasProgramMoved = false)
    {
        // The lesson the work must lead back to: the test's own file for "Dog", a sample of the
        // program for a number.
        string work = PathOf("work.sb3"), beginning = lesson == "Dog" ? PathOf("Dog.sb3") : SampleLesson.PathOf(lesson);
        using var program = new TestProgram(enter: launcher => launcher.EnterLesson(beginning));
        program.SaveWork(work);
        program.GoBack();
        // Overwrites the note with a path in a folder that doesn't exist, as if the program had
        // been moved. The lesson must then be found among the samples by its file name.
        if (hasProgramMoved) program.Scenes.Find<UserSettings>()!.NoteLesson(work, PathOf($"old/{Path.GetFileName(beginning)}"));
        // These three lines set what is open when the work arrives; for the other ways it is the
        // start page.
        if (way.EndsWith("project")) program.Reopen(() => program.Click("Create"));
        if (way.EndsWith("another lesson")) program.Reopen(() => program.Launcher.EnterLesson(PathOf("Dog.sb3")));
        if (way.EndsWith("teacher")) program.Reopen(() => program.Click("Teacher"));
        program.Reopen(() =>
        {
            // "Open in" and "Open as" use the button in the bar of an open project. Plain "Open"
            // and "TryCourse" are names of buttons on the start page and fall through to the last
            // branch, so testing for "Open" alone would catch too much.
            if (way.StartsWith("drop")) program.Drop(work);
            else if (way.StartsWith("Open in") || way.StartsWith("Open as")) program.Click(program.Bar.LocalLoadBtn);
            else if (way == "command line") Open($"\"{work}\"");
            else program.Click(way);
        });
        // TryCourse changes the mode to Oversea, but the beginning stays the lesson. For a teacher
        // the same file is a plain project, and there is no button for starting over.
        Assert.Equal((mode, beginning), (IDEProxy.Mode, program.Context.uiManager.LocalFiles.Beginning));
        Assert.Equal(mode != TessaryMode.IDELauncher, program.Root.Q("RedoButton") is not null);

        void Open(string path)
        {
            // The path arrives in quotation marks, and OnOpen has to cope with them.
            program.Launcher.Sb3Path = path;
            program.Launcher.OnOpen();
        }
    }

    [Fact]
    public void Project_that_takes_the_place_of_a_students_lesson_opens_as_a_project()
    {
        string work = PathOf("work.sb3");
        using var program = new TestProgram(enter: launcher => launcher.EnterLesson(SampleLesson.PathOf("2")));
        program.SaveWork(work);
        // Dropping a project ends the lesson, so the next save puts something else into work.sb3
        // and the file must lose its link to the lesson.
        program.Reopen(() => program.Drop(PathOf("Dog.sb3")));
        Assert.Equal(TessaryMode.IDELauncher, IDEProxy.Mode);
        program.Desktop.AsksAboutReplacing = true;
        program.SaveWork(work);
        // Saving can go on after the click, and the file must be complete before it is dropped.
        program.Until(() => program.Context.uiManager.Saving is null);
        program.Reopen(() => program.Drop(work));
        Assert.Equal((TessaryMode.IDELauncher, "Stage Dog"), (IDEProxy.Mode, program.Names));
    }

    [Fact]
    public void Work_that_began_with_a_missing_lesson_is_a_project()
    {
        string work = PathOf("work.sb3");
        using var program = new TestProgram(enter: launcher => launcher.EnterLesson(PathOf("gone.sb3")));
        // The missing file brings up a dialog, and the program doesn't open until it is confirmed.
        program.Click(program.Dialog!.ConfirmBtn!);
        program.Until(() => program.IsOpen);
        program.SaveWork(work);
        program.Reopen(() => program.Drop(work));
        Assert.Equal(TessaryMode.IDELauncher, IDEProxy.Mode);
    }

    [Fact]
    public void Work_stays_the_same_lesson_though_another_window_saves_a_project_to_its_file()
    {
        string work = PathOf("work.sb3"), lesson = SampleLesson.PathOf("2");
        using var program = new TestProgram(enter: launcher => launcher.EnterLesson(lesson));
        program.SaveWork(work);
        program.Reopen(() => program.Drop(work));
        // Removes the note, which is what another window does when it saves a project to this
        // file. The open work still knows its lesson, and saving it must write the note again.
        program.Scenes.Find<UserSettings>()!.NoteLesson(work, null);
        program.Wait(1); // two clicks are no double click
        program.Desktop.AsksAboutReplacing = true;
        program.SaveWork(work);
        program.Until(() => program.Context.uiManager.Saving is null);
        program.Reopen(() => program.Drop(work));
        Assert.Equal((TessaryMode.Challenge, lesson), (IDEProxy.Mode, program.Context.uiManager.LocalFiles.Beginning));
    }

    [Fact]
    public void Students_files_are_known_in_every_window_however_their_path_is_written()
    {
        string store = PathOf("settings.json"), link = PathOf("link");
        // Both share one file but have their own Preferences, and both exist before the note is
        // made. The second must therefore find what the first wrote later, not just what it read
        // at its start.
        UserSettings window = new(new Preferences(store)), settings = new(new Preferences(store));
        window.NoteLesson(PathOf("work.sb3"), PathOf("Dog.sb3"));
        Directory.CreateSymbolicLink(link, _folder.FullName);
        // One file written in three ways: in full, relative to the current folder, and through a
        // symbolic link to its folder.
        string[] paths = [PathOf("work.sb3"), Path.GetRelativePath(".", PathOf("work.sb3")), Path.Combine(link, "work.sb3")];
        Assert.All(paths, path => Assert.Equal(PathOf("Dog.sb3"), settings.LessonOf(path)));
        // The lesson itself is no student's work, even though a note names it.
        Assert.Null(settings.LessonOf(PathOf("Dog.sb3")));
    }

    /// <summary>What the dialog for saving suggests.</summary>
    private static string? Offered(TestProgram program)
    {
        // With no file chosen the dialog is cancelled, so asking for the suggestion saves nothing
        // and changes no link.
        program.Desktop.ChosenFile = null;
        program.Wait(1); // two clicks are no double click
        program.Click(program.Bar.LocalSaveBtn);
        return program.Desktop.Suggestion;
    }

    private string PathOf(string file) => _folder.PathOf(file);
}
