using Tessary.Blockwork;

namespace Tessary.IDEGUI;

/// <summary>What comes and goes on the screen of the Dravo skin, when scripts run or sprites are edited.</summary>
internal sealed partial class UIManager
{
    /// <summary>Null on a screen without the gradient.</summary>
    public StageLeftGridentMask? StageLeftGridentMask
    {
        get
        {
            if (field == null && Root?.Q("GradientBg") is { } gradient) (field = new StageLeftGridentMask()).Init(gradient);
            return field;
        }
        set;
    }

    /// <summary>Null on a screen without the layer.</summary>
    public RoleEditToolkitLayer? RoleEditToolkitLayer
    {
        get
        {
            if (field == null && VEStaticData.isDravo && Root?.Q<RoleEditToolkitLayer>() is { } layer) (field = layer).Context = context;
            return field;
        }
        set;
    }

    public ZoomControlView? ZoomBtnsView { get => field ??= Root?.Q<ZoomControlView>(); set; }

    public void SetLeftGradientBgVisible(bool visible) => StageLeftGridentMask?.FadeAnim(visible);

    public void ShowRoleEditLayer(bool show)
    {
        RoleEditToolkitLayer?.ShowEditLayer(show);
        if (show) RoleEditToolkitLayer?.ShowTargetSelectedFrameUI(showFrameAnim: true);
        else RoleEditToolkitLayer?.HideTargetSelectedFrameUI();
    }

    public void ShowRoleGridentMask(bool show)
    {
        if (show) StageAssetPanel?.ShowMaskWithAnim();
        else StageAssetPanel?.HideMaskWithAnim();
    }

    public void ShowToolBoxAnim(bool show)
    {
        if (show) ToolBoxView?.ShowWithAnim();
        else ToolBoxView?.HideWithAnim();
    }

    public void ShowHiddenBlockViewAnim(bool show)
    {
        if (show) ToolBoxView?.HiddenBlockView?.ShowWithAnim();
        else ToolBoxView?.HiddenBlockView?.HideWithAnim();
    }

    /// <summary>Greys the edited sprite's blocks, or gives them their colours back.</summary>
    public void BlockChangeToBleak(bool toBleak)
    {
        (context.targetManager.CurrentTarget?.workspace as WorkspaceSVG)?.BlockChangeToBleak(toBleak);
        VEStaticData.blockIsBleak = toBleak;
    }

    /// <summary>While a lesson runs, the editor makes room for the stage; an eye brings the scripts back meanwhile.</summary>
    public void ShowRunning(bool isRunning)
    {
        IsVMRunningState = isRunning;
        var eye = ToolBoxView?.HiddenBlockView;
        eye?.statusChangeAction = isRunning ? HideScripts : null;
        if (isRunning)
        {
            eye?.UpdateStatus(hidden: true);
            ToolBoxView?.ShowFlyout(show: false, showAnim: true);
            BlockworkStatics.HideChaff();
        }
        else
        {
            HideScripts(false);
        }
        ShowHiddenBlockViewAnim(isRunning);
        MoveZoomKitBtnsAnim(isRunning);
        MoveTopRightBtnsAnim(isRunning);
        ShowRoleGridentMask(isRunning);
        ToolBoxView?.SetUssWhenRunning(isRunning);
    }

    private void HideScripts(bool isHidden)
    {
        WorkspaceRoot?.HiddenCurrentWorkspace(isHidden);
        SetLeftGradientBgVisible(!isHidden);
    }
}
