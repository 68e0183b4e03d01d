using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The layer above the editor on which a comment lies while it is dragged.</summary>
internal sealed class BlockDragSurfaceView : VisualElement
{
    public const string styleClassName = "blockwork-block-drag-surface";

    public BlockDragSurfaceView()
    {
        AddToClassList(styleClassName);
        style.position = Position.Absolute;
        style.left = style.top = 0;
        Add(DragGroup);
    }

    public VisualElement DragGroup { get; } = new();
}
