using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Platforms;
using Tessary.Proxy;
using Tessary.VM;

namespace Tessary.Scenes;

/// <summary>The scene in which a project is opened, played and changed. It joins all services and gives them their turns.</summary>
internal sealed partial class IDE(FrameLoop loop, AudioSystem audio, BridgeBase host) : Component
{
    private UIDocumentInstance _document = null!; // since Start
    private bool initComplete;

    /// <summary>Null before the scene has started and after its end.</summary>
    public Context? context { get; private set; }

    public override void Start()
    {
        _document = Scenes!.Find<UIDocumentInstance>()!; // the program adds it before any scene
        Run().Forget();
    }

    public override void Update()
    {
        if (context is not { } scene) return;
        scene.odrManager.Update();
        scene.inputManager.CheckKeyCodes();
        foreach (var target in scene.targetManager.targets) target.UpdateTextBubble();
        if (initComplete && loop.FrameNumber % 2 == 0) scene.monitorManager.Update();
    }

    public override void LateUpdate()
    {
        if (context is not { } scene) return;
        scene.uiManager.StageGesture.UpdateCheckMouseEvent();
        var runner = scene.blockRunner;
        scene.uiManager.StageViewPanel?.StartBtn.ChangeStartBtnState(VEStaticData.isDravo ? runner.Starting : runner.IsRunning);
        scene.inputManager.LateUpdateCheckInput();
    }

    /// <summary>Whoever turns to another window lets go of everything here.</summary>
    public override void Pause(bool isPaused)
    {
        if (!isPaused || context is not { } scene) return;
        scene.inputManager.ForceToMouseUp();
        scene.uiManager.StageGesture.OnMouseUp(scene.uiManager.StageGesture.GetTouchPos());
        scene.blockRunner.KeyBoard.Init();
    }

    private async Task Run()
    {
        try
        {
            EngineLog.Info("IDELife: Enter Ide Scene");
            IDEProxy.TrackLaunchBegin();
            MarkSource("");
            IDEProxy.SendNotification("SWITCH_COURSE_VIEW", type: "");
            await Init();
            context!.platformService.OnFirstFrameRendered(); // both made by Init
            FindGuidedLesson();
            AnswerHost();
            initComplete = await LoadProject();
            _isOpening = false;
            Lifetime.ThrowIfCancellationRequested();
            if (!initComplete) return;
            context.platformService.OnLoadChapterComplete();
            if (VEStaticData.IsGuideClass) context.platformService.ShowIM(false);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            if (Lifetime.IsCancellationRequested) return; // it was left while its project was being read
            // Without its screen or its default project the program can't be used.
            EngineLog.Error(e, "The program could not start");
            Environment.ExitCode = 1;
            loop.Quit();
        }
    }

    private async Task Init()
    {
        SceneState.Reset();
        IDEEventDispatcher.Instance.Reset();
        var scene = context = new Context(loop.Clock, audio, host) { input = loop.Input, currentLanguage = VEStaticData.LocaleLanguage };
        await Task.WhenAll(InitData(scene), InitIDEComponent(scene));
        Lifetime.ThrowIfCancellationRequested();
        loop.CloseRequested += OnCloseRequested;
        _document.uiDocument.FilesDropped += OnFilesDropped;
    }

    private async Task InitIDEComponent(Context scene)
    {
        IDEProxy.IdeLoadingProgressCallback?.Invoke("初始化基础组件...", 40);
        Log("IDELife: Begin Load UI");
        // Such variables, lists and blocks belong to the lesson, not to the child.
        BlockworkStatics.variableNameIgnoreRegex = IDEProxy.IsTeacherMode ? null : @"^#(.*?)\*$";
        scene.audioManager.HasInterfaceSounds = VEStaticData.isDravo;
        scene.inputManager = new InputManager(loop.Input);
        scene.inputManager.InitKeyCode();
        scene.odrManager = new ODRManager(scene, loop);
        var screen = scene.uiManager = new UIManager(scene);
        scene.stageEditor = new StageEditor(scene);
        screen.Init(_document.uiDocument);
        loop.StageDrawing.Add(screen.DrawStage);
        _document.HasSceneChanged = () => screen.HasChanged;

        var runner = scene.blockRunner;
        FollowRuns(runner);
        screen.Join(runner);
        (scene.inputManager.KeyDownCallBack, scene.inputManager.KeyUpCallBack) = (runner.KeyBoard.KeyDown, runner.KeyBoard.KeyUp);
        runner.start();
        await scene.storage.Init();
        Log("IDELife: End Load UI");
    }

    private void Log(string text) => context!.Log(text); // nothing is noted before there is one
}
