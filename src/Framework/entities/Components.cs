namespace Tessary.Framework.ECS;

public interface IComponent
{
    /// <summary>Another component of the same entity.</summary>
    T? GetComponent<T>() where T : class, IComponent;
}

public abstract class AbstractComponent : IComponent
{
    /// <summary>Null until it has been attached.</summary>
    public IEntity? entity { get; internal set; }

    public T? GetComponent<T>() where T : class, IComponent => entity?.GetComponent<T>();
}

/// <summary>Walks the attached components of one class. All callers share it: finish one walk before the next.</summary>
public sealed class ComponentEnumerator
{
    private int _index = -1;

    public IComponent Current { get; private set; } = null!; // as with every enumerator, only valid after MoveNext

    internal List<IComponent> list { get; } = [];

    public bool MoveNext()
    {
        if (++_index >= list.Count) return false;
        Current = list[_index];
        return true;
    }

    public void Reset() => _index = -1;
}
