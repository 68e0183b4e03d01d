/*
 * Turns the pointer's way into a scroll offset, counted from the offset at construction and not
 * from the last move, so repeated calls with the same way don't add up. EndDrag goes through the
 * virtual Drag, which FlyoutDragger overrides for the palette's list.
 */
using System.Numerics;

namespace Tessary.Blockwork;

/// <summary>Scrolls the scripts so that they follow the pointer.</summary>
internal class WorkspaceDragger(WorkspaceSVG workspace) : IDisposable
{
    protected Vector2 startScrollXY { get; init; } = workspace.RootView?.scrollOffset ?? Vector2.Zero;

    /// <summary>Null once disposed.</summary>
    protected WorkspaceSVG? workspace { get; private set; } = workspace;

    public virtual void Dispose() => workspace = null;

    public virtual void StartDrag() => BlockworkStatics.selected?.UnSelect();

    public virtual void EndDrag(Vector2 delta) => Drag(delta);

    /// <param name="delta">The pointer's way since it was pressed.</param>
    public virtual void Drag(Vector2 delta) =>
        workspace?.RootView?.CurrentView?.SetScrollOffset(startScrollXY - delta, sendEvent: true, refreshNow: true);
}

/// <summary>Scrolls the palette up and down.</summary>
internal sealed class FlyoutDragger : WorkspaceDragger
{
    private CustomListView? view;

    public FlyoutDragger(Flyout flyout) : base(flyout.workspace)
    {
        view = flyout.listView;
        // Replaces the offset that the base took from the flyout's workspace.
        startScrollXY = view.scrollOffset;
    }

    public override void Dispose()
    {
        base.Dispose();
        view = null;
    }

    public override void Drag(Vector2 delta)
    {
        if (view == null) return;
        view.StopScroll();
        // Starting at 200, a pointer 50 higher gives 200 - (-50) = 250; X stays.
        view.scrollOffset = view.scrollOffset with { Y = startScrollXY.Y - delta.Y };
    }
}
