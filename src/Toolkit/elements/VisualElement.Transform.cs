using System.Numerics;

namespace Toolkit;

// The transform moves, turns and scales what the layout has placed. It applies at once and never causes a layout.
public partial class VisualElement
{
    private Matrix3x2 _world = Matrix3x2.Identity;
    private long _worldVersion = -1;
    private Rect _boundingBox;
    private Rect _drawnBounds;
    private bool _areBoundsDirty = true;

    public Vector2 translate
    {
        get => Computed.box.translate;
        set => style.translate = value;
    }

    /// <summary>Degrees, clockwise.</summary>
    public float rotate
    {
        get => Computed.box.rotate;
        set => style.rotate = value;
    }

    public Vector2 scale
    {
        get => Computed.box.scale;
        set => style.scale = value;
    }

    /// <summary>The element's own box in its own coordinates.</summary>
    public Rect localRect => new(0, 0, _layout.width, _layout.height);

    /// <summary>The element's box in the parent's coordinates, transform included.</summary>
    public Rect localBound => localRect.Transform(MatrixToParent);

    /// <summary>The element's box in the panel's coordinates, transforms included.</summary>
    public Rect worldBound => localRect.Transform(WorldMatrix);

    /// <summary>Covers the element and its shown descendants, in its own coordinates; ends where an element clips.</summary>
    public Rect boundingBox
    {
        get
        {
            UpdateBounds();
            return _boundingBox;
        }
    }

    public Rect worldBoundingBox => boundingBox.Transform(WorldMatrix);

    public Rect boundingBoxInParentSpace => boundingBox.Transform(MatrixToParent);

    /// <summary>From the element's coordinates to the panel's.</summary>
    public Matrix3x2 WorldMatrix
    {
        get
        {
            if (panel != null && _worldVersion == panel.GeometryVersion) return _world;
            _world = _parent == null ? MatrixToParent : MatrixToParent * _parent.WorldMatrix;
            _worldVersion = panel?.GeometryVersion ?? -1;
            return _world;
        }
    }

    internal Matrix3x2 MatrixToParent
    {
        get
        {
            ref readonly BoxStyle box = ref Computed.box;
            Vector2 place = _layout.position + box.translate;
            if (!HasTurnOrScale) return Matrix3x2.CreateTranslation(place);
            Vector2 origin = new(
                box.transformOriginX.ResolveOrZero(_layout.width), box.transformOriginY.ResolveOrZero(_layout.height));
            return Matrix3x2.CreateTranslation(-origin)
                * Matrix3x2.CreateScale(box.scale)
                * Matrix3x2.CreateRotation(box.rotate * MathF.PI / 180)
                * Matrix3x2.CreateTranslation(origin + place);
        }
    }

    internal bool HasTurnOrScale => Computed.box.rotate != 0 || Computed.box.scale != Vector2.One;

    internal bool Clips => Computed.box.overflow == Overflow.Hidden;

    /// <summary>All that the subtree may draw, in the element's own coordinates.</summary>
    internal Rect DrawnBounds
    {
        get
        {
            UpdateBounds();
            return _drawnBounds;
        }
    }

    public Vector2 WorldToLocal(Vector2 point) =>
        Matrix3x2.Invert(WorldMatrix, out Matrix3x2 inverse) ? Vector2.Transform(point, inverse) : Vector2.Zero;

    public Vector2 LocalToWorld(Vector2 point) => Vector2.Transform(point, WorldMatrix);

    /// <summary>A point of this element in the coordinates of another one.</summary>
    public Vector2 ChangeCoordinatesTo(VisualElement other, Vector2 point) => other.WorldToLocal(LocalToWorld(point));

    /// <summary>Whether a point in the element's own coordinates hits the element itself.</summary>
    public virtual bool ContainsPoint(Vector2 localPoint) => localRect.Contains(localPoint);

    internal void OnTransformChanged()
    {
        if (panel != null) panel.GeometryVersion++;
        MarkBoundsDirty();
        _parent?.MarkContentChanged();
    }

    internal void MarkBoundsDirty()
    {
        // Always marks the parent: it may have left this element out while it was hidden. What clips ends the matter.
        _areBoundsDirty = true;
        for (VisualElement? above = _parent; above is { _areBoundsDirty: false, Clips: false }; above = above._parent)
        {
            above._areBoundsDirty = true;
        }
    }

    private void UpdateBounds()
    {
        if (!_areBoundsDirty) return;
        _areBoundsDirty = false;
        _boundingBox = localRect;
        _drawnBounds = FindOwnDrawnBounds().Union(localRect);
        if (Clips) return;
        foreach (VisualElement child in _children)
        {
            if (child.Computed.layout.display == Display.None) continue;
            child.UpdateBounds();
            Matrix3x2 matrix = child.MatrixToParent;
            _boundingBox = _boundingBox.Union(child._boundingBox.Transform(matrix));
            _drawnBounds = _drawnBounds.Union(child._drawnBounds.Transform(matrix));
        }
    }
}
