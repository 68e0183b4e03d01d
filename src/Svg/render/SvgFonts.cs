using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;
using SkiaSharp.HarfBuzz;
using Toolkit;

namespace Tessary.SvgEngine;

/// <summary>
/// The typefaces of all drawings: one for Latin, one for Chinese, one for emoji. Loaded on first use and then shared by
/// every thread.
/// </summary>
public static partial class SvgFonts
{
    private const string DefaultFile = "NotoSansSC-Regular.otf", HansFile = DefaultFile, EmojiFile = "NotoColorEmoji.ttf";

    /// <summary>
    /// Gives a font file by its name, or null. Unless set before the first text is drawn, the files are taken from
    /// assets/fonts beside the program.
    /// </summary>
    public static Func<string, Stream?> Resolver { get; set; } = OpenBesideProgram;

    private static readonly Lazy<SKTypeface> LazyDefault = new(() => Load(DefaultFile));
    private static readonly Lazy<SKTypeface> LazyHans = new(() => HansFile == DefaultFile ? Default : Load(HansFile));
    private static readonly Lazy<SKTypeface> LazyEmoji = new(() => Load(EmojiFile));
    private static readonly Lazy<SKFont> EmojiGlyphs = new(() => new SKFont(Emoji));
    private static readonly Lazy<SKShaper> EmojiShaper = new(() => new SKShaper(Emoji));

    public static SKTypeface Default => LazyDefault.Value;
    public static SKTypeface Hans => LazyHans.Value;
    public static SKTypeface Emoji => LazyEmoji.Value;

    /// <summary>Another typeface for the first letter of the text; null when the usual one has it, or none does.</summary>
    public static SKTypeface? FallbackFor(ReadOnlySpan<char> text)
    {
        Rune.DecodeFromUtf16(text, out Rune letter, out _);
        if (letter.IsAscii) return null;
        SKTypeface face = FontLibrary.Shared.GetTypefaceFor(letter.Value);
        return face == FontLibrary.Shared.GetTypeface() ? null : face;
    }

    /// <summary>False for many signs that lie between the emoji, such as stars and numbers in circles.</summary>
    public static bool HasEmoji(int codePoint) => EmojiGlyphs.Value.ContainsGlyph(codePoint);

    /// <summary>Joins emoji sequences into their glyphs.</summary>
    public static SKShaper.Result ShapeEmoji(string text, SKFont font)
    {
        text = JoinedPictures().Replace(text, "");
        lock (EmojiShaper) return EmojiShaper.Value.Shape(text, font); // one shaper serves one thread at a time
    }

    private static SKTypeface Load(string file)
    {
        using Stream? stream = Resolver(file);
        SKTypeface? face = stream == null ? null : SKTypeface.FromStream(stream);
        if (face == null) SvgLog.Error($"Font {file} cannot be read");
        return face ?? SKTypeface.Default;
    }

    private static Stream? OpenBesideProgram(string file)
    {
        string path = Path.Combine(AppContext.BaseDirectory, "assets", "fonts", file);
        return File.Exists(path) ? File.OpenRead(path) : null;
    }

    /// <summary>What a joiner adds, and colours of the skin. The font lacks such pictures, so the first one stands for all.</summary>
    [GeneratedRegex(@"\u200D(?:[\uD800-\uDBFF].|.)|(?<=.)\uD83C[\uDFFB-\uDFFF]")]
    private static partial Regex JoinedPictures();
}
