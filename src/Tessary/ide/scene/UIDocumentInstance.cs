using Engine;
using Tessary.IDEGUI;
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

    public Panel uiDocument { get; }

    public VisualElement root => uiDocument.root;

    /// <summary>What a scene shows below the interface has changed; null without such a scene.</summary>
    public Func<bool>? HasSceneChanged { get; set; }

    public static UIDocumentInstance Of(SceneHost scenes) =>
        scenes.Find<UIDocumentInstance>() ?? throw new InvalidOperationException("The program adds its interface before any scene.");

    public override void Wake()
    {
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
    }

    private void LayOut()
    {
        RootConfigView.Fit(uiDocument, _loop.Window.Width, _loop.Window.Height);
        uiDocument.Update();
    }

    /// <summary>Not before there is anything to see: the window opens with its first picture.</summary>
    private bool HasChanged() => root.childCount > 0 && (uiDocument.needsRepaint || HasSceneChanged?.Invoke() == true);
}
