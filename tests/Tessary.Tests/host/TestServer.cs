/*
 * Answers HTTP requests on a loopback port with fixed bytes, one answer after the other whatever
 * the path, from construction until Dispose closes the listener and so ends the loop.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tessary.Tests.Hosts;

/// <summary>A web server of this machine. The last answer is given again and again.</summary>
internal sealed class TestServer : IDisposable
{
    private readonly HttpListener _listener = new();

    public TestServer(params byte[][] answers) : this(200, answers) { }

    public TestServer(int status, string answer) : this(status, [Encoding.UTF8.GetBytes(answer)]) { }

    private TestServer(int status, byte[][] answers)
    {
        // Port 0 lets the system pick a free one; the probe is closed before the HTTP listener
        // takes that port.
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        _listener.Prefixes.Add(Address);
        _listener.Start();
        _ = Task.Run(() => Answer(status, answers)); // not with the frames of a program, which may end first
    }

    public string Address { get; }

    public int RequestCount { get; private set; }

    public void Dispose() => _listener.Close();

    private async Task Answer(int status, byte[][] answers)
    {
        try
        {
            while (true)
            {
                var request = await _listener.GetContextAsync();
                // With two answers, requests get number 0, 1, 1 and so on. At least one answer is
                // needed.
                byte[] answer = answers[Math.Min(RequestCount++, answers.Length - 1)];
                request.Response.StatusCode = status;
                request.Response.Close(answer, willBlock: true);
            }
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
        {
            // closed
        }
    }
}
