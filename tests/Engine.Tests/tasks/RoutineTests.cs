/*
 * Checks when routines written as iterators go on, how they wait, and what stopping or failing
 * does to them. Start runs a routine up to its first yield; after that a context stepped by hand
 * carries it on, and what it tells is compared with the expected lines. A comparison empties the
 * story, so the next one sees only new lines. Time comes from a test clock that moves only when
 * advanced.
 */
using System.Collections;

namespace Engine.Tests;

public sealed class RoutineTests : IDisposable
{
    private readonly TestClock _clock = new();
    private readonly MainContext _main;
    private readonly List<string> _story = [];

    public RoutineTests() => _main = new MainContext(_clock);

    public void Dispose() => _main.Dispose();

    [Fact]
    public void Steps_run_at_once_and_then_once_a_frame()
    {
        IEnumerator Steps()
        {
            _story.Add("first");
            yield return null;
            _story.Add("second");
            // A yielded iterator starts in the same step, so "second" and "inner" are told
            // together.
            yield return Inner();
            _story.Add("after inner");
            yield return WaitForEndOfFrame.Instance;
            _story.Add("end of frame");
        }

        IEnumerator Inner()
        {
            _story.Add("inner");
            // A value that is no kind of wait counts like null and holds the routine for one
            // frame.
            yield return "a value for whoever reads it";
        }

        var routine = _main.Routines.Start(Steps());
        AssertStory("first");
        _main.Step(); // The frame in which it started.
        AssertStory();
        _main.Step();
        AssertStory("second", "inner");
        // The outer routine goes on in the same update in which the inner one ends, without losing
        // a frame.
        _main.UpdateRoutines();
        AssertStory("after inner");
        // A further update does not wake a routine that waits for the end of the frame; only
        // EndFrame does.
        _main.UpdateRoutines();
        AssertStory();
        _main.EndFrame();
        AssertStory("end of frame");
        Assert.False(routine.IsRunning);
    }

    [Fact]
    public void Wait_is_polled_when_yielded_and_then_once_a_frame()
    {
        var wait = new FramesWait(2);

        IEnumerator Steps()
        {
            yield return wait;
            _story.Add("went on");
            yield return new FramesWait(0);
            _story.Add("had nothing to wait for");
        }

        _main.Routines.Start(Steps());
        // The first poll comes inside Start, so a wait that is already over costs no frame.
        Assert.Equal(1, wait.Polls);
        _main.Step(); // The frame in which it started.
        Assert.Equal(1, wait.Polls);
        _main.Step();
        Assert.Equal(2, wait.Polls);
        AssertStory();
        _main.Step();
        // The third poll ends the wait of 2. The wait of 0 is over at its first poll, so both
        // lines come in one step.
        AssertStory("went on", "had nothing to wait for");
    }

    [Fact]
    public void Stopped_routine_cleans_up_and_rests()
    {
        // Declared ahead so that the iterator can reach its own routine, which is assigned before
        // a step runs the part that uses it.
        Routine? routine = null;

        IEnumerator Steps(bool stopsItself)
        {
            try
            {
                yield return null;
                // Stops the routine while its own code is running. It still gets to the next
                // yield, but must not go on from there, and the finally block must run just once.
                if (stopsItself) _main.Routines.Stop(routine);
                yield return null;
                _story.Add("must not happen");
            }
            finally
            {
                _story.Add("cleaned up");
            }
        }

        // Stopping a suspended routine runs its finally block at once, without a step.
        _main.Routines.Stop(_main.Routines.Start(Steps(false)));
        AssertStory("cleaned up");
        routine = _main.Routines.Start(Steps(true));
        for (var i = 0; i < 4; i++) _main.Step();
        AssertStory("cleaned up");
        _main.Routines.Start(Steps(false));
        _main.Routines.Start(Steps(false));
        _main.Routines.StopAll();
        for (var i = 0; i < 4; i++) _main.Step();
        AssertStory("cleaned up", "cleaned up");
        // Null is accepted and does nothing.
        _main.Routines.Stop(null);
    }

    [Fact]
    public void Failing_routine_leaves_the_others_running()
    {
        IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException("expected by a test");
        }

        IEnumerator Count()
        {
            for (var i = 0; i < 3; i++)
            {
                _story.Add($"{i}");
                yield return new WaitForSeconds(1);
            }
        }

        var failing = _main.Routines.Start(Fail());
        _main.Routines.Start(Count());
        // The clock reads 0, 0.5, 1, 1.5 and 2 at the five steps. "0" is told by Start, "1" at the
        // third step and "2" at the fifth, though the other routine failed at the second.
        for (var i = 0; i < 5; i++)
        {
            _main.Step();
            _clock.Advance(0.5);
        }
        Assert.False(failing.IsRunning);
        AssertStory("0", "1", "2");
    }

    private void AssertStory(params string[] expected)
    {
        Assert.Equal(expected, _story);
        _story.Clear();
    }

    private sealed class FramesWait(int frames) : IWait
    {
        public int Polls { get; private set; }

        /// <summary>
        /// Reading it counts as a poll. With 2 frames it gives true, true and then false.
        /// </summary>
        public bool keepWaiting => Polls++ < frames;
    }
}
