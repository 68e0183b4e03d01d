using System.Text;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>The app's client for its own web services. Main thread only.</summary>
public sealed partial class HttpRequest
{
    private const string ContentType = "Content-Type";
    private const string Json = "application/json";

    private readonly List<RequestData> _posted = new(64);
    private readonly List<RequestData> _finished = new(32);
    private readonly Dictionary<string, string> _commonHeaders = new(32)
    {
        ["X-Client-Version"] = AppDefines.AppVersion.ToString(),
        ["X-Platform"] = DeviceInfo.OperatingSystemText,
        ["OV_PLATFORM"] = PlatformDetector.CurrentOS.ToString(),
        ["OV_DEVICENO"] = DeviceInfo.UniqueIdentifier,
        ["OV_SYSTEM"] = DeviceInfo.OS,
        ["OV_VERSION"] = AppDefines.AppVersion.ToString(),
    };

    public static HttpRequest Instance => ProgramState.Of<HttpRequest>();

    /// <summary>How long a request may take before the wait indicator shows.</summary>
    public long showModalWaitTimeMs { get; set; } = 300;

    /// <summary>Seconds.</summary>
    public int timeout { get; set; } = 20;

    /// <summary>For the host's own use.</summary>
    public int tryRepostRequestCount { get; set; } = 5;

    /// <summary>Null until the interface module has started; then nothing is shown, and so nothing is repeated.</summary>
    public IRequestPrompts? Prompts { get; set; }

    /// <summary>Goes with every awaited request from now on. An empty value removes a header that is there.</summary>
    public void SetCommonHeader(string key, string? value)
    {
        if (string.IsNullOrEmpty(value) && _commonHeaders.Remove(key)) return;
        _commonHeaders[key] = value ?? "";
    }

    /// <returns>The answer; null when the request failed.</returns>
    public KxTask<string?> SendRequest(
        string url, JToken? upload, string method = "POST", bool noWait = false, string contentType = Json, bool showRetry = false) =>
        Send(url, BodyOf(upload), method, noWait, contentType, showRetry);

    /// <param name="upload">A text of nothing but white space is no body.</param>
    /// <param name="noWait">Never shows the wait indicator.</param>
    /// <param name="showRetry">After a failure, tells the user and tries again, as often as it takes.</param>
    /// <returns>The answer; null when the request failed.</returns>
    public KxTask<string?> SendRequest(
        string url, string upload = "", string method = "GET", bool noWait = false, string contentType = Json, bool showRetry = false) =>
        Send(url, string.IsNullOrWhiteSpace(upload) ? null : Encoding.UTF8.GetBytes(upload), method, noWait, contentType, showRetry);

    public RequestData PostRequest(
        string url, Action<RequestData>? onFinish, JToken? upload, string method = "POST", string contentType = Json) =>
        PostRequest(url, onFinish, BodyOf(upload), method, contentType);

    /// <summary>Sends a request without the common headers and without anything that the user sees.</summary>
    /// <param name="onFinish">The record is reused afterwards: copy what you keep.</param>
    public RequestData PostRequest(
        string url, Action<RequestData>? onFinish, byte[]? upload = null, string method = "GET", string contentType = Json)
    {
        var data = RequestData.Create(url, upload, method, null);
        data.headers.Add(ContentType, contentType);
        data.onFinish = onFinish;
        data.SendWebRequest(timeout);
        _posted.Add(data);
        return data;
    }

    /// <summary>Once a frame.</summary>
    public void UpdatePostedRequests()
    {
        foreach (RequestData data in _posted)
        {
            if (data.request is not { IsDone: false }) _finished.Add(data);
        }

        foreach (RequestData data in _finished) Finish(data);
        _finished.Clear();
    }

    private static byte[]? BodyOf(JToken? json) => json is null ? null : Encoding.UTF8.GetBytes(json.ToString(Formatting.None));

    private void Finish(RequestData data)
    {
        _posted.Remove(data);
        data.PrepareResponse();
        try
        {
            data.onFinish?.Invoke(data);
        }
        catch (Exception failure)
        {
            EngineLog.Error(failure, $"The answer of {data.url} could not be handled");
        }

        data.Release();
    }

    private async KxTask<string?> Send(string url, byte[]? body, string method, bool noWait, string contentType, bool showRetry)
    {
        var data = RequestData.Create(url, body, method, _commonHeaders);
        try
        {
            data.headers.Add(ContentType, contentType);
            bool mayShowWait = !noWait;
            while (true)
            {
                if (await Attempt(data, mayShowWait)) mayShowWait = false;
                if (!data.IsError || !showRetry || Prompts is null) break;
                await Prompts.ShowNetworkError();
            }

            data.PrepareResponse();
            return data.response;
        }
        finally
        {
            data.Release();
        }
    }

    /// <returns>Whether the wait indicator was shown.</returns>
    private async KxTask<bool> Attempt(RequestData data, bool mayShowWait)
    {
        IClock clock = MainContext.Current.Clock;
        double start = clock.Now;
        bool shownWait = false;
        try
        {
            await data.SendWebRequest(timeout).AsTask(ShowWaitWhenSlow);
        }
        catch (WebRequestException failure)
        {
            EngineLog.Error($"Send HttpRequest url: {data.url}, error={failure}");
        }

        if (shownWait) Prompts?.CloseModalWait();
        return shownWait;

        void ShowWaitWhenSlow(HttpTransfer transfer)
        {
            if (!mayShowWait || shownWait || transfer.IsDone || (clock.Now - start) * 1000 < showModalWaitTimeMs) return;
            shownWait = true;
            Prompts?.ShowModalWait();
        }
    }
}
