using System.Runtime.InteropServices;

namespace Tessary.VM;

internal sealed partial class TargetManager
{
    // Reused, because games ask hundreds of times a frame.
    private readonly List<IntersectionInfo> _candidates = [];
    private readonly ColorTouching _colorTouching = new();

    /// <summary>The entries of the list that may overlap the target, front-most first. Valid until the next question.</summary>
    public List<IntersectionInfo> candidatesTouching(RenderedTarget target, List<RenderedTarget> list)
    {
        _candidates.Clear();
        var box = target.touchingBounds();
        if (box.width == 0 || box.height == 0) return _candidates;
        for (int i = list.Count - 1; i >= 0; i--)
        {
            var other = list[i];
            if (other == target || !other.visible || other.dragging) continue;
            var bounds = other.drawable.drawType == DRAW_TYPE.RENDER_TARGET ? other.getBounds() : other.getAABB(false);
            if (!bounds.intersects(box)) continue;
            other.drawable.updateCPURenderAttributes();
            _candidates.Add(new(other.drawable, Rectangle.intersect(bounds, box)));
        }
        return _candidates;
    }

    /// <summary>The rectangle around all places where candidates may overlap; of size 0 without any.</summary>
    public static Rectangle candidatesBounds(List<IntersectionInfo> candidates) =>
        candidates.Count == 0 ? default : candidates.Select(one => one.intersection).Aggregate((a, b) => Rectangle.union(a, b));

    /// <summary>Whether the drawable touches any of the targets. It never touches itself, but its clones.</summary>
    public bool isTouchingDrawables(Drawable drawable, List<RenderedTarget> list)
    {
        if (!drawable.renderedTarget.visible) return false;
        drawable.updateCPURenderAttributes();
        foreach (var candidate in candidatesTouching(drawable.renderedTarget, list))
            if (Meet(drawable, candidate)) return true;
        return false;
    }

    private static bool Meet(Drawable drawable, in IntersectionInfo candidate)
    {
        var box = candidate.intersection;
        box.snapToInt();
        var own = new CostumeRow(drawable, toTheEdge: true);
        var other = new CostumeRow(candidate.drawable, toTheEdge: true);
        for (int y = (int)box.bottom; y <= box.top; y++)
        {
            int first = (int)box.left, last = (int)box.right;
            own.MoveTo(y, ref first, ref last);
            other.MoveTo(y, ref first, ref last);
            for (int x = first; x <= last; x++)
                if (own.IsOpaque(x) && other.IsOpaque(x)) return true;
        }
        return false;
    }

    /// <summary>Whether the drawable touches a colour of what else is on the stage.</summary>
    /// <param name="mask">When not transparent, only the drawable's own pixels of this colour count.</param>
    public bool isTouchingColor(Drawable drawable, uint colour, uint mask)
    {
        if (Color.Alpha(mask) == 0) mask = 0;
        ulong key = colour | (ulong)mask << 32;
        if (!drawable.RegionDirty && drawable.touchingColorCache.TryGetValue(key, out var known) && !known.dirty) return known.flag;
        bool answer = FindColour(drawable, colour, mask);
        drawable.AddTouchingColorData(key, answer);
        drawable.RegionDirty = false;
        return answer;
    }

    /// <summary>The front-most sprite at a stage point, null for the backdrop.</summary>
    public RenderedTarget? GetTouchedTarget(float x, float y)
    {
        for (int i = targetsLayerOrder.Count - 1; i >= 0; i--)
        {
            var target = targetsLayerOrder[i];
            if (target is { isStage: false, Renderable: true, visible: true, drawableType: DRAW_TYPE.RENDER_TARGET }
                && target.drawable.getUniforms().effectInfos.u_ghost > 0
                && target.BoundsConainPoint(x, y)
                && target.isTouchingPoint((int)x, (int)y)) return target;
        }
        return null;
    }

    private bool FindColour(Drawable drawable, uint colour, uint mask)
    {
        var candidates = CollectionsMarshal.AsSpan(candidatesTouching(drawable.renderedTarget, targetsLayerOrder));
        if (candidates.IsEmpty) return false;
        drawable.updateCPURenderAttributes();
        context.drawingboard.UpdateBoardTex();
        return _colorTouching.Find(drawable, candidates, colour, mask);
    }
}
