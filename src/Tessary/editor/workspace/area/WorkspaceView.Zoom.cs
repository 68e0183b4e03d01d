/*
 * Zooms the current canvas by a step or back to its start. The buttons call the same methods as
 * other callers, and these go through Zoom, which raises ZoomInteractiveEvent; ZoomCenter and
 * SetScale alone don't raise it. A new scale reaches the canvas through SetScale, and the canvas
 * reports its offset and size back through its events.
 */
using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

internal sealed partial class WorkspaceView
{
    private static readonly ZoomOptions zoomOptions =
        new(controls: true, wheel: false, startScale: 1, maxScale: 4.5f, minScale: 0.38f, scaleSpeed: 1.2f);

    /// <summary>Null in the Dravo skin, whose zoom buttons lie beside the stage.</summary>
    public ZoomControlView? ZoomControlView { get; private set; }

    public void ZoomIn() => Zoom(() => ZoomCenter(true));

    public void ZoomOut() => Zoom(() => ZoomCenter(false));

    public void ZoomReset() => Zoom(() =>
    {
        // The scale comes first, because ScrollCenter reckons with the canvas size at the new
        // zoom.
        SetScale(zoomOptions.startScale);
        ScrollCenter();
    });

    public void ZoomCenter(bool zoomIn)
    {
        if (CurrentView is not { } canvas) return;
        float step = zoomIn ? zoomOptions.scaleSpeed : 1 / zoomOptions.scaleSpeed;
        // At a zoom of 4, a step in gives 4.8, which is cut to 4.5; a step out from there gives
        // 3.75, not 4.
        SetScale(Math.Clamp(canvas.CurrentScale * step, zoomOptions.minScale, zoomOptions.maxScale));
    }

    public void SetScale(float scale)
    {
        KeepView();
        CurrentView?.ResizeInPlaceInternal(scale);
    }

    /// <summary>Puts the middle of the scripts in the middle of what the palette leaves free.</summary>
    public void ScrollCenter()
    {
        KeepView();
        Vector2 palette = new(VEStaticData.isDravo ? 0 : flyoutWidth, 0);
        // With a canvas 1000 wide, an area of 600 and a palette of 200, the offset is 100: the
        // middle, 500, then appears at 400, halfway between 200 and 600.
        if (CurrentView is { } canvas) canvas.SetScrollOffset((canvas.CurrentSize.size - layout.size - palette) / 2, true, true);
    }

    private void Zoom(Action change)
    {
        ZoomInteractiveEvent?.Invoke();
        change();
        if (VEStaticData.isDravo) ZoomInteractiveEvent?.Invoke();
    }

    private void OrgModeInit()
    {
        ZoomControlView = new() { name = "zoom-control", style = { position = Position.Absolute } };
        ZoomControlView.ZoomInBtn.ClickCallBack = ZoomIn;
        ZoomControlView.ZoomOutBtn.ClickCallBack = ZoomOut;
        ZoomControlView.ZoomResetBtn.ClickCallBack = ZoomReset;
        hierarchy.Add(ZoomControlView);
    }

    private void PlaceZoomControl()
    {
        if (ZoomControlView == null) return;
        ZoomControlView.style.left = ZoomControlView.WIDTH / 4 + flyoutWidth;
        ZoomControlView.style.bottom = ZoomControlView.WIDTH / 7 * 2;
    }
}
