/*
 * Gives a read-only view of the style that holds for an element, including what sheets and
 * inheritance supply. It stores nothing but the element, so each property is worked out when read
 * and a kept copy follows later changes. Position and size come from the arranged rectangle, while
 * the other values come from the computed style, where some lengths still have to be resolved into
 * numbers.
 */
using System.Numerics;
using SkiaSharp;

namespace Toolkit;

/// <summary>
/// What holds for an element. Sizes are those of the last layout, in layout units; a minimum or maximum that nothing
/// sets reads as 0.
/// </summary>
public readonly struct ResolvedStyle
{
    private readonly VisualElement _element;

    internal ResolvedStyle(VisualElement element) => _element = element;

    /// <summary>
    /// Returned by reference, so reading one field does not copy the whole struct.
    /// </summary>
    private ref readonly LayoutStyle Layout => ref _element.Computed.layout;
    private ref readonly TextStyle Text => ref _element.Computed.text;
    private ref readonly BoxStyle Box => ref _element.Computed.box;
    /// <summary>
    /// The base for minimum and maximum sizes: the parent's inner size, or zero for an element
    /// without a parent, where relative lengths then have nothing to measure against.
    /// </summary>
    private Vector2 Outer => _element.OwnParent?.InnerSize ?? Vector2.Zero;

    /// <summary>
    /// The outer width recorded when the element was last arranged; margins and paddings are
    /// measured against it.
    /// </summary>
    private float OuterWidth => _element.LayoutState.ArrangedOuterWidth;

    /// <summary>
    /// The arranged result, not the width asked for in a style, so it can differ from
    /// InlineStyle.width.
    /// </summary>
    public float width => _element.layout.width;
    public float height => _element.layout.height;
    public float left => _element.layout.x;
    public float top => _element.layout.y;
    /// <summary>
    /// Horizontal limits resolve against the parent's width and vertical ones against its height.
    /// Length.Auto, the starting value, gives 0.
    /// </summary>
    public float minWidth => Layout.minWidth.ResolveOrZero(Outer.X);
    public float minHeight => Layout.minHeight.ResolveOrZero(Outer.Y);
    /// <summary>
    /// A 0 here may mean "no limit", so do not clamp a size with it unchecked.
    /// </summary>
    public float maxWidth => Layout.maxWidth.ResolveOrZero(Outer.X);
    public float maxHeight => Layout.maxHeight.ResolveOrZero(Outer.Y);
    public float marginLeft => Layout.marginLeft.ResolveOrZero(OuterWidth);
    /// <summary>
    /// Top and bottom resolve against the width too, as in CSS, so a relative margin is equally
    /// large on all four sides.
    /// </summary>
    public float marginTop => Layout.marginTop.ResolveOrZero(OuterWidth);
    public float marginRight => Layout.marginRight.ResolveOrZero(OuterWidth);
    public float marginBottom => Layout.marginBottom.ResolveOrZero(OuterWidth);
    public float paddingLeft => Layout.paddingLeft.ResolveOrZero(OuterWidth);
    public float paddingTop => Layout.paddingTop.ResolveOrZero(OuterWidth);
    public float paddingRight => Layout.paddingRight.ResolveOrZero(OuterWidth);
    public float paddingBottom => Layout.paddingBottom.ResolveOrZero(OuterWidth);
    /// <summary>
    /// Border widths are stored as plain numbers and need no base.
    /// </summary>
    public float borderLeftWidth => Layout.borderLeftWidth;
    public float borderTopWidth => Layout.borderTopWidth;
    public float borderRightWidth => Layout.borderRightWidth;
    public float borderBottomWidth => Layout.borderBottomWidth;
    public float flexGrow => Layout.flexGrow;
    public float flexShrink => Layout.flexShrink;
    public FlexDirection flexDirection => Layout.flexDirection;
    public Wrap flexWrap => Layout.flexWrap;
    public Justify justifyContent => Layout.justifyContent;
    public Align alignItems => Layout.alignItems;
    public Align alignSelf => Layout.alignSelf;
    public Align alignContent => Layout.alignContent;
    public Position position => Layout.position;
    public Display display => Layout.display;

    public SKColor color => Text.color;
    public Visibility visibility => Text.visibility;

    /// <summary>Null stands for the program's standard font.</summary>
    public string? fontFamily => Text.fontFamily;

    public float fontSize => Text.fontSize;
    public FontStyle fontStyle => Text.fontStyle;
    public TextAnchor textAlign => Text.textAlign;
    public WhiteSpace whiteSpace => Text.whiteSpace;
    public TextShadow textShadow => Text.textShadow;

    public SKColor backgroundColor => Box.backgroundColor;
    public Picture? backgroundImage => Box.backgroundImage;
    public SKColor backgroundTint => Box.backgroundTint;
    public ScaleMode backgroundScaleMode => Box.backgroundScaleMode;
    public Slices backgroundSlices => Box.backgroundSlices;
    public SKColor borderLeftColor => Box.borderLeftColor;
    public SKColor borderTopColor => Box.borderTopColor;
    public SKColor borderRightColor => Box.borderRightColor;
    public SKColor borderBottomColor => Box.borderBottomColor;
    /// <summary>
    /// Radii stay as Length, so the caller has to resolve them.
    /// </summary>
    public Length borderTopLeftRadius => Box.borderTopLeftRadius;
    public Length borderTopRightRadius => Box.borderTopRightRadius;
    public Length borderBottomRightRadius => Box.borderBottomRightRadius;
    public Length borderBottomLeftRadius => Box.borderBottomLeftRadius;
    public float opacity => Box.opacity;
    public Overflow overflow => Box.overflow;
    public TextOverflow textOverflow => Box.textOverflow;
    public PickingMode picking => Box.picking;
    public Vector2 translate => Box.translate;
    public float rotate => Box.rotate;
    public Vector2 scale => Box.scale;
}
