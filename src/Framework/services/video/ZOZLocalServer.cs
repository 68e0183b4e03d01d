using System.Runtime.InteropServices;
using System.Text;
using Engine;

namespace Tessary.Framework;

/// <summary>
/// What hosts ask of a proxy that buffers videos. There is none here: addresses pass unchanged and nothing is ever buffered.
/// </summary>
public static class ZOZLocalServer
{
    private static readonly LogCallback Callback = CallBackFunction; // keeps the pointer valid

    private delegate void LogCallback(nint text);

    /// <returns>The port of the proxy; 0 for none.</returns>
    public static int startServer() => Native.zoz_start_server();

    public static void stopServer() => Native.zoz_stop_server();

    public static void tapVideo() { }

    public static void updateProgress() { }

    public static string changeUrl(string? url) => url ?? "";

    public static void setVideoInfo(string? url, string? bufferUrl) =>
        EngineLog.Info($"ZOZLog:设置当前播放的视频信息，url={url} bufferUrl={bufferUrl}");

    public static int getBufferPcentage(string? url)
    {
        if (!VideoQualityManage.isLocalVideo(url)) EngineLog.Info($"ZOZLog:获取当前Url缓存进度,url={url},缓存进度=0");
        return 0;
    }

    public static string getNetworkInfo()
    {
        EngineLog.Info("ZOZLog:获取网络信息,");
        return "";
    }

    /// <summary>The pointer through which the proxy's library would log.</summary>
    public static nint RegisterZOZCallback() => Marshal.GetFunctionPointerForDelegate(Callback);

    /// <summary>Drops the library's line.</summary>
    public static void CallBackFunction(nint text) { }

    /// <summary>The entry points of the proxy's library, as they answer where it is not installed.</summary>
    public static class Native
    {
        public static bool zoz_is_supported => false;

        public static int zoz_start_server() => 0;
        public static int zoz_get_port() => 0;
        public static int zoz_get_buffering_state(string url) => 0;

        public static void zoz_stop_server() { }
        public static void zoz_set_log_ptr(nint fp) { }
        public static void zoz_tap(string url) { }
        public static void zoz_get_network_info(StringBuilder info) { }
        public static void zoz_fetch_url(string url, StringBuilder newUrl) { }
    }
}
