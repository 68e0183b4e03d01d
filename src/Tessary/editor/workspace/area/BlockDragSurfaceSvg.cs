using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A workspace's hold on the drag layer, which all workspaces share. It carries one element at a time.</summary>
internal sealed class BlockDragSurfaceSvg
{
    private readonly VisualElement? container;
    private BlockDragSurfaceView? view;
    private float scale = 1;
    private Vector2 surfaceXY;

    /// <summary>Makes a layer of its own in the container.</summary>
    public BlockDragSurfaceSvg(VisualElement container)
    {
        this.container = container;
        CreateView();
    }

    public BlockDragSurfaceSvg(BlockDragSurfaceView? view) => this.view = view;

    public void CreateView()
    {
        if (view != null) return;
        view = new BlockDragSurfaceView();
        container?.Add(view);
    }

    public VisualElement? GetGroup() => view?.DragGroup;

    public VisualElement? GetCurrentBlock() => GetGroup() is { childCount: > 0 } group ? group[0] : null;

    public void SetBlocksAndShow(VisualElement element)
    {
        GetGroup()?.Add(element);
        surfaceXY = Vector2.Zero;
    }

    /// <summary>In units of the workspace.</summary>
    public void TranslateSurface(float x, float y)
    {
        surfaceXY = new Vector2(x, y) * scale;
        TranslateSurfaceInternal();
    }

    public void TranslateSurfaceInternal()
    {
        if (view != null) view.translate = Whole(surfaceXY);
    }

    /// <summary>Lays the carried element's coordinates over those of a workspace with this origin and zoom.</summary>
    public void TranslateAndScaleGroup(float x, float y, float scale)
    {
        this.scale = scale;
        if (GetGroup() is not { } group) return;
        group.translate = Whole(new(x, y));
        group.scale = new(scale);
    }

    public Vector2 GetSurfaceTranslation() => (view?.localBound.position ?? Vector2.Zero) / scale;

    /// <param name="optNewSurface">Takes the carried element; without one it is only removed.</param>
    public void ClearAndHide(VisualElement? optNewSurface = null)
    {
        if (GetCurrentBlock() is { } carried)
        {
            if (optNewSurface != null) optNewSurface.Add(carried);
            else carried.RemoveFromHierarchy();
        }
        surfaceXY = Vector2.Zero;
    }

    private static Vector2 Whole(Vector2 point) => Vector2.Round(point, MidpointRounding.AwayFromZero);
}
