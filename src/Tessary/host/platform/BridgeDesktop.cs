using Engine;
using Tessary.Blockwork;

namespace Tessary.Platforms;

/// <summary>A desktop: the user's own files, and the language of the system.</summary>
internal sealed class BridgeDesktop(IFileDialogs dialogs) : BridgeBase
{
    private static readonly string[] Pictures = ["png", "jpg", "jpeg", "bmp", "gif", "webp"];

    public override async Task<IReadOnlyList<string>?> OpenFileBrowser(
        string title, string baseDirectory, IReadOnlyList<string> extensions, bool multiselect) =>
        Answer(await dialogs.Open(Filters(title, extensions), NullIfEmpty(baseDirectory), multiselect));

    public override async Task<IReadOnlyList<string>?> SaveFileBrowser(
        string title, string baseDirectory, IReadOnlyList<string> extensions, bool multiselect) =>
        Answer(await dialogs.Save(Filters(title, extensions), NullIfEmpty(baseDirectory)));

    public override async Task<IReadOnlyList<(Texture texture, string md5)>?> GetImageFromDiskAsync(int maxWidth, int maxHeight) =>
        await OpenFileBrowser(Texts.PictureFiles.In(VEStaticData.LocaleLanguage), "", Pictures, multiselect: true) is { } paths
            ? await PlatformUtils.LoadTexturesAsync(maxWidth, maxHeight, paths)
            : null;

    public override long UsedMemorySize() => Environment.WorkingSet;

    /// <summary>English for all who don't read Chinese.</summary>
    public override string GetLanguage() => SystemLocale.Language == "zh" ? "zh" : "en";

    /// <exception cref="IOException">The system has no such dialog.</exception>
    private static IReadOnlyList<string>? Answer(FileChoice choice) =>
        choice.Problem is { } problem ? throw new IOException(problem) : choice.Paths.Count > 0 ? choice.Paths : null;

    /// <summary>Without extensions, all files are shown.</summary>
    private static FileFilter[] Filters(string title, IReadOnlyList<string> extensions) =>
        extensions.Count > 0 ? [new FileFilter(title, [.. extensions])] : [];

    private static string? NullIfEmpty(string text) => text.Length > 0 ? text : null;
}
