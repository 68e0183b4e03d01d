using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Shows the dialogs of the desktop; a Linux without a portal and without zenity has none.</summary>
public sealed class SdlFileDialogs(SdlWindow window) : IFileDialogs
{
    public unsafe Task<FileChoice> Open(IReadOnlyList<FileFilter> filters, string? folder = null, bool allowMany = false)
    {
        var question = new Question(filters, folder);
        SDL_ShowOpenFileDialog(
            &OnAnswer, question.Self, window.Handle, question.Filters, filters.Count, question.Place, allowMany);
        return question.Answer.Task;
    }

    public async Task<FileChoice> Save(IReadOnlyList<FileFilter> filters, string? suggestion = null)
    {
        var choice = await Ask(filters, suggestion);
        if (choice.Path is not { } path) return choice;
        var whole = WithExtension(path, filters);
        // The user was not asked about replacing a file of the longer name.
        return whole == path || File.Exists(whole) ? choice : new FileChoice([whole]);
    }

    /// <summary>Not every system adds the extension. What follows the dot in "Cat 2.0" is none.</summary>
    internal static string WithExtension(string path, IReadOnlyList<FileFilter> filters)
    {
        var known = filters.SelectMany(filter => filter.Extensions).ToList();
        var isWhole = known.Count == 0 || known.Contains(Path.GetExtension(path).TrimStart('.'), StringComparer.OrdinalIgnoreCase);
        return isWhole ? path : $"{path}.{known[0]}";
    }

    private unsafe Task<FileChoice> Ask(IReadOnlyList<FileFilter> filters, string? suggestion)
    {
        var question = new Question(filters, suggestion);
        SDL_ShowSaveFileDialog(&OnAnswer, question.Self, window.Handle, question.Filters, filters.Count, question.Place);
        return question.Answer.Task;
    }

    // Comes from any thread.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void OnAnswer(IntPtr self, byte** files, int _)
    {
        var handle = GCHandle.FromIntPtr(self);
        var question = (Question)handle.Target!;
        handle.Free();
        FileChoice choice;
        if (files == null)
        {
            choice = new FileChoice([], SDL_GetError() ?? "The file dialog could not be shown.");
        }
        else
        {
            var paths = new List<string>();
            for (; *files != null; files++) paths.Add(Marshal.PtrToStringUTF8((IntPtr)(*files))!);
            choice = new FileChoice(paths);
        }
        question.Dispose();
        question.Answer.SetResult(choice);
    }

    /// <summary>Holds the texts of a dialog in native memory for as long as it is open.</summary>
    private sealed unsafe class Question : IDisposable
    {
        private readonly List<IntPtr> _texts = [];

        public Question(IReadOnlyList<FileFilter> filters, string? place)
        {
            Self = GCHandle.ToIntPtr(GCHandle.Alloc(this));
            Place = place is null ? null : Keep(place);
            Filters = (SDL_DialogFileFilter*)NativeMemory.Alloc((nuint)(filters.Count + 1), (nuint)sizeof(SDL_DialogFileFilter));
            for (var i = 0; i < filters.Count; i++)
            {
                Filters[i] = new SDL_DialogFileFilter
                {
                    name = Keep(filters[i].Name),
                    pattern = Keep(string.Join(';', filters[i].Extensions)),
                };
            }
        }

        public TaskCompletionSource<FileChoice> Answer { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public IntPtr Self { get; }

        public byte* Place { get; }

        public SDL_DialogFileFilter* Filters { get; }

        public void Dispose()
        {
            NativeMemory.Free(Filters);
            _texts.ForEach(Marshal.FreeCoTaskMem);
        }

        private byte* Keep(string text)
        {
            var copy = Marshal.StringToCoTaskMemUTF8(text);
            _texts.Add(copy);
            return (byte*)copy;
        }
    }
}
