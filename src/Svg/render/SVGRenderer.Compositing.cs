using SkiaSharp;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

// Group opacity and masks: an element is drawn into a layer of its own first.
public sealed partial class SVGRenderer
{
    private const float LUMINANCE_TO_ALPHA_RED = 0.2127f, LUMINANCE_TO_ALPHA_GREEN = 0.7151f, LUMINANCE_TO_ALPHA_BLUE = 0.0722f;

    private const int LayersOfMask = 3;

    private bool requiresCompositing() =>
        state.style.opacity < 1 || state.style.mask != null || state.style.isolation == Style.Isolation.isolate;

    /// <summary>True when a layer was pushed; the caller then pops it once the element is drawn.</summary>
    private bool pushLayer(float opacityAdjustment = 1, SKRect? bounds = null)
    {
        if (opacityAdjustment == 1 && !requiresCompositing() || !_limits.TryPushLayer()) return false;
        SaveFaded(state.style.opacity * opacityAdjustment, bounds);
        PushState();
        state.groupOpacity *= state.style.opacity;
        if (state.style.mask != null && document.resolveIRI(state.style.mask) is not Mask)
        {
            SvgLog.Error($"Mask reference '{state.style.mask}' not found");
            state.style.mask = null;
        }
        return true;
    }

    /// <summary>What follows, until the canvas is restored, is faded as one picture.</summary>
    /// <param name="bounds">Null when it may lie anywhere.</param>
    private void SaveFaded(float opacity, SKRect? bounds)
    {
        using var paint = new SKPaint { Color = SKColors.Black.WithAlpha(clamp255(opacity)) };
        if (bounds is { } area) canvas.SaveLayer(area, paint);
        else canvas.SaveLayer(paint);
    }

    /// <summary>
    /// Takes the opacity into the paint, which looks the same as a layer and is much faster when only one paint is used.
    /// </summary>
    private bool TryFade(SKPaint paint)
    {
        if (state.style.opacity >= 1 || state.style.mask != null || state.style.isolation == Style.Isolation.isolate) return false;
        paint.Color = paint.Color.WithAlpha((byte)Math.Round(paint.Color.Alpha * state.style.opacity));
        return true;
    }

    private void popLayer(SvgElement element)
    {
        if (state.style.mask != null && document.resolveIRI(state.style.mask) is Mask mask && _limits.TryFollow(mask))
        {
            if (_limits.TryPushLayer(LayersOfMask))
            {
                ApplyMask(mask, element);
                _limits.PopLayer();
            }
            _limits.EndFollow(mask);
        }
        statePop();
        _limits.PopLayer();
    }

    // What lies in the layer is multiplied by the mask's luminance and by its alpha.
    private void ApplyMask(Mask mask, SvgElement element)
    {
        _recorder?.MarkUneditable();
        using var keepInside = new SKPaint { BlendMode = SKBlendMode.DstIn };
        using SKColorFilter luminanceToAlpha = SKColorFilter.CreateColorMatrix(
        [
            0, 0, 0, 0, 0,
            0, 0, 0, 0, 0,
            0, 0, 0, 0, 0,
            LUMINANCE_TO_ALPHA_RED, LUMINANCE_TO_ALPHA_GREEN, LUMINANCE_TO_ALPHA_BLUE, 0, 0,
        ]);
        using var luminance = new SKPaint { ColorFilter = luminanceToAlpha };

        canvas.SaveLayer(keepInside);
        canvas.SaveLayer(luminance);
        renderMask(mask, element);
        canvas.Restore();
        canvas.SaveLayer(keepInside);
        renderMask(mask, element);
        canvas.Restore();
        canvas.Restore();
    }

    private void renderMask(Mask mask, SvgElement element)
    {
        Box box = element.boundingBox ?? new Box(0, 0, 0, 0);
        bool hasNoSize = mask.width?.isZero() == true || mask.height?.isZero() == true;
        if (hasNoSize || !mask.maskUnitsAreUser && (box.width == 0 || box.height == 0)) return;

        statePush();
        Replace(findInheritFromAncestorState(mask));
        state.style.opacity = 1;
        bool hasLayer = pushLayer();
        canvas.Save();
        if (!mask.maskContentUnitsAreUser)
        {
            canvas.Translate(box.minX, box.minY);
            canvas.Scale(box.width, box.height);
        }
        renderChildren(mask, true, null);
        canvas.Restore();
        if (hasLayer) popLayer(element);
        statePop();
    }
}
