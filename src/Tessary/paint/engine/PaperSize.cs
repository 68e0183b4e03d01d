using System.Numerics;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>The canvas counts in paper pixels from its top left: two for each unit of the stage.</summary>
internal static class PaperSize
{
    public const int Width = 960, Height = 720;
    public const int PixelsPerUnit = 2;

    /// <summary>Where the costume's rotation centre lies.</summary>
    public static Vector2 Center => new(Width / 2, Height / 2);

    public static Rect Whole => new(0, 0, Width, Height);
}
