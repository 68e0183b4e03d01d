/*
 * Turns shaped glyphs and cut lines into Skia text blobs once, so that each later draw only
 * replays them. The constructor sets size and slant on the thread's shared font, then builds one
 * blob for the uncoloured text and one per colour span. Each build gathers matching glyphs run by
 * run into shared buffers, adds the dots of shortened lines and hands them to the shared builder.
 * Drawing varies only position, colour and shadow; a change of text, lines or spans needs a new
 * instance.
 */
using SkiaSharp;

namespace Toolkit;

/// <summary>The glyphs of a laid out text at their places, ready for the canvas.</summary>
internal sealed class TextDrawing : IDisposable
{
    /// <summary>
    /// Filled through Shared, since an initializer on a thread-static field would run for one
    /// thread only.
    /// </summary>
    [ThreadStatic] private static Tools? s_tools;

    private readonly ShapedText _shaped;
    private readonly List<TextLine> _lines;
    private readonly IReadOnlyList<ColorSpan> _colors;
    private readonly float _lineHeight;
    private readonly float _baseline;
    private readonly SKTextBlob? _plain;
    /// <summary>
    /// Runs parallel to _colors: entry i holds the glyphs of span i, or null when it has none to
    /// draw.
    /// </summary>
    private readonly SKTextBlob?[] _colored;

    public TextDrawing(
        ShapedText shaped, List<TextLine> lines, IReadOnlyList<ColorSpan> colors, bool isItalic, float lineHeight, float baseline)
    {
        _shaped = shaped;
        _lines = lines;
        _colors = colors;
        _lineHeight = lineHeight;
        _baseline = baseline;

        // Must come before Build, because AddRun changes only the typeface and the blobs take over
        // the rest of the font.
        Shared.Font.Size = shaped.Size;
        Shared.Font.SkewX = isItalic ? -0.2f : 0;
        _plain = Build(-1);
        _colored = colors.Count == 0 ? [] : new SKTextBlob?[colors.Count];
        for (int i = 0; i < _colored.Length; i++) _colored[i] = Build(i);
    }

    private static Tools Shared => s_tools ??= new();

    public void Draw(SKCanvas canvas, float x, float y, SKColor color, in TextShadow shadow)
    {
        var paint = Shared.Paint;
        // Shadows of all blobs go down first, so the shadow of one span can't cover the letters of
        // another.
        if (shadow.isVisible)
        {
            paint.Color = shadow.color;
            paint.MaskFilter = BlurOf(shadow.blur);
            Draw(canvas, _plain, x + shadow.x, y + shadow.y, paint);
            foreach (var blob in _colored) Draw(canvas, blob, x + shadow.x, y + shadow.y, paint);
            // The paint is shared by the thread's texts; a filter left here would blur the letters
            // below and the next text.
            paint.MaskFilter = null;
        }
        paint.Color = color;
        Draw(canvas, _plain, x, y, paint);
        for (int i = 0; i < _colored.Length; i++)
        {
            // The span keeps its own hue but fades with the text: alpha 200 under a text alpha of
            // 128 gives 200 * 128 / 255 = 100.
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

    /// <summary>
    /// Keeps the last filter made on this thread, so repeated draws with one radius create nothing.
    /// Skia wants a sigma, taken as half the radius: 8 gives 4.
    /// </summary>
    private static SKMaskFilter? BlurOf(float radius)
    {
        if (radius <= 0) return null;
        if (Shared.Blur.Radius != radius) Shared.Blur = (radius, SKMaskFilter.CreateBlur(SKBlurStyle.Normal, radius / 2));
        return Shared.Blur.Filter;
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
        // Dots come from the text's main face, whichever face drew the letters before them.
        int dots = CollectDots(span);
        if (dots > 0) AddRun(_shaped.Face, dots);
        return isEmpty && dots == 0 ? null : Shared.Builder.Build();
    }

    private static void AddRun(FontFace face, int count)
    {
        Shared.Font.Typeface = face.Typeface;
        Shared.Builder.AddPositionedRun(Shared.Glyphs.AsSpan(0, count), Shared.Font, Shared.Points.AsSpan(0, count));
    }

    private int Collect(FaceRun run, int span)
    {
        Reserve(run.End - run.Start);
        int count = 0, number = 0;
        for (int i = run.Start; i < run.End; i++)
        {
            // The line number only moves forward within a run. Glyphs past the last line, as when
            // lines were dropped, end the loop.
            int index = _shaped.GlyphIndex[i];
            while (number < _lines.Count && index >= _lines[number].End) number++;
            if (number == _lines.Count) break;
            var line = _lines[number];
            if (index >= line.VisibleEnd || SpanAt(index) != span) continue;
            Shared.Glyphs[count] = _shaped.Glyphs[i];
            // GlyphX counts along the unbroken text, so the line's own start is taken off: a glyph
            // at 150 in a line starting at 120 with X 10 lands at 40.
            Shared.Points[count++] = new SKPoint(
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
            // The dots take the colour of the first unit that was cut off.
            if (!line.HasEllipsis || SpanAt(line.VisibleEnd) != span) continue;
            Reserve(count + 3);
            float dot = _shaped.DotWidth;
            for (int i = 3; i > 0; i--)
            {
                Shared.Glyphs[count] = _shaped.Face.GlyphOf('.');
                // Set back from the right edge, so Width must already include the dots: with width
                // 100 and dots 4 wide they stand at 88, 92 and 96.
                Shared.Points[count++] = new SKPoint(line.X + line.Width - i * dot, number * _lineHeight + _baseline);
            }
        }
        return count;
    }

    private int SpanAt(int index)
    {
        // Searched from the end, so where spans overlap the later one wins.
        for (int i = _colors.Count - 1; i >= 0; i--)
            if (index >= _colors[i].Start && index < _colors[i].Start + _colors[i].Length) return i;
        return -1;
    }

    /// <summary>
    /// Both arrays always have one length, so checking one is enough. Resizing keeps the entries
    /// already collected, which CollectDots relies on.
    /// </summary>
    private static void Reserve(int count)
    {
        if (Shared.Points.Length >= count) return;
        Array.Resize(ref Shared.Points, count);
        Array.Resize(ref Shared.Glyphs, count);
    }

    /// <summary>What all texts of one thread use in turn.</summary>
    private sealed class Tools
    {
        public readonly SKTextBlobBuilder Builder = new();
        public readonly SKFont Font = new() { Subpixel = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
        public readonly SKPaint Paint = new() { IsAntialias = true };
        public SKPoint[] Points = new SKPoint[64];
        public ushort[] Glyphs = new ushort[64];
        public (float Radius, SKMaskFilter? Filter) Blur;
    }
}
