/*
 * Keeps the items of the drawing in step with the nodes of svgLayer. The dictionary finds an item
 * by id, while the order from back to front is held by the layer alone. CreateSVGItem only hands
 * out an id; adding puts the node in the layer and the item in the dictionary, and removing undoes
 * both. A node put into svgLayer directly has no item here.
 */
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>The six layers of the canvas, and the items of the drawing by their ids.</summary>
internal sealed class PaintSceneRoot : IDisposable
{
    private readonly Dictionary<ulong, SVGItem> _svgItemDic = [];
    /// <summary>
    /// The last id given out. It is raised before use, so the first item gets 1 and 0 stays free
    /// for the marks of the tools.
    /// </summary>
    private ulong _svgId;

    // From the back to the front.
    public SVGLayer crosshairLayer { get; } = new();
    public BitmapLayer bitmapLayer { get; } = new();
    public BitmapLayer bitmapOpLayer { get; } = new();
    public SVGLayer svgLayer { get; } = new();
    public SVGLayer dragCrosshairLayer { get; } = new();
    public SVGLayer toolLayer { get; } = new();

    public float ZoomScale { get; set; }

    /// <summary>In no particular order.</summary>
    public IReadOnlyCollection<SVGItem> SvgList => _svgItemDic.Values;

    /// <summary>An item with an id that was never used; it is not on the canvas yet.</summary>
    public SVGItem CreateSVGItem() => new(++_svgId);

    public SVGItem CreateSVGItem(SvgNode content) => new(++_svgId, content);

    /// <summary>
    /// On an empty layer MaxIndex is -1, so the first item goes to index 0.
    /// </summary>
    public void AddSVGItemToScene(SVGItem item) => AddSVGItemToSceneAtIndex(item, svgLayer.MaxIndex + 1);

    public void AddSVGItemToSceneAtIndex(SVGItem item, int index)
    {
        svgLayer.AddSVGNodeAt(item.SVGContent, index);
        _svgItemDic[item.ID] = item;
    }

    public SVGItem? GetSVGItemByID(ulong id) => _svgItemDic.GetValueOrDefault(id);

    public int GetSVGItemIndex(SVGItem item) => svgLayer.GetNodeIndex(item.SVGContent);

    /// <summary>
    /// Compares whole items only: a node inside a group finds nothing.
    /// </summary>
    public SVGItem? FindSVGItemByNode(SvgNode? node) => node == null ? null : SvgList.FirstOrDefault(item => item.SVGContent == node);

    public void RemoveSVGItem(SVGItem? item)
    {
        if (item != null) RemoveSVGItem(item.ID);
    }

    public void RemoveSVGItem(ulong id)
    {
        // An unknown id leaves the layer untouched, so nothing is drawn again.
        if (_svgItemDic.Remove(id, out SVGItem? item)) svgLayer.RemoveSVGNode(item.SVGContent);
    }

    public void RemoveAllItems()
    {
        svgLayer.RemoveAll();
        // The id counter runs on, so later items do not take over the ids of removed ones.
        _svgItemDic.Clear();
    }

    /// <summary>A new list, the backmost first.</summary>
    public List<SVGItem> GetOrderdSVGItemList()
    {
        // Throws if two items share one node.
        Dictionary<SvgNode, SVGItem> byNode = SvgList.ToDictionary(item => item.SVGContent);
        // Nodes without an item come out of the lookup as null, and OfType drops them.
        return [.. svgLayer.Children.Select(byNode.GetValueOrDefault).OfType<SVGItem>()];
    }

    public List<ulong> GetItemOrder() => GetOrderdSVGItemList().ConvertAll(item => item.ID);

    public void ReOrderItems(List<ulong> order)
    {
        // Works upwards from the back; an unknown id is skipped, but its index is still counted.
        for (int i = 0; i < order.Count; i++)
        {
            if (GetSVGItemByID(order[i]) is { } item) svgLayer.SetNodeIndex(item.SVGContent, i);
        }
    }

    public void Dispose()
    {
        IDisposable[] layers = [crosshairLayer, bitmapLayer, bitmapOpLayer, svgLayer, dragCrosshairLayer, toolLayer];
        foreach (IDisposable layer in layers) layer.Dispose();
    }
}
