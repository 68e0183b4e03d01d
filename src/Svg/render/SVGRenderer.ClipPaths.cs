/*
 * Turns a clip path of the drawing into one outline and clips the canvas to it. The children
 * become outlines in the clip path's own coordinates, are united, cut by the clip path's own clip,
 * and only then moved to where the clipped element lies. References lead back into the same
 * methods, so the shared limits stop cycles and deep nesting; a successful TryFollow or TryEnter
 * needs its matching end call. Where the region is given in fractions of a container's box, the
 * container has to be measured first.
 */
using SkiaSharp;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

public sealed partial class SVGRenderer
{
    /// <summary>
    /// Set only while a container is drawn for its box alone. Clips are skipped then and no second
    /// measuring starts inside, which would double the drawing again at each level.
    /// </summary>
    private bool _isMeasuring;

    private void checkForClipPath(SvgElement element) => checkForClipPath(element, element.boundingBox);

    private void checkForClipPath(SvgElement element, Box? box)
    {
        if (state.style.clipPath == null || _isMeasuring) return;
        using SKPath? path = calculateClipPath(box);
        if (path == null) return;
        canvas.ClipPath(path, antialias: true);
        NoteClip(path);
    }

    /// <summary>
    /// A container's box is known once it has been drawn, but a clip path in fractions of that box is needed before.
    /// So the container is drawn once onto nothing.
    /// </summary>
    private void MeasureForClip(SvgElement container, Action draw)
    {
        if (state.style.clipPath == null || container.boundingBox != null || _isMeasuring) return;
        // In user units the region doesn't depend on the box, so the extra drawing is spared.
        if (document.resolveIRI(state.style.clipPath) is not ClipPath { clipPathUnitsAreUser: false }) return;
        SKCanvas target = canvas;
        using var nothing = new SKNoDrawCanvas(1, 1);
        SKMatrix matrix = target.TotalMatrix;
        nothing.SetMatrix(in matrix);
        canvas = nothing;
        _isMeasuring = true;
        draw();
        _isMeasuring = false;
        canvas = target;
    }

    /// <summary>The region that the current style clips to; null when it clips nothing.</summary>
    private SKPath? calculateClipPath(Box? box)
    {
        if (document.resolveIRI(state.style.clipPath) is not { } found)
        {
            SvgLog.Error($"ClipPath reference '{state.style.clipPath}' not found");
            return null;
        }
        // TryFollow fails while this clip path is already being worked out, so one that refers to
        // itself yields null there and that inner reference clips nothing.
        if (found is not ClipPath clipPath || !_limits.TryFollow(clipPath)) return null;

        PushState();
        Replace(findInheritFromAncestorState(clipPath));
        SKPath region = UniteChildren(clipPath);
        // The state now belongs to the clip path, so this is its own clip, applied while the
        // region is still in the clip path's coordinates.
        if (state.style.clipPath != null)
        {
            clipPath.boundingBox ??= calculatePathBounds(region);
            region = IntersectedWithClip(region, clipPath.boundingBox);
        }
        // The clip path's own transform acts first, then the box: with a box at 10,20 of 100 by
        // 50, the point 0.5,0.5 lands on 60,45.
        SKMatrix matrix = clipPath.transform;
        if (!clipPath.clipPathUnitsAreUser && box != null)
            matrix = new SKMatrix(box.width, 0, box.minX, 0, box.height, box.minY, 0, 0, 1).PreConcat(matrix);
        region.Transform(in matrix);
        PopState();
        _limits.EndFollow(clipPath);
        return region;
    }

    /// <summary>
    /// Without usable children the union is an empty path, not null, so everything is clipped away.
    /// </summary>
    private SKPath UniteChildren(ClipPath clipPath) =>
        PathJoining.Unite([.. clipPath.children.OfType<SvgElement>().Select(child => objectToPath(child, true)).OfType<SKPath>()]);

    private SKPath IntersectedWithClip(SKPath path, Box? box)
    {
        using SKPath? clip = calculateClipPath(box);
        return clip == null ? path : PathJoining.Intersect(path, clip);
    }

    private SKPath? objectToPath(SvgElement element, bool allowUse)
    {
        if (!_limits.TryEnter()) return null;
        PushState();
        updateStyleForElement(state, element);
        SKPath? path = display() && visible() ? OutlineOf(element, allowUse) : null;
        if (path != null && state.style.clipPath != null) path = IntersectedWithClip(path, element.boundingBox);
        PopState();
        _limits.Leave();
        return path;
    }

    private SKPath? OutlineOf(SvgElement element, bool allowUse)
    {
        SKPath? path;
        SKMatrix transform;
        switch (element)
        {
            case Use use:
                path = OutlineOfUsed(use, allowUse);
                transform = PlacementOf(use);
                break;
            case Line:
                return null; // has no inside
            case GraphicsElement shape:
                path = makePathAndBoundingBox(shape);
                transform = shape.transform;
                break;
            case Text text:
                path = makePathAndBoundingBox(text);
                transform = text.transform;
                break;
            default:
                SvgLog.Error($"Invalid {element} element found in clipPath definition");
                return null;
        }
        if (path == null) return null;
        // Taken before the transform, so the box stays in the element's own coordinates.
        element.boundingBox ??= calculatePathBounds(path);
        path.Transform(in transform);
        // What a use element refers to has already set its fill rule under its own style, which
        // must not be overwritten here.
        if (element is not Use) path.FillType = getClipRuleFromState();
        return path;
    }

    private SKPath? OutlineOfUsed(Use use, bool allowUse)
    {
        if (!allowUse)
        {
            SvgLog.Error("<use> elements inside a <clipPath> cannot reference another <use>");
            return null;
        }
        SvgObject? found = document.resolveIRI(use.href);
        if (found == null) SvgLog.Error($"Use reference '{use.href}' not found");
        return found is SvgElement element ? objectToPath(element, false) : null;
    }

    private SKPathFillType getClipRuleFromState() =>
        state.style.clipRule == Style.FillRule.EvenOdd ? SKPathFillType.EvenOdd : SKPathFillType.Winding;
}
