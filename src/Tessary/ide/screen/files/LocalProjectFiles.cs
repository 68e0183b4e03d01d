using Engine;
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.Projects;
using Tessary.Proxy;
using Tessary.Scenes;
using static Tessary.Blockwork.ConfirmPanel;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>Opens and saves projects on this computer, with all questions that belong to that.</summary>
internal sealed class LocalProjectFiles(Context context)
{
    public const string Extension = "sb3";

    /// <summary>Projects in the older format open too, and are saved in the present one.</summary>
    public static readonly string[] Readable = [Extension, "sb2"];

    // "No space left" and "quota exceeded" on Unix, the two codes for a full disk on Windows.
    private static readonly int[] DiskFullCodes = [28, 122, unchecked((int)0x80070070), unchecked((int)0x80070027)];

    private string? _lessonOfWork; // another window may save something else to that file
    private (string Path, DateTime WrittenAt)? _saved; // replaced without a question, unless another window has written there since

    /// <summary>Null while the project has no file of its own.</summary>
    public string? OwnFile
    {
        get;
        private set
        {
            field = value is null ? null : Path.GetFullPath(value);
            if (Path.GetDirectoryName(field) is { } folder) Settings.ProjectFolder = folder;
        }
    }

    /// <summary>The file that the project came from, whoever it belongs to; null for a new project.</summary>
    public string? OpenedFile { get; private set; }

    /// <summary>What starting over opens: the lesson's file or address, also when a student's saved work was opened.</summary>
    public string? Beginning =>
        SceneStart.IsAddress(Lesson) || File.Exists(Lesson) ? Lesson : ShippedLesson.Named(Path.GetFileName(Lesson))?.File ?? OpenedFile;

    /// <summary>The project came from a file, and the app that keeps the child's work doesn't have it yet.</summary>
    public bool IsNewToApp => IsKeptByApp && OpenedFile is not null;

    private static bool IsLesson => IDEProxy.IsChallengeMode || IDEProxy.IsOverseaMode;

    /// <summary>A teacher's work belongs in files, also in an app.</summary>
    private bool IsKeptByApp => context.shell.BelongsToApp && !IDEProxy.IsTeacherMode;

    private UIManager Screen => context.uiManager;

    private UserSettings Settings => context.shell.Settings;

    private string Lesson => OpenedFile is null ? DataManager.Instance.dataChapter.chapterUrl : _lessonOfWork ?? OpenedFile;

    /// <summary>
    /// A lesson stays the teacher's: a student's work goes into a new file, so that starting over finds the lesson as it was. So does
    /// anybody's work on a sample, which belongs to the program.
    /// </summary>
    public void Opened(string path)
    {
        OpenedFile = Path.GetFullPath(path);
        _lessonOfWork = Settings.LessonOf(OpenedFile);
        bool isTeachers = IsLesson && !IDEProxy.IsTeacherMode && _lessonOfWork is null;
        string samples = IDELauncher.SampleLessons + Path.DirectorySeparatorChar;
        bool isSample = OpenedFile.StartsWith(samples, StringComparison.OrdinalIgnoreCase); // most systems take a path in any case
        if (!isTeachers && !isSample) OwnFile = path;
    }

    /// <summary>Lets the user choose a project to take the place of the open one.</summary>
    public void Open() => Leave(() => ChooseAndOpen().Forget());

    public void Open(string path) => Leave(() => OpenIfWhole(path).Forget());

    public async Task Save()
    {
        bool isPresentFormat = OwnFile?.EndsWith("." + Extension, StringComparison.OrdinalIgnoreCase) == true;
        string? namesake = OwnFile ?? OpenedFile;
        string name = namesake is null ? context.Text(Texts.NewProjectName) : ShippedLesson.TitleIn(context.currentLanguage, namesake);
        string suggestion = isPresentFormat && OwnFile is { } own ? own : UnusedPath(Settings.ProjectFolder, name);
        string title = context.Text(Texts.SaveTitle);
        if (await Choose(() => context.platformService.SaveFileBrowser(title, suggestion, [Extension], false)) is not { } path) return;
        if (!path.EndsWith("." + Extension, StringComparison.OrdinalIgnoreCase)) path += "." + Extension;
        if (!File.Exists(path) || path == context.platformService.ReplaceablePath || IsOwnWork(path))
        {
            await SaveSb3(path);
            return;
        }
        // Not every dialog asks, and none asks about a name that got its extension afterwards.
        var question = new ConfirmPanel { ConfirmsByEnter = true };
        Screen.Root?.Add(question);
        question.Show(
            ConfirmPanelType.BothBtn, context.Text(Texts.ReplaceFile, Path.GetFileName(path)), context.Text(Texts.Replace),
            context.Text(LanguageId.cancel), _ => SaveSb3(path).Forget());
    }

