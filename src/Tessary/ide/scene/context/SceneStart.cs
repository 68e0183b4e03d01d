using Tessary.Host;

namespace Tessary.Scenes;

/// <summary>What the next scene opens. Each way into a scene sets a new one, so a failed start leaves nothing behind.</summary>
/// <param name="LocalFile">Null for the project that the chapter names.</param>
/// <param name="StartsOver">It opens the lesson's starting project, whatever the child has saved.</param>
internal sealed record SceneStart(string? LocalFile = null, bool StartsOver = false)
{
    /// <param name="source">A file, or a web address, which goes into the chapter.</param>
    public static SceneStart From(string source)
    {
        if (!IsAddress(source)) return new(source);
        DataManager.Instance.dataChapter.chapterUrl = source;
        return new();
    }

    public static bool IsAddress(string source) => source.StartsWith("https://", StringComparison.Ordinal);
}
