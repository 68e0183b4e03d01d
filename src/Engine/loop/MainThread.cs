using System.Runtime.ExceptionServices;

namespace Engine;

/// <summary>Runs the program where deep trees are safe: elements and blocks nest more than a thousand levels deep.</summary>
public static class MainThread
{
    private const int StackBytes = 64 << 20;

    /// <summary>Runs the action to its end on a thread with a large stack.</summary>
    public static void Run(Action action)
    {
        if (OperatingSystem.IsMacOS())
        {
            // Its windows live only on the thread that the system started.
            action();
            return;
        }

        ExceptionDispatchInfo? failure = null;
        var thread = new Thread(() =>
        {
            try
            {
                action();
            }
            catch (Exception exception)
            {
                failure = ExceptionDispatchInfo.Capture(exception);
            }
        }, StackBytes);
        thread.Start();
        thread.Join();
        failure?.Throw();
    }
}
