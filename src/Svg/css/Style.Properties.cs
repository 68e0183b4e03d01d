using static Tessary.SvgEngine.SVGBase;
using static Tessary.SvgEngine.SVGParser;

namespace Tessary.SvgEngine;

// One declaration, a name and a value, turned into a property.
public sealed partial class Style
{
    private const string DisplayKeywords =
        "|inline|block|list-item|run-in|compact|marker|table|inline-table|table-row-group|table-header-group|table-footer-group"
        + "|table-row|table-column-group|table-column|table-cell|table-caption|none|";

    private const string VisibilityKeywords = "|visible|hidden|collapse|";

    /// <summary>The properties that are declared to be those of the parent.</summary>
    public ulong inheritedFlags;

    /// <summary>
    /// Applies one declaration. Some properties count only in CSS, some only as attributes. A value that cannot be
    /// read leaves the property unspecified.
    /// </summary>
    public static void processStyleProperty(Style style, string? localName, string val, bool isFromAttribute)
    {
        if (localName == null || val is "") return;
        SVGAttr property = SVGAttrFromString(isFromAttribute ? localName : localName.ToLowerInvariant());
        if (isFromAttribute ? IsOnlyInCss(property) : IsOnlyAnAttribute(property)) return;
        style.inheritedFlags &= ~FlagOf(property);
        if (val == "inherit" || property == SVGAttr.color && IsCurrentColor(val))
        {
            style.inheritedFlags |= FlagOf(property);
            return;
        }

        switch (property)
        {
            case SVGAttr.fill: style.Set(out style.fill, parsePaintSpecifier(val), SPECIFIED_FILL); break;
            case SVGAttr.fill_rule: style.Set(out style.fillRule, parseFillRule(val), SPECIFIED_FILL_RULE, FillRule.undefine); break;
            case SVGAttr.fill_opacity: style.Set(out style.fillOpacity, parseOpacity(val), SPECIFIED_FILL_OPACITY); break;
            case SVGAttr.stroke: style.Set(out style.stroke, parsePaintSpecifier(val), SPECIFIED_STROKE); break;
            case SVGAttr.stroke_opacity: style.Set(out style.strokeOpacity, parseOpacity(val), SPECIFIED_STROKE_OPACITY); break;
            case SVGAttr.stroke_width: style.SetIfFound(ref style.strokeWidth, TryParseLength(val), SPECIFIED_STROKE_WIDTH); break;
            case SVGAttr.stroke_linecap:
                style.Set(out style.strokeLineCap, parseStrokeLineCap(val), SPECIFIED_STROKE_LINECAP,
                LineCap.undefine); break;
            case SVGAttr.stroke_linejoin:
                style.Set(out style.strokeLineJoin, parseStrokeLineJoin(val), SPECIFIED_STROKE_LINEJOIN,
                LineJoin.undefine); break;
            case SVGAttr.stroke_miterlimit: style.SetMiterLimit(val); break;
            case SVGAttr.stroke_dasharray: style.SetDashArray(val); break;
            case SVGAttr.stroke_dashoffset:
                style.SetIfFound(ref style.strokeDashOffset, TryParseLength(val),
                SPECIFIED_STROKE_DASHOFFSET); break;
            case SVGAttr.opacity: style.Set(out style.opacity, parseOpacity(val), SPECIFIED_OPACITY); break;
            case SVGAttr.color: style.Set(out style.color, parseColour(val), SPECIFIED_COLOR); break;

            case SVGAttr.font: parseFont(style, val); break;
            case SVGAttr.font_family: style.Set(out style.fontFamily, parseFontFamily(val), SPECIFIED_FONT_FAMILY); break;
            case SVGAttr.font_size: style.Set(out style.fontSize, parseFontSize(val), SPECIFIED_FONT_SIZE); break;
            case SVGAttr.font_weight: style.Set(out style.fontWeight, parseFontWeight(val), SPECIFIED_FONT_WEIGHT); break;
            case SVGAttr.font_style: style.Set(out style.fontStyle, parseFontStyle(val), SPECIFIED_FONT_STYLE, FontStyle.undefine); break;
            case SVGAttr.font_stretch: style.Set(out style.fontStretch, parseFontStretch(val), SPECIFIED_FONT_STRETCH); break;
            case SVGAttr.font_kerning:
                style.Set(out style.fontKerning, CSSFontFeatureSettings.parseFontKerning(val),
                SPECIFIED_FONT_KERNING, FontKerning.undefine); break;
            case SVGAttr.font_variant: CSSFontFeatureSettings.parseFontVariant(style, val); break;
            case SVGAttr.font_variant_ligatures:
                style.Set(out style.fontVariantLigatures,
                CSSFontFeatureSettings.parseVariantLigatures(val), SPECIFIED_FONT_VARIANT_LIGATURES); break;
            case SVGAttr.font_variant_position:
                style.Set(out style.fontVariantPosition, CSSFontFeatureSettings.parseVariantPosition(val),
                SPECIFIED_FONT_VARIANT_POSITION); break;
            case SVGAttr.font_variant_caps:
                style.Set(out style.fontVariantCaps, CSSFontFeatureSettings.parseVariantCaps(val),
                SPECIFIED_FONT_VARIANT_CAPS); break;
            case SVGAttr.font_variant_numeric:
                style.Set(out style.fontVariantNumeric, CSSFontFeatureSettings.parseVariantNumeric(val),
                SPECIFIED_FONT_VARIANT_NUMERIC); break;
            case SVGAttr.font_variant_east_asian:
                style.Set(out style.fontVariantEastAsian, CSSFontFeatureSettings.parseEastAsian(val),
                SPECIFIED_FONT_VARIANT_EAST_ASIAN); break;
            case SVGAttr.font_feature_settings:
                style.Set(out style.fontFeatureSettings,
                CSSFontFeatureSettings.parseFontFeatureSettings(val), SPECIFIED_FONT_FEATURE_SETTINGS); break;
            case SVGAttr.font_variation_settings:
                style.Set(out style.fontVariationSettings,
                CSSFontVariationSettings.parseFontVariationSettings(val), SPECIFIED_FONT_VARIATION_SETTINGS); break;

            case SVGAttr.text_decoration:
                style.Set(out style.textDecoration, parseTextDecoration(val), SPECIFIED_TEXT_DECORATION,
                TextDecoration.undefine); break;
            case SVGAttr.direction:
                style.Set(out style.direction, parseTextDirection(val), SPECIFIED_DIRECTION,
                TextDirection.undefine); break;
            case SVGAttr.text_anchor:
                style.Set(out style.textAnchor, parseTextAnchor(val), SPECIFIED_TEXT_ANCHOR,
                TextAnchor.undefine); break;
            case SVGAttr.letter_spacing: style.Set(out style.letterSpacing, parseLetterOrWordSpacing(val), SPECIFIED_LETTER_SPACING); break;
            case SVGAttr.word_spacing: style.Set(out style.wordSpacing, parseLetterOrWordSpacing(val), SPECIFIED_WORD_SPACING); break;

            case SVGAttr.display: style.SetKeyword(ref style.display, val, DisplayKeywords, val != "none", SPECIFIED_DISPLAY); break;
            case SVGAttr.visibility:
                style.SetKeyword(ref style.visibility, val, VisibilityKeywords, val == "visible",
                SPECIFIED_VISIBILITY); break;
            case SVGAttr.overflow: style.SetOverflow(val); break;
            case SVGAttr.clip: style.Set(out style.clip, parseClip(val), SPECIFIED_CLIP); break;

            // An unreadable reference means "none" and still overrides what was inherited.
            case SVGAttr.clip_path: style.SetReference(out style.clipPath, val, SPECIFIED_CLIP_PATH); break;
            case SVGAttr.mask: style.SetReference(out style.mask, val, SPECIFIED_MASK); break;
            case SVGAttr.marker_start: style.SetReference(out style.markerStart, val, SPECIFIED_MARKER_START); break;
            case SVGAttr.marker_mid: style.SetReference(out style.markerMid, val, SPECIFIED_MARKER_MID); break;
            case SVGAttr.marker_end: style.SetReference(out style.markerEnd, val, SPECIFIED_MARKER_END); break;
            case SVGAttr.marker:
                style.SetReference(out style.markerStart, val, SPECIFIED_MARKER_START);
                style.SetReference(out style.markerMid, val, SPECIFIED_MARKER_MID);
                style.SetReference(out style.markerEnd, val, SPECIFIED_MARKER_END);
                break;
            case SVGAttr.clip_rule: style.Set(out style.clipRule, parseFillRule(val), SPECIFIED_CLIP_RULE, FillRule.undefine); break;

            case SVGAttr.stop_color: style.Set(out style.stopColor, ParsePlainPaint(val), SPECIFIED_STOP_COLOR); break;
            case SVGAttr.stop_opacity: style.Set(out style.stopOpacity, parseOpacity(val), SPECIFIED_STOP_OPACITY); break;
            case SVGAttr.solid_color: style.Set(out style.solidColor, ParsePlainPaint(val), SPECIFIED_SOLID_COLOR); break;
            case SVGAttr.solid_opacity: style.Set(out style.solidOpacity, parseOpacity(val), SPECIFIED_SOLID_OPACITY); break;
            case SVGAttr.viewport_fill: style.Set(out style.viewportFill, ParsePlainPaint(val), SPECIFIED_VIEWPORT_FILL); break;
            case SVGAttr.viewport_fill_opacity:
                style.Set(out style.viewportFillOpacity, parseOpacity(val),
                SPECIFIED_VIEWPORT_FILL_OPACITY); break;

            case SVGAttr.vector_effect:
                style.Set(out style.vectorEffect, parseVectorEffect(val), SPECIFIED_VECTOR_EFFECT,
                VectorEffect.undefine); break;
            case SVGAttr.image_rendering:
                style.Set(out style.imageRendering, parseRenderQuality(val), SPECIFIED_IMAGE_RENDERING,
                RenderQuality.undefine); break;
            case SVGAttr.isolation: style.Set(out style.isolation, parseIsolation(val), SPECIFIED_ISOLATION, Isolation.undefine); break;
            case SVGAttr.mix_blend_mode: style.SetBlendMode(val); break;
        }
    }

