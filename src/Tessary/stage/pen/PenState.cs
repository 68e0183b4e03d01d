using SkiaSharp;

namespace Tessary.VM;

/// <summary>A target's pen. The colour parameters run from 0 to 100.</summary>
internal sealed class PenState
{
    public bool penDown;
    public double hue = 66.66;
    public double saturation = 100;
    public double brightness = 100;
    public double transparency;

    /// <summary>From 0 to 200, for the older pen blocks.</summary>
    public double _shade = 50;

    /// <summary>What the pen draws with; the target mixes it from the parameters.</summary>
    public SKColorF color = new(0, 0, 1);

    /// <summary>In stage units.</summary>
    public float diameter = 1;

    public PenState Clone() => (PenState)MemberwiseClone();
}

internal static class PenHelper
{
    public const float PEN_SIZE_RANGE_MIN = 1;
    public const float PEN_SIZE_RANGE_MAX = 1200;

    public static float LampPenSize(double size) => (float)MathUtil.Clampd(size, PEN_SIZE_RANGE_MIN, PEN_SIZE_RANGE_MAX);
}

/// <summary>One move of a target, as the pen follows it.</summary>
internal sealed class TargetMoveData
{
    public float oldX, oldY, x, y;

    /// <summary>Moved by hand, so nothing is drawn.</summary>
    public bool force;

    public void Set(double oldX, double oldY, double x, double y, bool force)
    {
        this.oldX = (float)oldX;
        this.oldY = (float)oldY;
        this.x = (float)x;
        this.y = (float)y;
        this.force = force;
    }
}
