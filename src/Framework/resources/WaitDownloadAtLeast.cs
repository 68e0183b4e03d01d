using Engine;

namespace Tessary.Framework;

/// <summary>Asks several mirrors for one file at once and takes the first answer; of those in one frame, the first in the list.</summary>
public sealed class WaitDownloadAtLeast : IWait
{
    private readonly List<HttpTransfer> _requests = [];
    private readonly FinishDeletage? _callback;
    private readonly bool _isTrace;

    /// <param name="callback">Not called when all of them fail.</param>
    public WaitDownloadAtLeast(IEnumerable<string>? urls, string path, FinishDeletage? callback, int timeout = 0, bool isTrace = false)
    {
        (_callback, _isTrace) = (callback, isTrace);
        foreach (string site in urls ?? [])
        {
            _requests.Add(WebRequests.Get((site.EndsWith('/') ? site : site + "/") + path, timeout));
            Trace("Request ", _requests[^1]);
        }
    }

    public delegate void FinishDeletage(string text, int index);

    public string? text { get; private set; }

    /// <summary>The index of the mirror that answered; -1 when none has.</summary>
    public int hit { get; private set; } = -1;

    public bool isError => hit < 0;

    public bool keepWaiting => !IsDone();

    public bool IsDone()
    {
        if (_requests.Count == 0) return true;
        // Asked first: a request may end between the two looks.
        bool haveAllEnded = _requests.TrueForAll(request => request.IsDone);
        hit = _requests.FindIndex(request => request.Outcome == HttpOutcome.Success);
        if (isError && !haveAllEnded) return false;

        text = isError ? null : _requests[hit].Text;
        if (!isError) Trace("GET ", _requests[hit]);
        _requests.ForEach(End);
        _requests.Clear();
        if (text != null) _callback?.Invoke(text, hit);
        return true;
    }

    private void End(HttpTransfer request)
    {
        if (!request.IsDone)
        {
            Trace("Abort ", request);
            request.Abort();
        }
        else if (request.Outcome != HttpOutcome.Success)
        {
            InternalLog.Error("GET {0}: {1}. Code={2}", request.Request.Url, request.Error, request.Status);
        }
    }

    private void Trace(string what, HttpTransfer request)
    {
        if (_isTrace) InternalLog.Trace(what + request.Request.Url);
    }
}
