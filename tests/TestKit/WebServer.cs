using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace TestKit;

/// <summary>A web server on this machine that answers as well or as badly as a test wants.</summary>
public sealed class WebServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly Func<Request, Task<Answer>> _answer;
    private readonly ConcurrentBag<Task> _serving = []; // the collector would close a connection that waits for ever

    public WebServer(Func<Request, Answer> answer) : this(request => Task.FromResult(answer(request))) { }

    /// <summary>Gives the answers in turn, and the last one from then on.</summary>
    public WebServer(params Answer[] answers) : this(InTurn(answers)) { }

    /// <param name="answer">Runs on a worker thread.</param>
    public WebServer(Func<Request, Task<Answer>> answer)
    {
        _answer = answer;
        _listener.Start();
        Url = $"http://{_listener.LocalEndpoint}/";
        Task.Run(Accept);
    }

    /// <summary>Ends with a slash.</summary>
    public string Url { get; }

    public ConcurrentQueue<Request> Requests { get; } = [];

    public void Dispose() => _listener.Dispose();

    private static Func<Request, Answer> InTurn(Answer[] answers)
    {
        int served = 0;
        return _ => answers[Math.Min(Interlocked.Increment(ref served), answers.Length) - 1];
    }

    private async Task Accept()
    {
        try
        {
            while (true) _serving.Add(Serve(await _listener.AcceptTcpClientAsync()));
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // The test is over.
        }
    }

    private async Task Serve(TcpClient client)
    {
        using (client)
        {
            try
            {
                NetworkStream stream = client.GetStream();
                Request request = await Read(new StreamReader(stream, Encoding.Latin1));
                Requests.Enqueue(request);
                Answer answer = await _answer(request);
                int length = answer.Body.Length + (answer.IsCut ? 100 : 0);
                string head = $"HTTP/1.1 {answer.Status} X\r\nConnection: close\r\nContent-Length: {length}\r\n\r\n";
                await stream.WriteAsync((byte[])[.. Encoding.ASCII.GetBytes(head), .. answer.Body]);
            }
            catch (IOException)
            {
                // The client gave up.
            }
        }
    }

    private static async Task<Request> Read(StreamReader reader)
    {
        string[] start = (await reader.ReadLineAsync() ?? throw new IOException()).Split(' ');
        var headers = new Dictionary<string, string>();
        while (await reader.ReadLineAsync() is { Length: > 0 } line) headers[line.Split(':')[0]] = line.Split(':', 2)[1].Trim();
        var body = new char[int.Parse(headers.GetValueOrDefault("Content-Length", "0"))];
        if (body.Length > 0) await reader.ReadBlockAsync(body);
        return new Request(start[0], start[1], headers, Encoding.Latin1.GetBytes(body));
    }

    /// <param name="Target">Path and query.</param>
    public sealed record Request(string Method, string Target, Dictionary<string, string> Headers, byte[] Body)
    {
        public string Path => Target.Split('?')[0];
    }

    /// <param name="IsCut">The connection ends before all that was announced has been sent.</param>
    public sealed record Answer(byte[] Body, int Status = 200, bool IsCut = false)
    {
        public static Answer Text(string text, int status = 200) => new(Encoding.UTF8.GetBytes(text), status);
    }
}
