using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>Writes whole files so that a crash leaves the old one or the new one, never half of it.</summary>
public static partial class SafeFile
{
    private const int PatienceMs = 1000;
    private const int PauseMs = 50;

    private const int Interrupted = 4;

    // "Invalid argument" and "not supported", as Linux and macOS say it: some network folders can't be flushed.
    private static readonly int[] NothingToFlush = [22, 45, 95];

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
                SafeFileHandle file = stream.SafeFileHandle;
                write(stream);
                stream.Flush();
                FlushToDisk(stream, file);
            }
            MovePatiently(temporary, path);
        }
        catch
        {
            TryDelete(temporary);
            throw;
        }
        DeleteLeftovers(path);
    }

    private static void FlushToDisk(FileStream stream, SafeFileHandle file)
    {
        // On Unix, .NET's own way keeps a failure to itself. The system reports it only once, so this comes first.
        if (!OperatingSystem.IsWindows()) Synchronize(file);
        // On macOS this empties the drive's cache as well.
        if (!OperatingSystem.IsLinux()) stream.Flush(flushToDisk: true);
    }

    private static void Synchronize(SafeFileHandle file)
    {
        while (FSync(file) != 0)
        {
            int error = Marshal.GetLastPInvokeError();
            if (NothingToFlush.Contains(error)) return;
            if (error != Interrupted) throw new IOException(Marshal.GetPInvokeErrorMessage(error), error);
        }
    }

    [LibraryImport("libc", EntryPoint = "fsync", SetLastError = true)]
    private static partial int FSync(SafeFileHandle file);

    /// <summary>Virus scanners and folders that are kept in step with a server hold a new file for a moment.</summary>
    private static void MovePatiently(string temporary, string path)
    {
        for (long end = Environment.TickCount64 + PatienceMs; ; Thread.Sleep(PauseMs))
        {
            try
            {
                File.Move(temporary, path, overwrite: true);
                return;
            }
            catch (Exception e) when (IsRefusal(e) && Environment.TickCount64 < end)
            {
                // It is tried again.
            }
        }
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
        catch (Exception e) when (IsRefusal(e))
        {
            // The file itself is safe.
        }
    }

    private static void TryDelete(string temporary)
    {
        try
        {
            File.Delete(temporary);
        }
        catch (Exception e) when (IsRefusal(e))
        {
            // It becomes a leftover. Why the file could not be written matters more.
        }
    }

    private static bool IsRefusal(Exception e) => e is IOException or UnauthorizedAccessException;
}
