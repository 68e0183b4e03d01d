/*
 * Lets Skia draw straight into a bitmap's memory, which Present then copies to the window's SDL
 * surface. BeginDraw must come first, since it creates both bitmap and surface, and again whenever
 * the size differs.
 */
using System.Diagnostics.CodeAnalysis;
using SDL;
using SkiaSharp;

namespace Engine;

/// <summary>Draws in memory and copies the finished picture to the window.</summary>
internal sealed unsafe class BitmapSurface(SDL_Window* window) : WindowSurface
{
    private readonly SDL_Window* _window = window;
    private SKBitmap? _bitmap;
    private SKSurface? _surface;

    public override SKCanvas BeginDraw(int width, int height)
    {
        if (_surface == null || _bitmap?.Width != width || _bitmap.Height != height) Resize(width, height);
        return _surface.Canvas;
    }

    public override void Present()
    {
        if (_bitmap == null) throw new InvalidOperationException("Nothing has been drawn.");
        var target = SDL3.SDL_GetWindowSurface(_window);
        // Missing for a moment while the window changes its size.
        if (target == null) return;
        // The byte order must match the bitmap's, or red and blue would swap. The X formats ignore
        // alpha, so the copy is opaque.
        var format = _bitmap.ColorType == SKColorType.Bgra8888
            ? SDL3.SDL_PIXELFORMAT_BGRX32
            : SDL3.SDL_PIXELFORMAT_RGBX32;
        // Only wraps the bitmap's pixels without copying them; destroying it leaves the bitmap
        // intact.
        var picture = SDL3.SDL_CreateSurfaceFrom(_bitmap.Width, _bitmap.Height, format, _bitmap.GetPixels(), _bitmap.RowBytes);
        SDL3.SDL_BlitSurface(picture, null, target, null);
        SDL3.SDL_DestroySurface(picture);
        SDL3.SDL_UpdateWindowSurface(_window);
    }

    public override void Dispose()
    {
        _surface?.Dispose();
        _bitmap?.Dispose();
    }

    [MemberNotNull(nameof(_surface))]
    private void Resize(int width, int height)
    {
        // The surface goes before the bitmap because it draws into the bitmap's pixels.
        Dispose();
        var info = new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        _bitmap = new SKBitmap(info);
        _surface = SKSurface.Create(info, _bitmap.GetPixels(), _bitmap.RowBytes);
    }
}
