/*
 * Converts the text of one attribute into a number, length, box, matrix, set or enum value. Simple
 * numbers go through parseFloat and NumberParser, while lists and functions are walked with a
 * TextScanner that the helper methods advance as they read. Lengths build on parseFloat, and
 * TryParseLength turns the throwing reader into one that returns null, for properties where a bad
 * value is to be ignored. The keyword readers at the end are plain lookups.
 */
using SkiaSharp;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

// Readers of single attribute values. Those of geometry throw when the value is bad,
// those of style properties return "no value".
public sealed partial class SVGParser
{
    /// <summary>
    /// Splits the unit off the end and reads the rest as the number: "12px" gives 12 with px, "50%"
    /// gives 50 with percent, and a bare "12" counts as px. The unit is kept, not converted.
    /// </summary>
    public static Length parseLength(string value)
    {
        if (value.Length == 0) throw new SVGParseException("Invalid length value (empty string)");
        int end = value.Length;
        Unit unit = Unit.px;
        if (value[^1] == '%')
        {
            unit = Unit.percent;
            end--;
        }
        else if (value.Length > 2 && char.IsLetter(value[^1]) && char.IsLetter(value[^2]))
        {
            end -= 2;
            unit = TextScanner.FromString(value[end..]) ?? throw new SVGParseException("Invalid length unit specifier: " + value);
        }

        try
        {
            return new Length(parseFloat(value, 0, end), unit);
        }
        catch (SVGParseException e)
        {
            // Wrapped so that the message speaks of a length, with the number error kept as the
            // inner exception.
            throw new SVGParseException("Invalid length value: " + value, e);
        }
    }

    /// <summary>
    /// One bad entry rejects the whole list. Entries may be separated by commas or whitespace.
    /// </summary>
    public static List<Length> parseLengthList(string value)
    {
        if (value.Length == 0) throw new SVGParseException("Invalid length list (empty string)");
        var lengths = new List<Length>(1);
        var scan = new TextScanner(value);
        while (!scan.empty())
        {
            lengths.Add(scan.nextLength() ?? throw new SVGParseException("Invalid length list value: " + scan.ahead()));
            scan.skipCommaWhitespace();
        }
        return lengths;
    }

    /// <summary>What follows the number is not looked at.</summary>
    public static float parseFloat(string value)
    {
        if (value.Length == 0) throw new SVGParseException("Invalid float value (empty string)");
        return parseFloat(value, 0, value.Length);
    }

    /// <summary>
    /// The parser's NaN becomes an exception here, so callers never get NaN. They pass an offset of
    /// 0 and a shorter length to cut off a unit or percent sign.
    /// </summary>
    public static float parseFloat(string value, int offset, int length)
    {
        float number = new NumberParser().parseNumber(value, offset, length);
        return float.IsNaN(number) ? throw new SVGParseException("Invalid float value: " + value) : number;
    }

    /// <summary>
    /// Doesn't throw: unreadable text yields NaN, which callers have to test for. "50%" gives 0.5
    /// and "3" is clamped to 1.
    /// </summary>
    public static float parseOpacity(string value)
    {
        float number = new NumberParser().parseNumber(value, 0, value.Length);
        return Math.Clamp(value.EndsWith('%') ? number / 100 : number, 0, 1); // NaN stays
    }

    public static Length? parseLetterOrWordSpacing(string value)
    {
        if (value == "normal") return Length.ZERO;
        // Percentages are refused, although TryParseLength can read them; null stands for both
        // these and malformed text.
        return TryParseLength(value) is { unit: not Unit.percent } length ? length : null;
    }

    /// <summary>Null for a malformed list, and for zeros, which draw a solid line.</summary>
    public static Length[]? parseStrokeDashArray(string value)
    {
        var dashes = new List<Length>();
        var scan = new TextScanner(value);
        while (!scan.empty())
        {
            // A single negative dash makes the whole list invalid.
            if (scan.nextLength() is not { } dash || dash.isNegative()) return null;
            dashes.Add(dash);
            scan.skipCommaWhitespace();
        }
        // One dash above zero is enough to keep the list, zeros included: "0 5" stays as two
        // entries, while "0 0" and an empty list give null.
        return dashes.Any(dash => !dash.isZero()) ? [.. dashes] : null;
    }

    /// <summary>
    /// Only parse errors become null; any other exception still reaches the caller.
    /// </summary>
    public static Length? TryParseLength(string value)
    {
        try
        {
            return parseLength(value);
        }
        catch (SVGParseException)
        {
            return null;
        }
    }

    public static string? parseFunctionalIRI(string value, string attributeName)
    {
        if (!value.StartsWith("url(", StringComparison.OrdinalIgnoreCase)) return null;
        // The closing bracket is optional, so "url(#a)" and "url(#a" both give "#a". Indexing the
        // last character can't fail, as the prefix test has ruled out an empty value.
        return (value[^1] == ')' ? value[4..^1] : value[4..]).Trim();
    }

