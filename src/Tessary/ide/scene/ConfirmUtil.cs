using Tessary.Blockwork;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Scenes;

internal static class ConfirmUtil
{
    /// <summary>Asks a question over everything else, also while a scene has no screen yet.</summary>
    public static void ShowConfirm(VisualElement root, string text, Action confirmAction, Action cancelAction)
    {
        bool isEnglish = VEStaticData.LocaleLanguage == Locale.LocaleLanguage.en;
        var panel = new ConfirmPanel();
        panel.AddStyleSheet(IDEGUI.UiAssetLink.StyleSheetOfBaseVEUss);
        root.Add(panel);
        panel.Show(
            ConfirmPanel.ConfirmPanelType.BothBtn, text, isEnglish ? "Try again" : "重试", isEnglish ? "Cancel" : "取消", _ => confirmAction(), cancelAction);
    }
}
