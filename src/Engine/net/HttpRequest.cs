namespace Engine;

/// <summary>One HTTP request. <c>file://</c> addresses are read from the disk.</summary>
public sealed record HttpRequest(string Url, string Method = "GET")
{
    /// <summary>Sent with these very names, underscores included; characters outside ASCII become question marks.</summary>
    public IReadOnlyList<(string Name, string Value)> Headers { get; init; } = [];

    public byte[]? Body { get; init; }

    /// <summary>For the whole transfer.</summary>
    public double TimeoutSeconds { get; init; } = 30;

    /// <summary>A server's longer answer is refused before it fills the memory. No project of this size could be opened.</summary>
    public long MostBytes { get; init; } = 350L << 20;

    public static HttpRequest Post(string url, byte[] body, string contentType) =>
        new(url, "POST") { Body = body, Headers = [("Content-Type", contentType)] };

    public static HttpRequest Put(string url, byte[] body, string contentType) =>
        new(url, "PUT") { Body = body, Headers = [("Content-Type", contentType)] };
}
