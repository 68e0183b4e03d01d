using System.Collections.ObjectModel;
using Tessary.Blockwork;
using Tessary.Scenes;
using Toolkit;
using static Tessary.Blockwork.ConfirmPanel;
using static Tessary.Blockwork.LanguageConfig;
using static Tessary.Core.Locale;

namespace Tessary.Platforms;

/// <summary>A host wants to leave, and the child decides. It can do so over the loading cover, too, as a download may hang.</summary>
internal static class LeaveQuestion
{
    private static readonly LanguageConfig Texts = new(new ProgramLanguage());

    /// <param name="isBack">The host wants to go back, and not to another lesson.</param>
    public static void Ask(VisualElement root, PlatformService host, bool isBack)
    {
        if (root.Q<ConfirmPanel>() is not null) return;
        ConfirmUtil.ShowConfirm(
            root, ConfirmPanelType.BothBtn, Texts.GetText(LanguageId.sureToLeave), Texts.GetText(LanguageId.confirm),
            Texts.GetText(LanguageId.cancel), isBack ? host.QuitIDE : host.SureToJumpChapter);
    }

    /// <summary>There may be no scene yet that has a language.</summary>
    private sealed class ProgramLanguage : ILanguageContext
    {
        public LocaleLanguage currentLanguage => VEStaticData.LocaleLanguage;

        public IReadOnlyDictionary<string, string> localTextMap => ReadOnlyDictionary<string, string>.Empty;
    }
}
