/*
 * Adds steps for an element's position, scale, rotation, opacity, tint and visibility to the tween
 * builder. A method that animates or sets a value builds a Prop from a static getter and setter
 * and passes it to To, By or Set, which store a copy. Changes that depend on the element's state
 * when the step runs, such as flipping, go through Call instead.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.TweenAnim;

/// <summary>A tween of one element, with steps for what elements have.</summary>
internal sealed class TweenUI(VisualElement target, TweenManager tm) : TweenBuilder<TweenUI, VisualElement>(target, tm)
{
    private static readonly Getter<VisualElement, Vector2> GetPosition = ve => ve.translate;
    private static readonly Setter<VisualElement, Vector2> SetPosition = (ve, value) => ve.translate = value;
    private static readonly Getter<VisualElement, Vector2> GetScale = ve => ve.scale;
    private static readonly Setter<VisualElement, Vector2> SetScale = (ve, value) => ve.scale = value;
    private static readonly Getter<VisualElement, float> GetRotation = ve => ve.rotate;
    private static readonly Setter<VisualElement, float> SetRotation = (ve, value) => ve.rotate = value;
    /// <summary>
    /// Reads the resolved value but writes to the element's own style; tint and visibility work the
    /// same way.
    /// </summary>
    private static readonly Getter<VisualElement, float> GetOpacity = ve => ve.resolvedStyle.opacity;
    private static readonly Setter<VisualElement, float> SetOpacity = (ve, value) => ve.style.opacity = value;
    private static readonly Getter<VisualElement, SKColorF> GetColor = ve => ve.resolvedStyle.backgroundTint;
    /// <summary>
    /// SKColor has eight bits per channel. The rounding doesn't build up, since the blend works
    /// from the stored start and doesn't read the element back at each step.
    /// </summary>
    private static readonly Setter<VisualElement, SKColorF> SetColor = (ve, value) => ve.style.backgroundTint = (SKColor)value;
    private static readonly Getter<VisualElement, int> GetVisibility = ve => (int)ve.resolvedStyle.visibility;
    /// <summary>
    /// Visibility travels as its enum number, so PropInt can carry it.
    /// </summary>
    private static readonly Setter<VisualElement, int> SetVisibility = (ve, value) => ve.style.visibility = (Visibility)value;

    /// <summary>
    /// The optional arguments work alike in the methods below: easing goes before easingFunc,
    /// progress replaces the blend, and update is called after each write.
    /// </summary>
    public TweenUI MoveTo(
        float duration, Vector2 pos, Easing easing = Easing.Unset, EasingFunc? easingFunc = null,
        Progress<Vector2>? progress = null, Update<VisualElement>? update = null) =>
        To(duration, Position(pos, easing, easingFunc, progress, update));

    /// <summary>
    /// pos is an offset here: from (10, 0), a pos of (5, 0) leads to (15, 0).
    /// </summary>
    public TweenUI MoveBy(
        float duration, Vector2 pos, Easing easing = Easing.Unset, EasingFunc? easingFunc = null,
        Progress<Vector2>? progress = null, Update<VisualElement>? update = null) =>
        By(duration, Position(pos, easing, easingFunc, progress, update));

    /// <summary>
    /// PropVec2 clamps the ratio, so an easing that overshoots doesn't swell the element past its
    /// end scale. A progress function can do so, as its result is written as it is.
    /// </summary>
    public TweenUI ScaleTo(
        float duration, Vector2 scale, Easing easing = Easing.Unset, EasingFunc? easingFunc = null,
        Progress<Vector2>? progress = null, Update<VisualElement>? update = null) =>
        To(duration, Scale(scale, easing, easingFunc, progress, update));

    /// <summary>Adds to the scale.</summary>
    public TweenUI ScaleBy(
        float duration, Vector2 scale, Easing easing = Easing.Unset, EasingFunc? easingFunc = null,
        Progress<Vector2>? progress = null, Update<VisualElement>? update = null) =>
        By(duration, Scale(scale, easing, easingFunc, progress, update));

    /// <summary>
    /// Angles are plain numbers and no shorter way is sought: from 350 to 10 the element turns back
    /// through 340 degrees.
    /// </summary>
    public TweenUI RotateTo(
        float duration, float degrees, Easing easing = Easing.Unset, EasingFunc? easingFunc = null,
        Progress<float>? progress = null, Update<VisualElement>? update = null) =>
        To(duration, Rotation(degrees, easing, easingFunc, progress, update));

    /// <summary>
    /// Whole turns count: 720 turns the element round twice.
    /// </summary>
    public TweenUI RotateBy(
        float duration, float degrees, Easing easing = Easing.Unset, EasingFunc? easingFunc = null,
        Progress<float>? progress = null, Update<VisualElement>? update = null) =>
        By(duration, Rotation(degrees, easing, easingFunc, progress, update));

    /// <summary>
    /// The blend isn't clamped, so an easing that overshoots hands the style values above 1 or
    /// below 0.
    /// </summary>
    public TweenUI FadeTo(
        float duration, float opacity, Easing easing = Easing.Unset, EasingFunc? easingFunc = null,
        Progress<float>? progress = null, Update<VisualElement>? update = null) =>
        To(duration, Opacity(opacity, easing, easingFunc, progress, update));

    /// <summary>
    /// A negative value fades out: from 1, an opacity of -0.3 leads to 0.7.
    /// </summary>
    public TweenUI FadeBy(
        float duration, float opacity, Easing easing = Easing.Unset, EasingFunc? easingFunc = null,
        Progress<float>? progress = null, Update<VisualElement>? update = null) =>
        By(duration, Opacity(opacity, easing, easingFunc, progress, update));

    /// <summary>
    /// Starts from the present opacity, so an element already at 1 shows no change.
    /// </summary>
    public TweenUI FadeIn(
        float duration, Easing easing = Easing.Unset, EasingFunc? easingFunc = null,
        Progress<float>? progress = null, Update<VisualElement>? update = null) =>
        FadeTo(duration, 1, easing, easingFunc, progress, update);

    /// <summary>
    /// Only the opacity goes to 0. Visibility stays as it was, and the element remains in the tree
    /// unless a Hide or RemoveSelf step follows.
    /// </summary>
    public TweenUI FadeOut(
        float duration, Easing easing = Easing.Unset, EasingFunc? easingFunc = null,
        Progress<float>? progress = null, Update<VisualElement>? update = null) =>
        FadeTo(duration, 0, easing, easingFunc, progress, update);

    /// <summary>Changes the tint of the background picture.</summary>
    public TweenUI TintTo(
        float duration, SKColorF color, Easing easing = Easing.Unset, EasingFunc? easingFunc = null,
        Progress<SKColorF>? progress = null, Update<VisualElement>? update = null) =>
        To(duration, Tint(color, easing, easingFunc, progress, update));

    /// <summary>
    /// The colour is an offset for each channel. Give it alpha 0 to keep the tint's alpha; one made
    /// of three arguments adds 1 to it.
    /// </summary>
    public TweenUI TintBy(
        float duration, SKColorF color, Easing easing = Easing.Unset, EasingFunc? easingFunc = null,
        Progress<SKColorF>? progress = null, Update<VisualElement>? update = null) =>
        By(duration, Tint(color, easing, easingFunc, progress, update));

    /// <summary>Vanishes and comes back so many times, and ends with the opacity it had.</summary>
    public TweenUI Blink(float duration, int times, Easing easing = Easing.Unset) =>
        Blink(duration, times, t => EasingExecutor.Execute(t, easing));

    /// <summary>
    /// Cuts the run into equal slices, each first invisible and then visible. With times 2 a slice
    /// is 0.5: the element is gone up to 0.25, seen up to 0.5, gone up to 0.75 and seen again until
    /// the end.
    /// </summary>
    public TweenUI Blink(float duration, int times, EasingFunc easingFunc)
    {
        // 1.0 keeps the division from being a whole-number one, which would give 0 for 2 times.
        // With times 0 the slice is infinite, and the element stays invisible until the ratio
        // reaches 1.
        double slice = 1.0 / times;
        // The end value 0 plays no part, since Show ignores it. Easing must be Unset here, or
        // easingFunc would not be used.
        return To(duration, Opacity(0, Easing.Unset, easingFunc, Show, null));

        float Show(float start, float end, float current, float t)
        {
            // Restores the opacity that Fill had read. An easing that reaches 1 early does this
            // early, too.
            if (t >= 1) return start;
            // Flashes at full opacity whatever the start was: an element at 0.5 blinks between 0
            // and 1 and then returns to 0.5.
            return t % slice > slice * 0.5 ? 1 : 0;
        }
    }

    public TweenUI Place(Vector2 pos) => Set(Position(pos, Easing.Unset, null, null, null));

    /// <summary>The element keeps its place in the layout.</summary>
    public TweenUI Hide() => Set(new PropInt<VisualElement>(GetVisibility, SetVisibility, (int)Visibility.Hidden));

    /// <summary>
    /// Leaves the opacity alone, so an element that was faded out stays invisible until it is faded
    /// in.
    /// </summary>
    public TweenUI Show() => Set(new PropInt<VisualElement>(GetVisibility, SetVisibility, (int)Visibility.Visible));

    /// <summary>
    /// Decides when the step runs, not when it is added, so under Repeat it switches each time.
    /// </summary>
    public TweenUI ToggleVisible() => Call(static ve => ve.style.visibility =
        ve.resolvedStyle.visibility == Visibility.Visible ? Visibility.Hidden : Visibility.Visible);

    /// <summary>
    /// Scale (2, 1) becomes (-2, 1), and a second flip restores it. A later ScaleTo with a positive
    /// x turns the element back, shrinking it through 0 on the way.
    /// </summary>
    public TweenUI FlipX() => Call(static ve => ve.scale *= new Vector2(-1, 1));

    public TweenUI FlipY() => Call(static ve => ve.scale *= new Vector2(1, -1));

    /// <summary>
    /// Takes the element out of its parent but doesn't itself stop the tween.
    /// </summary>
    public TweenUI RemoveSelf() => Call(static ve => ve.RemoveFromHierarchy());

    /// <summary>
    /// Gives an empty tween for the same element and manager; Clone fills it with copies of the
    /// steps.
    /// </summary>
    protected override TweenUI Create() => new(target, tm);

    private static PropVec2<VisualElement> Position(
        Vector2 end, Easing easing, EasingFunc? easingFunc, Progress<Vector2>? progress, Update<VisualElement>? update) =>
        new(GetPosition, SetPosition, end, easing, easingFunc, progress, update);

    private static PropVec2<VisualElement> Scale(
        Vector2 end, Easing easing, EasingFunc? easingFunc, Progress<Vector2>? progress, Update<VisualElement>? update) =>
        new(GetScale, SetScale, end, easing, easingFunc, progress, update);

    /// <summary>
    /// A PropFloat, so neither angle nor ratio is limited.
    /// </summary>
    private static PropFloat<VisualElement> Rotation(
        float end, Easing easing, EasingFunc? easingFunc, Progress<float>? progress, Update<VisualElement>? update) =>
        new(GetRotation, SetRotation, end, easing, easingFunc, progress, update);

    private static PropFloat<VisualElement> Opacity(
        float end, Easing easing, EasingFunc? easingFunc, Progress<float>? progress, Update<VisualElement>? update) =>
        new(GetOpacity, SetOpacity, end, easing, easingFunc, progress, update);

    private static PropColor<VisualElement> Tint(
        SKColorF end, Easing easing, EasingFunc? easingFunc, Progress<SKColorF>? progress, Update<VisualElement>? update) =>
        new(GetColor, SetColor, end, easing, easingFunc, progress, update);
}
