using Toolkit;

namespace Tessary.Framework;

/// <summary>An element of the app's views.</summary>
public class UIComponent : VisualElement, IDisposable
{
    private UIEventListener? _onClick;

    /// <summary>It has become a child of the <see cref="UIRoot"/>.</summary>
    public UIEventListener onAddedToStage { get; } = new();

    public UIEventListener onRemovedFromStage { get; } = new();

    public UIEventListener onClick => _onClick ??= ListenForClicks();

    public bool isOnStage => parent is UIRoot;

    /// <summary>A wish of the host's; the toolkit batches by itself.</summary>
    public bool batching { get; set; }

    /// <summary>The first element of that name and kind inside, at any depth.</summary>
    /// <exception cref="InvalidOperationException">The view's document has none.</exception>
    public T GetChild<T>(string childName) where T : VisualElement =>
        Q<T>(childName) ?? throw new InvalidOperationException($"{name} has no {typeof(T).Name} named \"{childName}\".");

    /// <summary>Keeps it in the middle of the root; <see cref="VisualElement.translate"/> moves it from there.</summary>
    public void Center()
    {
        style.left = style.top = style.right = style.bottom = null;
        translate = default;
    }

    /// <summary>Takes it off the screen and ends it with everything in it.</summary>
    public void Dispose()
    {
        if (parent is UIRoot root) root.RemoveChild(this);
        else RemoveFromHierarchy();
        foreach (UIComponent part in QueryAll<UIComponent>().Append(this).Distinct()) part.OnDispose();
    }

    protected virtual void OnDispose() { }

    private UIEventListener ListenForClicks()
    {
        var listener = new UIEventListener();
        this.AddManipulator(new ClickManipulator(listener.Call));
        return listener;
    }
}
