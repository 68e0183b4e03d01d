namespace Tessary.IDEGUI;

/// <summary>
/// Limits how many downloads run at once. Of those that wait, the newest is next: it is the one that the child is looking at.
/// Main thread only.
/// </summary>
internal sealed class DownloadQueue(int mostAtOnce)
{
    private readonly List<TaskCompletionSource> waitingList = [];
    private int _running;

    public async Task<T> Run<T>(Func<Task<T>> download, CancellationToken cancel)
    {
        var turn = new TaskCompletionSource();
        using (cancel.Register(() => turn.TrySetCanceled(cancel)))
        {
            waitingList.Add(turn);
            FireLoaders();
            await turn.Task;
        }

        try
        {
            return await download();
        }
        finally
        {
            _running--;
            FireLoaders();
        }
    }

    private void FireLoaders()
    {
        CheckCanceled();
        while (_running < mostAtOnce && waitingList is [.., var newest])
        {
            waitingList.RemoveAt(waitingList.Count - 1);
            _running++;
            if (!newest.TrySetResult()) _running--; // cancelled by a download that this loop has started
        }
    }

    private void CheckCanceled() => waitingList.RemoveAll(turn => turn.Task.IsCanceled);
}
