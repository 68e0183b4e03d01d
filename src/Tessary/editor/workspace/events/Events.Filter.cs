namespace Tessary.Blockwork;

internal static partial class Events
{
    private sealed class HashValue(EventsAbstract e, int index)
    {
        public readonly EventsAbstract event_ = e;
        public int index = index;
    }

    /// <summary>
    /// Merges events that follow up on each other and drops those that change nothing. Undo (<paramref name="forward"/>
    /// false) takes and gives the newest first. Changes of a block's inputs come first in both directions, because the
    /// other events may need those inputs.
    /// </summary>
    public static List<EventsAbstract> Filter(IReadOnlyList<EventsAbstract> queueIn, bool forward)
    {
        var merged = new List<EventsAbstract>();
        var last = new Dictionary<(string, string?, string), HashValue>();
        for (var i = 0; i < queueIn.Count; i++)
        {
            var e = queueIn[forward ? i : queueIn.Count - 1 - i];
            var key = (e.Type, e.BlockId, e.WorkspaceId);
            if (last.TryGetValue(key, out var entry))
            {
                if (MergeInto(entry, e, i)) continue;
                last[key] = new(e, 1);
            }
            else
            {
                last[key] = new(e, i);
            }
            merged.Add(e);
        }
        merged.RemoveAll(e => e.IsNull());
        if (!forward) merged.Reverse();

        for (var i = 1; i < merged.Count; i++)
        {
            if (merged[i] is EventsBlockChange { Element: "mutation" } mutation)
            {
                merged.RemoveAt(i);
                merged.Insert(0, mutation);
            }
        }
        return merged;
    }

    private static bool MergeInto(HashValue entry, EventsAbstract e, int position)
    {
        if (e.Type == MOVE && entry.index == position - 1)
        {
            if (entry.event_ is EventsBlockMove first && e is EventsBlockMove next)
            {
                first.NewParentId = next.NewParentId;
                first.NewInputName = next.NewInputName;
                first.newCoordinate = next.newCoordinate;
                entry.index = position;
            }
            else
            {
                BlockLog.Warn("Event type cast error.");
            }
            return true;
        }
        if (entry.event_ is EventsBlockChange old && e is EventsBlockChange change && old.Element == change.Element
            && old.Name == change.Name)
        {
            old.NewValue = change.NewValue;
            return true;
        }
        if (entry.event_ is EventsUI { Element: "commentOpen" } opened && e is EventsUI { Element: "click" } click)
        {
            opened.NewValue = click.NewValue;
            return true;
        }
        return false;
    }
}
