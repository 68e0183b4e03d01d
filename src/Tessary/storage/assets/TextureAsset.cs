using Engine;
using SkiaSharp;

namespace Tessary.VM;

/// <summary>A picture for a costume or an icon, with what only vector pictures have.</summary>
internal sealed class TextureAsset : IDisposable
{
    public TextureAsset(Texture? texture) => this.texture = texture;

    public TextureAsset(Texture? texture, SKRect viewBox) : this(texture)
    {
        isSvg = true;
        svgViewBox = viewBox;
    }

    public Texture? texture { get; private set; }
    public bool isSvg { get; }
    public SKRect svgViewBox { get; }

    public void Dispose()
    {
        texture?.Dispose();
        texture = null;
    }
}
