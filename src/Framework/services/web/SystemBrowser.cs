using Toolkit;

namespace Tessary.Framework;

/// <summary>The user's own browser. It has a window of its own, and can be handed a page but not be steered or asked.</summary>
internal sealed class SystemBrowser : IWebView
{
    public event Action<string, IReadOnlyDictionary<string, string>>? MessageReceived { add { } remove { } }

    public event Action? PageLoaded { add { } remove { } }

    public void Show(string url, Rect frame) => AppEnvironment.Current.ShowWebPage(url);

    public void GoBack() { }

    public void GoForward() { }

    public void Reload() { }

    public void ScrollTo(int x, int y) { }

    public void Evaluate(string script, Action<(string Data, string ResultCode)> completed) =>
        completed(("The system's browser runs no scripts for the app.", "1"));

    public void Dispose() { }
}
