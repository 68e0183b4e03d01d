using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;

namespace Tessary.VM;

/// <summary>Finds the outline of what a costume shows, its shape effects included.</summary>
internal static class ConvexHull
{
    private const float MostSteps = 2048; // across a costume, however large it claims to be

    private sealed record Outline(float Width, float Height, Vector2[] Points);

    // All clones of a sprite show the same pictures, so each is searched once.
    private static readonly ConditionalWeakTable<Texture, Outline> _outlines = [];

    /// <summary>For a costume whose shape no effect changes.</summary>
    public static Vector2[] FindShared(Drawable drawable, Texture texture)
    {
        float width = drawable.skinSizeWidth, height = drawable.skinSizeHeight;
        if (_outlines.TryGetValue(texture, out var known) && known.Width == width && known.Height == height) return known.Points;
        var outline = new Outline(width, height, Find(drawable));
        _outlines.AddOrUpdate(texture, outline);
        return outline.Points;
    }

    /// <summary>To be called when the pixels of a picture were changed.</summary>
    public static void Forget(Texture texture) => _outlines.Remove(texture);

    /// <summary>Points are column and row in stage units at 100 %: columns from 0 at the left, rows down to 1 at the bottom.</summary>
    public static Vector2[] Find(Drawable drawable)
    {
        float width = drawable.skinSizeWidth, height = drawable.skinSizeHeight;
        float step = Math.Max(1, Math.Max(width, height) / MostSteps);
        var left = new List<Vector2>();
        var right = new List<Vector2>();
        for (float y = height; y > 0; y -= step)
        {
            float x = 0;
            while (x < width && !IsOpaque(x, y)) x += step;
            if (x >= width) continue;
            Extend(left, new(x, y), side: -1);

            float last = width - step;
            while (last > x && !IsOpaque(last, y)) last -= step;
            Extend(right, new(Math.Max(last, x), y), side: 1);
        }
        return [.. left, .. right];

        bool IsOpaque(float x, float y)
        {
            var (u, v) = EffectTransform.transformPoint(drawable, x / width, y / height);
            return drawable.silhouette.isTouchingLinear(u, v);
        }
    }

    /// <summary>Adds the next lower point to one side and drops those that now lie inside.</summary>
    private static void Extend(List<Vector2> chain, Vector2 next, int side)
    {
        while (chain.Count > 1)
        {
            Vector2 a = chain[^1], b = chain[^2];
            float turn = (b.X - a.X) * (next.Y - a.Y) - (next.X - a.X) * (b.Y - a.Y);
            if (turn * side > 0) break;
            chain.RemoveAt(chain.Count - 1);
        }
        chain.Add(next);
    }
}
