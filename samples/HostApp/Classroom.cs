using Engine;
using Scripts.Application;
using Tessary.Core;
using Tessary.Framework;
using Tessary.Platforms;
using Tessary.Proxy;

namespace Scripts.Hotfix;

/// <summary>Opens a lesson in the editor, keeps its draft, and leads on to the next one or back to the list.</summary>
public sealed class Classroom
{
    public const string WorkNameKey = "workName";

    private Lesson _lesson = new(0, null);
    private Lesson _open = new(0, null); // until the scene has changed, a pull gets the last lesson's work
    private Lesson? _finishing;

    public static Classroom Instance => ProgramState.Of<Classroom>();

    private static MornakFacade Facade => MornakFacade.Instance;

    public void Connect()
    {
        TessaryProxy.RegisterListener(
            ideEnteredListener: FillTopBar,
            nextChapterListener: _ => Finish().Forget(), // some lessons end this way, others with a result
            saveDraftProxy: answer => SaveForEditor(answer).Forget(),
            handleResult: OnResult);
        On("IDE_SAVE", AskForDraft);
        On("SHOW_JUMP", () => SaveAndLeave().Forget());
        On("IDE_QUIT_FROM_ERR", () => Leave().Forget());
    }

    public async Task Enter(Lesson lesson)
    {
        _lesson = lesson;
        string? draft = lesson.HasDraft ? new Uri(lesson.DraftFile).AbsoluteUri : null;
        string? start = lesson.StartFile is { } file ? new Uri(file).AbsoluteUri : null;
        TessaryProxy.InitializeIDEData(
            subjectId: 1, courseId: 1, unitId: 1, chapterId: lesson.Number, projectId: lesson.Number, classId: 1, start, useKeypad: false,
            title: lesson.IsFreeWork ? AppEnvironment.Current.Preferences.GetString(WorkNameKey, lesson.Title) : lesson.Title, desc: "",
            chapterMode: lesson.IsFreeWork ? "create" : "breakthrough", correctType: "AUTO",
            userId: 1, age: 0, avatar: "", isGirl: false, nickName: "", lastCommitHomeworkData: draft);
        TessaryProxy.SetIDEMode(lesson.IsFreeWork ? TessaryProxy.IDEMode.FreeCreation : TessaryProxy.IDEMode.Challenge, false);
        PlatformService.HostBridge = new SchoolBridge(lesson);
        await AppModule.ChangeSceneAsync("LoadingScene");
        Facade.RetrieveView(ViewNavigator.MainView).Object?.RemoveFromStage();
    }

    private static void On(string notification, Action action) => Facade.RegisterCommand(notification, () => new ActionCommand(action));

    /// <summary>Unlike a pull, this lets the editor know that the work is safe.</summary>
    private static void AskForDraft() => PlatformService.DispatchNotification(Events.SAVE_DRAFT, "");

    private void FillTopBar()
    {
        _open = _lesson;
        if (HostTopBar.Current is not { } bar) return;
        if (_lesson.IsFreeWork)
        {
            bar.UseCreationPreset();
        }
        else
        {
            bar.UseLessonPreset();
            bar.HideSubmitButton();
        }
        bar.AddLanguageButton();
        bar.LeaveConfirmed += () => Leave().Forget();
        bar.SubmitClicked += () => PlatformService.DispatchNotification(Events.SAVE_HOMEWORK, "PUBLISHED");
    }

    private void OnResult(int code)
    {
        if (code == (int)IDEProxy.IDENotification.ResultPass) Finish().Forget();
        if (code == (int)IDEProxy.IDENotification.ResultFail) Facade.ShowHint(UIPackage.GetString("tryAgain"));
    }

    private async Task<bool> Save(bool isFinal)
    {
        var bridge = new SchoolBridge(_open); // of this lesson, whatever is open when the answer comes
        return await TessaryProxy.GetSb3Data() is { } project && await bridge.Keep(project, isFinal);
    }

    /// <summary>The draft tells the editor that the work is saved.</summary>
    private Task<bool> SaveNow(bool isFinal)
    {
        AskForDraft();
        return Save(isFinal);
    }

    private async Task SaveForEditor(Action<int> answer) => answer(await Save(isFinal: false) ? 0 : 1);

    private async Task SaveAndLeave()
    {
        Lesson lesson = _lesson;
        if (TessaryProxy.Sb3Changed && !await SaveNow(isFinal: false)) Facade.ShowHint(UIPackage.GetString("notSaved"));
        else if (IsStillIn(lesson)) await Leave();
    }

    /// <summary>The lesson is passed. Its scripts may say so again while the child is asked.</summary>
    private async Task Finish()
    {
        Lesson lesson = _open;
        if (ReferenceEquals(lesson, _finishing)) return;
        _finishing = lesson;
        try
        {
            if (!await SaveNow(isFinal: true)) Facade.ShowHint(UIPackage.GetString("notSaved"));
            else if (IsStillIn(lesson)) await OfferNextLesson();
        }
        finally
        {
            if (ReferenceEquals(lesson, _finishing)) _finishing = null; // else the next lesson has been passed, too
        }
    }

    /// <summary>While the work was on its way, the child may have begun another lesson, or this one again from a new list.</summary>
    private bool IsStillIn(Lesson lesson) => ReferenceEquals(lesson, _lesson);

    private async Task OfferNextLesson()
    {
        Lesson? next = Lesson.All().Find(lesson => lesson.Number == _lesson.Number + 1);
        string question = UIPackage.GetString(next is null ? "backToList" : "nextLesson");
        if (await UIModule.MsgBox(UIPackage.GetString("passed"), question, MsgBoxType.OkCancel) != MsgBoxResult.Ok) return;
        await (next is null ? Leave() : Enter(next));
    }

    private static async Task Leave()
    {
        await AppModule.ChangeSceneAsync("App");
        Facade.NavigateView(ViewNavigator.MainView);
    }

    private sealed class ActionCommand(Action action) : MornakCommand
    {
        public override void Execute(INotification notification) => action();
    }
}
