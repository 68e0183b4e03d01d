using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Makes objects by name and takes them back. Unlike registering, asking for one minds upper and lower case.</summary>
public sealed class PooledObjectFactory<T, TAttribute> : ObjectFactory<T, TAttribute>
    where T : PooledObject
    where TAttribute : NamedAttribute
{
    private readonly Dictionary<string, InternalObjectPool> mObjectPools = new(64);

    public override void AddDefinition(string name, Type type)
    {
        base.AddDefinition(name, type);
        mObjectPools.Add(name, new InternalObjectPool(type));
    }

    public override T CreateInstance(string name) => mObjectPools.TryGetValue(name, out InternalObjectPool? pool)
        ? (T)pool.Acquire()
        : throw new ArgumentException($"{typeof(T).Name} cannot be found: '{name}'");

    private sealed class InternalObjectPool(Type type) : IObjectPool
    {
        private readonly PooledObjectQueue _free = new(() => (PooledObject)Activator.CreateInstance(type)!); // never a nullable value type

        public PooledObject Acquire() => _free.Take(this);

        public void Release(PooledObject obj) => _free.Return(obj);
    }
}
