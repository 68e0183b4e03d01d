using Engine;

namespace Tessary.Framework;

public sealed partial class HttpRequest
{
    /// <summary>One request and its answer.</summary>
    public sealed class RequestData : PooledObject
    {
        public string url { get; set; } = "";

        public string method { get; set; } = "";

        public byte[]? upload { get; set; }

        public HttpTransfer? request { get; private set; }

        public Action<RequestData>? onFinish { get; set; }

        /// <summary>Null before <see cref="PrepareResponse"/> and after a failure.</summary>
        public string? response { get; private set; }

        /// <summary>Free for the caller.</summary>
        public int tag { get; set; }

        public Dictionary<string, string> headers { get; } = [];

        public bool IsError => request?.Outcome is not (HttpOutcome.Running or HttpOutcome.Success);

        public static RequestData Create(string url, byte[]? upload, string method, IReadOnlyDictionary<string, string>? headers)
        {
            RequestData data = ObjectPool<RequestData>.Acquire();
            (data.url, data.upload, data.method) = (url, upload, method);
            if (headers is null) return data;
            foreach (var (name, value) in headers) data.headers[name] = value;
            return data;
        }

        /// <param name="timeout">Seconds; 0 for no limit.</param>
        public HttpTransfer SendWebRequest(int timeout) => request = HttpTransfer.Start(new Engine.HttpRequest(url, method)
        {
            Headers = [.. headers.Select(header => (header.Key, header.Value))],
            Body = upload is { Length: > 0 } ? upload : null,
            TimeoutSeconds = WebRequests.LimitOf(timeout),
        });

        public void PrepareResponse() => response = IsError ? null : request?.Text;

        public override void OnRelease()
        {
            if (request is { IsDone: false }) request.Abort();
            url = "";
            method = "";
            upload = null;
            request = null;
            onFinish = null;
            response = null;
            tag = 0;
            headers.Clear();
        }
    }
}
