using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

// The items on the canvas and which of them are selected.
internal sealed partial class PaintEditor
{
    private readonly List<SVGItem> _selectedItems = [];

    /// <summary>The selection or the order of the items has changed.</summary>
    public Action? LayerStateChangeCallback { get; set; }

    public void AddSVGItem(SVGItem item) => SceneRoot.AddSVGItemToScene(item);

    public void AddSVGItemAt(SVGItem item, int index) => SceneRoot.AddSVGItemToSceneAtIndex(item, index);

    /// <summary>Puts an item without content on top.</summary>
    public SVGItem AddNewItem()
    {
        SVGItem item = SceneRoot.CreateSVGItem();
        AddSVGItem(item);
        return item;
    }

    public SVGItem? GetSVGItemByID(ulong id) => SceneRoot.GetSVGItemByID(id);

    /// <summary>0 is the backmost.</summary>
    public int GetItemIndex(SVGItem item) => SceneRoot.GetSVGItemIndex(item);

    public void ChangeSVGItemContent(SVGItem item, SvgNode content)
    {
        SceneRoot.svgLayer.ReplaceSVGNode(item.SVGContent, content);
        item.SetSVGContent(content);
    }

    public void RemoveSVGItem(SVGItem item)
    {
        if (_selectedItems.Remove(item))
        {
            item.SVGContent.UnSelect();
            RaiseSelectionChanged();
        }

        CurTool?.OnItemRemoved(item);
        SceneRoot.RemoveSVGItem(item);
    }

    /// <summary>The list itself, in the order of selecting.</summary>
    public List<SVGItem> GetSelectedItems() => _selectedItems;

    public bool IsItemSelected(SVGItem item) => _selectedItems.Contains(item);

    /// <summary>Raises no events.</summary>
    public void AddToSelection(SVGItem item) => _selectedItems.Add(item);

    public void ClearSelection() => Select([]);

    public void SelectSvgItem(SVGItem item) => Select([item]);

    /// <param name="rect">The rubber band.</param>
    public void SelectIntersectedSVGItems(SVGItem rect) => SelectTouched(rect, (node, band) => node.Intersect(band));

    /// <summary>Also marks the lines and points under the rubber band.</summary>
    public void SelectIntersectedSVGItemsForReshape(SVGItem rect)
    {
        SelectTouched(rect, (node, band) => node.ReshapeIntersect(band));
        PaintStateChangeCallback?.Invoke();
    }

    public Rect GetSelectedBoundingRect() => CalcBoundingRect(_selectedItems);

    /// <summary>The zero rectangle for no items. Those that were wholly erased have no place and don't count.</summary>
    public static Rect CalcBoundingRect(List<SVGItem> items)
    {
        SKRect bounds = default;
        foreach (SVGItem item in items) bounds = SvgNode.MergeBoundingRect(bounds, item.BoundingRect.ToSkia());
        return bounds.ToRect();
    }

    private void SelectTouched(SVGItem rect, Func<SvgNode, SKPath, bool> touches)
    {
        using SKPath? band = (rect.SVGContent.graph as SvgPath)?.GetGraphicsPath();
        Select(band == null ? [] : SceneRoot.GetOrderdSVGItemList().Where(item => touches(item.SVGContent, band)));
    }

    private void Select(IEnumerable<SVGItem> items)
    {
        DropSelection();
        _selectedItems.AddRange(items);
        RaiseSelectionChanged();
    }

    private void DropSelection()
    {
        foreach (SVGItem item in _selectedItems) item.SVGContent.UnSelect();
        _selectedItems.Clear();
    }

    private void RaiseSelectionChanged()
    {
        CurTool?.OnSelectionChanged(_selectedItems);
        LayerStateChangeCallback?.Invoke();
    }
}
