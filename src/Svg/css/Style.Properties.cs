/*
 * Turns one declaration at a time into a field value and a bit in the style's two flag sets.
 * processStyleProperty maps the name to an SVGAttr, drops names that don't count in the given
 * source and deals with the shorthands. Declare takes the rest: it handles "inherit" itself,
 * otherwise TryRead picks the parser and the field, and FlagOf picks the bit. The Take overloads
 * store a parsed value unless it is the parser's mark for "no value", and their result decides
 * whether the flags change. Order matters, because a later readable declaration replaces an
 * earlier one.
 */
using static Tessary.SvgEngine.CSSFontFeatureSettings;
using static Tessary.SvgEngine.CSSFontVariationSettings;
using static Tessary.SvgEngine.SVGBase;
using static Tessary.SvgEngine.SVGParser;

namespace Tessary.SvgEngine;

// One declaration, a name and a value, turned into a property.
public sealed partial class Style
{
    /// <summary>
    /// Only "none" hides an element, so the list serves to tell a valid word from an unknown one:
    /// "table" gives true, "none" gives false, and "tabel" gives null, which leaves the field
    /// alone. The match is case-sensitive, so "Block" counts as unknown.
    /// </summary>
    private static readonly string[] DisplayKeywords =
    [
        "inline", "block", "list-item", "run-in", "compact", "marker", "table", "inline-table", "table-row-group", "table-header-group",
        "table-footer-group", "table-row", "table-column-group", "table-column", "table-cell", "table-caption", "none",
    ];

    /// <summary>
    /// "visible" is stored as true, "hidden" and "collapse" both as false. A word outside the list
    /// gives null and changes nothing.
    /// </summary>
    private static readonly string[] VisibilityKeywords = ["visible", "hidden", "collapse"];

    /// <summary>The properties that are declared to be those of the parent.</summary>
    public ulong inheritedFlags;

    /// <summary>
    /// Applies one declaration. Some properties count only in CSS, some only as attributes. A value that cannot be
    /// read leaves the property as it was.
    /// </summary>
    public static void processStyleProperty(Style style, string? localName, string val, bool isFromAttribute)
    {
        // An empty value is no declaration at all: it neither stores anything nor clears what an
        // earlier declaration set.
        if (localName == null || val is "") return;
        // CSS property names ignore case while attribute names do not, so "FILL" means fill in a
        // style sheet but is looked up unchanged as an attribute. The invariant form keeps the
        // result the same in every culture; Turkish rules, for one, would turn "I" into a dotless
        // letter.
        SVGAttr property = SVGAttrFromString(isFromAttribute ? localName : localName.ToLowerInvariant());
        // The source decides which list applies: font-kerning given as an attribute is dropped
        // here, and so is solid-color given in CSS. Both return before the style is touched.
        if (isFromAttribute ? IsOnlyInCss(property) : IsOnlyAnAttribute(property)) return;
        switch (property)
        {
            // The font and font-variant shorthands have no bit in FlagOf and no arm in TryRead, so
            // their parsers are handed the whole style instead of going through Declare.
            case SVGAttr.font:
                parseFont(style, val);
                break;
            case SVGAttr.font_variant:
                parseFontVariant(style, val);
                break;
            // The marker shorthand gives the same value to all three positions. Each goes through
            // Declare, so "inherit" works for it too and sets three bits in inheritedFlags.
            case SVGAttr.marker:
                style.Declare(SVGAttr.marker_start, val);
                style.Declare(SVGAttr.marker_mid, val);
                style.Declare(SVGAttr.marker_end, val);
                break;
            // A property that neither FlagOf nor TryRead lists ends here without effect: its flag
            // is 0 and TryRead returns false.
            default:
                style.Declare(property, val);
                break;
        }
    }

    /// <summary>
    /// Properties ignored when they come as attributes. Adding one here makes processStyleProperty
    /// drop the attribute without any error.
    /// </summary>
    private static bool IsOnlyInCss(SVGAttr property) => property is SVGAttr.font or SVGAttr.font_feature_settings
        or SVGAttr.font_kerning or SVGAttr.font_variant or SVGAttr.font_variant_ligatures or SVGAttr.font_variant_position
        or SVGAttr.font_variant_caps or SVGAttr.font_variant_numeric or SVGAttr.font_variant_east_asian
        or SVGAttr.font_variation_settings or SVGAttr.isolation or SVGAttr.mix_blend_mode;

    /// <summary>
    /// The reverse of IsOnlyInCss: these are ignored when they come from a style sheet or a style
    /// attribute.
    /// </summary>
    private static bool IsOnlyAnAttribute(SVGAttr property) => property is SVGAttr.solid_color or SVGAttr.solid_opacity;

