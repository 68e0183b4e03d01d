using Engine;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Scenes;

namespace Tessary.Proxy;

/// <summary>The editor's top bar, as a host sees it. It is empty in each new scene: choose a preset when the editor was entered.</summary>
public sealed class HostTopBar
{
    private readonly TopContainer _bar;

    private HostTopBar(TopContainer bar) => _bar = bar;

    /// <summary>The child has confirmed leaving. Nothing else happens: where to go is the host's business.</summary>
    public event Action LeaveConfirmed { add => _bar.LeaveConfirmed += value; remove => _bar.LeaveConfirmed -= value; }

    /// <summary>To have the work handed in, answer with the notification "save_homework".</summary>
    public event Action SubmitClicked { add => _bar.SubmitClicked += value; remove => _bar.SubmitClicked -= value; }

    /// <summary>Null while no editor is open.</summary>
    public static HostTopBar? Current => SceneHost.Current?.Find<IDE>()?.context?.uiManager.TopContainer is { } bar ? new(bar) : null;

    /// <summary>Back, the lesson's title, start over, save, submit and the list of lessons.</summary>
    public void UseLessonPreset() => Use(_bar.Mode1);

    /// <summary>Back, the work's name, start over, save and submit.</summary>
    public void UseCreationPreset() => Use(_bar.Mode0);

    /// <summary>Open, save to a file, the white list and quit.</summary>
    public void UseTeacherPreset() => Use(_bar.ModeChallengeTeacher);

    public void AddLanguageButton() => _ = _bar.LanguageBtn;

    /// <summary>Pauses the project, and lets it go on.</summary>
    public void AddPauseButton() => _ = _bar.TestBtn;

    /// <summary>A menu to open a project from a file and to save it in one.</summary>
    public void AddFileMenu() => _ = _bar.DropdownBtn;

    /// <summary>The lesson's actions as one row, in place of a preset. While axes are shown, it only offers to close them.</summary>
    /// <param name="saveAnswer">What a teacher's button for the answer does.</param>
    public void AddTopRightBar(bool offersToSubmit, Action? saveAnswer = null)
    {
        _bar.SubmitBtnVisible = offersToSubmit;
        _bar.AddTopRightBar().SaveAnswerClicked = saveAnswer;
    }

    /// <summary>For lessons that judge the work themselves.</summary>
    public void HideSubmitButton() => _bar.SubmitBtn.Display(false);

    private void Use(Action preset)
    {
        preset();
        _bar.LanguageChange();
    }
}
