using System.Text;

namespace Engine;

public enum HttpOutcome { Running, Success, ConnectionError, StatusError, Aborted }

/// <summary>
/// A running request. Poll <see cref="IsDone"/>, yield it from a routine or await <see cref="Completion"/>;
/// it never throws, <see cref="Outcome"/> and <see cref="Error"/> tell what happened.
/// </summary>
public sealed class HttpTransfer : IWait
{
    private readonly CancellationTokenSource _abort = new();
    private volatile HttpOutcome _outcome;

    private HttpTransfer(HttpRequest request) => Request = request;

    public HttpRequest Request { get; }

    public HttpOutcome Outcome => _outcome;

    public bool IsDone => _outcome != HttpOutcome.Running;

    bool IWait.keepWaiting => !IsDone;

    /// <summary>Ends when the transfer does, whatever its outcome.</summary>
    public Task<HttpTransfer> Completion { get; private set; } = null!; // Set before Start returns.

    /// <summary>The server's answer; 0 when there was none.</summary>
    public int Status { get; internal set; }

    /// <summary>Empty after a success.</summary>
    public string Error { get; private set; } = "";

    /// <summary>What has arrived, also the page of an error; complete when done.</summary>
    public byte[] Body { get; internal set; } = [];

    public string Text => Encoding.UTF8.GetString(Body);

    public long DownloadedBytes { get; internal set; }

    /// <summary>0 to 1; stays 0 until the end when the server doesn't tell the length.</summary>
    public float Progress { get; internal set; }

    public static HttpTransfer Start(HttpRequest request, CancellationToken cancel = default)
    {
        var transfer = new HttpTransfer(request);
        transfer.Completion = Task.Run(() => transfer.Run(cancel), CancellationToken.None);
        return transfer;
    }

    public void Abort() => _abort.Cancel();

    private async Task<HttpTransfer> Run(CancellationToken cancel)
    {
        using var aborting = cancel.Register(_abort.Cancel);
        using var timeout = new CancellationTokenSource(TimeSpan.FromSeconds(Request.TimeoutSeconds));
        using var either = CancellationTokenSource.CreateLinkedTokenSource(_abort.Token, timeout.Token);
        try
        {
            if (Request.Url.StartsWith("file://", StringComparison.OrdinalIgnoreCase))
                await HttpExchange.ReadFile(this, either.Token);
            else
                await HttpExchange.Send(this, either.Token);
            Progress = 1;
            if (Status >= 400) Finish(HttpOutcome.StatusError, $"The server answered {Status}");
            else Finish(HttpOutcome.Success, "");
        }
        catch (OperationCanceledException) when (_abort.IsCancellationRequested)
        {
            Finish(HttpOutcome.Aborted, "Request aborted");
        }
        catch (OperationCanceledException)
        {
            Finish(HttpOutcome.ConnectionError, "Request timeout");
        }
        // Only the file is missing, not its folder, which may lie on a drive that comes back: a server would say "not found".
        catch (FileNotFoundException missing)
        {
            Status = 404;
            Finish(HttpOutcome.StatusError, missing.Message);
        }
        // Addresses and headers come from files and servers: whatever is wrong with them is reported as an outcome.
        catch (Exception failure)
        {
            Finish(HttpOutcome.ConnectionError, failure.Message);
        }
        return this;
    }

    private void Finish(HttpOutcome outcome, string error)
    {
        Error = error;
        // Written last: a thread that sees the outcome may read the rest.
        _outcome = outcome;
    }
}
