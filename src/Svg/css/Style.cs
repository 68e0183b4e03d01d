/*
 * Holds the values of the presentation properties, with one bit for each that tells whether its
 * field counts. getDefaultStyle supplies a complete set to start from, Clone makes an independent
 * state that shares the objects it refers to, and resetNonInheritingProperties puts back the
 * values that must not pass from parent to child. That reset has to run before an element's own
 * declarations are applied, or it would wipe them out. The enumerations serve both as stored
 * values and, through "undefine" or UNSUPPORTED, as a parser's way to refuse a word.
 */
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

/// <summary>
/// The presentation properties from one source: an element's attributes, its style attribute, a CSS rule,
/// or all of them together in the renderer's state. Only properties whose bit is set in
/// <see cref="specifiedFlags"/> were given; the others are inherited.
/// </summary>
public sealed partial class Style
{
    /// <summary>
    /// In this and the following enumerations "undefine" is the parser's answer to an unknown word,
    /// which Take refuses to store. The first member matters as well: getDefaultStyle does not set
    /// these fields, so the member with value 0 is the default.
    /// </summary>
    public enum FillRule { NonZero, EvenOdd, undefine }
    public enum LineCap { Butt, Round, Square, undefine }
    public enum LineJoin { Miter, Round, Bevel, undefine }
    public enum FontStyle { normal, italic, oblique, undefine }
    public enum TextAnchor { Start, Middle, End, undefine }
    public enum TextDecoration { None, Underline, Overline, LineThrough, Blink, undefine }
    public enum TextDirection { LTR, RTL, undefine }
    public enum VectorEffect { None, NonScalingStroke, undefine }
    public enum RenderQuality { auto, optimizeQuality, optimizeSpeed, undefine }
    public enum Isolation { auto, isolate, undefine }
    public enum FontKerning { auto, normal, none, undefine }
    /// <summary>
    /// The first member is not the default here: getDefaultStyle sets horizontal_tb explicitly.
    /// </summary>
    public enum WritingMode { lr_tb, rl_tb, tb_rl, lr, rl, tb, horizontal_tb, vertical_rl, vertical_lr }
    public enum GlypOrientationVertical { auto, angle0, angle90, angle180, angle270 }
    public enum TextOrientation { mixed, upright, sideways }

    /// <summary>
    /// The member names are data: the lookup table is built from them, so each must be the CSS name
    /// with underscores for hyphens. Renaming one changes which values are accepted.
    /// </summary>
    public enum CSSBlendMode
    {
        normal, multiply, screen, overlay, darken, lighten, color_dodge, color_burn, hard_light, soft_light,
        difference, exclusion, hue, saturation, color, luminosity, UNSUPPORTED,
    }

    /// <summary>
    /// Numeric weights run from 1 to 1000, so the two extreme float values below can't be mistaken
    /// for one.
    /// </summary>
    public const float FONT_WEIGHT_MIN = 1, FONT_WEIGHT_NORMAL = 400, FONT_WEIGHT_BOLD = 700, FONT_WEIGHT_MAX = 1000;

    // Stand for "lighter" and "bolder" until the inherited weight is known.
    public const float FONT_WEIGHT_LIGHTER = float.MinValue, FONT_WEIGHT_BOLDER = float.MaxValue;

    /// <summary>
    /// Percentages of the normal width, which is 100.
    /// </summary>
    public const float FONT_STRETCH_MIN = 0, FONT_STRETCH_NORMAL = 100;

