using SkiaSharp;

namespace Toolkit;

/// <summary>The glyphs of a laid out text at their places, ready for the canvas.</summary>
internal sealed class TextDrawing : IDisposable
{
    [ThreadStatic] private static SKTextBlobBuilder? s_builder;
    [ThreadStatic] private static SKFont? s_font;
    [ThreadStatic] private static SKPaint? s_paint;
    [ThreadStatic] private static SKPoint[]? s_points;
    [ThreadStatic] private static ushort[]? s_glyphs;
    [ThreadStatic] private static (float Radius, SKMaskFilter? Filter) s_blur;

    private readonly ShapedText _shaped;
    private readonly List<TextLine> _lines;
    private readonly IReadOnlyList<ColorSpan> _colors;
    private readonly float _lineHeight;
    private readonly float _baseline;
    private readonly SKTextBlob? _plain;
    private readonly SKTextBlob?[] _colored;

    public TextDrawing(
        ShapedText shaped, List<TextLine> lines, IReadOnlyList<ColorSpan> colors, bool isItalic, float lineHeight, float baseline)
    {
        _shaped = shaped;
        _lines = lines;
        _colors = colors;
        _lineHeight = lineHeight;
        _baseline = baseline;

        s_builder ??= new SKTextBlobBuilder();
        s_font ??= new SKFont { Subpixel = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
        s_font.Size = shaped.Size;
        s_font.SkewX = isItalic ? -0.2f : 0;
        _plain = Build(-1);
        _colored = colors.Count == 0 ? [] : new SKTextBlob?[colors.Count];
        for (int i = 0; i < _colored.Length; i++) _colored[i] = Build(i);
    }

    public void Draw(SKCanvas canvas, float x, float y, SKColor color, in TextShadow shadow)
    {
        var paint = s_paint ??= new SKPaint { IsAntialias = true };
        if (shadow.isVisible)
        {
            paint.Color = shadow.color;
            paint.MaskFilter = BlurOf(shadow.blur);
            Draw(canvas, _plain, x + shadow.x, y + shadow.y, paint);
            foreach (var blob in _colored) Draw(canvas, blob, x + shadow.x, y + shadow.y, paint);
            paint.MaskFilter = null;
        }
        paint.Color = color;
        Draw(canvas, _plain, x, y, paint);
        for (int i = 0; i < _colored.Length; i++)
        {
            paint.Color = _colors[i].Color.WithAlpha((byte)(_colors[i].Color.Alpha * color.Alpha / 255));
            Draw(canvas, _colored[i], x, y, paint);
        }
    }

    public void Dispose()
    {
        _plain?.Dispose();
        foreach (var blob in _colored) blob?.Dispose();
    }

    private static void Draw(SKCanvas canvas, SKTextBlob? blob, float x, float y, SKPaint paint)
    {
        if (blob != null) canvas.DrawText(blob, x, y, paint);
    }

    private static SKMaskFilter? BlurOf(float radius)
    {
        if (radius <= 0) return null;
        if (s_blur.Radius != radius) s_blur = (radius, SKMaskFilter.CreateBlur(SKBlurStyle.Normal, radius / 2));
        return s_blur.Filter;
    }

    /// <param name="span">Number of the colour span to collect; -1 for the text without a colour of its own.</param>
    private SKTextBlob? Build(int span)
    {
        bool isEmpty = true;
        foreach (var run in _shaped.Runs)
        {
            int count = Collect(run, span);
            if (count == 0) continue;
            AddRun(run.Face, count);
            isEmpty = false;
        }
        int dots = CollectDots(span);
        if (dots > 0) AddRun(_shaped.Face, dots);
        return isEmpty && dots == 0 ? null : s_builder!.Build();
    }

    private static void AddRun(FontFace face, int count)
    {
        s_font!.Typeface = face.Typeface;
        s_builder!.AddPositionedRun(s_glyphs.AsSpan(0, count), s_font, s_points.AsSpan(0, count));
    }

    private int Collect(FaceRun run, int span)
    {
        Reserve(run.End - run.Start);
        int count = 0, number = 0;
        for (int i = run.Start; i < run.End; i++)
        {
            int index = _shaped.GlyphIndex[i];
            while (number < _lines.Count && index >= _lines[number].End) number++;
            if (number == _lines.Count) break;
            var line = _lines[number];
            if (index >= line.VisibleEnd || SpanAt(index) != span) continue;
            s_glyphs![count] = _shaped.Glyphs[i];
            s_points![count++] = new SKPoint(
                line.X + _shaped.GlyphX[i] - _shaped.CaretX[line.Start],
                number * _lineHeight + _baseline + (_shaped.GlyphY?[i] ?? 0));
        }
        return count;
    }

    private int CollectDots(int span)
    {
        int count = 0;
        for (int number = 0; number < _lines.Count; number++)
        {
            var line = _lines[number];
            if (!line.HasEllipsis || SpanAt(line.VisibleEnd) != span) continue;
            Reserve(count + 3);
            float dot = _shaped.DotWidth;
            for (int i = 3; i > 0; i--)
            {
                s_glyphs![count] = _shaped.Face.GlyphOf('.');
                s_points![count++] = new SKPoint(line.X + line.Width - i * dot, number * _lineHeight + _baseline);
            }
        }
        return count;
    }

    private int SpanAt(int index)
    {
        for (int i = _colors.Count - 1; i >= 0; i--)
            if (index >= _colors[i].Start && index < _colors[i].Start + _colors[i].Length) return i;
        return -1;
    }

    private static void Reserve(int count)
    {
        if (s_points?.Length >= count) return;
        Array.Resize(ref s_points, Math.Max(count, 64));
        Array.Resize(ref s_glyphs, s_points.Length);
    }
}
