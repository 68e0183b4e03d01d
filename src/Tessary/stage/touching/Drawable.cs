using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using SkiaSharp;

namespace Tessary.VM;

internal enum DRAW_TYPE { RENDER_TARGET, PEN, TEXT_BUBBLE }

internal sealed class Uniforms
{
    /// <summary>From the costume's centred coordinates in stage units to the stage.</summary>
    public Matrix3x2 u_modelMatrix = Matrix3x2.Identity;

    public EffectValues effectInfos = EffectValues.Neutral;
}

/// <summary>A result of the touching-colour test, valid until something near the target changes.</summary>
internal record struct TouchingColorData(bool dirty, bool flag);

/// <summary>What touching needs to know of a thing on the stage: where its pixels lie and what they look like.</summary>
internal sealed partial class Drawable(DRAW_TYPE drawType, RenderedTarget renderedTarget)
{
    private const double BubbleGrip = 8; // stage units at the top of a shape that a bubble attaches to

    private readonly Uniforms _uniforms = new();
    private Matrix3x2 _inverseMatrix = Matrix3x2.Identity;
    private Matrix3x2 _toPixels;
    private bool _transformDirty = true;

    private Vector2[]? _convexHullPoints;
    private bool _convexHullDirty = true;
    private Vector2[] _transformedHullPoints = [];
    private bool _transformedHullDirty = true;
    private Rectangle _bounds;
    private bool _regionDirty = true;

    public readonly Silhouette silhouette = new();

    /// <summary>How a graphics card draws the effects; made anew when they change.</summary>
    public (CostumeLook Look, SKImage Image, SKShader Shader)? effectShader;

    /// <summary>Keyed by colour and mask, see <see cref="TargetManager.isTouchingColor"/>.</summary>
    public readonly Dictionary<ulong, TouchingColorData> touchingColorCache = [];

    public DRAW_TYPE drawType { get; } = drawType;
    public RenderedTarget renderedTarget { get; private set; } = renderedTarget;

    /// <summary>Null except for the pen layer.</summary>
    public Drawingboard? pen { get; private set; }

    /// <summary>The masks of the effects that are on.</summary>
    public int enabledEffects { get; private set; }

    /// <summary>The costume's size in stage units at 100 %.</summary>
    public float skinSizeWidth { get; private set; }
    public float skinSizeHeight { get; private set; }

    public void setRenderedTarget(RenderedTarget target) => renderedTarget = target;

    public void setPen(Drawingboard drawingboard) => pen = drawingboard;

    public Uniforms getUniforms() => _uniforms;

    public void setSkinSize(float width, float height)
    {
        skinSizeWidth = width;
        skinSizeHeight = height;
    }

    /// <summary>True when pixels around this thing may have changed since its last colour test.</summary>
    public bool RegionDirty
    {
        get => _regionDirty;
        set
        {
            _regionDirty = value;
            if (!value) return;
            foreach (ulong key in touchingColorCache.Keys)
                CollectionsMarshal.GetValueRefOrNullRef(touchingColorCache, key).dirty = true;
        }
    }

    public void AddTouchingColorData(ulong key, bool flag) => touchingColorCache[key] = new(dirty: false, flag);

    public void updateEffect(string effectName, float rawValue)
    {
        var info = EffectsInfos.Infos[effectName];
        enabledEffects = rawValue == 0 ? enabledEffects & ~info.mask : enabledEffects | info.mask;
        _uniforms.effectInfos.Set(info.mask, info.converter(rawValue));
        if (info.shapeChanges) _convexHullDirty = true;
    }

    public void setTransformDirty()
    {
        _transformDirty = true;
        _transformedHullDirty = true;
    }

    public void setConvexHullDirty() => _convexHullDirty = true;

    public void updateMatrix()
    {
        if (!_transformDirty) return;
        _uniforms.u_modelMatrix = renderedTarget.GetModelMatrix();
        // A target without a costume has no extent and so no inverse.
        if (!Matrix3x2.Invert(_uniforms.u_modelMatrix, out _inverseMatrix)) _inverseMatrix = default;
        _transformDirty = false;
    }

    /// <summary>From stage points to the costume's pixels, without effects; see <see cref="CostumeRow"/>.</summary>
    public ref readonly Matrix3x2 ToPixels => ref _toPixels;

    /// <summary>To be called before points of this drawable are asked for.</summary>
    public void updateCPURenderAttributes()
    {
        updateMatrix();
        silhouette.update();
        if (silhouette.Texture is not { } texture) return;
        _toPixels = _inverseMatrix * Matrix3x2.CreateTranslation(skinSizeWidth / 2, skinSizeHeight / 2)
            * Matrix3x2.CreateScale((texture.Width - 1) / skinSizeWidth, (texture.Height - 1) / skinSizeHeight);
    }

