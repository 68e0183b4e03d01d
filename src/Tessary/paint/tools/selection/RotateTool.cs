using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>Turns the selection so that its handle points at the pointer.</summary>
internal sealed class RotateTool(PaintEditor context) : TransformTool(context)
{
    private const float StraightDown = 90; // where the handle hangs

    private Vector2 _rotatePivot;
    private float _lastRot = StraightDown;

    /// <summary>Degrees clockwise from the right, from -90 to 270.</summary>
    public static float CalcVectorAngle(Vector2 vector)
    {
        float angle = float.RadiansToDegrees(MathF.Atan2(vector.Y, vector.X));
        return angle < -90 ? angle + 360 : angle;
    }

    public void OnMouseDown(Vector2 pos, Vector2 pivot)
    {
        Begin(pos);
        (_rotatePivot, _lastRot) = (pivot, StraightDown);
    }

    protected override void Follow(Vector2 pos, bool altKey, bool shiftKey)
    {
        float angle = CalcVectorAngle(pos - _rotatePivot);
        if (angle != _lastRot) Apply(SvgMatrix.MakeRotate(angle - _lastRot, _rotatePivot));
        _lastRot = angle;
    }
}
