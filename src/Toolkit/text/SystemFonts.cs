using System.Globalization;
using HarfBuzzSharp;

namespace Toolkit;

/// <summary>Finds letters among the font files of the system. No file is opened until a letter is asked for. Any thread.</summary>
internal sealed class SystemFonts(IReadOnlyList<string> folders)
{
    private readonly Lock _lock = new();
    private readonly Dictionary<int, FontFace?> _found = [];
    private readonly Dictionary<string, FontFace> _faces = [];
    private List<(string Path, Font Font)>? _files;

    public static IReadOnlyList<string> UsualFolders =>
    [
        Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "fonts"),
        "/usr/share/fonts", "/usr/local/share/fonts", "/System/Library/Fonts", "/Library/Fonts",
    ];

    /// <summary>Null when no font has the character.</summary>
    public FontFace? Find(int codePoint)
    {
        if (CharUnicodeInfo.GetUnicodeCategory(codePoint) is UnicodeCategory.Control or UnicodeCategory.Format) return null;
        lock (_lock)
        {
            if (_found.TryGetValue(codePoint, out var known)) return known;
            // The letters of a word join only within one face.
            return _found[codePoint] = _faces.Values.FirstOrDefault(face => face.Has(codePoint)) ?? Search(codePoint);
        }
    }

    private FontFace? Search(int codePoint)
    {
        _files ??= [.. ListFiles().Select(path => (path, FontFile.Open(path)))];
        foreach (var (path, font) in _files)
        {
            if (!font.TryGetNominalGlyph(codePoint, out _)) continue;
            try
            {
                return _faces[path] = new FontFace(path) { IsOfSystem = true };
            }
            catch (InvalidDataException)
            {
                // The shaper can read it, the canvas can't: try the next.
            }
        }

        return null;
    }

    /// <summary>Plain sans-serif faces first: they go best with ours, and have the shortest names of their families.</summary>
    private IEnumerable<string> ListFiles()
    {
        var everywhere = new EnumerationOptions { RecurseSubdirectories = true, MaxRecursionDepth = 8 };
        return folders.Where(Directory.Exists).SelectMany(folder => Directory.EnumerateFiles(folder, "*", everywhere))
            .Where(path => Path.GetExtension(path).ToLowerInvariant() is ".otf" or ".ttf" or ".ttc")
            .OrderBy(path => !Path.GetFileName(path).Contains("Sans", StringComparison.OrdinalIgnoreCase))
            .ThenBy(path => Path.GetFileName(path).Replace("-Regular", "").Length).ThenBy(path => path, StringComparer.Ordinal);
    }
}
