namespace Engine;

/// <summary>Carries a transfer out: over the network or from the disk.</summary>
internal static class HttpExchange
{
    private static readonly HttpClient Client = new(new SocketsHttpHandler
    {
        // A long-running program notices when a server moves.
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        // Requests carry the headers they are given, and nothing that an earlier answer left behind.
        UseCookies = false,
    })
    { Timeout = Timeout.InfiniteTimeSpan };

    public static async Task Send(HttpTransfer transfer, CancellationToken cancel)
    {
        using var message = CreateMessage(transfer.Request);
        using var response = await Client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancel);
        transfer.Status = (int)response.StatusCode;
        await using var stream = await response.Content.ReadAsStreamAsync(cancel);
        await Receive(transfer, stream, response.Content.Headers.ContentLength, transfer.Request.MostBytes, cancel);
    }

    public static async Task ReadFile(HttpTransfer transfer, CancellationToken cancel)
    {
        // The text after the prefix is the path as it stands: nothing in it is encoded.
        var path = transfer.Request.Url["file://".Length..];
        if (OperatingSystem.IsWindows()) path = path.TrimStart('/');
        await using var stream = File.OpenRead(path);
        await Receive(transfer, stream, stream.Length, long.MaxValue, cancel);
        transfer.Status = 200;
    }

    private static HttpRequestMessage CreateMessage(HttpRequest request)
    {
        var message = new HttpRequestMessage(new HttpMethod(request.Method), request.Url);
        if (request.Body is not null) message.Content = new ByteArrayContent(request.Body);
        foreach (var (name, value) in request.Headers)
        {
            var plain = ToAscii(value);
            if (message.Headers.TryAddWithoutValidation(name, plain)) continue;
            // Headers such as Content-Type belong to a body, even to an empty one.
            message.Content ??= new ByteArrayContent([]);
            message.Content.Headers.TryAddWithoutValidation(name, plain);
        }
        return message;
    }

    private static string ToAscii(string value) =>
        string.Create(value.Length, value, static (plain, text) =>
        {
            for (var i = 0; i < text.Length; i++) plain[i] = text[i] is >= ' ' and <= '~' ? text[i] : '?';
        });

    private static async Task Receive(HttpTransfer transfer, Stream stream, long? length, long mostBytes, CancellationToken cancel)
    {
        // One array that grows would take twice the memory, and leave as much behind.
        List<byte[]> pieces = [];
        long received = 0;
        var buffer = new byte[81920];
        int count;
        while ((count = await stream.ReadAsync(buffer, cancel)) > 0)
        {
            received += count;
            if (Math.Max(received, length ?? 0) > mostBytes) throw new IOException($"The answer is longer than {mostBytes} bytes");
            pieces.Add(buffer[..count]);
            transfer.DownloadedBytes = received;
            if (length > 0) transfer.Progress = (float)received / length.Value;
        }
        transfer.Body = Join(pieces, received);
    }

    private static byte[] Join(List<byte[]> pieces, long length)
    {
        var whole = new byte[length];
        int place = 0;
        foreach (byte[] piece in pieces)
        {
            piece.CopyTo(whole, place);
            place += piece.Length;
        }
        return whole;
    }
}
