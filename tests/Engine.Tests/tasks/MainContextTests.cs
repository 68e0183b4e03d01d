/*
 * Checks on which step of the main context awaited waits, posted actions and thread switches go
 * on, and that failures nobody awaits reach the log. The tests drive frames by hand, with Step for
 * a whole frame or UpdateTasks and EndFrame for its parts, and time passes only when they advance
 * the clock. Creating the context comes first, as the static waits are used without naming one.
 */
namespace Engine.Tests;

public sealed class MainContextTests : IDisposable
{
    private readonly TestClock _clock = new();
    private readonly MainContext _main;
    private readonly List<string> _story = [];

    public MainContextTests() => _main = new MainContext(_clock);

    public void Dispose() => _main.Dispose();

    [Fact]
    public void Waits_go_on_in_their_frame()
    {
        async Task Run()
        {
            _story.Add("start");
            await Wait.NextFrame();
            _story.Add("next");
            await Wait.NextFrame();
            _story.Add("next");
            await Wait.EndOfFrame();
            _story.Add("end of frame");
            await Wait.Delay(500);
            _story.Add("delay");
            await Wait.Until(() => _clock.Now > 2);
            _story.Add("condition");
        }

        // Runs up to its first wait within this call, so "start" is told before any step.
        _ = Run();
        AssertStory("start");
        _main.Step(); // The frame in which it started.
        AssertStory();
        // Only one "next" is told: a wait begun while the frame's tasks run is not ended by that
        // same run.
        _main.Step();
        AssertStory("next");
        // The frame is taken in two parts here, to show that the end-of-frame wait is ended by
        // EndFrame and not by the tasks' update.
        _main.UpdateTasks();
        AssertStory("next");
        _main.EndFrame();
        AssertStory("end of frame");
        // 0.4 seconds are short of the 500 milliseconds; the next 0.2 bring them to 0.6.
        _clock.Advance(0.4);
        _main.Step();
        AssertStory();
        _clock.Advance(0.2);
        _main.Step();
        AssertStory("delay");
        _clock.Advance(2);
        _main.Step();
        AssertStory("condition");
    }

    [Fact]
    public void Cancelled_waits_end_within_a_frame()
    {
        using var cancel = new CancellationTokenSource();
        // The last two could not end on their own during the test, so only the token can finish
        // them.
        Task[] waits =
        [
            Wait.NextFrame(cancel.Token), Wait.EndOfFrame(cancel.Token),
            Wait.Delay(1e6, cancel.Token), Wait.Until(() => false, cancel.Token),
        ];
        cancel.Cancel();
        _main.Step();
        Assert.All(waits, wait => Assert.True(wait.IsCanceled));
        // With a token already cancelled, even a delay of zero is cancelled at once, without a
        // step.
        Assert.True(Wait.Delay(0, cancel.Token).IsCanceled);
    }

    [Fact]
    public void Work_moves_to_another_thread_and_back()
    {
        async Task Run()
        {
            Tell();
            await SwitchTo.Worker();
            Tell();
            await SwitchTo.MainThread();
            Tell();
        }

        void Tell() => _story.Add(_main.IsMainThread ? "main thread" : "worker");

        var task = Run();
        // The worker runs in real time and the way back needs a step, so stepping is repeated
        // until the task is done.
        Patience.Until(() => task.IsCompleted, _main.Step);
        AssertStory("main thread", "worker", "main thread");
    }

    [Fact]
    public void Posted_actions_run_at_once_here_and_in_order_from_elsewhere()
    {
        _main.Post(() => _story.Add("here"));
        AssertStory("here");

        var worker = new Thread(() =>
        {
            _main.Post(() => _story.Add("first"));
            // A failing action must not keep the one posted after it from running.
            _main.Post(() => throw new InvalidOperationException("expected by a test"));
            _main.Post(() => _story.Add("second"));
        });
        worker.Start();
        // After the join all three are posted, so the empty story shows that they wait for a step.
        worker.Join();
        AssertStory();
        _main.Step();
        AssertStory("first", "second");
    }

    [Fact]
    public void Failure_that_nobody_awaits_is_logged_once()
    {
        // The test runner puts a context of its own before the first one and swallows failures there.
        using var main = new MainContext(_clock);
        // A text of its own lets the test count its messages among whatever else is logged
        // meanwhile.
        var text = Guid.NewGuid().ToString();
        using var log = new LogRecorder();

        async Task Fail()
        {
            await Wait.NextFrame();
            throw new InvalidOperationException(text);
        }

        // An exception from an async void method goes to the synchronization context that was
        // current when it was called.
        async void FailAlone() => await Fail();

        Fail().Forget();
        FailAlone();
        // This task is simply dropped. Its exception is noticed only when the task is finalized,
        // hence the collection below.
        Start(() => Fail());
        // The step of the starting frame does not end NextFrame, so at least two are needed.
        for (var i = 0; i < 3; i++) main.Step();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // One message for each of the three ways to leave a failure alone.
        Assert.Equal(3, log.Messages.Count(message => message.Contains(text)));
    }

    // In a method of its own, so that the task can be collected.
    private static void Start(Func<Task> action) => action();

    private void AssertStory(params string[] expected)
    {
        Assert.Equal(expected, _story);
        _story.Clear();
    }
}
