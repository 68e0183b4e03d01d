/*
 * Exposes the style values that code may set on one element as nullable properties over a shared
 * block of values and a set of flags. A getter passes the stored field to Get, which turns it into
 * null unless the property's flag is set. A setter passes the field by reference to Set, which
 * stores the value, raises the flag and tells the owner, or unsets the property when given null.
 * The font family and the picture are reference types and go through setters of their own. The
 * helpers and the block live in the other half of the class.
 */
using System.Numerics;
using SkiaSharp;

namespace Toolkit;

/// <summary>
/// What code sets on one element; it beats every sheet. Null means "not set by code" and gives the property back to
/// the sheets; only a null picture means "no picture".
/// </summary>
public sealed partial class InlineStyle
{
    /// <summary>
    /// Length.Auto and null differ: Auto is a value set by code and beats a sheet's width, while
    /// null lets the sheet's width hold again.
    /// </summary>
    public Length? width
    {
        // The field is read even when the property is not set; Get then drops what was read and
        // returns null.
        get => Get(StyleProperty.Width, _block.Values.layout.width);
        // The flag and the field must belong to the same property. Set compares and writes the
        // field but marks or unsets by the flag, so a mismatched pair would store one value and
        // announce another.
        set => Set(StyleProperty.Width, ref _block.Values.layout.width, value);
    }
    public Length? height
    {
        get => Get(StyleProperty.Height, _block.Values.layout.height);
        set => Set(StyleProperty.Height, ref _block.Values.layout.height, value);
    }
    /// <summary>
    /// Assign Length.Auto to cancel a minimum that a sheet sets; null would bring that minimum
    /// back.
    /// </summary>
    public Length? minWidth
    {
        get => Get(StyleProperty.MinWidth, _block.Values.layout.minWidth);
        set => Set(StyleProperty.MinWidth, ref _block.Values.layout.minWidth, value);
    }
    public Length? minHeight
    {
        get => Get(StyleProperty.MinHeight, _block.Values.layout.minHeight);
        set => Set(StyleProperty.MinHeight, ref _block.Values.layout.minHeight, value);
    }
    /// <summary>
    /// Reads back exactly what code stored, Auto included, whereas ResolvedStyle.maxWidth gives a
    /// number of layout units.
    /// </summary>
    public Length? maxWidth
    {
        get => Get(StyleProperty.MaxWidth, _block.Values.layout.maxWidth);
        set => Set(StyleProperty.MaxWidth, ref _block.Values.layout.maxWidth, value);
    }
    public Length? maxHeight
    {
        get => Get(StyleProperty.MaxHeight, _block.Values.layout.maxHeight);
        set => Set(StyleProperty.MaxHeight, ref _block.Values.layout.maxHeight, value);
    }
    /// <summary>
    /// This is the requested offset, null when code sets none. The place where the element ended up
    /// is ResolvedStyle.left, which comes from the last layout.
    /// </summary>
    public Length? left
    {
        get => Get(StyleProperty.Left, _block.Values.layout.left);
        set => Set(StyleProperty.Left, ref _block.Values.layout.left, value);
    }
    public Length? top
    {
        get => Get(StyleProperty.Top, _block.Values.layout.top);
        set => Set(StyleProperty.Top, ref _block.Values.layout.top, value);
    }
    /// <summary>
    /// ResolvedStyle has no counterpart for right and bottom, so reading here tells what code set
    /// and not what a sheet gives.
    /// </summary>
    public Length? right
    {
        get => Get(StyleProperty.Right, _block.Values.layout.right);
        set => Set(StyleProperty.Right, ref _block.Values.layout.right, value);
    }
    public Length? bottom
    {
        get => Get(StyleProperty.Bottom, _block.Values.layout.bottom);
        set => Set(StyleProperty.Bottom, ref _block.Values.layout.bottom, value);
    }
    /// <summary>
    /// The four margins have a flag each, so code can set one side and leave the others to the
    /// sheets. SetMargin runs through these four setters, beginning with the bottom one.
    /// </summary>
    public Length? marginLeft
    {
        get => Get(StyleProperty.MarginLeft, _block.Values.layout.marginLeft);
        set => Set(StyleProperty.MarginLeft, ref _block.Values.layout.marginLeft, value);
    }
    public Length? marginTop
    {
        get => Get(StyleProperty.MarginTop, _block.Values.layout.marginTop);
        set => Set(StyleProperty.MarginTop, ref _block.Values.layout.marginTop, value);
    }
    public Length? marginRight
    {
        get => Get(StyleProperty.MarginRight, _block.Values.layout.marginRight);
        set => Set(StyleProperty.MarginRight, ref _block.Values.layout.marginRight, value);
    }
    public Length? marginBottom
    {
        get => Get(StyleProperty.MarginBottom, _block.Values.layout.marginBottom);
        set => Set(StyleProperty.MarginBottom, ref _block.Values.layout.marginBottom, value);
    }
    /// <summary>
    /// The stored Length is not resolved here. ResolvedStyle does that, and it measures all four
    /// paddings against a width, the top and bottom ones too.
    /// </summary>
    public Length? paddingLeft
    {
        get => Get(StyleProperty.PaddingLeft, _block.Values.layout.paddingLeft);
        set => Set(StyleProperty.PaddingLeft, ref _block.Values.layout.paddingLeft, value);
    }
    public Length? paddingTop
    {
        get => Get(StyleProperty.PaddingTop, _block.Values.layout.paddingTop);
        set => Set(StyleProperty.PaddingTop, ref _block.Values.layout.paddingTop, value);
    }
    public Length? paddingRight
    {
        get => Get(StyleProperty.PaddingRight, _block.Values.layout.paddingRight);
        set => Set(StyleProperty.PaddingRight, ref _block.Values.layout.paddingRight, value);
    }
    public Length? paddingBottom
    {
        get => Get(StyleProperty.PaddingBottom, _block.Values.layout.paddingBottom);
        set => Set(StyleProperty.PaddingBottom, ref _block.Values.layout.paddingBottom, value);
    }
    /// <summary>
    /// Zero is a value like any other: 0 removes a border that a sheet draws, and null lets it come
    /// back.
    /// </summary>
    public float? borderLeftWidth
    {
        get => Get(StyleProperty.BorderLeftWidth, _block.Values.layout.borderLeftWidth);
        set => Set(StyleProperty.BorderLeftWidth, ref _block.Values.layout.borderLeftWidth, value);
    }
    public float? borderTopWidth
    {
        get => Get(StyleProperty.BorderTopWidth, _block.Values.layout.borderTopWidth);
        set => Set(StyleProperty.BorderTopWidth, ref _block.Values.layout.borderTopWidth, value);
    }
    public float? borderRightWidth
    {
        get => Get(StyleProperty.BorderRightWidth, _block.Values.layout.borderRightWidth);
        set => Set(StyleProperty.BorderRightWidth, ref _block.Values.layout.borderRightWidth, value);
    }
    public float? borderBottomWidth
    {
        get => Get(StyleProperty.BorderBottomWidth, _block.Values.layout.borderBottomWidth);
        set => Set(StyleProperty.BorderBottomWidth, ref _block.Values.layout.borderBottomWidth, value);
    }
    /// <summary>
    /// The starting value is Length.Auto, but an unset basis reads as null here, not as Auto.
    /// </summary>
    public Length? flexBasis
    {
        get => Get(StyleProperty.FlexBasis, _block.Values.layout.flexBasis);
        set => Set(StyleProperty.FlexBasis, ref _block.Values.layout.flexBasis, value);
    }
    /// <summary>
    /// Values are compared with the default comparer for float, which treats NaN as equal to NaN,
    /// so storing the same value twice tells the owner once.
    /// </summary>
    public float? flexGrow
    {
        get => Get(StyleProperty.FlexGrow, _block.Values.layout.flexGrow);
        set => Set(StyleProperty.FlexGrow, ref _block.Values.layout.flexGrow, value);
    }
    /// <summary>
    /// While unset, the field behind this holds 0 although the starting value of the style is 1.
    /// The null from Get keeps that 0 from being taken for a real setting.
    /// </summary>
    public float? flexShrink
    {
        get => Get(StyleProperty.FlexShrink, _block.Values.layout.flexShrink);
        set => Set(StyleProperty.FlexShrink, ref _block.Values.layout.flexShrink, value);
    }
    /// <summary>
    /// Assigning the enum's zero member still counts as setting it: the field does not change, but
    /// the flag is raised and the sheets are overruled.
    /// </summary>
    public FlexDirection? flexDirection
    {
        get => Get(StyleProperty.FlexDirection, _block.Values.layout.flexDirection);
        set => Set(StyleProperty.FlexDirection, ref _block.Values.layout.flexDirection, value);
    }
    public Wrap? flexWrap
    {
        get => Get(StyleProperty.FlexWrap, _block.Values.layout.flexWrap);
        set => Set(StyleProperty.FlexWrap, ref _block.Values.layout.flexWrap, value);
    }
    public Justify? justifyContent
    {
        get => Get(StyleProperty.JustifyContent, _block.Values.layout.justifyContent);
        set => Set(StyleProperty.JustifyContent, ref _block.Values.layout.justifyContent, value);
    }
    /// <summary>
    /// Unset reads as null even though the element starts with Align.Stretch;
    /// ResolvedStyle.alignItems gives the value that holds.
    /// </summary>
    public Align? alignItems
    {
        get => Get(StyleProperty.AlignItems, _block.Values.layout.alignItems);
        set => Set(StyleProperty.AlignItems, ref _block.Values.layout.alignItems, value);
    }
    public Align? alignSelf
    {
        get => Get(StyleProperty.AlignSelf, _block.Values.layout.alignSelf);
        set => Set(StyleProperty.AlignSelf, ref _block.Values.layout.alignSelf, value);
    }
    /// <summary>
    /// Starts as Align.FlexStart, unlike alignItems, so the two need separate assignments to agree.
    /// </summary>
    public Align? alignContent
    {
        get => Get(StyleProperty.AlignContent, _block.Values.layout.alignContent);
        set => Set(StyleProperty.AlignContent, ref _block.Values.layout.alignContent, value);
    }
    public Position? position
    {
        get => Get(StyleProperty.Position, _block.Values.layout.position);
        set => Set(StyleProperty.Position, ref _block.Values.layout.position, value);
    }
    /// <summary>
    /// Belongs to the layout values, which are not among those that children inherit; compare
    /// visibility.
    /// </summary>
    public Display? display
    {
        get => Get(StyleProperty.Display, _block.Values.layout.display);
        set => Set(StyleProperty.Display, ref _block.Values.layout.display, value);
    }
    /// <summary>
    /// Belongs to the text values, so what is set here concerns the children too, as far as nothing
    /// sets their own colour.
    /// </summary>
    public SKColor? color
    {
        get => Get(StyleProperty.Color, _block.Values.text.color);
        set => Set(StyleProperty.Color, ref _block.Values.text.color, value);
    }
    /// <summary>
    /// Stored with the text values and therefore inherited, though it is not about text alone.
    /// </summary>
    public Visibility? visibility
    {
        get => Get(StyleProperty.Visibility, _block.Values.text.visibility);
        set => Set(StyleProperty.Visibility, ref _block.Values.text.visibility, value);
    }

