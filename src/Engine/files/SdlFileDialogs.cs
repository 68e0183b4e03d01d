/*
 * Turns SDL's file dialogs, which answer through a callback, into tasks. Open and Save go through
 * Ask, which packs the settings into a Question, passes SDL a handle to it and returns the task of
 * its Answer. OnAnswer recovers the Question from that handle, frees its native memory and
 * completes the task. Save then settles the extension and whether the chosen file may be replaced.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Shows the dialogs of the desktop; a Linux without a desktop portal has none.</summary>
public sealed class SdlFileDialogs(SdlWindow window) : IFileDialogs
{
    public Task<FileChoice> Open(IReadOnlyList<FileFilter> filters, string? folder = null, bool allowMany = false) =>
        Ask(SDL_FileDialogType.SDL_FILEDIALOG_OPENFILE, filters, folder ?? ProgramFolders.Documents, allowMany);

    public async Task<FileChoice> Save(IReadOnlyList<FileFilter> filters, string? suggestion = null)
    {
        var choice = await Ask(SDL_FileDialogType.SDL_FILEDIALOG_SAVEFILE, filters, suggestion, allowMany: false);
        if (choice.Path is not { } path) return choice;
        // With "sb3" as the first extension, "Cat" becomes "Cat.sb3" here. If that file exists
        // already, the answer falls back to "Cat", the name the user did confirm.
        var whole = WithExtension(path, filters);
        // The user was not asked about replacing a file of the longer name.
        return whole == path || File.Exists(whole) ? choice with { MayReplace = true } : new FileChoice([whole]);
    }

    /// <summary>Not every system adds the extension. What follows the dot in "Cat 2.0" is none.</summary>
    internal static string WithExtension(string path, IReadOnlyList<FileFilter> filters)
    {
        var known = filters.SelectMany(filter => filter.Extensions).ToList();
        // Only a listed extension counts: "Cat 2.0" ends in "0" and becomes "Cat 2.0.sb3", while
        // "Cat.SB3" stays. Without known extensions the path stays as it is.
        var isWhole = known.Count == 0 || known.Contains(Path.GetExtension(path).TrimStart('.'), StringComparer.OrdinalIgnoreCase);
        return isWhole ? path : $"{path}.{known[0]}";
    }

    /// <summary>A cancelled zenity answers with one empty path.</summary>
    internal static FileChoice ChoiceOf(IEnumerable<string> paths) => new([.. paths.Where(path => path.Length > 0)]);

    private unsafe Task<FileChoice> Ask(SDL_FileDialogType type, IReadOnlyList<FileFilter> filters, string? place, bool allowMany)
    {
        // Without the separator, the dialog opens in the folder above.
        if (Directory.Exists(place) && !Path.EndsInDirectorySeparator(place)) place += Path.DirectorySeparatorChar;

        var question = new Question(filters);
        var properties = question.Properties;
        SDL_SetPointerProperty(properties, SDL_PROP_FILE_DIALOG_WINDOW_POINTER, (IntPtr)window.Handle);
        SDL_SetBooleanProperty(properties, SDL_PROP_FILE_DIALOG_MANY_BOOLEAN, allowMany);
        if (place is not null) SDL_SetStringProperty(properties, SDL_PROP_FILE_DIALOG_LOCATION_STRING, place);
        if (filters.Count > 0) SDL_SetStringProperty(properties, SDL_PROP_FILE_DIALOG_TITLE_STRING, filters[0].Name);
        SDL_ShowFileDialogWithProperties(type, &OnAnswer, question.Self, properties);
        // The answer may have come already. Answer is managed and can still be read after Dispose,
        // unlike the native memory.
        return question.Answer.Task;
    }

    // Comes from any thread.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void OnAnswer(IntPtr self, byte** files, int _)
    {
        // The handle is freed here, so a Question can take one answer only; the local variable
        // keeps it alive from then on.
        var handle = GCHandle<Question>.FromIntPtr(self);
        var question = handle.Target;
        handle.Dispose();
        FileChoice choice;
        if (files == null)
        {
            // A null list means failure, a list without paths a cancelled dialog. The error is
            // read before question.Dispose calls SDL again.
            choice = new FileChoice([], SDL_GetError() ?? "The file dialog could not be shown.");
        }
        else
        {
            var paths = new List<string>();
            for (; Marshal.PtrToStringUTF8((IntPtr)(*files)) is { } path; files++) paths.Add(path);
            choice = ChoiceOf(paths);
        }
        question.Dispose();
        question.Answer.SetResult(choice);
    }

    /// <summary>Holds the settings of a dialog in native memory for as long as it is open.</summary>
    private sealed unsafe class Question : IDisposable
    {
        private readonly List<IntPtr> _texts = [];
        private readonly SDL_DialogFileFilter* _filters;

        public Question(IReadOnlyList<FileFilter> filters)
        {
            // The handle keeps this object from being collected while native code holds nothing
            // but a number for it.
            Self = GCHandle<Question>.ToIntPtr(new(this));
            _filters = (SDL_DialogFileFilter*)NativeMemory.Alloc((nuint)(filters.Count + 1), (nuint)sizeof(SDL_DialogFileFilter));
            for (var i = 0; i < filters.Count; i++)
            {
                // The extensions "png" and "jpg" give the name "*.png, *.jpg" and the pattern
                // "png;jpg".
                _filters[i] = new SDL_DialogFileFilter
                {
                    name = Keep(string.Join(", ", filters[i].Extensions.Select(extension => $"*.{extension}"))),
                    pattern = Keep(string.Join(';', filters[i].Extensions)),
                };
            }

            if (filters.Count == 0) return;
            SDL_SetPointerProperty(Properties, SDL_PROP_FILE_DIALOG_FILTERS_POINTER, (IntPtr)_filters);
            SDL_SetNumberProperty(Properties, SDL_PROP_FILE_DIALOG_NFILTERS_NUMBER, filters.Count);
        }

        /// <summary>
        /// Whoever awaits the answer is not resumed inside SetResult, and so not within SDL's
        /// callback.
        /// </summary>
        public TaskCompletionSource<FileChoice> Answer { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public IntPtr Self { get; }

        public SDL_PropertiesID Properties { get; } = SDL_CreateProperties();

        public void Dispose()
        {
            // The properties point to the filters and these to the texts, so each goes before what
            // it refers to.
            SDL_DestroyProperties(Properties);
            NativeMemory.Free(_filters);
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
