using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>Named notifications for code outside the editor.</summary>
internal static class OrvaneStatics
{
    private static Listeners listeners => SceneState.Of<Listeners>();

    public static void addListener(string eventName, Action func)
    {
        if (!listeners.TryGetValue(eventName, out var list)) listeners[eventName] = list = [];
        list.Add(func);
    }

    public static void fireEvent(object sender, string eventName, object? args)
    {
        if (!listeners.TryGetValue(eventName, out var list)) return;
        foreach (var listener in list.ToArray()) listener();
    }

    /// <summary>For the end of a scene: single workspaces come and go before that.</summary>
    public static void Clear() => listeners.Clear();

    private sealed class Listeners : Dictionary<string, List<Action>>;
}
