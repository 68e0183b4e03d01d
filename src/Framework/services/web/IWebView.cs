using Toolkit;

namespace Tessary.Framework;

/// <summary>A control that shows web pages, without a toolbar. Only disposing closes it. It calls back on the main thread.</summary>
public interface IWebView : IDisposable
{
    /// <summary>A message of the page: its path and its arguments.</summary>
    event Action<string, IReadOnlyDictionary<string, string>>? MessageReceived;

    event Action? PageLoaded;

    /// <param name="frame">In the window's pixels.</param>
    void Show(string url, Rect frame);

    /// <summary>Does nothing on the first page.</summary>
    void GoBack();

    /// <summary>Does nothing on the last page.</summary>
    void GoForward();

    void Reload();

    void ScrollTo(int x, int y);

    /// <param name="completed">Gets the script's result and a code, which is "0" for success.</param>
    void Evaluate(string script, Action<(string Data, string ResultCode)> completed);
}
