namespace Engine;

/// <summary>Writes whole files so that a crash leaves the old one or the new one, never half of it.</summary>
public static class SafeFile
{
    public static void Write(string path, byte[] bytes) => Write(path, stream => stream.Write(bytes));

    /// <summary>Writes beside the old file, waits until it is on the disk, then swaps.</summary>
    public static void Write(string path, Action<Stream> write)
    {
        if (Path.GetDirectoryName(Path.GetFullPath(path)) is { } folder) Directory.CreateDirectory(folder);
        var temporary = $"{path}.{Guid.NewGuid():N}.tmp";
        try
        {
            using (var stream = new FileStream(temporary, FileMode.CreateNew))
            {
                write(stream);
                stream.Flush(flushToDisk: true);
            }
            File.Move(temporary, path, overwrite: true);
        }
        catch
        {
            File.Delete(temporary);
            throw;
        }
        DeleteLeftovers(path);
    }

    /// <summary>A program that was killed while it wrote left its part behind. Younger files may still be written to.</summary>
    private static void DeleteLeftovers(string path)
    {
        try
        {
            var whole = new FileInfo(path);
            var folder = whole.Directory!; // only a root has none, and this is a file
            foreach (var part in folder.EnumerateFiles($"{whole.Name}.{new string('?', 32)}.tmp"))
                if (part.LastWriteTimeUtc < DateTime.UtcNow.AddHours(-1)) part.Delete();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The file itself is safe.
        }
    }
}
