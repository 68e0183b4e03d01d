/*
 * Steps the test loop until a condition holds or a task has completed, then hands over the task's
 * result or throws its failure.
 */
namespace Tessary.Framework.Tests;

internal static class Waiting
{
    public static void StepUntil(this TestLoop loop, Func<bool> condition) => Patience.Until(condition, () => loop.Step());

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
