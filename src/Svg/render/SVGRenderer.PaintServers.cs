/*
 * Resolves the fill and stroke references of an element into colours or gradient shaders on the
 * two paints of the current state. checkForGradientsAndPatterns is the way in and needs the
 * element's bounding box and style to be set already. For a gradient, the missing fields are first
 * taken from the elements it refers to, then its geometry is worked out, and SetGradient puts the
 * shader on the paint and returns the gradient for the editable model. Where nothing can be
 * painted, hasFill or hasStroke is cleared, and the drawing code reads those flags afterwards.
 * Fields taken over and stops once read are kept, so the same gradient costs less the next time.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

// Colours and gradients of fills and strokes. Patterns have their own file.
public sealed partial class SVGRenderer
{
    /// <summary>
    /// Multiplies the alpha in the top byte of the colour by the opacity. 0x80FF0000 at 0.5 has
    /// alpha 128 and comes out with 64; the clamp keeps opacities outside 0 to 1 from wrapping
    /// round in the byte.
    /// </summary>
    private static SKColor colourWithOpacity(uint colour, float opacity)
    {
        int alpha = (int)Math.Round((colour >> 24) * (double)opacity);
        return new SKColor(colour).WithAlpha((byte)Math.Clamp(alpha, 0, 255));
    }

    /// <summary>An opacity as alpha. The parser's function of this name takes values of 0 to 255 instead.</summary>
    private static byte clamp255(float value) => (byte)Math.Clamp((int)(value * 256), 0, 255);

    /// <summary>References leave the colour as it is.</summary>
    private static void setPaintColour(RendererState state, bool isFill, SvgPaint? paint)
    {
        // Anything that is neither currentColor nor a plain colour becomes null here and leaves
        // the paint untouched.
        Colour? colour = paint is CurrentColor ? state.style.color : paint as Colour;
        if (colour == null) return;
        SKPaint target = isFill ? state.fillPaint : state.strokePaint;
        // A shader left on the paint would win over the colour.
        target.Shader = null;
        target.Color = colourWithOpacity(colour.colour, isFill ? state.style.fillOpacity : state.style.strokeOpacity);
    }

    /// <summary>
    /// A side is null when its paint is a plain colour, a pattern, an unresolved reference or a
    /// gradient that came down to a single colour or to nothing.
    /// </summary>
    private readonly record struct PaintGradients(SvgGradient? Fill, SvgGradient? Stroke);

    /// <summary>Prepares the paints for an element. Returns their gradients for the editable model.</summary>
    private PaintGradients checkForGradientsAndPatterns(SvgElement element) => new(
        state.style.fill is PaintReference fill ? decodePaintReference(true, element.boundingBox, fill) : null,
        state.style.stroke is PaintReference stroke ? decodePaintReference(false, element.boundingBox, stroke) : null);

    /// <summary>
    /// Returns a gradient only if a shader was set up. The other cases change the paint, the flags
    /// or nothing, and return null.
    /// </summary>
    private SvgGradient? decodePaintReference(bool isFill, Box? box, PaintReference reference)
    {
        switch (document.resolveIRI(reference.href))
        {
            case SVGBase.SvgLinearGradient linear: return makeLinearGradient(isFill, box, linear);
            case SVGBase.SvgRadialGradient radial: return makeRadialGradient(isFill, box, radial);
            case SolidColor solid: setSolidColor(isFill, solid); return null;
            case Pattern: return null; // it is drawn by fillWithPattern
            default:
                SvgLog.Error($"{(isFill ? "Fill" : "Stroke")} reference '{reference.href}' not found");
                if (reference.fallback != null) setPaintColour(state, isFill, reference.fallback);
                // setPaintColour doesn't touch the flags, so whether anything is drawn has to be
                // settled here, by the fallback alone.
                SetPainted(isFill, IsPainted(reference.fallback));
                return null;
        }
    }

    private void SetPainted(bool isFill, bool isPainted)
    {
        if (isFill) state.hasFill = isPainted;
        else state.hasStroke = isPainted;
    }

    private SvgGradient? makeLinearGradient(bool isFill, Box? box, SVGBase.SvgLinearGradient gradient)
    {
        // Has to come first: the coordinates below and the stops in SetGradient may be borrowed
        // from another gradient.
        fillInChainedGradientFields(gradient);
        Vector2 start, end;
        // Units that are not given are null and so count as units of the bounding box.
        if (gradient.gradientUnitsAreUser == true)
        {
            start = new(gradient.x1?.floatValueX(this) ?? 0, gradient.y1?.floatValueY(this) ?? 0);
            // Without x2 the gradient runs across the whole viewport, or to 1 if there is none.
            end = new(gradient.x2?.floatValueX(this) ?? getCurrentViewPortInUserUnits()?.width ?? 1, gradient.y2?.floatValueY(this) ?? 0);
        }
        else
        {
            // Lengths are resolved against 1, which gives fractions of the box. SetGradient's
            // matrix stretches them to its real size.
            start = new(gradient.x1?.floatValue(this, 1) ?? 0, gradient.y1?.floatValue(this, 1) ?? 0);
            end = new(gradient.x2?.floatValue(this, 1) ?? 1, gradient.y2?.floatValue(this, 1) ?? 0);
        }
        // With equal ends there is no direction to blend along, so SetGradient paints one colour
        // instead.
        return SetGradient(isFill, box, gradient, start == end,
            (first, second, matrix) => new SimpleSvg.SvgLinearGradient(first, second, start, end, matrix));
    }

    // Focal points are not used: the gradient is always centred.
    private SvgGradient? makeRadialGradient(bool isFill, Box? box, SVGBase.SvgRadialGradient gradient)
    {
        fillInChainedGradientFields(gradient);
        Vector2 centre;
        float radius;
        if (gradient.gradientUnitsAreUser == true)
        {
            // In user units, a missing centre or radius is still 50 percent, now of the viewport
            // and not of the box.
            centre = new((gradient.cx ?? Half).floatValueX(this), (gradient.cy ?? Half).floatValueY(this));
            radius = (gradient.r ?? Half).floatValue(this);
        }
        else
        {
            centre = new((gradient.cx ?? Half).floatValue(this, 1), (gradient.cy ?? Half).floatValue(this, 1));
            radius = (gradient.r ?? Half).floatValue(this, 1);
        }
        return SetGradient(isFill, box, gradient, radius == 0,
            (first, second, matrix) => new SimpleSvg.SvgRadialGradient(first, second, centre, radius, matrix));
    }

    /// <summary>
    /// Stands in for each of cx, cy and r that is missing after the chain has been followed.
    /// </summary>
    private static readonly Length Half = new(50, Unit.percent);

    /// <summary>
    /// Finishes both kinds of gradient. The callers work out the geometry and pass it inside make,
    /// which is only called once the stops are known to allow a real gradient.
    /// </summary>
    private SvgGradient? SetGradient(bool isFill, Box? box, GradientElement element, bool hasNoExtent,
        Func<uint, uint, SvgMatrix, SvgGradient> make)
    {
        SvgGradient.Stop[] stops = ReadStops(element);
        if (stops.Length == 0)
        {
            SetPainted(isFill, false);
            return null;
        }
        SKPaint paint = isFill ? state.fillPaint : state.strokePaint;
        // A single stop, or a gradient without extent, is a plain colour: that of the last stop.
        // The old shader has to go, or it would hide the colour.
        if (hasNoExtent || stops.Length == 1)
        {
            paint.Shader = null;
            paint.Color = PackedColour.Unpack(stops[^1].color);
            return null;
        }

        SKMatrix matrix = SKMatrix.Identity;
        // Maps the unit square onto the box. With a box at 10, 20 that is 100 wide and 50 high,
        // the point 0.5, 0.5 lands on 60, 45.
        if (element.gradientUnitsAreUser != true && box != null)
            matrix = new SKMatrix(box.width, 0, box.minX, 0, box.height, box.minY, 0, 0, 1);
        // PreConcat makes the gradient's own transform act first, while coordinates are still
        // fractions of the box.
        if (element.gradientTransform is { } transform) matrix = matrix.PreConcat(transform);

        SvgGradient gradient = make(stops[0].color, stops[1].color, matrix);
        // The two colours passed to make suffice for two stops at exactly 0 and 1. Three stops, or
        // two at 0.2 and 1, need the full list.
        if (stops is not [{ offset: 0 }, { offset: 1 }]) gradient.stops = stops;
        gradient.spread = element.spreadMethod switch
        {
            GradientSpread.reflect => SKShaderTileMode.Mirror,
            GradientSpread.repeat => SKShaderTileMode.Repeat,
            _ => SKShaderTileMode.Clamp,
        };
        using SKShader? shader = gradient.GetGraphicsShader();
        SetPainted(isFill, shader != null); // a shape without width or height has no room for the gradient
        // The paint holds its own reference to the native shader, so disposing the wrapper at the
        // end of this method doesn't take it away.
        paint.Shader = shader;
        // With a shader, only the alpha of the paint's colour counts. It fades the whole gradient,
        // on top of the opacity each stop already has in its colour.
        paint.Color = paint.Color.WithAlpha(clamp255(isFill ? state.style.fillOpacity : state.style.strokeOpacity));
        return gradient;
    }

    // More stops than this cannot be told apart.
    private const int MaxStops = 256;

    /// <summary>
    /// Stops by gradient, kept for as long as the renderer lives. Style changes made to a gradient
    /// after its first use don't show.
    /// </summary>
    private readonly Dictionary<GradientElement, SvgGradient.Stop[]> _stops = [];

    /// <summary>
    /// Expects fillInChainedGradientFields to have run, since the result is kept and borrowed stops
    /// would otherwise be missing for good.
    /// </summary>
    private SvgGradient.Stop[] ReadStops(GradientElement gradient)
    {
        if (_stops.TryGetValue(gradient, out SvgGradient.Stop[]? known)) return known;
        PushState();
        // Stops inherit from the place where the gradient stands in the document, not from the
        // shape that is being painted.
        Replace(findInheritFromAncestorState(gradient));
        var stops = new List<SvgGradient.Stop>();
        float offset = 0;
        foreach (Stop stop in gradient.children.OfType<Stop>().Take(MaxStops))
        {
            // Each stop starts from the gradient's state again, so that its style doesn't leak
            // into the next one.
            PushState();
            updateStyleForElement(state, stop);
            Colour colour = (state.style.stopColor is CurrentColor ? state.style.color : state.style.stopColor as Colour) ?? Colour.BLACK;
            // Offsets of 0.2, 0.6 and 0.4 become 0.2, 0.6 and 0.6.
            offset = Math.Max(offset, stop.offset); // offsets never go back
            stops.Add(new(offset, PackedColour.Pack(colourWithOpacity(colour.colour, state.style.stopOpacity))));
            PopState();
        }
        PopState();
        return _stops[gradient] = [.. stops];
    }

    private void setSolidColor(bool isFill, SolidColor element)
    {
        if (element.baseStyle is not { } given) return;
        Style style = state.style;
        // Only what the element itself specifies replaces the values of the shape; the rest stays
        // as it was.
        bool hasColour = Has(given, Style.SPECIFIED_SOLID_COLOR), hasOpacity = Has(given, Style.SPECIFIED_SOLID_OPACITY);
        if (hasColour)
        {
            if (isFill) style.fill = given.solidColor;
            else style.stroke = given.solidColor;
            SetPainted(isFill, given.solidColor != null);
        }
        if (hasOpacity)
        {
            if (isFill) style.fillOpacity = given.solidOpacity;
            else style.strokeOpacity = given.solidOpacity;
        }
        // Comes last because it combines the new colour with the opacity found in the state.
        if (hasColour || hasOpacity) setPaintColour(state, isFill, isFill ? style.fill : style.stroke);
    }

    /// <summary>Takes what a gradient lacks from those it refers to, and keeps it for later drawings.</summary>
    private void fillInChainedGradientFields(GradientElement gradient)
    {
        // The nearest element comes first and each field is only filled while it is null. If a
        // lacks x1, b has 0.2 and c has 0.7, a gets 0.2. Running this again changes nothing that
        // is already set.
        foreach (GradientElement other in ChainOf(gradient, "Gradient", link => link.href))
        {
            gradient.gradientUnitsAreUser ??= other.gradientUnitsAreUser;
            gradient.gradientTransform ??= other.gradientTransform;
            gradient.spreadMethod ??= other.spreadMethod;
            // Children are taken as a whole and not mixed: one child of its own keeps out those of
            // the others.
            if (gradient.children.Count == 0) gradient.children = other.children;
            // A linear gradient may refer to a radial one and the other way round. They then share
            // units, transform, spread and stops, but no coordinates.
            if (gradient is SVGBase.SvgLinearGradient line && other is SVGBase.SvgLinearGradient otherLine)
            {
                line.x1 ??= otherLine.x1;
                line.y1 ??= otherLine.y1;
                line.x2 ??= otherLine.x2;
                line.y2 ??= otherLine.y2;
            }
            if (gradient is SVGBase.SvgRadialGradient circle && other is SVGBase.SvgRadialGradient otherCircle)
            {
                circle.cx ??= otherCircle.cx;
                circle.cy ??= otherCircle.cy;
                circle.r ??= otherCircle.r;
                circle.fx ??= otherCircle.fx;
                circle.fy ??= otherCircle.fy;
            }
        }
    }

    /// <summary>The elements that one refers to, nearest first, up to a reference that is broken or leads back.</summary>
    private IEnumerable<T> ChainOf<T>(T first, string kind, Func<T, string?> hrefOf) where T : SvgObject
    {
        // Holding the first element from the start also catches one that refers to itself. For a
        // chain from a to b and back to a, b is returned and then the loop ends.
        var seen = new HashSet<T> { first };
        string lowerKind = kind.ToLowerInvariant();
        string? href = hrefOf(first);
        while (!string.IsNullOrEmpty(href))
        {
            SvgObject? found = document.resolveIRI(href);
            if (found == null)
            {
                SvgLog.Warning($"{kind} reference '{href}' not found");
                yield break;
            }
            if (found is not T other)
            {
                SvgLog.Error($"{kind} href attributes must point to other {lowerKind} elements");
                yield break;
            }
            if (!seen.Add(other))
            {
                SvgLog.Error($"Circular reference in {lowerKind} href attribute '{href}'");
                yield break;
            }

            // The iterator is lazy: the next reference is looked up, and a broken one logged, only
            // after the caller has dealt with this element.
            yield return other;
            href = hrefOf(other);
        }
    }
}
