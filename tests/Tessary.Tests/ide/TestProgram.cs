using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.IDEGUI;
using Tessary.Platforms;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.Tests.Hosts;
using Tessary.VM;
using Toolkit;

namespace Tessary.Tests.Ide;

/// <summary>The whole program in a window in memory, used by mouse and keys. Tests with it are in the EditorCollection.</summary>
internal sealed class TestProgram : IDisposable
{
    private readonly TestLoop _loop;
    private readonly List<string> _errors = [];
    private float _flagPlace;

    /// <param name="project">What the program is started with.</param>
    /// <param name="enter">How it is entered; as a student when null.</param>
    public TestProgram(
        string? project = null, int width = 1280, int height = 800, string language = "en", Action<IDELauncher>? enter = null)
    {
        EngineLog.Written += Note;
        _loop = new TestLoop(width, height);
        Desktop = new TestDesktop(language);
        Scenes = new SceneHost(_loop.Loop);
        Scenes.AddLasting(new UIDocumentInstance(_loop.Loop));
        Scenes.AddLasting(new UserSettings());
        ProgramScenes.Register(Scenes, _loop.Loop, _loop.Audio.System, Desktop);
        Launcher = Scenes.AddLasting(new IDELauncher(Scenes, Desktop) { Sb3Path = project ?? "" });
        (enter ?? (launcher => launcher.OnEnterStudentMode()))(Launcher);
        Until(() => IsOpen || Dialog != null || StartPage != null);
    }

    public TestDesktop Desktop { get; }

    public SceneHost Scenes { get; }

    public IDELauncher Launcher { get; }

    /// <summary>An editor or a player shows its project.</summary>
    public bool IsOpen => Scenes.Find<IDE>() is { context.targetManager.Stage: not null } && Cover == null;

    public VisualElement Root => Scenes.Find<UIDocumentInstance>()!.root;

    public StartPageView? StartPage => Root.Q<StartPageView>();

    public TopContainer Bar => Context.uiManager.TopContainer!;

    public TestInput Input => _loop.Input;

    public TestAudio Audio => _loop.Audio;

    public FrameLoop Loop => _loop.Loop;

    public Context Context => Scenes.Find<IDE>()!.context!;

    public TargetManager Targets => Context.targetManager;

    public BlockRunner Runner => Context.blockRunner;

    /// <summary>The names of all targets but the pen layer, from the stage on.</summary>
    public string Names => string.Join(
        ' ', Targets.targets.Where(target => target.drawableType == DRAW_TYPE.RENDER_TARGET).Select(target => target.GetName()));

    /// <summary>Lies over the window until the project is there.</summary>
    public LoadingAnimView? Cover => Root.Q<LoadingAnimView>();

    public ConfirmPanel? Dialog => Root.Q<ConfirmPanel>();

    public RenderedTarget this[string sprite] => Targets.GetTargetByName(sprite)!;

    public void Step(int frames = 1) => _loop.Step(frames);

    /// <summary>Lets frames pass while other threads work.</summary>
    /// <param name="frames">Pass afterwards, so that the screen is laid out.</param>
    public void Until(Func<bool> condition, int frames = 3, [CallerArgumentExpression(nameof(condition))] string awaited = "")
    {
        Patience.Until(condition, () => Step(), awaited);
        Step(frames);
    }

    public void Click(VisualElement element)
    {
        Vector2 place = element.worldBound.center * Scenes.Find<UIDocumentInstance>()!.uiDocument.scale;
        Input.Click(place.X, place.Y);
        Step(3);
    }

    /// <summary>Does something that starts the scene anew, and waits for the next one to show its project.</summary>
    public void Reopen(Action action)
    {
        IDE? before = Scenes.Find<IDE>();
        action();
        Until(() => IsOpen && Scenes.Find<IDE>() != before);
    }

    /// <summary>Clicks the element of this name, wherever it is.</summary>
    public void Click(string name) => Click(Root.Required(name));

    /// <summary>The text of the question or the good news that is on the screen.</summary>
    public string? Message => Dialog?.MessageText.text ?? Root.Q<Toast>()?.Text.text;

    /// <summary>Lets time pass in one long frame.</summary>
    public void Wait(double seconds)
    {
        _loop.Clock.Advance(seconds);
        Step(3);
    }

    public void Flag()
    {
        _flagPlace = 10 - _flagPlace; // at the same place, two would be a double click
        Vector2 place = Context.uiManager.StageViewPanel!.StartBtn.worldBound.center * Scenes.Find<UIDocumentInstance>()!.uiDocument.scale;
        Input.Click(place.X + _flagPlace, place.Y);
        Step(3);
    }

    /// <summary>The user saves to a file on this computer, whatever the dialog suggests.</summary>
    public void SaveWork(string path)
    {
        Desktop.ChosenFile = path;
        Click(Bar.LocalSaveBtn);
        Until(() => Message != null && Context.uiManager.Saving is null); // a busy machine says first that it is still saving
    }