    /// <summary>
    /// Each property has a bit of its own, from 0 to 53, used in both specifiedFlags and
    /// inheritedFlags. A new property takes the next free bit and needs an arm in FlagOf if Declare
    /// is to set it.
    /// </summary>
    public const ulong SPECIFIED_FILL = 1UL << 0;
    public const ulong SPECIFIED_FILL_RULE = 1UL << 1;
    public const ulong SPECIFIED_FILL_OPACITY = 1UL << 2;
    public const ulong SPECIFIED_STROKE = 1UL << 3;
    public const ulong SPECIFIED_STROKE_OPACITY = 1UL << 4;
    public const ulong SPECIFIED_STROKE_WIDTH = 1UL << 5;
    public const ulong SPECIFIED_STROKE_LINECAP = 1UL << 6;
    public const ulong SPECIFIED_STROKE_LINEJOIN = 1UL << 7;
    public const ulong SPECIFIED_STROKE_MITERLIMIT = 1UL << 8;
    public const ulong SPECIFIED_STROKE_DASHARRAY = 1UL << 9;
    public const ulong SPECIFIED_STROKE_DASHOFFSET = 1UL << 10;
    public const ulong SPECIFIED_OPACITY = 1UL << 11;
    public const ulong SPECIFIED_COLOR = 1UL << 12;
    public const ulong SPECIFIED_FONT_FAMILY = 1UL << 13;
    public const ulong SPECIFIED_FONT_SIZE = 1UL << 14;
    public const ulong SPECIFIED_FONT_WEIGHT = 1UL << 15;
    public const ulong SPECIFIED_FONT_STYLE = 1UL << 16;
    public const ulong SPECIFIED_TEXT_DECORATION = 1UL << 17;
    public const ulong SPECIFIED_TEXT_ANCHOR = 1UL << 18;
    public const ulong SPECIFIED_OVERFLOW = 1UL << 19;
    public const ulong SPECIFIED_CLIP = 1UL << 20;
    public const ulong SPECIFIED_MARKER_START = 1UL << 21;
    public const ulong SPECIFIED_MARKER_MID = 1UL << 22;
    public const ulong SPECIFIED_MARKER_END = 1UL << 23;
    public const ulong SPECIFIED_DISPLAY = 1UL << 24;
    public const ulong SPECIFIED_VISIBILITY = 1UL << 25;
    public const ulong SPECIFIED_STOP_COLOR = 1UL << 26;
    public const ulong SPECIFIED_STOP_OPACITY = 1UL << 27;
    public const ulong SPECIFIED_CLIP_PATH = 1UL << 28;
    public const ulong SPECIFIED_CLIP_RULE = 1UL << 29;
    public const ulong SPECIFIED_MASK = 1UL << 30;
    public const ulong SPECIFIED_SOLID_COLOR = 1UL << 31;
    /// <summary>
    /// From here on the UL suffix is vital: as an int, 1 &lt;&lt; 32 wraps round to 1 &lt;&lt; 0,
    /// which is the bit of fill.
    /// </summary>
    public const ulong SPECIFIED_SOLID_OPACITY = 1UL << 32;
    public const ulong SPECIFIED_VIEWPORT_FILL = 1UL << 33;
    public const ulong SPECIFIED_VIEWPORT_FILL_OPACITY = 1UL << 34;
    public const ulong SPECIFIED_VECTOR_EFFECT = 1UL << 35;
    public const ulong SPECIFIED_DIRECTION = 1UL << 36;
    public const ulong SPECIFIED_IMAGE_RENDERING = 1UL << 37;
    public const ulong SPECIFIED_ISOLATION = 1UL << 38;
    public const ulong SPECIFIED_MIX_BLEND_MODE = 1UL << 39;
    public const ulong SPECIFIED_FONT_VARIANT_LIGATURES = 1UL << 40;
    public const ulong SPECIFIED_FONT_VARIANT_POSITION = 1UL << 41;
    public const ulong SPECIFIED_FONT_VARIANT_CAPS = 1UL << 42;
    public const ulong SPECIFIED_FONT_VARIANT_NUMERIC = 1UL << 43;
    public const ulong SPECIFIED_FONT_VARIANT_EAST_ASIAN = 1UL << 44;
    public const ulong SPECIFIED_FONT_FEATURE_SETTINGS = 1UL << 45;
    public const ulong SPECIFIED_WRITING_MODE = 1UL << 46;
    public const ulong SPECIFIED_GLYPH_ORIENTATION_VERTICAL = 1UL << 47;
    public const ulong SPECIFIED_TEXT_ORIENTATION = 1UL << 48;
    public const ulong SPECIFIED_FONT_KERNING = 1UL << 49;
    public const ulong SPECIFIED_FONT_VARIATION_SETTINGS = 1UL << 50;
    public const ulong SPECIFIED_FONT_STRETCH = 1UL << 51;
    public const ulong SPECIFIED_LETTER_SPACING = 1UL << 52;
    public const ulong SPECIFIED_WORD_SPACING = 1UL << 53;

