namespace Tessary.ZedavuzPaint;

/// <summary>Something that a tool shows over the drawing, such as a cursor or a handle. It is never stored or undone.</summary>
internal sealed class ToolMark(PaintEditor context)
{
    /// <summary>Null while it is not on the tool layer.</summary>
    public SVGItem? Item { get; private set; }

    private SVGLayer Layer => context.SceneRoot.toolLayer;

    /// <summary>The item, for the caller to fill.</summary>
    public SVGItem Show()
    {
        if (Item == null) Layer.AddSVGNode((Item = new()).SVGContent);
        Layer.SetSVGNodeVisible(Item.SVGContent, true);
        return Item;
    }

    /// <summary>It keeps its place among the marks.</summary>
    public void Hide()
    {
        if (Item != null) Layer.SetSVGNodeVisible(Item.SVGContent, false);
    }

    public void Remove()
    {
        if (Item != null) Layer.RemoveSVGNode(Item.SVGContent);
        Item = null;
    }
}
