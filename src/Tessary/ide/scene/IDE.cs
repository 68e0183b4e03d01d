/*
 * Runs the life of the scene from start to playable project. Start launches Run, which builds the
 * context, screen and services in Init, lets the host ask questions, and then loads the project.
 * Meanwhile the frame loop already calls Update, LateUpdate and Pause, so these check two flags:
 * _isBuilt is set once the screen and runner exist, initComplete only when LoadProject has
 * succeeded. The context is shared by all steps; after an await, LiveContext or Lifetime ends the
 * work if the scene has gone.
 */
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Host;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Platforms;
using Tessary.Proxy;
using Tessary.Simulation3D;
using Tessary.VM;

namespace Tessary.Scenes;

/// <summary>The scene in which a project is opened, played and changed. It joins all services and gives them their turns.</summary>
internal partial class IDE(FrameLoop loop, AudioSystem audio, BridgeBase host) : Component
{
    private bool _isBuilt; // the screen and its services are there
    private bool initComplete; // and so is the project
    private bool _hasLessonSkin; // of this scene: the host may have set the mode of the next one already

    /// <summary>Null before the scene has started and after its end.</summary>
    public Context? context { get; private set; }

    /// <summary>Whether frame rate and memory are shown.</summary>
    public bool showFPS { get; set; }

    /// <summary>False while it is loading, and when it could not be opened.</summary>
    public bool HasProject { get; private set; }

    public FrameLoop Loop => loop;

    public Mixer Mixer => audio.Mixer;

    /// <summary>
    /// Looked up on first use and then kept.
    /// </summary>
    public UIDocumentInstance Document => field ??= UIDocumentInstance.Of(AttachedScenes);

    /// <summary>The context, for work that is cancelled by the end of the scene.</summary>
    private Context LiveContext => context ?? throw new OperationCanceledException("The scene has ended.");

    /// <summary>
    /// An override must give the same answer throughout, since it decides both how Init builds the
    /// scene and what each frame updates.
    /// </summary>
    protected virtual bool IsPlayer => false;

    protected BridgeBase Host => host;

    public override void Start() => Run().Forget();

    public override void Update()
    {
        // Frames arrive while Init is still waiting, and the managers used below exist only once
        // _isBuilt is set.
        if (!_isBuilt || context is not { } scene) return;
        scene.odrManager.Update();
        scene.inputManager.CheckKeyCodes();
        foreach (var target in scene.targetManager.targets) target.UpdateTextBubble();
        // Monitors are refreshed in every second frame: in frame 10, but not in frame 11.
        if (initComplete && loop.FrameNumber % 2 == 0) scene.monitorManager.Update();
        if (initComplete) scene.uiManager.DebugView?.UpdateShow(showFPS);
        if (!IsPlayer) scene.uiManager.UpdateAttributeGUI();
        scene.uiManager.Update();
    }

    public override void LateUpdate()
    {
        if (!_isBuilt || context is not { } scene) return;
        scene.uiManager.StageGesture.UpdateCheckMouseEvent();
        var runner = scene.blockRunner;
        // Where only flag runs can be stopped, the button follows Starting; otherwise it follows
        // IsRunning.
        scene.uiManager.StageViewPanel?.StartBtn.ChangeStartBtnState(runner.StopsOnlyFlagRuns ? runner.Starting : runner.IsRunning);
        scene.inputManager.LateUpdateCheckInput();
        // Compares what the screen shows with the runner's state, so the sound is played when the
        // two differ and not in each frame of a run.
        if (_hasLessonSkin && !IsPlayer && scene.uiManager.IsVMRunningState != runner.Starting)
        {
            scene.audioManager.PlayAudio(VEStaticData.AUDIO_EFFECT_START_BTN);
            scene.uiManager.ShowRunning(runner.Starting);
        }
        if (scene is { isChallengeMode: true, isTeacherMode: true }) ShowRunTime(scene);
    }

    /// <summary>Losing the focus releases all buttons and keys.</summary>
    public override void Pause(bool isPaused)
    {
        if (!isPaused || !_isBuilt || context is not { } scene) return;
        scene.inputManager.ForceToMouseUp();
        scene.uiManager.StageGesture.OnMouseUp(scene.uiManager.StageGesture.GetTouchPos());
        scene.blockRunner.KeyBoard.Init();
    }

    /// <summary>
    /// Cancellation passes through the filter below to Forget; other failures end in a message,
    /// unless the scene has already been left.
    /// </summary>
    private async Task Run()
    {
        try
        {
            EngineLog.Info("IDELife: Enter Ide Scene");
            MarkSource("");
            if (!IsPlayer)
            {
                IDEProxy.TrackLaunchBegin();
                IDEProxy.SendNotification("SWITCH_COURSE_VIEW", type: "");
            }
            await Init();
            LiveContext.platformService.OnFirstFrameRendered();
            FindGuidedLesson();
            // Comes before loading, so a host that asks early is answered: Answer gives null while
            // HasProject is false.
            AnswerHost();
            EngineLog.Info($"Begin LoadProject {loop.Clock.Now:0.000}");
            initComplete = await LoadProject();
            EngineLog.Info($"End LoadProject {loop.Clock.Now:0.000}");
            Lifetime.ThrowIfCancellationRequested();
            // LoadProject has already told the user and called GiveUp when it returns false, so no
            // second message follows.
            if (!initComplete) return;
            LiveContext.platformService.OnLoadChapterComplete();
            if (VEStaticData.IsGuideClass) LiveContext.platformService.ShowIM(false);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            if (Lifetime.IsCancellationRequested) return; // it was left while its project was being read
            EngineLog.Error(e, "The scene could not start");
            ShowStartFailure(e);
        }
    }