    /// <summary>
    /// The five parts that the font-variant shorthand covers, as one mask, so they can be tested or
    /// cleared together.
    /// </summary>
    public const ulong SPECIFIED_FONT_VARIANTS = SPECIFIED_FONT_VARIANT_LIGATURES | SPECIFIED_FONT_VARIANT_POSITION
        | SPECIFIED_FONT_VARIANT_CAPS | SPECIFIED_FONT_VARIANT_NUMERIC | SPECIFIED_FONT_VARIANT_EAST_ASIAN;

    /// <summary>What the default style specifies: all but the font variants and variations.</summary>
    public const ulong SPECIFIED_RESET = ~(SPECIFIED_FONT_VARIANTS | SPECIFIED_FONT_VARIATION_SETTINGS);

    /// <summary>
    /// Built once from the member names and case-sensitive. Two members with the same number would
    /// yield the same name twice, and ToDictionary would throw while the type is being initialised.
    /// </summary>
    private static readonly Dictionary<string, CSSBlendMode> cache =
        Enum.GetValues<CSSBlendMode>().ToDictionary(mode => mode.ToString());

    // Paints, lengths and settings are never changed once made, so styles share them.
    public ulong specifiedFlags;
    public SvgPaint? fill;
    public FillRule fillRule;
    public float fillOpacity;
    /// <summary>
    /// Null in the default style although its bit is set, which means that nothing is stroked.
    /// </summary>
    public SvgPaint? stroke;
    public float strokeOpacity;
    public Length? strokeWidth;
    public LineCap strokeLineCap;
    public LineJoin strokeLineJoin;
    public float strokeMiterLimit;
    /// <summary>
    /// Null means a solid line; the value "none" stores it on purpose.
    /// </summary>
    public Length[]? strokeDashArray;
    public Length? strokeDashOffset;
    public float opacity;
    /// <summary>
    /// Typed as a plain colour and never a reference to currentColor, since Declare treats that
    /// word as "inherit" for this property.
    /// </summary>
    public Colour? color;
    public List<string>? fontFamily;
    public Length? fontSize;
    /// <summary>
    /// May hold FONT_WEIGHT_LIGHTER or FONT_WEIGHT_BOLDER, so it must be resolved against the
    /// inherited weight before it is used as a number.
    /// </summary>
    public float fontWeight;
    public FontStyle fontStyle;
    public float fontStretch;
    public TextDecoration textDecoration;
    public TextDirection direction;
    public TextAnchor textAnchor;
    public bool overflow;
    public CSSClipRect? clip;
    /// <summary>
    /// For the markers, clipPath and mask, null means "none".
    /// </summary>
    public string? markerStart;
    public string? markerMid;
    public string? markerEnd;
    public bool display;
    public bool visibility;
    /// <summary>
    /// Can be the currentColor marker as well as a colour, hence the wider type; the same holds for
    /// solidColor and viewportFill.
    /// </summary>
    public SvgPaint? stopColor;
    public float stopOpacity;
    public string? clipPath;
    public FillRule clipRule;
    public string? mask;
    public SvgPaint? solidColor;
    public float solidOpacity;
    public SvgPaint? viewportFill;
    public float viewportFillOpacity;
    public VectorEffect vectorEffect;
    public RenderQuality imageRendering;
    public Isolation isolation;
    public CSSBlendMode mixBlendMode;
    public FontKerning fontKerning;
    public CSSFontFeatureSettings? fontVariantLigatures;
    public CSSFontFeatureSettings? fontVariantPosition;
    public CSSFontFeatureSettings? fontVariantCaps;
    public CSSFontFeatureSettings? fontVariantNumeric;
    public CSSFontFeatureSettings? fontVariantEastAsian;
    public CSSFontFeatureSettings? fontFeatureSettings;
    /// <summary>
    /// Stays null in the default style, and its bit is left out of SPECIFIED_RESET.
    /// </summary>
    public CSSFontVariationSettings? fontVariationSettings;
    public WritingMode writingMode;
    public GlypOrientationVertical glyphOrientationVertical;
    public TextOrientation textOrientation;
    public Length? letterSpacing;
    public Length? wordSpacing;

