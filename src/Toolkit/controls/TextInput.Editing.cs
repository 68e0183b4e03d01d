using System.Numerics;

namespace Toolkit;

// What keys, text, pointer and focus do. All of these are default actions: a handler that prevents the default of an event
// keeps it from the text.
public partial class TextInput
{
    private const long BlinkMilliseconds = 500;
    private const int LinesForWheelStep = 2;

    private int _selectingPointer = PointerId.Invalid;
    private ScheduledItem? _blink;
    private bool _isCaretLit;

    /// <summary>Raised with the previous text, after each change that a person made.</summary>
    internal event Action<string>? Edited;

    /// <summary>Called when Enter is pressed in a field of one line.</summary>
    internal event Action? Submitted;

    protected internal override void ExecuteDefaultActionAtTarget(EventBase e)
    {
        switch (e)
        {
            case KeyDownEvent key: TextKeys.Press(this, key); break;
            case TextInputEvent typed: Edit(() => editor.Insert(typed.text)); break;
            case CompositionEvent composed: Compose(composed); break;
            case PointerDownEvent down: StartSelecting(down); break;
            case PointerMoveEvent move when move.pointerId == _selectingPointer: PlaceCaret(move, extend: true); break;
            case PointerUpEvent or PointerCancelEvent: StopSelecting(((PointerEvent)e).pointerId); break;
            case FocusEvent focus: OnFocused(focus.isByKey); break;
            case BlurEvent: OnBlurred(); break;
        }
    }

    /// <summary>Runs an edit, unless the field is read-only, and raises <see cref="Edited"/> if the text changed.</summary>
    internal void Edit(Func<bool> change)
    {
        if (isReadOnly) return;
        string before = editor.Text;
        bool isChanged = change();
        ShowEdit();
        if (isChanged) Edited?.Invoke(before);
    }

    /// <returns>False when nothing is selected.</returns>
    internal bool Copy()
    {
        if (!editor.HasSelection || panel?.window == null) return false;
        panel.window.ClipboardText = editor.SelectedText;
        return true;
    }

    internal void Paste()
    {
        string? pasted = panel?.window?.ClipboardText;
        if (!string.IsNullOrEmpty(pasted)) Edit(() => editor.Paste(pasted));
    }

    internal void SetMultiline(bool isMultiline)
    {
        editor.IsMultiline = isMultiline;
        hierarchy.parent?.EnableInClassList("multiline", isMultiline);
        ShowEdit();
    }

    internal void Submit() => Submitted?.Invoke();

    internal void MoveTo(TextPlace place, bool extend)
    {
        editor.MoveTo(place, extend);
        ShowCaret();
    }

    /// <summary>The place some lines above or below the caret; the start or end of the text beyond the first and last.</summary>
    internal TextPlace PlaceLinesAway(int lines)
    {
        PrepareText(contentRect.width);
        var caret = _layout.GetCaret(ShownCaretPlace);
        int line = caret.Line + lines;
        if (line < 0) return new TextPlace(0);
        return line < _layout.Lines.Count ? _layout.HitTestLine(line, caret.X) : new TextPlace(editor.Text.Length);
    }

    internal TextPlace LineStart => new(CaretLine.Start);

    internal TextPlace LineEnd
    {
        get
        {
            PrepareText(contentRect.width);
            return _layout.EndOfLine(_layout.GetCaret(ShownCaretPlace).Line);
        }
    }

    internal int LinesInView => Math.Max(1, (int)(contentRect.height / _layout.LineHeight));

    internal void ShowCaret()
    {
        _mustShowCaret = true;
        _isCaretLit = true;
        if (HasFocus) _blink?.Restart(BlinkMilliseconds);
        MarkDirtyRepaint();
    }

    private TextLine CaretLine
    {
        get
        {
            PrepareText(contentRect.width);
            return _layout.Lines[_layout.GetCaret(ShownCaretPlace).Line];
        }
    }

    private void ShowEdit()
    {
        MarkLayoutDirty();
        ShowCaret();
    }

    private void Compose(CompositionEvent composed)
    {
        if (isReadOnly) return;
        editor.Compose(composed.text, composed.selectionStart, composed.selectionLength);
        ShowEdit();
    }

    private void StartSelecting(PointerDownEvent e)
    {
        if (e.button != 0) return;
        _selectingPointer = e.pointerId;
        CapturePointer(e.pointerId);
        bool wasOpenedSelected = e.clickCount == 2 && editor.SelectedText == editor.Text; // by the first press
        if (wasOpenedSelected || e.clickCount > 2) editor.SelectAll();
        else if (e.clickCount == 2) editor.SelectWord(PlaceAt(e).Index);
        else PlaceCaret(e, e.shiftKey);
        ShowCaret();
    }

    private void StopSelecting(int pointerId)
    {
        if (pointerId != _selectingPointer) return;
        _selectingPointer = PointerId.Invalid;
        ReleasePointer(pointerId);
    }

    private void PlaceCaret(PointerEvent e, bool extend)
    {
        // The moves of a double click must not drop the word it selected.
        if (e is PointerMoveEvent && e.clickCount > 1) return;
        MoveTo(PlaceAt(e), extend);
    }

    private TextPlace PlaceAt(PointerEvent e)
    {
        if (ShowsPlaceholder) return default;
        PrepareText(contentRect.width);
        Vector2 point = e.localPosition - TextOrigin;
        return _layout.HitTest(point.X, point.Y);
    }

    private void OnWheel(WheelEvent e)
    {
        if (!editor.IsMultiline) return;
        float before = _scroll.Y;
        _scroll.Y += e.delta.Y * _layout.LineHeight * LinesForWheelStep;
        KeepScrollInText();
        if (_scroll.Y == before) return; // at its end the text leaves the wheel to the view around it
        e.StopPropagation();
        MarkDirtyRepaint();
    }

    private void OnFocused(bool isByKey)
    {
        if (isByKey && !editor.IsMultiline) editor.SelectAll();
        _blink ??= schedule.Every(BlinkMilliseconds, Blink);
        ShowCaret();
        PlaceInputMethod();
    }

    private void OnBlurred()
    {
        _blink?.Pause();
        editor.StopComposing();
        panel?.window?.StopTextInput();
        ShowEdit();
    }

    private void Blink()
    {
        _isCaretLit = !_isCaretLit;
        MarkDirtyRepaint();
    }

    /// <summary>Input methods show their choices beside the caret.</summary>
    private void PlaceInputMethod()
    {
        if (panel?.window == null || isReadOnly) return;
        Rect caret = caretRect.Transform(WorldMatrix);
        float scale = panel.scale;
        panel.window.StartTextInput(new(caret.x * scale, caret.y * scale, caret.xMax * scale, caret.yMax * scale));
    }
}
