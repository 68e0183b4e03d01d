using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Lessons;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Simulation3D;

/// <summary>The surroundings of a lesson: a picture that fills the window, and the world of models in front of it.</summary>
internal sealed class SimulationScene(FrameLoop loop, string sceneName) : Component, IStageWorld
{
    public const string DefaultName = "IDE3D", LevelPrefix = "zedavuz/";

    private const double RestAfterSeconds = 15; // without anybody there, nothing bobs or spins and the processor rests
    private const float Headroom = 1.3f;

    // Shares of the stage that the level fills. Blocks lie over its left side, the top bar and a lesson's task above it.
    private static readonly SKRect LevelPlace = new(0.25f, 0.19f, 0.98f, 0.96f);
    private static readonly Vector3 FromAbove = new(40, -20, 0), FromTheSide = new(8, -8, 0);
    private static readonly Box3D WholeMap = new(new(-6, -1, -6), new(6, 1, 6));
    private static readonly Vector3 LeastLevelSize = new(7, 0, 0);

    private readonly SceneBackdrop _backdrop = new(sceneName);
    private readonly FlatGrid _flatGrid = new();
    private Simulation3DManager? _manager;
    private Box3D _level = Box3D.Empty;
    private int _framedMapChanges = -1, _drawnVersion = -1;
    private (Vector2 Pointer, double Time) _lastActivity;

    /// <summary>Null outside the lesson skin.</summary>
    public static SimulationScene? Current => SceneHost.Current?.Find<SimulationScene>();

    /// <summary>Of the default scene and of those that a lesson can choose with its stage id.</summary>
    public static IEnumerable<string> Names => SceneBackdrop.Names;

    public World3D World { get; } = new();

    public Camera3D Camera { get; } = new("Main3DCamera");

    public FrameLoop Loop => loop;

    public Context Context { get => field ?? throw new InvalidOperationException("The 3D scene has no project."); private set; }

    /// <summary>Where the flat stage lies in the window, in pixels from the top left.</summary>
    public SKRect StagePlace { get; private set; } = SKRect.Create(Rectangle.StageWidth, Rectangle.StageHeight);

    public bool HasChanged => World.Root.Version != _drawnVersion;

    /// <summary>The scene of a project with this stage id. One that we don't have is replaced by the default.</summary>
    public static string SceneOf(string? stageId) => Names.Contains(LevelPrefix + stageId) ? LevelPrefix + stageId : DefaultName;

    public override void Wake() => World.Root.Add(Camera);

    /// <summary>From now on the targets that are made in the context are 3D targets.</summary>
    public void Join(Context context)
    {
        (Context, context.stageWorld) = (context, this);
        _manager = Simulation3DManager.Instance;
        DraggableObject.SelectChangedAction = context.targetManager.OnSelectChangedAction;
    }

    /// <summary>Builds the world of the project that has been opened.</summary>
    public void Begin()
    {
        // A project that came only at the second try could not choose the scene that was opened for it.
        Variable? stageId = Context.targetManager.Stage?.GetVariable(GameConsts.StageID, Variable.SCALAR_TYPE);
        _backdrop.SceneName = SceneOf(stageId?.value.StringValue);
        _manager?.ReadyStart();
        _lastActivity.Time = loop.Clock.Now;
    }

    public override void Update()
    {
        if (_manager is not { IsPlaying: true }) return;
        Aim(StagePlace);
        Vector2 pointer = new(loop.Input.PointerX, loop.Input.PointerY);
        if (pointer != _lastActivity.Pointer || Context.blockRunner.HasRunningProcess) _lastActivity = (pointer, loop.Clock.Now);
        bool isWatched = loop.Clock.Now - _lastActivity.Time < RestAfterSeconds;
        if (isWatched && !Context.blockRunner.IsFrozen) World.Advance((float)loop.DeltaSeconds);
    }

    public void Draw(SKCanvas canvas, SKRect stage, bool isWindow)
    {
        if (Context.uiManager.StagePlace is { IsEmpty: false } place) StagePlace = place;
        if (isWindow) _backdrop.Fill(canvas);
        else _backdrop.DrawBehind(canvas, stage, StagePlace);
        Aim(stage);
        if (IsFlatLevel()) _flatGrid.Draw(canvas, stage, Context.stageGrid);
        World.Draw(canvas, Camera);
        foreach (var target in Context.targetManager.targets) (target as RenderedTarget3D)?.TextBubble3D?.Draw(canvas, Camera.View, stage);
        Aim(StagePlace); // it may have been a picture for somewhere else
        _drawnVersion = World.Root.Version;
    }

    public void OutlineCurrentTarget() => DraggableObject.SetSelectTagret(Context);

    public override void OnDestroy()
    {
        _manager?.ShutDown();
        World.Dispose();
        _backdrop.Dispose();
        _flatGrid.Dispose();
    }

    private bool IsFlatLevel() => _level.IsEmpty && Context.targetManager.Stage is { IsChessboardMode: true }
        && !Context.targetManager.targets.Exists(target => target is RenderedTarget3D { isStage: false, Renderable: false });

    private void Aim(SKRect stage)
    {
        // It only ever widens: a level that is cleared and built again would make the view jump.
        if (_framedMapChanges != Simulation3DMap.Changes) _level = _level.With(Simulation3DMap.Bounds);
        _framedMapChanges = Simulation3DMap.Changes;

        Box3D box = _level.IsEmpty ? WholeMap : _level;
        box = box.With(box.Centre - LeastLevelSize / 2).With(box.Centre + LeastLevelSize / 2);
        box = box.With(box.Centre with { Y = box.Min.Y + 1 + Headroom });
        Camera.Rotation = Node3D.Euler(Context.stageGrid.CurrentCameraMode == GameConsts.CameraModeEnum.SideView ? FromTheSide : FromAbove);
        Camera.Frame(box, SKMatrix.CreateScaleTranslation(stage.Width, stage.Height, stage.Left, stage.Top).MapRect(LevelPlace));
    }
}