    /// <summary>
    /// Applies one longhand property. It ends in one of three ways: inherited, specified, or, for
    /// an unreadable value, with both flag sets and the field as they were.
    /// </summary>
    private void Declare(SVGAttr property, string val)
    {
        ulong flag = FlagOf(property);
        // A color of currentColor would refer to itself, so it is treated as "inherit". For other
        // properties currentColor is an ordinary value that goes on to TryRead.
        if (val == "inherit" || property == SVGAttr.color && IsCurrentColor(val))
        {
            // The field keeps its old value here. After "fill: red" and then "fill: inherit", fill
            // still holds red but its bit in specifiedFlags is clear, so a reader must check the
            // flag before using the field.
            specifiedFlags &= ~flag;
            inheritedFlags |= flag;
        }
        else if (TryRead(property, val))
        {
            // The two sets are changed together, so that a readable value cancels an earlier
            // "inherit" for the same property.
            specifiedFlags |= flag;
            inheritedFlags &= ~flag;
        }
    }

    /// <summary>Stores the value in the property's field. False when it can't be read.</summary>
    private bool TryRead(SVGAttr property, string val) => property switch
    {
        SVGAttr.fill => Take(ref fill, parsePaintSpecifier(val)),
        SVGAttr.fill_rule => Take(ref fillRule, parseFillRule(val), FillRule.undefine),
        SVGAttr.fill_opacity => Take(ref fillOpacity, parseOpacity(val)),
        SVGAttr.stroke => Take(ref stroke, parsePaintSpecifier(val)),
        SVGAttr.stroke_opacity => Take(ref strokeOpacity, parseOpacity(val)),
        SVGAttr.stroke_width => Take(ref strokeWidth, TryParseLength(val)),
        SVGAttr.stroke_linecap => Take(ref strokeLineCap, parseStrokeLineCap(val), LineCap.undefine),
        SVGAttr.stroke_linejoin => Take(ref strokeLineJoin, parseStrokeLineJoin(val), LineJoin.undefine),
        SVGAttr.stroke_miterlimit => Take(ref strokeMiterLimit, new TextScanner(val).nextFloat()),
        SVGAttr.stroke_dasharray => TakeDashes(val),
        SVGAttr.stroke_dashoffset => Take(ref strokeDashOffset, TryParseLength(val)),
        SVGAttr.opacity => Take(ref opacity, parseOpacity(val)),
        SVGAttr.color => Take(ref color, parseColour(val)),

        SVGAttr.font_family => Take(ref fontFamily, parseFontFamily(val)),
        SVGAttr.font_size => Take(ref fontSize, parseFontSize(val)),
        SVGAttr.font_weight => Take(ref fontWeight, parseFontWeight(val)),
        SVGAttr.font_style => Take(ref fontStyle, parseFontStyle(val), FontStyle.undefine),
        SVGAttr.font_stretch => Take(ref fontStretch, parseFontStretch(val)),
        SVGAttr.font_kerning => Take(ref fontKerning, parseFontKerning(val), FontKerning.undefine),
        SVGAttr.font_variant_ligatures => Take(ref fontVariantLigatures, parseVariantLigatures(val)),
        SVGAttr.font_variant_position => Take(ref fontVariantPosition, parseVariantPosition(val)),
        SVGAttr.font_variant_caps => Take(ref fontVariantCaps, parseVariantCaps(val)),
        SVGAttr.font_variant_numeric => Take(ref fontVariantNumeric, parseVariantNumeric(val)),
        SVGAttr.font_variant_east_asian => Take(ref fontVariantEastAsian, parseEastAsian(val)),
        SVGAttr.font_feature_settings => Take(ref fontFeatureSettings, parseFontFeatureSettings(val)),
        SVGAttr.font_variation_settings => Take(ref fontVariationSettings, parseFontVariationSettings(val)),

        SVGAttr.text_decoration => Take(ref textDecoration, parseTextDecoration(val), TextDecoration.undefine),
        SVGAttr.direction => Take(ref direction, parseTextDirection(val), TextDirection.undefine),
        SVGAttr.text_anchor => Take(ref textAnchor, parseTextAnchor(val), TextAnchor.undefine),
        SVGAttr.letter_spacing => Take(ref letterSpacing, parseLetterOrWordSpacing(val)),
        SVGAttr.word_spacing => Take(ref wordSpacing, parseLetterOrWordSpacing(val)),

        SVGAttr.display => Take(ref display, DisplayKeywords.Contains(val) ? val != "none" : null),
        SVGAttr.visibility => Take(ref visibility, VisibilityKeywords.Contains(val) ? val == "visible" : null),
        SVGAttr.overflow => Take(ref overflow, parseOverflow(val)),
        SVGAttr.clip => Take(ref clip, parseClip(val)),
        SVGAttr.clip_rule => Take(ref clipRule, parseFillRule(val), FillRule.undefine),
        SVGAttr.clip_path => TakeReference(out clipPath, val),
        SVGAttr.mask => TakeReference(out mask, val),
        SVGAttr.marker_start => TakeReference(out markerStart, val),
        SVGAttr.marker_mid => TakeReference(out markerMid, val),
        SVGAttr.marker_end => TakeReference(out markerEnd, val),

        SVGAttr.stop_color => Take(ref stopColor, ParsePlainPaint(val)),
        SVGAttr.stop_opacity => Take(ref stopOpacity, parseOpacity(val)),
        SVGAttr.solid_color => Take(ref solidColor, ParsePlainPaint(val)),
        SVGAttr.solid_opacity => Take(ref solidOpacity, parseOpacity(val)),
        SVGAttr.viewport_fill => Take(ref viewportFill, ParsePlainPaint(val)),
        SVGAttr.viewport_fill_opacity => Take(ref viewportFillOpacity, parseOpacity(val)),

        SVGAttr.vector_effect => Take(ref vectorEffect, parseVectorEffect(val), VectorEffect.undefine),
        SVGAttr.image_rendering => Take(ref imageRendering, parseRenderQuality(val), RenderQuality.undefine),
        SVGAttr.isolation => Take(ref isolation, parseIsolation(val), Isolation.undefine),
        SVGAttr.mix_blend_mode => Take(ref mixBlendMode, ParseBlendMode(val), CSSBlendMode.UNSUPPORTED),
        _ => false,
    };

