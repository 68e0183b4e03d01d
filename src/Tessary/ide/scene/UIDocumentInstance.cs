using Engine;
using Tessary.Core;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Scenes;

/// <summary>The one interface of the program. It stays when scenes change; each builds its screen inside.</summary>
internal sealed class UIDocumentInstance : Component
{
    private readonly FrameLoop _loop;

    public UIDocumentInstance(FrameLoop loop)
    {
        _loop = loop;
        uiDocument = new Panel(loop.Clock, loop.Window.Width, loop.Window.Height) { window = loop.Window };
    }

    /// <summary>Null before the program has added it, and once it is destroyed.</summary>
    public static UIDocumentInstance? Instance => ProgramState.Of<State>().Instance;

    public Panel uiDocument { get; }

    public VisualElement root => uiDocument.root;

    /// <summary>What a scene shows below the interface has changed; null without such a scene.</summary>
    public Func<bool>? HasSceneChanged { get; set; }

    public static UIDocumentInstance Of(SceneHost scenes) =>
        scenes.Find<UIDocumentInstance>() ?? throw new InvalidOperationException("The program adds its interface before any scene.");

    /// <summary>Documents and style sheets are loaded again on their next use.</summary>
    public static void ReleaseUiAssets() => AssetRegistry.Clear();

    public override void Wake()
    {
        ProgramState.Of<State>().Instance = this;
        _loop.InputReceiver = uiDocument;
        _loop.Layout.Add(LayOut);
        _loop.InterfaceDrawing.Add(uiDocument.Draw);
        _loop.HasChanged = HasChanged;
    }

    public override void OnDestroy()
    {
        _loop.InputReceiver = null;
        _loop.Layout.Remove(LayOut);
        _loop.InterfaceDrawing.Remove(uiDocument.Draw);
        _loop.HasChanged = null;
        ProgramState.Of<State>().Instance = null;
        ReleaseUiAssets();
    }

    private void LayOut()
    {
        RootConfigView.Fit(uiDocument, _loop.Window.Width, _loop.Window.Height);
        uiDocument.Update();
    }

    /// <summary>Not before there is anything to see: the window opens with its first picture.</summary>
    private bool HasChanged() => root.childCount > 0 && (uiDocument.needsRepaint || HasSceneChanged?.Invoke() == true);

    private sealed class State
    {
        public UIDocumentInstance? Instance { get; set; }
    }
}
