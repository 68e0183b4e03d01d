/*
 * Checks the KxTask types: how outcomes pass through awaiting methods, how timers, conditions and
 * threads complete tasks, and how a manager spreads completions over frames. Most results appear
 * only when the loop is stepped, or when an update is called directly, so the tests count steps to
 * tell when something happened. The loop belongs to the test object and is disposed of after it.
 */
namespace Tessary.Framework.Tests;

public sealed class TaskTests : IDisposable
{
    private readonly TestLoop _loop = new(8, 8);

    public void Dispose() => _loop.Dispose();

    [Theory]
    [InlineData(AwaiterStatus.Succeeded, "8")]
    [InlineData(AwaiterStatus.Faulted, "(Faulted)")]
    [InlineData(AwaiterStatus.Canceled, "(Canceled)")]
    public void Outcome_travels_up_a_chain_inside_the_completing_call(AwaiterStatus outcome, string text)
    {
        var source = new KxTaskCompletionSource<int>();
        // Two awaiting methods sit on top of the source, so the result 2 becomes 4 and then 8; a
        // fault or a cancellation has to pass through both.
        KxTask<int> chain = Double(Double(source.Task));
        Assert.Equal("(Pending)", chain.ToString());
        Assert.Throws<NotSupportedException>(() => chain.Result);

        if (outcome == AwaiterStatus.Succeeded) source.SetResult(2);
        else if (outcome == AwaiterStatus.Faulted) source.SetException(new FormatException());
        else source.TrySetCanceled();

        // No step lies between completing the source and this check, so the continuations must
        // have run inside the completing call.
        Assert.Equal((outcome, text), (chain.Status, chain.ToString()));
        Assert.False(source.TrySetResult(5));
        Assert.Throws<InvalidOperationException>(() => source.SetResult(5));
        // Awaiting a source that has already ended gives the same outcome as waiting for it did.
        Assert.Equal(text, Double(Double(source.Task)).ToString());
    }

    [Fact]
    public void Delays_end_in_the_order_of_their_times_however_many_there_are()
    {
        var ended = new List<int>();
        // The longest delay, 1000 ms, is created first and the shortest, 10 ms, last, so ending in
        // order of creation would be noticed.
        foreach (int ms in Enumerable.Range(1, 100).Reverse()) KxTimer.Create(ms * 10, _ => ended.Add(ms));
        KxTask canceled = CanceledTimer(), failed = KxTimer.Create(0, _ => throw new FormatException()).tcs.Task;
        // Even a delay of zero waits for a step; its callback has not run yet.
        Assert.False(failed.IsCompleted);

        _loop.Step(30);
        // Thirty steps come to about 500 ms; the timer due right at that limit may or may not have
        // ended.
        Assert.InRange(ended.Count, 49, 50);
        // Cancel does not settle the task at once: it is still pending here and canceled by the
        // last check.
        Assert.Equal((AwaiterStatus.Pending, AwaiterStatus.Faulted), (canceled.Status, failed.Status));
        _loop.Step(31);
        Assert.Equal(Enumerable.Range(1, 100), ended);
        Assert.Equal(AwaiterStatus.Canceled, canceled.Status);

        static KxTask CanceledTimer()
        {
            var timer = KxTimer.Create(int.MaxValue, null);
            timer.Cancel();
            return timer.tcs.Task;
        }
    }

    [Fact]
    public void Endless_delays_of_nothing_take_one_turn_a_step()
    {
        int turns = 0;
        Spin().Coroutine();
        KxTaskRunner.Update();
        KxTaskRunner.Update();
        Assert.Equal(2, turns);

        async KxVoid Spin()
        {
            // The delay must wait for the next update even though its time is below zero; if it
            // completed at once, this loop would never return to the test.
            for (; ; turns++) await KxTask.Delay(-1);
        }
    }

    [Fact]
    public void Failing_condition_fails_only_its_own_task()
    {
        bool isLater = false;
        // The failing condition is registered first, so an exception that escaped the check of
        // conditions could keep the second one from being asked.
        KxTask failing = KxTask.When(() => isLater ? throw new FormatException() : false), sound = KxTask.When(() => isLater);
        _loop.Step(2);
        Assert.False(sound.IsCompleted);
        isLater = true;
        _loop.Step();
        Assert.Equal((AwaiterStatus.Faulted, AwaiterStatus.Succeeded), (failing.Status, sound.Status));
    }

    [Fact]
    public void Work_of_a_thread_ends_on_the_main_thread()
    {
        int main = Environment.CurrentManagedThreadId;
        var (worker, resumed) = _loop.Finish(Work());
        Assert.NotEqual(main, worker);
        Assert.Equal(main, resumed);
        Assert.Throws<FormatException>(() => _loop.Finish(KxTask.ThreadStart(() => throw new FormatException())));

        // Tuple items are evaluated from left to right, so the second id is read after the await
        // has resumed, on the thread that resumed it.
        static async KxTask<(int, int)> Work() =>
            (await KxTask.ThreadStart(() => Environment.CurrentManagedThreadId), Environment.CurrentManagedThreadId);
    }

    [Fact]
    public void Manager_completes_sixteen_a_frame_and_forgets_none()
    {
        var manager = new EvenManager();
        var sources = Enumerable.Range(0, 300).Select(_ => new KxTaskCompletionSource<int>()).ToArray();
        // The loader -1 makes IsComplete throw, which must fault its own source and leave the
        // others in place.
        for (int i = 0; i < sources.Length; i++) manager.Add(i == 0 ? -1 : i, sources[i]);

        manager.UpdateCompletedTasks();
        Assert.Equal(AwaiterStatus.Faulted, sources[0].Status);
        Assert.Equal(16, sources.Count(source => source.IsCompleted));
        for (int i = 0; i < 9; i++) manager.UpdateCompletedTasks();
        // Ten calls allow 160 completions, enough for the 149 even numbers from 2 to 298 and the
        // faulted one; the 150 odd ones stay pending.
        Assert.Equal(150, sources.Count(source => source.IsCompleted));
        Assert.Equal(298, sources[298].Task.Result);
    }

    private static async KxTask<int> Double(KxTask<int> task) => await task * 2;

    private sealed class EvenManager : TaskCompletionManager<int, int>
    {
        public override bool IsComplete(int loader) => loader < 0 ? throw new FormatException() : loader % 2 == 0;

        public override void OnComplete(int loader, KxTaskCompletionSource<int> tcs) => tcs.SetResult(loader);
    }
}
