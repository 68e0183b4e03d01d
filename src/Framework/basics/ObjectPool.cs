using Tessary.Core;

namespace Tessary.Framework;

/// <summary>The pool that all users of a class share. What has been free longest is handed out first. Main thread only.</summary>
public class ObjectPool<T>(Lock? guard = null) : IObjectPool where T : PooledObject, new()
{
    private readonly PooledObjectQueue _free = new(static () => new T(), guard);

    public static int FreeCount => Shared._free.FreeCount;

    public static int InstanceCount => Shared._free.InstanceCount;

    private static ObjectPool<T> Shared => ProgramState.Of<State>().Pool;

    public static T Acquire() => Shared.DoAcquire();

    public T DoAcquire() => (T)_free.Take(this);

    public void Release(PooledObject obj) => _free.Return(obj);

    private sealed class State
    {
        public ObjectPool<T> Pool { get; } = new();
    }
}

/// <summary>A pool that workers may share. The objects' callbacks run outside the lock.</summary>
public sealed class ObjectPoolThreadSafe<T>() : ObjectPool<T>(new Lock()) where T : PooledObject, new();
