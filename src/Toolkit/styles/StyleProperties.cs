/*
 * Turns the text of one style declaration into a typed value in a StyleBlock. A caller looks up
 * the property's name in ByName and calls the Reader found there, which parses the text, stores
 * the value and adds the property to the block's Set. Nearly all readers are built by Read from
 * three things: the property, a parser and a small lambda that stores the value. The parsers are
 * those of StyleText or, for special forms, the Try methods below; "transform-origin" has its own
 * reader, because it sets two properties.
 */
using System.Numerics;
using SkiaSharp;

namespace Toolkit;

/// <summary>The properties that sheets can set, by their names there.</summary>
internal static class StyleProperties
{
    /// <summary>
    /// Returns false when the text cannot be read, and then adds nothing to the block's Set. On
    /// success a later declaration of the same property replaces the earlier one, since both write
    /// the same field.
    /// </summary>
    public delegate bool Reader(string text, StyleBlock into);

    /// <summary>
    /// The shape shared by all parsers. It needs a delegate type of its own because Func has no out
    /// parameters.
    /// </summary>
    private delegate bool TryRead<T>(string text, out T value);

    /// <summary>
    /// Stores a parsed value in one field. The style is passed by ref so that the lambda changes
    /// the block's own Values.
    /// </summary>
    private delegate void Put<T>(ref ComputedStyle to, T value);

