/*
 * Drives the two tabs of the costume and sound dialog: it puts both toggles in one group, labels
 * them in the current language and exposes the group so that the panel can switch tabs.
 * SetWhenDisplay has to store the panel type before it calls LanguageChange, which picks the
 * costumes or the backdrops label by it. The UI manager must be set earlier still.
 */
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;
using static Tessary.IDEGUI.RoleEditorPanelView;

namespace Tessary.IDEGUI;

/// <summary>The two tabs: costumes or backdrops, and sounds.</summary>
internal sealed class RoleEditorPanelToggleGroupView : VisualElement
{
    private RoleEditorPanelType curType;

    public UIManager? uIManager { get; set; }

    public StrongerToggleGroup toggleGroup { get; } = new();

    public StrongerToggle firstToggleView => field ??= this.Required<StrongerToggle>("FirstToggleView");

    public StrongerToggle secondToggleView => field ??= this.Required<StrongerToggle>("SecondToggleView");

    public void SetWhenDisplay(RoleEditorPanelType type)
    {
        toggleGroup.AddToggle(firstToggleView);
        toggleGroup.AddToggle(secondToggleView);
        (firstToggleView.index, secondToggleView.index) = (0, 1);
        firstToggleView.canClickSame = secondToggleView.canClickSame = true;
        curType = type;
        firstToggleView.EnableInClassList("backdrops", type == RoleEditorPanelType.BackgoundImagePanel);
        LanguageChange();
        toggleGroup.SetToggleState(0);
    }

    public void LanguageChange()
    {
        // Without a UI manager or its texts, both labels keep what they had.
        if (uIManager?.LanguageConfig is not { } texts) return;
        firstToggleView.Required<Label>().text =
            texts.GetText(curType == RoleEditorPanelType.RolePosePanel ? LanguageId.costumes : LanguageId.backdrops);
        secondToggleView.Required<Label>().text = texts.GetText(LanguageId.sounds);
    }
}
