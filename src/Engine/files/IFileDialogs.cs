namespace Engine;

/// <param name="Name">That of the first filter is the title of the dialog.</param>
/// <param name="Extensions">Without dots: "sb3".</param>
public sealed record FileFilter(string Name, params string[] Extensions);

/// <summary>What the user answered.</summary>
/// <param name="Paths">Empty when the dialog was cancelled or could not be shown.</param>
/// <param name="Problem">Why it could not be shown; else null.</param>
public sealed record FileChoice(IReadOnlyList<string> Paths, string? Problem = null)
{
    public string? Path => Paths.Count > 0 ? Paths[0] : null;

    /// <summary>If a file has exactly this path, the user has agreed to replace it.</summary>
    public bool MayReplace { get; init; }
}

/// <summary>The system's own dialogs. Call them on the main thread; the answer comes back there.</summary>
public interface IFileDialogs
{
    Task<FileChoice> Open(IReadOnlyList<FileFilter> filters, string? folder = null, bool allowMany = false);

    /// <param name="suggestion">A file name, or a whole path.</param>
    Task<FileChoice> Save(IReadOnlyList<FileFilter> filters, string? suggestion = null);
}
