using System.Numerics;
using Engine;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Proxy;
using Tessary.Scenes;
using Toolkit;
using static Tessary.IDEGUI.RootConfigView;

namespace Tessary.IDEGUI;

/// <summary>
/// Lies over the running stage with its tool bar, the monitors and the box for answers. The stage itself is drawn behind it.
/// </summary>
internal sealed partial class StageView : VisualElement
{
    public const float LargeLayoutWidth = 375, LargeLayoutHeight = 281;

    /// <summary>The monitor layer has this size and is scaled with the stage.</summary>
    public static readonly Vector2 SmallLayoutSize = new(VEStaticData.STAGE_VIEW_WIDTH, VEStaticData.STAGE_VIEW_HEIGHT);

    private readonly ClickManipulator _parentClicks = new(() => { });
    private ScaleType curScaleType; // the last one that the child chose, to come back to

    public StageView()
    {
        this.AddStyleSheet(UiAssetLink.StyleSheetOfStageViewUss);
        // Keys go to the panel's root while nothing has the focus.
        RegisterCallback<AttachToPanelEvent>(e => e.panel.root.RegisterCallback<KeyDownEvent>(OnKeyDown));
        RegisterCallback<DetachFromPanelEvent>(e => e.panel.root.UnregisterCallback<KeyDownEvent>(OnKeyDown));
    }

    /// <summary>Set before <see cref="Init"/>.</summary>
    public Context context { get => field ?? throw new InvalidOperationException("The stage panel has no scene."); set; }

    public float ToolBarHeight => 63;

    public float SmallLayoutHeight => VEStaticData.isDravo ? Screen.WindowHeight : SmallLayoutSize.Y;

    public float SmallLayoutWidth => VEStaticData.isDravo ? SmallLayoutHeight * 4 / 3 : SmallLayoutSize.X;

    /// <summary>Free room on the left and the right of the stage.</summary>
    public float spaceWidth { get; set; }

    /// <summary>Free room above and below the stage.</summary>
    public float spaceHeight { get; set; }

    /// <summary>A press landed on the stage itself and is held.</summary>
    public bool touchWithReadoutPanel { get; private set; }

    public VisualElement StagePanel => field ??= this.Required("Stage");

    /// <summary>The layer of the monitors.</summary>
    public VisualElement ReadoutPanel => field ??= MakeReadoutPanel();

    public StageStartBtnView StartBtn => field ??= FindStartButton();
    public StrongerToggle ScaleBtn => field ??= this.Required<StrongerToggle>("ScaleBtn");
    public LocToggle SmallToggle => this.Required<LocToggle>("LayoutSmall");
    public LocToggle LargeToggle => this.Required<LocToggle>("LayoutLarge");
    public LocToggleGroup ToggleGroup { get; } = new();
    public VisualElement ToolBar => this.Required("ToolBar");
    public VisualElement LeftSide => ToolBar.Required("LeftSide");
    public VisualElement RightSide => ToolBar.Required("RightSide");

    /// <summary>These four frame the stage where a host has the player.</summary>
    public VisualElement LeftMargin => this.Required("LeftMargin");
    public VisualElement RightMargin => this.Required("RightMargin");
    public VisualElement TopMargin => this.Required("TopMargin");
    public VisualElement BottomMargin => this.Required("BottomMargin");

    private UIManager Screen => context.uiManager;

    /// <summary>Called once, when the panel is in its place.</summary>
    public void Init()
    {
        StagePanel.RegisterCallback<PointerUpEvent>(_ => ReturnToAnswer(), TrickleDown.TrickleDown);
        if (!VEStaticData.isDravo) OrgModeInit();
    }

    /// <summary>The child chooses a size for the stage.</summary>
    public void OnToggleChange(int index)
    {
        BlockworkStatics.HideChaff();
        ToggleGroup.SetToggleState(index);
        ChangeScale(curScaleType = (ScaleType)index);
    }

    public void ChangeScale(ScaleType scaleType) => Screen.Root?.ChangeScale(scaleType);

    /// <summary>Gives the stage the whole window, or the whole screen when it has the window already.</summary>
    public void ScaleChange(bool isFullScreen)
    {
        answerBox?.GoOn();
        IDEProxy.SendIDENotification(isFullScreen ? IDEProxy.IDENotification.EnterFullScreen : IDEProxy.IDENotification.ExitFullScreen);
        if (Screen.IsPlayer && !Screen.IsEditing)
        {
            Screen.Window?.IsFullScreen = isFullScreen;
            return;
        }
        BlockworkStatics.HideChaff();
        if (context.isMobile && !Screen.IsPlayer) Screen.VirtualKeyboardToggle.Display(!isFullScreen);
        ChangeScale(isFullScreen ? ScaleType.Full : curScaleType);
        Screen.IsEditing = !isFullScreen;
    }

    /// <summary>The system can give and take the whole screen, too.</summary>
    public void ShowScreenState()
    {
        if (Screen is { IsPlayer: true, Window: { } window }) ScaleBtn.SetToggleState(window.IsFullScreen);
    }