    /// <summary>
    /// Must list the same properties as TryRead. One that is missing here would get 0, and then its
    /// field would be written while no flag recorded it, because OR with 0 and AND with ~0 change
    /// nothing.
    /// </summary>
    private static ulong FlagOf(SVGAttr property) => property switch
    {
        SVGAttr.fill => SPECIFIED_FILL,
        SVGAttr.fill_rule => SPECIFIED_FILL_RULE,
        SVGAttr.fill_opacity => SPECIFIED_FILL_OPACITY,
        SVGAttr.stroke => SPECIFIED_STROKE,
        SVGAttr.stroke_opacity => SPECIFIED_STROKE_OPACITY,
        SVGAttr.stroke_width => SPECIFIED_STROKE_WIDTH,
        SVGAttr.stroke_linecap => SPECIFIED_STROKE_LINECAP,
        SVGAttr.stroke_linejoin => SPECIFIED_STROKE_LINEJOIN,
        SVGAttr.stroke_miterlimit => SPECIFIED_STROKE_MITERLIMIT,
        SVGAttr.stroke_dasharray => SPECIFIED_STROKE_DASHARRAY,
        SVGAttr.stroke_dashoffset => SPECIFIED_STROKE_DASHOFFSET,
        SVGAttr.opacity => SPECIFIED_OPACITY,
        SVGAttr.color => SPECIFIED_COLOR,
        SVGAttr.font_family => SPECIFIED_FONT_FAMILY,
        SVGAttr.font_size => SPECIFIED_FONT_SIZE,
        SVGAttr.font_weight => SPECIFIED_FONT_WEIGHT,
        SVGAttr.font_style => SPECIFIED_FONT_STYLE,
        SVGAttr.font_stretch => SPECIFIED_FONT_STRETCH,
        SVGAttr.font_kerning => SPECIFIED_FONT_KERNING,
        SVGAttr.font_variant_ligatures => SPECIFIED_FONT_VARIANT_LIGATURES,
        SVGAttr.font_variant_position => SPECIFIED_FONT_VARIANT_POSITION,
        SVGAttr.font_variant_caps => SPECIFIED_FONT_VARIANT_CAPS,
        SVGAttr.font_variant_numeric => SPECIFIED_FONT_VARIANT_NUMERIC,
        SVGAttr.font_variant_east_asian => SPECIFIED_FONT_VARIANT_EAST_ASIAN,
        SVGAttr.font_feature_settings => SPECIFIED_FONT_FEATURE_SETTINGS,
        SVGAttr.font_variation_settings => SPECIFIED_FONT_VARIATION_SETTINGS,
        SVGAttr.text_decoration => SPECIFIED_TEXT_DECORATION,
        SVGAttr.direction => SPECIFIED_DIRECTION,
        SVGAttr.text_anchor => SPECIFIED_TEXT_ANCHOR,
        SVGAttr.letter_spacing => SPECIFIED_LETTER_SPACING,
        SVGAttr.word_spacing => SPECIFIED_WORD_SPACING,
        SVGAttr.display => SPECIFIED_DISPLAY,
        SVGAttr.visibility => SPECIFIED_VISIBILITY,
        SVGAttr.overflow => SPECIFIED_OVERFLOW,
        SVGAttr.clip => SPECIFIED_CLIP,
        SVGAttr.clip_rule => SPECIFIED_CLIP_RULE,
        SVGAttr.clip_path => SPECIFIED_CLIP_PATH,
        SVGAttr.mask => SPECIFIED_MASK,
        SVGAttr.marker_start => SPECIFIED_MARKER_START,
        SVGAttr.marker_mid => SPECIFIED_MARKER_MID,
        SVGAttr.marker_end => SPECIFIED_MARKER_END,
        SVGAttr.stop_color => SPECIFIED_STOP_COLOR,
        SVGAttr.stop_opacity => SPECIFIED_STOP_OPACITY,
        SVGAttr.solid_color => SPECIFIED_SOLID_COLOR,
        SVGAttr.solid_opacity => SPECIFIED_SOLID_OPACITY,
        SVGAttr.viewport_fill => SPECIFIED_VIEWPORT_FILL,
        SVGAttr.viewport_fill_opacity => SPECIFIED_VIEWPORT_FILL_OPACITY,
        SVGAttr.vector_effect => SPECIFIED_VECTOR_EFFECT,
        SVGAttr.image_rendering => SPECIFIED_IMAGE_RENDERING,
        SVGAttr.isolation => SPECIFIED_ISOLATION,
        SVGAttr.mix_blend_mode => SPECIFIED_MIX_BLEND_MODE,
        _ => 0,
    };

