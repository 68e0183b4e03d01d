using System.Collections;
using Engine;

namespace Tessary.Framework;

/// <summary>
/// The base of all loaders. One that is released is only parked, so that what is soon asked for again is not loaded twice;
/// the next collection disposes it. Main thread only.
/// </summary>
public abstract partial class AbstractResourceLoader : IResourceLoader
{
    private readonly List<FinishCallback> _callbacks = [];
    private readonly List<AbstractResourceLoader> _held = [];
    private bool _isDisposed;

    public delegate void FinishCallback(bool isOk, object? resultObject);

    public event Action<string>? setDescEvent;

    public event Action? disposeEvent;

    public object? resultObject { get; private set; }

    public bool isCompleted { get; private set; }

    public bool isError { get; private set; }

    public string error { get; private set; } = "";

    public bool isSuccess => !isError && resultObject != null && !willDispose;

    public float progress { get; protected set; }

    public int refCount { get; private set; }

    public string url { get; private set; } = "";

    public float creationTime { get; } = AppEnvironment.Time;

    public float startTime { get; private set; }

    public float finishTime { get; private set; }

    public float usedTime => finishTime - startTime;

    public bool isAsyncMode { get; private set; } = true;

    /// <summary>It is shared with nobody.</summary>
    public bool isForceNew { get; private set; }

    /// <summary>Its last holder has released it.</summary>
    public bool willDispose { get; private set; }

    public abstract int loadedBytes { get; }

    public string desc
    {
        get;
        set
        {
            field = value;
            setDescEvent?.Invoke(value);
        }
    } = "";

    /// <summary>Runs at once when the load is over.</summary>
    public void AddCallback(FinishCallback? callback)
    {
        if (callback is null) return;
        if (!isCompleted)
        {
            _callbacks.Add(callback);
            return;
        }

        if (resultObject is null) InternalLog.Warn("Null ResultObject {0}", url);
        callback(resultObject != null, resultObject);
    }

    public void OnError(string msg)
    {
        error = msg;
        InternalLog.Error(msg);
    }

    public virtual void SetRefCount(int count) => refCount = count;

    /// <summary>Starts the work.</summary>
    protected virtual void OnCreate(object? initArg) { }

    /// <summary>Frees the result. The loaders that it holds are released afterwards.</summary>
    protected virtual void OnDispose() { }

    /// <summary>The program ends.</summary>
    protected virtual void DoCleanup() { }

    /// <summary>Runs the steps, the first at once and then one in each frame. When they throw, the load fails.</summary>
    protected void Run(IEnumerator steps)
    {
        startTime = AppEnvironment.Time;
        AsyncCoroutineRunner.Run(Guarded());

        IEnumerator Guarded()
        {
            while (TryStep(steps)) yield return null;
        }
    }

    /// <summary>Keeps a loader until this one fails or is disposed.</summary>
    protected T Hold<T>(T loader) where T : AbstractResourceLoader
    {
        _held.Add(loader);
        return loader;
    }

    /// <summary>Releases a held loader early.</summary>
    protected void LetGo(AbstractResourceLoader loader)
    {
        if (_held.Remove(loader)) loader.Release();
    }

    protected void Fail(string message)
    {
        OnError(message);
        Finish(null);
    }

    /// <param name="result">Null when the load has failed.</param>
    protected void Finish(object? result)
    {
        object? handedOut = willDispose ? null : result;
        resultObject = result;
        progress = 1;
        isError = handedOut is null;
        finishTime = AppEnvironment.Time;
        isCompleted = true;
        if (result is null) ReleaseHeld();
        if (willDispose) InternalLog.Trace("ResourceLoader.OnFinish, 准备Disposed. " + url);
        // The collection has passed already and will not come back.
        if (_isDisposed) FreeResult();

        FinishCallback[] callbacks = [.. _callbacks];
        _callbacks.Clear();
        foreach (FinishCallback callback in callbacks)
        {
            try
            {
                callback(handedOut != null, handedOut);
            }
            catch (Exception failure)
            {
                EngineLog.Error(failure, $"The result of {url} could not be handled");
            }
        }
    }

    private bool TryStep(IEnumerator steps)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception failure) when (!isCompleted)
        {
            Fail($"[{GetType().Name}]{url}: {failure.Message}");
            return false;
        }
    }

    private void FreeResult()
    {
        try
        {
            OnDispose();
        }
        finally
        {
            resultObject = null;
            ReleaseHeld();
        }
    }

    private void ReleaseHeld()
    {
        foreach (AbstractResourceLoader loader in _held) loader.Release();
        _held.Clear();
    }
}
