/*
 * Turns a key press in a text input into a caret move, an edit, a submit or a shortcut. Press
 * reads the modifier keys first and then takes the first case that matches; keys without a case go
 * on to PressShortcut when the action key is held without Alt. Deletions, line breaks, undo and
 * redo run inside input.Edit, not on the editor directly.
 */
using Engine;

namespace Toolkit;

/// <summary>What the keys that write nothing do in a text.</summary>
internal static class TextKeys
{
    public static void Press(TextInput input, KeyDownEvent e)
    {
        var editor = input.editor;
        if (editor.IsComposing)
        {
            e.PreventDefault(); // the input method has the keys
            return;
        }
        bool isMac = OperatingSystem.IsMacOS();
        // Word steps hang on Alt on macOS and on Ctrl elsewhere, for moving and deleting alike:
        // Ctrl+Backspace on Windows deletes by TextStep.Word.
        TextStep step = (isMac ? e.altKey : e.ctrlKey) ? TextStep.Word : TextStep.Character;
        bool toEnds = isMac && e.commandKey;

        // Guarded cases must stand before the plain case of the same key, or the plain one would
        // take every press.
        switch (e.keyCode)
        {
            case Key.Left when toEnds: input.MoveTo(input.LineStart, e.shiftKey); break;
            case Key.Right when toEnds: input.MoveTo(input.LineEnd, e.shiftKey); break;
            case Key.Left: Move(step, forward: false); break;
            case Key.Right: Move(step, forward: true); break;
            case Key.Home when e.ctrlKey: Move(TextStep.All, forward: false); break;
            case Key.End when e.ctrlKey: Move(TextStep.All, forward: true); break;
            case Key.Home: input.MoveTo(input.LineStart, e.shiftKey); break;
            case Key.End: input.MoveTo(input.LineEnd, e.shiftKey); break;
            case Key.Up: input.MoveTo(input.PlaceLinesAway(-1), e.shiftKey); break;
            case Key.Down: input.MoveTo(input.PlaceLinesAway(1), e.shiftKey); break;
            case Key.PageUp: input.MoveTo(input.PlaceLinesAway(-input.LinesInView), e.shiftKey); break;
            case Key.PageDown: input.MoveTo(input.PlaceLinesAway(input.LinesInView), e.shiftKey); break;
            case Key.Backspace: input.Edit(() => editor.Delete(step, forward: false)); break;
            case Key.Delete: input.Edit(() => editor.Delete(step, forward: true)); break;
            case Key.Return or Key.KeypadEnter when editor.IsMultiline: input.Edit(() => editor.Insert("\n")); break;
            case Key.Return or Key.KeypadEnter: input.Submit(); break;
            // Windows reports AltGr as Ctrl with Alt, which writes characters on many layouts, so
            // Alt rules shortcuts out.
            default: if (e.actionKey && !e.altKey) PressShortcut(input, e); break;
        }

        // Moves the editor without input.MoveTo, so it has to call ShowCaret itself.
        void Move(TextStep by, bool forward)
        {
            editor.Move(by, forward, e.shiftKey);
            input.ShowCaret();
        }
    }

    private static void PressShortcut(TextInput input, KeyDownEvent e)
    {
        var editor = input.editor;
        switch (e.keyCode)
        {
            case Key.A:
                editor.SelectAll();
                input.ShowCaret();
                break;
            case Key.C: input.Copy(); break;
            case Key.X:
                // Deletes only when Copy returns true, so text that was not copied stays.
                if (input.Copy()) input.Edit(() => editor.Delete(TextStep.Character, forward: true));
                break;
            case Key.V: input.Paste(); break;
            case Key.Z when !e.shiftKey: input.Edit(editor.Undo); break;
            case Key.Z or Key.Y: input.Edit(editor.Redo); break;
        }
    }
}