    private async Task Init()
    {
        SceneState.Reset();
        IDEEventDispatcher.Instance.Reset();
        // Set before the initialisers run, because Log reaches the context through LiveContext,
        // which throws while it is null.
        var scene = context = new Context(loop.Clock, audio, host)
        {
            input = loop.Input, isV3OvuredMode = IsPlayer, shell = MakeShell(),
        };
        SimulationScene.Current?.Join(scene);
        scene.launchTimer.Start();
        scene.platformService.eventProcessor = new AppEventProcessor(scene, this);
        // InitData runs up to its first wait before InitIDEComponent begins; after that their
        // remaining steps may interleave.
        await Task.WhenAll(InitData(scene), InitIDEComponent(scene));
        // A scene that ended during the wait stops here, before it attaches handlers to the loop,
        // the window and the document.
        Lifetime.ThrowIfCancellationRequested();
        loop.CloseRequested += OnCloseRequested;
        // Evaluated whenever it is asked for. Null means nothing holds the window back, as is the
        // case until a project is open.
        loop.Window.ReasonToStay = () => scene.uiManager.WouldLoseWork && HasProject ? scene.Text(Texts.NotSaved) : null;
        Document.uiDocument.FilesDropped += OnFilesDropped;
        scene.uiManager.UpdateUI();
    }

    private SceneShell MakeShell()
    {
        SceneHost scenes = AttachedScenes;
        string first = IsPlayer ? nameof(V3Ovured) : nameof(LoadingScene);
        var launcher = scenes.Find<IDELauncher>();
        return new SceneShell(scenes.Find<UserSettings>() ?? new UserSettings(), StartWith, Reload, loop.Quit, launcher is null);

        // Without a launcher this gives a changed copy and leaves Context.Next alone until Reload
        // stores it. LoadProject then takes LocalFile before it considers any download.
        SceneStart StartWith(string file) => launcher?.StartWith(file) ?? Context.Next with { LocalFile = file };

        void Reload(SceneStart start)
        {
            // Has to be stored before the load, as the new scene reads its start from here.
            Context.Next = start;
            scenes.Load(first).Forget();
        }
    }

    private async Task InitIDEComponent(Context scene)
    {
        // These come first: whatever fails later, the end of the scene finds them.
        scene.inputManager = new InputManager(loop.Input);
        scene.inputManager.InitKeyCode();
        scene.odrManager = new ODRManager(scene, loop);
        var screen = scene.uiManager = new UIManager(scene);
        ReportProgress("初始化基础组件...", 40);
        Log("IDELife: Begin Load UI");
        // Such variables, lists and blocks belong to the lesson, not to the child.
        BlockworkStatics.variableNameIgnoreRegex = IDEProxy.IsTeacherMode ? null : @"^#(.*?)\*$";
        scene.audioManager.HasInterfaceSounds = _hasLessonSkin = VEStaticData.isDravo;
        scene.stageEditor = new StageEditor(scene);
        screen.Init(Document.uiDocument);
        loop.StageDrawing.Add(screen.DrawStage);
        Document.HasSceneChanged = () => screen.HasChanged;

        var runner = scene.blockRunner;
        // The handlers are attached before runner.start below, so no event raised from there on is
        // missed.
        FollowRuns(runner);
        screen.Join(runner);
        (scene.inputManager.KeyDownCallBack, scene.inputManager.KeyUpCallBack) = (runner.KeyBoard.KeyDown, runner.KeyBoard.KeyUp);
        runner.start();
        StartBlockEditor(scene);
        // From here on the frame methods work on this scene, even while storage is still being
        // prepared. Whatever they use without a null check must be assigned above.
        _isBuilt = true;
        await scene.storage.Init();
        Log("IDELife: End Load UI");
        if (!IsPlayer && screen.TopContainer is { } bar) IDEProxy.Redo = bar.RedoProcess;
    }

    /// <returns>Whether a host shows it.</returns>
    private bool ReportProgress(string step, int percent)
    {
        // LoadProject waits a moment only when this returns true, to give the host time to show
        // the step.
        if (IsPlayer || IDEProxy.IdeLoadingProgressCallback is not { } report) return false;
        HostReport.Send(() => report(step, percent));
        return true;
    }

    /// <summary>
    /// Also a point of cancellation: once the context is gone, LiveContext throws
    /// OperationCanceledException and the calling step ends.
    /// </summary>
    private void Log(string text) => LiveContext.Log(text);
}
