using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>The framework's door to the main thread. It has no queue of its own: the program has one, the engine's.</summary>
public sealed class SingleThreadSyncContext : SynchronizationContext
{
    private readonly MainContext _main = MainContext.Current;

    public static SingleThreadSyncContext Instance => ProgramState.Of<SingleThreadSyncContext>();

    /// <summary>On the main thread the callback runs at once.</summary>
    public override void Post(SendOrPostCallback callback, object? state)
    {
        if (_main.IsMainThread) callback(state);
        else _main.Post(callback, state);
    }

    /// <summary>Runs what other threads posted, with a step of the task runner before each and after the last.</summary>
    /// <returns>Whether anything had been posted.</returns>
    public bool Update()
    {
        bool ran = false;
        while (true)
        {
            KxTaskRunner.Update();
            if (!_main.RunNextPosted()) return ran;
            ran = true;
        }
    }
}
