using Tessary.VM;

namespace Tessary.Projects;

/// <summary>Tells what a file is by how it begins: names are often wrong.</summary>
internal static class FileKind
{
    /// <summary><see cref="DataFormat.None"/> for a file of another kind.</summary>
    public static DataFormat Of(ReadOnlySpan<byte> file)
    {
        if (file is [0x89, (byte)'P', (byte)'N', (byte)'G', ..]) return DataFormat.PNG;
        if (file is [0xFF, 0xD8, 0xFF, ..]) return DataFormat.JPG;
        if (file.StartsWith("GIF8"u8)) return DataFormat.GIF;
        if (file.StartsWith("BM"u8)) return DataFormat.BMP;
        if (file.StartsWith("RIFF"u8) && file.Length > 12 && file[8..].StartsWith("WAVE"u8)) return DataFormat.WAV;
        if (file.StartsWith("ID3"u8) || file is [0xFF, >= 0xE0, ..]) return DataFormat.MP3;
        if (file.StartsWith("\uFEFF"u8)) file = file[3..];
        return file.TrimStart(" \t\r\n"u8).StartsWith("<"u8) ? DataFormat.SVG : DataFormat.None;
    }
}
