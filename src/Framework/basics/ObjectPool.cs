namespace Tessary.Framework;

/// <summary>The pool that all users of a class share. The object that has been free longest is handed out first. Main thread only.</summary>
public class ObjectPool<T>(Lock? guard = null) : IObjectPool where T : PooledObject, new()
{
    private static ObjectPool<T>? sInstance;

    private readonly PooledObjectQueue _free = new(static () => new T(), guard);

    public static int FreeCount => sInstance?._free.FreeCount ?? 0;

    public static int InstanceCount => sInstance?._free.InstanceCount ?? 0;

    public static T Acquire() => (sInstance ??= new()).DoAcquire();

    public T DoAcquire() => (T)_free.Take(this);

    public void Release(PooledObject obj) => _free.Return(obj);
}

/// <summary>A pool that workers may share. Objects are told outside the lock.</summary>
public sealed class ObjectPoolThreadSafe<T>() : ObjectPool<T>(new Lock()) where T : PooledObject, new();
