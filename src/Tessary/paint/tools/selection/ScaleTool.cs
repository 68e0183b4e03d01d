using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>
/// Scales the selection about the opposite handle, with Alt about its middle. A corner keeps the proportions unless Shift
/// is held. Dragged past the other side, the selection is mirrored.
/// </summary>
internal sealed class ScaleTool(PaintEditor context) : TransformTool(context)
{
    private const float MIN_SCALE_FACTOR = 0.0001f;

    private Vector2 _orgPivot, _orgCenter, _orgSize, _handle;
    private SvgMatrix _applied;
    private bool _isCorner;

    public static Vector2 CalcCenter(List<SVGItem> items) => PaintEditor.CalcBoundingRect(items).center;

    public void OnMouseDown(Vector2 pos, Vector2 pivot, Vector2 center, Vector2 handle, bool isCorner)
    {
        Begin(pos);
        _orgPivot = pivot;
        _orgCenter = center;
        _orgSize = handle - pivot;
        _handle = handle;
        _isCorner = isCorner;
        _applied = SvgMatrix.identity;
    }

    protected override void Follow(Vector2 pos, bool altKey, bool shiftKey)
    {
        _handle += pos - LastPos;
        Vector2 pivot = altKey ? _orgCenter : _orgPivot, size = (_handle - pivot) * (altKey ? 2 : 1);
        Vector2 factor = new(Ratio(size.X, _orgSize.X), Ratio(size.Y, _orgSize.Y)), amount = Vector2.Abs(factor);
        if (_isCorner && !shiftKey) amount = new(Math.Max(amount.X, amount.Y));

        // Squashed to less than a pixel, points lose so many digits that they don't come back to their places.
        float least = Math.Clamp(1 / _orgSize.Length(), MIN_SCALE_FACTOR, 1);
        amount = Vector2.Max(amount, new(least));

        SvgMatrix wanted = SvgMatrix.MakeScale(factor.X > 0 ? amount.X : -amount.X, factor.Y > 0 ? amount.Y : -amount.Y, pivot);
        Apply(wanted * _applied.Inverse());
        _applied = wanted;
    }

    // The handle of an edge has no extent along that edge.
    private static float Ratio(float size, float original) => Math.Abs(original) > 1e-7f ? size / original : 1;
}
