using Engine;
using Tessary.IDEGUI;
using Tessary.Proxy;

namespace Tessary.Scenes;

/// <summary>Every way into the IDE leads through here: it covers the window until the project is there.</summary>
internal sealed class LoadingScene : Component
{
    public override void Start()
    {
        IDEProxy.IdeLoadBeginCallback?.Invoke();
        var document = Scenes!.Find<UIDocumentInstance>()!; // the program adds it before any scene
        document.root.Add(new LoadingAnimView());
        Scenes.Load(nameof(IDE)).Forget();
    }
}
