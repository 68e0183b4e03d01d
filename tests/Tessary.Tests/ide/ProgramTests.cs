/*
 * Runs the whole program in a TestProgram and checks how projects get in and out of it: at the
 * start, by a dropped file, as a downloaded lesson, and through the proxies that a host calls. A
 * test triggers something and then steps frames with Step, Until or Reopen until the project, a
 * dialog or an answer is there, because such work can take several frames. The constructor writes
 * the project files that the tests pass by path. Further tests cover the state of keys and the
 * release of what a left project or scene held.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Runtime.CompilerServices;
using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.Games;

namespace Tessary.Tests.Ide;

/// <summary>
/// IDEProxy, DataManager.Instance and EngineLog hold static state. xUnit runs the classes of one
/// collection one after another, so members of EditorCollection do not change it under each other.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class ProgramTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so each case works in a folder of its own.
    /// </summary>
    private readonly TempFolder _folder = new();

    public ProgramTests()
    {
        // Plain text under a project name: it can be read but is no project. That is a different
        // failure from missing.sb3, which is not written here and so can't be read.
        File.WriteAllText(PathOf("damaged.sb3"), "Hello");
        foreach (string name in (string[])["Dog", "Fox"])
        {
            // The script moves the sprite right by 1 without end, so a growing x shows that the
            // project runs.
            File.WriteAllBytes(PathOf(name + ".sb3"), new GameFile("garden").Sprite(name, name.ToLowerInvariant())
                .Scripts(name, "flag forever { changex(1) }").Build());
        }
    }

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData(null, "en", "Stage Tess", null)]
    [InlineData("Dog.sb3", "en", "Stage Dog", null)]
    [InlineData("damaged.sb3", "en", "Stage Tess", "The project could not be opened.\nThis file is not a project.")]
    [InlineData("damaged.sb3", "zh", "Stage Tess", "加载编程文件失败...\n这个文件不是作品文件。")]
    [InlineData("missing.sb3", "en", "Stage Tess", "The project could not be opened.\nThe project file can't be read.")]
    public void Program_starts_with(string? file, string language, string targets, string? problem)
    {
        using var program = new TestProgram(file is null ? null : PathOf(file), language: language);
        // Without a dialog the right side is null, so a null problem also demands that no dialog
        // came up.
        Assert.Equal(problem, program.Dialog?.MessageText.text);
        if (program.Dialog is { } notice) program.Click(notice.ConfirmBtn!);
        // After a failure the notice is confirmed first; the program then goes on with Stage Tess,
        // the same project as when no file is given.
        program.Until(() => program.IsOpen);
        Assert.Equal(targets, program.Names);
    }

    [Fact]
    public void Dropped_file_takes_the_place_of_the_open_project_only_when_it_is_whole()
    {
        using var program = new TestProgram(PathOf("Dog.sb3"), enter: launcher => launcher.OnEnterPlayer());
        program.Flag();
        program.Drop(PathOf("damaged.sb3"));
        program.Until(() => program.Dialog != null);
        // Read once the dialog is up, so the ten steps show the old project running behind it.
        double x = program["Dog"].X;
        program.Step(10);
        Assert.True(program["Dog"].X > x); // it still plays

        // Confirming this dialog leads to a choice of file, so the answer has to be set before the
        // click.
        program.Desktop.ChosenFile = PathOf("Fox.sb3");
        program.Reopen(() => program.Click(program.Dialog!.ConfirmBtn!));
        Assert.Equal("Stage Fox", program.Names);
        // The new project does not inherit the run of the old one; it waits for its own flag.
        Assert.False(program.Runner.IsRunning);
        Assert.Null(program.Dialog);
        program.Flag();
        program.Step(10);
        Assert.True(program["Fox"].X > 0);
    }

    [Fact]
    public void Work_that_was_changed_is_given_up_only_when_the_user_says_so()
    {
        using var program = new TestProgram(PathOf("Dog.sb3"));
        var screen = program.Context.uiManager;
        (screen.IsEditing, screen.Sb3Changed) = (true, true);
        program.Drop(PathOf("Fox.sb3"));
        program.Step(3);
        Assert.Equal("The work is not saved. Open another project anyway?", program.Dialog!.MessageText.text);
        program.Click(program.Dialog.CancelBtn!);
        // Twenty steps leave time for an opening that ignored the refusal to show itself.
        program.Step(20);
        Assert.Equal("Stage Dog", program.Names);
        // The refusal is not remembered: dropping the same file asks again.
        program.Drop(PathOf("Fox.sb3"));
        program.Step(3);
        program.Reopen(() => program.Click(program.Dialog!.ConfirmBtn!));
        Assert.Equal("Stage Fox", program.Names);
        // Read through Context again, because screen was taken before the other project opened.
        Assert.False(program.Context.uiManager.Sb3Changed);

        program.Context.uiManager.Sb3Changed = true;
        program.Close();
        program.Step(3);
        Assert.Equal("The work is not saved, do you want to continue to exit?", program.Dialog!.MessageText.text);
    }

    [Theory]
    [InlineData(true, "Stage Dog")]
    [InlineData(false, "Stage Tess")]
    public void Lesson_that_arrives_damaged_is_fetched_anew_if_the_user_likes(bool again, string targets)
    {
        using var program = new TestProgram();
        // The first request gets the damaged file and the second gets Dog, so Stage Dog can only
        // appear after a second download.
        using var server = new WebServer(new(File.ReadAllBytes(PathOf("damaged.sb3"))), new(File.ReadAllBytes(PathOf("Dog.sb3"))));
        var chapter = DataManager.Instance.dataChapter;
        chapter.chapterUrl = server.Url + "lesson.sb3";
        program.Scenes.Load(nameof(LoadingScene)).Forget();
        program.Until(() => program.Dialog != null);
        Assert.Equal("The project could not be opened.\nThis file is not a project. Load it again?", program.Dialog!.MessageText.text);
        program.Click(again ? program.Dialog.ConfirmBtn! : program.Dialog.CancelBtn!);
        // Confirming leads to the opened lesson and cancelling to the start page, so the wait
        // accepts either. From the start page it takes a click on Create to get a project.
        program.Until(() => program.IsOpen || program.StartPage != null);
        if (!again) program.Reopen(() => program.Click(program.StartPage!.Q("Create")!));
        Assert.Equal(targets, program.Names);
        Assert.Equal(again ? chapter.chapterUrl : "", IDEProxy._sb3Url);

        program.Reopen(() => program.Drop(PathOf("Fox.sb3")));
        Assert.Equal("Stage Fox", program.Names);
        Assert.Equal("", IDEProxy._sb3Url); // the host must not take it for the lesson
    }

    [Fact]
    public void Scene_can_be_left_while_it_waits_for_its_lesson()
    {
        using var program = new TestProgram();
        // Takes connections but sends no reply, so the download hangs until the test ends it. Port
        // 0 lets the system choose a free port, which LocalEndpoint gives after Start.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        var chapter = DataManager.Instance.dataChapter;
        chapter.chapterUrl = $"http://{silent.LocalEndpoint}/lesson.sb3";
        program.Scenes.Load(nameof(LoadingScene)).Forget();
        // Goes on only when the request has reached the listener, so the scene is truly waiting
        // for its download.
        program.Until(silent.Pending);
        using var connection = silent.AcceptTcpClient();
        program.Step(20);
        program.Drop(PathOf("Fox.sb3"));
        program.Step(20);
        Assert.Equal("", program.Names); // only one project is opened at a time
        Assert.All(PullProject(program), Assert.Null); // the host must not take nothing for the child's work

        chapter.chapterUrl = "";
        // Loads the scene again while the first download still hangs; the new one has to open its
        // project without waiting for the old.
        program.Scenes.Load(nameof(LoadingScene)).Forget();
        program.Until(() => program.IsOpen && program.Names == "Stage Tess");
        bool hasFailed = false;
        // The event is static and would keep the handler after the test, so it is removed in a
        // finally block, even if the wait throws.
        EngineLog.Written += NoteFailure;
        silent.Stop(); // before the connection ends: a second attempt would wait again
        connection.Close();
        try
        {
            program.Until(() => hasFailed, frames: 5); // the abandoned download must not log an error after that
        }
        finally
        {
            EngineLog.Written -= NoteFailure;
        }
        // The failure belongs to the scene that was left: it may reach the log, but not the user.
        Assert.Null(program.Dialog);

        // Only the message about this download counts, and |= keeps a hit whatever is logged
        // afterwards.
        void NoteFailure(LogKind kind, string message, string? trace) => hasFailed |= message.Contains("/lesson.sb3 fail with retry count");
    }

    [Fact]
    public void Host_gets_the_open_project()
    {
        using var program = new TestProgram(PathOf("Dog.sb3"));
        // Index 0 holds the stage, so the sprite is at index 1.
        Assert.All(PullProject(program), document => Assert.Equal("Dog", (string?)JObject.Parse(document!)["targets"]![1]!["name"]));
    }

    /// <summary>The documents that the host gets in its three ways.</summary>
    private static string?[] PullProject(TestProgram program)
    {
        // Answers come through callbacks, perhaps frames later, so each request waits for its own
        // before the next starts. That fixes the order: bare JSON, project archive, snapshot
        // archive. A null answer counts too, which lets a caller check for it.
        var answers = new List<string?>();
        IDEProxy.GetSb3JsonProxy!(answers.Add);
        program.Until(() => answers.Count == 1);
        IDEProxy.GetSb3DataProxy!(file => answers.Add(ReadDocument(file)));
        program.Until(() => answers.Count == 2);
        IDEProxy.GetSnapshotZipDataProxy!(file => answers.Add(ReadDocument(file)));
        program.Until(() => answers.Count == 3);
        return [.. answers];
    }

    private static string? ReadDocument(byte[]? file)
    {
        if (file is null) return null;
        using var zip = new ZipArchive(new MemoryStream(file));
        // An archive without project.json makes this throw, so the test fails instead of taking it
        // for a null answer.
        using var reader = new StreamReader(zip.GetEntry("project.json")!.Open());
        return reader.ReadToEnd();
    }

    [Fact]
    public void Host_hears_of_every_run()
    {
        using var program = new TestProgram(PathOf("Dog.sb3"));
        // Both proxies write to one list, so the assertion also covers their order: project_stop
        // has to come before StopRunning.
        var heard = new List<string>();
        IDEProxy.HandleNotification = number => heard.Add(((IDEProxy.IDENotification)number).ToString());
        IDEProxy.TrackProxy = (name, _) => heard.Add(name);
        program.Flag();
        program.Step(3);
        // Pressed during a run, the flag ends it. The proxies are cleared afterwards because they
        // are static and would go on calling into this test.
        program.Flag();
        (IDEProxy.HandleNotification, IDEProxy.TrackProxy) = (null, null);
        Assert.Equal(["StartRunning", "project_stop", "StopRunning"], heard);
    }

    /// <summary>What scripts know of a key after each step.</summary>
    [Theory]
    [InlineData("down up", "10")]
    [InlineData("down write up read", "1100")] // released in an answer box: it must not stay down for the game
    [InlineData("write down read up", "0010")]
    [InlineData("down leave", "10")]
    public void Game_hears_of_keys(string steps, string held)
    {
        using var program = new TestProgram(PathOf("Dog.sb3"));
        // Handed straight to the focus and blur hooks, so no answer box has to be opened.
        var field = new Toolkit.VisualElement();
        string heard = "";
        foreach (string step in steps.Split(' '))
        {
            switch (step)
            {
                case "down": program.Input.KeyDown(Key.Right); break;
                case "up": program.Input.KeyUp(Key.Right); break;
                case "write": VEStaticData.OnInputFocus(field); break;
                case "read": VEStaticData.OnInputBlur(field); break;
                case "leave": program.Leave(); break;
            }
            program.Step(2);
            // Adds one digit per step. In "write down read up" the key goes down while the box has
            // the focus and counts only after read, being still held: 0, 0, 1, 0. In "down leave"
            // it ends at 0 without a KeyUp, because leaving the program releases it.
            heard += program.Runner.KeyBoard.KeyIsDown("right arrow") ? '1' : '0';
        }
        Assert.Equal(held, heard);
    }

    /// <summary>Pictures of costumes are large; a school day sees many projects.</summary>
    [Theory]
    [InlineData("costume")]
    [InlineData("scene")]
    public void What_was_left_is_forgotten(string what)
    {
        using var program = new TestProgram(PathOf("Dog.sb3"));
        program.Flag();
        program.Step(10);
        var left = what == "scene" ? LeaveScene(program) : LeaveProject(program);
        // One collection may come too early, while recent frames still refer to the object. Each
        // round therefore steps and collects again, and the loop ends once the object is gone.
        for (int i = 0; i < 10 && left.IsAlive; i++)
        {
            program.Input.MoveTo(i, i); // the last place of the pointer is remembered with what was there
            program.Step(2);
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        Assert.False(left.IsAlive);
        // Runs the current project afterwards, to show that nothing it needs went with the old
        // one.
        program.Flag();
        program.Step(5);
        Assert.True(program.Runner.IsRunning);
    }

    [MethodImpl(MethodImplOptions.NoInlining)] // else the caller's frame keeps what is to go
    private WeakReference LeaveProject(TestProgram program)
    {
        // A weak reference lets the caller watch the asset without keeping it alive.
        var costume = new WeakReference(program["Dog"].getCurrentCostume().asset!.assetObj);
        // Stops the run that the caller started. Clearing Sb3Changed next keeps the drop from
        // raising the question about unsaved work, which nothing here would answer.
        program.Flag();
        program.Context.uiManager.Sb3Changed = false;
        program.Reopen(() => program.Drop(PathOf("Fox.sb3")));
        Assert.Equal("Stage Fox", program.Names);
        return costume;
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference LeaveScene(TestProgram program)
    {
        var context = new WeakReference(program.Context);
        program.Scenes.Load(nameof(LoadingScene)).Forget();
        // Waits for a context other than the old one, so the scene that is being left can't
        // satisfy it. The lambda captures only the weak reference; a captured context would be
        // kept alive by the closure.
        program.Until(() => program.Scenes.Find<IDE>() is { context: { } opened } && opened != context.Target
            && program.Names == "Stage Tess");
        return context;
    }

    private string PathOf(string file) => _folder.PathOf(file);
}