    private static bool IsOnlyInCss(SVGAttr property) => property is SVGAttr.font or SVGAttr.font_feature_settings
        or SVGAttr.font_kerning or SVGAttr.font_variant or SVGAttr.font_variant_ligatures or SVGAttr.font_variant_position
        or SVGAttr.font_variant_caps or SVGAttr.font_variant_numeric or SVGAttr.font_variant_east_asian
        or SVGAttr.font_variation_settings or SVGAttr.isolation or SVGAttr.mix_blend_mode;

    private static bool IsOnlyAnAttribute(SVGAttr property) => property is SVGAttr.solid_color or SVGAttr.solid_opacity;

    private static SvgPaint ParsePlainPaint(string val) => IsCurrentColor(val) ? CurrentColor.instance : parseColour(val);

    private static bool IsCurrentColor(string val) => val.Equals("currentColor", StringComparison.OrdinalIgnoreCase);

    /// <summary>Of the properties for which "inherit" is worth following; 0 for the others.</summary>
    private static ulong FlagOf(SVGAttr property) => property switch
    {
        SVGAttr.color => SPECIFIED_COLOR,
        SVGAttr.fill => SPECIFIED_FILL,
        SVGAttr.fill_opacity => SPECIFIED_FILL_OPACITY,
        SVGAttr.fill_rule => SPECIFIED_FILL_RULE,
        SVGAttr.stroke => SPECIFIED_STROKE,
        SVGAttr.stroke_opacity => SPECIFIED_STROKE_OPACITY,
        SVGAttr.stroke_width => SPECIFIED_STROKE_WIDTH,
        SVGAttr.opacity => SPECIFIED_OPACITY,
        SVGAttr.stop_color => SPECIFIED_STOP_COLOR,
        SVGAttr.stop_opacity => SPECIFIED_STOP_OPACITY,
        SVGAttr.clip_path => SPECIFIED_CLIP_PATH,
        SVGAttr.mask => SPECIFIED_MASK,
        SVGAttr.overflow => SPECIFIED_OVERFLOW,
        SVGAttr.visibility => SPECIFIED_VISIBILITY,
        _ => 0,
    };