    /// <summary>
    /// A string cannot pass through Get and Set, which take value types. The getter needs no look
    /// at the flag, because unsetting puts the field back to null.
    /// </summary>
    public string? fontFamily
    {
        get => _block.Values.text.fontFamily;
        set => SetFontFamily(value);
    }

    /// <summary>
    /// Stored as given, with no check of the range here.
    /// </summary>
    public float? fontSize
    {
        get => Get(StyleProperty.FontSize, _block.Values.text.fontSize);
        set => Set(StyleProperty.FontSize, ref _block.Values.text.fontSize, value);
    }
    public FontStyle? fontStyle
    {
        get => Get(StyleProperty.FontStyle, _block.Values.text.fontStyle);
        set => Set(StyleProperty.FontStyle, ref _block.Values.text.fontStyle, value);
    }
    public TextAnchor? textAlign
    {
        get => Get(StyleProperty.TextAlign, _block.Values.text.textAlign);
        set => Set(StyleProperty.TextAlign, ref _block.Values.text.textAlign, value);
    }
    public WhiteSpace? whiteSpace
    {
        get => Get(StyleProperty.WhiteSpace, _block.Values.text.whiteSpace);
        set => Set(StyleProperty.WhiteSpace, ref _block.Values.text.whiteSpace, value);
    }
    /// <summary>
    /// The whole shadow is one property with one flag. To alter a part of it, read the value,
    /// change the copy and assign that.
    /// </summary>
    public TextShadow? textShadow
    {
        get => Get(StyleProperty.TextShadow, _block.Values.text.textShadow);
        set => Set(StyleProperty.TextShadow, ref _block.Values.text.textShadow, value);
    }
    /// <summary>
    /// A fully transparent colour is still a set value and hides the colour of a sheet; null
    /// uncovers it.
    /// </summary>
    public SKColor? backgroundColor
    {
        get => Get(StyleProperty.BackgroundColor, _block.Values.box.backgroundColor);
        set => Set(StyleProperty.BackgroundColor, ref _block.Values.box.backgroundColor, value);
    }

