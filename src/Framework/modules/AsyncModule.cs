using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Completes the framework's tasks in every frame. What other threads post arrives in the engine's one queue.</summary>
[MornakModule("AsyncModule", -9000)]
public sealed class AsyncModule : MornakModule
{
    private static List<ITaskCompletionManager> Managers => ProgramState.Of<State>().Managers;

    /// <summary>It is polled in every frame, after those that were added before.</summary>
    public static void AddManager(ITaskCompletionManager manager) => Managers.Add(manager);

    public override void Initialize()
    {
        AddManager(ResourceAsyncExtensions.GetMananger());
        Managers.AddRange(UIPopupAsyncExtensions.GetManagers());
    }

    public override void Shutdown() { }

    public override void Update()
    {
        List<ITaskCompletionManager> managers = Managers;
        for (int i = 0, count = managers.Count; i < count; i++) managers[i].UpdateCompletedTasks();
        SingleThreadSyncContext.Instance.Update();
    }

    private sealed class State
    {
        public List<ITaskCompletionManager> Managers { get; } = [];
    }
}
