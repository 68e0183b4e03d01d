/*
 * Ties one render target to its model, its draggable and the controller that moves it. Create and
 * ChangeModel both go through Set3DObject, which replaces all three and hooks this object to the
 * target's callbacks. Through these the target reports a new model name or its own end, while the
 * context drives Update and Dispose.
 */
using Engine;
using Tessary.Core;
using Tessary.Lessons;
using Tessary.VM;

namespace Tessary.Simulation3D;

/// <summary>
/// The model of one sprite or clone. Models are small and are read at once, so the tasks here are always finished and no load can
/// overtake another.
/// </summary>
internal sealed class SimulationObject
{
    private readonly SimulationContext context;
    private ISimulationController? controller;

    private SimulationObject(RenderedTarget3D target, SimulationContext context) => (target3D, this.context) = (target, context);

    /// <summary>
    /// Incremented before use, so a new Counter gives 1 first. The id survives a change of model,
    /// and the context removes by it.
    /// </summary>
    public int id { get; } = ++ProgramState.Of<Counter>().StaticID;

    public RenderedTarget3D target3D { get; }

    /// <summary>The model; null once it is disposed.</summary>
    public Node3D? transform { get; private set; }

    public TargetType targetType { get; private set; } = TargetType.None;

    public DraggableObject? Draggable { get; private set; }

    public static Task<SimulationObject> Create(RenderedTarget3D target, SimulationContext context)
    {
        bool isFromAbove = target.context.stageGrid.CurrentCameraMode == GameConsts.CameraModeEnum.VerticalView;
        // Set before Set3DObject makes the draggable. The plane belongs to the config and not to
        // this object, so the latest Create decides it.
        DraggableObjectConfig.DragPlane = isFromAbove ? eDragPlane.XZ : eDragPlane.XY;
        var made = new SimulationObject(target, context);
        made.Set3DObject(ModelLibrary.ForSprite(target.ModelName));
        return Task.FromResult(made);
    }

    public Task ChangeModel(string modelName)
    {
        Set3DObject(ModelLibrary.ForSprite(modelName));
        return Task.CompletedTask;
    }

    public void Update() => controller?.Update(this);

    public void Dispose()
    {
        Draggable?.Destroy();
        transform?.Destroy();
        (Draggable, transform, controller) = (null, null, null);
    }

    public void OnTarget3DModelChanged(string modelName)
    {
        if (transform?.Name == modelName) return; // loops set the same name again and again
        EngineLog.Info($"OnTarget3DModelChanged modelName={modelName}, targetType={targetType},name={transform?.Name}");
        // After Dispose the transform is null, and this check keeps a late name change from
        // bringing a model back.
        if (transform != null) ChangeModel(modelName).Forget();
    }

    /// <summary>
    /// Dispose alone also serves a change of model, so leaving the context's list happens only
    /// here.
    /// </summary>
    public void OnTarget3DDisposed()
    {
        Dispose();
        context.DisposeRenderTarget(id);
    }

    /// <summary>
    /// The controller is chosen in order: an effect name wins even if the model has an Animator,
    /// and a model with neither is static.
    /// </summary>
    private void Set3DObject(Node3D model)
    {
        Dispose();
        transform = model;
        Simulation3DMap.GridRootObj?.Add(model);
        target3D.modelChangedAction = OnTarget3DModelChanged;
        target3D.target3DDisposed = OnTarget3DDisposed;
        // Reads transform at each call, so the target gets the new model after a change and null
        // after Dispose.
        target3D.Call3DObject = () => transform;

        // Hidden until the first Update applies the target's visibility. The position is set
        // outright, or the model would glide in from wherever it was loaded.
        model.IsActive = false;
        model.Position = Simulation3DMap.Convert2DTo3DPosition(target3D.Position3D);
        (model.Rotation, model.Scale) = (Node3D.Euler(target3D.Rotaion3D), target3D.Scale3D);
        if (SimulationScene.Current is { } scene) Draggable = scene.Scenes?.Add(new DraggableObject(scene, model, target3D));

        (targetType, controller) = model switch
        {
            _ when ModelLibrary.IsEffect(model.Name) => (TargetType.Effect, new EffectSimulationController(model)),
            { Animator: not null } => (TargetType.Character, new CharacterSimulationController(model)),
            _ => (TargetType.Static, (SimulationController)new StaticSimulationController(model)),
        };
    }

    private sealed class Counter
    {
        public int StaticID { get; set; }
    }
}
