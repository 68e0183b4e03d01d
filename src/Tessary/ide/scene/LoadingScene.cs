using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Platforms;
using Tessary.Proxy;

namespace Tessary.Scenes;

/// <summary>Every way into the IDE leads through here: it covers the window until the project is there.</summary>
internal sealed class LoadingScene(BridgeBase host) : Component
{
    public override void Start()
    {
        EngineLog.Info($"Device: {DeviceInfo.DetailInfo}");
        IDEProxy.IdeLoadBeginCallback?.Invoke();
        VEStaticData.LocaleLanguage = IDEProxy.IsOverseaMode || host.GetLanguage() == "en"
            ? Locale.LocaleLanguage.en
            : Locale.LocaleLanguage.zh;
        var document = Scenes!.Find<UIDocumentInstance>()!; // the program adds it before any scene
        document.root.Q<LoadingAnimView>()?.HideMask(); // of a scene that was left before its project was there
        document.root.Add(new LoadingAnimView(LottieContent.Load("Lotties/loading")));
        Scenes.Load(nameof(IDE)).Forget();
    }
}