    // Each kind of reader has its own way to say "no value": null, NaN or a member of its enumeration.
    private static bool Take<T>(ref T? field, T? value) where T : class
    {
        // A null value writes the old content back, and the false result tells Declare to leave
        // the flags alone.
        field = value ?? field;
        return value != null;
    }

    /// <summary>
    /// Takes a nullable value because false is a real setting here, such as display "none"; only
    /// null means that the word was not understood.
    /// </summary>
    private static bool Take(ref bool field, bool? value)
    {
        field = value ?? field;
        return value != null;
    }

    /// <summary>
    /// For numbers NaN is the mark for "no value", which leaves 0 and negative numbers free to be
    /// real results.
    /// </summary>
    private static bool Take(ref float field, float value) => Take(ref field, value, float.NaN);

    private static bool Take<T>(ref T field, T value, T none) where T : struct
    {
        // The default comparer uses Equals, for which NaN equals NaN. With the == operator this
        // test would never be true for NaN, and an unreadable number would be stored and flagged
        // as specified.
        if (EqualityComparer<T>.Default.Equals(value, none)) return false;
        field = value;
        return true;
    }

    /// <summary>An unreadable reference means "none" and still overrides what was inherited.</summary>
    private static bool TakeReference(out string? field, string val)
    {
        // The field is written whatever the parser returns, and the constant true makes Declare
        // set the bit. A null reference with its bit set thus replaces a parent's marker, mask or
        // clip path.
        field = parseFunctionalIRI(val, "");
        return true;
    }

    private bool TakeDashes(string val)
    {
        // "none" can't go through Take, where null means unreadable and would keep the earlier
        // dashes. It is a valid value that has to clear them.
        if (val != "none") return Take(ref strokeDashArray, parseStrokeDashArray(val));
        // Null together with the set bit means a solid line was asked for, which differs from no
        // declaration at all.
        strokeDashArray = null;
        return true;
    }

    /// <summary>
    /// For properties that take only a colour or currentColor; fill and stroke use
    /// parsePaintSpecifier instead. currentColor is kept as a shared marker object, not as the
    /// colour that holds at this moment.
    /// </summary>
    private static SvgPaint ParsePlainPaint(string val) => IsCurrentColor(val) ? CurrentColor.instance : parseColour(val);

    /// <summary>
    /// CSS writes these names with hyphens and the enumeration with underscores, so "color-dodge"
    /// is looked up as color_dodge. A value that already has an underscore is refused first, or
    /// "color_dodge" would pass as valid CSS.
    /// </summary>
    private static CSSBlendMode ParseBlendMode(string val) =>
        val.Contains('_') ? CSSBlendMode.UNSUPPORTED : fromString(val.Replace('-', '_'));
}
