/*
 * Turns loaders into waits that a routine polls through keepWaiting. Constructing a wait starts
 * its load. While the loader is unfinished, a poll calls WhileLoading; the first poll after it
 * finishes calls WhenLoaded, releases the loader and ends the wait. WaitLoadBytes and WaitDownload
 * report through callbacks, and WaitDownload also checks and stores the data.
 */
using Engine;

namespace Tessary.Framework;

/// <summary>Lets a routine wait for a loader, which it then releases.</summary>
public abstract class LoaderWait<TLoader>(TLoader started) : IWait where TLoader : AbstractResourceLoader
{
    private bool _isOver;

    /// <summary>
    /// Read results from it in the callback: once the wait is over it is released, and a later
    /// collection may dispose it if nobody else holds it.
    /// </summary>
    public TLoader loader => started;

    public bool keepWaiting
    {
        get
        {
            if (_isOver) return false;
            if (!loader.isCompleted)
            {
                WhileLoading();
                return true;
            }

            // Set before WhenLoaded, so a callback that throws or polls again can neither run
            // twice nor release the loader twice.
            _isOver = true;
            try
            {
                WhenLoaded();
            }
            finally
            {
                loader.Release();
            }

            return false;
        }
    }

    private protected virtual void WhileLoading() { }

    private protected virtual void WhenLoaded() { }
}

public sealed class WaitLoadTable(string tableName, bool asyncMode = true)
    : LoaderWait<TableLoader>(TableLoader.StartLoad(tableName, null, asyncMode));

/// <param name="callback">Not called when the load fails.</param>
public sealed class WaitLoadBytes(string url, WaitLoadBytes.OnFinish? callback, bool asyncMode = true)
    : LoaderWait<BytesLoader>(BytesLoader.StartLoad(url, asyncMode))
{
    public delegate void OnFinish(byte[] bytes);

    private protected override void WhenLoaded()
    {
        if (loader is { isSuccess: true, Bytes: { } bytes }) callback?.Invoke(bytes);
    }
}

/// <summary>Downloads into a file.</summary>
/// <param name="checkHash">The MD5 in upper case; empty for no check.</param>
public sealed class WaitDownload(
    string url, string toPath, string checkHash,
    WaitDownload.OnDownload? callback = null, WaitDownload.OnProgress? progress = null, int timeout = 0)
    : LoaderWait<WwwLoader>(WwwLoader.StartLoad(url, null, timeout))
{
    public delegate void OnDownload(bool isOk, byte[]? bytes);

    public delegate void OnProgress(WwwLoader loader);

    /// <exception cref="InvalidDataException">The bytes have another digest.</exception>
    internal static void Verify(byte[] bytes, string hash, string url)
    {
        if (hash.Length > 0 && Utils.Hash_Bytes(bytes) != hash)
            throw new InvalidDataException($"Download Error.invalid data. size={bytes.Length}, hash={hash}, {url}");
    }

    /// <summary>
    /// The poll that finds the load finished skips this, so a quick download may report no
    /// progress.
    /// </summary>
    private protected override void WhileLoading() => progress?.Invoke(loader);

    private protected override void WhenLoaded()
    {
        byte[]? bytes = loader.isSuccess ? loader.data : null;
        bool isStored = bytes != null && TryStore(bytes);
        // A failed download gives (false, null); one that arrived but failed the check or the
        // write gives (false, bytes).
        callback?.Invoke(isStored, bytes);
    }

    private bool TryStore(byte[] bytes)
    {
        try
        {
            // Checked first, so bytes with another digest never replace the file at toPath.
            Verify(bytes, checkHash, loader.url);
            ResourceModule.WriteAllBytes(toPath, bytes);
            return true;
        }
        catch (Exception failure) when (failure is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            InternalLog.Error(failure.Message);
            return false;
        }
    }
}