    /// <summary>Says why a project could not be opened, and offers to choose another file.</summary>
    public void TellFailure(string? reason)
    {
        string text = $"{context.Text(Texts.CouldNotOpen)}\n{reason}".TrimEnd();
        Screen.ShowConfirmPanel(ConfirmPanelType.BothBtn, text, context.Text(Texts.OpenAnother), context.Text(Texts.Cancel), OpenAnother);

        // That another project takes the place of an app's work has been agreed to.
        void OpenAnother() => Screen.Leave(LanguageId.sureToLoadNextSB3, () => ChooseAndOpen().Forget());
    }

    /// <summary>What is opened takes the place of the work that an app keeps for the lesson, also when all changes are saved.</summary>
    private void Leave(Action open)
    {
        if (IsKeptByApp && context.Chapter.HasDraft) Screen.Leave(Screen.AskToReplaceWork, open);
        else Screen.Leave(LanguageId.sureToLoadNextSB3, open);
    }

    private bool IsOwnWork(string path) => (Path.GetFullPath(path), File.GetLastWriteTimeUtc(path)) == _saved;

    private static string UnusedPath(string folder, string name)
    {
        string path = Path.Combine(folder, $"{name}.{Extension}");
        for (int number = 2; Path.Exists(path); number++) path = Path.Combine(folder, $"{name} {number}.{Extension}");
        return path;
    }

    private async Task ChooseAndOpen()
    {
        var (title, folder) = (context.Text(Texts.OpenTitle), Settings.ProjectFolder);
        if (await Choose(() => context.platformService.OpenFileBrowser(title, folder, Readable, false)) is { } path)
            await OpenIfWhole(path);
    }

    /// <summary>Null when the user chose nothing.</summary>
    private async Task<string?> Choose(Func<Task<IReadOnlyList<string>?>> showDialog)
    {
        using var cover = new ScreenCover(context);
        return await showDialog().WaitAsync(Screen.Lifetime) is [{ Length: > 0 } path, ..] ? path : null;
    }

    /// <summary>The open project plays on until the file has proved to be a project.</summary>
    private async Task OpenIfWhole(string path)
    {
        using var waiting = new MiniLoading();
        waiting.Display(context);
        if (await ProjectLoader.FindFault(path).WaitAsync(Screen.Lifetime) is { } fault)
        {
            TellFailure(fault.GetText(context.currentLanguage));
            return;
        }
        context.Reload(context.shell.StartWith(path));
    }

    private Task SaveSb3(string path)
    {
        Task? earlier = Screen.Saving;
        Task<bool> save = TrySave(path);
        Screen.AddSave(save);
        ShowProgress(earlier, save).Forget();
        return save;
    }

    private async Task ShowProgress(Task? earlier, Task save)
    {
        if (earlier is not null) await Screen.ShowProgress(context.Text(Texts.SavedInTurn), earlier);
        await Screen.ShowProgress(context.Text(Texts.StillSaving), save);
    }

    private async Task<bool> TrySave(string path)
    {
        if (context.blockRunner.IsRunning) context.blockRunner.StopAll(); // which also removes the clones of a run that has ended
        int changes;
        // Another scene may be open when the file has been written.
        var (isLesson, lesson) = (IsLesson, IDEProxy.IsTeacherMode ? null : Lesson);
        try
        {
            // Saving swaps in a new file, which a folder allows whatever the old file says.
            if (new FileInfo(path) is { Exists: true, IsReadOnly: true }) throw new UnauthorizedAccessException("The file is read-only.");
            Task saving = ProjectSaver.SaveProject(context, path);
            changes = Screen.ChangeCount; // the saver has stored what was being painted or typed
            await saving;
        }
        catch (Exception e)
        {
            EngineLog.Warning($"The project was not saved: {e}");
            Screen.Tell($"{context.Text(LanguageId.failSaved)}\n{Explain(e)}");
            return false;
        }
        OwnFile = path = Path.GetFullPath(path);
        _saved = (path, File.GetLastWriteTimeUtc(path));
        Settings.NoteLesson(path, isLesson ? lesson : null);
        Screen.MarkSaved(changes);
        Screen.ShowToast(context.Text(LanguageId.successfullySaved));
        return true;
    }

    private string Explain(Exception failure) => failure switch
    {
        ProjectException fault => fault.GetText(context.currentLanguage),
        UnauthorizedAccessException => context.Text(Texts.MayNotWrite),
        IOException when DiskFullCodes.Contains(failure.HResult) => context.Text(Texts.DiskIsFull),
        _ => context.Text(Texts.CouldNotWrite),
    };
}
