using SkiaSharp;

namespace Toolkit;

/// <summary>
/// A text with its lines: measures, draws, and finds places in it. Needs no window. Glyphs, lines and drawing are made
/// at the first use and kept until something changes, so drawing again allocates nothing.
/// </summary>
public sealed class TextLayout
{
    private readonly FontLibrary _fonts;
    private readonly List<TextLine> _lines = new(1);
    private string _text;
    private TextFont _font;
    private float _boxWidth = float.PositiveInfinity;
    private bool _wrap;
    private bool _ellipsis;
    private int _maxLines = int.MaxValue;
    private TextAlign _align;
    private LineSpacing? _spacing;
    private IReadOnlyList<ColorSpan> _colors = [];
    private ShapedText? _shaped;
    private TextDrawing? _drawing;
    private bool _hasLines;

    public TextLayout(string text, TextFont font, FontLibrary? fonts = null)
    {
        _text = text;
        _font = font;
        _fonts = fonts ?? FontLibrary.Shared;
    }

    public string Text { get => _text; set => Set(ref _text, value, reshape: true); }

    public TextFont Font { get => _font; set => Set(ref _font, value, reshape: true); }

    /// <summary>The width in which lines are wrapped, cut and aligned. Infinite at first.</summary>
    public float BoxWidth { get => _boxWidth; set => Set(ref _boxWidth, value); }

    /// <summary>Whether lines that are too long go on below. Line breaks in the text always count.</summary>
    public bool Wrap { get => _wrap; set => Set(ref _wrap, value); }

    /// <summary>Whether a line that is cut off ends with dots.</summary>
    public bool Ellipsis { get => _ellipsis; set => Set(ref _ellipsis, value); }

    /// <summary>Null for that of the font.</summary>
    public LineSpacing? Spacing { get => _spacing; set => Set(ref _spacing, value); }

    public int MaxLines { get => _maxLines; set => Set(ref _maxLines, value); }

    public TextAlign Align { get => _align; set => Set(ref _align, value); }

    public IReadOnlyList<ColorSpan> Colors
    {
        get => _colors;
        set
        {
            _colors = value;
            DropDrawing();
        }
    }

    /// <summary>Width of the widest line as the text stands, neither wrapped nor cut.</summary>
    public float NaturalWidth
    {
        get
        {
            if (!_text.AsSpan().ContainsAny('\n', '\r')) return Shaped.CaretX[^1];
            var lines = new List<TextLine>();
            LineCutter.Cut(Shaped, float.PositiveInfinity, lines);
            return lines.Max(line => Shaped.CaretX[line.VisibleEnd] - Shaped.CaretX[line.Start]);
        }
    }

    /// <summary>Width of the widest line.</summary>
    public float Width
    {
        get
        {
            float width = 0;
            foreach (var line in MadeLines) width = Math.Max(width, line.Width);
            return width;
        }
    }

    public float Height => MadeLines.Count * LineHeight;

    public float LineHeight => _spacing?.Height ?? (Shaped.Face.Ascent + Shaped.Face.Descent) * _font.Size;

    /// <summary>From the top of a line down to the feet of its letters.</summary>
    public float Baseline => _spacing?.Baseline ?? Shaped.Face.Ascent * _font.Size;

    public IReadOnlyList<TextLine> Lines => MadeLines;

    /// <summary>Width of a text in one line.</summary>
    public static float MeasureWidth(string text, TextFont font) => new TextLayout(text, font).NaturalWidth;

    /// <param name="x">Left edge of the box.</param>
    /// <param name="y">Top of the first line.</param>
    public void Draw(SKCanvas canvas, float x, float y, SKColor color, in TextShadow shadow = default)
    {
        if (_text.Length == 0) return;
        _drawing ??= new TextDrawing(Shaped, MadeLines, _colors, _font.Italic, LineHeight, Baseline);
        _drawing.Draw(canvas, x, y, color, shadow);
    }

