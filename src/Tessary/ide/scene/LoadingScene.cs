using Engine;
using Tessary.Blockwork;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Platforms;
using Tessary.Proxy;
using static Tessary.Core.Locale;

namespace Tessary.Scenes;

/// <summary>Every way into the IDE leads through here: it covers the window until the project is there.</summary>
internal sealed class LoadingScene(BridgeBase host) : Component
{
    private const string LoadingAnimData = "Lotties/loading";

    public override void Start()
    {
        EngineLog.Info($"Device: {DeviceInfo.DetailInfo}");
        IDEProxy.IdeLoadBeginCallback?.Invoke();
        SceneHost scenes = Scenes!; // it was added to them
        ShowCover(scenes, host);
        if (VEStaticData.isDravo)
        {
            InitFullScreenStageParams();
            IDEProxy.SendLearningEventDownloadSb3Finish();
            IDEProxy.IdeLoadingProgressCallback?.Invoke("加载IDE...", 10);
        }
        else
        {
            InitNormalStageParams();
        }
        scenes.Load(nameof(IDE)).Forget();
    }

    public static void InitNormalStageParams() => SkinSizes.Current.UseNormal();

    public static void InitFullScreenStageParams() => SkinSizes.Current.UseFullScreen();

    /// <summary>Chooses the language and covers the window.</summary>
    public static void ShowCover(SceneHost scenes, BridgeBase host)
    {
        ChooseLanguage(scenes, IDEProxy.IsOverseaMode ? "en" : host.GetLanguage());
        var root = UIDocumentInstance.Of(scenes).root;
        root.Q<LoadingAnimView>()?.HideMask(); // of a scene that was left before its project was there
        root.Add(new LoadingAnimView(LottieContent.Load(LoadingAnimData)));
    }

    /// <param name="usual">The code of the language that holds until the user chooses one.</param>
    public static void ChooseLanguage(SceneHost scenes, string usual) =>
        VEStaticData.LocaleLanguage = scenes.Find<UserSettings>()?.Language ?? (usual == "en" ? LocaleLanguage.en : LocaleLanguage.zh);
}
