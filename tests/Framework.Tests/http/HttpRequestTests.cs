/*
 * Sends requests to a local web server through HttpRequest, both awaited with SendRequest and
 * posted with a callback. The class plays the part of the prompts itself and notes in _shown what
 * the queue asks it to display. Awaited requests advance with the loop, while callbacks of posted
 * ones are delivered only by UpdatePostedRequests, which the Post helper calls until an answer
 * comes.
 */
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Newtonsoft.Json.Linq;
using static TestKit.WebServer;

namespace Tessary.Framework.Tests;

public sealed class HttpRequestTests : IDisposable, IRequestPrompts
{
    private readonly TestLoop _loop = new(8, 8);
    private readonly HttpRequest _queue;
    private readonly List<string> _shown = [];

    /// <summary>
    /// The queue is made here because a field initializer cannot pass this. With the longest
    /// possible waiting time the wait prompt stays away unless a test lowers it.
    /// </summary>
    public HttpRequestTests() => _queue = new HttpRequest { Prompts = this, showModalWaitTimeMs = long.MaxValue };

    public void Dispose() => _loop.Dispose();

    void IRequestPrompts.ShowModalWait() => _shown.Add("wait");

    void IRequestPrompts.CloseModalWait() => _shown.Add("close");

    KxTask IRequestPrompts.ShowNetworkError()
    {
        _shown.Add("box");
        // The queue awaits this task before it repeats a request, so the box stays open for a
        // moment as it would with a user.
        return KxTask.Delay(1);
    }

    [Fact]
    public void Only_awaited_requests_carry_the_common_headers()
    {
        using var server = new WebServer(request => new Answer(request.Body));
        _queue.SetCommonHeader("appId", "a");
        _queue.SetCommonHeader("X-Platform", "");
        Assert.Equal("""{"a":"你"}""", _loop.Finish(_queue.SendRequest(server.Url, new JObject { ["a"] = "你" })));
        // A blank body is sent as an empty one, which the echoing server shows.
        Assert.Equal("", _loop.Finish(_queue.SendRequest(server.Url, "  ")));
        Post(server.Url);

        // Host and Content-Length are left out, and sorting makes the comparison independent of
        // the order in which headers were sent.
        var sent = server.Requests.Select(request => request.Headers.Keys.Except(["Host", "Content-Length"]));
        string[] names = [.. sent.Select(keys => string.Join(' ', keys.Order(StringComparer.OrdinalIgnoreCase)))];
        // X-Platform is missing because its value was set to an empty string.
        Assert.Equal("appId Content-Type OV_DEVICENO OV_PLATFORM OV_SYSTEM OV_VERSION X-Client-Version", names[1]);
        Assert.Equal("Content-Type", names[2]);
    }

    [Theory]
    [InlineData("fails")]
    [InlineData("cuts")]
    [InlineData("hangs")]
    [InlineData("is dead")]
    public void Bad_server_ends_the_request_without_an_answer(string how)
    {
        // A task that never completes keeps the hanging request open, so the timeout set below has
        // to end it.
        using var server = new WebServer(_ => how == "hangs"
            ? new TaskCompletionSource<Answer>().Task
            : Task.FromResult(new Answer([65], how == "fails" ? 500 : 200, IsCut: how == "cuts")));
        if (how == "is dead") server.Dispose();
        _queue.timeout = 1;
        Assert.Null(_loop.Finish(_queue.SendRequest(server.Url)));
        Assert.Equal((true, null), Post(server.Url));
        // Without showRetry the failure reaches the caller as null and no box appears.
        Assert.Empty(_shown);
    }

    [Theory]
    [InlineData(false, "wait close box box")]
    [InlineData(true, "box box")]
    public void Slow_request_shows_the_wait_once_and_is_repeated_until_it_succeeds(bool noWait, string shown)
    {
        var slow = new TaskCompletionSource<Answer>();
        int count = 0;
        // The first answer is held back and then fails with 500, the second fails with 503, the
        // third succeeds: two failures, two boxes.
        using var server = new WebServer(_ => ++count == 1 ? slow.Task : Task.FromResult(Answer.Text("ok", count == 2 ? 503 : 200)));
        _queue.showModalWaitTimeMs = 300;
        KxTask<string?> answer = _queue.SendRequest(server.Url, noWait: noWait, showRetry: true);
        // At 60 steps a second 17 steps are about 283 ms, just under the limit of 300, and three
        // more make about 333 ms. The repeats are answered at once and show no second wait.
        _loop.Step(17);
        Assert.Empty(_shown);
        _loop.Step(3);
        slow.SetResult(Answer.Text("", 500));
        Assert.Equal("ok", _loop.Finish(answer));
        Assert.Equal(shown, string.Join(' ', _shown));
    }

    [Fact]
    public void Failing_callback_harms_no_other_request()
    {
        using var server = new WebServer(request => Answer.Text(request.Path));
        var answers = new List<string?>();
        var first = _queue.PostRequest(server.Url + "1", _ => throw new FormatException());
        var second = _queue.PostRequest(server.Url + "2", data => answers.Add(data.response));
        // Both requests must be done before the update, so that one call delivers both and the
        // throwing callback comes in the same round as the other.
        _loop.StepUntil(() => first.request!.IsDone && second.request!.IsDone);
        _queue.UpdatePostedRequests();
        Assert.Equal((false, "/3"), Post(server.Url + "3"));
        Assert.Equal(["/2"], answers);
    }

    [Fact]
    public void Certificate_that_vouches_for_itself_is_refused()
    {
        using var key = ECDsa.Create();
        // Valid from yesterday until tomorrow, so the dates cannot be the reason for the refusal.
        // The two bytes below are no certificate at all and must give false, not an exception.
        using var own = new CertificateRequest("CN=school", key, HashAlgorithmName.SHA256)
            .CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        Assert.False(AppWebRequestCert.ValidateCertificate(own.RawData) || AppWebRequestCert.ValidateCertificate([1, 2]));
    }

    private (bool IsError, string? Response) Post(string url)
    {
        var ends = new List<(bool, string?)>();
        _queue.PostRequest(url, data => ends.Add((data.IsError, data.response)));
        _loop.StepUntil(() =>
        {
            _queue.UpdatePostedRequests();
            return ends.Count > 0;
        });
        // One more update shows that the callback is not called twice, as Single allows only one
        // entry.
        _queue.UpdatePostedRequests();
        return Assert.Single(ends);
    }
}
