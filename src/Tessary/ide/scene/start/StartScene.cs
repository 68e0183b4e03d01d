/*
 * Builds the start page when the scene wakes and takes it down when the component is destroyed.
 * Wake sets the static mode and language before it constructs the page, and fills both fields only
 * once the launcher is found.
 */
using Engine;
using Tessary.Blockwork;
using Tessary.IDEGUI;
using Tessary.Platforms;
using Tessary.Proxy;

namespace Tessary.Scenes;

/// <summary>The scene of the stand-alone launcher: it shows the start page.</summary>
internal sealed class StartScene(BridgeBase host) : Component
{
    private UIDocumentInstance? _document;
    private StartPageView? _page;

    public override void Wake()
    {
        SceneHost scenes = AttachedScenes;
        var launcher = scenes.Find<IDELauncher>() ?? throw new InvalidOperationException("The start page needs the launcher.");
        IDEProxy.Mode = TessaryMode.IDELauncher; // the page has the usual skin, whatever was left
        VEStaticData.LocaleLanguage = LoadingScene.LanguageOf(host);
        _document = UIDocumentInstance.Of(scenes);
        _document.root.Insert(0, _page = new StartPageView(launcher));
        _document.uiDocument.FilesDropped += _page.OnFilesDropped;
    }

    public override void OnDestroy()
    {
        // Without a launcher Wake throws before it attaches the handler, so there is nothing to
        // undo.
        if (_document is null || _page is null) return;
        _document.uiDocument.FilesDropped -= _page.OnFilesDropped;
        _page.RemoveFromHierarchy();
        ConfirmUtil.CloseAll(_document.root);
    }
}
