using System.Runtime.InteropServices;
using Engine;
using SkiaSharp;

namespace Tessary.ZedavuzPaint;

/// <summary>Shows one sheet of the paper.</summary>
internal sealed class BitmapLayer : IDisposable
{
    private const float BlockyFrom = 2; // screen pixels for each one of the paper

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly Texture _texture = new(PaperSize.Width, PaperSize.Height);
    private SKBitmap? _shown; // kept, because the system is slow to hand out megabytes at every step (PaintBenchmark)
    private uint[]? _newPixels;
    private SKRectI _content;

    public Texture Tex
    {
        get
        {
            TakeNewPixels();
            return _texture;
        }
    }

    /// <summary>The pixels are read when they are next shown.</summary>
    public void UpdateImage(uint[] pixels) => _newPixels = pixels;

    /// <param name="canvas">In memory, so it has drawn when this returns. Counts in paper pixels.</param>
    public void Draw(SKCanvas canvas)
    {
        TakeNewPixels();
        if (_content.IsEmpty || _shown == null) return;
        using SKImage image = SKImage.FromPixels(_shown.Info, _shown.GetPixels());
        canvas.Save();
        canvas.ClipRect(
            new SKRect(_content.Left - 1, image.Height - _content.Bottom - 1, _content.Right + 1, image.Height - _content.Top + 1));
        canvas.DrawImage(image, 0, 0, canvas.TotalMatrix.ScaleX < BlockyFrom ? Smooth : SKSamplingOptions.Default);
        canvas.Restore();
    }

    public void Dispose()
    {
        _texture.Dispose();
        _shown?.Dispose();
        _shown = null;
    }

    // Once for each frame, however many dabs it had.
    private void TakeNewPixels()
    {
        if (_newPixels is not { } pixels) return;
        _newPixels = null;
        _texture.WritePixels(MemoryMarshal.Cast<uint, Rgba>(pixels.AsSpan()));
        _content = new PixelBlock(new(0, 0, PaperSize.Width, PaperSize.Height), pixels).FindContent();
        if (!_content.IsEmpty) _texture.CopyTo(_shown ??= _texture.NewBitmap());
    }
}
