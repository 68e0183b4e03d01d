/*
 * Stretches a rectangle from the press to the pointer and hands it, at the release, to one of
 * three endings: two select what the band crosses, the third returns a pixel rectangle. The band's
 * mark appears only once the pointer has left the press point, so a missing mark means a click.
 */
using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>The rubber band.</summary>
internal sealed class SelectionBoxTool(PaintEditor context)
{
    private const uint SelectionBoxColor = 0xFFAAAAAA;

    private readonly ToolMark _selectRect = new(context);
    private Vector2 _downPos;

    public PaintEditor Context => context;

    /// <param name="multiSelect">The selection stays until the release.</param>
    public void OnMouseDown(Vector2 pos, bool multiSelect)
    {
        _downPos = pos;
        if (!multiSelect) context.ClearSelection();
    }

    public void OnMouseDrag(Vector2 pos)
    {
        // Once the band shows, a return to the press point must still update it, or it would keep
        // its previous size.
        if (_selectRect.Item != null || !(pos - _downPos).IsZero()) UpdateSelectRect(_downPos, pos);
    }

    public void UpdateSelectRect(Vector2 pos1, Vector2 pos2) =>
        SVGUtility.FillSelectionBox(_selectRect.Show(), SVGUtility.Span(pos1, pos2), SelectionBoxColor, context.ZoomScale);

    public void OnMouseUpVector(Vector2 pos)
    {
        if (_selectRect.Item is { } band) context.SelectIntersectedSVGItems(band);
        ClearSelectRect();
    }

    public void OnMouseUpReshape(Vector2 pos)
    {
        if (_selectRect.Item is { } band) context.SelectIntersectedSVGItemsForReshape(band);
        ClearSelectRect();
    }

    /// <summary>The whole pixels of the paper under the band; of size 0 after a click.</summary>
    public Rect OnMouseUpBitmap(Vector2 pos)
    {
        Rect band = _selectRect.Item?.BoundingRect ?? default;
        ClearSelectRect();
        // Rounds both corners instead of the size: a band from 1.4 to 3.6 covers 1 to 4.
        return SVGUtility.Span(Vector2.Round(band.position), Vector2.Round(band.position + band.size)).Intersect(PaperSize.Whole);
    }

    public void ClearSelectRect() => _selectRect.Remove();
}
