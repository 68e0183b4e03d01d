/*
 * Converts between formats and file extensions through one table, indexed by the enum's values in
 * both directions.
 */
namespace Tessary.VM;

/// <summary>
/// Order matters: each format shares its position with its entry in Extensions, and None comes
/// last, past the table's end.
/// </summary>
internal enum DataFormat { JPG, JSON, MP3, PNG, SB2, SB3, SVG, WAV, BMP, GIF, None }

internal static class DataFormatHelper
{
    private static readonly string[] Extensions = ["jpg", "json", "mp3", "png", "sb2", "sb3", "svg", "wav", "bmp", "gif"];

    /// <summary>Without the point; empty for <see cref="DataFormat.None"/>.</summary>
    public static string GetExtLowerCase(DataFormat dataFormat) =>
        (uint)dataFormat < (uint)Extensions.Length ? Extensions[(int)dataFormat] : "";

    /// <param name="ext">Without the point, in any letter case.</param>
    public static DataFormat GetDataFormat(string? ext)
    {
        ext = ext?.ToLowerInvariant();
        // The table holds only "jpg", so this spelling would otherwise give None.
        if (ext == "jpeg") return DataFormat.JPG;
        int index = Array.IndexOf(Extensions, ext);
        return index < 0 ? DataFormat.None : (DataFormat)index;
    }
}
