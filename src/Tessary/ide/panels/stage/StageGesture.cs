using System.Numerics;
using Tessary.Blockwork;
using Tessary.Framework;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>
/// Turns presses on the stage into clicks and drags of sprites. Places on the screen are in pixels from the bottom left, those on the
/// stage in its units from the centre; on both, y grows upwards.
/// </summary>
internal sealed class StageGesture(Context context) : IStageGesture
{
    private const float HalfWidth = VEStaticData.HALF_STAGE_WIDTH, HalfHeight = VEStaticData.HALF_STAGE_HEIGHT;
    private const float DragRadius = 3, UnsteadyClick = 10; // pixels before a press becomes a drag
    private const int FollowingSlices = 6; // after its last step to the pointer, a sprite still counts as following it

    private readonly HashSet<object> _masks = [];
    private RenderedTarget? currentTarget;
    private Vector2 mouseStartPos;
    private Vector2 spriteOrgPos;
    private Vector2 lastDragPos;
    private bool mouseDownFlag;
    private bool dragCoord; // the press moves the cross-hair

    /// <summary>Where the stage lies on the screen. Empty until the screen is laid out.</summary>
    public Rect stageArea { get; private set; }

    /// <summary>Presses do not reach the stage: something covers it, or another gesture has the pointer.</summary>
    public bool showMask => _masks.Count > 0;

    /// <summary>Called with the pressed sprite, or null for the empty stage.</summary>
    public Action<RenderedTarget?>? MouseDownCallBack { get; set; }

    /// <summary>Called at the release with the sprite that was pressed. One that was dragged is still marked so.</summary>
    public Action<RenderedTarget?>? MouseUpCallBack { get; set; }

    public Vector2I CurMousePos => context.uiManager.StageViewPanel?.CurMousePos ?? default;

    public void ChangeStageViewLayout(Rect rect) => stageArea = rect;

    /// <summary>Does nothing: a gesture holds nothing that has to be released.</summary>
    public void Dispose() { }

    /// <summary>Keeps presses from the stage until all who asked for it have taken it back.</summary>
    public void SetMask(object owner, bool isOn)
    {
        if (isOn) _masks.Add(owner);
        else _masks.Remove(owner);
    }

    public Vector2 GetTouchPos() => new(context.input.PointerX, context.uiManager.WindowHeight - context.input.PointerY);

    /// <summary>The pointer in whole stage units.</summary>
    /// <param name="clamp">Holds the position on the stage.</param>
    public Vector2I GetCoordinate(bool clamp) => ToStage(GetTouchPos(), clamp);

    /// <summary>A point of the world in whole stage units.</summary>
    public Vector2I GetCoordinateByWorldPos(Vector2 worldPos, bool clamp) =>
        Truncate(worldPos * StageCrossHair.UnitsPerWorldUnit, clamp);

    public bool IsMouseInStageView()
    {
        (int x, int y) = GetCoordinate(true);
        return Math.Abs(x) < HalfWidth && Math.Abs(y) < HalfHeight;
    }

    /// <summary>The front-most sprite under the pointer.</summary>
    public RenderedTarget? GetRole()
    {
        (int x, int y) = GetCoordinate(true);
        return context.targetManager.GetTouchedTarget(x, y);
    }

    public bool Hit2DTarget() => GetRole() != null;

    public bool CanDrag(RenderedTarget sprite) => IsMovable(sprite) && (!VEStaticData.isDravo || CanHoldInLesson(sprite));

    /// <summary>To be called in each frame, after the screen has seen the same input.</summary>
    public void UpdateCheckMouseEvent()
    {
        var input = context.input;
        if (context.uiManager.Zoom is { } zoom)
        {
            zoom.Update();
            return;
        }
        if (input.ButtonWentDown(0) && !HasBaffle()) OnMouseDown(GetTouchPos());
        else if ((mouseDownFlag || dragCoord) && input.IsButtonHeld(0)) OnMouseMove(GetTouchPos());
        else if (input.ButtonWentUp(0)) OnMouseUp(GetTouchPos());
    }

    public void OnMouseDown(Vector2 pos)
    {
        mouseStartPos = lastDragPos = pos;
        dragCoord = context is { isMobile: true, uiManager.StageViewPanel.ShowCoord: true };
        if (dragCoord) return;
        currentTarget = GetRole();
        mouseDownFlag = currentTarget != null;
        MouseDownCallBack?.Invoke(currentTarget);
        if (VEStaticData.isDravo && currentTarget is { } target && !CanHoldInLesson(target)) currentTarget = null;
    }

    public void OnMouseMove(Vector2 pos)
    {
        if (dragCoord) MoveCrossHair(pos);
        if (currentTarget is not { } target || !IsMovable(target)) return;
        if (target.Sprite == null) currentTarget = null; // deleted under the pointer
        if (currentTarget == null || (!target.dragging && !StartDrag(target, pos))) return;
        Vector2 place = PlaceOfDrag(pos);
        if (VEStaticData.isDravo) target.setXY(place.X, place.Y, force: true);
        target.setMoving(place.X, place.Y);
    }

