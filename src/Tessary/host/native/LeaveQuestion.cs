using Tessary.Blockwork;
using Tessary.Scenes;
using Toolkit;
using static Tessary.Blockwork.ConfirmPanel;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.Platforms;

/// <summary>A host wants to leave, and the child decides. It can do so over the loading cover, too, as a download may hang.</summary>
internal static class LeaveQuestion
{
    /// <param name="isBack">The host wants to go back, and not to another lesson.</param>
    public static void Ask(VisualElement root, PlatformService host, bool isBack)
    {
        if (root.Q<ConfirmPanel>() is not null) return;
        ConfirmUtil.ShowConfirm(
            root, ConfirmPanelType.BothBtn, Text(LanguageId.sureToLeave), Text(LanguageId.confirm), Text(LanguageId.cancel),
            isBack ? host.QuitIDE : host.SureToJumpChapter);
    }

    private static string Text(LanguageId id) => PhraseOf(id).In(VEStaticData.LocaleLanguage);
}
