/*
 * Collects classes by the names in their attributes and creates objects from those names.
 * RegisterTypes hands each class to RegisterType, which fills the name table and the attribute
 * list together. CreateInstance looks only in the table, so registration has to come first.
 */
using System.Reflection;

namespace Tessary.Core;

/// <summary>
/// Registration without the type parameters, so factories of different kinds can be filled alike.
/// </summary>
public interface IObjectFactory
{
    Type DefinedType { get; }

    void RegisterTypes(IEnumerable<Type> classes);

    void RegisterType(Type type);
}

/// <summary>
/// T is covariant: a factory of a derived class can serve where one of its base is wanted.
/// </summary>
public interface INamedObjectFactory<out T>
{
    T CreateInstance(string name);
}

/// <summary>Makes objects of registered classes by a name in any letter case.</summary>
public class ObjectFactory<T, TAttribute> : IObjectFactory, INamedObjectFactory<T>
    where T : class
    where TAttribute : NamedAttribute
{
    private readonly Dictionary<string, Type> mItems = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<TAttribute> mAttributes = [];

    public virtual Type DefinedType => typeof(T);

    public virtual void RegisterTypes(IEnumerable<Type> classes)
    {
        foreach (Type type in classes) RegisterType(type);
    }

    /// <summary>A class of another kind, or one without the attribute, registers nothing.</summary>
    public virtual void RegisterType(Type type)
    {
        if (!typeof(T).IsAssignableFrom(type)) return;
        // A class with several attributes is registered once under each name.
        foreach (TAttribute attribute in type.GetCustomAttributes<TAttribute>(inherit: false))
        {
            AddDefinition(attribute.Name, type);
            mAttributes.Add(attribute);
        }
    }

    public virtual T CreateInstance(string name)
    {
        // An unknown name is an error of the caller and throws instead of giving null.
        if (!mItems.TryGetValue(name, out Type? type)) throw new ArgumentException($"{typeof(T).Name} cannot be found: '{name}'");
        // Needs a public constructor without parameters.
        return (T)Activator.CreateInstance(type)!; // null only for nullable value types
    }

    /// <summary>
    /// A name added again, even in other letter case, replaces the earlier class.
    /// </summary>
    public virtual void AddDefinition(string name, Type type) => mItems[name] = type;

    public TAttribute[] GetAttributes() => [.. mAttributes];

    public override string ToString() => typeof(T).Name + "Factory";
}
