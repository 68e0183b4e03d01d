using System.Numerics;
using SkiaSharp;

namespace Tessary.ZedavuzPaint;

// Fills compare colours exactly and don't pass between pixels that touch only at a corner.
internal sealed partial class BitmapPaper
{
    public static bool MatchColor(uint col1, uint col2) => col1 == col2;

    /// <summary>With <paramref name="isOpLayer"/>, pixels that are marked on the preview sheet count as done.</summary>
    public bool MatchColor(int x, int y, uint color, bool isOpLayer) =>
        IsOnPaper(x, y) && _final.Pixels[x + y * PaperWidth] == color && (!isOpLayer || _opLayer.Pixels[x + y * PaperWidth] == 0);

    /// <summary>Fills the area of one colour around a position.</summary>
    public void FloodFill(Vector2 pos, Gradient gradient) => Pour(pos, gradient, FloodFill);

    /// <summary>Fills every pixel that has the colour of the one at a position.</summary>
    public void FloodFillAll(Vector2 pos, Gradient gradient) => Pour(pos, gradient, FloodFillAll);

    /// <summary>False when there was nothing to fill. Not shown yet.</summary>
    public bool FloodFill(Vector2 pos, uint color, bool isOpLayer)
    {
        if (FindColorToReplace(pos, color, isOpLayer) is not { } old) return false;
        var (x, y) = ToPixel(pos);
        var stack = new Stack<SKPointI>([new(x, y)]);
        while (stack.TryPop(out SKPointI point)) FloodFillInternal(point, old, color, stack, isOpLayer);
        return true;
    }

    /// <inheritdoc cref="FloodFill(Vector2, uint, bool)"/>
    public bool FloodFillAll(Vector2 pos, uint color, bool isOpLayer)
    {
        if (FindColorToReplace(pos, color, isOpLayer) is not { } old) return false;
        uint[] pixels = _final.Pixels;
        for (int i = 0; i < pixels.Length; i++)
        {
            if (pixels[i] == old) SetRun(i, 1, color, isOpLayer);
        }

        return true;
    }

    /// <summary>Fills the run of matching pixels through a point, and notes where runs begin beside it.</summary>
    public void FloodFillInternal(SKPointI point, uint matchColor, uint color, Stack<SKPointI> stack, bool isOpLayer)
    {
        // Along a row, which lies together in memory; a column takes several times as long.
        if (!MatchColor(point.X, point.Y, matchColor, isOpLayer)) return;
        ReadOnlySpan<uint> row = _final.Row(point.Y, Whole);
        int start = row[..point.X].LastIndexOfAnyExcept(matchColor) + 1;
        int length = LengthOfRun(row[start..], matchColor);
        SetRun(start + point.Y * PaperWidth, length, color, isOpLayer);

        if (point.Y > 0) PushRuns(point.Y - 1);
        if (point.Y < PaperHeight - 1) PushRuns(point.Y + 1);

        // A run is filled or marked as a whole, so its first pixel tells whether it is done.
        void PushRuns(int y)
        {
            ReadOnlySpan<uint> beside = _final.Row(y, Whole)[..(start + length)];
            for (int x = start; beside[x..].IndexOf(matchColor) is >= 0 and int skipped;)
            {
                x += skipped;
                if (MatchColor(x, y, matchColor, isOpLayer)) stack.Push(new(x, y));
                x += LengthOfRun(beside[x..], matchColor);
            }
        }
    }

    public bool IsRowBlank(uint[] imageData, int y) =>
        !IsOnPaper(0, y) || Array.TrueForAll(imageData[(y * PaperWidth)..((y + 1) * PaperWidth)], Color32Utils.IsClear);

    /// <summary>From row <paramref name="top"/> up to, but without, row <paramref name="bottom"/>.</summary>
    public bool IsColumnBlank(uint[] imageData, int x, int top, int bottom)
    {
        for (int y = top; y < bottom; y++)
        {
            if (IsOnPaper(x, y) && !Color32Utils.IsClear(imageData[x + y * PaperWidth])) return false;
        }

        return true;
    }

    /// <summary>The columns and rows in which a sheet of the paper's size shows something; of size 0 when it is blank.</summary>
    public SKRectI GetHitBounds(uint[] imageData)
    {
        // Clear pixels of the paper's own sheets are zero, which leaves nothing more to trim.
        SKRectI box = new PixelBlock(Whole, imageData).FindContent();
        while (box.Height > 0 && IsRowBlank(imageData, box.Top)) box.Top++;
        while (box.Height > 0 && IsRowBlank(imageData, box.Bottom - 1)) box.Bottom--;
        if (box.Height == 0) return SKRectI.Create(PaperWidth, PaperHeight, 0, 0);
        while (IsColumnBlank(imageData, box.Left, box.Top, box.Bottom)) box.Left++;
        while (IsColumnBlank(imageData, box.Right - 1, box.Top, box.Bottom)) box.Right--;
        return box;
    }

    private static int LengthOfRun(ReadOnlySpan<uint> pixels, uint color) =>
        pixels.IndexOfAnyExcept(color) is >= 0 and int end ? end : pixels.Length;

    private uint? FindColorToReplace(Vector2 pos, uint color, bool isOpLayer)
    {
        var (x, y) = ToPixel(pos);
        if (!IsOnPaper(x, y)) return null;
        uint old = _final.Pixels[x + y * PaperWidth];
        bool changesNothing = Color32Utils.Normalize(color) == (isOpLayer ? ClearColor : old);
        return changesNothing ? null : old;
    }

    private void Pour(Vector2 pos, Gradient gradient, Func<Vector2, uint, bool, bool> fill)
    {
        if (gradient.type == GradientType.Solid)
        {
            if (fill(pos, gradient.color1, false)) Show(isOpLayer: false);
            return;
        }

        // A gradient spans the whole area, so that is marked out on the preview sheet first.
        ClearOpLayer(false);
        if (!fill(pos, Color32Utils.White, true)) return;
        PaintMarkedPixels(gradient, ToPixel(pos));
        ClearOpLayer(false);
        Show(isOpLayer: false);
    }

    private void PaintMarkedPixels(Gradient gradient, (int X, int Y) click)
    {
        SKRectI box = GetHitBounds(_opLayer.Pixels);
        var (start, end) = gradient.Ends;
        float radius = Math.Max(box.Width, box.Height) * 0.5f;
        for (int y = box.Top; y < box.Bottom; y++)
        {
            for (int x = box.Left; x < box.Right; x++)
            {
                if (_opLayer.Pixels[x + y * PaperWidth] == 0) continue;
                float part = gradient.type switch
                {
                    GradientType.Horizontal => (float)(x - box.Left) / box.Width,
                    GradientType.Vertical => (float)(box.Bottom - 1 - y) / box.Height,
                    _ => new Vector2(x - click.X, y - click.Y).Length() / radius,
                };
                SetRun(x + y * PaperWidth, 1, Color32Utils.Lerp(start, end, part), isOpLayer: false);
            }
        }
    }
}