    /// <summary>Moves what belongs to the stage to its new edges.</summary>
    public void UpdateWhenChangeFullMode()
    {
        if (VEStaticData.isDravo) return;
        LeftSide.style.marginLeft = RightSide.style.marginRight = spaceWidth;
        if (answerBox == null) return;
        answerBox.style.left = answerBox.style.right = spaceWidth;
        answerBox.style.bottom = spaceHeight;
    }

    /// <summary>Frames the stage of a host's player, whose own interface has the rest of the window.</summary>
    public void UpdateWhenChangeV3OvuredMode(in Rect rect, float rootWidth, float rootHeight)
    {
        LeftMargin.style.width = MathF.Ceiling(rect.x);
        RightMargin.style.width = rootWidth - rect.xMax;
        TopMargin.style.height = rect.y;
        BottomMargin.style.height = MathF.Max(0, rootHeight - rect.yMax - ToolBarHeight);
        ScaleBtn.Display(false);
        FitStage(rect.height, Vector2.Zero);
    }

    /// <summary>Lays monitors, tool bar and answer box on a stage of the given height.</summary>
    /// <param name="space">Free room on each side of the stage, inside the panel.</param>
    public void FitStage(float height, Vector2 space)
    {
        float scale = height / SmallLayoutSize.Y;
        ReadoutPanel.scale = new(scale);
        // It grows about its middle, but its corner is to lie on the stage's.
        ReadoutPanel.translate = space + (scale - 1) / 2 * SmallLayoutSize;
        (spaceWidth, spaceHeight) = (space.X, space.Y);
        UpdateWhenChangeFullMode();
    }

    /// <summary>In the Dravo skin the panel lies over the scripts, which get the presses while it is not shown.</summary>
    public void SetShown(bool isShown) => style.visibility = isShown ? Visibility.Visible : Visibility.Hidden;

    /// <summary>Keeps presses from the stage while a monitor is resized.</summary>
    public void ReadoutIsStartMove(bool start) => Gesture.SetMask(this, start);

    /// <summary>Makes the panel's parent take the presses that nothing else takes.</summary>
    public void RegisterEventForParentView()
    {
        UnregisterEventForParentView();
        parent?.pickingMode = PickingMode.Position;
        parent?.AddManipulator(_parentClicks);
    }

    public void UnregisterEventForParentView()
    {
        parent?.pickingMode = PickingMode.Ignore;
        _parentClicks.target?.RemoveManipulator(_parentClicks);
    }

    public void LanguageChange()
    {
        StartBtn.LanguageChange();
        Q<StageCoordToggleView>()?.LanguageChange();
    }

    private void OrgModeInit()
    {
        if (Screen.Root is not { } root) return;
        ToolBar.style.height = ToolBarHeight;
        ScaleBtn.ToggleChangeCallBack = ScaleChange;
        _ = ScaleBtn.Icon;
        ScaleBtn.AddManipulator(new HintManipulator(() => ScaleBtn.isToggleOn ? Texts.Hints.SmallStage : Texts.Hints.LargeStage));
        CoordToggle.uIManager = Screen;
        CoordToggle.SetClickEventCallBack(OnCoordToggleChange);
        ShowCoord = false;
        RegisterLayoutToggle();
        root.AddManipulator(new PointerReporterManipulator(this));
        root.AddManipulator(new ListMonitorReadoutUnSelectManipulator(this));
        context.monitorLayer = this;
        if (Screen.IsPlayer) ScaleChange(true);
    }

    /// <summary>The choice of sizes is not offered: the stage is the large one.</summary>
    private void RegisterLayoutToggle()
    {
        foreach (var toggle in (LocToggle[])[SmallToggle, LargeToggle])
        {
            toggle.Display(false);
            ToggleGroup.AddToggle(toggle);
        }
        OnToggleChange((int)ScaleType.Large);
    }

    private StageStartBtnView FindStartButton()
    {
        // In the Dravo skin it is part of the tool box.
        var button = (VEStaticData.isDravo ? Screen.Root ?? (VisualElement)this : this).Required<StageStartBtnView>();
        button.uIManager = Screen;
        return button;
    }

    private void OnKeyDown(KeyDownEvent e)
    {
        if (e.keyCode != Key.Escape || VEStaticData.isDravo || !ScaleBtn.isToggleOn) return;
        ScaleBtn.SetToggleState(false);
        ScaleChange(false);
    }

    private VisualElement MakeReadoutPanel()
    {
        VisualElement layer = StagePanel.Required("ReadoutPanel");
        layer.SetLocBoundSize(SmallLayoutSize);
        layer.RegisterCallback<PointerDownEvent>(e => touchWithReadoutPanel = e.target == layer);
        layer.RegisterCallback<PointerUpEvent>(_ => touchWithReadoutPanel = false);
        layer.RegisterCallback<PointerLeaveEvent>(_ => touchWithReadoutPanel = false);
        return layer;
    }
}
