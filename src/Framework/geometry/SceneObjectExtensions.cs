using Tessary.Core;

namespace Tessary.Framework;

public static class SceneObjectExtensions
{
    /// <summary>Puts it into a parent and at its place; the flags let it keep its rotation and scale in the world.</summary>
    public static void AsChild(this SceneObject child, SceneObject parent, bool selfRotation = false, bool selfScale = false)
    {
        child.SetParent(parent);
        child.Reset(selfRotation, selfScale);
    }

    /// <param name="name">A child's name, or names joined by "/".</param>
    public static void RemoveChild(this SceneObject me, string name) => me.Find(name)?.Destroy();
}
