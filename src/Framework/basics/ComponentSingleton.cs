using System.Reflection;
using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Whether a <see cref="ComponentSingleton{T}"/> is made when no scene has one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AutoSingletonAttribute(bool bCreate) : Attribute
{
    public bool bAutoCreate { get; } = bCreate;
}

/// <summary>A component of which the app has one: found in the scene or made on first use, and kept when scenes change.</summary>
[AutoSingleton(true)]
public abstract class ComponentSingleton<T> : Component where T : ComponentSingleton<T>, new()
{
    /// <summary>Null after <see cref="DestroyInstance"/>, and when there is none and none may be made.</summary>
    public static T? Instance => GetInstance();

    private static State Single => ProgramState.Of<State>();

    public static T? GetInstance()
    {
        State single = Single;
        if (single.Instance is { IsDestroyed: false } || single.IsDestroyed) return single.Instance;
        single.Instance = null;
        if (typeof(T).GetCustomAttribute<AutoSingletonAttribute>() is { bAutoCreate: false }) return null;

        // One that a scene brings has registered itself when it woke.
        var made = new T();
        if (SceneHost.Current is { } scenes) scenes.Add(made);
        else made.Wake();
        return made;
    }

    public static void DestroyInstance()
    {
        Single.Instance?.Destroy();
        (Single.Instance, Single.IsDestroyed) = (null, true);
    }

    /// <summary>Destroys the instance and allows a new one.</summary>
    public static void ClearDestroy()
    {
        DestroyInstance();
        Single.IsDestroyed = false;
    }

    public sealed override void Wake()
    {
        bool isDuplicate = Single.Instance is { IsDestroyed: false } other && other != this;
        if (!isDuplicate) Single.Instance = (T)this;
        OutliveScenes();
        OnAwake();
        if (isDuplicate) Destroy();
    }

    public override void OnDestroy()
    {
        if (Single.Instance == this) Single.Instance = null;
    }

    protected virtual void OnAwake() { }

    private sealed class State
    {
        public T? Instance { get; set; }

        public bool IsDestroyed { get; set; }
    }
}
