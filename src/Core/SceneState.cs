using System.Collections.Concurrent;

namespace Tessary.Core;

/// <summary>
/// What the static classes of the editor remember. Each keeps its fields in a class of its own and finds the one object of it here,
/// so that all of it ends with the scene.
/// </summary>
public static class SceneState
{
    private static readonly ConcurrentDictionary<Type, object> States = [];

    public static T Of<T>() where T : class, new() => (T)States.GetOrAdd(typeof(T), static _ => new T());

    /// <summary>Forgets everything: the next scene, or test, begins as the first one did.</summary>
    public static void Reset() => States.Clear();
}
