using System.Runtime.ExceptionServices;

namespace Engine;

/// <summary>Runs the program where deep trees are safe: elements and blocks nest more than a thousand levels deep.</summary>
public static class MainThread
{
    private const int StackBytes = 64 << 20;

    /// <summary>Runs the program to its end on a thread with a large stack, and returns its exit code.</summary>
    public static int Run(Func<int> program)
    {
        // The windows of macOS live only on the thread that the system started.
        if (OperatingSystem.IsMacOS()) return program();

        int exitCode = 0;
        ExceptionDispatchInfo? failure = null;
        var thread = new Thread(() =>
        {
            try
            {
                exitCode = program();
            }
            catch (Exception exception)
            {
                failure = ExceptionDispatchInfo.Capture(exception);
            }
        }, StackBytes);
        thread.Start();
        thread.Join();
        failure?.Throw();
        return exitCode;
    }
}
