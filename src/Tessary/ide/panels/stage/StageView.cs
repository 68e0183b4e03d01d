using System.Numerics;
using Engine;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Proxy;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>
/// Lies over the running stage with its tool bar, the monitors and the box for answers. The stage itself is drawn behind it.
/// </summary>
internal sealed partial class StageView : VisualElement
{
    /// <summary>The monitor layer has this size and is scaled with the stage.</summary>
    public static readonly Vector2 SmallLayoutSize = new(VEStaticData.STAGE_VIEW_WIDTH, VEStaticData.STAGE_VIEW_HEIGHT);

    public static readonly Vector2 LargeLayoutSize = new(375, 281);

    private RootConfigView.ScaleType curScaleType; // the last one that the child chose, to come back to
    private VisualElement? _readoutPanel;
    private StageStartBtnView? _startBtn;
    private StrongerToggle? _scaleBtn;
    private bool showCoord;

    public StageView()
    {
        this.AddStyleSheet(UiAssetLink.StyleSheetOfStageViewUss);
        // Keys go to the panel's root while nothing has the focus.
        RegisterCallback<AttachToPanelEvent>(e => e.panel.root.RegisterCallback<KeyDownEvent>(OnKeyDown));
        RegisterCallback<DetachFromPanelEvent>(e => e.panel.root.UnregisterCallback<KeyDownEvent>(OnKeyDown));
    }

    /// <summary>Set before <see cref="Init"/>.</summary>
    public Context? context { get; set; }

    public float ToolBarHeight => 63;

    /// <summary>Free room on the left and the right of the stage.</summary>
    public float spaceWidth { get; set; }

    /// <summary>Free room above and below the stage.</summary>
    public float spaceHeight { get; set; }

    /// <summary>A press landed on the stage itself and is held.</summary>
    public bool touchWithReadoutPanel { get; private set; }

    /// <summary>The layer of the monitors.</summary>
    public VisualElement ReadoutPanel => _readoutPanel ??= MakeReadoutPanel();

    public StageStartBtnView StartBtn => _startBtn ??= Find<StageStartBtnView>();

    public StrongerToggle ScaleBtn => _scaleBtn ??= Find<StrongerToggle>("ScaleBtn");

    /// <summary>Whether the pointer's place is told while it is over the stage.</summary>
    public bool ShowCoord
    {
        get => showCoord;
        set
        {
            showCoord = value;
            if (!value) Coordinate.Display(false);
        }
    }

    private VisualElement StagePanel => Find<VisualElement>("Stage");

    private UIManager? Screen => context?.uiManager;

    /// <summary>Called once, when the panel is in its place.</summary>
    public void Init()
    {
        if (Screen?.Root is not { } root) return;
        Find<VisualElement>("ToolBar").style.height = ToolBarHeight;
        StartBtn.uIManager = Screen;
        ScaleBtn.ToggleChangeCallBack = ScaleChange;
        ScaleBtn.Icon.pickingMode = PickingMode.Ignore;
        OnToggleChange(Screen.IsPlayer ? RootConfigView.ScaleType.Full : RootConfigView.ScaleType.Large);
        if (Screen.IsPlayer) Screen.IsEditing = false;
        AddPointerReporter(root);
        root.RegisterCallback<PointerDownEvent>(ClearListSelections, TrickleDown.TrickleDown);
        context!.monitorLayer = this; // it has the screen
    }

    /// <summary>The child chooses a size for the stage.</summary>
    public void OnToggleChange(RootConfigView.ScaleType type)
    {
        BlockworkStatics.HideChaff(false);
        curScaleType = type;
        ChangeScale(type);
    }

    public void ChangeScale(RootConfigView.ScaleType type) => Screen?.Root?.ChangeScale(type);

    /// <summary>Gives the stage the whole window, or the whole screen when it has the window already.</summary>
    public void ScaleChange(bool isFullScreen)
    {
        if (Screen is not { } screen) return;
        answerBox?.GoOn();
        IDEProxy.SendIDENotification(isFullScreen ? IDEProxy.IDENotification.EnterFullScreen : IDEProxy.IDENotification.ExitFullScreen);
        if (screen.IsPlayer)
        {
            if (screen.Window is { } window) window.IsFullScreen = isFullScreen;
            return;
        }
        BlockworkStatics.HideChaff(false);
        ChangeScale(isFullScreen ? RootConfigView.ScaleType.Full : curScaleType);
        screen.IsEditing = !isFullScreen;
    }

    /// <summary>The system can give and take the whole screen, too.</summary>
    public void ShowScreenState()
    {
        if (Screen is { IsPlayer: true, Window: { } window }) ScaleBtn.SetToggleState(window.IsFullScreen);
    }

    /// <summary>Moves what belongs to the stage to its new edges.</summary>
    public void UpdateWhenChangeFullMode()
    {
        Find<VisualElement>("LeftSide").style.marginLeft = spaceWidth;
        Find<VisualElement>("RightSide").style.marginRight = spaceWidth;
        if (answerBox == null) return;
        answerBox.style.left = answerBox.style.right = spaceWidth;
        answerBox.style.bottom = spaceHeight;
    }

    /// <summary>Keeps presses from the stage while a monitor is resized.</summary>
    public void ReadoutIsStartMove(bool start) => Screen?.StageGesture.SetMask(this, start);

    public void LanguageChange() => StartBtn.LanguageChange();

    private void OnKeyDown(KeyDownEvent e)
    {
        if (e.keyCode != Key.Escape || !ScaleBtn.isToggleOn) return;
        ScaleBtn.SetToggleState(false);
        ScaleChange(false);
    }

    private T Find<T>(string? name = null) where T : VisualElement =>
        Q<T>(name) ?? throw new InvalidOperationException($"The stage panel has no {typeof(T).Name} {name}.");

    private VisualElement MakeReadoutPanel()
    {
        VisualElement layer = Find<VisualElement>("ReadoutPanel");
        layer.SetLocBoundSize(SmallLayoutSize);
        layer.RegisterCallback<PointerDownEvent>(e => touchWithReadoutPanel = e.target == layer);
        layer.RegisterCallback<PointerUpEvent>(_ => touchWithReadoutPanel = false);
        layer.RegisterCallback<PointerLeaveEvent>(_ => touchWithReadoutPanel = false);
        return layer;
    }
}
