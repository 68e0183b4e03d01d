using System.Collections;
using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Completes the tasks that wait for a time or a condition. Main thread only.</summary>
public static class KxTaskRunner
{
    private static State Runner => ProgramState.Of<State>();

    /// <summary>The condition is asked at once and then in every step, so it should be cheap.</summary>
    public static KxTask CreateWhenTask(Func<bool> condition)
    {
        var task = new WhenTask(condition, new());
        if (condition())
        {
            task.Source.SetResult();
        }
        else
        {
            Runner.WhenTasks.Add(task);
            KeepStepping();
        }

        return task.Source.Task;
    }

    public static void Update()
    {
        KxTimer.Update();
        List<WhenTask> tasks = Runner.WhenTasks;
        // What resumed methods add waits for the next step.
        for (int i = 0, count = tasks.Count; i < count; i++) tasks[i].Ask();
        tasks.RemoveAll(static task => task.Source.IsCompleted);
    }

    /// <summary>Makes sure of a step in every frame, also where no module engine runs.</summary>
    internal static void KeepStepping()
    {
        State runner = Runner;
        if (runner.Steps is not { IsRunning: true }) runner.Steps = new RoutineHost(MainContext.Current).Start(StepEveryFrame());
    }

    private static IEnumerator StepEveryFrame()
    {
        while (true)
        {
            yield return null;
            Update();
        }
    }

    private sealed record WhenTask(Func<bool> IsComplete, KxTaskCompletionSource Source)
    {
        public void Ask()
        {
            try
            {
                if (Source.IsCompleted || !IsComplete()) return;
            }
            catch (Exception failure)
            {
                Source.SetException(failure);
                return;
            }

            Source.SetResult();
        }
    }

    private sealed class State
    {
        public List<WhenTask> WhenTasks { get; } = new(32);

        public Routine? Steps { get; set; }
    }
}
