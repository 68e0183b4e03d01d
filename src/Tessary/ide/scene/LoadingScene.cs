/*
 * Covers the window, then loads the scene that the editor will run in. Start takes over the mode
 * from Context.Next, calls ShowCover, and either loads the IDE scene directly or lets
 * LoadLessonScene first find out which scene the lesson names. The cover hangs in the interface
 * root, which outlasts scene changes, so it stays up until some scene calls HideCover. Meanwhile
 * the component listens for a host that wants to leave.
 */
using System.Diagnostics;
using Engine;
using Newtonsoft.Json;
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Platforms;
using Tessary.Proxy;
using Tessary.Simulation3D;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.Scenes;

/// <summary>Every way into the IDE leads through here: it covers the window until the project is there.</summary>
internal sealed class LoadingScene(BridgeBase host) : Component
{
    private const string LoadingAnimData = "Lotties/loading";

    /// <summary>
    /// Captured at construction, so OnNotification posts to this context whatever thread raises the
    /// event.
    /// </summary>
    private readonly MainContext _main = MainContext.Current;

    /// <summary>
    /// The event is static and would keep a destroyed scene reachable, so OnDestroy must take the
    /// handler off again.
    /// </summary>
    public override void Wake() => PlatformService.notification += OnNotification;

    public override void Start()
    {
        EngineLog.Info($"Device: {DeviceInfo.DetailInfo}");
        HostReport.Send(() => IDEProxy.IdeLoadBeginCallback?.Invoke());
        SceneHost scenes = AttachedScenes;
        // Without a mode in Context.Next both proxy values stay as they are.
        if (Context.Next.Mode is { } mode) (IDEProxy.Mode, IDEProxy.OverseaTeacherDebugMode) = (mode, false);
        ShowCover(scenes, host);
        if (VEStaticData.isDravo)
        {
            // Not awaited, but the full-screen sizes are already set when this returns, as they
            // come before the first await.
            LoadLessonScene(scenes).Forget();
            return;
        }
        InitNormalStageParams();
        scenes.Load(nameof(IDE)).Forget();
    }

    public override void OnDestroy() => PlatformService.notification -= OnNotification;

    public static void InitNormalStageParams() => SkinSizes.Current.UseNormal();

    public static void InitFullScreenStageParams() => SkinSizes.Current.UseFullScreen();

    /// <summary>Chooses the language and covers the window.</summary>
    public static void ShowCover(SceneHost scenes, BridgeBase host)
    {
        bool isHostsCourse = IDEProxy.IsOverseaMode && scenes.Find<IDELauncher>() is null;
        // An explicit choice wins, then English for the host's course; only when neither applies
        // is the host asked.
        VEStaticData.LocaleLanguage = Context.Next.Language ?? (isHostsCourse ? LocaleLanguage.en : LanguageOf(host));
        HideCover(scenes); // of a scene that was left before its project was there
        UIDocumentInstance.Of(scenes).root.Add(new LoadingAnimView(LottieContent.Load(LoadingAnimData)));
    }

    /// <summary>Together with a question that lies over it.</summary>
    public static void HideCover(SceneHost scenes)
    {
        VisualElement root = UIDocumentInstance.Of(scenes).root;
        ConfirmUtil.CloseAll(root);
        root.Q<LoadingAnimView>()?.HideMask();
    }

    /// <summary>
    /// Only the exact answer "en" gives English; "en-US", "EN" or null gives zh.
    /// </summary>
    public static LocaleLanguage LanguageOf(BridgeBase host)
    {
        LocaleLanguage language = VEStaticData.LocaleLanguage; // stays when the host fails
        HostReport.Send(() => language = host.GetLanguage() == "en" ? LocaleLanguage.en : LocaleLanguage.zh);
        return language;
    }

    /// <summary>There is no project yet, so a host can only want to leave.</summary>
    private void OnNotification(string name, string json) => _main.Post(() =>
    {
        // Checked inside the posted action, because the scene may be destroyed between the posting
        // and the run.
        if (name != Platforms.Events.APP_WANT_LEAVE || IsDestroyed) return;
        try
        {
            bool isBack = AppEventProcessor.Flag(json, "isBack");
            LeaveQuestion.Ask(UIDocumentInstance.Of(AttachedScenes).root, new PlatformService(host), isBack);
        }
        catch (Exception e) when (e is JsonException or FormatException)
        {
            EngineLog.Warning($"{name}: {e.Message}");
        }
    });

    /// <summary>A lesson names the scene that it plays in.</summary>
    private async Task LoadLessonScene(SceneHost scenes)
    {
        InitFullScreenStageParams();
        long startTime = Stopwatch.GetTimestamp();
        // Destroying the scene cancels this wait, so no scene is loaded afterwards, though the
        // search itself runs on.
        string scene = SimulationScene.SceneOf(await FindStageName(scenes).WaitAsync(Lifetime));
        IDEProxy.SendLearningEventDownloadSb3Finish();
        HostReport.Send(() => IDEProxy.IdeLoadingProgressCallback?.Invoke("加载IDE...", 10));
        await scenes.Load(scene);
        if (scene == SimulationScene.DefaultName) return;
        EngineLog.Info($"****Scene load cost time{Stopwatch.GetElapsedTime(startTime).TotalSeconds:0.000}");
    }

    private static async Task<string?> FindStageName(SceneHost scenes)
    {
        // A local path wins over the address; with both empty there is nothing to search and the
        // result is null.
        string path = Context.projectLocalPath, url = DataManager.Instance.dataChapter.chapterUrl;
        bool isLocal = path.Length > 0;
        if (!isLocal && url.Length == 0) return null;
        try
        {
            // GetStageName is synchronous, so it goes to the thread pool to keep the cover's
            // animation moving.
            string? name = await (isLocal ? Task.Run<string?>(() => IDEUtil.GetStageName(path)) : IDEUtil.LoadSB3FileByUrl(url));
            EngineLog.Info($"****Scene:projectLocalPath{path},chapterUrl={url},sceneName={name}ActiveSceneName={scenes.ActiveScene}");
            return name;
        }
        catch (Exception e)
        {
            // The editor meets the same fault when it opens the file, and tells the user.
            EngineLog.Warning($"The scene of {path} is not known: {e.Message}");
            return null;
        }
    }
}
