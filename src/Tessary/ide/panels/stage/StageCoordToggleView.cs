using Tessary.OVGUI;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>Turns the cross-hair on and off, on devices where no pointer hovers.</summary>
internal sealed class StageCoordToggleView : StrongerButton
{
    public UIManager? uIManager { get; set; }

    public void SetClickEventCallBack(Action callback) => ClickCallBack = callback;

    public void ChangeToggleState(bool check) => EnableInClassList("stage-coord-toggle__check", check);

    public void LanguageChange()
    {
        if (uIManager != null) SetText(uIManager.LanguageConfig.GetText(LanguageId.coord));
    }
}
