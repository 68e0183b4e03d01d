using Engine;
using SkiaSharp;

namespace Tessary.VM;

/// <summary>Turns vector drawings into costume pictures.</summary>
internal static class SpriteTranslater
{
    /// <summary>Null while the drawing shows nothing or can't be read. The box tells where it lies in its own coordinates.</summary>
    public static Task<(Texture? texture, SKRect viewBox)> GetTexture(string svgXml, string name, CancellationToken cancellation) =>
        Task.FromResult<(Texture?, SKRect)>((null, default));
}
