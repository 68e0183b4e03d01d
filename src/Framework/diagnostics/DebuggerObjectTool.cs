/*
 * Files scene objects two levels below the scene root, under __bigType__ and then smallType, and
 * shows the count in the lower name, as in Enemy(3). Groups and counts are kept in ProgramState
 * under the same key, and GetParent makes a group at its first use. Pair each SetParent with one
 * RemoveFromParent that has the same two names, or the count drifts.
 */
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Files scene objects in groups that show their count, for whoever looks at the tree in a debugger.</summary>
public static class DebuggerObjectTool
{
    private static State Groups => ProgramState.Of<State>();

    public static void SetParent(string bigType, string smallType, SceneObject obj)
    {
        string key = GetUri(bigType, smallType);
        SceneObject parent = GetParent(bigType, smallType);
        obj.AsChild(parent);
        // The inner assignment stores the new count and passes it on; a missing key counts as 0,
        // so the first object shows (1).
        parent.name = GetNameWithCount(smallType, Groups.Counts[key] = Groups.Counts.GetValueOrDefault(key) + 1);
    }

    public static void RemoveFromParent(string bigType, string smallType, SceneObject? obj)
    {
        obj?.Destroy();
        // Throws a KeyNotFoundException if nothing was ever filed under these names. The count
        // also falls when obj is null.
        int count = --Groups.Counts[GetUri(bigType, smallType)];
        GetParent(bigType, smallType).name = GetNameWithCount(smallType, count);
    }

    private static string GetUri(string bigType, string smallType) => $"{bigType}/{smallType}";

    private static string GetNameWithCount(string smallType, int count) => $"{smallType}({count})";

    private static SceneObject GetParent(string bigType, string smallType)
    {
        // Looked up by key rather than by name in the scene, because the group's name changes with
        // its count.
        if (Groups.Parents.TryGetValue(GetUri(bigType, smallType), out SceneObject? group)) return group;
        SceneObject top = SceneObject.Root.Find($"__{bigType}__") ?? new SceneObject($"__{bigType}__");
        top.SetParent(SceneObject.Root);
        top.SetAsFirstSibling();
        group = Groups.Parents[GetUri(bigType, smallType)] = new SceneObject(smallType);
        group.AsChild(top);
        return group;
    }

    private sealed class State
    {
        public Dictionary<string, SceneObject> Parents { get; } = [];

        public Dictionary<string, int> Counts { get; } = [];
    }
}
