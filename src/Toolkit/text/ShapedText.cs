using System.Globalization;
using HarfBuzzSharp;

namespace Toolkit;

/// <summary>
/// A text turned into glyphs, all in one endless line. Lines are cut out of it later, so that a new width needs no
/// new shaping.
/// </summary>
internal sealed class ShapedText
{
    private const float TabWidth = 1.2f; // parts of the font size
    private const char EmojiSign = '\uFE0F'; // asks for the colourful form of the character before it

    [ThreadStatic] private static HarfBuzzSharp.Buffer? s_buffer;

    private readonly List<FaceRun> _runs = new(1);
    private int _glyphCount;

    public ShapedText(string text, in TextFont font, FontLibrary fonts)
    {
        Text = text;
        Size = font.Size;
        Face = fonts.Find(font.Family, font.Bold);
        CaretX = new float[text.Length + 1];
        Glyphs = new ushort[text.Length];
        GlyphX = new float[text.Length];
        GlyphIndex = new int[text.Length];

        if (text.Length > 0 && (text.Contains(EmojiSign) || !Shape(Face, 0, text.Length, keepMissing: false)))
            ShapeWithFallback(fonts, font.Bold);
        FillCaretGaps();
    }

    public string Text { get; }

    public float Size { get; }

    public FontFace Face { get; }

    /// <summary>The pen's place before each UTF-16 unit, and behind the last.</summary>
    public float[] CaretX { get; }

    public ushort[] Glyphs { get; private set; }

    public float[] GlyphX { get; private set; }

    /// <summary>Heights of glyphs that do not stand on the baseline; null when all do.</summary>
    public float[]? GlyphY { get; private set; }

    /// <summary>The UTF-16 unit from which each glyph comes.</summary>
    public int[] GlyphIndex { get; private set; }

    public List<FaceRun> Runs => _runs;

    /// <summary>Width of one of the dots that stand for a text cut off.</summary>
    public float DotWidth => Face.AdvanceOf('.') * Size;

    /// <summary>Next place at which a person would expect a caret: never inside an emoji or an accented letter.</summary>
    public static int NextCaret(string text, int index) =>
        index >= text.Length ? text.Length : index + StringInfo.GetNextTextElementLength(text, index);

    public static int PreviousCaret(string text, int index)
    {
        int previous = 0;
        for (int i = 0; i < index; i = NextCaret(text, i)) previous = i;
        return previous;
    }

    private void ShapeWithFallback(FontLibrary fonts, bool bold)
    {
        _runs.Clear();
        _glyphCount = 0;
        Array.Clear(CaretX);
        int start = 0;
        FontFace? face = null;
        for (int i = 0; i < Text.Length;)
        {
            int next = NextCaret(Text, i);
            var wanted = fonts.FindFor(CodePointAt(i), Text.AsSpan(i, next - i).Contains(EmojiSign), Face, bold);
            if (face is { IsOfSystem: true } && Text[i] == ' ' && face.Has(' ')) wanted = face; // words keep their order
            if (face != null && face != wanted)
            {
                Shape(face, start, i, keepMissing: true);
                start = i;
            }
            face = wanted;
            i = next;
        }
        if (face != null) Shape(face, start, Text.Length, keepMissing: true);
    }

    private static bool IsFlag(int codePoint) => codePoint is >= 0x1F1E6 and <= 0x1F1FF;

    private int CodePointAt(int index) =>
        char.IsSurrogatePair(Text, index) ? char.ConvertToUtf32(Text, index) : Text[index];

    /// <returns>False when the face lacks a character and <paramref name="keepMissing"/> is false.</returns>
    private bool Shape(FontFace face, int start, int end, bool keepMissing)
    {
        var buffer = s_buffer ??= new HarfBuzzSharp.Buffer();
        buffer.ClearContents();
        buffer.AddUtf16(Text.AsSpan(), start, end - start);
        if (face.IsOfSystem) buffer.GuessSegmentProperties();
        else (buffer.Direction, buffer.Script) = (Direction.LeftToRight, Script.Latin);
        bool isMirrored = buffer.Direction == Direction.RightToLeft;
        face.Shape(buffer);

        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        Reserve(_glyphCount + infos.Length);
        float startX = CaretX[start], x = startX;
        int pen = 0;
        int first = _glyphCount;
        for (int i = 0; i < infos.Length; i++)
        {
            int index = (int)infos[i].Cluster;
            char c = Text[index];
            if (isMirrored) index = start + end - 1 - index; // it reads from the right, but carets and lines count from the left
            int advance = places[i].XAdvance;
            ushort glyph = (ushort)infos[i].Codepoint;
            if (char.IsControl(c))
            {
                glyph = face.GlyphOf(' ');
                advance = c == '\t' ? (int)(TabWidth * face.UnitsPerEm) : 0;
            }
            else if (glyph == 0 && !keepMissing) return false;
            else if (face.HasPictures && i > 0 && infos[i].Cluster == infos[i - 1].Cluster && !IsFlag(CodePointAt(index)))
            {
                // The font lacks joined pictures, such as hands of another colour, so the first one stands for all.
                continue;
            }

            Glyphs[_glyphCount] = glyph;
            GlyphX[_glyphCount] = x + places[i].XOffset * Size / face.UnitsPerEm;
            GlyphIndex[_glyphCount] = index;
            if (places[i].YOffset != 0)
                (GlyphY ??= new float[Glyphs.Length])[_glyphCount] = -places[i].YOffset * Size / face.UnitsPerEm;
            _glyphCount++;
            if (i == 0 || infos[i].Cluster != infos[i - 1].Cluster) CaretX[index] = x;
            pen += advance;
            x = startX + pen * Size / face.UnitsPerEm; // not summed in floats: ten characters must be ten times as wide
        }
        CaretX[end] = x;
        _runs.Add(new FaceRun(face, first, _glyphCount));
        return true;
    }

    private void Reserve(int count)
    {
        if (count <= Glyphs.Length) return;
        Glyphs = Grow(Glyphs, count);
        GlyphX = Grow(GlyphX, count);
        GlyphIndex = Grow(GlyphIndex, count);
        if (GlyphY != null) GlyphY = Grow(GlyphY, count);
    }

    private static T[] Grow<T>(T[] array, int count)
    {
        Array.Resize(ref array, count);
        return array;
    }

    /// <summary>Units inside a cluster, such as the second half of an emoji, stand where the cluster begins.</summary>
    private void FillCaretGaps()
    {
        for (int i = 1; i < CaretX.Length; i++)
            if (CaretX[i] < CaretX[i - 1]) CaretX[i] = CaretX[i - 1];
    }
}

/// <summary>Neighbouring glyphs of one face.</summary>
internal readonly record struct FaceRun(FontFace Face, int Start, int End);