    /// <summary>
    /// Lookup is exact, so names must arrive in lower case, as they stand here. Each entry names
    /// its target twice, as the property that goes into Set and as the field the lambda writes. The
    /// two must agree with the case in StyleBlock.Copy: if an entry added MinWidth but wrote width,
    /// Copy would carry over a minimum width that nobody had set.
    /// </summary>
    public static readonly Dictionary<string, Reader> ByName = new()
    {
        ["width"] = ReadLength(StyleProperty.Width, (ref to, value) => to.layout.width = value),
        ["height"] = ReadLength(StyleProperty.Height, (ref to, value) => to.layout.height = value),
        ["min-width"] = ReadLength(StyleProperty.MinWidth, (ref to, value) => to.layout.minWidth = value),
        ["min-height"] = ReadLength(StyleProperty.MinHeight, (ref to, value) => to.layout.minHeight = value),
        ["max-width"] = ReadLength(StyleProperty.MaxWidth, (ref to, value) => to.layout.maxWidth = value),
        ["max-height"] = ReadLength(StyleProperty.MaxHeight, (ref to, value) => to.layout.maxHeight = value),
        ["left"] = ReadLength(StyleProperty.Left, (ref to, value) => to.layout.left = value),
        ["top"] = ReadLength(StyleProperty.Top, (ref to, value) => to.layout.top = value),
        ["right"] = ReadLength(StyleProperty.Right, (ref to, value) => to.layout.right = value),
        ["bottom"] = ReadLength(StyleProperty.Bottom, (ref to, value) => to.layout.bottom = value),
        ["margin-left"] = ReadLength(StyleProperty.MarginLeft, (ref to, value) => to.layout.marginLeft = value),
        ["margin-top"] = ReadLength(StyleProperty.MarginTop, (ref to, value) => to.layout.marginTop = value),
        ["margin-right"] = ReadLength(StyleProperty.MarginRight, (ref to, value) => to.layout.marginRight = value),
        ["margin-bottom"] = ReadLength(StyleProperty.MarginBottom, (ref to, value) => to.layout.marginBottom = value),
        ["padding-left"] = ReadLength(StyleProperty.PaddingLeft, (ref to, value) => to.layout.paddingLeft = value),
        ["padding-top"] = ReadLength(StyleProperty.PaddingTop, (ref to, value) => to.layout.paddingTop = value),
        ["padding-right"] = ReadLength(StyleProperty.PaddingRight, (ref to, value) => to.layout.paddingRight = value),
        ["padding-bottom"] = ReadLength(StyleProperty.PaddingBottom, (ref to, value) => to.layout.paddingBottom = value),
        ["border-left-width"] = ReadNumber(StyleProperty.BorderLeftWidth, (ref to, value) => to.layout.borderLeftWidth = value),
        ["border-top-width"] = ReadNumber(StyleProperty.BorderTopWidth, (ref to, value) => to.layout.borderTopWidth = value),
        ["border-right-width"] = ReadNumber(StyleProperty.BorderRightWidth, (ref to, value) => to.layout.borderRightWidth = value),
        ["border-bottom-width"] = ReadNumber(StyleProperty.BorderBottomWidth, (ref to, value) => to.layout.borderBottomWidth = value),
        ["flex-basis"] = ReadLength(StyleProperty.FlexBasis, (ref to, value) => to.layout.flexBasis = value),
        ["flex-grow"] = ReadNumber(StyleProperty.FlexGrow, (ref to, value) => to.layout.flexGrow = value),
        ["flex-shrink"] = ReadNumber(StyleProperty.FlexShrink, (ref to, value) => to.layout.flexShrink = value),
        ["flex-direction"] = ReadEnum<FlexDirection>(StyleProperty.FlexDirection, (ref to, value) => to.layout.flexDirection = value),
        ["flex-wrap"] = ReadEnum<Wrap>(StyleProperty.FlexWrap, (ref to, value) => to.layout.flexWrap = value),
        ["justify-content"] = ReadEnum<Justify>(StyleProperty.JustifyContent, (ref to, value) => to.layout.justifyContent = value),
        ["align-items"] = ReadEnum<Align>(StyleProperty.AlignItems, (ref to, value) => to.layout.alignItems = value),
        ["align-self"] = ReadEnum<Align>(StyleProperty.AlignSelf, (ref to, value) => to.layout.alignSelf = value),
        ["align-content"] = ReadEnum<Align>(StyleProperty.AlignContent, (ref to, value) => to.layout.alignContent = value),
        ["position"] = ReadEnum<Position>(StyleProperty.Position, (ref to, value) => to.layout.position = value),
        ["display"] = ReadEnum<Display>(StyleProperty.Display, (ref to, value) => to.layout.display = value),
        ["color"] = ReadColor(StyleProperty.Color, (ref to, value) => to.text.color = value),
        ["visibility"] = ReadEnum<Visibility>(StyleProperty.Visibility, (ref to, value) => to.text.visibility = value),
        ["font-size"] = ReadNumber(StyleProperty.FontSize, (ref to, value) => to.text.fontSize = value),
        ["white-space"] = ReadEnum<WhiteSpace>(StyleProperty.WhiteSpace, (ref to, value) => to.text.whiteSpace = value),
        ["background-color"] = ReadColor(StyleProperty.BackgroundColor, (ref to, value) => to.box.backgroundColor = value),
        ["background-tint"] = ReadColor(StyleProperty.BackgroundTint, (ref to, value) => to.box.backgroundTint = value),
        ["background-scale-mode"] =
            ReadEnum<ScaleMode>(StyleProperty.BackgroundScaleMode, (ref to, value) => to.box.backgroundScaleMode = value),
        ["border-left-color"] = ReadColor(StyleProperty.BorderLeftColor, (ref to, value) => to.box.borderLeftColor = value),
        ["border-top-color"] = ReadColor(StyleProperty.BorderTopColor, (ref to, value) => to.box.borderTopColor = value),
        ["border-right-color"] = ReadColor(StyleProperty.BorderRightColor, (ref to, value) => to.box.borderRightColor = value),
        ["border-bottom-color"] = ReadColor(StyleProperty.BorderBottomColor, (ref to, value) => to.box.borderBottomColor = value),
        ["border-top-left-radius"] = ReadRadius(StyleProperty.BorderTopLeftRadius, (ref to, value) => to.box.borderTopLeftRadius = value),
        ["border-top-right-radius"] =
            ReadRadius(StyleProperty.BorderTopRightRadius, (ref to, value) => to.box.borderTopRightRadius = value),
        ["border-bottom-right-radius"] =
            ReadRadius(StyleProperty.BorderBottomRightRadius, (ref to, value) => to.box.borderBottomRightRadius = value),
        ["border-bottom-left-radius"] =
            ReadRadius(StyleProperty.BorderBottomLeftRadius, (ref to, value) => to.box.borderBottomLeftRadius = value),
        ["opacity"] = ReadNumber(StyleProperty.Opacity, (ref to, value) => to.box.opacity = value),
        ["overflow"] = ReadEnum<Overflow>(StyleProperty.Overflow, (ref to, value) => to.box.overflow = value),
        ["text-overflow"] = ReadEnum<TextOverflow>(StyleProperty.TextOverflow, (ref to, value) => to.box.textOverflow = value),
        ["picking"] = ReadEnum<PickingMode>(StyleProperty.Picking, (ref to, value) => to.box.picking = value),
        ["font-family"] = Read<string>(StyleProperty.FontFamily, TryFontFamily, (ref to, value) => to.text.fontFamily = value),
        ["font-style"] = ReadEnum<FontStyle>(StyleProperty.FontStyle, (ref to, value) => to.text.fontStyle = value),
        ["font-weight"] = Read<FontStyle>(StyleProperty.FontStyle, TryFontWeight, (ref to, value) => to.text.fontStyle = value),
        ["text-align"] = Read<TextAnchor>(StyleProperty.TextAlign, TryTextAlign, (ref to, value) => to.text.textAlign = value),
        ["text-shadow"] = Read<TextShadow>(StyleProperty.TextShadow, StyleText.TryShadow, (ref to, value) => to.text.textShadow = value),
        ["background-slice"] = Read<Slices>(StyleProperty.BackgroundSlices, TrySlices, (ref to, value) => to.box.backgroundSlices = value),
        ["translate"] = Read<Vector2>(StyleProperty.Translate, TryPair, (ref to, value) => to.box.translate = value),
        ["scale"] = Read<Vector2>(StyleProperty.Scale, TryScale, (ref to, value) => to.box.scale = value),
        ["rotate"] = ReadNumber(StyleProperty.Rotate, (ref to, value) => to.box.rotate = value),
        ["transform-origin"] = ReadOrigin,
    };

