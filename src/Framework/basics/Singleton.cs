using Tessary.Core;

namespace Tessary.Framework;

/// <summary>The one instance of a class, with hooks for its creation and its end. Main thread only.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => GetInstance();

    private static T? s_instance { get => ProgramState.Of<State>().Instance; set => ProgramState.Of<State>().Instance = value; }

    public static T GetInstance()
    {
        CreateInstance();
        return s_instance!; // just made
    }

    public static void CreateInstance()
    {
        if (s_instance != null) return;
        s_instance = new T();
        s_instance.OnCreate();
    }

    public static void DestroyInstance()
    {
        s_instance?.OnDestory();
        s_instance = null;
    }

    protected virtual void OnCreate() { }

    protected virtual void OnDestory() { }

    private sealed class State
    {
        public T? Instance { get; set; }
    }
}
