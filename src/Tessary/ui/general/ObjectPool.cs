/*
 * Keeps released objects for reuse and makes a new one when none is left. ObjectListPool puts one
 * such pool of 20 behind each element type.
 */
using Engine;

namespace Tessary.UI.Core;

/// <summary>A bounded stack of objects to be used again, as they were left. Main thread only.</summary>
internal sealed class ObjectPool<T> where T : class, new()
{
    private readonly Stack<T> _stack = [];

    public ObjectPool(int maxSize = 100) => this.maxSize = maxSize;

    public int maxSize
    {
        get;
        set
        {
            // A negative size becomes 0, which keeps nothing; a smaller size drops the surplus at
            // once.
            field = Math.Max(value, 0);
            while (_stack.Count > field) _stack.Pop();
        }
    }

    public int Size() => _stack.Count;

    public void Clear() => _stack.Clear();

    public T Get() => _stack.TryPop(out T? element) ? element : new T();

    public void Release(T element)
    {
        if (_stack.TryPeek(out T? top) && ReferenceEquals(top, element))
            EngineLog.Error("Internal error. Trying to destroy object that is already released to pool.");
        else if (_stack.Count < maxSize) _stack.Push(element);
    }
}

internal static class ObjectListPool<T>
{
    private static readonly ObjectPool<List<T>> Pool = new(20);

    public static List<T> Get() => Pool.Get();

    public static void Release(List<T> list)
    {
        // Cleared before it is stored, so the pool doesn't keep the items alive and Get hands out
        // empty lists.
        list.Clear();
        Pool.Release(list);
    }
}
