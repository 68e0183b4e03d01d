namespace TestKit;

public static class Allocations
{
    private const int WarmUps = 50;

    /// <summary>The bytes that the action takes from this thread's memory when it runs so many times, once all is warm.</summary>
    public static long AllocatedBy(Action action, int times)
    {
        for (var i = 0; i < WarmUps; i++) action();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < times; i++) action();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
