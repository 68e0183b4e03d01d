using System.Numerics;

namespace Engine;

/// <summary>A thing in a <see cref="World3D"/>, placed relative to its parent. X points right, y up and z away from the viewer.</summary>
public class Node3D(string name)
{
    private readonly List<Node3D> _children = [];

    public string Name { get; set; } = name;

    public Node3D? Parent { get; private set; }

    public IReadOnlyList<Node3D> Children => _children;

    public Vector3 Position { get; set => Set(ref field, value); }

    public Quaternion Rotation { get; set => Set(ref field, value); } = Quaternion.Identity;

    public Vector3 Scale { get; set => Set(ref field, value); } = Vector3.One;

    /// <summary>False hides it with everything in it.</summary>
    public bool IsActive { get; set => Set(ref field, value); } = true;

    /// <summary>0 to 31; a camera sees the layers of its mask.</summary>
    public int Layer { get; set => Set(ref field, value); }

    /// <summary>It seldom moves, and neither does anything in it: faces that such things hide of each other are not drawn.</summary>
    public bool IsScenery { get; set; }

    /// <summary>Null for a node that only holds others.</summary>
    public Mesh3D? Mesh { get; init; }

    public Animator3D? Animator { get; internal set; }

    public Emitter3D? Emitter { get; internal set; }

    /// <summary>On a node without a parent: grows whenever anything in it changes.</summary>
    public int Version { get; private set; }

    /// <summary>The box around all that it shows, in the world.</summary>
    public Box3D Bounds
    {
        get
        {
            var box = Box3D.Empty;
            foreach (var solid in PlacedSolids()) box = box.With(solid.Bounds);
            return box;
        }
    }

    internal Solid? Solid => field ??= Mesh is null ? null : new Solid(Mesh);

    internal Matrix4x4 LocalMatrix =>
        Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Position);

    private Matrix4x4 WorldMatrix => Parent is null ? LocalMatrix : LocalMatrix * Parent.WorldMatrix;

    /// <summary>Turns about z, then x, then y.</summary>
    public static Quaternion Euler(Vector3 degrees)
    {
        var radians = Vector3.DegreesToRadians(degrees);
        return Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z);
    }

    public T Add<T>(T child) where T : Node3D
    {
        child.Detach();
        _children.Add(child);
        child.Parent = this;
        NoteChange();
        return child;
    }

    /// <summary>Itself first, then everything in it, depth first.</summary>
    public IEnumerable<Node3D> Descendants() => _children.SelectMany(child => child.Descendants()).Prepend(this);

    public Node3D? Find(string name) => Descendants().FirstOrDefault(node => node.Name == name);

    /// <summary>How far along the ray it is first met; null when it is missed. What can be seen through does not count.</summary>
    public float? Hit(Ray3D ray) => PlacedSolids().Min(solid => solid.Hit(ray));

    /// <summary>Takes it out of its world and frees what was kept to draw it.</summary>
    public void Destroy()
    {
        Detach();
        foreach (var node in Descendants()) node.Solid?.Forget();
    }

    internal IEnumerable<Solid> PlacedSolids()
    {
        if (Solid is { } own)
        {
            own.Place(WorldMatrix);
            yield return own;
        }
        foreach (var solid in _children.Where(child => child.IsActive).SelectMany(child => child.PlacedSolids())) yield return solid;
    }

    private void Detach()
    {
        NoteChange();
        Parent?._children.Remove(this);
        Parent = null;
    }

    private void Set<T>(ref T place, T value) where T : IEquatable<T>
    {
        if (place.Equals(value)) return;
        place = value;
        NoteChange();
    }

    private void NoteChange()
    {
        if (Parent is null) Version++;
        else Parent.NoteChange();
    }
}
