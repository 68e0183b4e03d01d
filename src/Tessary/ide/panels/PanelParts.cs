using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>What the panels for sprites, costumes and sounds all need.</summary>
internal static class PanelParts
{
    /// <summary>An element that the panel's document must have.</summary>
    /// <exception cref="InvalidOperationException">The program's files are incomplete.</exception>
    public static T Required<T>(this VisualElement panel, string? name = null) where T : VisualElement =>
        panel.Q<T>(name) ?? throw new InvalidOperationException($"{panel.GetType().Name} has no {name ?? typeof(T).Name}.");

    public static VisualElement Required(this VisualElement panel, string name) => panel.Required<VisualElement>(name);

    /// <summary>The first element of a type in a new copy of a document.</summary>
    public static T Instantiate<T>(UiDocument? document, string? name = null) where T : VisualElement =>
        document?.Clone().Required<T>(name) ?? throw new InvalidOperationException($"The document of {name ?? typeof(T).Name} is missing.");

    /// <summary>Dialogs are larger in the Dravo skin.</summary>
    public static void ScaleForSkin(this VisualElement dialog)
    {
        if (VEStaticData.isDravo) dialog.Required("center").scale = new(VEStaticData.POP_UP_SCALE);
    }

    /// <summary>From the press that starts an edit until the label is shown again.</summary>
    public static bool IsBeingEdited(this ConservativeTextField field) => field.ClassListContains("editing");

    public static string Text(this Context context, LanguageId id) => context.uiManager.LanguageConfig.GetText(id);

    /// <summary>Whether the sprite belongs to the lesson. Only a teacher may change it then.</summary>
    public static bool IsLocked(this RenderedTarget? target) => target is { disabled: true } && !IDEProxy.IsTeacherMode;

    /// <summary>Tells the child that a sprite belongs to the lesson.</summary>
    public static void ShowLockTip(this Context context) =>
        context.uiManager.Tell(context.Text(LanguageId.dontChange));

    /// <param name="name">Stands above the question.</param>
    public static void AskToDelete(this Context context, Action confirmAction, Action? cancelAction = null, string name = "")
    {
        var question = new ConfirmPanel();
        context.uiManager.Root?.Add(question);
        question.Show(
            context.uiManager.LanguageConfig, ConfirmPanel.ConfirmPanelType.BothBtn,
            $"{name}\n{context.Text(LanguageId.deleteTargetMessage)}".TrimStart(), _ => confirmAction(), cancelAction);
    }
}