    /// <summary>
    /// Builds the reader for a single property. It runs once for each entry while ByName is filled;
    /// the lambda it returns keeps the property, parser and store, and runs for each declaration.
    /// </summary>
    private static Reader Read<T>(StyleProperty property, TryRead<T> tryRead, Put<T> put) => (text, into) =>
    {
        // Parsing goes into a local first, so a text that is refused leaves an earlier value of
        // the same property in the block.
        if (!tryRead(text, out T value)) return false;
        put(ref into.Values, value);
        // Without this the stored value would stay in the block unseen, as ApplyTo copies only
        // what is in Set.
        into.Set.Add(property);
        return true;
    };

    /// <summary>
    /// For values kept as a Length, which can hold a percentage as well as a plain distance:
    /// TryPlace below relies on "50%" being read this way.
    /// </summary>
    private static Reader ReadLength(StyleProperty property, Put<Length> put) => Read(property, StyleText.TryLength, put);

    /// <summary>Corners are round, so the second radius that sheets may give is the first one again.</summary>
    private static Reader ReadRadius(StyleProperty property, Put<Length> put) => Read(
        property, (string text, out Length value) => StyleText.TryLength(StyleText.Split(text).FirstOrDefault(""), out value), put);

    /// <summary>
    /// For values kept as a bare float. Border widths, font size and rotation are among them, so
    /// their fields have no room for a unit or percentage.
    /// </summary>
    private static Reader ReadNumber(StyleProperty property, Put<float> put) => Read(property, StyleText.TryNumber, put);

    private static Reader ReadColor(StyleProperty property, Put<SKColor> put) => Read(property, StyleText.TryColor, put);

    /// <summary>
    /// T is inferred from the type of the store, and it in turn picks the enum whose names TryEnum
    /// accepts.
    /// </summary>
    private static Reader ReadEnum<T>(StyleProperty property, Put<T> put) where T : struct, Enum =>
        Read(property, StyleText.TryEnum, put);

    /// <summary>
    /// Takes the whole text as one family name. Blanks go first and quotes second, because a quote
    /// behind a blank would not be at the end and would stay: " 'My Font' " becomes My Font. Empty
    /// text, or nothing but quotes, is refused.
    /// </summary>
    private static bool TryFontFamily(string text, out string value)
    {
        value = text.Trim().Trim('"', '\'');
        return value.Length > 0;
    }

    /// <summary>
    /// Accepts a number or a FontStyle name. Only two weights come of numbers: 600 and above give
    /// Bold, so 700 is Bold and 500 is Normal. Text that is no int goes to TryEnum. The result
    /// lands in the same field as "font-style", so the later of the two in a block wins.
    /// </summary>
    private static bool TryFontWeight(string text, out FontStyle value)
    {
        if (!int.TryParse(text, out int weight)) return StyleText.TryEnum(text, out value);
        value = weight >= 600 ? FontStyle.Bold : FontStyle.Normal;
        return true;
    }

