/*
 * Turns the declarations that apply to an element into a state to draw with: values in
 * state.style, and, worked out from them, the two paints, the text size, the dash effect and the
 * font features. updateStyleForElement expects a state that still holds the parent's values and
 * feeds it one set of declarations after another through updateStyle, which shares them out by
 * group. Flags steer it all: a property whose flag is clear keeps what the state already has,
 * which is how inheritance comes about. findInheritFromAncestorState repeats these steps from the
 * outermost ancestor down, for an element that is drawn away from its own place.
 */
using SkiaSharp;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

// The cascade: an element's properties come from its attributes, then the CSS rules, then its style attribute.
public sealed partial class SVGRenderer
{
    /// <summary>
    /// Changes the given state in place, so a caller that needs the parent's values again must push
    /// or copy the state first. Where sources set the same property, the one applied last wins.
    /// </summary>
    private void updateStyleForElement(RendererState state, SvgElementBase element)
    {
        // Taken before anything is changed, because the reset and each Apply write into
        // state.style itself, and an explicit "inherit" must still find the parent's value
        // afterwards.
        Style parent = state.style.Clone();
        float parentTextSize = state.textSize;
        state.style.resetNonInheritingProperties(element.parent == null);
        if (element.baseStyle != null) Apply(element.baseStyle);
        if (document.getCSSRules() is { } rules)
        {
            // Matching rules are applied in the order of the collection, so of two that set the
            // same property the later one stays.
            foreach (CSSParser.Rule rule in rules)
            {
                if (CSSParser.ruleMatch(ruleMatchContext, rule.selector, element)) Apply(rule.style);
            }
        }
        if (element.style != null) Apply(element.style);

        void Apply(Style given)
        {
            updateStyle(state, given);
            if (given.inheritedFlags == 0) return;
            // The parent's copy is turned into a set of declarations that has only the inherited
            // properties flagged. Running it through updateStyle brings the paints, text size and
            // font features along too, which copying the plain values would not.
            parent.specifiedFlags = given.inheritedFlags;
            parent.fontSize = new Length(parentTextSize); // a relative size would count twice
            updateStyle(state, parent);
        }
    }

    /// <summary>The state of an element as its own place in the document makes it, wherever it is drawn.</summary>
    private RendererState findInheritFromAncestorState(SvgObject element)
    {
        // The new state owns two native paints, so whoever receives it has to dispose of it.
        var result = new RendererState();
        // Passes the defaults through updateStyle as well, since the constructor sets only the
        // style and leaves paint colours, stroke width and text size underived.
        updateStyle(result, Style.getDefaultStyle());
        var chain = new Stack<SvgElementBase>();
        for (SvgObject? at = element; at != null; at = at.parent as SvgObject)
        {
            if (at is SvgElementBase ancestor) chain.Push(ancestor);
        }
        // A stack yields the last one pushed first, so this runs from the outermost ancestor down
        // to the element, and each finds its parent's values in result.
        foreach (SvgElementBase ancestor in chain) updateStyleForElement(result, ancestor);
        // These four depend on where the drawing takes place, not on the element's ancestors, so
        // they come from the renderer's current state.
        result.viewBox = state.viewBox;
        result.viewPort = state.viewPort;
        result.clipRegion = state.clipRegion;
        result.groupOpacity = state.groupOpacity;
        return result;
    }

    /// <summary>
    /// Copies only the flagged properties. The flags also tell which derived values must be worked
    /// out anew, so setting a value in a Style without its flag has no effect here.
    /// </summary>
    private void updateStyle(RendererState state, Style given)
    {
        if (given.specifiedFlags == 0) return;
        UpdatePaints(state, given);
        UpdateStroke(state, given);
        UpdateFont(state, given);
        UpdateRest(state.style, given);
    }

