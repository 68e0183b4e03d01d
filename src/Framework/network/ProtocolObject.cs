namespace Tessary.Framework.Network;

/// <summary>A message.</summary>
public interface IProtocolObject
{
    void Unmarshal(BytesReader reader);

    void Marshal(BytesWriter writer);

    void Release();
}

public interface IProtocolFactory
{
    /// <summary>Null for an unknown id.</summary>
    IProtocolObject? CreateProtocol(int id);
}

public interface IProtocolPool
{
    void Release(ProtocolObject obj);
}

/// <summary>A message that goes back to its <see cref="ProtocolPool{T}"/>; releasing it twice does no harm.</summary>
public abstract class ProtocolObject : PooledObject, IProtocolObject
{
    public abstract void Unmarshal(BytesReader reader);

    public abstract void Marshal(BytesWriter writer);
}

public sealed class ProtocolPool<T> : IProtocolPool where T : ProtocolObject, new()
{
    /// <summary>How many were ever made.</summary>
    public static int InstanceCount => ObjectPool<T>.InstanceCount;

    /// <summary>How many are free.</summary>
    public static int Count => ObjectPool<T>.FreeCount;

    public static T Get() => ObjectPool<T>.Acquire();

    public void Release(ProtocolObject obj) => obj.Release();
}
