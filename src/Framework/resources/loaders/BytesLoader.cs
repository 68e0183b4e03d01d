/*
 * Delivers a file's bytes in one of two ways: in async mode through a held WwwLoader, which needs
 * the path with its file protocol, otherwise by a direct read of the plain path.
 */
using System.Collections;

namespace Tessary.Framework;

/// <summary>Reads a file of the app's package, or its downloaded copy.</summary>
public sealed class BytesLoader : AbstractResourceLoader
{
    public byte[]? Bytes => resultObject as byte[];

    public override int loadedBytes => Bytes?.Length ?? 0;

    public static BytesLoader StartLoad(string path, bool asyncMode = true) => CreateLoader<BytesLoader>(path, null, async: asyncMode);

    protected override void OnCreate(object? initArg)
    {
        ResourceModule.GetResourceFullPath(url, withFileProtocol: isAsyncMode, out string? path);
        if (path is null) Fail("[BytesLoader]Not Found : " + url);
        else Run(isAsyncMode ? Request(path) : Read(path));
    }

    /// <summary>
    /// Has a single step, which Run takes at once; an exception from the read becomes a failed
    /// load.
    /// </summary>
    private IEnumerator Read(string path)
    {
        ResourceModule.LogRequest("Bytes.Sync", path);
        byte[] bytes = ResourceModule.ReadAllBytes(path);
        ResourceModule.LogLoadTime("Bytes.Sync", path, startTime);
        Finish(bytes);
        yield break;
    }

    private IEnumerator Request(string address)
    {
        WwwLoader request = Hold(WwwLoader.StartLoad(address));
        while (!request.isCompleted)
        {
            progress = request.progress;
            yield return null;
        }

        // data is never null and so can't show a failure; an empty file is a success with zero
        // bytes.
        if (request.resultObject is null) Fail("[BytesLoader]Error Load WWW: " + url);
        else Finish(request.data);
    }
}