    /// <summary>
    /// Colour and opacities are stored before setPaintColour is called, because it works from the
    /// state and would otherwise see the old ones.
    /// </summary>
    private void UpdatePaints(RendererState state, Style given)
    {
        Style style = state.style;
        const ulong both = Style.SPECIFIED_COLOR | Style.SPECIFIED_OPACITY;
        // Colour and opacity count for both paints: declarations with nothing but an opacity still
        // refresh fill and stroke, using the style.fill and style.stroke that are already there.
        const ulong fill = Style.SPECIFIED_FILL | Style.SPECIFIED_FILL_OPACITY | both;
        const ulong stroke = Style.SPECIFIED_STROKE | Style.SPECIFIED_STROKE_OPACITY | both;

        if (Has(given, Style.SPECIFIED_COLOR)) style.color = given.color;
        if (Has(given, Style.SPECIFIED_OPACITY)) style.opacity = given.opacity;
        if (Has(given, Style.SPECIFIED_FILL))
        {
            style.fill = given.fill;
            state.hasFill = IsPainted(given.fill);
        }
        if (Has(given, Style.SPECIFIED_FILL_OPACITY)) style.fillOpacity = given.fillOpacity;
        if (Has(given, fill)) setPaintColour(state, true, style.fill);

        if (Has(given, Style.SPECIFIED_STROKE))
        {
            style.stroke = given.stroke;
            state.hasStroke = IsPainted(given.stroke);
            // A stroke can be set without a width, so the document's maximum is raised to at least
            // 1 here; UpdateStroke raises it further for wider lines. Neither lowers it.
            document.largestStrokeWidth = Math.Max(document.largestStrokeWidth, 1);
        }
        if (Has(given, Style.SPECIFIED_STROKE_OPACITY)) style.strokeOpacity = given.strokeOpacity;
        if (Has(given, stroke)) setPaintColour(state, false, style.stroke);
    }

    /// <summary>
    /// Null and the transparent colour both mean that nothing is painted, so the text drawers can
    /// leave out that paint altogether.
    /// </summary>
    private static bool IsPainted(SvgPaint? paint) => paint != null && paint != Colour.TRANSPARENT;

    private void UpdateStroke(RendererState state, Style given)
    {
        Style style = state.style;
        if (Has(given, Style.SPECIFIED_VECTOR_EFFECT)) style.vectorEffect = given.vectorEffect;
        if (Has(given, Style.SPECIFIED_STROKE_WIDTH))
        {
            style.strokeWidth = given.strokeWidth;
            state.strokePaint.StrokeWidth = given.strokeWidth!.floatValue(this); // the flag is only set with a value
            document.largestStrokeWidth = Math.Max(document.largestStrokeWidth, state.strokePaint.StrokeWidth);
        }
        if (Has(given, Style.SPECIFIED_STROKE_LINECAP))
        {
            style.strokeLineCap = given.strokeLineCap;
            // A value that matches no case leaves the paint's present cap as it is; the join below
            // works the same way.
            state.strokePaint.StrokeCap = given.strokeLineCap switch
            {
                Style.LineCap.Butt => SKStrokeCap.Butt,
                Style.LineCap.Round => SKStrokeCap.Round,
                Style.LineCap.Square => SKStrokeCap.Square,
                _ => state.strokePaint.StrokeCap,
            };
        }
        if (Has(given, Style.SPECIFIED_STROKE_LINEJOIN))
        {
            style.strokeLineJoin = given.strokeLineJoin;
            state.strokePaint.StrokeJoin = given.strokeLineJoin switch
            {
                Style.LineJoin.Miter => SKStrokeJoin.Miter,
                Style.LineJoin.Round => SKStrokeJoin.Round,
                Style.LineJoin.Bevel => SKStrokeJoin.Bevel,
                _ => state.strokePaint.StrokeJoin,
            };
        }
        if (Has(given, Style.SPECIFIED_STROKE_MITERLIMIT))
        {
            style.strokeMiterLimit = given.strokeMiterLimit;
            state.strokePaint.StrokeMiter = given.strokeMiterLimit;
        }
        if (Has(given, Style.SPECIFIED_STROKE_DASHARRAY)) style.strokeDashArray = given.strokeDashArray;
        if (Has(given, Style.SPECIFIED_STROKE_DASHOFFSET)) style.strokeDashOffset = given.strokeDashOffset;
        // Without either flag the effect that the paint copied from its parent state stays. With
        // one of them it is rebuilt from style, not from given, as the other value may be
        // inherited.
        if (!Has(given, Style.SPECIFIED_STROKE_DASHARRAY | Style.SPECIFIED_STROKE_DASHOFFSET)) return;

        (float[]? dashes, float offset) = CurrentDashes(style);
        using SKPathEffect? effect = dashes == null ? null : SKPathEffect.CreateDash(dashes, offset);
        // Null removes an inherited dash pattern. The paint keeps its own native reference, so
        // disposing of the effect at the end of this method does not take it away.
        state.strokePaint.PathEffect = effect;
    }

