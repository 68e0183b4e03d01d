/*
 * Groups the style values of an element into three plain structs: what places it, what its
 * children inherit, and what merely affects drawing. ComputedStyle.Default holds the starting
 * values, InlineStyle writes into the same fields through its block, and ResolvedStyle reads them
 * by reference. The split also decides how values are compared: layout by raw bytes, the other two
 * by the equality that record structs generate.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Toolkit;

/// <summary>The values that hold for an element, or those that one rule or an element's own code sets.</summary>
internal struct ComputedStyle
{
    public LayoutStyle layout;
    public TextStyle text;
    public BoxStyle box;

    /// <summary>
    /// Fields not named here stay zero or null, so flexGrow starts at 0 and fontFamily at null. A
    /// value whose start is not zero has to be listed, as flexShrink is with 1.
    /// </summary>
    public static readonly ComputedStyle Default = new()
    {
        layout = new()
        {
            width = Length.Auto, height = Length.Auto, minWidth = Length.Auto, minHeight = Length.Auto,
            maxWidth = Length.Auto, maxHeight = Length.Auto, left = Length.Auto, top = Length.Auto,
            right = Length.Auto, bottom = Length.Auto, flexBasis = Length.Auto, flexShrink = 1,
            alignItems = Align.Stretch, alignContent = Align.FlexStart,
        },
        text = new()
        {
            color = SKColors.Black, fontSize = 14,
        },
        box = new()
        {
            backgroundTint = SKColors.White, opacity = 1, scale = Vector2.One,
        },
    };
}

/// <summary>Where an element lies. Plain data, so two of them compare as bytes.</summary>
internal struct LayoutStyle
{
    public Length width, height, minWidth, minHeight, maxWidth, maxHeight, left, top, right, bottom,
        marginLeft, marginTop, marginRight, marginBottom, paddingLeft, paddingTop, paddingRight,
        paddingBottom;
    /// <summary>
    /// Plain numbers, not Length, so ResolvedStyle hands them out without resolving them against a
    /// parent.
    /// </summary>
    public float borderLeftWidth, borderTopWidth, borderRightWidth, borderBottomWidth;
    public Length flexBasis;
    public float flexGrow, flexShrink;
    public FlexDirection flexDirection;
    public Wrap flexWrap;
    public Justify justifyContent;
    public Align alignItems, alignSelf, alignContent;
    public Position position;
    public Display display;

    /// <summary>
    /// AsBytes throws for a type that contains references, so a string or class field must not be
    /// added to LayoutStyle. Bytes are stricter than numbers: 0f and -0f count as different.
    /// </summary>
    public bool HoldsSameAs(in LayoutStyle other) => MemoryMarshal.AsBytes(new ReadOnlySpan<LayoutStyle>(in this))
        .SequenceEqual(MemoryMarshal.AsBytes(new ReadOnlySpan<LayoutStyle>(in other)));
}

/// <summary>What children inherit.</summary>
internal record struct TextStyle
{
    public SKColor color;
    public Visibility visibility;
    public string? fontFamily;
    public float fontSize;
    public FontStyle fontStyle;
    public TextAnchor textAlign;
    public WhiteSpace whiteSpace;
    public TextShadow textShadow;
}

/// <summary>How an element is drawn, without a say in the layout.</summary>
internal record struct BoxStyle
{
    public SKColor backgroundColor;
    public Picture? backgroundImage;
    public SKColor backgroundTint;
    public ScaleMode backgroundScaleMode;
    public Slices backgroundSlices;
    public SKColor borderLeftColor, borderTopColor, borderRightColor, borderBottomColor;
    public Length borderTopLeftRadius, borderTopRightRadius, borderBottomRightRadius, borderBottomLeftRadius;
    /// <summary>
    /// A zeroed struct has 0 here and in scale; ComputedStyle.Default puts in 1 and Vector2.One.
    /// </summary>
    public float opacity;
    public Overflow overflow;
    public TextOverflow textOverflow;
    public PickingMode picking;
    public Vector2 translate;
    public float rotate;
    public Vector2 scale;
    public Length transformOriginX, transformOriginY;
}
