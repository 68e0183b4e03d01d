namespace Toolkit;

/// <summary>Everything a style can set, in the groups of <see cref="ComputedStyle"/>.</summary>
public enum StyleProperty : byte
{
    // Where the element lies: a change lays it out again.
    Width, Height, MinWidth, MinHeight, MaxWidth, MaxHeight, Left, Top, Right, Bottom, MarginLeft, MarginTop,
    MarginRight, MarginBottom, PaddingLeft, PaddingTop, PaddingRight, PaddingBottom, BorderLeftWidth,
    BorderTopWidth, BorderRightWidth, BorderBottomWidth, FlexBasis, FlexGrow, FlexShrink, FlexDirection,
    FlexWrap, JustifyContent, AlignItems, AlignSelf, AlignContent, Position, Display,
    // Inherited by children.
    Color, Visibility, FontFamily, FontSize, FontStyle, TextAlign, WhiteSpace, TextShadow,
    // How the element is drawn: a change shows at once.
    BackgroundColor, BackgroundImage, BackgroundTint, BackgroundScaleMode, BackgroundSlices, BorderLeftColor,
    BorderTopColor, BorderRightColor, BorderBottomColor, BorderTopLeftRadius, BorderTopRightRadius,
    BorderBottomRightRadius, BorderBottomLeftRadius, Opacity, Overflow, TextOverflow, Picking, Translate,
    Rotate, Scale, TransformOriginX, TransformOriginY,
}