    /// <summary>"left", "center" and "right" mean the middle row.</summary>
    private static bool TryTextAlign(string text, out TextAnchor value) =>
        StyleText.TryEnum(text, out value) || StyleText.TryEnum("middle-" + text.Trim(), out value);

    /// <summary>One to four numbers as in "border-width", then perhaps a scale after a slash.</summary>
    private static bool TrySlices(string text, out Slices value)
    {
        value = default;
        string[] halves = text.Split('/');
        // Stays 1 when there is no slash, since the number after it is then not read at all.
        float scale = 1;
        // The length is tested first, so halves[1] is only touched when it exists. A second slash
        // is refused.
        if (halves.Length > 2 || (halves.Length == 2 && !StyleText.TryNumber(halves[1], out scale))) return false;
        List<float> sides = [];
        foreach (string part in StyleText.Split(halves[0]))
        {
            if (!StyleText.TryNumber(part, out float side)) return false;
            sides.Add(side);
        }
        // An empty list must be refused here, because sides[0] is read next.
        if (sides.Count is 0 or > 4) return false;
        float top = sides[0];
        // Missing sides are taken from the opposite one, and a missing right from the top: "4"
        // gives 4 all round, "4 8" gives top and bottom 4, right and left 8, and "4 8 2" gives
        // bottom 2 and left 8.
        float right = sides.Count > 1 ? sides[1] : top;
        float bottom = sides.Count > 2 ? sides[2] : top;
        float left = sides.Count > 3 ? sides[3] : right;
        // Sheets give the sides as top, right, bottom, left, but Slices takes left first: "1 2 3
        // 4/0.5" becomes (4, 1, 2, 3, 0.5).
        value = new(left, top, right, bottom, scale);
        return true;
    }

    /// <summary>
    /// Reads "x" or "x y". A missing second number leaves Y at the 0 set at the start, so
    /// "translate: 10" moves along X only. After a failure X may already be written, so callers
    /// must not use the value then.
    /// </summary>
    private static bool TryPair(string text, out Vector2 value)
    {
        value = default;
        string[] parts = StyleText.Split(text);
        return parts.Length is 1 or 2
            && StyleText.TryNumber(parts[0], out value.X)
            && (parts.Length == 1 || StyleText.TryNumber(parts[1], out value.Y));
    }

    private static bool TryScale(string text, out Vector2 value)
    {
        bool isRead = TryPair(text, out value);
        // A single number scales both ways: TryPair turns "2" into (2, 0), which would flatten the
        // element, and this makes it (2, 2). The text is split again because TryPair does not tell
        // how many numbers it found.
        if (isRead && StyleText.Split(text).Length == 1) value.Y = value.X;
        return isRead;
    }

    /// <summary>
    /// Fits the Reader delegate directly instead of going through Read, which can add only one
    /// property.
    /// </summary>
    private static bool ReadOrigin(string text, StyleBlock into)
    {
        string[] parts = StyleText.Split(text);
        // One word for a side is completed with "center", so "top" becomes top center. Any other
        // single value counts for both axes: "25%" becomes 25% 25%.
        if (parts.Length == 1) parts = [parts[0], parts[0] is "left" or "right" or "top" or "bottom" ? "center" : parts[0]];
        if (parts.Length != 2) return false;
        // Puts the horizontal part first when the words show that the order is reversed: "top
        // left" becomes left top, and "center left" becomes left center. Two plain lengths are
        // taken as X, then Y.
        if (parts[0] is "top" or "bottom" || parts[1] is "left" or "right") (parts[0], parts[1]) = (parts[1], parts[0]);
        if (!TryPlace(parts[0], out into.Values.box.transformOriginX)) return false;
        if (!TryPlace(parts[1], out into.Values.box.transformOriginY)) return false;
        // Set gets both halves only after both have been read.
        into.Set.Add(StyleProperty.TransformOriginX);
        into.Set.Add(StyleProperty.TransformOriginY);
        return true;

        // Turns the words into text that TryLength can read, so "right" and "bottom" mean the full
        // extent of their axis. Anything else is passed on as it is, and TryLength decides whether
        // it is a length.
        static bool TryPlace(string text, out Length value) => StyleText.TryLength(text switch
        {
            "left" or "top" => "0",
            "center" => "50%",
            "right" or "bottom" => "100%",
            _ => text,
        }, out value);
    }
}
