/*
 * Extends a sprite with what its 3D model needs: a model name, an animation, a place and a
 * movement status, read from the sprite's own variables and the stage grid. It does not hold the
 * model but reaches it through Call3DObject, and reports changes through modelChangedAction and
 * target3DDisposed. Changes to variables and lists arrive here from the scripts; those of the map
 * list are passed on as changes to single cells of the landscape.
 */
using System.Numerics;
using Engine;
using Tessary.Lessons;
using Tessary.Scenes;
using Tessary.Simulation3D;
using static Tessary.Lessons.GameConsts;

namespace Tessary.VM;

/// <summary>A target of a lesson with a 3D scene. Scripts move it on the flat stage as ever, and its model follows.</summary>
internal sealed partial class RenderedTarget3D(bool isStage, Sprite sprite, Context context) : RenderedTarget(isStage, sprite, context)
{
    public const string ModelNameFor2DTarget = "empty_model";

    public TargetStatus3D CurrentStatus3D
    {
        get;
        set
        {
            // Counts only real changes. Jumping, Idle, Jumping between two frames adds 2, though
            // both frames read Jumping.
            if (field != value) StatusChanges++;
            field = value;
        }
    } = TargetStatus3D.Idle;

    /// <summary>Tells a second jump from the first, when no frame has seen the rest between them.</summary>
    public int StatusChanges { get; private set; }

    public Action<string>? modelChangedAction { get; set; }

    public Func<Node3D?>? Call3DObject { get; set; }

    public Action? target3DDisposed { get; set; }

    /// <summary>
    /// The stage variable is used only where the model variable does not exist; one that exists but
    /// is blank leads straight to the empty model.
    /// </summary>
    public string ModelName => (Own(ModelID) ?? Own(StageID))?.value.StringValue is { } name && !string.IsNullOrWhiteSpace(name)
        ? name.ToLowerInvariant()
        : ModelNameFor2DTarget;

    public string PlayingAnimation => Own(GameConsts.Action)?.value.StringValue.ToLowerInvariant() ?? "";

    /// <summary>
    /// A missing variable, 0 or 1 gives false; 2 and above gives true.
    /// </summary>
    public bool AnimationLoop => Own(ActionLoop)?.value.IntValue > 1;

    public Vector3 Position3D => context.stageGrid.TransformTargetPosition(this);

    public Vector3 Rotaion3D => context.stageGrid.TransformTargetRotaion(this);

    public Vector3 Scale3D => context.stageGrid.TransformTargetScale(this);

    /// <summary>
    /// The default also replaces NaN and infinity, which would otherwise spread into positions and
    /// sizes calculated from them.
    /// </summary>
    public float GetVariableFloat(string name, float defaultValue) =>
        Own(name)?.value.FloatValue is { } number && float.IsFinite(number) ? number : defaultValue;

    public Node3D? Get3DModelObject() => Call3DObject?.Invoke();

    public void SetTargetStatus(string text)
    {
        // Names must match in case; text that can't be parsed leaves the status as it was.
        if (Enum.TryParse(text, out TargetStatus3D status)) ShowStatus(status);
    }

    public override void ShowStatus(TargetStatus3D status) => CurrentStatus3D = status;

    public override void setXY(double x, double y, bool force, int moving = -1)
    {
        // Clamped because moving is a plain number: a value outside the range from Idle to Jumping
        // takes the nearer end.
        CurrentStatus3D = (TargetStatus3D)Math.Clamp(moving, (int)TargetStatus3D.Idle, (int)TargetStatus3D.Jumping);
        base.setXY(x, y, force, moving);
    }

    public override double setDirection(double direction, bool turning = false)
    {
        CurrentStatus3D = turning ? TargetStatus3D.Turning : TargetStatus3D.Idle;
        return base.setDirection(direction);
    }

    /// <summary>A sprite shows either its model or its costume. The scene takes the place of the backdrop.</summary>
    public void OnModelChanged()
    {
        Renderable = !isStage && ModelName == ModelNameFor2DTarget;
        // Must follow the line above, since the choice between flat and 3D bubble reads
        // Renderable.
        ChooseBubble();
        if (!isStage) modelChangedAction?.Invoke(ModelName);
    }

    public override void OnVariableChanged(Variable variable)
    {
        if (variable.name == ModelID) OnModelChanged();
        // The stage's variable decides the stage's model, so the stage is told, whichever target
        // received the change.
        if (variable.name == StageID) (context.targetManager.Stage as RenderedTarget3D)?.OnModelChanged();
    }

    public override void OnListChanged(Variable list, int place, ListChange kind, in DataStruct old = default)
    {
        base.OnListChanged(list, place, kind, old);
        if (list.name != Map) return;
        if (kind == ListChange.Removed)
        {
            // A negative place means that the whole list was emptied. Removing one item only logs
            // a warning and leaves the landscape as it is, since all later items would move to
            // other cells.
            if (place < 0) ClearMap();
            else ScriptLog.Warn($"删除列表会导致所有后续项错位，{place}");
            return;
        }

        MapInfo? cell = context.stageGrid.MakeMapInfo(list.value.ListValue?[place].StringValue ?? "", place);
        bool wasEmpty = old.IsUndefined || old.StringValue.Length == 0;
        // The text before and after decides the action: empty to filled is Add, filled to other
        // text is Change, and text that gives no cell is Remove.
        if (cell is null) OnMapChanged(place, null, MapAction.Remove);
        else OnMapChanged(place, cell, wasEmpty ? MapAction.Add : MapAction.Change);
    }

    public override void LoadReady()
    {
        // The manager keeps the target until the game begins, or hands it to the running game.
        if (!isStage) Simulation3DManager.Instance?.SetRenderedTargetData(this);
    }

    public override void Dispose()
    {
        base.Dispose();
        target3DDisposed?.Invoke();
    }

    private Variable? Own(string name) => GetVariable(name, Variable.SCALAR_TYPE);
}
