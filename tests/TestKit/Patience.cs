using System.Diagnostics;
using System.Runtime.CompilerServices;
using Xunit;

namespace TestKit;

/// <summary>Waiting for other threads. The limit only ends a test that would hang; it measures nothing.</summary>
public static class Patience
{
    private static readonly TimeSpan Limit = TimeSpan.FromMinutes(1);

    /// <summary>Runs frames, and gives other threads time, until the condition holds.</summary>
    public static void Until(Func<bool> condition, Action runFrame, [CallerArgumentExpression(nameof(condition))] string awaited = "")
    {
        var watch = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(watch.Elapsed < Limit, $"This never came true: {awaited}");
            runFrame();
            Thread.Sleep(1);
        }
    }
}
