/*
 * Links the note field to its piano: while the editor is open, notes it plays go out through the
 * IDE's event dispatcher.
 */
using Tessary.Core;

namespace Tessary.Blockwork;

internal sealed partial class FieldNote
{
    public FieldNoteView? fieldNoteView => View as FieldNoteView;

    /// <summary>
    /// Also true without a Scene.
    /// </summary>
    private protected override bool TakesFocus => Scene?.isMobile != true;

    private protected override bool TabMovesOn => true;

    public override void ShowEditor()
    {
        base.ShowEditor();
        if (viewBundle?.customEditor is NoteEditor piano) piano.PlayEvent += OnPlayEvent;
    }

    public void OnPlayEvent(int keyNum) => IDEEventDispatcher.Instance.DispatchEvent(EventNameDef.PLAY_NOTE_FOR_PICKER, keyNum);

    private protected override void OnEditorHide()
    {
        // Left attached, the handler would send notes twice once the same piano is shown again.
        if (viewBundle?.customEditor is NoteEditor piano) piano.PlayEvent -= OnPlayEvent;
        base.OnEditorHide();
    }
}
