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
        if (state.TryRecall(width, height, out Vector2 size)) return size;
        size = element.Kind.MeasuresContent
            ? MeasureOwnContent(element, width, height)
            : new FlexContainer(element, width, height).Measure();
        state.Remember(width, height, size);
        return size;
    }

    public static void Arrange(VisualElement element, Vector2 size)
    {
        ref LayoutState state = ref element.LayoutState;
        if (state.IsArranged && !state.IsDirty && state.ArrangedSize == size) return;
        state.IsArranged = true;
        state.IsDirty = false;
        state.ArrangedSize = size;
        if (element.OwnChildren.Count == 0) return;
        new FlexContainer(element, Space.Exactly(size.X), Space.Exactly(size.Y)).Arrange();
        AbsoluteLayout.ArrangeChildren(element, size);
    }

    private static Vector2 MeasureOwnContent(VisualElement element, Space width, Space height)
    {
        Edges edges = Edges.Of(element);
        Vector2 content = element.MeasureOwnContent(
            width.Inside(edges.Horizontal), height.Inside(edges.Vertical));
        return new(
            width.IsExact ? width.Size : MathF.Min(width.Size, content.X + edges.Horizontal),
            height.IsExact ? height.Size : content.Y + edges.Vertical);
    }
}
