namespace Tessary.Framework;

public interface IObjectPool
{
    void Release(PooledObject obj);
}

/// <summary>Knows the pool that handed it out and goes back there by itself.</summary>
public abstract class PooledObject
{
    /// <summary>Null while the object is free or was made by hand.</summary>
    internal IObjectPool? objectPool { get; set; }

    /// <summary>1 for the first object that its pool made, and so on; kept for life.</summary>
    public long instanceID { get; internal set; }

    /// <summary>Giving an object back twice does no harm.</summary>
    public void Release() => objectPool?.Release(this);

    /// <summary>Called each time the object is handed out.</summary>
    public virtual void OnCreate() { }

    /// <summary>Called each time the object comes back.</summary>
    public virtual void OnRelease() { }
}
