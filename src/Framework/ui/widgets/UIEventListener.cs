namespace Tessary.Framework;

/// <summary>An event of a view's element whose handlers can all be replaced.</summary>
public sealed class UIEventListener
{
    private Action? _callbacks;

    public void Add(Action callback) => _callbacks += callback;

    public void Remove(Action callback) => _callbacks -= callback;

    /// <summary>Makes it the only one.</summary>
    public void Set(Action? callback) => _callbacks = callback;

    public void Call() => _callbacks?.Invoke();
}
