using Engine;
using SkiaSharp;

namespace Tessary.VM;

/// <summary>Everything that decides what a costume looks like on a surface, its place apart.</summary>
/// <param name="ScaleX">This and the next three turn, mirror and scale from stage units to surface pixels, y down.</param>
/// <param name="Phase">How far its middle lies from the corner of a pixel.</param>
internal readonly record struct CostumeLook(
    CostumeQuad Quad, float ScaleX, float SkewX, float SkewY, float ScaleY, SKPoint Phase, int Effects, EffectValues Values)
{
    public Texture Texture => Quad.Texture;

    /// <summary>Surface pixels for each pixel of the picture.</summary>
    public float Detail => MathF.Sqrt(Math.Abs(ScaleX * ScaleY - SkewX * SkewY)) * Quad.Width / Quad.Texture.Width;

    /// <summary>The costume around the target's position, in stage units and y down, as pictures have it.</summary>
    public SKRect Box => SKRect.Create(
        Quad.CentreX - Quad.Width / 2, -Quad.CentreY - Quad.Height / 2, Quad.Width, Quad.Height);

    public SKMatrix ToSurface(float x, float y) => new(ScaleX, SkewX, x, SkewY, ScaleY, y, 0, 0, 1);
}
