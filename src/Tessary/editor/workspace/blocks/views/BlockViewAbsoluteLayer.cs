/*
 * Reports changes of its own size to the block view around it, until Dispose unregisters the
 * callback that the constructor set.
 */
using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A part of a block view that notifies the view when its size changes.</summary>
internal class BlockViewAbsoluteLayer : VisualElement
{
    private const float SmallestChangeSquared = 1e-10f;

    private BlockView? _blockView;

    public BlockViewAbsoluteLayer() => RegisterCallback<GeometryChangedEvent>(OnGeometryChanged);

    /// <summary>
    /// Kept once found, until Dispose; a search that finds nothing is repeated on the next read.
    /// </summary>
    public BlockView? BlockView => _blockView ??= FirstAncestorOrSelf<BlockView>();

    public void Dispose()
    {
        UnregisterCallback<GeometryChangedEvent>(OnGeometryChanged);
        _blockView = null;
    }

    private void OnGeometryChanged(GeometryChangedEvent evt)
    {
        // A mere move leaves the size equal and is not reported.
        if (Vector2.DistanceSquared(evt.oldRect.size, evt.newRect.size) < SmallestChangeSquared) return;
        BlockView?.OnAbsoluteLayerGeometryChange(evt);
    }
}
