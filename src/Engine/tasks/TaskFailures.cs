namespace Engine;

/// <summary>Brings failures to the log that nobody awaits.</summary>
public static class TaskFailures
{
    static TaskFailures() => TaskScheduler.UnobservedTaskException += (_, e) =>
    {
        e.SetObserved();
        foreach (var failure in e.Exception.InnerExceptions) EngineLog.Error(failure, "A task failed");
    };

    /// <summary>For a task that nobody awaits: its failure is logged as soon as it happens. Being cancelled is none.</summary>
    public static async void Forget(this Task task, string message = "A task failed")
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception failure)
        {
            EngineLog.Error(failure, message);
        }
    }

    // The static constructor subscribes, once for all loops.
    internal static void LogUnobserved() { }
}