    /// <summary>
    /// Needs four sides, which are passed on in the order they are written. The closing bracket may
    /// be missing if the text ends there; anything else after the fourth side gives null.
    /// </summary>
    public static CSSClipRect? parseClip(string value)
    {
        if (!value.StartsWith("rect(", StringComparison.Ordinal)) return null;
        var scan = new TextScanner(value[5..]);
        scan.skipWhitespace();
        var sides = new Length[4];
        for (int i = 0; i < 4; i++)
        {
            if (i > 0) scan.skipCommaWhitespace();
            if (parseLengthOrAuto(scan) is not { } side) return null;
            sides[i] = side;
        }
        scan.skipWhitespace();
        return scan.consume(')') || scan.empty() ? new(sides[0], sides[1], sides[2], sides[3]) : null;
    }

    /// <summary>
    /// After this, auto can't be told from a written zero. Null means that neither auto nor a
    /// length was found.
    /// </summary>
    public static Length? parseLengthOrAuto(TextScanner scan) => scan.consume("auto") ? Length.ZERO : scan.nextLength();

    public static void parsePreserveAspectRatio(SvgPreserveAspectRatioContainer container, string value) =>
        container.preserveAspectRatio = PreserveAspectRatio.ParsePreserveAspectRatio(value);

    /// <summary>
    /// The origin may be negative, as in "-10 -10 20 20", but the size may not. A width or height
    /// of zero is accepted here.
    /// </summary>
    public static Box parseViewBox(string value)
    {
        var scan = new TextScanner(value);
        float minX = scan.nextFloat();
        float minY = scan.possibleNextFloat();
        float width = scan.possibleNextFloat();
        float height = scan.possibleNextFloat();
        // The numbers are checked together after reading, since a missing one shows up as NaN.
        if (float.IsNaN(minX) || float.IsNaN(minY) || float.IsNaN(width) || float.IsNaN(height))
            throw new SVGParseException("Invalid viewBox definition - should have four numbers");
        if (width < 0) throw new SVGParseException("Invalid viewBox. width cannot be negative");
        if (height < 0) throw new SVGParseException("Invalid viewBox. height cannot be negative");
        return new Box(minX, minY, width, height);
    }

    public static float parseGradientOffset(string value)
    {
        if (value.Length == 0) throw new SVGParseException("Invalid offset value in <stop> (empty string)");
        // The percent sign is cut off before parsing and applied afterwards: "25%" gives 0.25.
        // Results outside 0 to 1 are clamped, so "1.5" becomes 1.
        bool isPercent = value[^1] == '%';
        try
        {
            float offset = parseFloat(value, 0, isPercent ? value.Length - 1 : value.Length);
            return Math.Clamp(isPercent ? offset / 100 : offset, 0, 1);
        }
        catch (SVGParseException e)
        {
            throw new SVGParseException("Invalid offset value in <stop>: " + value, e);
        }
    }

    /// <summary>The last function of the list is applied to a point first.</summary>
    public static SKMatrix parseTransformList(string value)
    {
        SKMatrix result = SKMatrix.Identity;
        var scan = new TextScanner(value);
        while (!scan.empty())
        {
            string function = scan.nextFunction()
                ?? throw new SVGParseException("Bad transform function encountered in transform list: " + value);
            scan.skipWhitespace();
            // The new matrix goes on the right of the product. For "translate(10,0) scale(2)" the
            // point 1,0 is first scaled to 2,0 and then moved to 12,0; the other order would give
            // 22,0.
            result = result.PreConcat(ParseTransform(function, scan, value));
            scan.skipCommaWhitespace();
        }
        return result;
    }

    /// <summary>
    /// Reads the arguments of one function up to and including its closing bracket, leaving the
    /// scanner ready for the next function. The full text is passed only for the error message.
    /// </summary>
    private static SKMatrix ParseTransform(string function, TextScanner scan, string value)
    {
        // The largest number of arguments each function takes. Reading stops there, so an extra
        // argument is met where the bracket should be and causes the error below.
        int most = function switch
        {
            "matrix" => 6,
            "translate" or "scale" => 2,
            "rotate" => 3,
            "skewX" or "skewY" => 1,
            _ => throw new SVGParseException($"Invalid transform list fn: {function})"),
        };
        Span<float> n = stackalloc float[6];
        int count = 0;
        while (count < most)
        {
            float number = count == 0 ? scan.nextFloat() : scan.possibleNextFloat();
            if (float.IsNaN(number)) break;
            n[count++] = number;
        }
        scan.skipWhitespace();
        // The loop only limits the count from above, so short lists are caught here. A rotation
        // takes an angle alone or an angle with both centre coordinates; "rotate(45,10)" is
        // refused.
        bool isComplete = function switch
        {
            "matrix" => count == 6,
            "rotate" => count is 1 or 3,
            _ => count > 0,
        };
        if (!isComplete || !scan.consume(')')) throw new SVGParseException("Invalid transform list: " + value);

        // The six matrix values are written column by column but the constructor takes rows, hence
        // the order 0, 2, 4, then 1, 3, 5: "matrix(1 0 0 1 5 7)" moves by 5,7. A single scale
        // factor applies to both axes. Angles are in degrees, and a skew is the tangent of its
        // angle, so "skewX(45)" shifts x by the full y.
        return function switch
        {
            "matrix" => new SKMatrix(n[0], n[2], n[4], n[1], n[3], n[5], 0, 0, 1),
            "translate" => SKMatrix.CreateTranslation(n[0], n[1]),
            "scale" => SKMatrix.CreateScale(n[0], count == 1 ? n[0] : n[1]),
            "rotate" => SKMatrix.CreateRotation(n[0] * RadiansPerDegree, n[1], n[2]),
            "skewX" => SKMatrix.CreateSkew(MathF.Tan(n[0] * RadiansPerDegree), 0),
            _ => SKMatrix.CreateSkew(0, MathF.Tan(n[0] * RadiansPerDegree)),
        };
    }

