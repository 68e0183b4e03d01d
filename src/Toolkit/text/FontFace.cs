using HarfBuzzSharp;
using SkiaSharp;

namespace Toolkit;

/// <summary>One font file, as the shaper and as the canvas see it.</summary>
internal sealed class FontFace
{
    // A ligature would leave no place for the caret between its letters.
    private static readonly Feature[] NoLigatures = [new(Tag.Parse("liga"), 0), new(Tag.Parse("clig"), 0)];

    private const uint BitmapTable = 0x43424454; // "CBDT"

    private readonly Font _shaperFont;

    public FontFace(string path)
    {
        Typeface = SKTypeface.FromFile(path) ?? throw new InvalidDataException($"Not a font: {path}");
        _shaperFont = FontFile.Open(path);
        _shaperFont.SetFunctionsOpenType();
        _shaperFont.GetScale(out int unitsPerEm, out _);
        UnitsPerEm = unitsPerEm;

        HasPictures = Typeface.GetTableSize(BitmapTable) > 0;

        using var font = new SKFont(Typeface, 1);
        Ascent = -font.Metrics.Ascent;
        Descent = font.Metrics.Descent;
    }

    public SKTypeface Typeface { get; }

    /// <summary>A font of the system, for scripts with shaping rules and a direction of their own.</summary>
    public bool IsOfSystem { get; init; }

    /// <summary>Whether its characters are emoji in colour.</summary>
    public bool HasPictures { get; }

    /// <summary>The shaper counts in whole parts of the font size: this many of them.</summary>
    public float UnitsPerEm { get; }

    /// <summary>Height above the baseline, as a part of the font size.</summary>
    public float Ascent { get; }

    public float Descent { get; }

    public bool Has(int codePoint) => _shaperFont.TryGetNominalGlyph(codePoint, out _);

    public ushort GlyphOf(int codePoint) =>
        _shaperFont.TryGetNominalGlyph(codePoint, out uint glyph) ? (ushort)glyph : (ushort)0;

    /// <summary>Width of a character, as a part of the font size.</summary>
    public float AdvanceOf(int codePoint) => _shaperFont.GetHorizontalGlyphAdvance(GlyphOf(codePoint)) / UnitsPerEm;

    public void Shape(HarfBuzzSharp.Buffer buffer) => _shaperFont.Shape(buffer, NoLigatures);
}
