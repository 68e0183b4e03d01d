using Engine;

namespace Tessary.Framework;

internal static class WebRequests
{
    private const double NoLimitSeconds = 24 * 60 * 60;

    /// <param name="timeout">Seconds; 0 for no limit.</param>
    public static HttpTransfer Get(string url, int timeout) =>
        HttpTransfer.Start(new Engine.HttpRequest(url) { TimeoutSeconds = LimitOf(timeout) });

    public static double LimitOf(int timeout) => timeout > 0 ? timeout : NoLimitSeconds;
}
