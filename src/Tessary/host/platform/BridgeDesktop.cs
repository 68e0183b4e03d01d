using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Scenes;
using static Tessary.Core.Locale;

namespace Tessary.Platforms;

/// <summary>A desktop: the user's own files, and the language of the system. A host derives from it to take the work.</summary>
public class BridgeDesktop : BridgeBase
{
    private static readonly string[] Pictures = ["png", "jpg", "jpeg", "bmp", "gif", "webp"];

    /// <summary>English for all who don't read Chinese.</summary>
    internal virtual LocaleLanguage SystemLanguage => SystemLocale.Language == "zh" ? LocaleLanguage.zh : LocaleLanguage.en;

    private static IFileDialogs Dialogs =>
        ProgramState.Of<State>().Dialogs ?? throw new IOException("The program has no file dialogs.");

    /// <summary>The program says once how files are chosen in its window.</summary>
    public static void Use(IFileDialogs dialogs) => ProgramState.Of<State>().Dialogs = dialogs;

    public override async Task<IReadOnlyList<string>?> OpenFileBrowser(
        string title, string baseDirectory, IReadOnlyList<string> extensions, bool multiselect) =>
        Answer(await Dialogs.Open(Filters(title, extensions), NullIfEmpty(baseDirectory), multiselect));

    public override async Task<IReadOnlyList<string>?> SaveFileBrowser(
        string title, string baseDirectory, IReadOnlyList<string> extensions, bool multiselect)
    {
        FileChoice choice = await Dialogs.Save(Filters(title, extensions), NullIfEmpty(baseDirectory));
        ReplaceablePath = choice.MayReplace ? choice.Path : null;
        return Answer(choice);
    }

    public override async Task<IReadOnlyList<(Texture texture, string md5)>?> GetImageFromDiskAsync(int maxWidth, int maxHeight) =>
        await OpenFileBrowser(Texts.PictureFiles.In(VEStaticData.LocaleLanguage), "", Pictures, multiselect: true) is { } paths
            ? await GetImageFromPathsAsync(maxWidth, maxHeight, paths)
            : null;

    public override long UsedMemorySize() => Environment.WorkingSet;

    /// <summary>What the user has chosen, else the system's. A host that overrides it decides for each lesson that it enters.</summary>
    public override string GetLanguage() => $"{SceneHost.Current?.Find<UserSettings>()?.Language ?? SystemLanguage}";

    /// <exception cref="IOException">The system has no such dialog.</exception>
    private static IReadOnlyList<string>? Answer(FileChoice choice)
    {
        if (choice.Problem is { } problem) throw new IOException(problem);
        return choice.Paths.Count > 0 ? choice.Paths : null;
    }

    /// <summary>Without extensions, all files are shown.</summary>
    private static FileFilter[] Filters(string title, IReadOnlyList<string> extensions) =>
        extensions.Count > 0 ? [new FileFilter(title, [.. extensions])] : [];

    private static string? NullIfEmpty(string text) => text.Length > 0 ? text : null;

    private sealed class State
    {
        public IFileDialogs? Dialogs { get; set; }
    }
}
