using Engine;
using Tessary.Core;
using Tessary.Framework;
using Tessary.Host;
using Tessary.Proxy;
using Tessary.Scenes;

namespace Scripts.Application;

/// <summary>What a host calls: it sets the editor up, enters it, and pulls the child's work. Main thread only.</summary>
public static partial class TessaryProxy
{
    public enum IDEMode
    {
        Normal,
        Challenge,
        Oversea,
        FreeCreation,
        VelderHomework,
        HardwareFreeCreation,
        HardwareQuestion,
        HardwareHomework,
        PythonStage,
    }

    /// <summary>How often a run was started since the last <see cref="IDEReload"/>.</summary>
    public static float ClickStartCount { get => Shared.ClickStartCount; set => Shared.ClickStartCount = value; }

    public static string GetIDEMode => IDEProxy.Mode.ToString();

    public static bool IsChallengeMode => IDEProxy.IsChallengeMode;

    public static bool IsTeacherMode => IDEProxy.IsTeacherMode;

    private static State Shared => ProgramState.Of<State>();

    /// <summary>Says which lesson the next scene opens, and for whom.</summary>
    /// <param name="chapterUrl">The project that the lesson starts with: http, https or file. Empty for the default project.</param>
    /// <param name="chapterMode">"breakthrough" for a lesson; anything else is free work.</param>
    /// <param name="correctType">"MANUAL" when a teacher marks the work, else "AUTO".</param>
    /// <param name="lastCommitHomeworkData">The address of the child's draft, if any. Unless it is a file, https is used.</param>
    public static void InitializeIDEData(
        int subjectId, int courseId, int unitId, int chapterId, int projectId, int classId, string? chapterUrl, bool useKeypad,
        string? title, string? desc, string chapterMode, string correctType, int userId, int age, string? avatar, bool isGirl,
        string? nickName, string? lastCommitHomeworkData)
    {
        DataManager data = DataManager.Instance;
        data.IDEData.Restore();
        IDEProxy.Title = title ?? "";
        Context.Next = new();
        data.Chapter = new DataChapter
        {
            subjectId = subjectId, courseId = courseId, unitId = unitId, chapterId = chapterId, projectId = projectId, classId = classId,
            chapterUrl = chapterUrl ?? "", useKeypad = useKeypad, title = title ?? "", desc = desc ?? "",
            mode = DataChapter.String2ChapterMode(chapterMode), correctType = DataChapter.String2CorrectType(correctType),
            lastSavedUrl = DraftUrl(lastCommitHomeworkData ?? ""),
        };
        data.Materials = new DataMaterials();
        DataUser user = data.User;
        user.userId = userId;
        user.age = age;
        user.avatar = avatar ?? "";
        user.isGirl = isGirl;
        user.nickName = nickName ?? "";
    }

    /// <summary>Replaces all callbacks; <see cref="IDEProxy"/> says what each is for. Notifications go to the facade from now on.</summary>
    public static void RegisterListener(
        Action? ideEnteredListener = null, Action<bool>? nextChapterListener = null, Action<string>? saveSnapshotProxy = null,
        Action<Action<int>>? saveDraftProxy = null, Action<string, string?>? trackProxy = null, Func<float>? getTimeCostProxy = null,
        Action<int, string?>? learningEventProxy = null, Action<int>? handleResult = null, Action? ideLoadBeginCallback = null,
        Action? ideLoadFinishCallback = null, Action<string, int>? ideLoadingProgressCallback = null)
    {
        IDEProxy.IdeEnteredListener = ideEnteredListener;
        IDEProxy.NextChapterListener = nextChapterListener;
        IDEProxy.SaveSnapshotProxy = saveSnapshotProxy;
        IDEProxy.SaveDraftProxy = saveDraftProxy;
        IDEProxy.TrackProxy = trackProxy;
        IDEProxy.GetTimeCostProxy = getTimeCostProxy;
        IDEProxy.LearningEventProxy = learningEventProxy;
        IDEProxy.HandleNotification = handleResult;
        IDEProxy.IdeLoadBeginCallback = ideLoadBeginCallback;
        IDEProxy.IdeLoadFinishCallback = ideLoadFinishCallback;
        IDEProxy.IdeLoadingProgressCallback = ideLoadingProgressCallback;

        IDEProxy.SendNotificationProxy = MornakFacade.Instance.SendNotification;
        IDEProxy.ShowWindowAsyncProxy = (name, args, answer) => AskForEditor(name, args, answer).Forget();
        IDEProxy.ShowToast = ShowToast;
        IDEProxy.IDEClickStartListener = IDEClickStartListener;
    }

