/*
 * Wraps one web view for its whole life: the constructor works out the frame, creates the view,
 * subscribes to it and loads the first page. IsLoaded turns false when LoadURL starts and true
 * when the view reports the page. Hide disposes the view and clears the field, after which LoadURL
 * throws and the other operations do nothing.
 */
using Engine;
using Toolkit;

namespace Tessary.Framework;

/// <summary>Drives the web view of <see cref="AppEnvironment.CreateWebView"/>. Once hidden, it can't be shown again.</summary>
public sealed class MobileEmbeddedBrowser : EmbeddedBrowser
{
    private const int ScrollDelayMs = 50;

    private readonly Rect mFrameRect;
    private IWebView? mWebView; // null once hidden

    public MobileEmbeddedBrowser(string url, VisualElement? image, bool fullScreen, bool fullScreenHvInverse)
    {
        // Computed once and reused by each LoadURL, so a later change of window or image doesn't
        // move the page.
        mFrameRect = fullScreen ? ScreenFrame(fullScreenHvInverse) : FrameOf(image);
        mWebView = AppEnvironment.Current.CreateWebView();
        // Both handlers are attached before the first load, so its events can't be missed.
        mWebView.MessageReceived += RaiseMessage;
        mWebView.PageLoaded += OnLoaded;
        LoadURL(url);
    }

    public override void LoadURL(string url, bool force = false)
    {
        ObjectDisposedException.ThrowIf(mWebView is null, this);
        IsLoaded = false;
        mWebView.Show(url, mFrameRect);
    }

    public override void GoBack() => mWebView?.GoBack();

    public override void GoForward() => mWebView?.GoForward();

    public override void Reload(bool force = false) => mWebView?.Reload();

    public override void CallFunction(string name, Action<string>? CallBack, params object?[] arguments) =>
        mWebView?.Evaluate(name, payload =>
        {
            EngineLog.Info($"payload.data========={payload.Data}resultCode：{payload.ResultCode}");
            if (payload.ResultCode == "0") CallBack?.Invoke(payload.Data);
        });

    public async KxTask ScrollToOrigin()
    {
        await KxTask.Delay(ScrollDelayMs);
        // The browser may have been hidden during the delay, hence the null check after it.
        mWebView?.ScrollTo(0, 0);
    }

    public override void Hide()
    {
        // Makes a second Hide harmless and raises the destroyed event just once.
        if (mWebView is null) return;
        mWebView.Dispose();
        (mWebView, IsLoaded) = (null, false);
        RaiseDestroyed();
    }

    private static Rect ScreenFrame(bool isSwapped)
    {
        IWindow window = AppEnvironment.Current.Loop.Window;
        return isSwapped ? new Rect(0, 0, window.Height, window.Width) : new Rect(0, 0, window.Width, window.Height);
    }

    /// <summary>
    /// Multiplies panel units by the panel's scale to get window pixels: x 100 at scale 1.5 becomes
    /// 150. Without an image or its panel the frame is empty.
    /// </summary>
    private static Rect FrameOf(VisualElement? image) => image is { panel.scale: var scale, worldBound: var place }
        ? new Rect(place.x * scale, place.y * scale, place.width * scale, place.height * scale)
        : default;

    private void OnLoaded()
    {
        IsLoaded = true;
        RaisePageLoaded();
    }
}
