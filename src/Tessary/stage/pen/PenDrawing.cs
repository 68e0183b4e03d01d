using SkiaSharp;

namespace Tessary.VM;

/// <summary>A copy of what the pens have drawn.</summary>
/// <param name="Exact">At one pixel a unit.</param>
/// <param name="Shown">At the window's scale; null when the window has not shown it yet.</param>
internal sealed record PenDrawing(SKBitmap Exact, SKBitmap? Shown) : IDisposable
{
    public void Dispose()
    {
        Exact.Dispose();
        Shown?.Dispose();
    }
}