    // Called for every point of a touching test, as are the methods below.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static (float u, float v) getLocalPosition(Drawable drawable, float x, float y)
    {
        ref readonly var m = ref drawable._inverseMatrix;
        float u = (x * m.M11 + y * m.M21 + m.M31 + drawable.skinSizeWidth / 2) / drawable.skinSizeWidth;
        float v = (x * m.M12 + y * m.M22 + m.M32 + drawable.skinSizeHeight / 2) / drawable.skinSizeHeight;
        if (Math.Abs(u) < MathUtil.FLOATING_POINT_ERROR_ALLOWANCE) u = 0;
        if (Math.Abs(v) < MathUtil.FLOATING_POINT_ERROR_ALLOWANCE) v = 0;
        return drawable.enabledEffects != 0 && u is >= 0 and < 1 && v is >= 0 and < 1
            ? EffectTransform.transformPoint(drawable, u, v)
            : (u, v);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool isTouching(float x, float y) => _isTouchingNearest(x, y);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool _isTouchingNearest(float x, float y)
    {
        var (u, v) = getLocalPosition(this, x, y);
        return silhouette.isTouchingNearest(u, v);
    }

    public bool _isTouchingLinear(float x, float y)
    {
        var (u, v) = getLocalPosition(this, x, y);
        return silhouette.isTouchingLinear(u, v);
    }

    public bool _isTouchingNever(float x, float y) => false;

    /// <summary>Touching takes the nearest pixel at every scale.</summary>
    public bool useNearest(Vector3 scale) => true;

    /// <summary>The premultiplied colour at a stage point, transparent outside the costume.</summary>
    /// <param name="effectMask">The effects to apply; 0 applies all that are on.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static uint sampleColor4b(float x, float y, Drawable drawable, int effectMask)
    {
        var (u, v) = getLocalPosition(drawable, x, y);
        if (u is not (>= 0 and <= 1) || v is not (>= 0 and <= 1)) return 0;
        uint colour = drawable.silhouette.colorAtNearest(u, v);
        return drawable.enabledEffects == 0 ? colour : EffectTransform.transformColor(drawable, colour, effectMask);
    }

    /// <summary>The costume's picture; null when there is none or an effect moves its pixels.</summary>
    public Texture? PlainTexture => (enabledEffects & EffectsInfos.ShapeMasks) == 0 ? silhouette.Texture : null;

    public bool needsConvexHullPoints() => _convexHullDirty || _convexHullPoints is null or [];

    /// <summary>The outline of the opaque pixels in the costume's own units, empty for an empty costume.</summary>
    public Vector2[] getConvexHullPointsForDrawable()
    {
        if (!_convexHullDirty && _convexHullPoints is not null) return _convexHullPoints;
        updateCPURenderAttributes();
        return PlainTexture is { } texture ? ConvexHull.FindShared(this, texture) : ConvexHull.Find(this);
    }

    public void setConvexHullPoints(Vector2[] points)
    {
        _convexHullPoints = points;
        _convexHullDirty = false;
        _transformedHullDirty = true;
        if (_transformedHullPoints.Length != points.Length) _transformedHullPoints = new Vector2[points.Length];
    }

    public ReadOnlySpan<Vector2> _getTransformedHullPoints()
    {
        if (!_transformedHullDirty || _convexHullPoints is null) return _transformedHullPoints;
        var matrix = renderedTarget.GetModelMatrix();
        var toPixelCentre = new Vector2(0.5f - skinSizeWidth / 2, -0.5f - skinSizeHeight / 2);
        for (int i = 0; i < _convexHullPoints.Length; i++)
            _transformedHullPoints[i] = Vector2.Transform(_convexHullPoints[i] + toPixelCentre, matrix);
        _bounds.initFromPointsAABB(_transformedHullPoints);
        _transformedHullDirty = false;
        return _transformedHullPoints;
    }

    /// <summary>The tight box around the opaque pixels.</summary>
    public Rectangle getBounds()
    {
        if (needsConvexHullPoints()) return default;
        if (_transformedHullDirty) _getTransformedHullPoints();
        return _bounds;
    }

    /// <summary>The tight box when it is known, else the whole costume's.</summary>
    public Rectangle getFastBounds() => needsConvexHullPoints() ? renderedTarget.getAABB(false) : getBounds();

    public Rectangle getBoundsForBubble()
    {
        if (needsConvexHullPoints()) return default;
        var points = _getTransformedHullPoints();
        var box = new Rectangle(double.PositiveInfinity, double.NegativeInfinity, double.PositiveInfinity, double.NegativeInfinity);
        foreach (var point in points)
        {
            if (point.Y <= _bounds.top - BubbleGrip) continue;
            box = Rectangle.union(box, new(point.X, point.X, point.Y, point.Y));
        }
        return box;
    }
}
