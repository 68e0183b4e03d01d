using Engine;
using SkiaSharp;

namespace Toolkit;

/// <summary>Takes the triangles that an element draws. They are kept until it asks for a repaint or changes its size.</summary>
public sealed class MeshContext
{
    private readonly List<Mesh> _meshes = [];

    /// <summary>What the triangles cover, in the element's coordinates.</summary>
    internal Rect Bounds { get; private set; }

    /// <summary>Makes room for triangles; meshes are drawn in the order of these calls.</summary>
    /// <param name="texture">Null draws in the vertices' colours alone.</param>
    public Mesh Allocate(int vertexCount, int indexCount, Texture? texture = null)
    {
        Mesh mesh = new(vertexCount, indexCount, texture);
        _meshes.Add(mesh);
        return mesh;
    }

    internal void Begin()
    {
        foreach (Mesh mesh in _meshes) mesh.Dispose();
        _meshes.Clear();
    }

    internal void Finish()
    {
        Bounds = _meshes.Count == 0 ? default : _meshes[0].Finish();
        for (int i = 1; i < _meshes.Count; i++) Bounds = Bounds.Union(_meshes[i].Finish());
    }

    internal void Draw(SKCanvas canvas)
    {
        foreach (Mesh mesh in _meshes) mesh.Draw(canvas);
    }
}
