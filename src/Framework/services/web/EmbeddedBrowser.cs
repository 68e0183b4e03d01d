using Toolkit;

namespace Tessary.Framework;

/// <summary>Shows a web page over the app. An operation that a browser doesn't override does nothing.</summary>
public class EmbeddedBrowser
{
    /// <summary>A message of the page: its path and its arguments.</summary>
    public event Action<string, IReadOnlyDictionary<string, string>>? OnMessageReceived;

    public event Action? OnPageLoaded;

    public event Action? OnBrowserDestroyed;

    public bool IsLoaded { get; protected set; }

    /// <summary>Shows the page at once.</summary>
    /// <param name="image">Its place on the screen frames a page that doesn't fill the screen.</param>
    /// <param name="fullScreenHvInverse">Swaps the screen's width and height.</param>
    public static EmbeddedBrowser Create(
        string url, VisualElement? image = null, bool fullScreen = true, bool fullScreenHvInverse = false) =>
        new MobileEmbeddedBrowser(url, image, fullScreen, fullScreenHvInverse);

    public virtual void LoadURL(string url, bool force = false) { }

    public virtual void GoBack() { }

    public virtual void GoForward() { }

    public virtual void Reload(bool force = false) { }

    /// <summary>Runs the text <paramref name="name"/> as a script in the page; the callback gets its result if it succeeds.</summary>
    public virtual void CallFunction(string name, Action<string>? CallBack, params object?[] arguments) { }

    public virtual void InitDownload(string downloadFolder, Action<string>? downloadHandle) { }

    public virtual void Hide() { }

    protected void RaiseMessage(string path, IReadOnlyDictionary<string, string> arguments) => OnMessageReceived?.Invoke(path, arguments);

    protected void RaisePageLoaded() => OnPageLoaded?.Invoke();

    protected void RaiseDestroyed() => OnBrowserDestroyed?.Invoke();
}
