/*
 * Reads the file once, in the constructor, into meshes and clips that all copies share;
 * Instantiate then only builds new nodes around them. The animated nodes are collected before the
 * clips are read, because each clip samples all of them. A joint is known by its logical index in
 * the file: Copy notes it beside the new node, and the animator hands it to the clip to ask for a
 * pose. Points, normals and poses are all mirrored alike, so that they still fit together.
 */
using System.Numerics;
using System.Text.Json.Nodes;
using SharpGLTF.Animations;
using SharpGLTF.Schema2;
using SkiaSharp;

namespace Engine;

/// <summary>
/// The content of a binary glTF file, from which any number of copies are made. Each of its meshes has to be convex. A node whose
/// extras hold "particles" is an emitter of copies of its mesh. The file's x is mirrored, because its z points at the viewer.
/// </summary>
public sealed class Model3D
{
    private static readonly Vector3 Mirror = new(-1, 1, 1);

    private readonly ModelRoot _file;
    private readonly Mesh3D[] _meshes;
    private readonly Dictionary<string, Clip3D> _clips;
    private readonly HashSet<Node> _joints;

    public Model3D(byte[] file)
    {
        _file = ModelRoot.ParseGLB(file);
        _meshes = [.. _file.LogicalMeshes.Select(ReadMesh)];
        _joints = [.. _file.LogicalAnimations.SelectMany(animation => animation.Channels).Select(channel => channel.TargetNode)];
        // Clips are looked up by name, so two animations of the same name make the constructor
        // throw.
        _clips = _file.LogicalAnimations.ToDictionary(animation => animation.Name, ReadClip);
    }

    /// <summary>A new copy, with an animator when the model has movements.</summary>
    public Node3D Instantiate(string name)
    {
        var root = new Node3D(name);
        List<(int, Node3D)> joints = [];
        foreach (var node in _file.DefaultScene.VisualChildren) root.Add(Copy(node, joints));
        if (_clips.Count > 0) root.Animator = new Animator3D(_clips, [.. joints]);
        return root;
    }

    private Node3D Copy(Node source, List<(int, Node3D)> joints)
    {
        Mesh3D? mesh = source.Mesh is null ? null : _meshes[source.Mesh.LogicalIndex];
        var node = source.Extras?["particles"] is { } particles
            ? MakeEmitter(source.Name, mesh, particles)
            : new(source.Name) { Mesh = mesh };
        var rest = source.LocalTransform.GetDecomposed();
        // The rest pose holds until an animator overwrites it.
        Mirrored(rest.Translation, rest.Rotation, rest.Scale).ApplyTo(node);
        if (_joints.Contains(source)) joints.Add((source.LogicalIndex, node));
        foreach (var child in source.VisualChildren) node.Add(Copy(child, joints));
        return node;
    }

    private static Node3D MakeEmitter(string name, Mesh3D? mesh, JsonNode settings)
    {
        var node = new Node3D(name);
        // Particles begin hidden; the emitter shows each one when its flight begins.
        for (int i = 0; i < Read("count"); i++) node.Add(new Node3D(name) { Mesh = mesh, IsActive = false });
        node.Emitter = new Emitter3D(node, Read("speed"), Read("life"), Read("gravity"));
        return node;

        // A setting that is missing counts as 1, so extras with only a count of 12 give twelve
        // particles of speed, life and gravity 1.
        float Read(string key) => (float?)settings[key] ?? 1;
    }

    private Clip3D ReadClip(Animation animation)
    {
        // Covers the joints of all animations, not just this one's: those it leaves alone go back
        // to their rest pose instead of keeping what another movement left.
        var poses = _joints.ToDictionary(joint => joint.LogicalIndex, joint => ReadMovement(joint, animation));
        return new Clip3D(animation.Duration, (joint, time) => poses[joint](time));
    }

    private static Func<float, Pose3D> ReadMovement(Node joint, Animation animation)
    {
        var curves = joint.GetCurveSamplers(animation);
        var rest = joint.LocalTransform.GetDecomposed();
        ICurveSampler<Vector3>? place = curves.Translation?.CreateCurveSampler(true);
        ICurveSampler<Vector3>? size = curves.Scale?.CreateCurveSampler(true);
        ICurveSampler<Quaternion>? turn = curves.Rotation?.CreateCurveSampler(true);
        return time => Mirrored(
            place?.GetPoint(time) ?? rest.Translation, turn?.GetPoint(time) ?? rest.Rotation, size?.GetPoint(time) ?? rest.Scale);
    }

    /// <summary>
    /// Mirroring x keeps turns about x and reverses those about y and z: 30 degrees about y become
    /// -30. Sizes have no side and stay.
    /// </summary>
    private static Pose3D Mirrored(Vector3 place, Quaternion turn, Vector3 size) =>
        new(place * Mirror, new(turn.X, -turn.Y, -turn.Z, turn.W), size);

    private static Mesh3D ReadMesh(Mesh mesh)
    {
        List<Vector3> points = [];
        List<Face3D> faces = [];
        foreach (var primitive in mesh.Primitives)
        {
            var places = primitive.GetVertexAccessor("POSITION").AsVector3Array();
            SKColor colour = ColourOf(primitive.Material);
            // The normal comes from the file's own winding and is mirrored afterwards. Mirroring
            // reverses the winding, so a normal worked out from mirrored points would point
            // inwards.
            foreach (var (corners, normal) in Polygons(primitive, places))
                faces.Add(new([.. corners.Select(corner => Number(places[corner] * Mirror))], normal * Mirror, colour));
        }
        return new Mesh3D([.. points], [.. faces]);

        // Merges points that are exactly equal: a cube stored with four corners for each of its
        // six faces shrinks from 24 points to 8.
        int Number(Vector3 point)
        {
            if (!points.Contains(point)) points.Add(point);
            return points.IndexOf(point);
        }
    }

    /// <summary>Joins fans of triangles in one plane again: a polygon is drawn faster than its triangles, and has no seams.</summary>
    private static List<(List<int> Corners, Vector3 Normal)> Polygons(MeshPrimitive primitive, IList<Vector3> places)
    {
        List<(List<int> Corners, Vector3 Normal)> polygons = [];
        foreach (var (a, b, c) in primitive.GetTriangleIndices())
        {
            var normal = Vector3.Normalize(Vector3.Cross(places[b] - places[a], places[c] - places[a]));
            // Triangles 0 1 2 and 0 2 3 become 0 1 2 3, as the second starts at the polygon's
            // first corner and goes on from its last. Only the latest polygon can grow, so the
            // order of triangles matters.
            bool goesOn = polygons is [.., var last] && (last.Corners[0], last.Corners[^1]) == (a, b)
                && Vector3.Dot(last.Normal, normal) > 0.999f;
            if (goesOn) polygons[^1].Corners.Add(c);
            else polygons.Add(([a, b, c], normal));
        }
        return polygons;
    }

    private static SKColor ColourOf(Material? material)
    {
        // The file holds linear light and the canvas wants encoded colours: 0.5 becomes about
        // 0.73. Alpha is no light and stays. Without a material the face is white.
        Vector4 linear = material?.FindChannel("BaseColor")?.Color ?? Vector4.One;
        return (SKColor)new SKColorF(Encode(linear.X), Encode(linear.Y), Encode(linear.Z), linear.W);

        static float Encode(float light) => MathF.Pow(light, 1 / 2.2f);
    }
}
