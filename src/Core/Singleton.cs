namespace Tessary.Core;

/// <summary>One instance for the whole program, made on first use; safe on any thread.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    private static readonly Lock objlock = new();
    private static volatile T? _instance;

    public static T Instance
    {
        get
        {
            if (_instance is { } made) return made;
            lock (objlock) return _instance ??= new T();
        }
    }

    /// <summary>Forgets the instance; the next use makes a new one.</summary>
    public void Dispose() => _instance = null;
}