    /// <summary>An even number of dashes and gaps in user units and where to begin; null for a solid line.</summary>
    private (float[]? Dashes, float Offset) CurrentDashes(Style style)
    {
        if (style.strokeDashArray is not { Length: > 0 } lengths) return (null, 0);
        float[] dashes = [.. lengths.Select(length => length.floatValue(this))];
        // The pattern must pair each dash with a gap, so an odd list is repeated once: 5 3 2
        // becomes 5 3 2 5 3 2, with a sum of 20.
        if (dashes.Length % 2 == 1) dashes = [.. dashes, .. dashes];
        float sum = dashes.Sum();
        // Written as a negation so that NaN is caught along with zero; an infinite sum is turned
        // away too. All of these give a solid line.
        if (!(sum > 0) || !float.IsFinite(sum)) return (null, 0);
        float offset = style.strokeDashOffset?.floatValue(this) ?? 0;
        // A negative offset is moved into the pattern by whole periods. With a sum of 20, -3
        // becomes 17 and -45 becomes 20 - 5 = 15.
        return (dashes, offset < 0 ? sum + offset % sum : offset);
    }

    private void UpdateFont(RendererState state, Style given)
    {
        Style style = state.style;
        if (Has(given, Style.SPECIFIED_FONT_SIZE))
        {
            // Relative sizes are taken of the size so far.
            float before = state.textSize;
            style.fontSize = given.fontSize;
            // state.textSize holds the resolved number while style.fontSize keeps the length as
            // given. With a size so far of 20, 1.5em gives 30 and 2ex gives 20.
            state.textSize = given.fontSize!.unit switch // the flag is only set with a value
            {
                Unit.em => given.fontSize.value * before,
                Unit.ex => given.fontSize.value * before / 2,
                _ => given.fontSize.floatValue(this, before),
            };
        }
        if (Has(given, Style.SPECIFIED_FONT_FAMILY)) style.fontFamily = given.fontFamily;
        // The resolved number is stored, not the word, so a nested "bolder" starts from a real
        // weight.
        if (Has(given, Style.SPECIFIED_FONT_WEIGHT)) style.fontWeight = ResolveWeight(given.fontWeight, style.fontWeight);
        if (Has(given, Style.SPECIFIED_FONT_STYLE)) style.fontStyle = given.fontStyle;
        if (Has(given, Style.SPECIFIED_FONT_STRETCH)) style.fontStretch = given.fontStretch;

        const ulong features = Style.SPECIFIED_FONT_KERNING | Style.SPECIFIED_FONT_FEATURE_SETTINGS | Style.SPECIFIED_FONT_VARIANTS;
        if (!Has(given, features)) return;
        // Copied before it is changed, because states cloned from one another share the same set;
        // changing it in place would alter the parent's features, and they would stay altered
        // after the pop.
        state.fontFeatureSet = new(state.fontFeatureSet);
        if (Has(given, Style.SPECIFIED_FONT_KERNING)) state.fontFeatureSet.applyKerning(style.fontKerning = given.fontKerning);
        if (Has(given, Style.SPECIFIED_FONT_FEATURE_SETTINGS))
            state.fontFeatureSet.applySettings(style.fontFeatureSettings = given.fontFeatureSettings);
        if (Has(given, Style.SPECIFIED_FONT_VARIANT_LIGATURES))
            state.fontFeatureSet.applySettings(style.fontVariantLigatures = given.fontVariantLigatures);
        if (Has(given, Style.SPECIFIED_FONT_VARIANT_POSITION))
            state.fontFeatureSet.applySettings(style.fontVariantPosition = given.fontVariantPosition);
        if (Has(given, Style.SPECIFIED_FONT_VARIANT_CAPS))
            state.fontFeatureSet.applySettings(style.fontVariantCaps = given.fontVariantCaps);
        if (Has(given, Style.SPECIFIED_FONT_VARIANT_NUMERIC))
            state.fontFeatureSet.applySettings(style.fontVariantNumeric = given.fontVariantNumeric);
        if (Has(given, Style.SPECIFIED_FONT_VARIANT_EAST_ASIAN))
            state.fontFeatureSet.applySettings(style.fontVariantEastAsian = given.fontVariantEastAsian);
    }

