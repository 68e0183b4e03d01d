using System.Numerics;

namespace Tessary.ZedavuzPaint;

/// <summary>The input that the editor passes to its current tool. Positions are paper pixels.</summary>
internal interface IPaintTool
{
    void ActiveTool();

    void HandleMouseDown(Vector2 pos, bool altKey, bool shiftKey);

    /// <summary>The pointer hovers.</summary>
    void HandleMouseMove(Vector2 pos);

    void HandleMouseUp(Vector2 pos, bool altKey, bool shiftKey);

    void HandleMouseDrag(Vector2 pos, bool altKey, bool shiftKey);

    /// <summary>All that was shown for hovering has to go.</summary>
    void HandleMouseOut();

    void DeactiveTool();

    /// <param name="selectedItems">The editor's own list.</param>
    void OnSelectionChanged(List<SVGItem> selectedItems);

    /// <summary>The item is about to leave the canvas.</summary>
    void OnItemRemoved(SVGItem removedItem);

    void OnZoomScaleChange();

    void OnOutlineStateChange();

    void OnColorStateChange();

    /// <summary>A colour pop-up has opened.</summary>
    void OnBeginChangeColor();

    void OnEndChangeColor();

    /// <summary>A text that is being typed has to go onto the canvas now.</summary>
    void FinishTyping();
}

internal interface IBitmapPaintTool : IPaintTool
{
    BitmapPaintTool ToolType { get; }
}

internal interface ISvgPaintTool : IPaintTool
{
    SvgPaintTool ToolType { get; }
}
