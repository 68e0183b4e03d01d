/*
 * Lets a model be picked with the pointer and dragged in one plane while sprites are edited, and
 * keeps an outline on the chosen model. Update drives it: a press passes IsPicked and starts
 * BeginDrag, then DragTo runs in each frame up to the release and moves first the model, then its
 * sprite in stage units. The effect, the outlined model and the listener are shared by all
 * instances through SceneState, so at most one model is outlined. DraggableObjectConfig supplies
 * the plane and the locked axis.
 */
using System.Numerics;
using Engine;
using Tessary.Core;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Simulation3D;

/// <summary>While sprites are edited on the stage, lets the child choose a model and drag it, and its sprite with it.</summary>
internal sealed class DraggableObject(SimulationScene scene, Node3D model, RenderedTarget3D target) : Component
{
    private const float Reach = 6; // from the middle of the map to its edge

    private readonly IInputWrapper mInput = new TouchInputWrapper(scene.Loop.Input);
    private bool mDragStart;
    private Plane mPlane;
    private Vector2 mDragStartPosition;
    private Vector3 mMediatePosition; // where it would be if the map had no edge

    /// <summary>Called with the sprite whose model was pressed, unless it is the edited one.</summary>
    public static Action<RenderedTarget3D>? SelectChangedAction { get => Selection.Changed; set => Selection.Changed = value; }

    public RenderedTarget3D Target3D => target;

    public bool CanDraggable => scene.Context.uiManager.IsRoleEditingState && target.targetStatus == Target.TargetStatus.SHOW;

    private static State Selection => SceneState.Of<State>();

    /// <summary>Outlines the model of the edited sprite.</summary>
    public static void SetSelectTagret(Context context)
    {
        if (!context.uiManager.IsRoleEditingState) return;
        var all = SceneHost.Current?.FindAll<DraggableObject>();
        // When no model belongs to the current target, the outline is removed, so it does not stay
        // on the model chosen before.
        if (all?.FirstOrDefault(item => item.Target3D == context.targetManager.CurrentTarget) is { } current) current.Select(glows: true);
        else Dispose();
    }

    /// <summary>Takes the outline away.</summary>
    public static void Dispose()
    {
        Selection.Effect?.ClearOutlineData();
        Selection.Outlined = null;
    }

    public static void NotifySelectChanged(RenderedTarget3D picked)
    {
        bool isOther = picked.context.targetManager.CurrentTarget is { } current && current.id != picked.id;
        if (isOther && picked.context.uiManager.IsRoleEditingState) SelectChangedAction?.Invoke(picked);
    }

    /// <summary>
    /// Multiplies the locked axis by 0 and the others by 1: in the XZ plane (2, 5, 3) becomes (2,
    /// 0, 3).
    /// </summary>
    public static Vector3 GetConstraintDelta(Vector3 delta) => delta * (Vector3.One - DraggableObjectConfig.Normal);

    /// <param name="relatePosition">Gives the axis that a drag does not change.</param>
    /// <param name="v2Pos">The other two, as the stage has them.</param>
    public static Vector3 GetConstraintPosition(Vector3 position, Vector3 relatePosition, out Vector2 v2Pos)
    {
        // In the XZ plane, position (7, 2, -3) is clamped to (6, 2, -3) and loses its Y, so v2Pos
        // is (6, -3). With a relatePosition whose Y is 1.5 the result is (6, 1.5, -3).
        Vector3 free = GetConstraintDelta(Vector3.Clamp(position, new(-Reach), new(Reach)));
        v2Pos = DraggableObjectConfig.DragPlane switch
        {
            eDragPlane.XY => new(free.X, free.Y),
            eDragPlane.YZ => new(free.Z, free.Y),
            _ => new(free.X, free.Z),
        };
        return free + relatePosition * DraggableObjectConfig.Normal;
    }

