/*
 * Opens and closes the bubble of a block's comment and carries its edits back into the comment's
 * fields. Opening builds an editor and a bubble from the stored text, size, place and fold state,
 * and hooks the bubble's callbacks to methods here. Closing commits the editor, reads the place
 * back and drops both, after which the null-conditional calls do nothing.
 */
using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The open comment: its bubble, its editor, and what their controls do.</summary>
internal sealed partial class ZedavuzBlockComment
{
    private ZedavuzBubble? zedavuzBubble;
    private CommentEditorView? editor;

    /// <summary>It was asked to open before its block had a view.</summary>
    private bool _opensWithView;

    public override ZedavuzBubble? Bubble => zedavuzBubble;

    public override void CreateIcon()
    {
        base.CreateIcon();
        if (_opensWithView) SetVisible(true);
    }

    /// <summary>Opening and closing are no steps of undo.</summary>
    public override void SetVisible(bool visible)
    {
        // Without an icon view the request is only remembered, and CreateIcon repeats it. A call
        // to close before then clears it again.
        _opensWithView = visible && iconView == null;
        if (visible == IsVisible() || _opensWithView) return;
        if (visible) Open();
        else Close();
        Events.Fire(new EventsUI(block, "commentOpen", (!visible).ToString(), visible.ToString()));
        Workspace.ResizeContents();
    }

    /// <summary>Scrolls the bubble into view and lets the keyboard type into it.</summary>
    public void Focus()
    {
        if (zedavuzBubble != null) Workspace.RootView?.Reveal(zedavuzBubble.BubbleGroup.BubbleBack);
        editor?.SuperFocusSafe();
    }

    public void ChangeToBleak(bool toBleak) => zedavuzBubble?.BubbleGroup.ChangeToBleak(toBleak);

    /// <summary>
    /// The width is in canvas units: at a scale of 0.5 it passes 2, so the line stays as thick on
    /// screen.
    /// </summary>
    public void UpdateLineWidth() => zedavuzBubble?.BubbleGroup.UpdateLineWidth(1 / Workspace.Scale);

    public void SetDragingState(bool isDraging) => editor?.SetLocked(isDraging);

    /// <summary>
    /// Keeps the size for the next Open, which builds the bubble from these fields.
    /// </summary>
    public void ResizeBubble(Vector2 oldSize, Vector2 newSize) => (width, height) = (newSize.X, newSize.Y);

    public void TextareaFocus(ClickEvent evt)
    {
        BlockworkStatics.HideChaff();
        zedavuzBubble?.Promote();
    }

    public void OnValueChanged(string oldValue, string newValue)
    {
        // Compares with the stored text, not with oldValue, and stores the new one before the
        // event, so listeners already find it in the comment.
        string old = text;
        text = newValue;
        if (old != newValue) Events.Fire(new EventsBlockChange(block, "comment", null, old, newValue));
    }

    public void OnDelete()
    {
        // Reported while the comment still belongs to its block; Dispose takes it off the block
        // and the workspace.
        CommentTracking.Deleted(this);
        Dispose();
    }

    public void ShowContextMenu(PointerDownEvent evt) =>
        ContextMenu.Show(evt.position, [ContextMenu.CommentDeleteOption(this, Workspace.Language)], Workspace.Language);

    protected override IconView CreateIconView() => new ZedavuzBlockCommentView();

    private void Open()
    {
        editor = CreateEditor();
        zedavuzBubble = new(this, Workspace, editor, iconXY, width, height, x, y, isMinimized);
        zedavuzBubble.RegisterResizeEvent(ResizeBubble);
        zedavuzBubble.RegisterMinimizeEvent(SetMinimized);
        zedavuzBubble.RegisterDeleteEvent(OnDelete);
        zedavuzBubble.RegisterDragingEvent(SetDragingState);
        zedavuzBubble.RegisterContextMenuCallback(ShowContextMenu);
        ShowText();
        UpdateColour();
        UpdateLineWidth();
    }

    private void Close()
    {
        // Typed text is committed while the editor is still there. The place is read before the
        // bubble goes, because Place falls back to the old x and y without one.
        editor?.Commit();
        (x, y) = (Place.X, Place.Y);
        zedavuzBubble?.Dispose();
        (zedavuzBubble, editor) = (null, null);
    }

    private CommentEditorView CreateEditor()
    {
        var made = new CommentEditorView();
        made.ClickEvent += TextareaFocus;
        made.ValueChangeEvent += OnValueChanged;
        return made;
    }

    private void ShowText()
    {
        // Set without notifying, so showing stored text doesn't come back as an edit through
        // OnValueChanged.
        editor?.SetValueWithoutNotify(text);
        zedavuzBubble?.SetPreviewText(text);
    }
}
