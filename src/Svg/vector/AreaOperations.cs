using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>
/// Joins and cuts areas. Where edges almost coincide, the graphics library now and then gives up, or drops a piece without
/// saying so. So each result is held against a small picture of what it should be, and tried again a hair aside.
/// </summary>
public static class AreaOperations
{
    private const int CheckSide = 192;

    private static readonly SKPoint[] Nudges = [new(0, 0), new(0.013f, 0.007f), new(-0.031f, 0.043f), new(0.083f, -0.059f)];

    /// <summary>An even-odd path, or null when it can't be worked out. The caller disposes it.</summary>
    public static SKPath? Combine(SKPath own, SKPath operand, SKPathOp operation)
    {
        SKRect area = own.IsEmpty ? operand.Bounds : SKRect.Union(own.Bounds, operand.Bounds);
        byte[] first = Cover(own, area), second = Cover(operand, area);
        foreach (SKPoint nudge in Nudges)
        {
            using var moved = new SKPath(operand);
            moved.Transform(SKMatrix.CreateTranslation(nudge.X, nudge.Y));
            if (own.Op(moved, operation) is not { } result) continue;
            result.FillType = SKPathFillType.EvenOdd;
            if (Agrees(Cover(result, area), first, second, operation)) return result;
            result.Dispose();
        }

        return null;
    }

    /// <summary>The same area with an outline that does not cross itself.</summary>
    public static SKPath? Simplify(SKPath path)
    {
        using var nothing = new SKPath();
        return Combine(nothing, path, SKPathOp.Union);
    }

    // Only pixels that lie wholly inside or outside both areas tell what the result must be.
    private static bool Agrees(byte[] result, byte[] first, byte[] second, SKPathOp operation)
    {
        const int tolerated = 2;
        int wrong = 0;
        for (int i = 0; i < result.Length; i++)
        {
            if (first[i] is not (0 or 255) || second[i] is not (0 or 255)) continue;
            bool isInFirst = first[i] != 0, isInSecond = second[i] != 0;
            bool isInside = operation switch
            {
                SKPathOp.Union => isInFirst || isInSecond,
                SKPathOp.Intersect => isInFirst && isInSecond,
                SKPathOp.Difference => isInFirst && !isInSecond,
                _ => isInFirst != isInSecond,
            };
            if (isInside ? result[i] < 64 : result[i] > 192) wrong++;
        }

        return wrong <= tolerated;
    }

    private static byte[] Cover(SKPath path, SKRect area)
    {
        using var picture = new SKBitmap(CheckSide, CheckSide, SKColorType.Alpha8, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear();
        canvas.Scale(CheckSide / Math.Max(area.Width, 1), CheckSide / Math.Max(area.Height, 1));
        canvas.Translate(-area.Left, -area.Top);
        canvas.DrawPath(path, paint);
        return picture.Bytes;
    }
}
