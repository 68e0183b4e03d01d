using System.Numerics;
using Engine;
using SkiaSharp;

namespace Toolkit;

/// <summary>Triangles with colours and perhaps a texture. Fill in all vertices and indices before the callback ends.</summary>
public sealed class Mesh : IDisposable
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly Vertex[] _vertices;
    private readonly ushort[] _indices;
    private readonly Texture? _texture;
    private readonly SKPaint _paint = new() { IsAntialias = true };
    private SKVertices? _triangles;
    private SKImage? _shaded;

    internal Mesh(int vertexCount, int indexCount, Texture? texture)
    {
        _vertices = new Vertex[vertexCount];
        _indices = new ushort[indexCount];
        _texture = texture;
    }

    /// <summary>The part of the texture that belongs to the caller, in the vertices' terms: all of it.</summary>
    public Rect uvRegion => new(0, 0, 1, 1);

    public Span<Vertex> vertices => _vertices;

    /// <summary>Three for each triangle; the direction of turning does not matter.</summary>
    public Span<ushort> indices => _indices;

    public void SetAllVertices(ReadOnlySpan<Vertex> source) => source.CopyTo(_vertices);

    public void SetAllIndices(ReadOnlySpan<ushort> source) => source.CopyTo(_indices);

    public void Dispose()
    {
        _triangles?.Dispose();
        _paint.Shader?.Dispose();
        _paint.Dispose();
    }

    /// <summary>Hands the triangles to the drawing library and returns what they cover.</summary>
    internal Rect Finish()
    {
        if (_vertices.Length == 0 || _indices.Length == 0) return default;
        SKPoint[] places = new SKPoint[_vertices.Length], textures = new SKPoint[_vertices.Length];
        SKColor[] colors = new SKColor[_vertices.Length];
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < _vertices.Length; i++)
        {
            ref readonly Vertex vertex = ref _vertices[i];
            Vector2 place = new(vertex.position.X, vertex.position.Y);
            places[i] = new(place.X, place.Y);
            textures[i] = new(vertex.uv.X * (_texture?.Width ?? 1), (1 - vertex.uv.Y) * (_texture?.Height ?? 1));
            colors[i] = vertex.tint;
            min = Vector2.Min(min, place);
            max = Vector2.Max(max, place);
        }
        _triangles = SKVertices.CreateCopy(
            SKVertexMode.Triangles, places, _texture == null ? null : textures, colors, _indices);
        return Rect.FromEdges(min.X, min.Y, max.X, max.Y);
    }

    internal void Draw(SKCanvas canvas)
    {
        if (_triangles == null) return;
        if (_texture != null && _texture.Image != _shaded)
        {
            _shaded = _texture.Image;
            _paint.Shader?.Dispose();
            _paint.Shader = _shaded.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Smooth);
        }
        canvas.DrawVertices(_triangles, _texture == null ? SKBlendMode.Dst : SKBlendMode.Modulate, _paint);
    }
}
