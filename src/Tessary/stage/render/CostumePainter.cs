using SkiaSharp;

namespace Tessary.VM;

/// <summary>Draws costumes as they look on the stage: placed, mirrored and with their effects.</summary>
internal sealed class CostumePainter : IDisposable
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    private static readonly SKSamplingOptions SmallerOnCard = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    // The processor takes five times as long to blend two sizes of a picture (PaintBenchmark).
    private static readonly SKSamplingOptions SmallerInMemory = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    private readonly SKPaint _paint = new() { IsAntialias = true };
    private readonly CostumeLookCache _kept = new();

    /// <param name="canvas">In stage units, y up.</param>
    /// <param name="withGhost">False draws also what the ghost effect hides.</param>
    /// <param name="isLasting">What is drawn stays, as a stamp does.</param>
    public void Draw(SKCanvas canvas, RenderedTarget target, bool withGhost = true, bool isLasting = false)
    {
        if (target.costumeObject is not { } quad) return;
        var drawable = target.drawable;
        float alpha = withGhost ? drawable.getUniforms().effectInfos.u_ghost : 1;
        if (alpha == 0) return;
        // Fading alone needs no shader.
        int effects = drawable.enabledEffects & ~EffectsInfos._ghostMask;
        _paint.ColorF = new SKColorF(0, 0, 0, alpha);

        var surface = canvas.TotalMatrix;
        var place = surface.PreConcat(target.PlacementMatrix);
        // In memory, finished pictures are copied to whole pixels.
        // Only a backdrop has to keep its exact place, to end where the stage does.
        var middle = new SKPoint(place.TransX, place.TransY);
        var phase = target.isStage ? new SKPoint(middle.X - MathF.Floor(middle.X), middle.Y - MathF.Floor(middle.Y)) : default;
        var look = new CostumeLook(quad, place.ScaleX, -place.SkewX, place.SkewY, -place.ScaleY, phase, effects,
            effects == 0 ? default : drawable.getUniforms().effectInfos with { u_ghost = 1 });
        canvas.Save();
        if (canvas.Context is not null) DrawOnCard(canvas, look, middle, drawable);
        else if (!DrawInMemory(canvas, look, MathF.Round(middle.X - phase.X), MathF.Round(middle.Y - phase.Y), isLasting))
            target.context.targetManager.OnLookChanged(); // else a stage that comes to rest now would stay blurred
        canvas.Restore();
    }

    /// <summary>Disposes all finished pictures. Those still needed are made anew.</summary>
    public void Forget() => _kept.Clear();

    /// <summary>Frees what was made to draw a costume that is gone. Its texture stays usable: copies and the storage share it.</summary>
    public void Forget(CostumeQuad? quad)
    {
        if (quad is null) return;
        _kept.Remove(quad);
        quad.Texture.ReleaseImages();
    }

    public void Dispose()
    {
        _kept.Clear();
        _paint.Dispose();
    }

    /// <summary>The graphics card takes the formulas of the effects themselves.</summary>
    private void DrawOnCard(SKCanvas canvas, in CostumeLook look, SKPoint middle, Drawable drawable)
    {
        canvas.SetMatrix(look.ToSurface(middle.X, middle.Y));
        var image = look.Texture.ImageAt(look.Detail);
        if (look.Effects == 0)
        {
            canvas.DrawImage(image, look.Box, SamplingFor(canvas, image, look), _paint);
            return;
        }
        if (drawable.effectShader is not { } kept || kept.Look != look || kept.Image != image)
        {
            drawable.effectShader?.Shader.Dispose();
            var box = look.Box;
            var place = SKMatrix.CreateScaleTranslation(box.Width / image.Width, box.Height / image.Height, box.Left, box.Top);
            // Where an effect tears the picture apart, cards would show a line of its smallest size.
            var sampling = (look.Effects & EffectsInfos.ShapeMasks) != 0 ? Smooth : SamplingFor(canvas, image, look);
            drawable.effectShader = kept = (look, image, EffectShader.Create(image, box.Size, look.Effects, look.Values, sampling, place));
        }
        _paint.Shader = kept.Shader;
        canvas.DrawRect(look.Box, _paint);
        _paint.Shader = null;
    }

    /// <summary>
    /// The processor copies a finished picture to whole pixels forty times as fast as it turns and scales one,
    /// so looks that last are kept.
    /// </summary>
    /// <returns>False when it will be sharper the next time.</returns>
    private bool DrawInMemory(SKCanvas canvas, in CostumeLook look, float x, float y, bool isLasting)
    {
        if (_kept.Find(look, canvas.DeviceClipBounds.Size, out bool wasSeen) is { } picture)
        {
            canvas.ResetMatrix();
            canvas.DrawImage(picture.Image, x + picture.Offset.X, y + picture.Offset.Y,
                new SKSamplingOptions(SKFilterMode.Nearest), _paint);
            return true;
        }
        canvas.SetMatrix(look.ToSurface(x + look.Phase.X, y + look.Phase.Y));
        // An effect that changes in every frame is worked out on the small picture; a stamp stays, so it has to be sharp.
        bool isSharp = look.Effects == 0 || isLasting || wasSeen;
        DrawDirectly(canvas, look, isSharp ? look.Texture.ImageAt(look.Detail) : look.Texture.Image, _paint);
        return isSharp || look.Detail <= 1;
    }

    /// <param name="canvas">Already placed.</param>
    internal static void DrawDirectly(SKCanvas canvas, in CostumeLook look, SKImage image, SKPaint? paint)
    {
        if (look.Effects == 0)
        {
            canvas.DrawImage(image, look.Box, SamplingFor(canvas, image, look), paint);
            return;
        }
        var seen = SKRectI.Ceiling(SKRect.Intersect(canvas.TotalMatrix.MapRect(look.Box), canvas.DeviceClipBounds), outwards: true);
        if (seen.Width <= 0 || seen.Height <= 0) return;

        // The costume may have far more pixels than can be seen of it, or far fewer.
        if ((long)seen.Width * seen.Height > (long)image.Width * image.Height)
        {
            using var whole = EffectPicture.Render(image, look);
            canvas.DrawImage(whole, look.Box, SamplingFor(canvas, whole, look), paint);
            return;
        }
        bool reshapes = (look.Effects & EffectsInfos.ShapeMasks) != 0;
        using var part = reshapes ? ReshapedPart(canvas, look, image, seen) : RecolouredPart(canvas, look, image, seen);
        if (reshapes) canvas.ClipRect(look.Box, antialias: true);
        canvas.ResetMatrix();
        canvas.DrawImage(part, seen.Left, seen.Top, new SKSamplingOptions(SKFilterMode.Nearest), paint);
    }

    /// <summary>The costume is placed first, then its colours are changed.</summary>
    private static SKImage RecolouredPart(SKCanvas canvas, in CostumeLook look, SKImage image, SKRectI seen)
    {
        using var surface = SKSurface.Create(new SKImageInfo(seen.Width, seen.Height));
        using var smooth = new SKPaint { IsAntialias = true };
        surface.Canvas.SetMatrix(canvas.TotalMatrix.PostConcat(SKMatrix.CreateTranslation(-seen.Left, -seen.Top)));
        surface.Canvas.DrawImage(image, look.Box, SamplingFor(surface.Canvas, image, look), smooth);
        using var plain = surface.Snapshot();
        return EffectPicture.Render(plain, look);
    }

    private static SKImage ReshapedPart(SKCanvas canvas, in CostumeLook look, SKImage image, SKRectI seen)
    {
        var box = look.Box;
        var toCostume = SKMatrix.CreateScale(1 / box.Width, 1 / box.Height)
            .PreConcat(SKMatrix.CreateTranslation(-box.Left, -box.Top))
            .PreConcat(canvas.TotalMatrix.Invert())
            .PreConcat(SKMatrix.CreateTranslation(seen.Left, seen.Top));
        return EffectPicture.Render(ReducedFor(look) ?? image, look, seen.Size, toCostume);
    }

    /// <summary>A costume that is shown much smaller would flicker. Null when the picture itself is small enough.</summary>
    private static SKImage? ReducedFor(in CostumeLook look)
    {
        float detail = look.Detail;
        if ((look.Effects & EffectsInfos._fisheyeMask) != 0) detail *= 2; // its middle is enlarged
        int halvings = (int)MathF.Round(-MathF.Log2(detail));
        return halvings > 0 ? look.Texture.HalvedImage(Math.Min(halvings, 30)) : null;
    }

    private static SKSamplingOptions SamplingFor(SKCanvas canvas, SKImage image, in CostumeLook look)
    {
        if (look.Detail * look.Texture.Width >= image.Width * 0.9f) return Smooth;
        return canvas.Context is null ? SmallerInMemory : SmallerOnCard;
    }
}
