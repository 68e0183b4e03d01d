using System.Numerics;
using SkiaSharp;

namespace Toolkit;

/// <summary>Draws the tree: parents below their children, earlier children below later ones. Skips what is out of view.</summary>
internal sealed class Painter
{
    private readonly BoxPainter _boxes = new();
    private readonly SKPaint _layerPaint = new();
    private SKCanvas _canvas = null!; // set for the time of one Paint
    private Rect _view; // what can be seen, in the canvas's current coordinates

    public void Paint(SKCanvas canvas, VisualElement root, float scale, Vector2 size)
    {
        _canvas = canvas;
        _view = new(0, 0, size.X, size.Y);
        int saved = canvas.Save();
        canvas.Scale(scale);
        Visit(root, Vector2.Zero);
        canvas.RestoreToCount(saved);
        _canvas = null!;
    }

    /// <param name="parentOrigin">Where the parent's top left corner lies in the canvas's current coordinates.</param>
    private void Visit(VisualElement element, Vector2 parentOrigin)
    {
        ref readonly BoxStyle box = ref element.Computed.box;
        if (element.Computed.layout.display == Display.None || box.opacity <= 0) return;
        if (element.HasTurnOrScale)
        {
            VisitTransformed(element, parentOrigin);
            return;
        }
        Vector2 origin = parentOrigin + element.layout.position + box.translate;
        if (element.DrawnBounds.Offset(origin).Overlaps(_view)) DrawWithOpacity(element, origin);
    }

    private void VisitTransformed(VisualElement element, Vector2 parentOrigin)
    {
        Matrix3x2 matrix = element.MatrixToParent * Matrix3x2.CreateTranslation(parentOrigin);
        if (!Matrix3x2.Invert(matrix, out Matrix3x2 inverse)) return; // scaled to nothing
        if (!element.DrawnBounds.Transform(matrix).Overlaps(_view)) return;
        Rect outerView = _view;
        _view = _view.Transform(inverse);
        _canvas.Save();
        _canvas.Concat(matrix.ToSkia());
        DrawWithOpacity(element, Vector2.Zero);
        _canvas.Restore();
        _view = outerView;
    }

    private void DrawWithOpacity(VisualElement element, Vector2 origin)
    {
        float opacity = element.Computed.box.opacity;
        if (opacity >= 1)
        {
            DrawContent(element, origin);
            return;
        }
        _layerPaint.Color = SKColors.Black.WithAlpha((byte)MathF.Round(opacity * 255));
        _canvas.SaveLayer(element.DrawnBounds.Offset(origin).Intersect(_view).ToSkia(), _layerPaint);
        DrawContent(element, origin);
        _canvas.Restore();
    }

    private void DrawContent(VisualElement element, Vector2 origin)
    {
        if (element.Computed.text.visibility == Visibility.Visible)
        {
            _boxes.Draw(_canvas, element, origin);
            if (element.Kind.Draws)
            {
                _canvas.Save();
                _canvas.Translate(origin.X, origin.Y);
                element.Draw(_canvas);
                _canvas.Restore();
            }
            if (element.Kind.DrawsText) element.DrawText(_canvas, origin);
        }
        if (element.OwnChildren.Count == 0) return;
        if (!element.Clips)
        {
            foreach (VisualElement child in element.OwnChildren) Visit(child, origin);
            return;
        }
        Rect outerView = _view;
        _canvas.Save();
        _view = _view.Intersect(_boxes.ClipToInside(_canvas, element, origin));
        foreach (VisualElement child in element.OwnChildren) Visit(child, origin);
        _canvas.Restore();
        _view = outerView;
    }
}
