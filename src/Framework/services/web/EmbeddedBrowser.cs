using System.ComponentModel;
using Engine;
using Toolkit;

namespace Tessary.Framework;

/// <summary>Shows web pages. What a browser can't do, it leaves undone.</summary>
public class EmbeddedBrowser
{
    /// <summary>A message of the page: its path and its arguments.</summary>
    public event Action<string, IReadOnlyDictionary<string, string>>? OnMessageReceived;

    public event Action? OnPageLoaded;

    public event Action? OnBrowserDestroyed;

    public bool IsLoaded { get; protected set; }

    /// <summary>
    /// Shows the page at once. A desktop's browser has a window of its own, so the frame that is asked for has no effect.
    /// </summary>
    public static EmbeddedBrowser Create(string url, VisualElement? image = null, bool fullScreen = true, bool fullScreenHvInverse = false)
    {
        var browser = new SystemBrowser();
        browser.LoadURL(url);
        return browser;
    }

    public virtual void LoadURL(string url, bool force = false) { }

    public virtual void GoBack() { }

    public virtual void GoForward() { }

    public virtual void Reload(bool force = false) { }

    /// <summary>Runs a script in the page and tells its result.</summary>
    public virtual void CallFunction(string name, Action<string>? CallBack, params object?[] arguments) { }

    public virtual void InitDownload(string downloadFolder, Action<string>? downloadHandle) { }

    public virtual void Hide() { }

    protected void RaiseMessage(string path, IReadOnlyDictionary<string, string> arguments) => OnMessageReceived?.Invoke(path, arguments);

    protected void RaisePageLoaded() => OnPageLoaded?.Invoke();

    protected void RaiseDestroyed() => OnBrowserDestroyed?.Invoke();

    /// <summary>The user's own browser. It can be handed a page, and nothing more.</summary>
    private sealed class SystemBrowser : EmbeddedBrowser
    {
        private bool _isHidden;

        public override void LoadURL(string url, bool force = false)
        {
            ObjectDisposedException.ThrowIf(_isHidden, this);
            // The system would start a program for any other kind of address.
            if (!Uri.TryCreate(url, UriKind.Absolute, out Uri? page) || page.Scheme is not ("http" or "https"))
                throw new ArgumentException("Only web pages can be shown.", nameof(url));
            try
            {
                AppEnvironment.Current.OpenUrl(page);
            }
            catch (Win32Exception e)
            {
                EngineLog.Warning($"There is no browser to show {page.Host}: {e.Message}");
            }
        }

        public override void Hide() => _isHidden = true;
    }
}
