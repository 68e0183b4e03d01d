using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>The green flag: starts the project, and stops it while it runs.</summary>
internal sealed class StageStartBtnView : StrongerButton
{
    private bool isStart;
    private bool _hasStopped; // by the last click

    public StageStartBtnView()
    {
        togglesOnClick = true;
        AddToClassList("stage-start-btn");
        _ = Icon; // before the text
    }

    public UIManager? uIManager { get; set; }

    public void SetClickEventCallBack(Action callback) => ClickCallBack = callback;

    /// <summary>Shows whether scripts run. Called in every frame.</summary>
    public void ChangeStartBtnState(bool start)
    {
        if (VEStaticData.isDravo) VEStaticData.isRunning = start;
        if (start == isStart) return;
        isStart = start;
        EnableInClassList(VEStaticData.UCN_START_BTN_HIGHLIGHT, start);
        if (VEStaticData.isDravo) uIManager?.StageViewPanel?.SetShown(start);
        LanguageChange();
    }

    /// <summary>The Dravo skin shows no text here.</summary>
    public void LanguageChange()
    {
        if (uIManager == null || VEStaticData.isDravo) return;
        SetText(uIManager.LanguageConfig.GetText(isStart ? LanguageId.stop : LanguageId.start));
    }

    protected override void OnClickEvent(EventBase e)
    {
        // Further quick clicks after a stop don't start the project again.
        if (e is PointerEvent { clickCount: > 1 } && _hasStopped && !isStart) return;
        _hasStopped = isStart;
        base.OnClickEvent(e);
    }
}
