/*
 * Plays the native app that embeds the editor, so that tests can drive the program from outside
 * and see what it hands over. Calls go in through TessaryProxy and, from other threads, through
 * Notify and the registered channel. Answers come back through the Bridge, the listeners and the
 * registered commands, which write to Heard, Tracked, Drafts, Homework and Captures. Enter merely
 * starts a lesson, so a test lets frames pass with Open, Await, UntilHeard or Program before it
 * looks at these. The entry points it hooks into are static, so one host has to be disposed before
 * the next is made.
 */
using System.Collections.Concurrent;
using System.IO.Compression;
using Newtonsoft.Json.Linq;
using Scripts.Application;
using Tessary.Framework;
using Tessary.Host;
using Tessary.Platforms;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.Tests.Ide;

namespace Tessary.Tests.Hosts;

/// <summary>A school's app. It talks to the program only through what is public, and notifies it from threads of its own.</summary>
internal sealed class TestHost : INativeHost, IDisposable
{
    private readonly TempFolder _folder = new();
    /// <summary>
    /// Stored by registerNotification. Notify and the submit button need it, and Dispose expects it
    /// to be null again.
    /// </summary>
    private CallbackNotification? _channel;

    public TestHost()
    {
        Program = new TestProgram(enter: launcher => launcher.ShowStartPage());
        Program.Launcher.Destroy(); // it makes way for an app
        // Hooked into the scene updates, so it runs while a test lets frames pass.
        Program.Loop.SceneUpdates.Add(() => MornakFacade.Instance.PostNotifications(64));
        // Each of these names gets a Listener that writes the name to Heard, which is how
        // UntilHeard("IDE_SHOW_TASK") can end.
        foreach (string name in (string[])["IDE_SHOW_TASK", "EVT_IDE_REDO", "IDE_PROJECT_DATA_GET_FAIL", "IDE_QUIT_FROM_ERR"])
            MornakFacade.Instance.RegisterCommand(name, () => new Listener(this));
        CallbackNotification.Init(this);
        PlatformService.HostBridge = new Bridge(this);
        TessaryProxy.SetIDEMode(TessaryProxy.IDEMode.Normal, isTeacherMode: false);
        // The draft proxy gets no bytes itself: it pulls the project, then answers 0 when there
        // was one to keep and 1 when the pull gave null.
        TessaryProxy.RegisterListener(
            ideEnteredListener: FillTopBar, nextChapterListener: _ => Heard.Add("next"),
            saveDraftProxy: async answer => answer(Keep(await TessaryProxy.GetSb3Data()) ? 0 : 1));
    }

    public TestProgram Program { get; }

    /// <summary>What the program has told or handed over, in order.</summary>
    public List<string> Heard { get; } = [];

    public List<(string Name, string Body)> Tracked { get; } = [];

    public byte[]? Draft => Drafts.LastOrDefault();

    /// <summary>
    /// Set by homework alone; a creation that is handed in goes to Drafts.
    /// </summary>
    public byte[]? Homework { get; private set; }

    /// <summary>
    /// Concurrent, so a capture may be delivered on another thread than the one that looks at it.
    /// </summary>
    public ConcurrentQueue<byte[]> Captures { get; } = [];

    public string Language { get; set; } = "en";

    /// <summary>
    /// Makes SaveDraftAsync fall back to its base before anything is counted, kept or told.
    /// </summary>
    public bool RefusesDrafts { get; set; }

    /// <summary>Work arrives when this has ended.</summary>
    public Task Network { get; set; } = Task.CompletedTask;

    /// <summary>The editor waits for that before it opens a lesson.</summary>
    public bool IsReady { get; set; } = true;

    /// <summary>How many drafts have been on their way.</summary>
    public int Uploads { get; private set; }

    /// <summary>All work as it arrived, whichever way: what is handed in is a draft, too.</summary>
    public List<byte[]> Drafts { get; } = [];

    /// <summary>It throws whenever it is told something.</summary>
    public bool FailsAtReports { get; set; }

    /// <summary>What the picker answers; null when the user cancels.</summary>
    public byte[][]? Photos { get; set; }

    /// <summary>Returns at once; the lesson loads as frames pass.</summary>
    public void Enter(string lesson, string? draft = null, string mode = "breakthrough", string scene = nameof(LoadingScene))
    {
        Choose(lesson, draft, mode);
        _ = Program.Scenes.Load(scene);
    }

    /// <summary>
    /// The numbers 3, 2, 1 and 4 come back as courseId, unitId, chapterId and classId in the
    /// course_begin event, and "Walk" in the top bar; tests compare them.
    /// </summary>
    public void Choose(string lesson, string? draft = null, string mode = "breakthrough") =>
        TessaryProxy.InitializeIDEData(9, 3, 2, 1, 8, 4, lesson, false, "Walk", "", mode, "MANUAL", 7, 8, "", true, "Mia", draft);

    public void Open(string lesson, string? draft = null, string mode = "breakthrough") => Program.Reopen(() => Enter(lesson, draft, mode));

    public void Notify(string name, string json = "")
    {
        var thread = new Thread(() => _channel!.CallFuncNotification(name, json));
        thread.UnsafeStart(); // like a thread of another runtime, it inherits nothing from the main thread
        // The call has to be over before the frame below, so that this frame can already act on
        // it. Whatever takes more frames is left to the caller to wait for.
        thread.Join();
        Program.Step();
    }

    public T Await<T>(Task<T> task)
    {
        // Lets frames pass instead of blocking, since the task may need them to end. If it failed,
        // Result throws an AggregateException.
        Program.Until(() => task.IsCompleted);
        return task.Result;
    }

