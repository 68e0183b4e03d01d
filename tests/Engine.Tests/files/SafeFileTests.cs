/*
 * Checks that SafeFile.Write replaces a file wholly or not at all. The content goes through a
 * callback into a stream on a part file, which takes the target's place only after writing and
 * flushing have succeeded. The tests break one of these steps on purpose and then look at the
 * target, at the exception and at the files left over.
 */
using System.Runtime.InteropServices;

namespace Engine.Tests;

public sealed partial class SafeFileTests : IDisposable
{
    private const int OnlyThePath = 0x200000; // such a file can be neither written nor flushed

    private readonly TempFolder _folder = new();

    private string Target => _folder.PathOf("a");

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData("while writing", typeof(InvalidOperationException))]
    [InlineData("while writing, and its part can't be deleted", typeof(InvalidOperationException))]
    [InlineData("while flushing to the disk", typeof(IOException))]
    public void Failed_write_says_what_came_first_and_leaves_the_old_file(string moment, Type failure)
    {
        // The flush is broken by means of Linux system calls, so elsewhere this case ends without
        // a check.
        if (moment.Contains("flushing") && !OperatingSystem.IsLinux()) return;
        SafeFile.Write(Target, "old"u8.ToArray());
        // The exception type shows which failure reached the caller. Trouble while removing the
        // part must not replace the error that stopped the writing.
        Assert.Throws(failure, () => SafeFile.Write(Target, stream =>
        {
            stream.Write("ne"u8);
            if (moment.Contains("flushing")) BreakDisk((FileStream)stream);
            else Fail((FileStream)stream, leavesPart: moment.Contains("deleted"));
        }));
        Assert.Equal("old", File.ReadAllText(Target));
        // Only the target may remain. Directories are not counted, so the one that Fail puts in
        // place of the part does not disturb this.
        Assert.Single(Directory.GetFiles(_folder.FullName));
    }

    /// <summary>As a virus scanner does.</summary>
    [Fact]
    public void File_that_another_program_holds_for_a_moment_is_written()
    {
        // The directory blocks the last step for 200 milliseconds, counted from within the
        // writing. Write passes only if it tries again after the first refusal.
        Directory.CreateDirectory(Target); // no file can take its place
        var scanner = new Thread(() =>
        {
            Thread.Sleep(200);
            Directory.Delete(Target);
        });
        SafeFile.Write(Target, stream =>
        {
            stream.Write("new"u8);
            scanner.Start(); // a pool under load would let it wait too long
        });
        scanner.Join();
        Assert.Equal("new", File.ReadAllText(Target));
        Assert.Single(Directory.GetFiles(_folder.FullName));
    }

    /// <summary>
    /// With leavesPart, a directory takes the name of the part, so an attempt to delete it as a
    /// file fails too.
    /// </summary>
    private static void Fail(FileStream stream, bool leavesPart)
    {
        if (leavesPart)
        {
            File.Delete(stream.Name);
            Directory.CreateDirectory(stream.Name);
        }
        throw new InvalidOperationException();
    }

    private static void BreakDisk(FileStream stream)
    {
        // Sends the bytes buffered in the stream to the system while that still works. Otherwise
        // the write itself would fail later, and not the flush to the disk.
        stream.Flush();
        int broken = Open(stream.Name, OnlyThePath);
        // The stream keeps its descriptor number, but the number now stands for a handle that
        // can't be flushed. The spare descriptor can then be closed, as the duplicate lives on.
        Assert.True(Replace(broken, (int)stream.SafeFileHandle.DangerousGetHandle()) >= 0);
        Assert.Equal(0, Close(broken));
    }

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Open(string path, int flags);

    [LibraryImport("libc", EntryPoint = "dup2")]
    private static partial int Replace(int file, int old);

    [LibraryImport("libc", EntryPoint = "close")]
    private static partial int Close(int file);
}
