/*
 * Turns pointer events on the frame and on two of its buttons into moves, turns and new sizes of
 * the target. OnPointerDown records the pointer, the mode and the sprite's state. Later moves are
 * worked out from that first state and not from the last step, so errors do not add up.
 * OnPointerUp or HandleUp finishes through EndGesture, which clears the state for the next press.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Dragging the frame moves its sprite; two of the buttons turn and resize it. One pointer at a time.</summary>
internal sealed partial class TargetSelectedFrameUI
{
    private EditMode editMode;
    /// <summary>
    /// Invalid while idle, so the comparison of ids drops moves and releases that follow no
    /// accepted press.
    /// </summary>
    private int pointerId = PointerId.Invalid;
    private VisualElement? _held;
    private Vector2 startPos; // in the parent
    private Vector2 spriteOrgPos;
    private Vector2 _orgCorner; // of the frame, from its centre
    private double orgSize, orgDir;
    /// <summary>
    /// Set by Move alone, so a turn or a resize skips the drop and the grid update.
    /// </summary>
    private bool dragging;

    public enum EditMode { None, Move, Rotate, Scale }

    public void RegisterEvent(InputManager? inputManager) => BlockworkStatics.BindMouseUpEvent(inputManager, HandleUp);

    public void UnRegisterEvent(InputManager? inputManager) => BlockworkStatics.UnbindMouseUpEvent(inputManager, HandleUp);

    /// <summary>Ends a gesture whose release never came. A sprite that was being moved goes back.</summary>
    public void HandleUp()
    {
        // A turn or a resize keeps the value it has reached.
        if (editMode == EditMode.Move && dragging) Target?.setXY(spriteOrgPos.X, spriteOrgPos.Y, force: true);
        EndGesture();
    }

    private void FollowPointer(VisualElement handle, EditMode mode)
    {
        handle.RegisterCallback<PointerDownEvent>(e => OnPointerDown(e, handle, mode));
        handle.RegisterCallback<PointerMoveEvent>(OnPointerMove);
        handle.RegisterCallback<PointerUpEvent>(OnPointerUp);
    }

    /// <summary>
    /// Measured in the parent, because the frame's own coordinates shift while it moves and turns.
    /// </summary>
    private Vector2 PlaceOf(PointerEvent e) => parent?.WorldToLocal(e.position) ?? e.position;

    private void OnPointerDown(PointerDownEvent e, VisualElement handle, EditMode mode)
    {
        // Mouse presses start no gesture.
        if (e.pointerType == PointerType.Mouse || editMode != EditMode.None || Target is not { } sprite) return;
        editMode = mode;
        pointerId = e.pointerId;
        _held = handle;
        startPos = PlaceOf(e);
        (spriteOrgPos, orgSize, orgDir) = (new((float)sprite.X, (float)sprite.Y), sprite.Size, sprite.Direction);
        // UpdateFrameUI shifts the frame by minus half its size, so the negated shift is the lower
        // right corner.
        _orgCorner = -frame.translate;
        // Keeps the moves coming to the handle after the pointer has left it.
        handle.CapturePointer(pointerId);
        e.StopPropagation();
    }

    private void OnPointerMove(PointerMoveEvent e)
    {
        if (e.pointerId != pointerId || Target is not { Sprite: not null } sprite) return;
        switch (editMode)
        {
            case EditMode.Move: Move(sprite, PlaceOf(e)); break;
            case EditMode.Rotate: Turn(sprite, PlaceOf(e)); break;
            case EditMode.Scale: Resize(sprite, PlaceOf(e)); break;
        }
        e.StopPropagation();
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        if (e.pointerId != pointerId) return;
        // Passing startPos makes the shift zero, so a sprite dropped outside the stage returns to
        // where it was.
        if (dragging && Target is { Sprite: not null } sprite) Move(sprite, StageRect.Contains(PlaceOf(e)) ? PlaceOf(e) : startPos);
        EndGesture();
        e.StopPropagation();
    }

    private void Move(RenderedTarget sprite, Vector2 pointer)
    {
        if (!dragging) sprite.goToFront();
        dragging = true;
        // On a stage drawn at twice its size, a pointer going 20 right and 10 down adds 10 to x
        // and takes 5 from y.
        Vector2 place = spriteOrgPos + ConvertToStagePos(pointer) - ConvertToStagePos(startPos);
        sprite.setXY(place.X, place.Y, force: true);
    }

    private void Turn(RenderedTarget sprite, Vector2 pointer)
    {
        Vector2 from = startPos - translate, to = pointer - translate;
        // The signed angle seen from the frame's centre, clockwise because y grows downwards.
        // Going from straight above to straight right gives +90, so direction 90 becomes 180.
        float radians = MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to));
        sprite.setDirection(orgDir + float.RadiansToDegrees(radians));
    }

    /// <summary>The corner follows the pointer along the axis on which it has gone further.</summary>
    private void Resize(RenderedTarget sprite, Vector2 pointer)
    {
        // Takes the frame's turn out of the movement, so that the ratio is measured along the
        // frame's own sides.
        Vector2 way = Vector2.Transform(pointer - startPos, Matrix3x2.CreateRotation(float.DegreesToRadians(-rotate)));
        // With the corner at (50, 50), a way of (25, 10) gives (1.5, 1.2), and size 100 becomes
        // 150. The same way inwards gives (0.5, 0.8) and size 80. The corner is not zero, because
        // UpdateFrameUI keeps both sides at 100 or more.
        Vector2 ratio = Vector2.One + way / _orgCorner;
        sprite.setSize(MathF.Max(ratio.X, ratio.Y) * orgSize);
    }

    private void EndGesture()
    {
        if (dragging && Target is { Sprite: not null } sprite) sprite.UpdateGrid();
        // Needs the old pointerId, so it comes before the reset.
        _held?.ReleasePointer(pointerId);
        editMode = EditMode.None;
        pointerId = PointerId.Invalid;
        _held = null;
        dragging = false;
    }
}
