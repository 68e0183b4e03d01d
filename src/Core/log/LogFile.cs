using System.Text;

namespace Tessary.Core;

/// <summary>
/// A file to which several running programs append. Each text reaches the system at once, so the last ones are there even
/// when the program is killed. The file ends at 20 MB, with a line that says so.
/// </summary>
public sealed class LogFile : IDisposable
{
    public const int MaxBytes = 20_000_000;

    private readonly FileStream _stream;

    /// <summary>Makes the file and its folder where they are missing.</summary>
    public LogFile(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!); // null only for a root
        _stream = new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
    }

    public void Append(string text)
    {
        long length = _stream.Seek(0, SeekOrigin.End); // another running Tessary may write here too
        if (length >= MaxBytes) return;
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        // The last line stands beyond the limit, so whoever opens the file later finds it full.
        if (length + bytes.Length >= MaxBytes)
            bytes = [.. bytes.AsSpan(0, (int)(MaxBytes - length)), .. "\nThis file has reached 20 MB. What follows is not logged.\n"u8];
        _stream.Write(bytes);
    }

    public void Dispose() => _stream.Dispose();
}