    /// <summary>Ends a press; also called when the program loses the pointer.</summary>
    public void OnMouseUp(Vector2 pos)
    {
        mouseDownFlag = false;
        if (dragCoord)
        {
            dragCoord = false;
            return;
        }
        MouseUpCallBack?.Invoke(currentTarget);
        if (currentTarget is { Sprite: not null } target)
        {
            if (!VEStaticData.isDravo || context.uiManager.IsRoleEditingState) Select(target, showFrameAnim: true);
            if (target.dragging) EndDrag(target, pos);
        }
        currentTarget = null;
    }

    private float UnitsPerPixel => VEStaticData.STAGE_WIDTH / stageArea.width;

    /// <summary>Something lies between the pointer and the stage.</summary>
    public bool HasBaffle() => showMask || context.uiManager.StageViewPanel is not { touchWithReadoutPanel: true };

    private Vector2I ToStage(Vector2 pos, bool clamp) =>
        stageArea.isEmpty ? Vector2I.zero : Truncate((pos - stageArea.center) * UnitsPerPixel, clamp);

    private static Vector2I Truncate(Vector2 place, bool clamp)
    {
        if (clamp) place = Vector2.Clamp(place, new(-HalfWidth, -HalfHeight), new(HalfWidth, HalfHeight));
        return new((int)place.X, (int)place.Y);
    }

    private bool IsMovable(RenderedTarget target) => target.draggable || context.uiManager.IsEditing;

    /// <summary>While a lesson runs, only what it lets be dragged; while sprites are edited, only what the child may see.</summary>
    private bool CanHoldInLesson(RenderedTarget target) =>
        (context.uiManager.IsVMRunningState && target.draggable)
        || (context.uiManager.IsRoleEditingState && target.targetStatus == Target.TargetStatus.SHOW);

    private void Select(RenderedTarget target, bool showFrameAnim)
    {
        if (context.editorPanels is not NoScreen)
            context.targetManager.ChangeTarget(target.Sprite, targetsListChanged: false, showFrameAnim);
    }

    private void MoveCrossHair(Vector2 pos)
    {
        if (context.uiManager.StageViewPanel is not { } stage) return;
        stage.CoordIndicator.WorldPosition += (pos - lastDragPos) * UnitsPerPixel / StageCrossHair.UnitsPerWorldUnit;
        lastDragPos = pos;
        stage.UpdateCoordinateLabel();
    }

    private bool IsUnder(RenderedTarget target, Vector2 pos)
    {
        (int x, int y) = ToStage(pos, clamp: true);
        return target.BoundsConainPoint(x, y);
    }

    private Vector2 PlaceOfDrag(Vector2 pos) => spriteOrgPos + (pos - mouseStartPos) * UnitsPerPixel;

    private bool StartDrag(RenderedTarget target, Vector2 pos)
    {
        // The hand that clicks a sprite moves a little. While nothing runs, that must not cost the sprite its click.
        bool mayBeClick = !target.draggable && !context.blockRunner.IsRunning;
        if (Vector2.Distance(pos, mouseStartPos) <= (mayBeClick ? UnsteadyClick : DragRadius)) return false;
        if (FollowsPointer(target))
        {
            mouseStartPos = pos; // should it stay behind, a drag begins here
            return false;
        }
        if (!IsUnder(target, pos) && !IsUnder(target, mouseStartPos))
        {
            currentTarget = null; // it moved away by itself
            return false;
        }
        spriteOrgPos = new((float)target.X, (float)target.Y);
        target.dragging = true;
        target.goToFront();
        if (VEStaticData.isDravo && context.uiManager.IsRoleEditingState) Select(target, showFrameAnim: false);
        return true;
    }

    /// <summary>
    /// Whether a script moves the sprite with the pointer, as in a drawing program: a drag would take the pen from it. Sprites that
    /// players may drag are always dragged.
    /// </summary>
    private static bool FollowsPointer(RenderedTarget target) =>
        !target.draggable && VM.Timer.CurrentTimeSlice - target.FollowedPointerAt <= FollowingSlices;

    /// <summary>A sprite that is let go beside the stage returns to where it was.</summary>
    private void EndDrag(RenderedTarget target, Vector2 pos)
    {
        Vector2 place = stageArea.Contains(pos) ? PlaceOfDrag(pos) : spriteOrgPos;
        target.setXY(place.X, place.Y, force: true);
        target.UpdateGrid();
        IDEProxy.TrackDragRole(target.id, (int)spriteOrgPos.X, (int)spriteOrgPos.Y, (int)place.X, (int)place.Y);
        target.dragging = false;
        target.dragEndFrameCnt = VM.Timer.CurrentTimeSlice;
        target.updateDrawableDirectionScale();
        target.refreshCostume(false);
        // Back in its old place it reports no change, yet the panels show where it was let go.
        if (target == context.targetManager.CurrentTarget) target.UpdateAttributeInGUI();
    }
}
