namespace Toolkit;

public enum TextStep { Character, Word, All }

/// <summary>
/// A text while a person edits it: caret, selection, composition, undo. Knows nothing of windows and drawing; moves
/// that follow the lines on the screen come as places found by a <see cref="TextLayout"/>.
/// </summary>
/// <remarks>Methods that edit return whether the text changed. Places count UTF-16 units.</remarks>
public sealed class TextEditor
{
    private readonly EditHistory _history = new();

    public string Text { get; private set; } = "";

    /// <summary>The moving end of the selection.</summary>
    public int Caret { get; private set; }

    /// <summary>The fixed end of the selection; equal to the caret when nothing is selected.</summary>
    public int Anchor { get; private set; }

    /// <summary>Whether the caret shows at the end of a wrapped line and not at the start of the next.</summary>
    public bool IsCaretAtLineEnd { get; private set; }

    public int SelectionStart => Math.Min(Caret, Anchor);

    public int SelectionEnd => Math.Max(Caret, Anchor);

    public bool HasSelection => Caret != Anchor;

    public string SelectedText => Text[SelectionStart..SelectionEnd];

    public bool IsMultiline { get; set; }

    /// <summary>In UTF-16 units. Holds for what a person enters, not for <see cref="SetText"/>.</summary>
    public int MaxLength { get; set; } = int.MaxValue;

    /// <summary>Changes what is typed or pasted before it goes in.</summary>
    public Func<string, string>? Filter { get; set; }

    /// <summary>Refuses an edit by looking at the text that would come of it.</summary>
    public Func<string, bool>? Validator { get; set; }

    /// <summary>What an input method is composing. It stands in place of the selection and is not part of the text yet.</summary>
    public string Composition { get; private set; } = "";

    /// <summary>The part of <see cref="Composition"/> that is being converted.</summary>
    public (int Start, int Length) CompositionSelection { get; private set; }

    public bool IsComposing => Composition.Length > 0;

    /// <summary>The text as it looks while composing.</summary>
    public string ShownText =>
        IsComposing ? string.Concat(Text.AsSpan(0, SelectionStart), Composition, Text.AsSpan(SelectionEnd)) : Text;

    /// <summary>Where the caret stands in <see cref="ShownText"/>.</summary>
    public int ShownCaret =>
        IsComposing ? SelectionStart + CompositionSelection.Start + CompositionSelection.Length : Caret;

    public bool CanUndo => _history.CanUndo;

    public bool CanRedo => _history.CanRedo;

    /// <summary>Replaces the text from outside. The history begins anew.</summary>
    public void SetText(string text)
    {
        if (Text == text) return;
        Text = text;
        _history.Clear();
        StopComposing();
        Select(Anchor, Caret);
    }

    public void Select(int anchor, int caret, bool atLineEnd = false)
    {
        _history.EndStep();
        Anchor = Snap(anchor);
        Caret = Snap(caret);
        IsCaretAtLineEnd = atLineEnd;
    }

    public void SelectAll() => Select(0, Text.Length);

    /// <summary>Selects the word, or the run of spaces or signs, at a place.</summary>
    public void SelectWord(int index) => Select(Words.StartAt(Text, index), Words.EndAt(Text, index));

    /// <param name="extend">Whether the selection grows with the caret.</param>
    public void MoveTo(TextPlace place, bool extend) =>
        Select(extend ? Anchor : place.Index, place.Index, place.AtLineEnd);

    public void Move(TextStep step, bool forward, bool extend)
    {
        // Without Shift an arrow leaves the selection at that side.
        bool leavesSelection = HasSelection && !extend && step == TextStep.Character;
        int side = forward ? SelectionEnd : SelectionStart;
        MoveTo(new TextPlace(leavesSelection ? side : Find(step, forward)), extend);
    }

    /// <summary>Enters text in place of the selection, as far as the rules of this editor let it in.</summary>
    public bool Insert(string typed)
    {
        StopComposing();
        string text = Clean(typed);
        if (Filter != null) text = Filter(text);
        text = CutToRoom(text);
        if (text.Length == 0 && (typed.Length > 0 || !HasSelection)) return false;
        return Replace(SelectionStart, SelectionEnd, text);
    }

    /// <summary>Enters text like <see cref="Insert"/>, as one step of its own, which undo takes back alone.</summary>
    public bool Paste(string text)
    {
        _history.EndStep();
        bool isChanged = Insert(text);
        _history.EndStep();
        return isChanged;
    }

    /// <summary>Removes the selection, else what lies before or behind the caret.</summary>
    public bool Delete(TextStep step, bool forward)
    {
        if (HasSelection) return Replace(SelectionStart, SelectionEnd, "");
        int target = Find(step, forward);
        return target != Caret && Replace(Math.Min(target, Caret), Math.Max(target, Caret), "");
    }

    public bool Undo() => Restore(_history.Undo());

    public bool Redo() => Restore(_history.Redo());

    /// <param name="text">Empty when the input method has finished or given up.</param>
    public void Compose(string text, int selectionStart, int selectionLength)
    {
        Composition = text;
        int start = Math.Clamp(selectionStart, 0, text.Length);
        CompositionSelection = (start, Math.Clamp(selectionLength, 0, text.Length - start));
    }

    public void StopComposing() => Compose("", 0, 0);

    private bool Replace(int start, int end, string inserted)
    {
        string changed = string.Concat(Text.AsSpan(0, start), inserted, Text.AsSpan(end));
        if (changed == Text)
        {
            Select(start + inserted.Length, start + inserted.Length);
            return false;
        }
        if (Validator != null && !Validator(changed)) return false;

        _history.Add(new TextEdit(start, Text[start..end], inserted, Anchor, Caret));
        Text = changed;
        Anchor = Caret = start + inserted.Length;
        IsCaretAtLineEnd = false;
        return true;
    }

    private bool Restore(TextEdit? edit)
    {
        if (edit == null) return false;
        StopComposing();
        Text = string.Concat(
            Text.AsSpan(0, edit.Start), edit.Inserted, Text.AsSpan(edit.Start + edit.Removed.Length));
        Select(edit.Anchor, edit.Caret);
        return true;
    }

    private int Find(TextStep step, bool forward) => step switch
    {
        TextStep.Character => forward ? ShapedText.NextCaret(Text, Caret) : ShapedText.PreviousCaret(Text, Caret),
        TextStep.Word => forward ? Words.NextStart(Text, Caret) : Words.PreviousStart(Text, Caret),
        _ => forward ? Text.Length : 0,
    };

    private string Clean(string typed)
    {
        string text = typed.Replace("\r\n", "\n").Replace('\r', '\n');
        if (!IsMultiline) text = text.Replace('\n', ' ').Replace('\t', ' ');
        return text.Any(IsUnwanted) ? string.Concat(text.Where(c => !IsUnwanted(c))) : text;
    }

    private static bool IsUnwanted(char c) => char.IsControl(c) && c is not ('\n' or '\t');

    private string CutToRoom(string text)
    {
        int room = MaxLength - (Text.Length - (SelectionEnd - SelectionStart));
        if (text.Length <= room) return text;
        int end = 0;
        for (int next = 0; next <= room && end < text.Length; next = ShapedText.NextCaret(text, end)) end = next;
        return text[..end];
    }

    private int Snap(int index)
    {
        index = Math.Clamp(index, 0, Text.Length);
        bool splitsPair = index > 0 && index < Text.Length && char.IsSurrogatePair(Text[index - 1], Text[index]);
        return splitsPair ? index - 1 : index;
    }
}
