using Tessary.Proxy;

namespace Tessary.Blockwork;

using Listener = Variant<Action, Action<EventsAbstract>>;

internal partial class Workspace
{
    public const int MAX_UNDO = 1024;

    private readonly List<Listener> listeners = [];

    /// <summary>Recorded events, the oldest first.</summary>
    public readonly List<EventsAbstract> UndoStack = [];

    /// <summary>Undone events, the one to redo first at the end.</summary>
    public readonly List<EventsAbstract> RedoStack = [];

    public bool HasUndoStack() => CanReplay(UndoStack);

    public bool HasRedoStack() => CanReplay(RedoStack);

    /// <summary>Whether a step of undo or redo gives a field this value.</summary>
    public bool HistoryHasValue(string value) =>
        UndoStack.Concat(RedoStack).OfType<EventsBlockChange>().Any(change => change.OldValue == value || change.NewValue == value);

    public Action AddChangeListener(Action callback)
    {
        listeners.Add(callback);
        return callback;
    }

    public Action<EventsAbstract> AddChangeListener(Action<EventsAbstract> callback)
    {
        listeners.Add(callback);
        return callback;
    }

    public void RemoveChangeListener(Action callback) => listeners.Remove(callback);

    public void RemoveChangeListener(Action<EventsAbstract> callback) => listeners.Remove(callback);

    /// <summary>Records an event of this workspace and calls the listeners.</summary>
    public void FireChangeListener(EventsAbstract e)
    {
        if (e.RecordUndo)
        {
            Record(e);
            TargetDataChange();
        }
        Scripts.Follow(e);
        if (listeners.Count == 0) return;
        foreach (var listener in listeners.ToArray())
            if (listener.Is<Action>()) listener.Get<Action>()();
            else listener.Get<Action<EventsAbstract>>()(e);
    }

    private void Record(EventsAbstract e)
    {
        if (e is not EventsBlockChange change) UndoStack.Add(e);
        else if (UndoStack.LastOrDefault() is EventsBlockChange last && Continues(last, change)) Extend(last, change);
        else UndoStack.Add(new EventsBlockChange(change)); // fields use their event again
        RedoStack.Clear();
        if (UndoStack.Count > MAX_UNDO) DropOldestStep();
    }

    private void Extend(EventsBlockChange last, EventsBlockChange change)
    {
        last.NewValue = change.NewValue;
        if (last.IsNull()) UndoStack.RemoveAt(UndoStack.Count - 1); // the old value is back: nothing is left to undo
    }

    /// <summary>A step goes whole or not at all; the one that is being recorded stays, however long it gets.</summary>
    private void DropOldestStep()
    {
        string? group = UndoStack[0].Group;
        if (string.IsNullOrEmpty(group)) UndoStack.RemoveAt(0);
        else if (group != UndoStack[^1].Group) UndoStack.RemoveRange(0, UndoStack.FindIndex(e => e.Group != group));
    }

    private static bool Continues(EventsBlockChange last, EventsBlockChange change) =>
        !string.IsNullOrEmpty(change.Group) && last.Group == change.Group && last.BlockId == change.BlockId
        && last.WorkspaceId == change.WorkspaceId && last.Element == change.Element && last.Name == change.Name;

    /// <summary>Takes back the last group of events, or does it again.</summary>
    public void Undo(bool redo)
    {
        BlockworkStatics.OpenComment?.Commit();
        var (source, destination) = redo ? (RedoStack, UndoStack) : (UndoStack, RedoStack);
        if (!CanReplay(source)) return;
        TargetDataChange();

        List<EventsAbstract> queue = LastStep(source);
        source.RemoveRange(source.Count - queue.Count, queue.Count);
        destination.AddRange(queue);
        Replay(queue, redo);
        OrvaneStatics.fireEvent(this, redo ? "s3_workspace_menu_redo" : "s3_workspace_menu_undo", null);
    }

    /// <summary>False also for a step that would add, delete or redesign blocks which the host has fixed since.</summary>
    private static bool CanReplay(List<EventsAbstract> history) =>
        history.Count > 0 && !(IDEProxy.StaticBlock && LastStep(history).Exists(
            e => e is EventsBlockCreate { Xml.Name: "block" } or EventsBlockDelete { OldXml.Name: "block" }
                or EventsBlockChange { Element: "mutation" }));

    /// <summary>The newest event first.</summary>
    private static List<EventsAbstract> LastStep(List<EventsAbstract> history)
    {
        string? group = history[^1].Group;
        int first = string.IsNullOrEmpty(group) ? history.Count - 1 : history.FindLastIndex(e => e.Group != group) + 1;
        List<EventsAbstract> step = history[first..];
        step.Reverse();
        return step;
    }

    /// <param name="queue">In the order in which they are to run.</param>
    private static void Replay(List<EventsAbstract> queue, bool forward)
    {
        var events = Events.Filter(queue, forward);
        Events.recordUndo = false;
        try
        {
            using (Events.Off("workspace undo selected")) BlockworkStatics.selected?.UnSelect();
            foreach (var e in events) e.Run(forward);
        }
        finally
        {
            Events.recordUndo = true;
        }
    }

    public void ClearUndo()
    {
        UndoStack.Clear();
        RedoStack.Clear();
        Events.ClearPendingUndo();
    }
}
