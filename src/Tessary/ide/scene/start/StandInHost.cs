using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Proxy;

namespace Tessary.Scenes;

/// <summary>Does for the editor what a learning app would do: fills its top bar, shows results and takes the user back.</summary>
internal sealed class StandInHost(SceneHost scenes, IDELauncher launcher)
{
    private string? _beginning;

    private Context? Scene => scenes.Find<IDE>()?.context;

    public void Install()
    {
        IDEProxy.IdeEnteredListener = OnIdeEntered;
        IDEProxy.ShowWindowAsyncProxy = null;
        IDEProxy.SendNotificationProxy = OnNotification;
        IDEProxy.HandleNotification = number => OnResult((IDEProxy.IDENotification)number);
        IDEProxy.NextChapterListener = _ => OnResult(IDEProxy.IDENotification.ResultPass);
    }

    private void OnIdeEntered()
    {
        if (Scene is not { isV3OvuredMode: false, uiManager: { TopContainer: { } bar } screen }) return;
        _beginning = screen.LocalFiles.Beginning;
        bar.LeaveConfirmed += launcher.ShowStartPage;
        _ = bar.LanguageBtn;
        if (IDEProxy.IsTeacherMode) bar.ModeChallengeTeacher();
        else if (IDEProxy.Mode != TessaryMode.IDELauncher) AddLessonButtons(bar);
        if (!VEStaticData.isDravo) bar.Logo.SendToBack();
        bar.BackBtn.SendToBack();
        bar.SubmitBtn.Display(false); // there is nobody to submit to, also when a lesson asks for it
    }

    private static void AddLessonButtons(TopContainer bar)
    {
        _ = bar.RedoBtn;
        if (IDEProxy.IsOverseaMode && IDEProxy.OverseaTeacherDebugMode) _ = bar.LocalLoadBtn;
        _ = bar.LocalSaveBtn;
    }

    private void OnNotification(string name, object? body, string? type)
    {
        if (name == "IDE_QUIT_FROM_ERR") launcher.ShowStartPage();
        if (name == "IDE_PASS_FAIL_WITH_INFO") OnResult(IDEProxy.IDENotification.ResultFail);
        bool startsOver = name == "SWITCH_COURSE_VIEW" && type == "loading";
        if (startsOver && _beginning is not null) Context.OpenNext(_beginning);
    }

    private void OnResult(IDEProxy.IDENotification notification)
    {
        if (Scene is not { uiManager.HasOpenQuestion: false } scene) return;
        if (notification == IDEProxy.IDENotification.ResultPass) ShowResult(scene, "passed", Texts.LessonPassed, Texts.Ok);
        if (notification == IDEProxy.IDENotification.ResultFail) ShowResult(scene, "failed", Texts.LessonFailed, Texts.TryAgain);
    }

    /// <param name="picture">Its class in the panel's style sheet.</param>
    private static void ShowResult(Context scene, string picture, Phrase result, Phrase answer)
    {
        var panel = new ConfirmPanel();
        panel.AddPicture(picture);
        scene.uiManager.Root?.Add(panel);
        panel.Show(ConfirmPanel.ConfirmPanelType.OnlyConformBtn, scene.Text(result), scene.Text(answer), cancelText: "");
    }
}
