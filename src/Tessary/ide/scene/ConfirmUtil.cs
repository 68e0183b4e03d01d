using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Scenes;

internal static class ConfirmUtil
{
    /// <summary>Asks a question over everything else, also over the cover of a scene that is still loading.</summary>
    public static void ShowConfirm(VisualElement root, string text, Action confirmAction, Action cancelAction)
    {
        var language = VEStaticData.LocaleLanguage;
        // The panel's own sheet has to lie nearer than that of all widgets, as it does on a screen.
        var layer = new VisualElement();
        layer.AddToClassList("screen");
        layer.AddStyleSheet(IDEGUI.UiAssetLink.StyleSheetOfBaseVEUss);
        layer.style.position = Position.Absolute;
        layer.style.width = layer.style.height = Length.Percent(100);
        var panel = new ConfirmPanel();
        layer.Add(panel);
        root.Add(layer);
        panel.Show(
            ConfirmPanel.ConfirmPanelType.BothBtn, text, Texts.TryAgain.In(language), Texts.Cancel.In(language),
            _ => Answer(confirmAction), () => Answer(cancelAction));

        void Answer(Action action)
        {
            layer.RemoveFromHierarchy();
            action();
        }
    }
}
