using Tessary.Host;
using Tessary.Proxy;
using static Tessary.Core.Locale;

namespace Tessary.Scenes;

/// <summary>What the next scene opens. Each way into a scene sets a new one, so a failed start leaves nothing behind.</summary>
/// <param name="LocalFile">Null for the project that the chapter names.</param>
/// <param name="StartsOver">It opens the lesson's starting project, whatever the child has saved.</param>
/// <param name="Mode">Null to keep that of the scene before.</param>
/// <param name="Language">What the child has switched to; null for the language of the host or the desktop.</param>
internal sealed record SceneStart(
    string? LocalFile = null, bool StartsOver = false, TessaryMode? Mode = null, LocaleLanguage? Language = null)
{
    /// <summary>For a file or a web address. An address replaces the chapter's own.</summary>
    public static SceneStart From(string source)
    {
        if (!IsAddress(source)) return new(source);
        DataManager.Instance.dataChapter.chapterUrl = source;
        return new();
    }

    public static bool IsAddress(string source) => source.StartsWith("https://", StringComparison.Ordinal);
}
