namespace Toolkit;

/// <summary>Border and padding of an element together, in layout units.</summary>
internal readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public float Horizontal => Left + Right;
    public float Vertical => Top + Bottom;

    public static Edges Of(VisualElement element)
    {
        ref readonly LayoutStyle style = ref element.Computed.layout;
        float outer = element.LayoutState.OuterWidth;
        return new(
            style.borderLeftWidth + style.paddingLeft.ResolveOrZero(outer),
            style.borderTopWidth + style.paddingTop.ResolveOrZero(outer),
            style.borderRightWidth + style.paddingRight.ResolveOrZero(outer),
            style.borderBottomWidth + style.paddingBottom.ResolveOrZero(outer));
    }
}
