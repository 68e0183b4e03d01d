/*
 * Hands out free objects in the order of their return and makes a new one when none is left. A
 * guard, if given, covers the queue and the count.
 */
namespace Tessary.Framework;

/// <summary>The free objects of one pool.</summary>
public sealed class PooledObjectQueue(Func<PooledObject> make, Lock? guard = null)
{
    private readonly Queue<PooledObject> _free = new(64);

    public int FreeCount => _free.Count;

    public int InstanceCount { get; private set; }

    public PooledObject Take(IObjectPool owner)
    {
        guard?.Enter();
        PooledObject? obj;
        try
        {
            if (!_free.TryDequeue(out obj))
            {
                obj = make();
                obj.instanceID = ++InstanceCount;
            }
        }
        finally
        {
            guard?.Exit();
        }

        // Set before OnCreate, so the callback can already call Release.
        obj.objectPool = owner;
        obj.OnCreate();
        return obj;
    }

    public void Return(PooledObject obj)
    {
        obj.OnRelease();
        // Cleared before queueing, because afterwards another thread may take the object and set
        // its owner.
        obj.objectPool = null;
        guard?.Enter();
        try
        {
            _free.Enqueue(obj);
        }
        finally
        {
            guard?.Exit();
        }
    }
}
