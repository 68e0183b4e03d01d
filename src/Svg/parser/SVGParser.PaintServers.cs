/*
 * Copies the attributes of markers, gradients, patterns, masks, clip paths and text paths into
 * their element objects. Each method walks the attribute pairs, switches on the kind and hands the
 * text to a value reader; kinds it doesn't list are passed over, and fields whose attribute is
 * absent keep what they had. The readers of lengths, units and transforms throw SVGParseException
 * on bad text, which passes through to the caller, so an element may then be partly filled.
 * ParseUnits is the shared reader for the attributes that choose between two coordinate systems.
 */
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

// The attributes of markers, gradients, patterns, masks, clip paths and text paths.
public sealed partial class SVGParser
{
    /// <summary>
    /// Marker units choose between user space and the stroke width, so ParseUnits gets
    /// "strokeWidth" as its second keyword and rejects objectBoundingBox here.
    /// </summary>
    public static void parseAttributesMarker(Marker marker, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.refX: marker.refX = parseLength(value); break;
                case SVGAttr.refY: marker.refY = parseLength(value); break;
                case SVGAttr.markerWidth: marker.markerWidth = ParseSize(value, "marker", "markerWidth"); break;
                case SVGAttr.markerHeight: marker.markerHeight = ParseSize(value, "marker", "markerHeight"); break;
                case SVGAttr.markerUnits: marker.markerUnitsAreUser = ParseUnits(value, "markerUnits", "strokeWidth"); break;
                case SVGAttr.orient:
                    // A NaN angle means that the direction is automatic, and isReversedAtStart
                    // tells the two automatic forms apart. "auto-start-reverse" sets both, "auto"
                    // only the NaN, and "45" stores 45. Since parseFloat throws rather than return
                    // NaN, a bad number can't pass for automatic.
                    marker.isReversedAtStart = value == "auto-start-reverse";
                    marker.orient = value == "auto" || marker.isReversedAtStart ? float.NaN : parseFloat(value);
                    break;
            }
        }
    }

    /// <summary>
    /// Reads what linear and radial gradients have in common. The two methods below read only the
    /// geometry and don't call this one, so a gradient needs both calls to be complete.
    /// </summary>
    public static void parseAttributesGradient(GradientElement gradient, Attributes attributes)
    {
        gradient.href = FindHref(attributes);
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.gradientUnits: gradient.gradientUnitsAreUser = ParseUnits(value, "gradientUnits"); break;
                case SVGAttr.gradientTransform: gradient.gradientTransform = parseTransformList(value); break;
                case SVGAttr.spreadMethod:
                    // An unknown spread method throws, unlike the keyword readers for style
                    // properties, which return undefine.
                    gradient.spreadMethod = value switch
                    {
                        "pad" => GradientSpread.pad,
                        "reflect" => GradientSpread.reflect,
                        "repeat" => GradientSpread.repeat,
                        _ => throw new SVGParseException($"Invalid spreadMethod attribute. \"{value}\" is not a valid value."),
                    };
                    break;
            }
        }
    }

    /// <summary>
    /// The end points keep their units, so "50%" is stored as 50 percent and not resolved here.
    /// </summary>
    public static void parseAttributesLinearGradient(SVGBase.SvgLinearGradient gradient, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.x1: gradient.x1 = parseLength(value); break;
                case SVGAttr.y1: gradient.y1 = parseLength(value); break;
                case SVGAttr.x2: gradient.x2 = parseLength(value); break;
                case SVGAttr.y2: gradient.y2 = parseLength(value); break;
            }
        }
    }

    /// <summary>
    /// The centre and the focal point are plain lengths. The radius goes through ParseSize, which
    /// also takes the element and attribute names.
    /// </summary>
    public static void parseAttributesRadialGradient(SVGBase.SvgRadialGradient gradient, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.cx: gradient.cx = parseLength(value); break;
                case SVGAttr.cy: gradient.cy = parseLength(value); break;
                case SVGAttr.fx: gradient.fx = parseLength(value); break;
                case SVGAttr.fy: gradient.fy = parseLength(value); break;
                case SVGAttr.r: gradient.r = ParseSize(value, "radialGradient", "r"); break;
            }
        }
    }

    /// <summary>
    /// The stored offset lies between 0 and 1, as parseGradientOffset clamps it: "150%" becomes 1.
    /// Stops aren't compared with each other here, so their offsets may decrease.
    /// </summary>
    public static void parseAttributesStop(Stop stop, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            if (kind == SVGAttr.offset) stop.offset = parseGradientOffset(value);
        }
    }

    /// <summary>
    /// True means user space, false means the bounding box of the object; any other text throws.
    /// </summary>
    public static void parseAttributesClipPath(ClipPath clipPath, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            if (kind == SVGAttr.clipPathUnits) clipPath.clipPathUnitsAreUser = ParseUnits(value, "clipPathUnits");
        }
    }

    /// <summary>
    /// The start offset may be a percentage; it is stored with its unit and not measured against
    /// the path here.
    /// </summary>
    public static void parseAttributesTextPath(TextPath textPath, Attributes attributes)
    {
        textPath.href = FindHref(attributes);
        foreach (var (kind, value) in attributes)
        {
            if (kind == SVGAttr.startOffset) textPath.startOffset = parseLength(value);
        }
    }

    /// <summary>
    /// The two unit flags are independent: patternUnits and patternContentUnits are each read into
    /// a field of their own, so one may be in user space while the other follows the bounding box.
    /// </summary>
    public static void parseAttributesPattern(Pattern pattern, Attributes attributes)
    {
        pattern.href = FindHref(attributes);
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.patternUnits: pattern.patternUnitsAreUser = ParseUnits(value, "patternUnits"); break;
                case SVGAttr.patternContentUnits: pattern.patternContentUnitsAreUser = ParseUnits(value, "patternContentUnits"); break;
                case SVGAttr.patternTransform: pattern.patternTransform = parseTransformList(value); break;
                case SVGAttr.x: pattern.x = parseLength(value); break;
                case SVGAttr.y: pattern.y = parseLength(value); break;
                case SVGAttr.width: pattern.width = ParseSize(value, "pattern", "width"); break;
                case SVGAttr.height: pattern.height = ParseSize(value, "pattern", "height"); break;
            }
        }
    }

    /// <summary>
    /// Follows the pattern reader, but takes no href and no transform.
    /// </summary>
    public static void parseAttributesMask(Mask mask, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.maskUnits: mask.maskUnitsAreUser = ParseUnits(value, "maskUnits"); break;
                case SVGAttr.maskContentUnits: mask.maskContentUnitsAreUser = ParseUnits(value, "maskContentUnits"); break;
                case SVGAttr.x: mask.x = parseLength(value); break;
                case SVGAttr.y: mask.y = parseLength(value); break;
                case SVGAttr.width: mask.width = ParseSize(value, "mask", "width"); break;
                case SVGAttr.height: mask.height = ParseSize(value, "mask", "height"); break;
            }
        }
    }

    /// <summary>
    /// Returns true for user space and false for the other keyword the attribute allows. Matching
    /// is exact, and anything else throws, including the empty string. The attribute name serves
    /// only the message.
    /// </summary>
    private static bool ParseUnits(string value, string attribute, string otherKeyword = "objectBoundingBox")
    {
        if (value == "userSpaceOnUse") return true;
        if (value == otherKeyword) return false;
        throw new SVGParseException("Invalid value for attribute " + attribute);
    }
}
