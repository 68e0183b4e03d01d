using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>Moves the selection. Near the middle of the paper a crosshair appears, and the selection snaps onto it.</summary>
internal sealed class MoveTool(PaintEditor context) : TransformTool(context)
{
    private const float SnapDistance = 4, FadeDistance = 10; // units of the screen
    private const float FullOpacity = 0.75f;

    private Vector2 _dragOffset;

    public static Vector2 Center => PaperSize.Center;

    public void OnMouseDown(Vector2 pos)
    {
        Begin(pos);
        _dragOffset = pos - Context.GetSelectedBoundingRect().center;
    }

    public override void OnMouseUp(Vector2 pos)
    {
        Context.DragCrosshairOpacity = 0;
        base.OnMouseUp(pos);
    }

    protected override void Follow(Vector2 pos, bool altKey, bool shiftKey)
    {
        Rect bounds = Context.GetSelectedBoundingRect();
        Vector2 wanted = pos - _dragOffset, off = Vector2.Abs(wanted - Center) * Context.ZoomScale;
        if (off is { X: < SnapDistance, Y: < SnapDistance }) wanted = Center;

        // Pixels that land between pixels would blur.
        Vector2 step = wanted - bounds.center;
        Apply(SvgMatrix.MakeTranslate(Context.IsBitmapMode ? Vector2.Round(step) : step));

        float gap = Vector2.Max(Vector2.Abs(wanted - Center) - bounds.size / 2, Vector2.Zero).Length();
        Context.DragCrosshairOpacity = FullOpacity * Math.Max(0, 1 - gap * Context.ZoomScale / FadeDistance);
    }
}
