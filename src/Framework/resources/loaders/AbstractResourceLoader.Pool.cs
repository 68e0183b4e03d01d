using System.Diagnostics;
using Tessary.Core;

namespace Tessary.Framework;

public abstract partial class AbstractResourceLoader
{
    /// <summary>Seconds between two collections.</summary>
    public const float GcIntervalTime = 10;

    /// <summary>A released loader is spared by no collection, however young it is.</summary>
    public const float DelayDisposeTime = 0;

    private Key _key;

    /// <summary>How many released loaders wait for the next collection.</summary>
    public static int UnUsedLoaderCount => Pool.UnUsesLoaders.Count;

    private static State Pool => ProgramState.Of<State>();

    /// <summary>How many shared loaders of a class there are, released ones included.</summary>
    public static int GetCount<T>() where T : AbstractResourceLoader => Pool.Loaders.Values.Count(loader => loader is T);

    public static void CheckGcCollect()
    {
        State pool = Pool;
        if (AppEnvironment.Time - pool.LastGcTime < GcIntervalTime) return;
        DoGarbageCollect();
        pool.LastGcTime = AppEnvironment.Time;
    }

    /// <summary>Disposes the released loaders. What they release in turn waits for the next collection.</summary>
    public static void DoGarbageCollect()
    {
        if (UnUsedLoaderCount == 0) return;
        foreach (AbstractResourceLoader loader in Pool.UnUsesLoaders.ToArray()) loader.Collect();
    }

    public static void Cleanup()
    {
        foreach (AbstractResourceLoader loader in Pool.Loaders.Values.ToArray()) loader.DoCleanup();
    }

    public void Release()
    {
        if (--refCount > 0) return;
        if (refCount < 0)
        {
            InternalLog.Error("[{3}]RefCount< 0, {0} : {1}, NowRefCount: {2}, Will be fix to 0", GetType().Name, url, refCount, GetType());
            refCount = 0;
        }

        if (!willDispose) Pool.UnUsesLoaders.Add(this);
        willDispose = true;
    }

    /// <param name="now">Also disposes everything that is released.</param>
    public void Release(bool now)
    {
        Release();
        if (now) ResourceModule.Collect();
    }

    /// <summary>The loader that is shared for this class, url and argument, with one holder more.</summary>
    protected static T CreateLoader<T>(
        string URL, FinishCallback? callback, bool forceNew = false, bool async = true, object? initArg = null)
        where T : AbstractResourceLoader, new()
    {
        if (string.IsNullOrEmpty(URL)) InternalLog.Error("{0}.CreateLoader: url为空", typeof(T).Name);
        var key = new Key(typeof(T), URL, initArg);
        AbstractResourceLoader? loader = forceNew ? null : Pool.Loaders.GetValueOrDefault(key);
        // A failure that nobody holds any more is not worth sharing: try again.
        if (loader is { willDispose: true, isCompleted: true, resultObject: null })
        {
            loader.Collect();
            loader = null;
        }

        if (loader is null)
        {
            loader = new T { _key = key, url = URL, isForceNew = forceNew, isAsyncMode = async };
            if (!forceNew) Pool.Loaders[key] = loader;
            loader.OnCreate(initArg);
            if (Debugger.IsAttached) ResourceLoaderDebugger.Create(typeof(T).Name, loader);
        }

        loader.refCount++;
        if (loader.willDispose) Pool.UnUsesLoaders.Remove(loader);
        loader.willDispose = false;
        loader.AddCallback(callback);
        return (T)loader;
    }

    /// <summary>Hands on only whether it went well.</summary>
    protected static FinishCallback? OutcomeTo(Action<bool>? callback) => callback is null ? null : (isOk, _) => callback(isOk);

    private void Collect()
    {
        if (!Pool.UnUsesLoaders.Remove(this)) return;
        try
        {
            Dispose();
        }
        catch (Exception failure)
        {
            InternalLog.Write(LogLevel.Error, failure, "DoGarbageCollect");
        }
    }

    private void Dispose()
    {
        _isDisposed = true;
        if (!isForceNew && !Pool.Loaders.Remove(_key))
            InternalLog.Warn("[{0}:Dispose]No Url: {1}, Cur RefCount: {2}", GetType().Name, url, refCount);
        disposeEvent?.Invoke();
        if (isCompleted) FreeResult();
    }

    private readonly record struct Key(Type Kind, string Url, object? Argument);

    private sealed class State
    {
        public Dictionary<Key, AbstractResourceLoader> Loaders { get; } = [];

        /// <summary>In the order of their release.</summary>
        public List<AbstractResourceLoader> UnUsesLoaders { get; } = [];

        public float LastGcTime { get; set; }
    }
}
