using System.Text.RegularExpressions;
using Engine;

namespace Tessary.Host;

/// <summary>Downloads the projects of lessons.</summary>
public static partial class WebRequestUtil
{
    public const int TimeOutDuration = 30; // seconds for one attempt

    public const string TimeoutDetectString = "Request timeout";

    private const string FileScheme = "file://";

    /// <summary>Whether the text is or holds a web address, or is that of a local file: a host needs no server.</summary>
    public static bool IsUrlValid(string url) => IsFileUrl(url) || IsWebAddress(url) || UrlPattern().IsMatch(url);

    public static bool IsFileUrl(string url) => url.StartsWith(FileScheme, StringComparison.Ordinal);

    /// <param name="retryCount">How many attempts there are in all.</param>
    public static async Task<RequestResult> GetDataFromUrlWithRetryCount(string url, int retryCount)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(retryCount, 1);
        if (string.IsNullOrEmpty(url)) return RequestResult.Failure("Url is null.", RequestStateCode.InvalidUrlError, url ?? "");
        if (!IsUrlValid(url)) return RequestResult.Failure("Url is invalid.", RequestStateCode.InvalidUrlError, url);

        // A transfer takes a file's path as it stands, but addresses are usually written with their spaces and letters encoded.
        bool isEncodedFile = IsFileUrl(url) && !File.Exists(url[FileScheme.Length..]);
        var request = new HttpRequest(isEncodedFile ? Uri.UnescapeDataString(url) : url) { TimeoutSeconds = TimeOutDuration };
        HttpTransfer transfer;
        do
        {
            transfer = await HttpTransfer.Start(request).Completion;
            if (transfer.Outcome == HttpOutcome.Success) return Accept(transfer.Body, url);
            EngineLog.Warning($"Get data from {url} fail with exceptioin {transfer.Error}");
        }
        while (--retryCount > 0);

        EngineLog.Info($"Get data from {url} fail with retry count {retryCount}.");
        return transfer.Outcome == HttpOutcome.StatusError
            ? RequestResult.Failure(transfer.Error, RequestStateCode.HttpError, url, transfer.Status)
            : RequestResult.Failure(transfer.Error, KindOf(transfer.Error), url);
    }

    private static bool IsWebAddress(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out Uri? address) && address.Scheme is "http" or "https";

    private static RequestResult Accept(byte[] data, string url)
    {
        EngineLog.Info($"Get data from {url} sucess data length = {data.Length}");
        return data.Length > 0
            ? RequestResult.Success(data, url)
            : RequestResult.Failure("Data size is zero.", RequestStateCode.ZeroLengthError, url);
    }

    private static RequestStateCode KindOf(string error) =>
        error.Contains(TimeoutDetectString) ? RequestStateCode.TimeOutException : RequestStateCode.UnknownError;

    [GeneratedRegex(
        @"((http|https)://)(([a-zA-Z0-9\._-]+\.[a-zA-Z]{2,6})|([0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}))"
        + @"(:[0-9]{1,4})*(/[a-zA-Z0-9\&%_\./-~-]*)?")]
    private static partial Regex UrlPattern();
}
