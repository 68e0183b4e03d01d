/*
 * Keeps a table from document names to makers, each a constructor and the traits that read
 * attributes. RegisterAll fills it by reflection, once per assembly; the document reader asks
 * Knows while parsing, and Create then builds an element and lets its traits set it up.
 */
using System.Reflection;

namespace Toolkit;

/// <summary>Makes elements by the names that documents use: the class name, with or without its namespace.</summary>
public static class MarkupFactory
{
    private static readonly Lock Adding = new();
    private static readonly HashSet<Assembly> Assemblies = [];
    /// <summary>
    /// Replaced as a whole and not changed once it is stored here, so Knows and Create can read it
    /// without the lock.
    /// </summary>
    private static Dictionary<string, Maker> _makers = [];

    static MarkupFactory() => RegisterAll(typeof(VisualElement).Assembly);

    /// <summary>Registers every element class of the assembly that can be made without arguments.</summary>
    public static void RegisterAll(Assembly assembly)
    {
        lock (Adding)
        {
            if (!Assemblies.Add(assembly)) return;
            Dictionary<string, Maker> makers = new(_makers);
            foreach (Type type in assembly.GetTypes())
            {
                if (type.IsAbstract || type.ContainsGenericParameters || !type.IsAssignableTo(typeof(VisualElement))) continue;
                if (type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) is not { } constructor)
                    continue;
                // One traits object serves all elements of the type, so traits must keep nothing
                // about a single element.
                Maker maker = new(ConstructorInvoker.Create(constructor), TraitsOf(type));
                if (type.GetCustomAttribute<MarkupNameAttribute>() is { } own)
                {
                    // A null name leaves the class out of documents altogether, under its class
                    // name too.
                    if (own.Name != null) makers[own.Name] = maker;
                    continue;
                }

                makers[type.FullName!.Replace('+', '.')] = maker; // only open generic types lack a full name
                // The first class with a short name keeps it; a later one with the same name is
                // still reached by its full name.
                makers.TryAdd(type.Name, maker);
            }
            _makers = makers;
        }
    }

    internal static bool Knows(string name) => _makers.ContainsKey(name);

    internal static VisualElement Create(string name, AttributeBag attributes)
    {
        // Throws for an unknown name, so callers check Knows first.
        Maker maker = _makers[name];
        var element = (VisualElement)maker.Constructor.Invoke();
        maker.Traits.Init(element, attributes);
        return element;
    }

    private static MarkupTraits TraitsOf(Type type)
    {
        // GetNestedType does not look into base classes, hence the walk upwards; the nearest
        // traits win.
        for (Type? t = type; t != null; t = t.BaseType)
        {
            Type? traits = t.GetNestedType(nameof(MarkupTraits), BindingFlags.Public | BindingFlags.NonPublic);
            if (traits != null) return (MarkupTraits)Activator.CreateInstance(traits, nonPublic: true)!; // not Nullable<T>
        }
        return new MarkupTraits();
    }

    private sealed record Maker(ConstructorInvoker Constructor, MarkupTraits Traits);
}
