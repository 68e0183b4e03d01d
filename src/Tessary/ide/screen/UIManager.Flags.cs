using Engine;
using Tessary.Blockwork;

namespace Tessary.IDEGUI;

internal sealed partial class UIManager : IUIManager
{
    private const double PatienceMs = 1000;

    private bool isEditing;

    /// <summary>Raised with the new value whenever <see cref="IsEditing"/> is set.</summary>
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

    /// <summary>The screen shows the stage alone, for good.</summary>
    public bool IsPlayer => context.isV3OvuredMode;

    /// <summary>Scripts run, in the skin where that changes the screen.</summary>
    public bool IsVMRunningState { get; set; }

    /// <summary>The sprite drawer is open.</summary>
    public bool IsRoleEditingState { get; set; }

    /// <summary>Asks a question over the whole screen. An action runs when it is confirmed.</summary>
    public void ShowConfirmPanel(
        ConfirmPanel.ConfirmPanelType type, string text, string confirmText, string cancelText, Action? confirmAction)
    {
        if (Root == null) return;
        var panel = new ConfirmPanel();
        Root.Add(panel);
        panel.Show(type, text, confirmText, cancelText, _ => confirmAction?.Invoke());
    }

    /// <summary>Shows a message that has to be acknowledged.</summary>
    public void Tell(string text) => ShowConfirm(text, bothButtons: false, null);

    /// <summary>Shows good news for a moment.</summary>
    public void ShowToast(string text) => Show(new Toast(text));

    /// <summary>Shows bad news for a moment, where a question would disturb.</summary>
    public void ShowHint(string text) => Show(new Toast(text, Toast.Kind.BadNews));

    /// <summary>Says what is going on, if it takes so long that the user may wonder.</summary>
    public async Task ShowProgress(string text, Task work)
    {
        await Task.WhenAny(work, Wait.Delay(PatienceMs, Lifetime));
        if (work.IsCompleted) return;
        var progress = new Toast(text, Toast.Kind.Progress);
        Show(progress);
        await work.WaitAsync(Lifetime);
        progress.RemoveFromHierarchy();
    }

    public void ShowConfirm(string text, bool bothButtons, Action? confirmAction) => ShowConfirmPanel(
        bothButtons ? ConfirmPanel.ConfirmPanelType.BothBtn : ConfirmPanel.ConfirmPanelType.OnlyConformBtn, text,
        LanguageConfig.GetText(LanguageConfig.LanguageId.confirm), LanguageConfig.GetText(LanguageConfig.LanguageId.cancel), confirmAction);

    private void Show(Toast toast)
    {
        Root?.Q<Toast>()?.RemoveFromHierarchy();
        Root?.Add(toast);
    }
}
