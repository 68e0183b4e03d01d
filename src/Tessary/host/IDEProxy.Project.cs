using Tessary.Host;

namespace Tessary.Proxy;

/// <summary>How the host gets the open project, and the project's way to the host.</summary>
public static partial class IDEProxy
{
    /// <summary>Its argument says whether the project must be saved before the next lesson begins.</summary>
    public static Action<bool>? NextChapterListener { get; set; }

    public static Action? IdeEnteredListener { get; set; }

    public static Action<string>? SaveSnapshotProxy { get; set; }

    /// <summary>Saves the project and answers 0 or an error code.</summary>
    public static Action<Action<int>>? SaveDraftProxy { get; set; }

    /// <summary>These are there while a scene is open. They answer null when the project could not be had.</summary>
    public static Action<Action<byte[]?>>? GetSb3DataProxy { get; set; }

    public static Action<Action<byte[]?>>? GetSnapshotZipDataProxy { get; set; }

    public static Action<Action<string?>>? GetSb3JsonProxy { get; set; }

    public static Action<Action<byte[]?>>? GetVideoDataProxy { get; set; }

    public static Func<bool>? Sb3ChangedProxy { get; set; }

    public static Func<int>? CodeBlocksCountProxy { get; set; }

    public static Func<int>? DragBlocksCountProxy { get; set; }

    /// <summary>Starts the lesson over.</summary>
    public static Action? Redo { get; set; }

    public static Action<bool>? CommitResultProxy { get; set; }

    public static Action? IdeLoadBeginCallback { get; set; }

    public static Action? IdeLoadFinishCallback { get; set; }

    /// <summary>Gets the stage of loading and the progress in percent.</summary>
    public static Action<string, int>? IdeLoadingProgressCallback { get; set; }

    /// <summary>The address that the project came from; empty for a local one.</summary>
    public static string _sb3Url { get; private set; } = "";

    public static string _snapshotUrl { get; private set; } = "";

    public static void SetSb3Url(string url) => _sb3Url = url;

    public static void SetSnapshotUrl(string url) => _snapshotUrl = url;

    public static void SaveSnapshot() => HostReport.Send(() => SaveSnapshotProxy?.Invoke(_sb3Url));
}
