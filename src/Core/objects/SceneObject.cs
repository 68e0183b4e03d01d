using System.Numerics;

namespace Tessary.Core;

/// <summary>A named place in space, relative to its parent's. It is its own transform.</summary>
public sealed class SceneObject(string name)
{
    private readonly List<SceneObject> _children = [];

    /// <summary>The parent of the objects that are to be found by name. It outlives scenes.</summary>
    public static SceneObject Root => ProgramState.Of<State>().Root;

    public string name { get; set; } = name;

    public SceneObject? parent { get; private set; }

    public IReadOnlyList<SceneObject> children => _children;

    public bool isDestroyed { get; private set; }

    public SkeletonAnimation? animation { get; set; }

    public Vector3 localPosition { get; set; }

    public Quaternion localRotation { get; set; } = Quaternion.Identity;

    public Vector3 localScale { get; set; } = Vector3.One;

    public Vector3 position
    {
        get => parent is null ? localPosition : parent.position + Vector3.Transform(localPosition * parent.lossyScale, parent.rotation);
        set => localPosition = parent is null ? value : parent.InverseTransformDirection(value - parent.position) / parent.lossyScale;
    }

    public Quaternion rotation
    {
        get => parent is null ? localRotation : parent.rotation * localRotation;
        set => localRotation = parent is null ? value : Quaternion.Inverse(parent.rotation) * value;
    }

    /// <summary>The scale in the world, leaving out the slant that turned parents give.</summary>
    public Vector3 lossyScale => localScale * (parent?.lossyScale ?? Vector3.One);

    public Vector3 up => Vector3.Transform(Vector3.UnitY, rotation);

    public Vector3 forward => Vector3.Transform(Vector3.UnitZ, rotation);

    public Vector3 InverseTransformDirection(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(rotation));

    public void SetParent(SceneObject? newParent, bool keepsWorldPlace = true)
    {
        for (SceneObject? above = newParent; above != null; above = above.parent)
        {
            if (above == this) throw new ArgumentException($"{name} can't lie inside itself.", nameof(newParent));
        }

        var (place, turn, scale) = (position, rotation, lossyScale);
        parent?._children.Remove(this);
        parent = newParent;
        parent?._children.Add(this);
        if (keepsWorldPlace) (position, rotation, localScale) = (place, turn, scale / (parent?.lossyScale ?? Vector3.One));
    }

    public void SetAsFirstSibling()
    {
        parent?._children.Remove(this);
        parent?._children.Insert(0, this);
    }

    /// <param name="path">A child's name, or names joined by "/".</param>
    public SceneObject? Find(string path) =>
        path.Split('/').Aggregate<string, SceneObject?>(this, (found, step) => found?._children.Find(child => child.name == step));

    /// <summary>Takes it from its parent and ends it with everything in it.</summary>
    public void Destroy()
    {
        SetParent(null, keepsWorldPlace: false);
        isDestroyed = true;
        while (_children.Count > 0) _children[^1].Destroy();
    }

    private sealed class State
    {
        public SceneObject Root { get; } = new("");
    }
}
