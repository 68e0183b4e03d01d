using System.Numerics;
using SkiaSharp;

namespace Tessary.ZedavuzPaint;

/// <summary>
/// The pixels of bitmap mode, a second sheet for previews, and the settings of the tools. Positions count from the top
/// left like the canvas; operations that take whole numbers count columns, and rows from the bottom.
/// </summary>
internal sealed partial class BitmapPaper
{
    private const int SmallestRoundBrush = 6;

    private readonly PixelBlock _final;
    private readonly PixelBlock _opLayer;
    private readonly Action<uint[]>? _updateImageCallback;
    private readonly Action<uint[]>? _updateOpImageCallback;

    /// <param name="updateImgCallback">Gets the paper's own pixels after each change.</param>
    /// <param name="mergeUndoCallback">Called when the oldest step can no longer be undone.</param>
    public BitmapPaper(
        int width, int height, Action<uint[]>? updateImgCallback, Action<uint[]>? updateOpImgCallback, Action? mergeUndoCallback)
    {
        (PaperWidth, PaperHeight) = (width, height);
        (_updateImageCallback, _updateOpImageCallback, _mergeUndoCallback) = (updateImgCallback, updateOpImgCallback, mergeUndoCallback);
        (_final, _opLayer, _composed) = (new(Whole), new(Whole), new(Whole));
        _paintFragment = new(width, height);
        ClearPaper(true);
        ClearOpLayer(true);
    }

    public int PaperWidth { get; }
    public int PaperHeight { get; }
    public uint ClearColor => Color32Utils.Clear;

    /// <summary>Of cursors, boxes and handles.</summary>
    public uint ToolColor { get; } = Color32Utils.Pack(0, 157, 236);

    public Gradient FillGradient { get; } = new();
    public uint PaintColor { get; set; } = Color32Utils.Black;

    /// <summary>"No colour" is chosen: the bitmap brush erases, vector shapes get no fill.</summary>
    public bool IsClearBrush { get; set; }

    public int BrushSize { get; set; } = 10;
    public int EraserSize { get; set; } = 40;
    public int StrokeWidth { get; set; } = 10;
    public bool IsOutline { get; set; }

    private SKRectI Whole => new(0, 0, PaperWidth, PaperHeight);

    /// <summary>Starts a blank picture with no history.</summary>
    public void ClearPaper(bool updateImage)
    {
        ClearFinalPixels();
        StartHistory(new BlankRectFragment(0, 0, PaperWidth, PaperHeight));
        if (updateImage) Show(isOpLayer: false);
    }

    public void ClearOpLayer(bool updateImage)
    {
        Array.Clear(_opLayer.Pixels);
        if (updateImage) Show(isOpLayer: true);
    }

    public void ClearFinalPixels() => Array.Clear(_final.Pixels);

    public bool IsBlank() => !_final.Pixels.AsSpan().ContainsAnyExcept(0u);

    /// <summary>Clear outside the paper.</summary>
    public SKColorF GetPixel(Vector2 pos)
    {
        var (x, y) = ToPixel(pos);
        return Color32Utils.ToFloats(IsOnPaper(x, y) ? _final.Pixels[x + y * PaperWidth] : ClearColor);
    }

    /// <summary>Replaces a pixel, whatever the colour's alpha.</summary>
    public void SetPixel(int x, int y, uint color, bool isOpLayer)
    {
        if (IsOnPaper(x, y)) SetRun(x + y * PaperWidth, 1, color, isOpLayer);
    }

    /// <summary>Whether a brush of this size covers a pixel of its square.</summary>
    public static bool CheckBrushMask(int x, int y, int size)
    {
        float radius = size * 0.5f;
        return size < SmallestRoundBrush || (x - radius) * (x - radius) + (y - radius) * (y - radius) <= radius * radius;
    }

    /// <summary>One dab of the brush, not shown yet.</summary>
    public void DrawPoint(int x, int y, int size, uint color, bool isOpLayer) => Sweep(x, y, x, y, size, color, isOpLayer);

    public void DrawPoint(Vector2 pos, int size, uint color, bool isOpLayer) => DrawLine(pos, pos, size, color, isOpLayer);

    public void DrawLine(Vector2 start, Vector2 end, int size, uint color, bool isOpLayer)
    {
        var ((x0, y0), (x1, y1)) = (ToPixel(start), ToPixel(end));
        Sweep(x0, y0, x1, y1, size, color, isOpLayer);
        Show(isOpLayer);
    }

    // Dabs along a line leave no gap in any row, so each row is written once, from the leftmost to the rightmost.
    private void Sweep(int x, int y, int endX, int endY, int size, uint color, bool isOpLayer)
    {
        if (size < 1) return;
        Span<(int Left, int Right)> brush = size <= PaperHeight ? stackalloc (int, int)[size] : new (int, int)[size];
        ShapeBrush(brush);
        Span<(int Left, int Right)> rows = stackalloc (int, int)[PaperHeight];
        rows.Fill((int.MaxValue, int.MinValue));

        int dx = Math.Abs(endX - x), dy = Math.Abs(endY - y), error = dx - dy;
        int stepX = x < endX ? 1 : -1, stepY = y < endY ? 1 : -1;
        while (true)
        {
            int lowest = y - size / 2;
            for (int row = Math.Max(lowest, 0); row < Math.Min(lowest + size, PaperHeight); row++)
            {
                var (left, right) = brush[row - lowest];
                if (left <= right) rows[row] = (Math.Min(rows[row].Left, x + left), Math.Max(rows[row].Right, x + right));
            }

            if (x == endX && y == endY) break;
            int twice = 2 * error;
            if (twice > -dy) (error, x) = (error - dy, x + stepX);
            if (twice < dx) (error, y) = (error + dx, y + stepY);
        }

        for (int row = 0; row < PaperHeight; row++)
        {
            int left = Math.Max(rows[row].Left, 0), right = Math.Min(rows[row].Right, PaperWidth - 1);
            if (left <= right) SetRun(left + row * PaperWidth, right - left + 1, color, isOpLayer);
        }
    }

    // The first and last column of each row, seen from the brush's middle.
    private static void ShapeBrush(Span<(int Left, int Right)> brush)
    {
        int size = brush.Length;
        for (int row = 0; row < size; row++)
        {
            int left = 0, right = size - 1;
            while (left < size && !CheckBrushMask(left, row, size)) left++;
            while (right >= left && !CheckBrushMask(right, row, size)) right--;
            brush[row] = (left - size / 2, right - size / 2);
        }
    }

    private void SetRun(int index, int length, uint color, bool isOpLayer)
    {
        (isOpLayer ? _opLayer : _final).Pixels.AsSpan(index, length).Fill(Color32Utils.Normalize(color));
        if (_painting && !isOpLayer) _paintFragment.Pixels.AsSpan(index, length).Fill(_paintFragment.RecordOf(color));
    }

    private void Show(bool isOpLayer)
    {
        if (isOpLayer) _updateOpImageCallback?.Invoke(_opLayer.Pixels);
        else _updateImageCallback?.Invoke(_final.Pixels);
    }

    private (int X, int Y) ToPixel(Vector2 pos) => ((int)MathF.Floor(pos.X), PaperHeight - 1 - (int)MathF.Floor(pos.Y));

    private bool IsOnPaper(int x, int y) => (uint)x < (uint)PaperWidth && (uint)y < (uint)PaperHeight;
}
