using System.Numerics;
using SkiaSharp;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>
/// A target on the stage. Its model is what scripts read; the placement is where it is drawn, which differs
/// only while a child drags it.
/// </summary>
internal partial class RenderedTarget : Target
{
    public const string EVENT_TARGET_MOVED = "TARGET_MOVED";
    public const string EVENT_TARGET_VISUAL_CHANGE = "EVENT_TARGET_VISUAL_CHANGE";
    public const string ROTATION_STYLE_ALL_AROUND = "all around";
    public const string ROTATION_STYLE_LEFT_RIGHT = "left-right";
    public const string ROTATION_STYLE_NONE = "don't rotate";

    internal static class VIDEO_STATE
    {
        public const string OFF = "off";
        public const string ON = "on";
        public const string ON_FLIPPED = "on-flipped";
    }

    private int sortingOrder = -1;

    /// <summary>For pen layer and bubbles.</summary>
    protected RenderedTarget(DRAW_TYPE drawType, Context context) : base(context)
    {
        drawableType = drawType;
        drawable = new Drawable(drawType, this);
        _moveArguments = [targetMoveData, penState];
    }

    public RenderedTarget(bool isStage, Sprite sprite, Context context) : base(sprite, context)
    {
        this.isStage = isStage;
        drawable = new Drawable(DRAW_TYPE.RENDER_TARGET, this);
        _moveArguments = [targetMoveData, penState];
        CurrentCostume = 0;
        var manager = context.targetManager;
        LayerOrder = manager.SortingOrderForInit;
        // Layer 1 stays free for the pen.
        manager.SortingOrderForInit += manager.SortingOrderForInit == 0 ? 2 : 1;
    }

    public Drawable drawable { get; }

    /// <summary>Whether the stage shows the target: drawn by another view when false.</summary>
    public bool Renderable
    {
        get;
        set
        {
            field = value;
            context.targetManager.OnLookChanged();
        }
    } = true;

    // Kept for the project file.
    public float videoTransparency { get; set; } = 50;
    public string videoState { get; set; } = VIDEO_STATE.ON;
    public string? textToSpeechLanguage { get; set; }
    public bool disabled { get; set; }

    /// <summary>Its place from back to front. <see cref="TargetManager"/> keeps the list and numbers it.</summary>
    public virtual int LayerOrder
    {
        get => sortingOrder;
        set => sortingOrder = value;
    }

    /// <summary>Drawn in front of everything, while dragged.</summary>
    public bool IsOnTop { get; private set; }

    public void goToFrontOnDrag() => SetOnTop(true);

    public void resumeSortingOrder() => SetOnTop(false);

    private void SetOnTop(bool isOnTop)
    {
        IsOnTop = isOnTop;
        context.targetManager.OnLookChanged();
    }

    /// <param name="canvas">In stage units, y up.</param>
    public virtual void Draw(SKCanvas canvas) => context.costumePainter.Draw(canvas, this);

    /// <summary>From the costume around its rotation centre, in stage units at 100 %, to where it is drawn on the stage.</summary>
    public SKMatrix PlacementMatrix => MatrixAt(placement.X, placement.Y);

    /// <summary>From the costume around its middle, which touching works with, to where scripts know it on the stage.</summary>
    public virtual Matrix3x2 GetModelMatrix()
    {
        if (costumeObject is not { } quad) return default;
        var m = MatrixAt(_x, _y);
        var centre = m.MapPoint(quad.CentreX, quad.CentreY);
        return new Matrix3x2(m.ScaleX, m.SkewY, m.SkewX, m.ScaleY, centre.X, centre.Y);
    }

    private SKMatrix MatrixAt(double x, double y)
    {
        var (sin, cos) = Math.SinCos(MathUtil.DegreeToRadian(placement.Angle));
        return new SKMatrix(
            (float)(cos * placement.ScaleX), (float)(-sin * placement.ScaleY), (float)x,
            (float)(sin * placement.ScaleX), (float)(cos * placement.ScaleY), (float)y, 0, 0, 1);
    }
}

/// <summary>Where a target is drawn.</summary>
/// <param name="Angle">In degrees, counter-clockwise.</param>
/// <param name="ScaleX">Negative when mirrored.</param>
internal readonly record struct Placement(double X, double Y, double Angle, float ScaleX, float ScaleY);