    /// <summary>
    /// Builds a new object on each call, so a caller may change the result. Fields not named here
    /// keep their zero value: null for references and the first member for enumerations, such as
    /// NonZero, Butt and Miter. The font variants get values although SPECIFIED_RESET leaves their
    /// bits clear. Because that mask is a complement, the unassigned bits 54 to 63 are set too.
    /// </summary>
    public static Style getDefaultStyle() => new()
    {
        specifiedFlags = SPECIFIED_RESET,
        fill = Colour.BLACK,
        fillOpacity = 1,
        strokeOpacity = 1,
        strokeWidth = new Length(1),
        strokeMiterLimit = 4,
        strokeDashOffset = Length.ZERO,
        opacity = 1,
        color = Colour.BLACK,
        fontSize = new Length(12, Unit.pt),
        fontWeight = FONT_WEIGHT_NORMAL,
        fontStretch = FONT_STRETCH_NORMAL,
        overflow = true,
        display = true,
        visibility = true,
        stopColor = Colour.BLACK,
        stopOpacity = 1,
        solidOpacity = 1,
        viewportFillOpacity = 1,
        fontVariantLigatures = CSSFontFeatureSettings.LIGATURES_NORMAL,
        fontVariantPosition = CSSFontFeatureSettings.POSITION_ALL_OFF,
        fontVariantCaps = CSSFontFeatureSettings.CAPS_ALL_OFF,
        fontVariantNumeric = CSSFontFeatureSettings.NUMERIC_ALL_OFF,
        fontVariantEastAsian = CSSFontFeatureSettings.EAST_ASIAN_ALL_OFF,
        fontFeatureSettings = CSSFontFeatureSettings.FONT_FEATURE_SETTINGS_NORMAL,
        writingMode = WritingMode.horizontal_tb,
        letterSpacing = Length.ZERO,
        wordSpacing = Length.ZERO,
    };

    /// <summary>
    /// Expects the spelling with underscores. An unknown name gives UNSUPPORTED, which
    /// ParseBlendMode passes on and Take refuses.
    /// </summary>
    public static CSSBlendMode fromString(string name) => cache.GetValueOrDefault(name, CSSBlendMode.UNSUPPORTED);

    /// <summary>Clears what an element does not inherit.</summary>
    public void resetNonInheritingProperties(bool isRootSVG)
    {
        // Only fields change here, not the flags. What isn't listed, such as fill, color and the
        // font properties, carries over from the parent. Apart from overflow the values equal
        // those of getDefaultStyle, so a changed default has to be changed in both places.
        opacity = 1;
        // Only the root starts with true, as in the default style; everything below it starts with
        // false until a declaration says otherwise.
        overflow = isRootSVG;
        clip = null;
        display = true;
        stopColor = Colour.BLACK;
        stopOpacity = 1;
        clipPath = null;
        mask = null;
        solidColor = null;
        solidOpacity = 1;
        viewportFill = null;
        viewportFillOpacity = 1;
        vectorEffect = VectorEffect.None;
        isolation = Isolation.auto;
        mixBlendMode = CSSBlendMode.normal;
    }

    /// <summary>
    /// The copy is shallow: numbers, enumerations and flags become separate, but lists, arrays and
    /// paints are shared. Replace such a field as a whole, because adding to fontFamily in a clone
    /// would change the source too.
    /// </summary>
    public Style Clone() => (Style)MemberwiseClone();

    /// <summary>
    /// Stores a value and marks it as specified in one step; null leaves both alone. The field must
    /// belong to this same style, since the flag is set on this object. Only specifiedFlags is
    /// touched.
    /// </summary>
    public void SetIfFound<T>(ref T? field, T? value, ulong flag) where T : class
    {
        if (value == null) return;
        field = value;
        specifiedFlags |= flag;
    }
}
