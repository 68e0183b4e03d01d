using Engine;
using Tessary.Core;
using Tessary.Projects;
using Tessary.VM;

namespace Tessary.IDEGUI;

/// <summary>
/// Fetches and decodes the pictures and sounds of one opening of the library: shipped ones from their files, others from the web store.
/// The newest request goes first, for it is the one that the child is looking at.
/// </summary>
/// <param name="mBaseHost">Empty without a web store.</param>
internal sealed class WebRequestHelper(string mBaseHost, LocalHelper shipped) : IDisposable
{
    public const int MAX_CONNECTION = 36, MAX_CACHE_SIZE = 50 << 20;

    private readonly OrderedDictionary<string, byte[]> cachedDatas = []; // the least recently used first
    private readonly Slots _pictures = new(), _sounds = new();
    private readonly CancellationTokenSource _end = new();

    public int cachedByteSize { get; private set; }

    public string FileNameToUrl(string fileName) => $"{mBaseHost}/internalapi/asset/{Uri.EscapeDataString(fileName)}/get/";

    public byte[]? GetFromCache(string? fileName) => cachedDatas.GetValueOrDefault(fileName ?? "");

    /// <summary>Null when the file can't be had. The picture belongs to the caller.</summary>
    public Task<TextureAsset?> RequestImage(string fileName, CancellationToken token) =>
        Request(_pictures, fileName, token, async (file, cancel) =>
    {
        AddCache(fileName, file);
        return await Bytes2Texture(fileName, file, cancel);
    });

    /// <summary>Null when the file can't be had.</summary>
    public Task<AudioClip?> RequestSound(string fileName, CancellationToken token) =>
        Request(_sounds, fileName, token, (file, cancel) => Task.Run(() => AudioClip.Decode(file, fileName), cancel));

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

    private async Task<T?> Request<T>(Slots slots, string fileName, CancellationToken token,
        Func<byte[], CancellationToken, Task<T?>> decode)
        where T : class
    {
        if (!AssetNames.IsPlain(fileName)) return null;
        using var either = CancellationTokenSource.CreateLinkedTokenSource(token, _end.Token);
        await slots.Enter(either.Token);
        try
        {
            await Wait.NextFrame(either.Token); // cells that only fly past ask for nothing
            byte[]? file = GetFromCache(fileName) ?? shipped.Read(fileName) ?? await Download(fileName, either.Token);
            either.Token.ThrowIfCancellationRequested();
            return file is null ? null : await decode(file, either.Token);
        }
        finally
        {
            slots.Leave();
        }
    }

    private async Task<byte[]?> Download(string fileName, CancellationToken cancel)
    {
        if (mBaseHost.Length == 0) return null;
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

    private void AddCache(string name, byte[] bytes)
    {
        if (cachedDatas.Remove(name, out byte[]? before)) cachedByteSize -= before.Length;
        cachedDatas[name] = bytes;
        for (cachedByteSize += bytes.Length; cachedByteSize > MAX_CACHE_SIZE; cachedDatas.RemoveAt(0))
            cachedByteSize -= cachedDatas.GetAt(0).Value.Length;
    }

    /// <summary>Lets so many run at once; of those that wait, the newest is next.</summary>
    private sealed class Slots
    {
        private readonly Stack<TaskCompletionSource> waitingList = [];
        private int _running;

        public async Task Enter(CancellationToken cancel)
        {
            if (_running < MAX_CONNECTION)
            {
                _running++;
                return;
            }

            var turn = new TaskCompletionSource();
            waitingList.Push(turn);
            await using (cancel.Register(() => turn.TrySetCanceled(cancel))) await turn.Task;
        }

        public void Leave()
        {
            while (waitingList.TryPop(out TaskCompletionSource? next))
                if (next.TrySetResult()) return; // it takes the slot over
            _running--;
        }
    }
}
