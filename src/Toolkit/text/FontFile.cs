using HarfBuzzSharp;
using SkiaSharp;

namespace Toolkit;

internal static class FontFile
{
    /// <summary>The font as the shaper sees it. It has no characters when the file can't be read.</summary>
    public static Font Open(string path)
    {
        using Blob blob = Map(path);
        using var face = new Face(blob, 0);
        return new Font(face);
    }

    // Blob.FromFile copies the whole file into memory, and the fonts of a system can take gigabytes. Skia maps it.
    private static Blob Map(string path) =>
        SKData.Create(path) is { } file ? new Blob(file.Data, (int)file.Size, MemoryMode.ReadOnly, file.Dispose) : Blob.Empty;
}
