using Engine;
using Tessary.Core;
using Tessary.Projects;
using Tessary.VM;

namespace Tessary.IDEGUI;

/// <summary>
/// Fetches and decodes the pictures and sounds of one opening of the library: shipped ones from their files, others from the web store.
/// A request gives null when its file can't be had, and is cancelled with its token or with this object.
/// </summary>
/// <param name="mBaseHost">Empty without a web store.</param>
internal sealed class WebRequestHelper(string mBaseHost, LocalHelper shipped) : IDisposable
{
    public const int MAX_CONNECTION = 36, MAX_CACHE_SIZE = 50 << 20;

    private readonly OrderedDictionary<string, byte[]> cachedDatas = []; // the least recently used first
    private readonly DownloadQueue _pictures = new(MAX_CONNECTION), _sounds = new(MAX_CONNECTION);
    private readonly CancellationTokenSource _end = new();

    public int cachedByteSize { get; private set; }

    public string FileNameToUrl(string fileName) => $"{mBaseHost}/internalapi/asset/{Uri.EscapeDataString(fileName)}/get/";

    /// <summary>The bytes of a picture that was requested, until newer ones push them out.</summary>
    public byte[]? GetFromCache(string? fileName) => cachedDatas.GetValueOrDefault(fileName ?? "");

    /// <summary>The picture belongs to the caller.</summary>
    public async Task<TextureAsset?> RequestImage(string fileName, CancellationToken token)
    {
        using var request = CancellationTokenSource.CreateLinkedTokenSource(token, _end.Token);
        if (await Fetch(fileName, _pictures, request.Token) is not { } file) return null;
        AddCache(fileName, file);
        return await Bytes2Texture(fileName, file, request.Token);
    }

    public async Task<AudioClip?> RequestSound(string fileName, CancellationToken token)
    {
        using var request = CancellationTokenSource.CreateLinkedTokenSource(token, _end.Token);
        return await Fetch(fileName, _sounds, request.Token) is { } file ? await Bytes2Sound(fileName, file, request.Token) : null;
    }

    public void OnLowMemory()
    {
        cachedDatas.Clear();
        cachedByteSize = 0;
    }

    public void Dispose()
    {
        _end.Cancel();
        OnLowMemory();
    }

    private async Task<byte[]?> Fetch(string fileName, DownloadQueue queue, CancellationToken cancel)
    {
        if (!AssetNames.IsPlain(fileName)) return null;
        await Wait.NextFrame(cancel); // cells that only fly past ask for nothing
        // Only downloads queue up, so a slow store does not hold back what is already here.
        byte[]? file = GetFromCache(fileName) ?? shipped.Read(fileName);
        if (file is null && mBaseHost.Length > 0) file = await queue.Run(() => Download(fileName, cancel), cancel);
        cancel.ThrowIfCancellationRequested();
        return file;
    }

    private async Task<byte[]?> Download(string fileName, CancellationToken cancel)
    {
        string url = FileNameToUrl(fileName);
        HttpTransfer transfer = await HttpTransfer.Start(new HttpRequest(url), cancel).Completion;
        cancel.ThrowIfCancellationRequested();
        bool hasArrived = transfer.Outcome == HttpOutcome.Success;
        if (hasArrived && fileName.StartsWith(MD5.Get(transfer.Body), StringComparison.OrdinalIgnoreCase)) return transfer.Body;
        EngineLog.Warning($"Download {url} error {(hasArrived ? "wrong content" : transfer.Error)}.");
        return null;
    }

    private static async Task<TextureAsset?> Bytes2Texture(string fileName, byte[] data, CancellationToken cancel)
    {
        if (!fileName.Contains(".svg", StringComparison.OrdinalIgnoreCase))
            return await Task.Run(() => ImageCodec.TryDecode(data, out Texture? bitmap, out _) ? new TextureAsset(bitmap) : null, cancel);

        var (texture, viewBox) = await SpriteTranslater.GetTexture(StringUtil.GetUTF8StringWithoutBOM(data), fileName, cancel);
        cancel.ThrowIfCancellationRequested();
        if (texture is null) EngineLog.Error("Bytes2Texture SVG Error: " + fileName);
        return new TextureAsset(texture, viewBox);
    }

    private static Task<AudioClip?> Bytes2Sound(string fileName, byte[] data, CancellationToken cancel) =>
        Task.Run(() => AudioClip.Decode(data, fileName), cancel);

    private void AddCache(string name, byte[] bytes)
    {
        if (HitCache(name)) return; // the name is a digest, so the bytes are the same
        cachedDatas.Add(name, bytes);
        cachedByteSize += bytes.Length;
        while (cachedByteSize > MAX_CACHE_SIZE)
        {
            cachedByteSize -= cachedDatas.GetAt(0).Value.Length;
            cachedDatas.RemoveAt(0);
        }
    }

    /// <summary>Marks a file as the most recently used. False when it is not cached.</summary>
    private bool HitCache(string name) => cachedDatas.Remove(name, out byte[]? bytes) && cachedDatas.TryAdd(name, bytes);
}
