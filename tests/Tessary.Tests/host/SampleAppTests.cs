/*
 * Plays through the sample host from its list of lessons: opening, drafts, passing, handing in and
 * going back. The constructor packs the app into a temporary folder, and Launch starts a program
 * on it and waits for the list. Drafts and handed-in work land in the "user" folder below it, so a
 * second Launch in the same test finds what the first one left. Uploads pass through one shared
 * gate, which some tests block with a task of their own to bring about a late upload. Much happens
 * over several frames, so tests wait with Until for a visible result before they go on.
 */
extern alias Sample;

using System.Reflection;
using Engine;
using Scripts.Application;
using Tessary.Framework;
using Tessary.Host;
using Tessary.Packer;
using Tessary.Platforms;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.Ide;
using Tessary.Tests.Lessons;
using Toolkit;

namespace Tessary.Tests.Hosts;

/// <summary>The app that "--app" starts: the sample host module, packed and loaded as in the program.</summary>
[Collection(EditorCollection.Name)]
public sealed class SampleAppTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so drafts are shared between launches of
    /// one case but not between cases.
    /// </summary>
    private readonly TempFolder _folder = new();

    /// <summary>
    /// Runs before the test body, so the package is in place when Launch points the program at this
    /// folder.
    /// </summary>
    public SampleAppTests()
    {
        var package = new Package();
        package.AddFolder(Path.Combine(ProgramFolders.Assets, "App"));
        package.AddFolder(Path.Combine(AppContext.BaseDirectory, "HostApp"));
        package.AddModule(Path.Combine(AppContext.BaseDirectory, "HostApp.dll"), key: null, AppContext.BaseDirectory);
        package.Add("json/log.json", """{ "targets": [], "rules": [] }"""u8.ToArray()); // the log belongs to all tests
        package.WriteTo(_folder.PathOf("Bundles"), ResourceModule.GetBuildPlatformName(), version: 1);
    }

    public void Dispose()
    {
        // The instance is static and would otherwise carry its chapter into the next test.
        DataManager.Instance.Dispose();
        _folder.Dispose();
    }

    [Theory]
    [InlineData("Three steps")]
    [InlineData("My own project")]
    public void The_draft_is_there_at_the_next_start_and_starting_over_drops_it(string title)
    {
        // The first program is disposed of at the end of this block, so what the second one knows
        // of the draft must come from the folder.
        using (TestProgram program = Launch())
        {
            // Measured before the editor opens, to show below that coming back leaves the list at
            // the same size.
            float listWidth = WidthOnScreen(program, RowOf(title));
            Open(program, title);
            // The new name is the mark by which the draft is told from the untouched project.
            program["Tess"].SetName("Mine");
            program.Flag(); // a run saves the draft
            program.Until(() => Directory.Exists(_folder.PathOf("user", "drafts")));

            program.Bar.BackToMenuBtn();
            program.Until(() => program.Scenes.Find<IDE>() is null && UIRoot.Instance.childCount > 0);
            Assert.Equal(listWidth, WidthOnScreen(program, RowOf(title)), tolerance: 1);
        }

        using TestProgram again = Launch();
        Assert.Equal("Continue", RowOf(title).GetChild<UIButton>("open").title);
        Open(again, title);
        Assert.Equal(title, DataManager.Instance.Chapter.title);
        Assert.Contains("Mine", again.Names);

        // Starting over loads the project without the draft, so the renamed sprite is gone.
        again.Reopen(TessaryProxy.IDEReload);
        Assert.DoesNotContain("Mine", again.Names);
    }

    [Fact]
    public void A_passed_lesson_is_kept_and_leads_to_the_next()
    {
        using TestProgram program = Launch();
        Open(program, "Three steps");
        program.Context.uiManager.Sb3Changed = true;

        // Sent twice on purpose: a repeated pass must not lead to a second box or a second file.
        IDEProxy.SendIDENotification(IDEProxy.IDENotification.ResultPass);
        IDEProxy.SendIDENotification(IDEProxy.IDENotification.ResultPass);
        program.Until(() => UIMsgBox.WindowInstance != null && !TessaryProxy.Sb3Changed);
        program.Wait(1); // the box grows
        IDE passed = program.Scenes.Find<IDE>()!;
        // Keeps reporting the pass at each scene update until the passed lesson's scene is
        // replaced, which covers the time between the click and the next lesson.
        program.Loop.SceneUpdates.Add(() =>
        {
            if (program.Scenes.Find<IDE>() == passed) IDEProxy.SendIDENotification(IDEProxy.IDENotification.ResultPass); // again and again
        });
        program.Reopen(() => program.Click(UIMsgBox.WindowInstance!.okButton!));
        // Gives a late box the time to show up before the check that there is none.
        program.Step(60);

        Assert.Equal("Coins", DataManager.Instance.Chapter.title);
        Assert.Null(UIMsgBox.WindowInstance);
        // The pattern matches names that begin with "1 ", so this counts what was handed in for
        // the first lesson, however often the pass was reported.
        Assert.Single(Directory.GetFiles(_folder.PathOf("user", "handed-in"), "1 *"));
    }

    [Fact]
    public void A_teachers_own_lessons_keep_their_names_and_places()
    {
        // The files are empty because the titles come from the names. Numbers sort by value, 2, 7,
        // 10, where text order would put 10 first, and are cut from the title. "100 steps" keeps
        // its number and follows with "Mine"; "My own project" has no file and comes last.
        string[] files = ["100 steps", "10 Tenth", "2 Coins 捡金币", "Mine", "7 My level"];
        foreach (string file in files) File.WriteAllBytes(_folder.PathOf(file + ".sb3"), []);
        using TestProgram program = Launch(); // which has the texts
        string[] titles = ["Coins", "My level", "Tenth", "100 steps", "Mine", "My own project"];
        Assert.Equal(titles, Sample::Scripts.Hotfix.Lesson.In(_folder.FullName).Select(lesson => lesson.Title));
    }

    [Fact]
    public void A_slow_upload_on_the_way_back_to_the_list_doesnt_end_the_next_lesson()
    {
        using TestProgram program = Launch();
        Open(program, "Coins");
        program.Context.uiManager.Sb3Changed = true;
        // Holds the gate until SetResult, so the upload that leaving the lesson starts has to
        // queue behind it.
        var slow = new TaskCompletionSource<bool>();
        Task<bool> earlier = Uploads.Run(() => slow.Task);

        program.Bar.ClickAllChaptersBtn();
        var pull = TessaryProxy.GetSb3Data(); // takes as long as the host's own
        program.Until(() => pull.IsCompleted);
        // Doesn't wait for the queued upload, so that one is still pending when the next lesson
        // opens.
        IDEProxy.SendNotification("IDE_QUIT_FROM_ERR"); // leaves at once
        program.Until(() => program.Scenes.Find<IDE>() is null && UIRoot.Instance.childCount > 0);
        Open(program, "Rivers");
        IDE lesson = program.Scenes.Find<IDE>()!;

        slow.SetResult(true);
        // The drafts folder shows that the queued upload got its turn too. Only then could its end
        // wrongly close the lesson that is open now.
        program.Until(() => earlier.IsCompleted && Directory.Exists(_folder.PathOf("user", "drafts")));
        program.Wait(1);
        Assert.Same(lesson, program.Scenes.Find<IDE>());
    }

    [Fact]
    public void A_passed_lesson_is_handed_in_though_the_one_before_is_still_on_its_way()
    {
        using TestProgram program = Launch();
        Open(program, "Coins");
        var slow = new TaskCompletionSource<bool>();
        Uploads.Run(() => slow.Task).Forget();
        // Queues behind the blocked upload, so neither lesson is handed in before SetResult.
        Pass();
        IDEProxy.SendNotification("IDE_QUIT_FROM_ERR"); // leaves at once
        program.Until(() => program.Scenes.Find<IDE>() is null && UIRoot.Instance.childCount > 0);
        Open(program, "Rivers");
        Pass();

        slow.SetResult(true);
        // The folder is checked first because GetFiles throws when it doesn't exist.
        program.Until(() => Directory.Exists(_folder.PathOf("user", "handed-in")) && HandedIn().Length == 2);

        string[] HandedIn() => Directory.GetFiles(_folder.PathOf("user", "handed-in"));

        void Pass()
        {
            IDEProxy.SendIDENotification(IDEProxy.IDENotification.ResultPass);
            var pull = TessaryProxy.GetSb3Data(); // takes as long as the host's own
            // The project must have been read before the scene goes, or there would be nothing to
            // hand in.
            program.Until(() => pull.IsCompleted);
        }
    }

    [Fact]
    public void Work_is_kept_in_the_order_in_which_it_comes()
    {
        using TestProgram program = Launch();
        var bridge = new Sample::Scripts.Hotfix.SchoolBridge(new(0, null));
        // Both go to the same file. Were they written side by side, the single byte would likely
        // be done first and then be overwritten by the 20 million.
        Task<bool>[] uploads = [bridge.Keep(new byte[20_000_000], isFinal: false), bridge.Keep([2], isFinal: false)];
        program.Until(() => uploads.All(upload => upload.IsCompletedSuccessfully));
        Assert.Equal([2], File.ReadAllBytes(_folder.PathOf("user", "drafts", "My project.sb3")));
    }

    [Fact]
    public void A_question_about_a_project_that_cant_be_opened_goes_with_its_scene()
    {
        using TestProgram program = Launch();
        Directory.CreateDirectory(_folder.PathOf("user", "drafts"));
        // Three bytes that are no project, put where the draft of "My own project" is looked for,
        // so opening it brings up the question.
        File.WriteAllBytes(_folder.PathOf("user", "drafts", "My project.sb3"), [1, 2, 3]);
        program.Click(RowOf("My own project").GetChild<UIButton>("open"));
        program.Until(() => UIMsgBox.WindowInstance != null);
        AppModule.ChangeSceneAsync(ProgramScenes.AppScene).Coroutine();
        program.Until(() => program.Scenes.Find<IDE>() is null);
        Assert.Null(UIMsgBox.WindowInstance);
    }

    [Fact]
    public void Somebodys_work_is_played_in_the_place_that_the_hosts_page_leaves()
    {
        using TestProgram program = Launch();
        // Nothing is run or changed here, so this visit leaves no drafts folder that would spoil
        // the last check.
        Open(program, "My own project"); // whose place for drafts the host still knows
        program.Bar.BackToMenuBtn();
        program.Until(() => program.Scenes.Find<IDE>() is null && UIRoot.Instance.childCount > 0);
        string work = new Uri(SampleLesson.PathOf("6")).AbsoluteUri;
        TessaryProxy.InitializeIDEData(1, 1, 1, 1, 1, 1, work, false, "", "", "create", "AUTO", 1, 9, "", false, "Mia", null);
        TessaryProxy.SetIDEMode(TessaryProxy.IDEMode.Normal, isTeacherMode: false);
        program.Reopen(() => AppModule.ChangeSceneAsync(nameof(V3Ovured)).Coroutine());
        MornakFacade.Instance.RetrieveView(ViewNavigator.MainView).Object?.RemoveFromStage();
        Assert.Contains("Tess", program.Names);
        Rect stage = program.Context.uiManager.StageViewPanel!.ReadoutPanel.worldBound;
        // One unit is 1/2160 of the root's width, which makes the expected place and width
        // independent of the window's size.
        float unit = program.Root.layout.width / 2160;
        Assert.Equal(269, stage.x / unit, tolerance: 2);
        Assert.Equal(645, stage.width / unit, tolerance: 2);

        program.Flag(); // the host asks for a draft at every run
        var pull = TessaryProxy.GetSb3Data(); // takes as long as a draft
        program.Until(() => pull.IsCompleted);
        program.Wait(1);
        // A run in a lesson from the list does save a draft. Here it must not, or somebody else's
        // work would land among the user's own drafts.
        Assert.False(Directory.Exists(_folder.PathOf("user", "drafts")));
    }

    /// <summary>That of the packed module.</summary>
    private static TaskGate Uploads =>
        (TaskGate)PlatformService.HostBridge!.GetType().GetField("Turn", BindingFlags.NonPublic | BindingFlags.Static)!.GetValue(null)!;

    /// <summary>
    /// Single throws unless exactly one row has the title, so the list must be on screen when this
    /// is called.
    /// </summary>
    private static UIComponent RowOf(string title) =>
        UIRoot.Instance.QueryAll<UIComponent>(className: "lesson").Single(row => row.GetChild<Label>("name").text == title);

    /// <summary>
    /// worldBound is in panel units; the panel's scale turns it into a width that can be compared
    /// even if the scale has changed.
    /// </summary>
    private static float WidthOnScreen(TestProgram program, VisualElement element) => element.worldBound.width * program.Root.panel!.scale;

    private static void Open(TestProgram program, string title) =>
        program.Reopen(() => program.Click(RowOf(title).GetChild<UIButton>("open")));

    /// <summary>
    /// The environment is installed before the scene loads, since the scene needs its folders. The
    /// start page has to be gone before OnEnterApp, and the program is returned once the main view
    /// is current, so callers can click rows at once.
    /// </summary>
    private TestProgram Launch()
    {
        var program = new TestProgram(enter: launcher => launcher.ShowStartPage());
        // Leaves an existing folder as it is, which lets drafts outlast a second launch.
        string userFolder = Directory.CreateDirectory(_folder.PathOf("user")).FullName;
        new AppEnvironment(program.Loop, program.Scenes, program.Audio.Mixer, program.Root, userFolder)
        {
            PackageFolder = _folder.FullName,
        }.Install();
        // The task isn't awaited; the Until below drives the program until loading has taken the
        // start page away.
        _ = program.Scenes.Load(ProgramScenes.AppScene);
        program.Until(() => program.StartPage is null);
        program.Launcher.OnEnterApp();
        program.Until(() => NavigateUICommand.CurrentViewName == ViewNavigator.MainView);
        return program;
    }
}
