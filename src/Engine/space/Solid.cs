using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A mesh at its place in the world, with the paths that draw it. They are kept until it or the camera moves.</summary>
internal sealed class Solid(Mesh3D mesh)
{
    private const float NearestDepth = 0.1f;
    private const float Overlap = 0.35f; // pixels by which faces grow, or the background would shine through their smooth edges

    private static readonly Vector3 ToLight = Vector3.Normalize(new(-0.2f, 0.78f, -0.6f));

    private readonly List<(SKPath Path, SKColor Colour)> _shapes = [];
    private Matrix4x4 _matrix;
    private View3D? _view;

    public Mesh3D Mesh => mesh;

    public Vector3[] Points { get; } = new Vector3[mesh.Points.Length];

    /// <summary>One for each face, with the outside in front.</summary>
    public Plane[] Planes { get; } = new Plane[mesh.Faces.Length];

    /// <summary>One for each face. Call <see cref="Forget"/> after a change.</summary>
    public bool[] IsCovered { get; } = new bool[mesh.Faces.Length];

    public Box3D Bounds { get; private set; }

    /// <summary>Grows whenever it moves.</summary>
    public int Moves { get; private set; }

    /// <summary>Where its shapes lie on the canvas.</summary>
    public SKRect Area { get; private set; }

    /// <summary>The faces that look at the camera.</summary>
    public List<(SKPath Path, SKColor Colour)> Shapes => _shapes;

    public void Place(in Matrix4x4 matrix)
    {
        if (matrix == _matrix) return;
        (_matrix, _view, Bounds) = (matrix, null, Box3D.Empty);
        Moves++;
        for (int i = 0; i < Points.Length; i++)
        {
            Points[i] = Vector3.Transform(mesh.Points[i], matrix);
            Bounds = Bounds.With(Points[i]);
        }

        // What is shrunk to nothing has no inverse. Its planes are then no numbers, and no face looks at the camera.
        Matrix4x4.Invert(matrix, out var inverse);
        var forNormals = Matrix4x4.Transpose(inverse);
        for (int i = 0; i < Planes.Length; i++)
        {
            var normal = Vector3.Normalize(Vector3.TransformNormal(mesh.Faces[i].Normal, forNormals));
            Planes[i] = new Plane(normal, -Vector3.Dot(normal, Points[mesh.Faces[i].Corners[0]]));
        }
    }

    public void Project(in View3D view, SKPathBuilder builder)
    {
        if (_view == view) return;
        Forget();
        _view = view;
        Span<Vector2> pixels = Points.Length <= 512 ? stackalloc Vector2[Points.Length] : new Vector2[Points.Length];
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        for (int i = 0; i < Points.Length; i++)
        {
            if (!(view.DepthOf(Points[i]) > NearestDepth)) return;
            pixels[i] = view.Project(Points[i]);
            (least, most) = (Vector2.Min(least, pixels[i]), Vector2.Max(most, pixels[i]));
        }

        Area = new(least.X, least.Y, most.X, most.Y);
        for (int i = 0; i < Planes.Length; i++)
        {
            if (IsCovered[i] || !(Plane.DotCoordinate(Planes[i], view.Eye) > 0)) continue;
            Trace(mesh.Faces[i].Corners, pixels, builder);
            _shapes.Add((builder.Detach(), Lit(mesh.Faces[i].Colour, Planes[i].Normal)));
        }
    }

    public void Forget()
    {
        foreach (var (path, _) in _shapes) path.Dispose();
        _shapes.Clear();
        _view = null;
    }

    /// <summary>A ray is inside a convex body from the last plane that it enters to the first that it leaves.</summary>
    public float? Hit(in Ray3D ray)
    {
        if (mesh.Faces is not [{ IsOpaque: true }, _, ..]) return null;
        float enters = 0, leaves = float.MaxValue;
        foreach (var plane in Planes)
        {
            float rise = Vector3.Dot(plane.Normal, ray.Direction);
            float distance = -Plane.DotCoordinate(plane, ray.Origin) / rise;
            if (float.IsNegative(rise)) enters = MathF.Max(enters, distance);
            else leaves = MathF.Min(leaves, distance);
        }
        return enters <= leaves ? enters : null;
    }

    private static void Trace(int[] corners, ReadOnlySpan<Vector2> pixels, SKPathBuilder builder)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            Vector2 corner = pixels[corners[i]];
            Vector2 before = pixels[corners[(i + corners.Length - 1) % corners.Length]];
            Vector2 after = pixels[corners[(i + 1) % corners.Length]];
            corner += Unit(Unit(corner - before) + Unit(corner - after)) * Overlap * MathF.Sqrt(2);
            if (i == 0) builder.MoveTo(corner.X, corner.Y);
            else builder.LineTo(corner.X, corner.Y);
        }
        builder.Close();
    }

    private static Vector2 Unit(Vector2 vector) => vector / MathF.Max(vector.Length(), 1e-4f);

    /// <summary>Level faces keep their colour. Those turned from the light lose least of their blue, as under an open sky.</summary>
    private static SKColor Lit(SKColor colour, Vector3 normal)
    {
        float shade = ToLight.Y - Vector3.Dot(normal, ToLight);
        return new(Dim(colour.Red, 0.24f), Dim(colour.Green, 0.23f), Dim(colour.Blue, 0.15f), colour.Alpha);

        byte Dim(byte channel, float share) => (byte)Math.Clamp(channel * (1 - shade * share) + 0.5f, 0, 255);
    }
}
