/*
 * Supplies the arithmetic of property tweens for each value type. Prop calls Add from End to find
 * where a relative change leads, and Blend from Lerp to get the value at an eased ratio. The
 * initial value that each class hands to its base stands only until Fill reads the target.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.TweenAnim;

// Numbers follow a curve that overshoots; the other values stop at their end.

internal sealed class PropFloat<T>(
    Getter<T, float> getter, Setter<T, float> setter, float targetValue,
    Easing easing = Easing.Unset, EasingFunc? easingFunc = null, Progress<float>? progress = null, Update<T>? update = null)
    : Prop<T, float>(getter, setter, targetValue, 0, easing, easingFunc, progress, update)
{
    protected override float Add(float start, float offset) => start + offset;

    /// <summary>
    /// Not clamped: from 0 to 100, a ratio of 1.1 gives 110 and -0.1 gives -10.
    /// </summary>
    protected override float Blend(float start, float end, float ratio) => start + (end - start) * ratio;
}

internal sealed class PropInt<T>(
    Getter<T, int> getter, Setter<T, int> setter, int targetValue,
    Easing easing = Easing.Unset, EasingFunc? easingFunc = null, Progress<int>? progress = null, Update<T>? update = null)
    : Prop<T, int>(getter, setter, targetValue, 0, easing, easingFunc, progress, update)
{
    protected override int Add(int start, int offset) => start + offset;

    /// <summary>
    /// The cast cuts towards zero and doesn't round. From 0 to 10 a ratio of 0.55 gives 5. From 0
    /// to 1 the value stays 0 until the ratio reaches 1, while from 1 to 0 it drops as soon as the
    /// ratio leaves 0.
    /// </summary>
    protected override int Blend(int start, int end, float ratio) => (int)((end - start) * ratio + start);
}

internal sealed class PropVec2<T>(
    Getter<T, Vector2> getter, Setter<T, Vector2> setter, Vector2 targetValue,
    Easing easing = Easing.Unset, EasingFunc? easingFunc = null, Progress<Vector2>? progress = null, Update<T>? update = null)
    : Prop<T, Vector2>(getter, setter, targetValue, default, easing, easingFunc, progress, update)
{
    protected override Vector2 Add(Vector2 start, Vector2 offset) => start + offset;

    /// <summary>
    /// Vector2.Lerp doesn't clamp by itself. Without Math.Clamp, a move from 0 to 100 would reach
    /// 110 at a ratio of 1.1; a ratio below 0 is held at the start.
    /// </summary>
    protected override Vector2 Blend(Vector2 start, Vector2 end, float ratio) =>
        Vector2.Lerp(start, end, Math.Clamp(ratio, 0, 1));
}

internal sealed class PropVec3<T>(
    Getter<T, Vector3> getter, Setter<T, Vector3> setter, Vector3 targetValue,
    Easing easing = Easing.Unset, EasingFunc? easingFunc = null, Progress<Vector3>? progress = null, Update<T>? update = null)
    : Prop<T, Vector3>(getter, setter, targetValue, default, easing, easingFunc, progress, update)
{
    protected override Vector3 Add(Vector3 start, Vector3 offset) => start + offset;

    /// <summary>
    /// One ratio serves all components, so the point travels in a straight line.
    /// </summary>
    protected override Vector3 Blend(Vector3 start, Vector3 end, float ratio) =>
        Vector3.Lerp(start, end, Math.Clamp(ratio, 0, 1));
}

internal sealed class PropVec4<T>(
    Getter<T, Vector4> getter, Setter<T, Vector4> setter, Vector4 targetValue,
    Easing easing = Easing.Unset, EasingFunc? easingFunc = null, Progress<Vector4>? progress = null, Update<T>? update = null)
    : Prop<T, Vector4>(getter, setter, targetValue, default, easing, easingFunc, progress, update)
{
    protected override Vector4 Add(Vector4 start, Vector4 offset) => start + offset;

    protected override Vector4 Blend(Vector4 start, Vector4 end, float ratio) =>
        Vector4.Lerp(start, end, Math.Clamp(ratio, 0, 1));
}

/// <summary>
/// Begins with Identity because the default quaternion is all zeros, which is no rotation and
/// cannot be brought to unit length.
/// </summary>
internal sealed class PropQuat<T>(
    Getter<T, Quaternion> getter, Setter<T, Quaternion> setter, Quaternion targetValue,
    Easing easing = Easing.Unset, EasingFunc? easingFunc = null, Progress<Quaternion>? progress = null, Update<T>? update = null)
    : Prop<T, Quaternion>(getter, setter, targetValue, Quaternion.Identity, easing, easingFunc, progress, update)
{
    /// <summary>Turns further: first the start, then the offset in its frame.</summary>
    protected override Quaternion Add(Quaternion start, Quaternion offset) => start * offset;

    /// <summary>
    /// Because of the shorter way, a relative turn by 270 degrees runs as 90 degrees in the other
    /// direction.
    /// </summary>
    protected override Quaternion Blend(Quaternion start, Quaternion end, float ratio) =>
        Quaternion.Lerp(start, end, Math.Clamp(ratio, 0, 1)); // takes the shorter way and keeps unit length
}

internal sealed class PropRect<T>(
    Getter<T, Rect> getter, Setter<T, Rect> setter, Rect targetValue,
    Easing easing = Easing.Unset, EasingFunc? easingFunc = null, Progress<Rect>? progress = null, Update<T>? update = null)
    : Prop<T, Rect>(getter, setter, targetValue, default, easing, easingFunc, progress, update)
{
    /// <summary>
    /// The offset's size counts too: (10, 0, 0, 0) moves the rectangle by 10 and leaves its size
    /// alone.
    /// </summary>
    protected override Rect Add(Rect start, Rect offset) =>
        new(start.x + offset.x, start.y + offset.y, start.width + offset.width, start.height + offset.height);

    protected override Rect Blend(Rect start, Rect end, float ratio)
    {
        float t = Math.Clamp(ratio, 0, 1);
        // Position and size are blended apart with the same ratio: halfway from (0, 0, 10, 10) to
        // (20, 0, 30, 10) lies (10, 0, 20, 10).
        Vector2 position = Vector2.Lerp(start.position, end.position, t), size = Vector2.Lerp(start.size, end.size, t);
        return new(position.X, position.Y, size.X, size.Y);
    }
}

/// <summary>
/// The colour made of three arguments has alpha 1, so the initial value is opaque black.
/// </summary>
internal sealed class PropColor<T>(
    Getter<T, SKColorF> getter, Setter<T, SKColorF> setter, SKColorF targetValue,
    Easing easing = Easing.Unset, EasingFunc? easingFunc = null, Progress<SKColorF>? progress = null, Update<T>? update = null)
    : Prop<T, SKColorF>(getter, setter, targetValue, new(0, 0, 0), easing, easingFunc, progress, update)
{
    /// <summary>
    /// Alpha is added like the other channels, and the sums are not limited here: red 0.8 plus 0.5
    /// gives 1.3.
    /// </summary>
    protected override SKColorF Add(SKColorF start, SKColorF offset) =>
        new(start.Red + offset.Red, start.Green + offset.Green, start.Blue + offset.Blue, start.Alpha + offset.Alpha);

    protected override SKColorF Blend(SKColorF start, SKColorF end, float ratio)
    {
        float t = Math.Clamp(ratio, 0, 1);
        // The channels are blended independently, without weighting by alpha: halfway from opaque
        // red to transparent black lies red 0.5 with alpha 0.5.
        return new(
            float.Lerp(start.Red, end.Red, t), float.Lerp(start.Green, end.Green, t),
            float.Lerp(start.Blue, end.Blue, t), float.Lerp(start.Alpha, end.Alpha, t));
    }
}
