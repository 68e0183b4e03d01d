namespace Tessary.Framework.ECS;

/// <summary>Has at most one component of each exact class. Deferred changes take effect at the end of the late update.</summary>
public interface IEntity
{
    uint ID { get; }

    /// <summary>Deferred: removes all components and the entity itself.</summary>
    void Release();

    IEntity AddComponent(IComponent c, bool immediately = false);

    /// <summary>Deferred.</summary>
    void RemoveComponent<T>() where T : class, IComponent;

    T? GetComponent<T>() where T : class, IComponent;
}

public sealed class Entity(Context ctx, uint id_) : IEntity
{
    private readonly Dictionary<Type, IComponent> _components = new(8);
    private readonly Queue<IComponent> _toAdd = [];
    private readonly Queue<IComponent> _toRemove = [];
    private bool _isReleased;

    public uint ID => id_;

    public void Release()
    {
        _isReleased = true;
        ctx.MarkUpdate(this);
    }

    public IEntity AddComponent(IComponent c, bool immediately = false)
    {
        ObjectDisposedException.ThrowIf(_isReleased, this);
        if (immediately) AddComponentImmediately(c);
        else Defer(_toAdd, c);
        return this;
    }

    public void RemoveComponent<T>() where T : class, IComponent => Defer(_toRemove, GetComponent<T>()
        ?? throw new InvalidOperationException($"Entity.RemoveComponent error. {typeof(T).Name} is not exists"));

    public T? GetComponent<T>() where T : class, IComponent => (T?)_components.GetValueOrDefault(typeof(T));

    internal void CommitModification()
    {
        while (_toAdd.TryDequeue(out IComponent? added)) AddComponentImmediately(added);
        while (_toRemove.TryDequeue(out IComponent? removed)) Detach(removed);
        if (!_isReleased) return;
        foreach (IComponent component in _components.Values.ToArray()) Detach(component);
        ctx.Forget(this);
    }

    private void Defer(Queue<IComponent> changes, IComponent component)
    {
        changes.Enqueue(component);
        ctx.MarkUpdate(this);
    }

    private void AddComponentImmediately(IComponent c)
    {
        if (c is not AbstractComponent component) throw new ArgumentException("AddComponent error. not AbstractComponent");
        _components.Add(c.GetType(), c);
        ctx.OnComponentAdded(c.GetType(), c);
        component.entity = this;
    }

    private void Detach(IComponent c)
    {
        _components.Remove(c.GetType());
        ctx.OnComponentRemoved(c.GetType(), c);
    }
}
