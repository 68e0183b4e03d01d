using System.Collections.Concurrent;
using System.Reflection;

namespace Toolkit;

/// <summary>What is the same for all elements of one class, found out once.</summary>
internal sealed class ElementKind
{
    private static readonly ConcurrentDictionary<Type, ElementKind> Kinds = new();

    private ElementKind(Type type)
    {
        List<int> names = [];
        for (Type? t = type; t != null && t != typeof(object); t = t.BaseType) names.Add(StyleNames.IdOfType(t.Name));
        TypeNameIds = [.. names];
        HasDefaultActions = Overrides(type, nameof(VisualElement.ExecuteDefaultAction))
            || Overrides(type, nameof(VisualElement.ExecuteDefaultActionAtTarget));
        MeasuresContent = Overrides(type, "MeasureContent");
        Draws = Overrides(type, "Draw");
        DrawsText = Overrides(type, "DrawText");
    }

    /// <summary>The class and its bases: a sheet's rule for a type holds for derived types too.</summary>
    public int[] TypeNameIds { get; }

    public bool HasDefaultActions { get; }
    public bool MeasuresContent { get; }
    public bool Draws { get; }
    public bool DrawsText { get; }

    public static ElementKind Of(Type type) => Kinds.GetOrAdd(type, static t => new ElementKind(t));

    private static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)! // VisualElement declares them all
            .DeclaringType != typeof(VisualElement);
}
