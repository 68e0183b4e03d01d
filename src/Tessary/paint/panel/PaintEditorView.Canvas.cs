/*
 * Connects the canvas view to the editor: pointer events arrive in paper positions and go to the
 * editor's current tool, or to the eyedropper while a colour is being picked. InitCanvas wires
 * this up once, along with the zoom buttons and the layout callbacks. A change of zoom starts in
 * CanvasView and reaches the editor through ZoomChanged.
 */
using System.Numerics;
using Engine;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.ZedavuzPaint;
using Toolkit;

namespace Tessary.IDEGUI;

// The pointer on the canvas, and the zoom.
internal sealed partial class PaintEditorView
{
    public PaintCanvasView CanvasView { get; } = new();

    private void InitCanvas()
    {
        CanvasView.PaintCam = _paintCamera;
        CanvasView.ZoomChanged += () => Editor.ZoomScale = CanvasView.UnitsPerPixel;
        CanvasView.Add(_paintTextBox);
        _paintTextBox.canvasView = CanvasView;
        CanvasView.canvas.AddManipulator(new PaintManipulator(
            CanvasView, OnCanvasMouseDown, OnCanvasMouseUp, OnCanvasMouseMove, OnCanvasMouseDrag, () => Editor.HandleMouseOut()));

        VisualElement room = Part("CanvasContainer");
        room.Add(CanvasView);
        room.RegisterCallback<GeometryChangedEvent>(_ => CanvasView.FitInto(room.contentRect.size));
        RegisterCallback<GeometryChangedEvent>(_ => FitCard(Part("center"), room));

        Part<PaintButton>("ZoomIn").ClickCallBack = () => ZoomBy(1);
        Part<PaintButton>("ZoomOut").ClickCallBack = () => ZoomBy(-1);
        Part<PaintButton>("ZoomReset").ClickCallBack = () => CanvasView.CanvasScale = 1;
        Part("ZoomIn").SetHint(Texts.Hints.ZoomIn);
        Part("ZoomOut").SetHint(Texts.Hints.ZoomOut);
        Part("ZoomReset").SetHint(Texts.Hints.ZoomReset);
    }

    // The card is the largest canvas that the window has room for, with the bars around it.
    private void FitCard(VisualElement card, VisualElement room)
    {
        // Works in the card's own units, before its scale. With 1200 x 860 left inside the
        // margins, bars of 240 x 140 and a skin of 1.25, fit is (0.75, 0.76); the smaller gives a
        // 720 x 540 canvas and a 960 x 680 card, drawn as 1200 x 850. The Max with 0 keeps a
        // window smaller than the bars from giving a negative canvas.
        const float margin = 12, dravoScale = 1.25f;
        float skin = VEStaticData.isDravo ? dravoScale : 1;
        Vector2 bars = card.layout.size - room.contentRect.size;
        Vector2 fit = ((layout.size - new Vector2(2 * margin)) / skin - bars) / PaperSize.Whole.size;
        card.scale = new(skin);
        card.SetLocBoundSize(Vector2.Round(bars + PaperSize.Whole.size * Math.Max(0, Math.Min(fit.X, fit.Y))));
    }

    private void ZoomBy(float step)
    {
        // Read before the scale changes, so that the same point can be put back in the middle
        // afterwards. A selection takes precedence over the present view.
        Vector2 center = Editor.GetSelectedItems().Count > 0 ? Editor.GetSelectedBoundingRect().center : CanvasView.GetViewCenterPos();
        // A step that would end below 1 is dropped, not clamped: at scale 1, zooming out gives 0
        // and nothing moves.
        if (CanvasView.CanvasScale + step < 1) return;
        CanvasView.CanvasScale += step;
        CanvasView.SetViewCenter(center);
    }

    private void OnCanvasMouseDown(Vector2 pos, PointerEvent e)
    {
        if (IsPickingColor) OnColorPickerMove(e.position); // a finger has not hovered
        else Editor.HandleMouseDown(pos, e.altKey, e.shiftKey);
    }

    private void OnCanvasMouseDrag(Vector2 pos, PointerEvent e)
    {
        if (IsPickingColor) OnColorPickerMove(e.position);
        else Editor.HandleMouseDrag(pos, e.altKey, e.shiftKey);
    }

    private void OnCanvasMouseUp(Vector2 pos, PointerEvent e)
    {
        if (IsPickingColor) TakePickedColor();
        else Editor.HandleMouseUp(pos, e.altKey, e.shiftKey);
    }

    private void OnCanvasMouseMove(Vector2 pos, PointerEvent e)
    {
        if (!IsPickingColor) Editor.HandleMouseMove(pos);
        // Also the crosshair when the mode has no tool of the current index.
        CanvasView.canvas.cursor = !IsPickingColor && Editor.CurToolInfo is { } tool ? tool.Cursor : CursorShape.Crosshair;
    }
}
