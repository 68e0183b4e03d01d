using System.Numerics;

namespace Tessary.VM;

/// <summary>Several updates in one; only the members that are named with it count.</summary>
internal sealed record DrawableProperties(Vector3 position = default, float direction = 0, Vector3 scale = default, bool visible = true);

/// <param name="direction">In degrees, counter-clockwise.</param>
internal readonly record struct RenderedDirectionScale(float direction, Vector3 scale);

// The matrix always comes from the target. These values are kept only to tell a change, which drops what was computed.
internal sealed partial class Drawable
{
    private Vector2 _position;
    private Vector2 _scale = new(100);
    private float _direction = 90;
    private bool _visible = true;

    public void updateProperties(DrawableProperties properties, IReadOnlyCollection<string> propertyNames)
    {
        var (position, direction, scale, visible) = properties;
        if (propertyNames.Contains(nameof(position))) updatePosition(position.X, position.Y, position.Z);
        if (propertyNames.Contains(nameof(direction))) updateDirection(direction);
        if (propertyNames.Contains(nameof(scale))) updateScale(scale.X, scale.Y, scale.Z);
        if (propertyNames.Contains(nameof(visible))) updateVisible(visible);
    }

    public void updatePosition(float x, float y, float z)
    {
        if (_position == new Vector2(x, y)) return;
        _position = new(MathF.Round(x), MathF.Round(y));
        setTransformDirty();
    }

    public void updateDirection(float direction)
    {
        if (_direction == direction) return;
        _direction = direction;
        setTransformDirty();
    }

    public void updateScale(float x, float y, float z)
    {
        if (_scale == new Vector2(x, y)) return;
        _scale = new(x, y);
        setTransformDirty();
    }

    public void updateVisible(bool visible)
    {
        if (_visible == visible) return;
        _visible = visible;
        setConvexHullDirty();
    }
}
