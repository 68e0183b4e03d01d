/*
 * Runs transfers against a small loopback server that writes raw answers, so that broken and
 * cut-off replies can be tested as well as good ones. A test starts a transfer, awaits its
 * Completion, and then reads outcome, status, text or error from it; failures are expected there
 * as outcomes, not as exceptions. The server listens from its constructor on, serves one
 * connection in a task that nobody awaits, and gathers the request in Received. It answers only
 * once the request is whole, so Received is complete when the transfer has succeeded.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Engine.Tests;

public sealed class HttpTransferTests
{
    [Fact]
    public async Task Request_arrives_as_given_and_the_answer_comes_back()
    {
        using var server = new Server("HTTP/1.1 200 OK\r\nSet-Cookie: a=b\r\nContent-Length: 6\r\n\r\n\u00e7\u0000ok!");
        var transfer = await HttpTransfer.Start(new HttpRequest(server.Url + "a%20b?q=1", "PUT")
        {
            Body = "body"u8.ToArray(),
            Headers = [("OV_DEVICENO", "x_1 中"), ("appId", "7"), ("Content-Type", "text/odd")],
        }).Completion;
        Assert.Equal((HttpOutcome.Success, 200, 6L, 1f), (transfer.Outcome, transfer.Status, transfer.DownloadedBytes, transfer.Progress));
        Assert.Equal("\u00e7\u0000ok!", transfer.Text);
        // The %20 must arrive as it was given, neither decoded nor escaped a second time.
        Assert.StartsWith("PUT /a%20b?q=1 HTTP/1.1\r\n", server.Received);
        // The Chinese character in the header value arrives as a single question mark, while the
        // rest of the value is kept.
        foreach (var line in new[] { "OV_DEVICENO: x_1 ?\r\n", "appId: 7\r\n", "Content-Type: text/odd\r\n", "\r\n\r\nbody" })
            Assert.Contains(line, server.Received);

        // Cookies belong to a host and not to a port, so a cookie kept from the first answer would
        // be sent to this second server too.
        using var next = new Server("HTTP/1.1 204 No Content\r\n\r\n");
        await HttpTransfer.Start(new HttpRequest(next.Url)).Completion;
        Assert.DoesNotContain("a=b", next.Received);
    }

    [Fact]
    public async Task Content_type_is_sent_without_a_body_too()
    {
        using var server = new Server("HTTP/1.1 204 No Content\r\n\r\n");
        await HttpTransfer.Start(new HttpRequest(server.Url) { Headers = [("Content-Type", "application/json")] }).Completion;
        Assert.Contains("Content-Type: application/json\r\n", server.Received);
    }

    /// <summary>
    /// A status that was read survives a later failure: the second row promises 9 bytes, sends 3
    /// and still reports 200. The fourth is refused for its declared 21 bytes, though only 3 come.
    /// Without a status line, or without any answer, the status stays 0.
    /// </summary>
    [Theory]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone", HttpOutcome.StatusError, 404, "404")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\ncut", HttpOutcome.ConnectionError, 200, "")]
    [InlineData("HTTP/1.1 200 OK\r\n\r\nendless: 21 bytes long", HttpOutcome.ConnectionError, 200, "longer than 20 bytes")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 21\r\n\r\ntoo", HttpOutcome.ConnectionError, 200, "longer than 20 bytes")]
    [InlineData("nonsense", HttpOutcome.ConnectionError, 0, "")]
    [InlineData(null, HttpOutcome.ConnectionError, 0, "Request timeout")]
    public async Task Bad_answer_is_told_apart(string? answer, HttpOutcome outcome, int status, string error)
    {
        using var server = new Server(answer);
        // Only the silent server gets the short timeout; the others get 20 seconds, so that a slow
        // machine does not turn their errors into timeouts.
        var request = new HttpRequest(server.Url) { TimeoutSeconds = answer is null ? 0.2 : 20, MostBytes = 20 };
        var transfer = await HttpTransfer.Start(request).Completion;
        Assert.Equal((outcome, status), (transfer.Outcome, transfer.Status));
        Assert.Contains(error, transfer.Error);
        Assert.NotEmpty(transfer.Error);
    }

    /// <summary>
    /// The first row relies on nothing listening on port 1. In the last one the folder is missing
    /// as well, which gives status 0, unlike the 404 for a file missing from an existing folder.
    /// </summary>
    [Theory]
    [InlineData("http://127.0.0.1:1/")]
    [InlineData("not an address")]
    [InlineData("")]
    [InlineData("file:///no/such/file")]
    public async Task Dead_address_is_a_connection_error(string url)
    {
        var transfer = await HttpTransfer.Start(new HttpRequest(url)).Completion;
        Assert.Equal((HttpOutcome.ConnectionError, 0), (transfer.Outcome, transfer.Status));
        Assert.NotEmpty(transfer.Error);
    }

    [Fact]
    public async Task Transfer_can_be_aborted()
    {
        // A silent server keeps the transfer open, so the check of IsDone cannot race with an
        // answer.
        using var server = new Server(null);
        var transfer = HttpTransfer.Start(new HttpRequest(server.Url));
        Assert.False(transfer.IsDone);
        transfer.Abort();
        // Completion ends normally after an abort; awaiting it throws no cancellation.
        Assert.Equal(HttpOutcome.Aborted, (await transfer.Completion).Outcome);
    }

    [Fact]
    public async Task File_address_takes_its_path_literally()
    {
        // In an ordinary address %20 would be decoded, # would begin a fragment and ? a query.
        // Here they are all part of the file's name.
        var file = Path.Combine(Path.GetTempPath(), $"engine-tests {Guid.NewGuid():N}%20 中#?.txt");
        // Windows does not allow a question mark in file names.
        if (OperatingSystem.IsWindows()) file = file.Replace("?", "");
        await File.WriteAllTextAsync(file, "text");
        var transfer = await HttpTransfer.Start(new HttpRequest("file://" + file)).Completion;
        // Deleted before the assertions, so that a failing one leaves no file behind, and so that
        // the next transfer finds it missing.
        File.Delete(file);
        Assert.Equal((HttpOutcome.Success, "text"), (transfer.Outcome, transfer.Text));
        var late = await HttpTransfer.Start(new HttpRequest("file://" + file)).Completion;
        Assert.Equal((HttpOutcome.StatusError, 404), (late.Outcome, late.Status));
    }

    /// <summary>Answers one request with the very bytes given; with none it stays silent.</summary>
    private sealed class Server : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system choose a free port, which Url reads back once the listener has
        /// started.
        /// </summary>
        private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
        private readonly StringBuilder _received = new();

        public Server(string? answer)
        {
            _listener.Start();
            // Not awaited, so the constructor returns while the server waits for its client. The
            // listener is already started, so a connection made before the accept is queued.
            _ = Serve(answer);
        }

        public string Url => $"http://127.0.0.1:{((IPEndPoint)_listener.LocalEndpoint).Port}/";

        public string Received => _received.ToString();

        public void Dispose() => _listener.Dispose();

        private async Task Serve(string? answer)
        {
            using var client = await _listener.AcceptTcpClientAsync();
            var stream = client.GetStream();
            var buffer = new byte[4096];
            // A request may come in several pieces, so reading goes on until it is whole or the
            // client hangs up.
            while (!IsWhole(Received))
            {
                var count = await stream.ReadAsync(buffer);
                if (count == 0) return;
                _received.Append(Encoding.UTF8.GetString(buffer, 0, count));
            }
            // After a real answer the method returns and closes the connection. That close ends a
            // body sent without a length, and cuts short one that promised more.
            await stream.WriteAsync(Encoding.UTF8.GetBytes(answer ?? ""));
            // Silent until the program hangs up.
            while (answer is null && await stream.ReadAsync(buffer) > 0) { }
        }

        /// <summary>
        /// The blank line ends the headers, but the body of a PUT may come in a later read.
        /// Answering before it would let a test look at Received too early.
        /// </summary>
        private static bool IsWhole(string request) =>
            request.Contains("\r\n\r\n") && (!request.StartsWith("PUT") || request.EndsWith("body"));
    }
}
