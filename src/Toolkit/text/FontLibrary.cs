using Engine;
using SkiaSharp;

namespace Toolkit;

/// <summary>
/// The fonts that ship with the program. Fonts of the system only fill in letters that these lack, so text looks the same everywhere.
/// Safe to use from any thread.
/// </summary>
public sealed class FontLibrary
{
    public const string DefaultFamily = "NotoSansSC";

    private const string EmojiFamily = "NotoColorEmoji", EuropeanFamily = "NotoSans";

    private static readonly Lazy<FontLibrary> LazyShared =
        new(() => new FontLibrary(Path.Combine(AppContext.BaseDirectory, "assets", "fonts")));

    private readonly Dictionary<string, FontFamily> _families = new(StringComparer.OrdinalIgnoreCase);
    private readonly FontFamily _default;
    private readonly FontFace? _emoji;
    private readonly SystemFonts _system;

    /// <summary>Reads every "Family-Regular.otf", "Family-Bold.otf" and "Family.ttf" of a folder.</summary>
    /// <param name="systemFolders">Null for those in which this system keeps its fonts.</param>
    public FontLibrary(string folder, IReadOnlyList<string>? systemFolders = null)
    {
        _system = new SystemFonts(systemFolders ?? SystemFonts.UsualFolders);
        foreach (string path in Directory.EnumerateFiles(folder).Where(IsFont).Order(StringComparer.Ordinal))
        {
            if (Read(path) is not { } face) continue;
            string[] name = Path.GetFileNameWithoutExtension(path).Split('-', 2);
            var family = _families.GetValueOrDefault(name[0], new FontFamily(null, null));
            _families[name[0]] = name.Length > 1 && name[1].Equals("Bold", StringComparison.OrdinalIgnoreCase)
                ? family with { Bold = face }
                : family with { Regular = face };
        }
        if (!_families.TryGetValue(DefaultFamily, out _default))
            throw new FileNotFoundException($"There is no readable font {DefaultFamily} in {folder}.");
        _emoji = _families.TryGetValue(EmojiFamily, out var emoji) ? emoji.Regular : null;
    }

    /// <summary>The fonts beside the program, read at the first text.</summary>
    public static FontLibrary Shared => LazyShared.Value;

    /// <summary>For drawing with glyphs directly. An unknown family gives the default one.</summary>
    public SKTypeface GetTypeface(string? family = null, bool bold = false) => Find(family, bold).Typeface;

    /// <summary>The typeface that shows a character; the default one, which draws a box, when none has it.</summary>
    public SKTypeface GetTypefaceFor(int codePoint) => FindFor(codePoint, asEmoji: false, Find(null, false), bold: false).Typeface;

    internal FontFace Find(string? family, bool bold)
    {
        if (family == null || !_families.TryGetValue(family, out var found)) found = _default;
        return (bold ? found.Bold ?? found.Regular : found.Regular ?? found.Bold)!; // a family is made from its first face
    }

    /// <summary>The face that shows a character which <paramref name="wanted"/> may lack.</summary>
    internal FontFace FindFor(int codePoint, bool asEmoji, FontFace wanted, bool bold)
    {
        if (asEmoji && _emoji != null && _emoji.Has(codePoint)) return _emoji;
        if (wanted.Has(codePoint)) return wanted;
        var usual = Find(null, bold);
        if (usual.Has(codePoint)) return usual;
        var european = Find(EuropeanFamily, bold);
        if (european.Has(codePoint)) return european;
        return _emoji != null && _emoji.Has(codePoint) ? _emoji : _system.Find(codePoint) ?? wanted;
    }

    /// <summary>Null where this system can't read the font: macOS, for one, refuses some with pictures.</summary>
    private static FontFace? Read(string path)
    {
        try
        {
            return new FontFace(path);
        }
        catch (InvalidDataException e)
        {
            EngineLog.Error(e, "A font is left out");
            return null;
        }
    }

    private static bool IsFont(string path) => Path.GetExtension(path).ToLowerInvariant() is ".otf" or ".ttf";

    private readonly record struct FontFamily(FontFace? Regular, FontFace? Bold);
}
