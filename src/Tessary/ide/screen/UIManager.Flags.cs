using Tessary.Blockwork;

namespace Tessary.IDEGUI;

internal sealed partial class UIManager : IUIManager
{
    private bool isEditing;
    private bool sb3Changed;

    /// <summary>Told whether the project can be edited, whenever <see cref="IsEditing"/> is set.</summary>
    public event Action<bool>? E_EditorModeCallBack;

    /// <summary>False while the stage has the screen for itself: the project is played, not changed.</summary>
    public bool IsEditing
    {
        get => isEditing;
        set
        {
            isEditing = value;
            E_EditorModeCallBack?.Invoke(value);
        }
    }

    /// <summary>Scripts run, in the skin where that changes the screen.</summary>
    public bool IsVMRunningState { get; set; }

    /// <summary>The sprite drawer is open.</summary>
    public bool IsRoleEditingState { get; set; }

    /// <summary>While set, changes don't count as the child's: the screen itself is changing.</summary>
    public bool preventToGreen { get; set; }

    /// <summary>The project has unsaved changes.</summary>
    public bool Sb3Changed
    {
        get => sb3Changed;
        set
        {
            if (context.targetManager == null || Root?.TopContainer == null) return;
            if (!value || !preventToGreen) sb3Changed = value;
        }
    }

    /// <summary>Null while the screen has no editor.</summary>
    public ICreateVariablePanel? CreateVariablePanel => null;

    /// <summary>Asks a question over the whole screen. An action runs when it is confirmed.</summary>
    public void ShowConfirmPanel(
        ConfirmPanel.ConfirmPanelType type, string text, string confirmText, string cancelText, Action? confirmAction)
    {
        if (Root == null) return;
        var panel = new ConfirmPanel();
        Root.Add(panel);
        panel.Show(type, text, confirmText, cancelText, _ => confirmAction?.Invoke());
    }

    public void ShowConfirm(string text, bool bothButtons, Action? confirmAction) => ShowConfirmPanel(
        bothButtons ? ConfirmPanel.ConfirmPanelType.BothBtn : ConfirmPanel.ConfirmPanelType.OnlyConformBtn, text,
        LanguageConfig.GetText(LanguageConfig.LanguageId.confirm), LanguageConfig.GetText(LanguageConfig.LanguageId.cancel), confirmAction);
}
