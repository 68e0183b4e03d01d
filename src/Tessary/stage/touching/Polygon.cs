namespace Tessary.VM.PolygonIntersection;

/// <summary>A convex shape. Call <see cref="BuildEdges"/> after changing its points.</summary>
internal sealed class Polygon
{
    /// <summary>In order around the shape.</summary>
    public List<Vector> points { get; } = [];

    public List<Vector> edges { get; } = [];

    /// <summary>The mean of the points.</summary>
    public Vector Center => new(points.Average(point => point.X), points.Average(point => point.Y));

    /// <summary>Replaces the points and builds the edges.</summary>
    public void Set(params ReadOnlySpan<Vector> corners)
    {
        points.Clear();
        points.AddRange(corners);
        BuildEdges();
    }

    public void Set(in Rectangle box)
    {
        float left = (float)box.left, right = (float)box.right, bottom = (float)box.bottom, top = (float)box.top;
        Set(new(left, bottom), new(left, top), new(right, top), new(right, bottom));
    }

    public void BuildEdges()
    {
        edges.Clear();
        for (int i = 0; i < points.Count; i++) edges.Add(points[(i + 1) % points.Count] - points[i]);
    }

    public void Offset(float x, float y) => Offset(new Vector(x, y));

    public void Offset(Vector offset)
    {
        for (int i = 0; i < points.Count; i++) points[i] += offset;
    }

    public override string ToString() => string.Join(' ', points.Select(point => "{" + point.ToString(rounded: true) + "}"));
}
