/*
 * Checks how pages are shown and how pictures are shared when the host app supplies the native
 * side or leaves it out. Without a web view factory, EmbeddedBrowser passes a page to the user's
 * browser, which TestApp records in OpenedPages; with one, it drives the nested WebView.
 * WeChatController forwards to the nested Messenger, provided that it was set before Init was
 * called. Both nested classes record what reaches them, and the tests compare those records.
 */
using Engine;
using Toolkit;

namespace Tessary.Framework.Tests;

public sealed class WebTests : IDisposable
{
    private readonly TestApp _app = new();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Only_web_pages_are_handed_to_the_users_browser()
    {
        // The second address is dropped without an exception because it is no web page, so the
        // list below holds just the first.
        EmbeddedBrowser.Create("https://school.example/help").LoadURL("file:///bin/sh");

        Assert.Equal([new Uri("https://school.example/help")], _app.OpenedPages);
    }

    /// <summary>
    /// Full screen gives the frame 1280x800, and swapping exchanges the two sides. Without full
    /// screen the frame keeps its zero size.
    /// </summary>
    [Theory]
    [InlineData(true, false, 1280, 800)]
    [InlineData(true, true, 800, 1280)]
    [InlineData(false, false, 0, 0)]
    public void A_hosts_web_view_is_framed_asked_and_ended(bool fullScreen, bool isSwapped, int width, int height)
    {
        var view = new WebView();
        // The factory returns the one view that the test holds, so its frame and disposal can be
        // read afterwards; it must be set before Create looks for it.
        AppEnvironment.Current.CreateWebView = () => view;
        var results = new List<string>();

        EmbeddedBrowser browser = EmbeddedBrowser.Create("page", null, fullScreen, isSwapped);
        browser.OnMessageReceived += (path, _) => results.Add(path);
        browser.CallFunction("0", results.Add);
        // The view answers with the script as result code, so "0" delivers its data to the
        // callback while "1" counts as failed and delivers nothing.
        browser.CallFunction("1", results.Add);
        view.Send("done");
        browser.Hide();
        // Hide has disposed of the view, so this call is ignored and adds no second "ran 0";
        // LoadURL below throws instead.
        browser.CallFunction("0", results.Add);

        Assert.Equal((new Rect(0, 0, width, height), true), (view.Frame, view.IsDisposed));
        Assert.Equal(["ran 0", "done"], results);
        Assert.Throws<ObjectDisposedException>(() => browser.LoadURL("page"));
    }

    [Fact]
    public void Nothing_is_shared_without_a_native_app_or_before_it_is_initialised()
    {
        var native = new Messenger();
        WeChatController.Init("first", "");
        // The first Init ran while there was no native app, so setting one now is not enough: the
        // share is dropped and the app counts as not installed until Init is called again.
        WeChatController.NativeApp = native;
        WeChatController.ShareImageToWX(1, new Texture(5, 5));
        Assert.False(WeChatController.IsWechatInstalled());

        WeChatController.Init("second", "");
        WeChatController.ShareImageToWX(2, new Texture(3, 2));

        Assert.True(WeChatController.IsWechatInstalled());
        // The 5x5 picture for scene 1 is missing, and the 3x2 one arrives for scene 2.
        Assert.Equal(["second", "picture of width 3 to 2"], native.Calls);
    }

    /// <summary>A script's text is its result code.</summary>
    private sealed class WebView : IWebView
    {
        public event Action<string, IReadOnlyDictionary<string, string>>? MessageReceived;

        public event Action? PageLoaded;

        public Rect Frame { get; private set; }

        public bool IsDisposed { get; private set; }

        public void Send(string path) => MessageReceived?.Invoke(path, new Dictionary<string, string>());

        public void Show(string url, Rect frame) => Frame = frame;

        public void GoBack() { }

        public void GoForward() { }

        public void Reload() => PageLoaded?.Invoke();

        public void ScrollTo(int x, int y) { }

        /// <summary>
        /// The callback runs inside the call, so results are in the list as soon as CallFunction
        /// returns and their order is fixed.
        /// </summary>
        public void Evaluate(string script, Action<(string Data, string ResultCode)> completed) => completed(($"ran {script}", script));

        public void Dispose() => IsDisposed = true;
    }

    private sealed class Messenger : IMainActivity
    {
        public List<string> Calls { get; } = [];

        public void InitWeChat(string packageName, string appId) => Calls.Add(appId);

        public bool IsWeChatInstalled() => true;

        /// <summary>
        /// Decoding the bytes proves that a readable picture was sent; anything else is recorded as
        /// "?" and fails the comparison.
        /// </summary>
        public void ShareImageToWX(int scene, byte[]? imageData, byte[]? thumbData) =>
            Calls.Add(ImageCodec.TryDecode(imageData!, out Texture? picture, out _) ? $"picture of width {picture.Width} to {scene}" : "?");

        public void ShareWebpageToWX(int scene, string url, string title, string description, byte[]? thumbData) { }

        public void ShareTextToWX(int scene, string text) { }

        public void ShareMusicToWX(int scene, string musicUrl, string title, string description) { }

        public void ShareVideoToWX(int scene, string videoUrl, string title, string description) { }

        public void ShareMinniProgramToWX(
            int scene, string lowVersionUrl, string miniProgramAPPID, string path, string title, string description, byte[]? cover)
        { }
    }
}
