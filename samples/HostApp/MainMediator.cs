/*
 * Shows the lessons as rows and opens the one whose button is clicked. OnCreate sets up what
 * lasts, such as the quit button and the row renderer, while OnRegister refreshes the texts and
 * the lessons. Fill turns one lesson into one row and hands that lesson to Classroom on a click.
 */
using Engine;
using Tessary.Framework;
using Toolkit;

namespace Scripts.Hotfix;

/// <summary>Drives the list of lessons, resources/ui/Main/Main.xml.</summary>
[View(ViewNavigator.MainView)]
public sealed class MainMediator : MornakMediator
{
    private List<Lesson> _lessons = [];

    public override string MediatorName => nameof(MainMediator);

    private UIList Rows => ViewComponent.GetChild<UIList>("lessons");

    private UIButton Quit => ViewComponent.GetChild<UIButton>("quit");

    public override void OnCreate()
    {
        ViewComponent.GetChild<CustomGLoader>("bgLoader").url = AppModule.GetMainBackgroundUrl();
        Quit.onClick.BindEvent(() => Utils.ShowExitApp().Coroutine());
        // Reads the field anew for each row, so it need not be set again when OnRegister replaces
        // the list.
        Rows.itemRenderer = (index, row) => Fill(row, _lessons[index]);
    }

    /// <summary>Also on every return from the editor, where the child may have saved or switched the language.</summary>
    public override void OnRegister(object?[]? args)
    {
        ViewComponent.GetChild<Label>("heading").text = UIPackage.GetString("title");
        Quit.title = UIPackage.GetString("quit");
        // Must precede the count, since the renderer looks up _lessons by index.
        _lessons = Lesson.All();
        Rows.numItems = _lessons.Count;
        AppModule.HideBootstrap();
    }

    private static void Fill(UIComponent row, Lesson lesson)
    {
        row.EnableInClassList("done", lesson.IsDone);
        row.EnableInClassList("free", lesson.IsFreeWork);
        // Only a numbered lesson that is not done yet shows its number.
        row.GetChild<Label>("number").text = lesson.IsFreeWork || lesson.IsDone ? "" : $"{lesson.Number}";
        row.GetChild<Label>("name").text = lesson.Title;
        if (lesson.HasDraft) row.GetChild<Label>("state").text = UIPackage.GetString(lesson.IsDone ? "done" : "draft");
        var open = row.GetChild<UIButton>("open");
        // The draft alone decides, so a lesson that is done and has a draft says "continue", too.
        open.title = UIPackage.GetString(lesson.HasDraft ? "continue" : "start");
        open.onClick.BindEvent(() => Classroom.Instance.Enter(lesson).Forget());
    }
}
