using SkiaSharp;

namespace Engine;

/// <summary>What a real window draws on.</summary>
internal abstract class WindowSurface : IDisposable
{
    public virtual GRContext? Graphics => null;

    public abstract SKCanvas? BeginDraw(int width, int height);

    public abstract void Present();

    public abstract void Dispose();
}