    /// <summary>To the start page, without saving.</summary>
    public void GoBack()
    {
        Click(Bar.BackBtn);
        Click(Dialog!.ConfirmBtn!);
        Until(() => StartPage != null);
    }

    public void Resize(int width, int height) => _loop.Window.Resize(width, height);

    /// <summary>The user closes the window.</summary>
    public void Close() => _loop.Window.Events.AddCloseRequest();

    public void Drop(string path) => _loop.Window.Events.AddFiles([path]);

    /// <summary>The user turns to another window.</summary>
    public void Leave() => _loop.Window.Events.AddFocusChange(false);

    public Texture ReadPicture() => _loop.ReadPicture();

    public void Return() => _loop.Window.Events.AddFocusChange(true);

    public void Save(string file) => File.WriteAllBytes(file, ImageCodec.EncodePng(_loop.ReadPicture()));

    /// <summary>The errors that were logged so far, for a test that expects some.</summary>
    public string[] TakeErrors()
    {
        string[] errors = [.. _errors];
        _errors.Clear();
        return errors;
    }

    /// <summary>Ends the program, which has to leave a clean log.</summary>
    public void Dispose()
    {
        Scenes.Dispose();
        _loop.Dispose();
        ProxyState.PutBack();
        EngineLog.Written -= Note;
        Assert.True(_errors.Count == 0, string.Join('\n', _errors));
    }

    private void Note(LogKind kind, string message, string? trace)
    {
        // A file that can't be opened, or a script that calls itself without end, is no fault of the program.
        bool isUsersFault = message.StartsWith("LoadProject from") || message.Contains("The script calls itself too");
        if (kind == LogKind.Error && !isUsersFault) _errors.Add(message + trace);
    }

    /// <summary>A desktop whose user answers the file dialog at once.</summary>
    internal sealed class TestDesktop(string language) : BridgeDesktop
    {
        /// <summary>Null while the user cancels.</summary>
        public string? ChosenFile { get; set; }

        /// <summary>Set for a user who leaves the dialog open.</summary>
        public Task<IReadOnlyList<string>?>? OpenDialog { get; set; }

        /// <summary>Answers whatever work is handed in; it is told what kind of work that is.</summary>
        public Func<string, Task<bool>> Receive { get; set; } = _ => Task.FromResult(false);

        /// <summary>The picture of the last creation.</summary>
        public byte[]? Snapshot { get; private set; }

        public UploadHomeworkData? Upload { get; private set; }

        public byte[]? Draft { get; private set; }

        public List<float> FrameRates { get; } = [];

        public bool Mobile { get; set; }

        public override bool IsMobile => Mobile;

        internal override Locale.LocaleLanguage SystemLanguage => Enum.Parse<Locale.LocaleLanguage>(language);

        public override void SendFPS(float fps) => FrameRates.Add(fps);

        public override async Task<(bool ok, string? message)> SaveDraftAsync(byte[] sb3Bytes)
        {
            Draft = sb3Bytes;
            return (await Receive("draft"), null);
        }

        public override async Task<(bool ok, string? url)> SaveHomeworkAsync(
            byte[] sb3Bytes, string submitType, Action<double>? progress) =>
            (await Receive("homework " + submitType), null);

        public override Task<bool> SubmitCreationAsync(byte[] sb3Bytes, string title, byte[] snapshot, string submitType)
        {
            Snapshot = snapshot;
            return Receive($"creation {submitType} {title}");
        }

        public override async Task<(bool ok, string? url)> UploadHomeworkAsync(UploadHomeworkData data, Action<double>? progressCallback)
        {
            Upload = data;
            progressCallback?.Invoke(0.5);
            return (await Receive("upload"), null);
        }

        public override async Task<IReadOnlyList<(Texture texture, string md5)>?> GetImageFromDiskAsync(int maxWidth, int maxHeight) =>
            await OpenFileBrowser("", "", [], multiselect: true) is { } paths
                ? await PlatformUtils.LoadTexturesAsync(maxWidth, maxHeight, paths)
                : null;

        /// <summary>What the last dialog for saving offered.</summary>
        public string? Suggestion { get; private set; }

        public bool AsksAboutReplacing { get; set; }

        public override Task<IReadOnlyList<string>?> OpenFileBrowser(
            string title, string baseDirectory, IReadOnlyList<string> extensions, bool multiselect) =>
            OpenDialog ?? Task.FromResult<IReadOnlyList<string>?>(ChosenFile is null ? null : [ChosenFile]);

        public override Task<IReadOnlyList<string>?> SaveFileBrowser(
            string title, string baseDirectory, IReadOnlyList<string> extensions, bool multiselect)
        {
            ReplaceablePath = AsksAboutReplacing ? ChosenFile : null;
            return OpenFileBrowser(title, Suggestion = baseDirectory, extensions, multiselect);
        }
    }
}
