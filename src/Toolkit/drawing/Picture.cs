using SkiaSharp;

namespace Toolkit;

/// <summary>What an element can show as its background. Derive from it to show something that changes by itself.</summary>
public abstract class Picture
{
    /// <summary>Own size in layout units.</summary>
    public abstract float width { get; }

    public abstract float height { get; }

    /// <summary>Draws the part <paramref name="source"/> of the picture into <paramref name="target"/>.</summary>
    /// <param name="paint">Carries tint and opacity.</param>
    public abstract void Draw(SKCanvas canvas, in Rect source, in Rect target, SKPaint paint);
}