    public bool GetPointOnPlane(Vector2 screenPoint, out Vector3 point)
    {
        Ray3D ray = scene.Camera.View.RayThrough(screenPoint);
        // Relies on mPlane, which BeginDrag sets. A ray that misses the plane gives false, and
        // then point is only the origin and must not be used.
        float? distance = ray.DistanceTo(mPlane);
        point = distance is null ? default : ray.At(distance.Value);
        return distance != null;
    }

    public override void Update()
    {
        // Clears the drag once the sprite can't be dragged, so it needs a new press and does not
        // resume by itself.
        mDragStart &= CanDraggable;
        if (!CanDraggable) return;
        Vector2 pointer = mInput.GetButtonPosition(0);
        if (!mDragStart && mInput.IsButtonDown(0) && IsPicked(pointer)) BeginDrag(pointer);
        if (!mDragStart) return;
        DragTo(pointer);
        // Tested after DragTo, so the frame of the release still counts; the touch wrapper still
        // gives the pointer's position in that frame.
        mDragStart = !mInput.IsButtonUp(0);
        if (!mDragStart) target.UpdateGrid();
    }

    public override void OnDestroy()
    {
        // Only the outlined model may clear the shared outline; the end of another one leaves it
        // alone.
        if (Selection.Outlined == this) Dispose();
    }

    /// <summary>Panels and flat sprites lie in front of all models; of those, the nearest is picked.</summary>
    private bool IsPicked(Vector2 pointer)
    {
        var gesture = scene.Context.uiManager.StageGesture;
        Ray3D ray = scene.Camera.View.RayThrough(pointer);
        if (Hit(ray) is null || gesture.HasBaffle() || gesture.Hit2DTarget()) return false;
        // MinBy passes over null keys, so models the ray misses can't win against this one, which
        // is known to be hit.
        return Scenes?.FindAll<DraggableObject>().MinBy(item => item.Hit(ray)) == this;
    }

    private float? Hit(Ray3D ray) => CanDraggable && model.IsActive ? model.Hit(ray) : null;

    private void BeginDrag(Vector2 pointer)
    {
        (mDragStart, mDragStartPosition, mMediatePosition) = (true, pointer, model.Position);
        mPlane = DraggableObjectConfig.GetDragPlane(model.Position);
        Select(glows: false);
        NotifySelectChanged(target);
    }

    private void DragTo(Vector2 pointer)
    {
        // If either ray misses the plane the frame is skipped and the start stays put, so the next
        // good frame covers the whole distance.
        if (!GetPointOnPlane(pointer, out Vector3 now) || !GetPointOnPlane(mDragStartPosition, out Vector3 before)) return;
        mDragStartPosition = pointer;
        // Adds up without the clamp, so the model stays under the pointer. From X = 5, a move of
        // +3 gives 8 here but 6 on the map; the pointer must come back by more than 2 before the
        // model leaves the edge.
        mMediatePosition += GetConstraintDelta(now - before);
        Vector3 place = GetConstraintPosition(mMediatePosition, model.Position, out Vector2 flat);
        // Pushing on against the edge changes nothing, so sprite and panels are not told.
        if (place == model.Position) return;
        model.Position = place;
        Vector2 onStage = Simulation3DMap.Convert3DTo2DPosition(flat);
        target.setXY(onStage.X, onStage.Y, force: true);
        scene.Context.editorPanels.ModelMoved();
    }

    private void Select(bool glows)
    {
        if ((Selection.Effect ??= Scenes?.Add(new OutlineAndGlowEffect(scene))) is not { } effect) return;
        effect.UseGlow = glows;
        // Adding the model again would restart its pulse, so for a model already outlined only
        // UseGlow changes.
        if (Selection.Outlined == this) return;
        effect.ClearOutlineData();
        effect.AddSceneObject(model);
        Selection.Outlined = this;
    }

    private sealed class State
    {
        public OutlineAndGlowEffect? Effect { get; set; }

        public DraggableObject? Outlined { get; set; }

        public Action<RenderedTarget3D>? Changed { get; set; }
    }
}