    public CaretBox GetCaret(TextPlace place)
    {
        int number = LineOf(place);
        var line = MadeLines[number];
        int index = Math.Clamp(place.Index, line.Start, line.End);
        float x = line.X + Shaped.CaretX[index] - Shaped.CaretX[line.Start];
        return new CaretBox(x, number * LineHeight, LineHeight, number);
    }

    /// <summary>The place nearest to a point; points outside count for the nearest line.</summary>
    public TextPlace HitTest(float x, float y) =>
        HitTestLine((int)Math.Clamp(y / LineHeight, 0, MadeLines.Count - 1), x);

    public TextPlace HitTestLine(int number, float x)
    {
        var line = MadeLines[number];
        float target = x - line.X + Shaped.CaretX[line.Start];
        int index = line.Start;
        while (index < line.VisibleEnd)
        {
            int next = ShapedText.NextCaret(_text, index);
            if (target < (Shaped.CaretX[index] + Shaped.CaretX[next]) / 2) break;
            index = next;
        }
        return PlaceInLine(number, index);
    }

    /// <summary>The last place of a line.</summary>
    public TextPlace EndOfLine(int number) => PlaceInLine(number, EndWithoutBreak(MadeLines[number]));

    /// <summary>The rectangles that cover a part of the text, one for each line.</summary>
    public void GetSelection(int start, int end, List<SKRect> rectangles)
    {
        rectangles.Clear();
        for (int i = 0; i < MadeLines.Count; i++)
        {
            var line = MadeLines[i];
            int from = Math.Max(start, line.Start), to = Math.Min(end, line.End);
            if (from >= to) continue;
            float left = line.X - Shaped.CaretX[line.Start];
            float right = left + Shaped.CaretX[to];
            // A selected line break shows, else an empty line would look left out.
            if (to > EndWithoutBreak(line)) right += _font.Size * 0.3f;
            rectangles.Add(new SKRect(left + Shaped.CaretX[from], i * LineHeight, right, (i + 1) * LineHeight));
        }
    }

    private ShapedText Shaped => _shaped ??= new ShapedText(_text, _font, _fonts);

    private List<TextLine> MadeLines
    {
        get
        {
            if (!_hasLines) MakeLines();
            return _lines;
        }
    }

    private void MakeLines()
    {
        _hasLines = true;
        LineCutter.Cut(Shaped, _wrap ? _boxWidth : float.PositiveInfinity, _lines);
        bool isShortened = _lines.Count > _maxLines;
        if (isShortened) _lines.RemoveRange(_maxLines, _lines.Count - _maxLines);

        if (_ellipsis)
        {
            for (int i = 0; i < _lines.Count; i++)
                _lines[i] = LineCutter.Elide(Shaped, _lines[i], _boxWidth, isShortened && i == _lines.Count - 1);
        }

        if (_align == TextAlign.Left) return;
        float box = float.IsFinite(_boxWidth) ? _boxWidth : Width;
        float share = _align == TextAlign.Center ? 0.5f : 1;
        for (int i = 0; i < _lines.Count; i++) _lines[i] = _lines[i] with { X = (box - _lines[i].Width) * share };
    }

    private int LineOf(TextPlace place)
    {
        var lines = MadeLines;
        int number = 0;
        while (number < lines.Count - 1 && place.Index >= lines[number + 1].Start) number++;
        return place.AtLineEnd && number > 0 && place.Index == lines[number].Start ? number - 1 : number;
    }

    private TextPlace PlaceInLine(int number, int index) =>
        new(index, number < MadeLines.Count - 1 && index == MadeLines[number].End);

    private int EndWithoutBreak(TextLine line)
    {
        int end = line.End;
        while (end > line.Start && _text[end - 1] is '\n' or '\r') end--;
        return end;
    }

    private void Set<T>(ref T field, T value, bool reshape = false)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        _hasLines = false;
        if (reshape) _shaped = null;
        DropDrawing();
    }

    private void DropDrawing()
    {
        _drawing?.Dispose();
        _drawing = null;
    }
}
