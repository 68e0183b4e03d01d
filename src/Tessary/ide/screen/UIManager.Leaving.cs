using Engine;
using Tessary.Blockwork;
using Toolkit;
using static Tessary.Blockwork.ConfirmPanel;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>
/// The ways out of the open project. Whichever the user takes, saves that are being written end first, and unsaved work is lost
/// only after a question.
/// </summary>
internal sealed partial class UIManager
{
    private ConfirmPanel? _leavingQuestion;

    /// <summary>Leaving now would lose changes, or cut off a save.</summary>
    public bool WouldLoseWork => sb3Changed || Saving is not null;

    /// <summary>Leaves at once when nothing would be lost. Else it asks over whatever is open, be that another question.</summary>
    public void Leave(LanguageId question, Action leave) => Leave(
        confirmed => AskAboutChanges(question, confirmed, isSaving: Saving is not null), leave);

    /// <summary>For a way out that has a question of its own.</summary>
    /// <param name="ask">Asks it, and calls the action that it is given when the answer is yes.</param>
    public void Leave(Action<Action> ask, Action leave) => AfterSaving(null, () =>
    {
        Task<bool>? abandoned = Saving;
        ask(() => AfterSaving(abandoned, leave)); // a file dialog behind the question may have begun another save
    });

    /// <summary>
    /// For a way out that has already asked, and has said so when <see cref="HasUnsavedEdits"/> is true. Leaves at once, or after
    /// the save that is being written; when that fails, the project stays open. No further question comes.
    /// </summary>
    public void LeaveAfterSaving(Action leave) => AfterSaving(null, leave);

    /// <summary>For a host that wants to end the project: it waits for no save, which goes on without the screen.</summary>
    public void AskAboutChanges(LanguageId question, Action goOn) => AskAboutChanges(question, goOn, isSaving: false);

    /// <summary>For a project that takes the place of the host's, also when all changes are saved.</summary>
    public void AskToReplaceWork(Action replace)
    {
        _leavingQuestion?.ClickCancel(); // the latest wish counts
        if (IsPlayer || _panel is null) replace();
        else Ask(_panel, context.Text(Texts.ReplaceWork), context.Text(LanguageId.confirm), context.Text(LanguageId.cancel), replace);
    }

    /// <summary>What is being typed or painted counts as a change, too.</summary>
    public void StoreOpenEdits()
    {
        _panel?.focusedElement?.Blur();
        StoreOpenDrawing();
    }

    private void AskAboutChanges(LanguageId question, Action goOn, bool isSaving)
    {
        _leavingQuestion?.ClickCancel(); // the latest wish counts
        VisualElement? focused = _panel?.focusedElement;
        StoreOpenEdits();
        if ((!sb3Changed && !isSaving) || IsPlayer || _panel is null)
        {
            goOn();
            return;
        }

        var (leave, stay) = (context.Text(LanguageId.confirm), context.Text(LanguageId.cancel));
        Ask(_panel, context.Text(question), leave, stay, goOn, () => focused?.Focus());
    }

    /// <param name="abandoned">Saves that the user won't wait for.</param>
    private void AfterSaving(Task<bool>? abandoned, Action leave)
    {
        if (_panel is null || Saving is not { } saving || saving == abandoned)
        {
            leave();
            return;
        }

        _leavingQuestion?.ClickCancel();
        var notice = Ask(_panel, context.Text(Texts.StillSaving), context.Text(Texts.DontWait), context.Text(Texts.StayHere), leave);
        LeaveWhenSaved(saving, notice, leave).Forget();
    }

    private async Task LeaveWhenSaved(Task<bool> saving, ConfirmPanel notice, Action leave)
    {
        bool isSaved = await saving.WaitAsync(Lifetime);
        if (notice.panel is null) return; // the user has decided
        notice.ClickCancel();
        if (isSaved) leave();
    }

    private ConfirmPanel Ask(Panel panel, string text, string leaveText, string stayText, Action leave, Action? stay = null)
    {
        panel.window?.ComeForward(); // whoever closes a window from the task list may not see it
        _leavingQuestion = Scenes.ConfirmUtil.AddOverAll(panel.root, new ConfirmPanel { HighlightsCancel = true });
        _leavingQuestion.Show(ConfirmPanelType.BothBtn, text, leaveText, stayText, _ => leave(), stay);
        return _leavingQuestion;
    }
}
