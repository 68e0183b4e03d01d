namespace Toolkit;

/// <summary>Border and padding of an element together, in layout units.</summary>
internal readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public float Horizontal => Left + Right;
    public float Vertical => Top + Bottom;

    /// <summary>As they are being measured.</summary>
    public static Edges Of(VisualElement element) => Of(element, element.LayoutState.OuterWidth);

    /// <summary>As the element lies there.</summary>
    public static Edges Arranged(VisualElement element) => Of(element, element.LayoutState.ArrangedOuterWidth);

    private static Edges Of(VisualElement element, float outer)
    {
        ref readonly LayoutStyle style = ref element.Computed.layout;
        return new(
            style.borderLeftWidth + style.paddingLeft.ResolveOrZero(outer),
            style.borderTopWidth + style.paddingTop.ResolveOrZero(outer),
            style.borderRightWidth + style.paddingRight.ResolveOrZero(outer),
            style.borderBottomWidth + style.paddingBottom.ResolveOrZero(outer));
    }
}
