namespace Toolkit;

/// <summary>One replacement: at <paramref name="Start"/>, <paramref name="Removed"/> gave way to <paramref name="Inserted"/>.</summary>
/// <param name="Anchor">Selection to restore when the edit is taken back.</param>
internal sealed record TextEdit(int Start, string Removed, string Inserted, int Anchor, int Caret);

/// <summary>The edits of a text, for undo and redo. Letters typed in a row make one step.</summary>
internal sealed class EditHistory
{
    private const int MaxSteps = 500;

    private readonly List<TextEdit> _edits = [];
    private int _done;
    private bool _isStepOpen;

    public bool CanUndo => _done > 0;

    public bool CanRedo => _done < _edits.Count;

    /// <summary>The next edit will be a step of its own.</summary>
    public void EndStep() => _isStepOpen = false;

    public void Clear()
    {
        _edits.Clear();
        _done = 0;
        _isStepOpen = false;
    }

    public void Add(TextEdit edit)
    {
        _edits.RemoveRange(_done, _edits.Count - _done);
        if (_isStepOpen && Join(_edits[^1], edit) is { } joined)
        {
            _edits[^1] = joined;
            return;
        }
        if (_edits.Count == MaxSteps) _edits.RemoveAt(0);
        _edits.Add(edit);
        _done = _edits.Count;
        _isStepOpen = true;
    }

    /// <summary>The edit that takes back the last one; null when there is none.</summary>
    public TextEdit? Undo()
    {
        if (!CanUndo) return null;
        var edit = _edits[--_done];
        return edit with { Removed = edit.Inserted, Inserted = edit.Removed };
    }

    public TextEdit? Redo()
    {
        if (!CanRedo) return null;
        var edit = _edits[_done++];
        int end = edit.Start + edit.Inserted.Length;
        return edit with { Anchor = end, Caret = end };
    }

    private static TextEdit? Join(TextEdit last, TextEdit next)
    {
        bool goesOnTyping = next.Removed == "" && last.Inserted != "" && next.Start == last.Start + last.Inserted.Length;
        bool startsWord = char.IsWhiteSpace(last.Inserted.LastOrDefault()) && !char.IsWhiteSpace(next.Inserted.FirstOrDefault());
        if (goesOnTyping && !startsWord) return last with { Inserted = last.Inserted + next.Inserted };

        bool goesOnErasing = last.Inserted == "" && next.Inserted == "" && next.Start + next.Removed.Length == last.Start;
        return goesOnErasing ? last with { Start = next.Start, Removed = next.Removed + last.Removed } : null;
    }
}
