using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Launcher;

/// <summary>
/// Where the program answers whoever started it. On Windows, a window program has no console: it borrows the one it was started from.
/// Started without one, for example by files dropped on its icon, it answers in a message.
/// </summary>
internal static partial class Answers
{
    private const int OfParent = -1, StandardOutput = -11, HasConsole = 5;

    private enum FileType { Disk = 1, Pipe = 3 }

    /// <param name="answer">Writes to the output and, for mistakes, to the error output. Returns the exit code.</param>
    public static int Give(Func<TextWriter, TextWriter, int> answer)
    {
        if (!OperatingSystem.IsWindows() || IsRedirected()) return answer(Console.Out, Console.Error);
        if (AttachConsole(OfParent) || Marshal.GetLastPInvokeError() == HasConsole)
        {
            Console.WriteLine(); // the console has not waited, and shows its prompt already
            return answer(Console.Out, Console.Error);
        }

        using var text = new StringWriter();
        int exitCode = answer(text, text);
        MessageBox(0, text.ToString(), "Tessary", 0);
        return exitCode;
    }

    /// <summary>A file or another program reads the answer. Borrowing a console would take its place.</summary>
    [SupportedOSPlatform("windows")]
    private static bool IsRedirected()
    {
        // A window program may be left with the number of a handle that it never got, and that now stands for something else.
        bool isWritable = Console.OpenStandardOutput() != Stream.Null;
        return isWritable && GetFileType(GetStdHandle(StandardOutput)) is FileType.Disk or FileType.Pipe;
    }

    [SupportedOSPlatform("windows")]
    [LibraryImport("kernel32.dll")]
    private static partial nint GetStdHandle(int which);

    [SupportedOSPlatform("windows")]
    [LibraryImport("kernel32.dll")]
    private static partial FileType GetFileType(nint handle);

    [SupportedOSPlatform("windows")]
    [LibraryImport("kernel32.dll", SetLastError = true)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);

    [SupportedOSPlatform("windows")]
    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
