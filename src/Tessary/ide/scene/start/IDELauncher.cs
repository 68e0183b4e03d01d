using Engine;
using Tessary.Core;
using Tessary.Host;
using Tessary.Platforms;
using Tessary.Proxy;

namespace Tessary.Scenes;

/// <summary>Enters the IDE where no learning app does: it sets what that app would set. It outlives the scenes.</summary>
internal sealed partial class IDELauncher(SceneHost scenes, BridgeBase host) : Component
{
    private bool _keepsMode; // a teacher chose it, for every file that is opened in the editor

    /// <summary>The folder of the lessons that ship with the program.</summary>
    public static string SampleLessons => Path.GetFullPath(Path.Combine(ProgramFolders.Assets, "..", "samples", "lessons"));

    /// <summary>The folder of the lessons that the start page shows.</summary>
    public string LessonFolder { get; set; } = SampleLessons;

    /// <summary>What the start page's path box holds at first.</summary>
    public string DefaultSb3Path { get; init; } = "";

    /// <summary>The project to enter with: a file, an https address, or nothing for a new project.</summary>
    public string Sb3Path { get; set; } = "";

    public TessaryMode IDEMode { get; private set; } = TessaryMode.IDELauncher;

    public bool TeacherMode { get; private set; } = true;

    private string ProjectPath => Sb3Path.Trim().Trim('"'); // file managers copy paths in quotes

    public void ShowStartPage() => scenes.Load(nameof(StartScene)).Forget();

    public void OnEnterTeacherMode() => Enter(TessaryMode.IDELauncher, isTeacher: true);

    public void OnEnterChallengeTeacherMode() => Enter(TessaryMode.Challenge, isTeacher: true);

    public void OnEnterStudentMode() => Enter(TessaryMode.IDELauncher, isTeacher: false);

    /// <summary>Opens the project as a student does: saved work on a lesson is that lesson again.</summary>
    public void OnOpen()
    {
        if (IsLessonWork(ProjectPath)) EnterLesson(ProjectPath);
        else OnEnterStudentMode();
    }

    public void OnEnterChallengeStudentMode() => Enter(TessaryMode.Challenge, isTeacher: false);

    public void OnEnterOverseaStudentMode() => EnterOversea(isDebug: false);

    public void OnEnterOverseaStudentDebugMode() => EnterOversea(isDebug: true);

    /// <summary>Plays the project without the editor.</summary>
    public void OnEnterPlayer() => Enter(TessaryMode.IDELauncher, isTeacher: false, nameof(V3Ovured));

    /// <summary>Lets the user choose the project. Cancelling keeps the one that was chosen before.</summary>
    public Task OnChooseFile() => ChooseProject();

    /// <summary>Enters with the chosen project. Without one, it is asked for first.</summary>
    public async Task EnterWithFile(Action enter)
    {
        if (!string.IsNullOrWhiteSpace(Sb3Path) || await ChooseProject()) enter();
    }

    /// <summary>Enters with one of the shipped lessons, which the teacher chooses.</summary>
    public async Task EnterWithSample(Action enter)
    {
        if (await ChooseIn(SampleLessons, Texts.ChooseLesson)) enter();
    }

    /// <summary>Enters a lesson as its student.</summary>
    public void EnterLesson(string file)
    {
        Sb3Path = file;
        if (LessonModeOf(file) == TessaryMode.Oversea) OnEnterOverseaStudentMode();
        else OnEnterChallengeStudentMode();
        _keepsMode = false;
    }

    /// <summary>How a file that is opened in the editor starts: for a student as what it is, for a teacher in the mode as before.</summary>
    public SceneStart StartWith(string file)
    {
        if (_keepsMode) return new(file);
        return new(file, Mode: IsLessonWork(file) ? LessonModeOf(file) : TessaryMode.IDELauncher);
    }

    /// <returns>Empty when the user chose nothing.</returns>
    public async Task<string> OpenFileBrowser(string title, string baseDirectory, params string[] extensions) =>
        await host.OpenFileBrowser(title, baseDirectory, extensions, multiselect: false) is [var path, ..] ? path : "";

    public void InitProxy()
    {
        var data = DataManager.Instance;
        data.dataUser.Restore();
        data.dataIDE.Restore();
        data.dataUser.userId = -1;
        data.dataChapter = new DataChapter
        {
            subjectId = -1, courseId = -1, unitId = -1, chapterId = -1, projectId = -1, classId = -1, correctType = CorrectType.MANUAL,
        };
        IDEProxy.NextChapterListener = null;
        IDEProxy.SaveDraftProxy = null;
        IDEProxy.SaveSnapshotProxy = null;
        IDEProxy.TrackProxy = null;
        IDEProxy.LearningEventProxy = null;
        (IDEProxy.Mode, IDEProxy.IsTeacherMode, IDEProxy.StaticParam) = (IDEMode, TeacherMode, false);
        (IDEProxy.ApiHost, IDEProxy.AssetHost) = (ServiceSettings.Default.ApiHost, ServiceSettings.Default.AssetHost);
        new StandInHost(scenes, this).Install();
    }

    public void InitSb3Path()
    {
        if (ProjectPath.Length > 0) Context.Next = SceneStart.From(ProjectPath);
    }

    private static TessaryMode LessonModeOf(string file) => ShippedLesson.IsCourse(file) ? TessaryMode.Oversea : TessaryMode.Challenge;

    private bool IsLessonWork(string file) => File.Exists(file) && scenes.Find<UserSettings>()?.LessonOf(file) is not null;

    private Task<bool> ChooseProject() => ChooseIn(scenes.Find<UserSettings>()?.ProjectFolder ?? "", Texts.ChooseProjectFile);

    /// <returns>False when the user chose nothing.</returns>
    private async Task<bool> ChooseIn(string folder, Phrase heading)
    {
        // The system's dialog may leave the window usable: a late answer must not end work that has begun meanwhile.
        CancellationToken page = scenes.Find<StartScene>()?.Lifetime ?? CancellationToken.None;
        string title = heading.In(Blockwork.VEStaticData.LocaleLanguage);
        string path = await OpenFileBrowser(title, folder, IDEGUI.LocalProjectFiles.Readable);
        if (path.Length == 0 || page.IsCancellationRequested) return false;
        Sb3Path = path;
        return true;
    }

    private void EnterOversea(bool isDebug)
    {
        IDEProxy.OverseaTeacherDebugMode = isDebug;
        Enter(TessaryMode.Oversea, isTeacher: false);
    }

    private void Enter(TessaryMode mode, bool isTeacher, string scene = nameof(LoadingScene))
    {
        (IDEMode, TeacherMode) = (mode, isTeacher);
        _keepsMode = isTeacher || mode != TessaryMode.IDELauncher;
        Context.Next = new();
        InitProxy();
        InitSb3Path();
        scenes.Load(scene).Forget();
    }
}
