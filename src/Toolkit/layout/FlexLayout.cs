using System.Numerics;

namespace Toolkit;

/// <summary>
/// Gives children their places in rows and columns. Measuring asks how large an element wants to be; arranging fixes
/// its size and places what is in it. Sizes include padding and border.
/// </summary>
internal static class FlexLayout
{
    public static Vector2 Measure(VisualElement element, Space width, Space height)
    {
        if (width.IsExact && height.IsExact) return new(width.Size, height.Size);
        ref LayoutState state = ref element.LayoutState;
        if (element.Kind.MeasuresContent) return MeasureOwnContent(element, width, height);
        if (state.TryRecall(width, height, out Vector2 size)) return size;
        size = new FlexContainer(element, width, height).Measure();
        state.Remember(width, height, size);
        return size;
    }

    public static void Arrange(VisualElement element, Vector2 size)
    {
        if (!element.LayoutState.BeginArrange(size, element.Computed.layout) || element.OwnChildren.Count == 0) return;
        new FlexContainer(element, Space.Exactly(size.X), Space.Exactly(size.Y)).Arrange();
        AbsoluteLayout.ArrangeChildren(element, size);
    }

    private static Vector2 MeasureOwnContent(VisualElement element, Space width, Space height)
    {
        ref LayoutState state = ref element.LayoutState;
        if (!state.TryRecallContent(width, out Vector2 size))
        {
            Edges edges = Edges.Of(element);
            size = element.MeasureOwnContent(width.Inside(edges.Horizontal), height.Inside(edges.Vertical));
            size = new(MathF.Min(width.Size, size.X + edges.Horizontal), size.Y + edges.Vertical);
            state.Remember(width, Space.Free, size);
        }
        return new(width.IsExact ? width.Size : size.X, height.IsExact ? height.Size : size.Y);
    }
}
