using Toolkit;

namespace Tessary.Blockwork;

internal static partial class BlockworkStatics
{
    /// <summary>Runs a task once, never inside the call. Null when no editor is on the screen; the task then never runs.</summary>
    public static ScheduledItem? SetTimeout(Action task, long milliseconds) => Starter.TopContainer?.schedule.Execute(task, milliseconds);

    public static ScheduledItem? SetTimeout<T>(Action<T> task, long milliseconds, T argument) =>
        SetTimeout(BindAction(task, argument), milliseconds);

    public static void ClearTimeout(ScheduledItem? item) => item?.Pause();
}
