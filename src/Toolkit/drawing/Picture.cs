using SkiaSharp;

namespace Toolkit;

/// <summary>What an element can show as its background. Derive from it to show something that changes by itself.</summary>
public abstract class Picture
{
    /// <summary>Own size in layout units.</summary>
    public abstract float width { get; }

    public abstract float height { get; }

    /// <summary>Draws the part <paramref name="source"/> of the picture into <paramref name="target"/>.</summary>
    /// <param name="tint">Multiplies the picture's colours; white leaves them.</param>
    public abstract void Draw(SKCanvas canvas, in Rect source, in Rect target, SKColor tint);

    /// <summary>Draws the whole picture with corners that keep their shape.</summary>
    public void DrawSliced(SKCanvas canvas, in Slices slices, in Rect target, SKColor tint)
    {
        // Corners that find no room shrink together.
        float fit = MathF.Min(
            Fit(target.width, (slices.left + slices.right) * slices.scale),
            Fit(target.height, (slices.top + slices.bottom) * slices.scale)) * slices.scale;
        Span<float> sourceX = [0, slices.left, width - slices.right, width];
        Span<float> sourceY = [0, slices.top, height - slices.bottom, height];
        Span<float> targetX = [target.x, target.x + slices.left * fit, target.xMax - slices.right * fit, target.xMax];
        Span<float> targetY = [target.y, target.y + slices.top * fit, target.yMax - slices.bottom * fit, target.yMax];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                Rect from = Rect.FromEdges(sourceX[column], sourceY[row], sourceX[column + 1], sourceY[row + 1]);
                Rect to = Rect.FromEdges(targetX[column], targetY[row], targetX[column + 1], targetY[row + 1]);
                if (!from.isEmpty && !to.isEmpty) Draw(canvas, from, to, tint);
            }
        }
    }

    private static float Fit(float side, float wanted) => wanted <= side ? 1 : side / wanted;
}
