using Engine;

namespace Tessary.Framework;

/// <summary>
/// What hosts ask of a proxy that buffers videos. There is none here: addresses pass unchanged and nothing is ever buffered.
/// </summary>
public static class ZOZLocalServer
{
    /// <returns>The port of the proxy; 0 for none.</returns>
    public static int startServer() => 0;

    public static void stopServer() { }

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
}
