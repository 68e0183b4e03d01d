using System.Numerics;
using Tessary.Core;

namespace Tessary.Framework;

public static class TransformExtensions
{
    /// <summary>Puts it at its parent's place; the flags let it keep its own rotation and scale.</summary>
    public static void Reset(this SceneObject transform, bool selfRotation = false, bool selfScale = false)
    {
        transform.localPosition = Vector3.Zero;
        if (!selfRotation) transform.localRotation = Quaternion.Identity;
        if (!selfScale) transform.localScale = Vector3.One;
    }

    /// <summary>The first of that name, depth first and beginning with itself.</summary>
    public static SceneObject? FindRecursive(this SceneObject trans, string name) =>
        trans.name == name ? trans : trans.children.Select(child => child.FindRecursive(name)).FirstOrDefault(found => found != null);

    /// <summary>What can be reached through children whose names begin so, sorted by name.</summary>
    public static SceneObject[] GetChildrenRecursive(this SceneObject trans, string? startWith = null) =>
        [.. Below(trans, startWith ?? "").OrderBy(found => found.name, StringComparer.Ordinal)];

    private static IEnumerable<SceneObject> Below(SceneObject parent, string start) => parent.children
        .Where(child => child.name.StartsWith(start, StringComparison.Ordinal))
        .SelectMany(child => Below(child, start).Prepend(child));
}