    /// <param name="mode">An unknown one leaves the mode as it is.</param>
    public static void SetIDEMode(IDEMode mode, bool isTeacherMode)
    {
        if (Enum.IsDefined(mode)) IDEProxy.Mode = (TessaryMode)mode;
        IDEProxy.IsTeacherMode = isTeacherMode;
    }

    public static void SetHost(string apiHost, string assetHost) => (IDEProxy.ApiHost, IDEProxy.AssetHost) = (apiHost, assetHost);

    /// <summary>Restricts the editor for a lesson, and for those that follow.</summary>
    public static void SetZedavuzVelderInfo(bool noStart, bool staticBlock, bool staticParam, bool noAnswer) =>
        (IDEProxy.NoStart, IDEProxy.StaticBlock, IDEProxy.StaticParam, IDEProxy.NoAnswer) = (noStart, staticBlock, staticParam, noAnswer);

    public static void SetSnapshotUrl(string url) => IDEProxy.SetSnapshotUrl(url);

    /// <summary>Null while no lesson's address is known.</summary>
    public static string? GetProjectUrl() => DataManager.Instance.Chapter.chapterUrl is { Length: > 0 } url ? url : null;

    /// <summary>Starts the lesson over, without asking the child.</summary>
    public static void IDEReload()
    {
        ClickStartCount = 0;
        IDEProxy.Redo?.Invoke();
    }

    public static void IDEClickStartListener() => ClickStartCount++;

    public static void ShowToast(string toast) => MornakFacade.Instance.ShowHint(toast);

    /// <summary>Shows a window of the app, or a message box for the names "#MsgBox" and "#MsgBoxOkCancel".</summary>
    public static void ShowWindow(string veiwName, IReadOnlyList<object?>? args, Action<int>? callback) =>
        ShowWindowAsync(veiwName, args, callback).Forget();

    /// <summary>What the editor asks goes with its scene.</summary>
    private static async Task AskForEditor(string windowName, IReadOnlyList<object?>? args, Action<int> callback)
    {
        using var sceneEnds = SceneHost.Current?.Find<IDE>()?.Lifetime.Register(() => UIMsgBox.WindowInstance?.Hide());
        await ShowWindowAsync(windowName, args, callback);
    }

    private static async Task ShowWindowAsync(string veiwName, IReadOnlyList<object?>? args, Action<int>? callback)
    {
        int result = await (veiwName switch
        {
            "#MsgBox" => UIModule.MsgBox(TextAt(0) ?? "", TextAt(1) ?? ""),
            "#MsgBoxOkCancel" => UIModule.MsgBox(TextAt(0) ?? "", TextAt(1) ?? "", MsgBoxType.OkCancel, TextAt(2) ?? "default"),
            _ => MornakFacade.Instance.ShowWindowAsync(veiwName, args?.ToArray()),
        });
        callback?.Invoke(result);

        string? TextAt(int index) => args?.ElementAtOrDefault(index)?.ToString();
    }

    private static string DraftUrl(string url) => url.Length == 0 || WebRequestUtil.IsFileUrl(url) ? url : DataChapter.SecureUrl(url);

    private sealed class State
    {
        public float ClickStartCount { get; set; }
    }
}
