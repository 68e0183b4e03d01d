using Tessary.VM.PolygonIntersection;

namespace Tessary.VM;

internal partial class RenderedTarget
{
    private Rectangle aabbBounds, clipedAABBBounds;
    private bool boundsDirty = true;
    private Polygon? boundPolygon;

    /// <summary>The upright box around the whole costume, its transparent parts included.</summary>
    public virtual Rectangle getAABB(bool clip)
    {
        if (boundsDirty) RefreshAABB();
        return clip ? clipedAABBBounds : aabbBounds;
    }

    /// <summary>The tight box around what can be seen.</summary>
    public Rectangle getBounds()
    {
        RefreshHull();
        return drawable.getFastBounds();
    }

    /// <summary>What a bubble stands beside: the top of the shape where it is drawn, because the bubble goes along in a drag.</summary>
    public Rectangle getBoundsForBubble()
    {
        RefreshHull();
        var box = drawable.needsConvexHullPoints() ? getAABB(false) : drawable.getBoundsForBubble();
        box.Move(placement.X - X, placement.Y - Y);
        return box;
    }

    /// <summary>The whole pixels of the stage that the target may cover; empty when it is off the stage.</summary>
    public Rectangle touchingBounds()
    {
        var bounds = getBounds();
        bounds.clampToStage();
        bounds.snapToInt();
        return bounds.width == 0 || bounds.height == 0 ? default : bounds;
    }

    /// <summary>The corners of the known bounds. The same polygon is filled again by the next call.</summary>
    public Polygon GetBoundPolygon()
    {
        boundPolygon ??= new Polygon();
        boundPolygon.Set(drawable.getFastBounds());
        return boundPolygon;
    }

    public void MarkBoundsDirty()
    {
        boundsDirty = true;
        drawable.setTransformDirty();
    }

    /// <summary>Drops cached touching-colour results where this target is seen. Call it before and after a change.</summary>
    public void MakeTargetsDirty()
    {
        drawable.RegionDirty = true;
        var manager = context.targetManager;
        manager.OnLookChanged();
        var box = getAABB(false);
        foreach (var other in manager.targets)
        {
            if (other == this || other.drawable.RegionDirty) continue;
            if (other.getBounds().intersects(box)) other.drawable.RegionDirty = true;
        }
    }

    /// <param name="name">"_mouse_", "_edge_" or a sprite, which includes its clones.</param>
    public bool isTouchingObject(string name) => name switch
    {
        "_mouse_" => context.stageGesture.GetCoordinate(clamp: true) is var (x, y) && isTouchingPoint(x, y),
        "_edge_" => isTouchingEdge(),
        _ => isTouchingSprite(name),
    };

    public bool isTouchingPoint(float x, float y)
    {
        if (!BoundsConainPoint(x, y)) return false;
        drawable.updateCPURenderAttributes();
        return drawable.isTouching(x, y);
    }

    public bool BoundsConainPoint(float x, float y)
    {
        var box = getAABB(false);
        return x >= box.left && x <= box.right && y >= box.bottom && y <= box.top;
    }

    public bool isTouchingEdge()
    {
        Rectangle box = getBounds(), stage = Rectangle.Stage;
        return box.top > stage.top || box.right > stage.right || box.left < stage.left || box.bottom < stage.bottom;
    }

    public bool isTouchingSprite(string name) =>
        context.targetManager.getSpriteTargetByName(name)?.Sprite is { } sprite
        && context.targetManager.isTouchingDrawables(drawable, sprite.clones);

    /// <param name="colour">Packed as <see cref="Color"/> has it.</param>
    public bool isTouchingColor(uint colour) => context.targetManager.isTouchingColor(drawable, colour, mask: 0);

    /// <summary>Whether the target's own pixels of the colour <paramref name="mask"/> touch the other colour.</summary>
    public bool colorIsTouchingColor(uint colour, uint mask) => context.targetManager.isTouchingColor(drawable, colour, mask);

    public int getLayerOrder() => LayerOrder;

    public void goToFront() => context.targetManager.goToFront(this);

    public void goToBack() => context.targetManager.goToBack(this);

    public void goForwardLayers(int layers) => context.targetManager.goForwardLayers(this, layers);

    public void goBackwardLayers(int layers) => context.targetManager.goForwardLayers(this, -layers);

    public void goBehindOther(RenderedTarget other) => context.targetManager.goBehindOther(this, other);

    private void RefreshHull()
    {
        if (drawable.needsConvexHullPoints()) drawable.setConvexHullPoints(drawable.getConvexHullPointsForDrawable());
    }

    private void RefreshAABB()
    {
        boundsDirty = false;
        if (costumeObject is not { } quad)
        {
            // Without a picture it is a point, which moves like any other target.
            aabbBounds = clipedAABBBounds = new(_x, _x, _y, _y);
            clipedAABBBounds.clampToStage();
            return;
        }
        double centreX = _x + placement.ScaleX * quad.CentreX, centreY = _y + placement.ScaleY * quad.CentreY;
        double halfWidth = Math.Abs(placement.ScaleX) * quad.Width / 2, halfHeight = placement.ScaleY * quad.Height / 2;
        aabbBounds = new(centreX - halfWidth, centreX + halfWidth, centreY - halfHeight, centreY + halfHeight);
        if (placement.Angle != 0) aabbBounds = MathUtil.RotateBoundsAroundPivot(aabbBounds, new(_x, _y), placement.Angle);
        clipedAABBBounds = aabbBounds;
        clipedAABBBounds.clampToStage();
    }
}
