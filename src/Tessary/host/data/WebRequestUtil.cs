using System.Text.RegularExpressions;
using Engine;

namespace Tessary.Host;

/// <summary>Downloads the projects of lessons.</summary>
internal static partial class WebRequestUtil
{
    public const int TimeOutDuration = 30; // seconds for one attempt

    public const string TimeoutDetectString = "Request timeout";

    /// <summary>Whether the text holds a web address.</summary>
    public static bool IsUrlValid(string url) => UrlPattern().IsMatch(url);

    /// <param name="retryCount">How many attempts there are in all.</param>
    public static async Task<RequestResult> GetDataFromUrlWithRetryCount(string url, int retryCount)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(retryCount, 1);
        if (string.IsNullOrEmpty(url)) return RequestResult.Failure("Url is null.", RequestStateCode.InvalidUrlError, url ?? "");
        if (!IsUrlValid(url)) return RequestResult.Failure("Url is invalid.", RequestStateCode.InvalidUrlError, url);

        HttpTransfer transfer;
        do
        {
            transfer = await HttpTransfer.Start(new HttpRequest(url) { TimeoutSeconds = TimeOutDuration }).Completion;
            if (transfer.Outcome == HttpOutcome.Success) return Accept(transfer.Body, url);
            EngineLog.Warning($"Get data from {url} fail with exceptioin {transfer.Error}");
        }
        while (--retryCount > 0);

        return transfer.Outcome == HttpOutcome.StatusError
            ? RequestResult.Failure(transfer.Error, RequestStateCode.HttpError, url, transfer.Status)
            : RequestResult.Failure(transfer.Error, KindOf(transfer.Error), url);
    }

    private static RequestResult Accept(byte[] data, string url)
    {
        EngineLog.Info($"Get data from {url} sucess data length = {data.Length}");
        return data.Length > 0
            ? RequestResult.Success(data, url)
            : RequestResult.Failure("Data size is zero.", RequestStateCode.ZeroLengthError, url);
    }

    private static RequestStateCode KindOf(string error) =>
        error.Contains(TimeoutDetectString) ? RequestStateCode.TimeOutException : RequestStateCode.UnknownError;

    [GeneratedRegex(@"((http|https)://)(([a-zA-Z0-9\._-]+\.[a-zA-Z]{2,6})|([0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}))(:[0-9]{1,4})*(/[a-zA-Z0-9\&%_\./-~-]*)?")]
    private static partial Regex UrlPattern();
}
