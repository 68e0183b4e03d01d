/*
 * Fetches addresses with a limit on how many transfers run together. OnCreate only pushes the
 * loader on a shared stack and makes sure that a monitor routine is running; the monitor pops
 * loaders while slots are free and runs their Load. Load follows the transfer frame by frame,
 * gives its slot back and ends in Succeed or Fail. The stack, the count and the monitor live in
 * the program's State.
 */
using System.Collections;
using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>
/// Gets a web address or a "file://" one. What was asked for last starts first, since as a rule that is what the user looks at.
/// Certificates are checked as the system does it.
/// </summary>
public sealed class WwwLoader : AbstractResourceLoader
{
    public const int MAX_WWW_COUNT = 15;

    public enum LoadType { Byte, Texture }

    /// <summary>How many requests are under way.</summary>
    public static int WWWLoadingCount => Requests.Running;

    /// <summary>Null until its turn has come.</summary>
    public HttpTransfer? request { get; private set; }

    /// <summary>Seconds; 0 for no limit.</summary>
    public int timeout { get; private set; }

    public LoadType loadType { get; private set; }

    public byte[] data => request?.Body ?? [];

    /// <summary>Null unless a texture was asked for and the answer is one.</summary>
    public Texture? texture { get; private set; }

    public override int loadedBytes => (int)(request?.DownloadedBytes ?? 0);

    private static State Requests => ProgramState.Of<State>();

    public static WwwLoader StartLoad(string URL, FinishCallback? callback = null, int timeout = 0, LoadType loadType = LoadType.Byte)
    {
        WwwLoader loader = CreateLoader<WwwLoader>(URL, callback, initArg: loadType);
        // Still in time, because Load reads timeout no earlier than the monitor's next turn.
        loader.timeout = timeout;
        return loader;
    }

    protected override void OnCreate(object? initArg)
    {
        loadType = initArg as LoadType? ?? LoadType.Byte;
        Requests.LoadersStack.Push(this);
        if (Requests.Monitor is not { IsRunning: true }) Requests.Monitor = AsyncCoroutineRunner.Run(StartWaitingLoaders());
    }

    protected override void OnDispose() => texture?.Dispose();

    protected override void DoCleanup() => request?.Abort();

    private static IEnumerator StartWaitingLoaders()
    {
        State requests = Requests;
        while (requests.LoadersStack.Count > 0)
        {
            // Waiting first lets the requests of one frame gather: of 20, with none under way and
            // a limit of 15, the 20th down to the 6th start and 5 wait.
            yield return null;
            int limit = ResourceModule.LoadByQueue ? 1 : MAX_WWW_COUNT;
            while (requests.Running < limit && requests.LoadersStack.TryPop(out WwwLoader? loader)) loader.Run(loader.Load());
        }
    }

    private IEnumerator Load()
    {
        ResourceModule.LogRequest("WWW", url);
        HttpTransfer transfer = request = WebRequests.Get(url, timeout);
        // Run takes this first step at once, so the monitor's loop sees the new count before it
        // pops another loader.
        Requests.Running++;
        do
        {
            progress = transfer.Progress;
            yield return null;
        }
        while (!transfer.IsDone);
        Requests.Running--;

        // A release doesn't abort the transfer; it keeps its slot to the end, and the answer is
        // then dropped.
        if (willDispose) Fail("[WWWLoader]Too early release: " + url);
        else if (transfer.Outcome != HttpOutcome.Success) Fail($"WebRequestLoader Error({transfer.Error}):  {url}, exists: {FileExists()}");
        else Succeed(transfer);
    }

    private void Succeed(HttpTransfer transfer)
    {
        // A body that can't be decoded leaves texture null, yet the load succeeds, as its result
        // is the transfer.
        if (loadType == LoadType.Texture && ImageCodec.TryDecode(transfer.Body, out Texture? decoded, out _)) texture = decoded;
        ResourceModule.LogLoadTime("WWW", url, startTime);
        desc = $"{transfer.DownloadedBytes / 1024f}K";
        Finish(transfer);
    }

    private bool FileExists() =>
        url.StartsWith(ResourceModule.FileProtocol, StringComparison.Ordinal) && File.Exists(url[ResourceModule.FileProtocol.Length..]);

    private sealed class State
    {
        public Stack<WwwLoader> LoadersStack { get; } = [];

        public int Running { get; set; }

        public Routine? Monitor { get; set; }
    }
}
