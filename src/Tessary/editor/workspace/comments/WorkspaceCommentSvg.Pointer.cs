using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Being selected and dragged.</summary>
internal sealed partial class WorkspaceCommentSvg
{
    private const string SelectedClass = "blockwork__selected";

    private Vector2 mouseDownPosition;

    /// <summary>Brings the comment to the front and puts the caret at the end of its text.</summary>
    public override void Select()
    {
        if (BlockworkStatics.selected == this) return;
        BlockworkStatics.Select(this, "workspace override select");
        workspaceCommentView.ContentMaskView?.Display(false);
        workspaceCommentView.BringToFront();
        AddSelect();
    }

    /// <summary>Selects the proposed text, so that typing replaces it.</summary>
    public void SelectText() => editor.SuperFocusSafe();

    public override void UnSelect()
    {
        if (BlockworkStatics.selected != this) return;
        workspaceCommentView.ContentMaskView?.Display(true);
        BlockworkStatics.selected = null;
        Events.Fire(new EventsUI(null, "selected", Id, null) { WorkspaceId = workspaceSVG.Id });
        RemoveSelect();
    }

    public void AddSelect()
    {
        workspaceCommentView.AddToClassList(SelectedClass);
        editor.PlaceCaretSafe();
    }

    public void RemoveSelect()
    {
        workspaceCommentView.RemoveFromClassList(SelectedClass);
        editor.SuperBlur();
    }

    // The focus has no look of its own.
    public void AddFocus() { }

    public void RemoveFocus() { }

    public void TextareaFocus(ClickEvent evt) => BlockworkStatics.HideChaff();

    public void OnMouseDown(PointerDownEvent evt)
    {
        if (!WorkspaceSVG.TakesPress(evt)) return;
        mouseDownPosition = evt.position;
        workspaceSVG.GetGesture(evt)?.HandleBubbleStart(evt, this);
    }

    public void ShowContextMenu(PointerDownEvent evt)
    {
        if (!IsDeletable() || !IsMovable()) return;
        var language = workspaceSVG.Language;
        ContextMenu.Show(
            evt.position, [ContextMenu.CommentDuplicateOption(this, language), ContextMenu.CommentDeleteOption(this, language)], language);
    }

    public Vector2 GetRelativeToSurfaceXY() => new(xy.x, xy.y);

    /// <summary>A free comment stays where it was put.</summary>
    public void SetAutoLayout(bool enable) { }

    public void SetDragging(bool adding)
    {
        workspaceCommentView.EnableInClassList("blockwork__dragging", adding);
        editor.SetLocked(adding);
    }

    public void SetDeleteStyle(bool enable) => workspaceCommentView.EnableInClassList("blockwork__dragging__delete", enable);

    public void MoveDuringDrag(BlockDragSurfaceSvg? dragSurface, Vector2 newLoc)
    {
        if (dragSurface != null) dragSurface.TranslateSurface(newLoc.X, newLoc.Y);
        else if (workspaceCommentView.hierarchy.parent?.WorldToLocal(newLoc) is { } place) Translate(place.X, place.Y);
    }

    public void MoveToDragSurface()
    {
        if (workspaceSVG.BlockDragSurface is not { } surface) return;
        ClearTransformAttributes();
        surface.SetBlocksAndShow(workspaceCommentView);
        surface.TranslateSurface(xy.x, xy.y);
    }

    public void MoveOffDragSurface(Vector2 newXY)
    {
        if (workspaceSVG.BlockDragSurface is not { } surface) return;
        Translate(newXY.X, newXY.Y);
        surface.ClearAndHide(workspaceSVG.GetBubbleCanvas()); // among the blocks it could get covered
    }

    public void ClearTransformAttributes() => (workspaceCommentView.translate, workspaceCommentView.scale) = (Vector2.Zero, Vector2.One);

    // A hand that shakes a little still taps, as everywhere in the editor. A long press has opened the menu instead.
    private void OnMaskClick(VisualElement mask, ClickEvent e)
    {
        if (Vector2.Distance(e.position, mouseDownPosition) > Constants.DRAG_RADIUS || ContextMenu.IsOpen) return;
        Select();
        editor.PlaceCaretSafe(e.position);
    }
}
