using System.Numerics;
using SkiaSharp;

namespace Tessary.VM;

/// <summary>Draws costumes as they look on the stage: placed, mirrored and with their effects.</summary>
internal static class CostumePainter
{
    // Smoothing needs less detail the smaller the picture is shown.
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    private static readonly SKSamplingOptions SmoothAndSmaller = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    private static readonly SKPaint _paint = new() { IsAntialias = true };

    /// <param name="canvas">In stage units, y up.</param>
    /// <param name="pixelsPerUnit">How fine the surface behind the canvas is.</param>
    /// <param name="withGhost">False draws also what the ghost effect hides.</param>
    public static void Draw(SKCanvas canvas, RenderedTarget target, float pixelsPerUnit, bool withGhost = true)
    {
        if (target.costumeObject is not { } quad) return;
        var drawable = target.drawable;
        var values = drawable.getUniforms().effectInfos;
        int effects = drawable.enabledEffects;
        float alpha = withGhost ? values.u_ghost : 1;
        if (alpha == 0) return;

        var matrix = target.GetModelMatrix();
        float sizeOnSurface = MathF.Sqrt(Math.Abs(matrix.GetDeterminant())) * pixelsPerUnit;
        var image = quad.Texture.ImageAt(sizeOnSurface * quad.Width / quad.Texture.Width);
        var sampling = sizeOnSurface * quad.Width < image.Width * 0.9f ? SmoothAndSmaller : Smooth;
        var box = new SKRect(-quad.Width / 2, -quad.Height / 2, quad.Width / 2, quad.Height / 2);

        canvas.Save();
        // Pictures have their top row first.
        canvas.Concat(ToSkia(Matrix3x2.CreateScale(1, -1) * matrix));
        // Fading alone needs no shader.
        _paint.ColorF = new SKColorF(0, 0, 0, alpha);
        effects &= ~EffectsInfos._ghostMask;
        if (effects == 0) canvas.DrawImage(image, box, sampling, _paint);
        else drawable.effectedImage.Draw(canvas, image, box, effects, values, sampling, _paint);
        canvas.Restore();
    }

    public static SKMatrix ToSkia(in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
}
