/*
 * Holds a piece of content in a movable, resizable view that is tied to an anchor point on the
 * canvas. The view's translate is the anchor, and the bubble's own place is kept as an offset from
 * it, so moving the anchor carries the bubble along while MoveTo changes the offset. Events of the
 * view arrive in the handlers wired up by the constructor: a press starts a workspace gesture, and
 * a resize is passed to one registered callback before the workspace measures its contents again.
 */
using System.Numerics;
using SkiaSharp;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Keeps a bubble's view beside its anchor, and passes presses on it to the workspace's gesture.</summary>
internal class Bubble : IBubble
{
    protected readonly WorkspaceSVG workspace;
    private readonly VisualElement content;
    /// <summary>
    /// Holds a single listener; registering another replaces it.
    /// </summary>
    private Action<Vector2, Vector2>? resizeCallback;

    /// <summary>From the anchor to the bubble's corner.</summary>
    private float relativeLeft, relativeTop;

    private bool autoLayout = true;

    /// <summary>
    /// Calls virtual methods, so overrides of CreateView, SetAnchorLocation, SetBubbleSize,
    /// LayoutBubble and PositionBubble can run before the subclass's constructor body has.
    /// </summary>
    public Bubble(WorkspaceSVG workspace, VisualElement content, Vector2 anchorXY, Vector2 size)
    {
        (this.workspace, this.content) = (workspace, content);
        BubbleGroup = CreateView(content, hasResize: true);
        BubbleGroup.PointerDownEvent += OnPointerDownEvent;
        BubbleGroup.BackTouchDownEvent += BubbleMouseDown;
        BubbleGroup.ResizeEvent += OnResizeEvent;
        BubbleGroup.SetRespondEvent(!workspace.Options.readOnly);
        workspace.GetBubbleCanvas()?.Add(BubbleGroup);
        SetAnchorLocation(anchorXY);
        SetBubbleSize(size.X, size.Y);
    }

    public virtual BubbleView BubbleGroup { get; }

    public virtual IComment? Comment => null;

    public bool IsComment => false;

    public VisualElement GetViewRoot() => BubbleGroup;

    public virtual bool IsDeletable() => false;

    public void SetAutoLayout(bool enable) => autoLayout = enable;

    public void RegisterResizeEvent(Action<Vector2, Vector2> callback) => resizeCallback = callback;

    /// <summary>
    /// Anchor plus offset: with the anchor at (100, 50) and an offset of (30, -30) the bubble lies
    /// at (130, 20).
    /// </summary>
    public Vector2 GetRelativeToSurfaceXY() => BubbleGroup.translate + new Vector2(relativeLeft, relativeTop);

    /// <summary>The bubble goes along.</summary>
    public virtual void SetAnchorLocation(Vector2 xy)
    {
        BubbleGroup.translate = xy;
        (content as IBubbleContent)?.UpdatePos(xy.X + relativeLeft, xy.Y + relativeTop);
    }

    /// <summary>A bubble stays where it was put.</summary>
    public virtual void LayoutBubble() { }

    public virtual void PositionBubble() => BubbleGroup.SetBubblePos(GetRelativeToSurfaceXY());

    /// <summary>
    /// Takes a place on the canvas and turns it into an offset. With the anchor at (100, 50),
    /// MoveTo(130, 20) stores (30, -30); if the anchor then moves to (200, 50), the bubble is at
    /// (230, 20).
    /// </summary>
    public virtual void MoveTo(float x, float y)
    {
        (relativeLeft, relativeTop) = (x - BubbleGroup.translate.X, y - BubbleGroup.translate.Y);
        PositionBubble();
    }

    public virtual void MoveDuringDrag(BlockDragSurfaceSvg? dragSurface, Vector2 newLoc)
    {
        if (dragSurface != null)
        {
            // Only the surface moves; the stored offset stays as it was, so whoever ends the drag
            // has to call MoveTo.
            dragSurface.TranslateSurface(newLoc.X, newLoc.Y);
            return;
        }

        // WorldToLocal measures from the anchor, because the view is translated there; adding the
        // translate gives the canvas place that MoveTo expects.
        Vector2 place = BubbleGroup.WorldToLocal(newLoc) + BubbleGroup.translate;
        MoveTo(place.X, place.Y);
    }

    public Vector2 GetBubbleSize() => BubbleGroup.GetBubbleSize();

    public virtual void SetBubbleSize(float width, float height)
    {
        BubbleGroup.SetBubbleSize(width, height);
        // Comes before PositionBubble, so that a place chosen by an override of LayoutBubble is
        // the one shown.
        if (autoLayout) LayoutBubble();
        PositionBubble();
    }

    public virtual void SetColour(SKColorF colour) => BubbleGroup.SetColour(colour);

    /// <summary>Brings the bubble in front of the others; false when it is there already.</summary>
    public bool Promote()
    {
        // A bubble that is in no layer also gives false.
        if (BubbleGroup.parent is not { } layer || layer[layer.childCount - 1] == BubbleGroup) return false;
        BubbleGroup.BringToFront();
        return true;
    }

    public void BubbleMouseDown(PointerDownEvent evt)
    {
        if (WorkspaceSVG.TakesPress(evt)) workspace.GetGesture(evt)?.HandleBubbleStart(evt, this);
    }

    public virtual void ShowContextMenu(PointerDownEvent evt) { }

    public virtual void SetDragging(bool adding) { }

    public virtual void SetDeleteStyle(bool enable) { }

    public virtual void Dispose() => BubbleGroup.RemoveFromHierarchy();

    protected virtual BubbleView CreateView(VisualElement content, bool hasResize)
    {
        var view = new BubbleView(hasResize);
        view.Add(content);
        return view;
    }

    protected virtual void OnPointerDownEvent(PointerDownEvent evt)
    {
        BlockworkStatics.HideChaff();
        // A press on the resize handle brings the bubble forward here; dragging the bubble itself
        // starts in BubbleMouseDown.
        if (evt.target == BubbleGroup.ResizeGroup) Promote();
    }

    protected virtual void OnResizeEvent(Vector2 oldSize, Vector2 newSize)
    {
        // Runs first, so that the workspace measures after the listener has reacted to the new
        // size.
        resizeCallback?.Invoke(oldSize, newSize);
        workspace.ResizeContents();
    }
}
