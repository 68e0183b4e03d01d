namespace TestKit;

public static class Allocations
{
    private const int WarmUps = 50;
    private const int Rounds = 3;

    /// <summary>
    /// The bytes that the action takes from this thread's memory when it runs so many times, once all is warm.
    /// The least of a few rounds counts, because the runtime itself takes some now and then.
    /// </summary>
    public static long AllocatedBy(Action action, int times)
    {
        for (var i = 0; i < WarmUps; i++) action();
        var least = long.MaxValue;
        for (var round = 0; round < Rounds; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < times; i++) action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
