using System.IO.Compression;
using System.Text;
using Engine;
using Tessary.Core;
using Tessary.Projects;
using Tessary.Proxy;

namespace Tessary.Scenes;

/// <summary>What the host may ask while the scene is open.</summary>
internal partial class IDE
{
    protected virtual void AnswerHost()
    {
        IDEProxy.GetSb3DataProxy = GetSb3Data;
        IDEProxy.GetVideoDataProxy = GetVideoData;
        IDEProxy.GetSnapshotZipDataProxy = GetSnapshotZipData;
        IDEProxy.GetSb3JsonProxy = GetSb3Json;
        IDEProxy.Sb3ChangedProxy = () => context?.uiManager is { Sb3Changed: true };
        IDEProxy.ClearTrackData();
        IDEProxy.CodeBlocksCountProxy = () => context?.targetManager.GetBlockCount(null, countInvisible: false) ?? 0;
        IDEProxy.DragBlocksCountProxy = () => context?.DragBlockTimes ?? 0;
    }

    private static void IgnoreHost()
    {
        IDEProxy.GetSb3DataProxy = IDEProxy.GetVideoDataProxy = IDEProxy.GetSnapshotZipDataProxy = null;
        IDEProxy.GetSb3JsonProxy = null;
        IDEProxy.Sb3ChangedProxy = null;
        IDEProxy.Redo = null;
        IDEProxy.CodeBlocksCountProxy = IDEProxy.DragBlocksCountProxy = null;
    }

    /// <summary>Videos are not made.</summary>
    private static void GetVideoData(Action<byte[]?> answer) => answer(null);

    private void GetSb3Json(Action<string?> answer) => GetSb3JsonAsync(answer).Forget();

    protected void GetSb3Data(Action<byte[]?> answer) => GetSb3DataAsync(answer).Forget();

    protected void GetSnapshotZipData(Action<byte[]?> answer) => GetSnapshotZipDataAsync(answer).Forget();

    private Task GetSb3JsonAsync(Action<string?> answer) => Answer(answer, async scene =>
    {
        await Wait.EndOfFrame(Lifetime);
        return Sb3.Serialize(scene).ToJsonString();
    });

    private Task GetSb3DataAsync(Action<byte[]?> answer) => Answer(answer, scene => scene.uiManager.HandOut());

    private Task GetSnapshotZipDataAsync(Action<byte[]?> answer) => Answer(answer, scene => Task.FromResult(ZipDocument(scene)));

    private static byte[] ZipDocument(Context scene)
    {
        using var file = new MemoryStream();
        using (var zip = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = zip.CreateEntry("project.json").Open())
            entry.Write(Encoding.UTF8.GetBytes(Sb3.Serialize(scene).ToJsonString()));
        return file.ToArray();
    }

    /// <summary>The host waits for its answer, so it gets one in any case: null when there is none to be had.</summary>
    private async Task Answer<T>(Action<T?> answer, Func<Context, Task<T>> ask) where T : class
    {
        T? result = null;
        try
        {
            // While loading, an empty project would take the place of the child's work, or the next lesson's that of the last.
            if (HasProject && context is { } scene) result = await ask(scene);
        }
        catch (OperationCanceledException)
        {
            // The scene has ended first.
        }
        catch (Exception e)
        {
            EngineLog.Error(e, "The host gets no project");
        }
        answer(result);
    }
}
