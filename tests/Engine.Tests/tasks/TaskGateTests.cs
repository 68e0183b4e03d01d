/*
 * Checks that a gate with a single place lets waiting work in one after another, even when that
 * work throws before it returns a task or is done at once.
 */
namespace Engine.Tests;

public sealed class TaskGateTests
{
    [Fact]
    public void Work_that_ends_or_fails_the_moment_it_is_let_in_gives_its_place_back()
    {
        using var main = new MainContext(new TestClock());
        var gate = new TaskGate(places: 1);
        var slow = new TaskCompletionSource<int>();
        Task<int> first = gate.Run(() => slow.Task);
        Task<int> failing = gate.Run<int>(() => throw new FormatException());
        Task<int> quick = gate.Run(() => Task.FromResult(2));
        Assert.False(quick.IsCompleted);

        slow.SetResult(1);
        main.Step();
        // Can finish at once only if the failed and the quick work have both given the place back.
        Task<int> later = gate.Run(() => Task.FromResult(3));

        Assert.IsType<FormatException>(failing.Exception?.InnerException);
        Assert.All([first, quick, later], task => Assert.True(task.IsCompletedSuccessfully));
    }
}
