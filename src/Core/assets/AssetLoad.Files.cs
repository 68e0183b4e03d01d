using System.Collections;
using Engine;

namespace Tessary.Core;

public static partial class AssetLoad
{
    private const double TextureTimeoutSeconds = 5;

    /// <summary>A routine that gives the bytes of a file, by its whole path.</summary>
    public static IEnumerator LoadBytesAsync(string path)
    {
        yield return Resources.Default.LoadBytes(path);
    }

    /// <summary>A routine that waits for an address to answer and then gives the finished <see cref="HttpTransfer"/>.</summary>
    public static IEnumerator LoadByRequset(string url)
    {
        var transfer = HttpTransfer.Start(new HttpRequest(url));
        yield return transfer;
        yield return transfer;
    }

    /// <summary>Null when the address has no picture to give.</summary>
    public static async Task<Texture?> LoadTextureByUrl(string url)
    {
        HttpTransfer transfer = await HttpTransfer.Start(new HttpRequest(url) { TimeoutSeconds = TextureTimeoutSeconds }).Completion;
        string? problem = transfer.Error;
        if (transfer.Outcome == HttpOutcome.Success && ImageCodec.TryDecode(transfer.Body, out Texture? texture, out problem))
            return texture;
        EngineLog.Error($"url request error = {problem}");
        return null;
    }
}