    /// <summary>
    /// Steps relative weights by the inherited one: bolder turns 300 into 400, 400 into 700 and 700
    /// into 900, and lighter turns 400 into 100, 700 into 400 and 800 into 700. The Max and Min
    /// keep extremes from going the wrong way, so bolder leaves 950 and lighter leaves 50. Other
    /// weights pass unchanged.
    /// </summary>
    private static float ResolveWeight(float given, float inherited) => (given, inherited) switch
    {
        (Style.FONT_WEIGHT_BOLDER, < 350) => 400,
        (Style.FONT_WEIGHT_BOLDER, < 550) => 700,
        (Style.FONT_WEIGHT_BOLDER, _) => Math.Max(inherited, 900),
        (Style.FONT_WEIGHT_LIGHTER, < 550) => Math.Min(inherited, 100),
        (Style.FONT_WEIGHT_LIGHTER, < 750) => 400,
        (Style.FONT_WEIGHT_LIGHTER, _) => 700,
        _ => given,
    };

    /// <summary>
    /// Nothing is derived from these, so copying the value is enough and the state itself is not
    /// needed. A new property needs its line here or in one of the methods above, or it does not
    /// reach the state.
    /// </summary>
    private static void UpdateRest(Style style, Style given)
    {
        if (Has(given, Style.SPECIFIED_FILL_RULE)) style.fillRule = given.fillRule;
        if (Has(given, Style.SPECIFIED_TEXT_DECORATION)) style.textDecoration = given.textDecoration;
        if (Has(given, Style.SPECIFIED_DIRECTION)) style.direction = given.direction;
        if (Has(given, Style.SPECIFIED_TEXT_ANCHOR)) style.textAnchor = given.textAnchor;
        if (Has(given, Style.SPECIFIED_OVERFLOW)) style.overflow = given.overflow;
        if (Has(given, Style.SPECIFIED_MARKER_START)) style.markerStart = given.markerStart;
        if (Has(given, Style.SPECIFIED_MARKER_MID)) style.markerMid = given.markerMid;
        if (Has(given, Style.SPECIFIED_MARKER_END)) style.markerEnd = given.markerEnd;
        if (Has(given, Style.SPECIFIED_DISPLAY)) style.display = given.display;
        if (Has(given, Style.SPECIFIED_VISIBILITY)) style.visibility = given.visibility;
        if (Has(given, Style.SPECIFIED_CLIP)) style.clip = given.clip;
        if (Has(given, Style.SPECIFIED_CLIP_PATH)) style.clipPath = given.clipPath;
        if (Has(given, Style.SPECIFIED_CLIP_RULE)) style.clipRule = given.clipRule;
        if (Has(given, Style.SPECIFIED_MASK)) style.mask = given.mask;
        if (Has(given, Style.SPECIFIED_STOP_COLOR)) style.stopColor = given.stopColor;
        if (Has(given, Style.SPECIFIED_STOP_OPACITY)) style.stopOpacity = given.stopOpacity;
        if (Has(given, Style.SPECIFIED_VIEWPORT_FILL)) style.viewportFill = given.viewportFill;
        if (Has(given, Style.SPECIFIED_VIEWPORT_FILL_OPACITY)) style.viewportFillOpacity = given.viewportFillOpacity;
        if (Has(given, Style.SPECIFIED_IMAGE_RENDERING)) style.imageRendering = given.imageRendering;
        if (Has(given, Style.SPECIFIED_ISOLATION)) style.isolation = given.isolation;
        if (Has(given, Style.SPECIFIED_MIX_BLEND_MODE)) style.mixBlendMode = given.mixBlendMode;
        if (Has(given, Style.SPECIFIED_WRITING_MODE)) style.writingMode = given.writingMode;
        if (Has(given, Style.SPECIFIED_GLYPH_ORIENTATION_VERTICAL)) style.glyphOrientationVertical = given.glyphOrientationVertical;
        if (Has(given, Style.SPECIFIED_TEXT_ORIENTATION)) style.textOrientation = given.textOrientation;
        if (Has(given, Style.SPECIFIED_LETTER_SPACING)) style.letterSpacing = given.letterSpacing;
        if (Has(given, Style.SPECIFIED_WORD_SPACING)) style.wordSpacing = given.wordSpacing;
    }

    /// <summary>Whether any of the flags is set.</summary>
    private static bool Has(Style style, ulong flags) => (style.specifiedFlags & flags) != 0;
}
