using System.Diagnostics.CodeAnalysis;

namespace Tessary.VM;

internal sealed partial class TargetManager
{
    private const int FirstMovablePlace = 2; // behind it lie the stage and the pen layer
    private const int MaxLayerOrder = 999;

    /// <summary>Everything drawn on the stage from back to front: stage, pen layer, sprites, clones and bubbles.</summary>
    public List<RenderedTarget> targetsLayerOrder { get; } = [];

    /// <summary>The layer of the next target, so that targets rise in the order in which a project is read.</summary>
    public int SortingOrderForInit { get; set; }

    /// <summary>Grows whenever something on the stage may look different.</summary>
    public int LookVersion { get; private set; }

    public void OnLookChanged() => LookVersion++;

    /// <summary>Numbers the layers by their place; 1 is never given.</summary>
    public void RefreshSortingOrder()
    {
        int order = 0;
        foreach (var target in targetsLayerOrder)
        {
            target.LayerOrder = order;
            order = Math.Min(order + (target.isStage ? 2 : 1), MaxLayerOrder);
        }
        SortingOrderForInit = order;
        OnLookChanged();
    }

    public void goToFront(RenderedTarget? target)
    {
        if (CanMoveLayer(target)) MoveTo(target, targetsLayerOrder.Count);
    }

    public void goToBack(RenderedTarget? target)
    {
        if (CanMoveLayer(target)) MoveTo(target, FirstMovablePlace);
    }

    /// <param name="layers">Negative numbers go backward.</param>
    public void goForwardLayers(RenderedTarget? target, int layers)
    {
        if (layers == 0 || !CanMoveLayer(target)) return;
        int place = targetsLayerOrder.IndexOf(target);
        if (place < 0)
        {
            ScriptLog.Warn("target not in manager, put it to front.");
            targetsLayerOrder.Add(target);
            return;
        }
        long wanted = (long)place + layers; // scripts may ask for any number
        MoveTo(target, (int)Math.Clamp(wanted, Math.Min(FirstMovablePlace, place), targetsLayerOrder.Count));
    }

    /// <summary>Puts the source directly behind the other.</summary>
    public void goBehindOther(RenderedTarget? source, RenderedTarget? other)
    {
        if (source is null || other is null || source == other) return;
        int from = targetsLayerOrder.IndexOf(source), to = targetsLayerOrder.IndexOf(other);
        if (from < 0 || to < 0) return;
        MoveTo(source, to < from ? to : Math.Max(to - 1, 1));
    }

    /// <summary>Puts the pen layer in front of the stage, once there is one.</summary>
    public void AddPenRenderTarget(PenRenderedTarget pen)
    {
        if (targetsLayerOrder is not [{ isStage: true }, ..]) return;
        targetsLayerOrder.Insert(1, pen);
        RefreshSortingOrder();
    }

    public void AddBubbleRenderTarget(BubbleRenderedTarget bubble)
    {
        targetsLayerOrder.Add(bubble);
        RefreshSortingOrder();
    }

    public bool RemoveBubbleTarget(BubbleRenderedTarget bubble) => targetsLayerOrder.Remove(bubble);

    private static bool CanMoveLayer([NotNullWhen(true)] RenderedTarget? target)
    {
        if (target is null) ScriptLog.Warn("Target is null.");
        else if (target.isStage) ScriptLog.Warn("Stage can not move layer.");
        return target is { isStage: false };
    }

    /// <param name="place">Counted without the target itself.</param>
    private void MoveTo(RenderedTarget target, int place)
    {
        int before = targetsLayerOrder.IndexOf(target);
        if (before >= 0) targetsLayerOrder.RemoveAt(before);
        place = Math.Min(place, targetsLayerOrder.Count);
        targetsLayerOrder.Insert(place, target);
        if (place == before) return;
        RefreshSortingOrder();
        // What lies in front decides which colours others touch.
        target.MakeTargetsDirty();
    }
}
