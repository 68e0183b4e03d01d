/*
 * Puts a bar with three zoom buttons near the bottom left of its parent and passes their presses
 * to the workspace of the current target. The base constructor calls CreateView, which hooks up
 * the layout callbacks; Init connects the buttons afterwards, once View is set. PlaceAtBottom
 * keeps the resting place in originPos, and the two slide methods take their goals from it.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The buttons of the Dravo skin that zoom the script area. They slide away while scripts run.</summary>
internal sealed class ZoomToolsViewController(Context context) : ViewControllerBase(context)
{
    private const float LEFT_OFFSET = 100;
    private const float ANIM_MOVE_OFFSET = 100;

    private Vector2 originPos;

    private ZoomToolKitView Bar => (ZoomToolKitView)View;

    /// <summary>
    /// Looked up anew at each press, so the buttons follow a change of target. Without a target, or
    /// with another kind of workspace, it is null and the press does nothing.
    /// </summary>
    private WorkspaceView? ScriptArea => (Context.targetManager.CurrentTarget?.workspace as WorkspaceSVG)?.RootView;

    public override void Init()
    {
        View.Required<StrongerButton>("zoomIn").ClickCallBack = OnClickZoomIn;
        View.Required<StrongerButton>("zoomOut").ClickCallBack = OnClickZoomOut;
        View.Required<StrongerButton>("zoomReset").ClickCallBack = OnClickZoomReset;
        View.Required<StrongerToggle>("axis").style.visibility = Visibility.Hidden;
    }

    public void OnClickZoomIn() => ScriptArea?.ZoomIn();

    public void OnClickZoomOut() => ScriptArea?.ZoomOut();

    public void OnClickZoomReset() => ScriptArea?.ZoomReset();

    public void FadeInAnim() => Bar.FadeInAnim();

    public void FadeOutAnim() => Bar.FadeOutAnim();

    public void MoveDownAnim()
    {
        if (View.parent != null) Bar.MoveDownAnim(originPos + new Vector2(0, ANIM_MOVE_OFFSET));
    }

    public void MoveUpAnim()
    {
        if (View.parent != null) Bar.MoveUpAnim(originPos);
    }

    public override void Dispose() { }

    protected override VisualElement CreateView()
    {
        var view = CreateElement("ZoomToolsView").Required<ZoomToolKitView>("ZoomToolsView");
        view.AddStyleSheet(LoadStyleSheet("ZoomToolsViewUss"));
        view.RegisterCallback<GeometryChangedEvent>(PlaceAtBottom);
        // The parent is known only once the bar is attached. Its size is watched too, because a
        // taller parent moves the bottom edge without changing the bar itself.
        view.RegisterCallback<AttachToPanelEvent>(_ => view.parent?.RegisterCallback<GeometryChangedEvent>(PlaceAtBottom));
        return view;
    }

    private void PlaceAtBottom(GeometryChangedEvent e)
    {
        // The subtraction binds before the ??, so a missing parent or Root makes the whole
        // difference 0. With a parent 1000 high, an offset of 50 and a bar 200 high, the bar lands
        // at y = 750.
        float bottom = View.parent?.layout.height - Context.uiManager.Root?.KeypadOffsetY ?? 0;
        View.translate = originPos = new(LEFT_OFFSET, bottom - View.layout.height);
    }
}
