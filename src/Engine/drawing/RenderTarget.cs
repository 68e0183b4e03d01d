using SkiaSharp;

namespace Engine;

/// <summary>A canvas in memory whose picture can be read back. It starts transparent.</summary>
public sealed class RenderTarget : IDisposable
{
    private readonly SKSurface _surface;

    public RenderTarget(int width, int height)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        Width = width;
        Height = height;
        _surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul))
            ?? throw new OutOfMemoryException($"No memory for a picture of {width} x {height} pixels.");
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Its origin is the top left, as in a window.</summary>
    public SKCanvas Canvas => _surface.Canvas;

    /// <summary>The picture for drawing elsewhere; copied only if this target is drawn on again. The caller disposes it.</summary>
    public SKImage Snapshot() => _surface.Snapshot();

    public Texture ReadTexture()
    {
        var texture = new Texture(Width, Height);
        ReadInto(texture);
        return texture;
    }

    public void ReadInto(Texture texture)
    {
        if (texture.Width != Width || texture.Height != Height)
            throw new ArgumentException("The texture has another size.", nameof(texture));
        using var pixels = _surface.PeekPixels();
        texture.ReadFrom(pixels);
    }

    public void Dispose() => _surface.Dispose();
}
