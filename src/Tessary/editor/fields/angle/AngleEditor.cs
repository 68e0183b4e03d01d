/*
 * Keeps one angle and turns drags of the handle into changes of it. A press near the handle
 * captures the pointer, moves turn its position into a rounded angle that is reported and drawn,
 * and a release or lost capture ends the drag. Code that sets the angle goes through
 * SetCurrentAngle, which redraws but neither rounds nor reports. Subclasses change the geometry,
 * the rounding and what happens around a drag by overriding the virtual methods.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The dial with which a direction is set by dragging its handle. 0 points up, 90 right.</summary>
internal partial class AngleEditor : VisualElement, IKeepsPointer
{
    private const float StepDegrees = 15;
    private const float HandleReach = 10; // units around the handle's halo that still take a press

    private static readonly DialColors Blue = new(
        BACK_COLOR: new(0.259f, 0.5f, 0.84f), BACK_STROKE_COLOR: new(0.2f, 0.45f, 0.8f), ANGLE_MARKS_COLOR: new(1, 1, 1, 0.5f),
        ANGLE_CNETER_POINT_COLOR: new(1, 1, 1), ANGLE_LINE_COLOR: new(1, 1, 1), ANGLE_GAUGE_COLOR: new(1, 1, 1, 0.2f),
        ANGLE_HANDLE_COLOR: new(1, 1, 1), ANGLE_HANDLE_STROKE_COLOR: new(1, 1, 1, 0.25f), ANGLE_HANDLE_ICON_COLOR: new(0.3f, 0.59f, 1));

    private readonly VisualElement handleIconAnchor = new() { name = "icon-anchor", pickingMode = PickingMode.Ignore };
    private readonly VisualElement handleIcon = new() { name = "icon", pickingMode = PickingMode.Ignore };
    private float currentAngle = 90; // as set or dragged, not wrapped
    /// <summary>
    /// The pointer that is dragging the handle; Invalid between drags.
    /// </summary>
    private int pointerId = PointerId.Invalid;

    public AngleEditor() : this(Blue, DialSizes.InBlocks) { }

    /// <summary>
    /// GenerateFixedMesh and ReRender call virtual methods before a subclass's constructor body has
    /// run. Overrides can rely on Colors, Sizes and their own field initialisers, but not on what
    /// that body sets.
    /// </summary>
    protected AngleEditor(DialColors colors, DialSizes sizes)
    {
        (Colors, Sizes) = (colors, sizes);
        AddToClassList("blockwork-angle-editor");
        this.SetLocBoundSize(new Vector2(2 * sizes.Half));
        style.flexShrink = 0;
        GenerateFixedMesh();

        handleIconAnchor.style.position = handleIcon.style.position = Position.Absolute;
        handleIconAnchor.style.left = handleIconAnchor.style.top = 0f;
        handleIcon.SetLocBoundSize(new Vector2(sizes.ArrowWidth));
        // Half its width back, so that the icon is centred on the anchor's corner, the point that
        // ReRender moves to the handle.
        handleIcon.style.left = handleIcon.style.top = -sizes.ArrowWidth / 2;
        handleIcon.SetFixedSprite(AssetLoad.LoadSprite("Icons/GUI/arrow_button_up"));
        handleIcon.SetImageColor(colors.ANGLE_HANDLE_ICON_COLOR);
        handleIconAnchor.Add(handleIcon);
        Add(handleIconAnchor);
        ReRender();

        RegisterCallback<PointerDownEvent>(OnPointerDown);
        RegisterCallback<PointerMoveEvent>(OnPointerMove);
        RegisterCallback<PointerUpEvent>(e => EndDrag(e.pointerId));
        // Capture can be lost without a release, and the drag must end then too.
        RegisterCallback<PointerCaptureOutEvent>(e => EndDrag(e.pointerId));
    }

    /// <summary>Called with the wrapped angle at every move of a drag.</summary>
    public Action<float>? ValueChangedEvent { get; set; }

    public float CurrentAngle => WrapAngle(currentAngle);

    /// <summary>Follow a change with <see cref="ReRender"/>.</summary>
    protected DialColors Colors { get; set; }

    protected DialSizes Sizes { get; }

    /// <summary>Above -180, up to 180.</summary>
    public static float WrapAngle(float input)
    {
        // The remainder keeps the sign of the input, hence the correction below. -190 becomes 170,
        // 270 becomes -90, and -180 becomes 180, so that straight down has a single value.
        float angle = input % 360;
        if (angle < 0) angle += 360;
        return angle > 180 ? angle - 360 : angle;
    }

    /// <summary>Raises no event.</summary>
    public void SetCurrentAngle(float angleDegree)
    {
        // NaN or an infinity would spread into the handle's position, so it counts as 0.
        currentAngle = float.IsFinite(angleDegree) ? angleDegree : 0;
        ReRender();
    }

    /// <summary>A text that is no number counts as 0.</summary>
    public void SetCurrentAngle(string angleDegree) =>
        SetCurrentAngle(float.TryParse(angleDegree, NumberStyles.Float, CultureInfo.InvariantCulture, out float angle) ? angle : 0);

    public void ReRender()
    {
        handleIconAnchor.translate = GetMovePointByAngle(currentAngle);
        handleIconAnchor.rotate = currentAngle;
        MarkDirtyRepaint();
    }

    /// <summary>The centre of the handle.</summary>
    public virtual Vector2 GetMovePointByAngle(float angle) => GetOrigin() + Sizes.Radius * Towards(angle);

    public virtual Vector2 GetOrigin() => new(Sizes.Half);

    /// <summary>
    /// Reaches past what is drawn to make the handle easier to hit: with DialSizes.ForSprites, 16 +
    /// 4 + 10 = 30 units from its centre.
    /// </summary>
    protected virtual bool IsInHandle(Vector2 point) =>
        Vector2.Distance(point, GetMovePointByAngle(currentAngle)) <= Sizes.HandleRadius + Sizes.HandleGlowWidth + HandleReach;

    /// <summary>
    /// Halves go to the even step: 22.5 is 1.5 steps and gives 30, and 37.5 is 2.5 steps and gives
    /// 30 as well.
    /// </summary>
    protected virtual float RoundAngle(float input) => StepDegrees * MathF.Round(input / StepDegrees);

    protected virtual void OnDragStart() { }

    protected virtual void OnDragEnd() { }

    private static Vector2 Towards(float angle)
    {
        // Angles run clockwise from the top while y grows downwards, so 0 gives (0, -1) and 90
        // gives (1, 0).
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        return new(sin, -cos);
    }

    private void OnPointerDown(PointerDownEvent e)
    {
        EngineLog.Info($"====== DownID:{e.pointerId};thisId:{pointerId}:");
        // While one pointer drags, a second one is ignored, so it can't take over the handle.
        if (e.pointerType == PointerType.Mouse || pointerId != PointerId.Invalid || !IsInHandle(e.localPosition)) return;
        pointerId = e.pointerId;
        CapturePointer(pointerId);
        OnDragStart();
    }

    private void OnPointerMove(PointerMoveEvent e)
    {
        if (e.pointerType == PointerType.Mouse || e.pointerId != pointerId) return;
        Vector2 way = e.localPosition - GetOrigin();
        // Atan2 counts from the right, so 90 is added to count from the top. A pointer straight to
        // the left gives 180 + 90 = 270, which CurrentAngle reports as -90. Only the direction
        // matters, so the pointer may leave the rim.
        currentAngle = RoundAngle(float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) + 90) + 0; // adding 0 turns -0 into 0
        // Comes before the redraw, so an angle that the listener sets in response is the one
        // drawn.
        ValueChangedEvent?.Invoke(CurrentAngle);
        ReRender();
    }

    /// <summary>
    /// Reached from both the release and the loss of capture; the check lets only the first
    /// through, so OnDragEnd runs once for a drag.
    /// </summary>
    private void EndDrag(int pointer)
    {
        if (pointerId == PointerId.Invalid || pointer != pointerId) return;
        pointerId = PointerId.Invalid; // first: releasing the pointer comes back here
        ReleasePointer(pointer);
        OnDragEnd();
    }
}
