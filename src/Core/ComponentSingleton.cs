using Engine;

namespace Tessary.Core;

/// <summary>A component of which the editor has one: found among the open ones or made on first use. Main thread only.</summary>
public abstract class ComponentSingleton<T> : Component where T : ComponentSingleton<T>, new()
{
    public static bool ApplicationIsQuitting { get => Single.IsQuitting; set => Single.IsQuitting = value; }

    /// <summary>Whether an instance that is made stays when scenes change.</summary>
    public static bool isGolbal { get => Single.IsGlobal; set => Single.IsGlobal = value; }

    /// <summary>Null once the program ends.</summary>
    public static T? Instance
    {
        get
        {
            if (!ApplicationIsQuitting) return Single.Instance is { IsDestroyed: false } known ? known : Single.Instance = FindOrMake();
            EngineLog.Warning(
                $"[Singleton] {typeof(T).FullName} already destroyed on application quit. Won't create again - returning null.");
            return null;
        }
    }

    private static State Single => ProgramState.Of<State>();

    public override void Quit() => ApplicationIsQuitting = true;

    private static T FindOrMake()
    {
        SceneHost scenes = SceneHost.Current ?? throw new InvalidOperationException("There are no scenes to add a component to.");
        T[] found = [.. scenes.FindAll<T>()];
        if (found.Length > 1) EngineLog.Warning($"[Singleton] {typeof(T).Name} should never be more than 1 in scene!");
        if (found.Length > 0) return found[0];
        var made = new T { Name = $"(singleton) {typeof(T).FullName}" };
        return isGolbal ? scenes.AddLasting(made) : scenes.Add(made);
    }

    private sealed class State
    {
        public T? Instance { get; set; }

        public bool IsQuitting { get; set; }

        public bool IsGlobal { get; set; } = true;
    }
}
