namespace Tessary.Framework.ECS;

/// <summary>Entities, their components by class, and the systems that work on them.</summary>
public class Context
{
    private readonly Dictionary<uint, Entity> _entities = [];
    private readonly Dictionary<Type, ComponentEnumerator> _enumerators = [];
    private readonly Queue<Entity> _changed = [];
    private uint _lastId;

    public Systems systems { get; } = new();

    public IEntity CreateEntity() => _entities[++_lastId] = new Entity(this, _lastId);

    public IEntity? GetEntity(uint id) => _entities.GetValueOrDefault(id);

    public ComponentEnumerator GetComponentEnumerator<T>() where T : IComponent => GetComponentEnumerator(typeof(T));

    /// <summary>It stands before the first component of exactly that class.</summary>
    public ComponentEnumerator GetComponentEnumerator(Type type)
    {
        ComponentEnumerator enumerator = EnumeratorOf(type);
        enumerator.Reset();
        return enumerator;
    }

    public virtual Systems.SystemBundle AddSystem(ISystem system) => systems.Add(system);

    public void SetSystemEnable<T>(Context context, bool enable) where T : ISystem => systems.SetSystemEnable(context, typeof(T), enable);

    public virtual void Initialize() => systems.Initialize(this);

    public virtual void Shutdown() => systems.Shutdown(this);

    public void Update(float deltaTime) => systems.Update(this, deltaTime);

    public virtual void Execute()
    {
        systems.Execute(this);
        systems.Cleanup(this);
    }

    public void LateUpdate()
    {
        systems.LateUpdate(this);
        UpdateComponentModifications();
    }

    /// <summary>Carries out the deferred changes. After one that throws, the others wait for the next call.</summary>
    public void UpdateComponentModifications()
    {
        for (; _changed.TryPeek(out Entity? entity); _changed.Dequeue()) entity.CommitModification();
    }

    // An entity may stand in the queue several times: only its first turn finds something to do.
    internal void MarkUpdate(Entity entity) => _changed.Enqueue(entity);

    internal void OnComponentAdded(Type type, IComponent c) => EnumeratorOf(type).list.Add(c);

    internal void OnComponentRemoved(Type type, IComponent c) => EnumeratorOf(type).list.Remove(c);

    internal void Forget(Entity entity) => _entities.Remove(entity.ID);

    private ComponentEnumerator EnumeratorOf(Type type) =>
        _enumerators.TryGetValue(type, out ComponentEnumerator? known) ? known : _enumerators[type] = new();
}