    /// <summary>
    /// Takes the first match out of the list and leaves the rest: with "next" and "draft" in Heard,
    /// waiting for "draft" leaves "next", and a second wait for "draft" needs a new one.
    /// </summary>
    public void UntilHeard(string what) => Program.Until(() => Heard.Remove(what));

    /// <summary>The default project, with Tess at x = 11.</summary>
    public byte[] LessonFile()
    {
        Open("", mode: "create");
        MoveTess(11);
        byte[] file = Await(TessaryProxy.GetSb3Data())!;
        // Later waits must not end with words from this lesson. The program itself stays in it,
        // with Tess at 11.
        Heard.Clear();
        return file;
    }

    /// <summary>
    /// A file URL, with spaces and letters beyond ASCII escaped; whoever needs a path converts it
    /// back through LocalPath.
    /// </summary>
    public string Keep(string name, byte[] file) => new Uri(_folder.Write(name, file)).AbsoluteUri;

    public void MoveTess(int x)
    {
        Program["Tess"].setXY(x, 0, force: true);
        Program.Step();
    }

    /// <summary>Where Tess stands in a project.</summary>
    public static double PlaceIn(JObject project) => (double)project["targets"]!.Single(target => (string?)target["name"] == "Tess")["x"]!;

    /// <inheritdoc cref="PlaceIn(JObject)"/>
    public static double PlaceIn(byte[]? file)
    {
        // A project file is a zip with project.json in it. Null throws here, so the call also
        // checks that a file has arrived.
        using var zip = new ZipArchive(new MemoryStream(file!));
        return PlaceIn(JObject.Parse(new StreamReader(zip.GetEntry("project.json")!.Open()).ReadToEnd()));
    }

    public void Confirm()
    {
        // Gives a dialog that was just asked for three frames to appear; without one the click
        // below throws.
        Program.Step(3);
        Program.Click(Program.Dialog!.ConfirmBtn!);
    }

    public void registerNotification(CallbackNotification? callback) => _channel = callback;

    public void openPhotoBrowser(int maxWidth, int maxHeight, CallbackObject callback) => new Thread(() =>
    {
        // Null answers false with an empty set, not with null; an empty array would answer true
        // with no pictures.
        callback.CallFuncObject(Photos is not null, new Picked(Photos ?? []));
        callback.CallFuncObject(false, null); // too late to count
    }).UnsafeStart();

    public void Dispose()
    {
        DataManager.Instance.Dispose();
        _folder.Dispose();
        Program.Dispose();
        // Disposing must have led to registerNotification(null), or the program would still hold
        // on to a host that is gone.
        Assert.Null(_channel);
    }

    private bool Keep(byte[]? draft)
    {
        if (draft is null) return false;
        Drafts.Add(draft);
        return true;
    }

    private void FillTopBar()
    {
        HostTopBar bar = HostTopBar.Current!;
        bar.UseLessonPreset();
        // Handing in takes the same way as a notification from the app; the channel is looked up
        // at the click, not when the bar is filled.
        bar.SubmitClicked += () => _channel!.CallFuncNotification("save_homework", "PUBLISHED");
    }

    private sealed class Listener(TestHost host) : MornakCommand
    {
        public override void Execute(INotification notification) => host.Heard.Add(notification.Name);
    }

    private sealed record Picked(byte[][] Files) : IPickedPhotos
    {
        public int getPhotoNum() => Files.Length;

        public byte[] getPhotoAt(int index) => Files[index];
    }

    private sealed class Bridge(TestHost host) : BridgeAndroid(host)
    {
        public override string GetLanguage()
        {
            OnLoadChapterComplete();
            return host.Language;
        }

        public override Task<bool> CheckNativeInitFinished() => Task.FromResult(host.IsReady);

        public override void SendDataCollection(string dataType, string dataJson, string extraData)
        {
            // Comes before the entry is added, so a report that fails leaves nothing in Tracked.
            OnLoadChapterComplete();
            host.Tracked.Add((dataType, dataJson));
        }

        public override void OnFirstFrameRendered() => OnLoadChapterComplete();

        /// <summary>
        /// FailsAtReports is looked at here alone; GetLanguage, SendDataCollection and
        /// OnFirstFrameRendered call this to fail along with it.
        /// </summary>
        public override void OnLoadChapterComplete()
        {
            if (host.FailsAtReports) throw new InvalidOperationException("no connection");
        }

        public override void OnSendCapScreen(byte[] jpgBytes) => host.Captures.Enqueue(jpgBytes);

        public override void QuitIDE() => host.Heard.Add("quit");

        public override void SureToJumpChapter() => host.Heard.Add("jump");

        public override Task<(bool ok, string? message)> SaveLightDraftAsync(string projectJson) => Take("light draft");

        public override async Task<(bool ok, string? message)> SaveDraftAsync(byte[] sb3Bytes)
        {
            if (host.RefusesDrafts) return await base.SaveDraftAsync(sb3Bytes);
            // Counted before the wait, so an upload that still hangs on Network is included, while
            // Drafts and Heard follow after it.
            host.Uploads++;
            await host.Network;
            host.Keep(sb3Bytes);
            return await Take("draft");
        }

        public override async Task<(bool ok, string? url)> SaveHomeworkAsync(byte[] sb3Bytes, string submitType, Action<double>? progress)
        {
            await host.Network;
            host.Keep(host.Homework = sb3Bytes);
            return await Take($"homework {submitType}");
        }

        public override async Task<bool> SubmitCreationAsync(byte[] sb3Bytes, string title, byte[] snapshot, string submitType)
        {
            await host.Network;
            host.Keep(sb3Bytes);
            return (await Take($"creation {submitType}")).Item1;
        }

        private Task<(bool, string?)> Take(string what)
        {
            host.Heard.Add(what);
            return Task.FromResult<(bool, string?)>((true, null));
        }
    }
}
