/*
 * Sizes and places children with absolute position once their parent's outer size is known.
 * ArrangeChildren picks the displayed ones and Arrange handles one: two Axis values turn its style
 * lengths into numbers, FlexLayout.Measure supplies a side that is still NaN, and Axis.Place turns
 * the finished size into an offset. SetLayoutRect stores the result, and FlexLayout.Arrange then
 * lays out what is inside the child. NaN stands for "not given" in the whole calculation.
 */
using System.Numerics;

namespace Toolkit;

/// <summary>
/// Places elements that are out of the flow, relative to the inside of their parent's border. Without a width they are
/// as wide as their content wants, however small the parent.
/// </summary>
internal static class AbsoluteLayout
{
    public static void ArrangeChildren(VisualElement parent, Vector2 size)
    {
        foreach (VisualElement child in parent.OwnChildren)
        {
            if (child.Computed.layout is { display: Display.Flex, position: Position.Absolute }) Arrange(child, parent, size);
        }
    }

    /// <summary>
    /// Also called by LayoutPass.Run for a single dirty child, with the parent's last arranged
    /// size, so it must not rely on the parent's flow being laid out in the same pass.
    /// </summary>
    public static void Arrange(VisualElement child, VisualElement parent, Vector2 parentSize)
    {
        ref readonly LayoutStyle outer = ref parent.Computed.layout;
        ref readonly LayoutStyle style = ref child.Computed.layout;
        float roomX = MathF.Max(0, parentSize.X - outer.borderLeftWidth - outer.borderRightWidth);
        float roomY = MathF.Max(0, parentSize.Y - outer.borderTopWidth - outer.borderBottomWidth);
        // Has to come before Edges.Of, which reads this width to resolve shares in the padding.
        child.LayoutState.SetOuterWidth(roomX, style);
        Edges edges = Edges.Of(child);

        Axis x = new(style.left, style.right, style.marginLeft, style.marginRight, style.minWidth, style.maxWidth,
            edges.Horizontal, roomX, roomX);
        // The last argument is roomX here too: margins given as shares refer to the width, on both
        // axes.
        Axis y = new(style.top, style.bottom, style.marginTop, style.marginBottom, style.minHeight, style.maxHeight,
            edges.Vertical, roomY, roomX);
        float width = x.FixedSize(style.width), height = y.FixedSize(style.height);
        if (float.IsNaN(width) || float.IsNaN(height))
        {
            // An open width is limited by the child's own maximum (infinity without one) and not
            // by roomX, so content may grow past the parent.
            Vector2 natural = FlexLayout.Measure(
                child,
                float.IsNaN(width) ? Space.AtMost(x.Maximum) : Space.Exactly(width),
                float.IsNaN(height) ? Space.Free : Space.Exactly(height));
            if (float.IsNaN(width)) width = x.Clamp(natural.X);
            if (float.IsNaN(height)) height = y.Clamp(natural.Y);
        }
        bool isRow = outer.flexDirection is FlexDirection.Row or FlexDirection.RowReverse;
        // The inner rectangle leaves out padding as well as border. It matters only for an axis
        // without start and end, since offsets count from the border alone.
        Edges parentEdges = Edges.Arranged(parent);
        Rect inner = new(
            parentEdges.Left, parentEdges.Top,
            parentSize.X - parentEdges.Horizontal, parentSize.Y - parentEdges.Vertical);
        Rect rect = new(
            x.Place(width, outer.borderLeftWidth, inner.x, inner.width, Share(child, parent, isRow)),
            y.Place(height, outer.borderTopWidth, inner.y, inner.height, Share(child, parent, !isRow)),
            width, height);
        child.SetLayoutRect(rect);
        FlexLayout.Arrange(child, rect.size);
    }

    /// <summary>How much of the spare room lies before a child that names no place: as if it were the only one in the flow.</summary>
    private static float Share(VisualElement child, VisualElement parent, bool isMainAxis)
    {
        // The main axis follows justifyContent, the other one alignSelf or else alignItems. Values
        // that distribute room among several children, or stretch, give 0, which is the start.
        ref readonly LayoutStyle outer = ref parent.Computed.layout;
        Align align = child.Computed.layout.alignSelf == Align.Auto ? outer.alignItems : child.Computed.layout.alignSelf;
        return isMainAxis
            ? outer.justifyContent switch { Justify.Center => 0.5f, Justify.FlexEnd => 1, _ => 0 }
            : align switch { Align.Center => 0.5f, Align.FlexEnd => 1, _ => 0 };
    }

    private readonly struct Axis(
        Length start, Length end, Length startMargin, Length endMargin, Length minimum, Length maximum,
        float edges, float room, float outerWidth)
    {
        private readonly float _start = start.Resolve(room), _end = end.Resolve(room);
        private readonly float _startMargin = startMargin.ResolveOrZero(outerWidth);
        private readonly float _endMargin = endMargin.ResolveOrZero(outerWidth);
        /// <summary>
        /// Never less than border and padding, so the room left for content can't become negative.
        /// </summary>
        private readonly float _minimum = MathF.Max(edges, minimum.ResolveOrZero(room));

        public float Maximum { get; } = FlexContainer.ResolveMaximum(maximum, room);

        public float Clamp(float size) => FlexContainer.Clamp(size, _minimum, Maximum);

        /// <summary>NaN when the content decides.</summary>
        public float FixedSize(Length size)
        {
            float resolved = size.Resolve(room);
            // If start or end is missing, its NaN makes the whole difference NaN, and Clamp lets
            // that through to the caller. With both given, a room of 200, start 10, end 30 and no
            // margins make 160.
            if (float.IsNaN(resolved)) resolved = room - _start - _end - _startMargin - _endMargin;
            return Clamp(resolved);
        }

        public float Place(float size, float border, float innerStart, float innerSize, float share)
        {
            // Start wins when both are given. With only an end of 10, a border of 2, a room of 200
            // and a size of 50, the child starts at 2 + 200 - 10 - 50 = 142.
            if (!float.IsNaN(_start)) return border + _start + _startMargin;
            if (!float.IsNaN(_end)) return border + room - _end - _endMargin - size;
            return innerStart + _startMargin + (innerSize - size - _startMargin - _endMargin) * share;
        }
    }
}
