using System.Numerics;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>One shape, text, picture or group of the drawing. The marks of the tools are items too, with the id 0.</summary>
internal sealed class SVGItem(ulong id = 0)
{
    public SVGItem(ulong id, SvgNode content) : this(id) => SetSVGContent(content);

    public ulong ID => id;
    public SvgNode SVGContent { get; private set; } = new();

    /// <summary>On the canvas, without the width of outlines.</summary>
    public Rect BoundingRect { get; private set; }

    public Rect BoundingRectBeforeTransform { get; private set; }
    public SvgMatrix TransformMatrix => SVGContent.transform;
    public string Text => (SVGContent.graph as SvgText)?.Text ?? "";

    public void SetSVGContent(SvgNode node)
    {
        SVGContent = node;
        CalcBoundingRect();
    }

    /// <summary>Needed after a change that was made to the content directly.</summary>
    public void CalcBoundingRect()
    {
        SKRect bounds = SVGContent.CalcBoundingRect(false);
        BoundingRectBeforeTransform = bounds.ToRect();
        BoundingRect = SVGContent.TransformRect(bounds).ToRect();
    }

    /// <summary>Outlines keep their width.</summary>
    public void Transform(SvgMatrix matrix)
    {
        SVGContent.Transform(matrix);
        CalcBoundingRect();
    }

    public void Translate(Vector2 t) => Transform(SvgMatrix.MakeTranslate(t));

    public void Translate(float dx, float dy) => Translate(new(dx, dy));

    /// <summary>Clockwise.</summary>
    public void Rotate(float angleDegrees, Vector2 pivot) => Transform(SvgMatrix.MakeRotate(angleDegrees, pivot));

    public void Scale(float sx, float sy, Vector2 pivot) => Transform(SvgMatrix.MakeScale(sx, sy, pivot));

    /// <summary>Takes the transform of a text or picture apart.</summary>
    /// <param name="rotate">Degrees, counterclockwise.</param>
    /// <param name="scale">Negative downwards when it is mirrored.</param>
    public void GetTRS(out Vector2 translate, out float rotate, out Vector2 scale)
    {
        SvgMatrix m = TransformMatrix;
        translate = new(m.m02, m.m12);
        scale = new(float.Hypot(m.m00, m.m10), float.Hypot(m.m01, m.m11));
        rotate = float.RadiansToDegrees(MathF.Abs(MathF.Atan2(m.m10, m.m00)));
        if (m.m10 > 0) rotate = -rotate;
        if (m.m00 * m.m11 < m.m01 * m.m10) scale.Y = -scale.Y;
    }

    public PaintState GetPaintState()
    {
        if (SVGContent.graph is SvgText text) return new(Color32Utils.ToFloats(text.textColor), isOutline: false);
        if (SVGContent.graph is not SvgPath path) return default;
        SKColorF? fill = path.hasFill ? Color32Utils.ToFloats(path.fillColor) : null;
        return path.hasStroke
            ? new(fill, Color32Utils.ToFloats(path.strokeColor), true, (int)MathF.Round(path.strokeWidth))
            : new(fill, isOutline: false);
    }
}