    /// <summary>
    /// A null read here is ambiguous: either code set nothing, or code asked for no picture.
    /// Assigning null means the latter, so use Unset with StyleProperty.BackgroundImage to let a
    /// sheet's picture through again.
    /// </summary>
    public Picture? backgroundImage
    {
        get => _block.Values.box.backgroundImage;
        set => SetPicture(value);
    }

    /// <summary>
    /// Has its own flag, apart from the picture, so code can tint a picture that comes from a
    /// sheet.
    /// </summary>
    public SKColor? backgroundTint
    {
        get => Get(StyleProperty.BackgroundTint, _block.Values.box.backgroundTint);
        set => Set(StyleProperty.BackgroundTint, ref _block.Values.box.backgroundTint, value);
    }
    public ScaleMode? backgroundScaleMode
    {
        get => Get(StyleProperty.BackgroundScaleMode, _block.Values.box.backgroundScaleMode);
        set => Set(StyleProperty.BackgroundScaleMode, ref _block.Values.box.backgroundScaleMode, value);
    }
    /// <summary>
    /// The slices are set as one value; a sheet cannot supply some of them while code supplies the
    /// rest.
    /// </summary>
    public Slices? backgroundSlices
    {
        get => Get(StyleProperty.BackgroundSlices, _block.Values.box.backgroundSlices);
        set => Set(StyleProperty.BackgroundSlices, ref _block.Values.box.backgroundSlices, value);
    }
    /// <summary>
    /// Colour and width of a border are separate properties in separate groups: the width takes
    /// part in the layout, the colour does not.
    /// </summary>
    public SKColor? borderLeftColor
    {
        get => Get(StyleProperty.BorderLeftColor, _block.Values.box.borderLeftColor);
        set => Set(StyleProperty.BorderLeftColor, ref _block.Values.box.borderLeftColor, value);
    }
    public SKColor? borderTopColor
    {
        get => Get(StyleProperty.BorderTopColor, _block.Values.box.borderTopColor);
        set => Set(StyleProperty.BorderTopColor, ref _block.Values.box.borderTopColor, value);
    }
    public SKColor? borderRightColor
    {
        get => Get(StyleProperty.BorderRightColor, _block.Values.box.borderRightColor);
        set => Set(StyleProperty.BorderRightColor, ref _block.Values.box.borderRightColor, value);
    }
    public SKColor? borderBottomColor
    {
        get => Get(StyleProperty.BorderBottomColor, _block.Values.box.borderBottomColor);
        set => Set(StyleProperty.BorderBottomColor, ref _block.Values.box.borderBottomColor, value);
    }
    /// <summary>
    /// Each corner can be set alone. ResolvedStyle returns the radii as Length too, so they remain
    /// unresolved there.
    /// </summary>
    public Length? borderTopLeftRadius
    {
        get => Get(StyleProperty.BorderTopLeftRadius, _block.Values.box.borderTopLeftRadius);
        set => Set(StyleProperty.BorderTopLeftRadius, ref _block.Values.box.borderTopLeftRadius, value);
    }
    public Length? borderTopRightRadius
    {
        get => Get(StyleProperty.BorderTopRightRadius, _block.Values.box.borderTopRightRadius);
        set => Set(StyleProperty.BorderTopRightRadius, ref _block.Values.box.borderTopRightRadius, value);
    }
    public Length? borderBottomRightRadius
    {
        get => Get(StyleProperty.BorderBottomRightRadius, _block.Values.box.borderBottomRightRadius);
        set => Set(StyleProperty.BorderBottomRightRadius, ref _block.Values.box.borderBottomRightRadius, value);
    }
    public Length? borderBottomLeftRadius
    {
        get => Get(StyleProperty.BorderBottomLeftRadius, _block.Values.box.borderBottomLeftRadius);
        set => Set(StyleProperty.BorderBottomLeftRadius, ref _block.Values.box.borderBottomLeftRadius, value);
    }
    /// <summary>
    /// An opacity of 0 is a setting, not an absence. Values outside 0 to 1 are stored unchanged.
    /// </summary>
    public float? opacity
    {
        get => Get(StyleProperty.Opacity, _block.Values.box.opacity);
        set => Set(StyleProperty.Opacity, ref _block.Values.box.opacity, value);
    }
    public Overflow? overflow
    {
        get => Get(StyleProperty.Overflow, _block.Values.box.overflow);
        set => Set(StyleProperty.Overflow, ref _block.Values.box.overflow, value);
    }
    public TextOverflow? textOverflow
    {
        get => Get(StyleProperty.TextOverflow, _block.Values.box.textOverflow);
        set => Set(StyleProperty.TextOverflow, ref _block.Values.box.textOverflow, value);
    }
    public PickingMode? picking
    {
        get => Get(StyleProperty.Picking, _block.Values.box.picking);
        set => Set(StyleProperty.Picking, ref _block.Values.box.picking, value);
    }
    /// <summary>
    /// Both axes share one flag, so setting a shift along x also overrules the y of a sheet. To
    /// keep a y that code set earlier, copy it into the new vector.
    /// </summary>
    public Vector2? translate
    {
        get => Get(StyleProperty.Translate, _block.Values.box.translate);
        set => Set(StyleProperty.Translate, ref _block.Values.box.translate, value);
    }
    /// <summary>
    /// Compared as a plain number, so 0 and 360 are different values and the owner hears of a
    /// change between them.
    /// </summary>
    public float? rotate
    {
        get => Get(StyleProperty.Rotate, _block.Values.box.rotate);
        set => Set(StyleProperty.Rotate, ref _block.Values.box.rotate, value);
    }
    /// <summary>
    /// Vector2.One is the neutral value and overrules a sheet's scale; null gives the scale back to
    /// the sheet.
    /// </summary>
    public Vector2? scale
    {
        get => Get(StyleProperty.Scale, _block.Values.box.scale);
        set => Set(StyleProperty.Scale, ref _block.Values.box.scale, value);
    }
    /// <summary>
    /// Unlike translate and scale, the origin is two properties, so code can set x and leave y to
    /// the sheets.
    /// </summary>
    public Length? transformOriginX
    {
        get => Get(StyleProperty.TransformOriginX, _block.Values.box.transformOriginX);
        set => Set(StyleProperty.TransformOriginX, ref _block.Values.box.transformOriginX, value);
    }
    public Length? transformOriginY
    {
        get => Get(StyleProperty.TransformOriginY, _block.Values.box.transformOriginY);
        set => Set(StyleProperty.TransformOriginY, ref _block.Values.box.transformOriginY, value);
    }
}
