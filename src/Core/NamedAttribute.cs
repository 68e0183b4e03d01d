namespace Tessary.Core;

/// <summary>The name under which an <see cref="ObjectFactory{T, TAttribute}"/> makes the class.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public abstract class NamedAttribute(string name, int order = 0) : Attribute
{
    public string Name { get; } = name;

    public int Order { get; } = order;
}
