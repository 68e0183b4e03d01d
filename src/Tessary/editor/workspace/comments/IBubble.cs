using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A bubble as gestures see it. Places are those of the canvas.</summary>
internal interface IBubble : IDisposable
{
    /// <summary>The bubble is a free comment itself.</summary>
    bool IsComment { get; }

    VisualElement? GetViewRoot();

    IComment? Comment { get; }

    Vector2 GetRelativeToSurfaceXY();

    void SetAutoLayout(bool enable);

    void SetDragging(bool adding);

    bool IsDeletable();

    /// <param name="newLoc">Without a drag surface, a place in the window.</param>
    void MoveDuringDrag(BlockDragSurfaceSvg? dragSurface, Vector2 newLoc);

    void SetDeleteStyle(bool enable);

    /// <summary>Raises no event.</summary>
    void MoveTo(float x, float y);

    void ShowContextMenu(PointerDownEvent evt);
}

/// <summary>What a bubble holds and wants to know where it lies.</summary>
internal interface IBubbleContent
{
    void UpdatePos(float x, float y);
}