    /// <summary>Applies the declarations of a style attribute. One that can't be read is skipped.</summary>
    public static void parseStyle(SvgElementBase element, string value) =>
        new CSSTextScanner(value).ReadDeclarations(element.style ??= new Style());

    /// <summary>
    /// Being a set, the result holds each feature once, and all words without the known prefix
    /// collapse into a single "UNSUPPORTED" entry.
    /// </summary>
    public static HashSet<string> parseRequiredFeatures(string value) => [.. Words(value).Select(FeatureOf)];

    private static string FeatureOf(string word) =>
        word.StartsWith(FEATURE_STRING_PREFIX, StringComparison.Ordinal) ? word[FEATURE_STRING_PREFIX.Length..] : "UNSUPPORTED";

    /// <summary>Languages without their region.</summary>
    public static HashSet<string> parseSystemLanguage(string value) => [.. Words(value).Select(word => word.Split('-')[0])];

    /// <summary>
    /// Formats are kept exactly as written; an empty value gives an empty set.
    /// </summary>
    public static HashSet<string> parseRequiredFormats(string value) => [.. Words(value)];

    /// <summary>
    /// Like the other enum readers below, it matches the whole text with case and reports an
    /// unknown word as undefine instead of throwing.
    /// </summary>
    public static Style.FillRule parseFillRule(string value) => value switch
    {
        "nonzero" => Style.FillRule.NonZero,
        "evenodd" => Style.FillRule.EvenOdd,
        _ => Style.FillRule.undefine,
    };

    public static Style.LineCap parseStrokeLineCap(string value) => value switch
    {
        "butt" => Style.LineCap.Butt,
        "round" => Style.LineCap.Round,
        "square" => Style.LineCap.Square,
        _ => Style.LineCap.undefine,
    };

    public static Style.LineJoin parseStrokeLineJoin(string value) => value switch
    {
        "miter" => Style.LineJoin.Miter,
        "round" => Style.LineJoin.Round,
        "bevel" => Style.LineJoin.Bevel,
        _ => Style.LineJoin.undefine,
    };

    public static Style.TextDecoration parseTextDecoration(string value) => value switch
    {
        "none" => Style.TextDecoration.None,
        "underline" => Style.TextDecoration.Underline,
        "overline" => Style.TextDecoration.Overline,
        "line-through" => Style.TextDecoration.LineThrough,
        "blink" => Style.TextDecoration.Blink,
        _ => Style.TextDecoration.undefine,
    };

    public static Style.TextDirection parseTextDirection(string value) => value switch
    {
        "ltr" => Style.TextDirection.LTR,
        "rtl" => Style.TextDirection.RTL,
        _ => Style.TextDirection.undefine,
    };

    public static Style.TextAnchor parseTextAnchor(string value) => value switch
    {
        "start" => Style.TextAnchor.Start,
        "middle" => Style.TextAnchor.Middle,
        "end" => Style.TextAnchor.End,
        _ => Style.TextAnchor.undefine,
    };

    public static Style.VectorEffect parseVectorEffect(string value) => value switch
    {
        "none" => Style.VectorEffect.None,
        "non-scaling-stroke" => Style.VectorEffect.NonScalingStroke,
        _ => Style.VectorEffect.undefine,
    };

    public static Style.RenderQuality parseRenderQuality(string value) => value switch
    {
        "auto" => Style.RenderQuality.auto,
        "optimizeQuality" => Style.RenderQuality.optimizeQuality,
        "optimizeSpeed" => Style.RenderQuality.optimizeSpeed,
        _ => Style.RenderQuality.undefine,
    };

    public static Style.Isolation parseIsolation(string value) => value switch
    {
        "auto" => Style.Isolation.auto,
        "isolate" => Style.Isolation.isolate,
        _ => Style.Isolation.undefine,
    };

    /// <summary>
    /// True means that content may show outside its bounds, so auto counts as visible and scroll as
    /// hidden. Null is kept for unknown words, apart from both answers.
    /// </summary>
    public static bool? parseOverflow(string value) => value switch
    {
        "visible" or "auto" => true,
        "hidden" or "scroll" => false,
        _ => null,
    };

    /// <summary>
    /// A null separator splits at whitespace, and the cast picks the char array overload, as a bare
    /// null would be ambiguous. Dropping empty entries means that repeated or outer spaces add no
    /// empty words to the sets.
    /// </summary>
    private static string[] Words(string value) => value.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
