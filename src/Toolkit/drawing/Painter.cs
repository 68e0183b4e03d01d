using System.Numerics;
using SkiaSharp;

namespace Toolkit;

/// <summary>Draws the tree: parents below their children, earlier children below later ones. Skips what is out of view.</summary>
/// <param name="stills">Null draws everything element by element.</param>
internal sealed class Painter(StillPictures? stills)
{
    private readonly BoxPainter _boxes = new();
    private readonly TextQueue _texts = new();
    private readonly SKPaint _layerPaint = new();
    private SKCanvas _canvas = null!; // set for the time of one Paint
    private Matrix3x2 _panelMatrix; // from the panel to the canvas's pixels
    private Matrix3x2 _matrix; // from the current coordinates to the panel
    private Rect _view; // what can be seen, in the current coordinates

    public void Paint(SKCanvas canvas, VisualElement root, float scale, Vector2 size)
    {
        _canvas = canvas;
        _view = new(0, 0, size.X, size.Y);
        _matrix = Matrix3x2.Identity;
        _texts.Resize(size);
        stills?.Begin();
        int saved = canvas.Save();
        canvas.Scale(scale);
        _panelMatrix = canvas.TotalMatrix.ToNumerics();
        Visit(root, Vector2.Zero);
        DrawTexts();
        canvas.RestoreToCount(saved);
        _canvas = null!; // the canvas is only lent
    }

    /// <summary>Draws one element with its descendants, but without its own transform and opacity.</summary>
    /// <param name="bounds">What to draw, in the element's coordinates.</param>
    public void PaintAlone(SKCanvas canvas, VisualElement element, in Rect bounds, float scale)
    {
        _canvas = canvas;
        _view = bounds;
        _matrix = Matrix3x2.CreateTranslation(-bounds.position);
        _texts.Resize(bounds.size);
        canvas.Scale(scale);
        _panelMatrix = canvas.TotalMatrix.ToNumerics();
        canvas.Translate(-bounds.x, -bounds.y);
        DrawElement(element, Vector2.Zero);
        DrawTexts();
        _canvas = null!; // the canvas is only lent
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
        (Rect outerView, Matrix3x2 outerMatrix) = (_view, _matrix);
        _view = _view.Transform(inverse);
        _matrix = matrix * _matrix;
        _canvas.Save();
        _canvas.Concat(matrix.ToSkia());
        DrawWithOpacity(element, Vector2.Zero);
        _canvas.Restore();
        (_view, _matrix) = (outerView, outerMatrix);
    }

    private void DrawWithOpacity(VisualElement element, Vector2 origin)
    {
        float opacity = element.Computed.box.opacity;
        if (opacity >= 1)
        {
            DrawElement(element, origin);
            return;
        }
        DrawTexts();
        _layerPaint.Color = SKColors.Black.WithAlpha((byte)MathF.Round(opacity * 255));
        _canvas.SaveLayer(element.DrawnBounds.Offset(origin).Intersect(_view).ToSkia(), _layerPaint);
        DrawElement(element, origin);
        DrawTexts();
        _canvas.Restore();
    }

    private void DrawElement(VisualElement element, Vector2 origin)
    {
        if (element.staysStill && stills != null && TryDrawStill(element, origin)) return;
        if (element.Computed.text.visibility == Visibility.Visible) DrawOwn(element, origin);
        List<VisualElement> children = element.OwnChildren;
        if (children.Count == 0) return;
        if (!element.Clips)
        {
            foreach (VisualElement child in children) Visit(child, origin);
            return;
        }
        DrawTexts();
        Rect outerView = _view;
        _canvas.Save();
        _view = _view.Intersect(_boxes.ClipToInside(_canvas, element, OnPixels(element.localRect.Offset(origin))));
        foreach (VisualElement child in children) Visit(child, origin);
        DrawTexts();
        _canvas.Restore();
        _view = outerView;
    }

    private bool TryDrawStill(VisualElement element, Vector2 origin)
    {
        DrawTextsBelow(element.DrawnBounds.Offset(origin));
        return stills!.TryDraw(_canvas, element, Matrix3x2.CreateTranslation(origin) * _matrix * _panelMatrix); // the caller has checked it
    }

    private void DrawOwn(VisualElement element, Vector2 origin)
    {
        ElementKind kind = element.Kind;
        if (BoxPainter.HasBox(element))
        {
            Rect box = OnPixels(element.localRect.Offset(origin));
            DrawTextsBelow(box);
            _boxes.Draw(_canvas, element, box);
        }
        if (!kind.Draws && !kind.DrawsText && element.Meshes == null) return;
        Rect bounds = element.FindOwnDrawnBounds().Offset(origin);
        if (kind.Draws || element.Meshes != null)
        {
            DrawTextsBelow(bounds);
            _canvas.Save();
            _canvas.Translate(origin.X, origin.Y);
            element.Meshes?.Draw(_canvas);
            if (kind.Draws) element.Draw(_canvas);
            _canvas.Restore();
        }
        if (kind.DrawsText && bounds.Overlaps(_view)) _texts.Add(element, origin, _matrix, bounds.Transform(_matrix));
    }

    /// <summary>
    /// Moves the edges to whole pixels, so that they are sharp. Neighbours still meet. What is scaled or turned stays as it is.
    /// </summary>
    private Rect OnPixels(in Rect rect)
    {
        if (!_matrix.IsIdentity) return rect;
        float scale = _panelMatrix.M11;
        return Rect.FromEdges(
            MathF.Round(rect.x * scale) / scale, MathF.Round(rect.y * scale) / scale,
            MathF.Round(rect.xMax * scale) / scale, MathF.Round(rect.yMax * scale) / scale);
    }

    private void DrawTextsBelow(in Rect bounds)
    {
        if (!_texts.IsEmpty && _texts.IsCoveredBy(bounds.Transform(_matrix))) DrawTexts();
    }

    private void DrawTexts() => _texts.Draw(_canvas, _panelMatrix);
}
