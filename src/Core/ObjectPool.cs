namespace Tessary.Core;

/// <summary>Objects to use again, the last one released first. They come back as they were released. Main thread only.</summary>
public sealed class ObjectPool<T> : IObjectPool where T : new()
{
    private readonly Stack<T> pool = new();

    public T GetObjectFromPool() => pool.TryPop(out T? free) ? free : new T();

    public void ReleaseObjectToPool(T obj) => pool.Push(obj);

    public void ClearPool() => pool.Clear();
}
