namespace Tessary.Blockwork;

/// <summary>Takes edits back as if they had never been made, which undo doesn't: it leaves them to be redone.</summary>
internal partial class Workspace
{
    /// <summary>The history of a workspace at one moment, and whether its project had unsaved changes.</summary>
    internal sealed record Checkpoint(EventsAbstract[] Undo, EventsAbstract[] Redo, bool WasChanged);

    public Checkpoint MakeCheckpoint() => new([.. UndoStack], [.. RedoStack], DataBridge?.GetUIManager()?.Sb3Changed == true);

    public void ReturnTo(Checkpoint checkpoint)
    {
        // The oldest events may have been dropped since, so the count doesn't tell where the new ones begin.
        int firstNew = checkpoint.Undo is [.., var last] ? UndoStack.LastIndexOf(last) + 1 : 0;
        Replay([.. UndoStack.Skip(firstNew).Reverse()], forward: false);
        UndoStack.Clear();
        UndoStack.AddRange(checkpoint.Undo);
        RedoStack.Clear();
        RedoStack.AddRange(checkpoint.Redo);
        if (DataBridge?.GetUIManager() is { } screen) screen.Sb3Changed = checkpoint.WasChanged;
    }
}