    // The field takes the result even when it is no value; only the bit says whether it counts.
    private void Set<T>(out T? field, T? value, ulong flag) where T : class
    {
        field = value;
        if (value != null) specifiedFlags |= flag;
    }

    private void Set(out float field, float value, ulong flag)
    {
        field = value;
        if (!float.IsNaN(value)) specifiedFlags |= flag;
    }

    private void Set<T>(out T field, T value, ulong flag, T undefine) where T : struct, Enum
    {
        field = value;
        if (!EqualityComparer<T>.Default.Equals(value, undefine)) specifiedFlags |= flag;
    }

    private void SetReference(out string? field, string val, ulong flag)
    {
        field = parseFunctionalIRI(val, "");
        specifiedFlags |= flag;
    }

    private void SetKeyword(ref bool field, string val, string keywords, bool value, ulong flag)
    {
        if (val.Contains('|') || !keywords.Contains($"|{val}|")) return;
        field = value;
        specifiedFlags |= flag;
    }

    private void SetOverflow(string val)
    {
        if (parseOverflow(val) is not { } isVisible) return;
        overflow = isVisible;
        specifiedFlags |= SPECIFIED_OVERFLOW;
    }

    private void SetDashArray(string val)
    {
        strokeDashArray = val == "none" ? null : parseStrokeDashArray(val);
        if (strokeDashArray != null || val == "none") specifiedFlags |= SPECIFIED_STROKE_DASHARRAY;
    }

    private void SetMiterLimit(string val)
    {
        try
        {
            strokeMiterLimit = SVGParser.parseFloat(val);
            specifiedFlags |= SPECIFIED_STROKE_MITERLIMIT;
        }
        catch (SVGParseException) { } // the earlier value stays
    }

    private void SetBlendMode(string val)
    {
        CSSBlendMode mode = val.Contains('_') ? CSSBlendMode.UNSUPPORTED : fromString(val.Replace('-', '_'));
        if (mode == CSSBlendMode.UNSUPPORTED) return;
        mixBlendMode = mode;
        specifiedFlags |= SPECIFIED_MIX_BLEND_MODE;
    }
}
