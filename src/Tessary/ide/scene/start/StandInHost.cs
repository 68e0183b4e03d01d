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
    private Task _verdict = Task.CompletedTask;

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
        if (startsOver && _beginning is not null) Context.Next = SceneStart.From(_beginning);
    }

    private void OnResult(IDEProxy.IDENotification notification)
    {
        bool hasPassed = notification == IDEProxy.IDENotification.ResultPass;
        if (!hasPassed && notification != IDEProxy.IDENotification.ResultFail) return;
        if (Scene is { } scene && _verdict.IsCompleted) (_verdict = Tell(scene, hasPassed)).Forget();
    }

    /// <summary>Ends when the user has read the verdict: until then, further ones are dropped.</summary>
    private async Task Tell(Context scene, bool hasPassed)
    {
        CancellationToken end = scene.uiManager.Lifetime;
        await Wait.Until(() => !IsBusy(scene.uiManager), end);
        scene.uiManager.Root?.Q<ClassGuideView>()?.RemoveFromHierarchy(); // a guided lesson's scripts are the child's from now on
        var panel = new ConfirmPanel();
        panel.AddPicture(hasPassed ? "passed" : "failed"); // classes in the panel's style sheet
        scene.uiManager.Root?.Add(panel);
        if (hasPassed && VEStaticData.isDravo) OfferWayOn(scene, panel);
        else ShowResult(scene, panel, hasPassed);
        await Wait.Until(() => panel.panel is null, end);
    }

    /// <summary>The verdict would hide an open question, and a save under way decides whether it calls the blocks unsaved.</summary>
    private static bool IsBusy(UIManager screen) =>
        screen.HasOpenQuestion || screen.Saving is not null || screen.Root?.Q<ScreenCover>() is not null;

    private static void ShowResult(Context scene, ConfirmPanel panel, bool hasPassed)
    {
        var (result, answer) = hasPassed ? (Texts.LessonPassed, Texts.Ok) : (Texts.LessonFailed, Texts.TryAgain);
        panel.Show(ConfirmPanel.ConfirmPanelType.OnlyConformBtn, scene.Text(result), scene.Text(answer), cancelText: "");
    }

    /// <summary>A student goes on to the next lesson. After the last one, and after one from elsewhere, the way leads back.</summary>
    private void OfferWayOn(Context scene, ConfirmPanel panel)
    {
        UIManager screen = scene.uiManager;
        screen.StoreOpenEdits();
        ShippedLesson? next = ShippedLesson.After(_beginning);
        Action goOn = next is null ? launcher.ShowStartPage : () => launcher.EnterLesson(next.File);
        string goOnText = scene.Text(next is null ? Texts.ToStartPage : Texts.NextLesson);
        string warning = screen.HasUnsavedEdits ? scene.Text(Texts.BlocksNotSaved) : "";
        panel.Show(
            scene.Text(Texts.LessonPassed), goOnText, scene.Text(Texts.StayHere), warning, _ => screen.LeaveAfterSaving(goOn));
    }
}
