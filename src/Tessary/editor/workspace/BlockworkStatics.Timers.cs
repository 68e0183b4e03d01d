namespace Tessary.Blockwork;

internal static partial class BlockworkStatics
{
    /// <summary>Runs an action once after some milliseconds, on the main thread. Null while no editor is on the screen.</summary>
    public static Func<Action, long, IDisposable>? Scheduler { get; set; }

    /// <summary>Null when there is no editor on the screen; the task then never runs.</summary>
    public static IDisposable? SetTimeout(Action task, long milliseconds) => Scheduler?.Invoke(task, milliseconds);

    public static void ClearTimeout(IDisposable? item) => item?.Dispose();
}
