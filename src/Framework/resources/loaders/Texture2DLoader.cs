/*
 * Gets a picture's bytes through a held BytesLoader and decodes them into a Texture that this
 * loader owns and disposes.
 */
using System.Collections;
using Engine;

namespace Tessary.Framework;

/// <summary>Loads a picture that lies in a file of its own, outside the bundles.</summary>
public sealed class Texture2DLoader : AbstractResourceLoader
{
    private BytesLoader? _file;

    public Texture? texture => resultObject as Texture;

    public override int loadedBytes => _file?.loadedBytes ?? 0;

    public static Texture2DLoader StartLoad(string url, Action<bool>? callback = null, bool asyncMode = true) =>
        CreateLoader<Texture2DLoader>(url, OutcomeTo(callback), async: asyncMode);

    protected override void OnCreate(object? initArg) => Run(Load());

    /// <summary>
    /// Runs before the result is cleared, so texture is still there; after a failure it is null.
    /// </summary>
    protected override void OnDispose() => texture?.Dispose();

    private IEnumerator Load()
    {
        _file = Hold(BytesLoader.StartLoad(url, isAsyncMode));
        while (!_file.isCompleted) yield return null;
        // The bytes are taken before LetGo, since a disposed BytesLoader has no result;
        // loadedBytes is 0 from then on.
        byte[]? bytes = _file.Bytes;
        LetGo(_file);
        _file = null;
        if (bytes is null) Fail("[Texture2DLoader]Load Failed(Error) when Finished: " + url);
        else if (ImageCodec.TryDecode(bytes, out Texture? decoded, out _)) Finish(decoded);
        else Fail("[Texture2DLoader]Invalid bytes: " + url);
    }
}
