using Engine;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Builds the screen of a scene and gives access to its panels.</summary>
internal sealed partial class UIManager : IDisposable
{
    private static readonly SKColor Surroundings = new(0xE3, 0xEC, 0xF8);

    private readonly Context context;
    private readonly StageCamera _camera;
    private readonly CancellationTokenSource _lifetime = new();
    private Panel? _panel;
    private LanguageConfig? _languageConfig;
    private StageView? _stageViewPanel;
    private SKSize _drawnStageSize;

    public UIManager(Context context)
    {
        this.context = context;
        _camera = new StageCamera(context) { ShowsSurroundings = true };
        context.stageGesture = StageGesture = new StageGesture(context);
        FollowColorPicks();
    }

    /// <summary>Null until <see cref="Init"/>, and again after the scene has ended.</summary>
    public RootConfigView? Root { get; private set; }

    /// <summary>Ends with the scene. Hand it to whatever a panel awaits.</summary>
    public CancellationToken Lifetime => _lifetime.Token;

    public TopContainer? TopContainer { get => field ??= Root?.Q<TopContainer>(); set; }

    /// <summary>Below the stage: holds the attribute bar and the sprite list.</summary>
    public VisualElement? LeftContainer => Root?.LeftContainer;

    public VisualElement? MainContainer => Root?.MainContainer;

    public VisualElement? RightContainer => Root?.RightContainer;

    /// <summary>The pointer over the stage.</summary>
    public StageGesture StageGesture { get; }

    public LanguageConfig LanguageConfig => _languageConfig ??= new(context);

    /// <summary>Null while there is no screen.</summary>
    public StageView? StageViewPanel
    {
        get
        {
            if (_stageViewPanel != null || Root?.StageView is not { } found) return _stageViewPanel;
            _stageViewPanel = found;
            found.context = context;
            found.Init();
            return found;
        }
    }

    /// <summary>In whole pixels from the top left, which give the stage sharp edges. Empty until the screen is laid out.</summary>
    public SKRect StagePlace => StageGesture.stageArea is { isEmpty: false } area
        ? SKRectI.Round(new(area.x, WindowHeight - area.yMax, area.xMax, WindowHeight - area.y))
        : SKRect.Empty;

    /// <summary>Whether the screen looks different from what was drawn last.</summary>
    public bool HasChanged => _camera.HasChanged || _panel is { needsRepaint: true };

    /// <summary>Builds the screen below everything else that the panel shows.</summary>
    /// <exception cref="InvalidOperationException">The program's files are incomplete.</exception>
    public void Init(Panel uiDocument)
    {
        _panel = uiDocument;
        isEditing = true;
        string document = VEStaticData.isDravo ? "IDE_Dravo" : "IDE_New";
        Root = AssetLoad.LoadDocument(document)?.Clone().Q<RootConfigView>()
            ?? throw new InvalidOperationException($"The document {document} is missing.");
        Root.context = context;
        uiDocument.root.Insert(0, Root);
        TopContainer?.Init(context);
        if (!IsPlayer) AddSpritePanels();
        LanguageChange(context.currentLanguage);
        OfferKeyPads();
    }

    /// <summary>Called once, when data and services are ready.</summary>
    public void UpdateUI()
    {
        TopContainer?.UpdateMode();
        if (VEStaticData.isDravo) AddZoomTools();
    }

    /// <summary>Joins the screen to the scripts: start button, questions and clicks on sprites.</summary>
    public void Join(BlockRunner runner)
    {
        if (StageViewPanel is not { } stage) return;
        stage.StartBtn.SetClickEventCallBack(() =>
        {
            if (!IDEProxy.NoStart) runner.StartClick();
        });
        runner.AnswerBoxes = stage;
        StageGesture.MouseDownCallBack = runner.Mouse.MouseDown;
        StageGesture.MouseUpCallBack = runner.Mouse.MouseUp;
    }

    /// <summary>Every panel reads the new language itself.</summary>
    public void LanguageChange(Locale.LocaleLanguage language)
    {
        StageViewPanel?.LanguageChange();
        foreach (VirtualKeyboard pad in KeyPads) pad.LanguageChange(context);
        if (IsPlayer) return;
        if (Root?.Q<ClassGuideView>() is { } guide) guide.RunAfterLayout(guide.Arrange);
        ToolBoxView?.LanguageChange();
        WorkspaceRoot?.LanguageChange();
        StageAssetPanel?.LanguageChange();
        TopContainer?.LanguageChange();
        AttributeContainer?.LanguageChange();
    }

    /// <summary>Draws the stage where the screen leaves room for it. The screen itself comes on top.</summary>
    public void DrawStage(SKCanvas canvas)
    {
        canvas.Clear(VEStaticData.isDravo ? SKColors.Black : Surroundings);
        if (StagePlace is not { IsEmpty: false } place) return;
        if (place.Size != _drawnStageSize) context.costumePainter.Forget(); // its pictures fit only one size
        _drawnStageSize = place.Size;
        _camera.Draw(canvas, place);
        Zoom?.Draw(canvas, place);
    }

    public void Dispose()
    {
        _lifetime.Cancel();
        TopContainer?.TopRightBarController?.Dispose();
        Root?.Q<WhiteListWorkspaceView>()?.Dispose();
        IDEEventDispatcher.Instance.UnRegisterObject(this);
        Root?.RemoveFromHierarchy();
        Root = null;
        _stageViewPanel = null;
    }

    /// <summary>Makes a panel from its document and lays it over everything that is on the screen. Null without a screen.</summary>
    /// <param name="prepare">Runs before the panel is added.</param>
    private T? AddPanel<T>(UiDocument? document, Action<T> prepare) where T : VisualElement
    {
        if (Root is null || document?.Clone().Q<T>() is not { } panel) return null;
        prepare(panel);
        Root.Add(panel);
        return panel;
    }

    /// <summary>In pixels.</summary>
    internal float WindowHeight => _panel == null ? 0 : _panel.size.Y * _panel.scale;

    /// <summary>Null where there is none, as in tests.</summary>
    internal IWindow? Window => _panel?.window;
}
