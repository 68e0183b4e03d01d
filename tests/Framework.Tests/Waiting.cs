namespace Tessary.Framework.Tests;

internal static class Waiting
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    /// <summary>Lets frames pass, and gives other threads time, until the condition holds.</summary>
    public static void StepUntil(this TestLoop loop, Func<bool> condition)
    {
        DateTime start = DateTime.UtcNow;
        while (!condition())
        {
            Assert.True(DateTime.UtcNow - start < Patience, "It never happened.");
            loop.Step();
            Thread.Sleep(1);
        }
    }

    public static T Finish<T>(this TestLoop loop, KxTask<T> task)
    {
        loop.StepUntil(() => task.IsCompleted);
        return task.Result;
    }

    public static void Finish(this TestLoop loop, KxTask task)
    {
        loop.StepUntil(() => task.IsCompleted);
        task.GetResult();
    }
}
