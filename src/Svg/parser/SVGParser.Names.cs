/*
 * Maps the element and attribute names found in a document to enum values that the parser can
 * switch on. Both tables are built once from the enum members themselves, so a member's spelling
 * is the name that is recognised, and adding or renaming a member changes what the reader accepts.
 * Lookups are case-sensitive, and unknown names become UNSUPPORTED instead of failing.
 */
using System.Collections.Frozen;

namespace Tessary.SvgEngine;

// Which element and attribute names the reader knows.
public sealed partial class SVGParser
{
    public enum SVGElem
    {
        svg, a, circle, clipPath, defs, desc, ellipse, g, image, line, linearGradient, marker, mask, path, pattern,
        polygon, polyline, radialGradient, rect, solidColor, stop, style, SWITCH, symbol, text, textPath, title, tref,
        tspan, use, view, UNSUPPORTED,
    }

    public enum SVGAttr
    {
        CLASS, clip, clip_path, clipPathUnits, clip_rule, color, cx, cy, direction, dx, dy, fx, fy, d, display, fill,
        fill_rule, fill_opacity, font, font_family, font_feature_settings, font_size, font_stretch, font_style,
        font_weight, font_kerning, font_variant, font_variant_ligatures, font_variant_position, font_variant_caps,
        font_variant_numeric, font_variant_east_asian, font_variation_settings, glyph_orientation_vertical,
        gradientTransform, gradientUnits, height, href, image_rendering, isolation, letter_spacing, marker,
        marker_start, marker_mid, marker_end, markerHeight, markerUnits, markerWidth, mask, maskContentUnits,
        maskUnits, media, mix_blend_mode, offset, opacity, orient, overflow, pathLength, patternContentUnits,
        patternTransform, patternUnits, points, preserveAspectRatio, r, refX, refY, requiredFeatures,
        requiredExtensions, requiredFormats, requiredFonts, rx, ry, solid_color, solid_opacity, spreadMethod,
        startOffset, stop_color, stop_opacity, stroke, stroke_dasharray, stroke_dashoffset, stroke_linecap,
        stroke_linejoin, stroke_miterlimit, stroke_opacity, stroke_width, style, systemLanguage, text_anchor,
        text_decoration, text_orientation, transform, type, vector_effect, version, viewBox, width, word_spacing,
        writing_mode, x, y, x1, y1, x2, y2, viewport_fill, viewport_fill_opacity, visibility, UNSUPPORTED,
    }

    /// <summary>
    /// SWITCH needs its own case because the lower-case word is a C# keyword; the other members are
    /// spelled exactly as in the document.
    /// </summary>
    private static readonly FrozenDictionary<string, SVGElem> Elements = Enum.GetValues<SVGElem>()
        .Where(kind => kind != SVGElem.UNSUPPORTED)
        .ToFrozenDictionary(kind => kind == SVGElem.SWITCH ? "switch" : kind.ToString());

    /// <summary>
    /// Underscores stand for hyphens, which C# identifiers can't contain: clip_path is found as
    /// "clip-path", while clipPathUnits stays as it is. CLASS is special because "class" is a
    /// keyword.
    /// </summary>
    private static readonly FrozenDictionary<string, SVGAttr> AttributeNames = Enum.GetValues<SVGAttr>()
        .Where(kind => kind != SVGAttr.UNSUPPORTED)
        .ToFrozenDictionary(kind => kind == SVGAttr.CLASS ? "class" : kind.ToString().Replace('_', '-'));

    /// <summary>
    /// The explicit fallback matters: without it a miss would return the enum's zero value, which
    /// is svg.
    /// </summary>
    public static SVGElem SVGElemFromString(string name) => Elements.GetValueOrDefault(name, SVGElem.UNSUPPORTED);

    /// <summary>
    /// As with elements, a miss without the fallback would be taken for the zero value, here CLASS.
    /// </summary>
    public static SVGAttr SVGAttrFromString(string name) => AttributeNames.GetValueOrDefault(name, SVGAttr.UNSUPPORTED);
}
