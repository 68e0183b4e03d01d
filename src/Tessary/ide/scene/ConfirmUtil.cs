using Tessary.Blockwork;
using Tessary.Core;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.ConfirmPanel;

namespace Tessary.Scenes;

/// <summary>Short ways to ask a question over the whole window.</summary>
internal static class ConfirmUtil
{
    /// <summary>With the usual words on the buttons.</summary>
    public static void ShowConfirm(UIManager uiManager, string text, ConfirmPanelType confirmType, Action? confirmAction) =>
        uiManager.ShowConfirm(text, confirmType == ConfirmPanelType.BothBtn, confirmAction);

    /// <summary>With a smaller line below the question.</summary>
    public static void ShowConfirm(
        VisualElement root, string text, string confirmText, string cancelText, string tip, Action? confirmAction,
        Action? cancelAction = null) =>
        AddOverAll(root, new ConfirmPanel()).Show(text, confirmText, cancelText, tip, _ => confirmAction?.Invoke(), cancelAction);

    public static void ShowConfirm(
        VisualElement root, ConfirmPanelType type, string text, string confirmText, string cancelText, Action? confirmAction,
        Action? cancelAction = null) =>
        AddOverAll(root, new ConfirmPanel()).Show(type, text, confirmText, cancelText, _ => confirmAction?.Invoke(), cancelAction);

    /// <summary>Adds a dialog to the root of the window, over any screen and over the cover of a scene that is loading.</summary>
    public static T AddOverAll<T>(VisualElement root, T dialog) where T : VisualElement
    {
        var layer = new DialogLayer();
        layer.Add(dialog);
        root.Add(layer);
        dialog.RegisterCallback<DetachFromPanelEvent>(_ => layer.Leave());
        return dialog;
    }

    /// <summary>Removes the dialogs that a scene leaves unanswered.</summary>
    public static void CloseAll(VisualElement root)
    {
        foreach (var layer in root.Children().OfType<DialogLayer>().ToArray()) layer.RemoveFromHierarchy();
    }

    /// <summary>Carries the sheet of all widgets, so that the dialog's own lies nearer, as it does on a screen.</summary>
    private sealed class DialogLayer : VisualElement
    {
        public DialogLayer()
        {
            this.AddToClassLists(["screen", "whole-screen"]);
            // A dialog must also be able to report that the files of the skin are missing.
            this.AddStyleSheet(IDEGUI.UiAssetLink.StyleSheetOfBaseVEUss ?? AssetLoad.LoadStyleSheet("BaseVisualElementUss"));
            pickingMode = PickingMode.Ignore;
        }

        /// <summary>Not at once: the tree is being changed while its dialog is detached.</summary>
        public void Leave() => schedule.Execute(RemoveFromHierarchy);
    }
}
