namespace Tessary.Host;

public enum RequestStateCode
{
    Success,
    UnknownError,
    TimeOutException,
    HttpError,
    ZeroLengthError,
    InvalidUrlError,
    ContentTypeException,
}

/// <summary>What became of a download.</summary>
/// <param name="result">There are usable data.</param>
/// <param name="responseCode">The server's answer when it refused, else 0.</param>
public readonly record struct RequestResult(
    bool result, byte[] data, string errorInfo, RequestStateCode stateCode, string url, long responseCode)
{
    /// <summary>There is nothing at the address. Other failures may pass.</summary>
    public bool IsMissing => responseCode is 404 or 410;

    public static RequestResult Success(byte[] data, string url) => new(true, data, "", RequestStateCode.Success, url, 0);

    public static RequestResult Failure(string errorInfo, RequestStateCode stateCode, string url, long responseCode = 0) =>
        new(false, [], errorInfo, stateCode, url, responseCode);
}
