using Engine;
using Tessary.Proxy;

namespace Scripts.Application;

/// <summary>The child's work. Every pull is answered: with null while no project is open, or when it can't be saved.</summary>
public static partial class TessaryProxy
{
    /// <summary>The project has unsaved changes.</summary>
    public static bool Sb3Changed => IDEProxy.Sb3ChangedProxy?.Invoke() ?? false;

    public static int CodeBlocksCount => IDEProxy.CodeBlocksCountProxy?.Invoke() ?? 0;

    public static int DragBlocksCount => IDEProxy.DragBlocksCountProxy?.Invoke() ?? 0;

    /// <summary>The project file.</summary>
    public static Task<byte[]?> GetSb3Data()
    {
        EngineLog.Info("GetSb3Data");
        return Pull(IDEProxy.GetSb3DataProxy, "IDEProxy.GetSb3DataProxy");
    }

    /// <summary>The project's document, without its pictures and sounds.</summary>
    public static Task<string?> GetSb3Json()
    {
        EngineLog.Info("GetSb3 Json");
        return Pull(IDEProxy.GetSb3JsonProxy, "IDEProxy.GetSb3JsonProxy");
    }

    /// <summary>A zip whose only entry is "project.json".</summary>
    public static Task<byte[]?> GetSnapshotZipData() => Pull(IDEProxy.GetSnapshotZipDataProxy, logName: null);

    private static async Task<T?> Pull<T>(Action<Action<T?>>? ask, string? logName) where T : class
    {
        if (ask is null) return null;
        if (logName is not null) EngineLog.Info(logName);
        var received = new TaskCompletionSource<T?>();
        ask(answer =>
        {
            if (logName is not null) EngineLog.Info($"{logName} return");
            received.TrySetResult(answer);
        });
        return await received.Task; // not a frame later, or a newer draft could overtake it
    }
}
