/*
 * Walks the tree depth first, converting the point to each element's coordinates on the way down.
 * Children are tried from last to first and the first hit ends the search; an element itself is
 * considered only after them.
 */
using System.Numerics;

namespace Toolkit;

/// <summary>Finds what a pointer hits. Children may lie outside their parents, so only clipping ends the search.</summary>
internal static class Picking
{
    public static VisualElement? Pick(VisualElement element, Vector2 pointInParent)
    {
        if (element.Computed.layout.display == Display.None || element.pickingMode == PickingMode.IgnoreSubtree) return null;
        if (!TryToLocal(element, pointInParent, out Vector2 point)) return null;
        if (!element.boundingBox.Contains(point) && !element.ContainsPoint(point)) return null;
        if (element.Clips && !RoundedBox.Contains(element, point)) return null;

        List<VisualElement> children = element.OwnChildren;
        for (int i = children.Count - 1; i >= 0; i--)
        {
            if (Pick(children[i], point) is { } hit) return hit;
        }
        // Checked after the children, so a child can be hit even when this element is invisible or
        // its own picking mode rules it out.
        bool canBeHit = element.pickingMode == PickingMode.Position
            && element.Computed.text.visibility == Visibility.Visible
            && element.ContainsPoint(point);
        return canBeHit ? element : null;
    }

    private static bool TryToLocal(VisualElement element, Vector2 point, out Vector2 local)
    {
        if (!element.HasTurnOrScale)
        {
            // Point (50, 30) with position (10, 10) and translate (5, 0) gives (35, 20).
            local = point - element.layout.position - element.translate;
            return true;
        }
        // A scale of zero has no inverse; the element then counts as missed, together with its
        // subtree.
        bool isFlat = !Matrix3x2.Invert(element.MatrixToParent, out Matrix3x2 inverse);
        local = isFlat ? default : Vector2.Transform(point, inverse);
        return !isFlat;
    }
}
