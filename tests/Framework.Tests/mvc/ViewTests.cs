/*
 * Checks views, mediators, notifications and message boxes together in a test app with a small
 * package T of its own. Views are opened by names such as "A.T", view first and package second,
 * through the facade, and appear only as the loop is stepped. Tests that need a special mediator
 * register a factory for the view's name before opening it. Listener and the tests share _story,
 * which keeps the order of events.
 */
using Engine;
using Toolkit;

namespace Tessary.Framework.Tests;

public sealed class ViewTests : IDisposable
{
    private const string Plain = "<UI><UIComponent/></UI>";

    private readonly List<string> _story = [];
    private readonly TestApp _app = new(
        TestApp.Text("ui/T/A.xml", Plain), TestApp.Text("ui/T/B.xml", Plain), TestApp.Text("ui/T/C.xml", Plain),
        TestApp.Text("ui/T/Broken.xml", "<UI>"), TestApp.Text("ui/T/Unhelped.xml", Plain),
        TestApp.Text("ui/T/PopupAsk.xml", "<UI><UIComponent><UIButton name='yes' title='Yes'/></UIComponent></UI>"));

    public void Dispose() => _app.Dispose();

    /// <summary>
    /// Going back pops one view, and at the first view it changes nothing. Loading is not
    /// remembered, so B opened after it leads back to A, and going back from Loading itself does
    /// nothing. Opening B twice in a row counts once. Main is not left by going back, and a view
    /// that is broken or missing leaves the old one in place.
    /// </summary>
    [Theory]
    [InlineData("A.T B.T C.T < <", "A")]
    [InlineData("A.T B.T < <", "A")]
    [InlineData("A.T Loading.Common B.T <", "A")]
    [InlineData("A.T B.T B.T <", "A")]
    [InlineData("A.T B.T Loading.Common <", "Loading")]
    [InlineData("A.T Main.Main <", "Main")]
    [InlineData("A.T Broken.T None.T", "A")]
    [InlineData("A.T Unhelped.T", "Unhelped")] // it is there, although its mediator fails
    public void Navigation_leaves_one_view_on_the_screen(string steps, string shown)
    {
        MornakMediator.RegisterFactory("Unhelped.T", _ => new Helpless());
        // T is named twice, yet the preload holds one reference to it, as the count at the end
        // shows.
        _app.Loop.Finish(UIModule.PreloadPackagesAsync(["Common", "T", "Main", "T"]));
        foreach (string step in steps.Split(' '))
        {
            _app.Facade.NavigateView(step == "<" ? MornakFacade.NAVBack : step);
            _app.Loop.Step(2);
        }

        VisualElement view = Assert.Single(UIRoot.Instance.Children());
        Assert.Equal((shown, 1280f), (view.name, view.layout.width));
        // Besides the reference of the preload, each different view of T that was asked for holds
        // one, even if it failed to open. For A, B and C the count is 4, and 4 - 3 = 1.
        Assert.Equal(1, UIModule.FindPackage("T")?.refCount - steps.Split(' ').Distinct().Count(step => step.EndsWith(".T")));
    }

    /// <summary>
    /// Loading does not count as a first view, so a failure right after it still ends the start.
    /// Once A has been shown, the same failure only concerns that view.
    /// </summary>
    [Theory]
    [InlineData("Unhelped.T", true)]
    [InlineData("Loading.Common Unhelped.T", true)]
    [InlineData("A.T Unhelped.T", false)]
    public void Only_the_first_view_of_a_host_can_end_its_start(string steps, bool ends)
    {
        MornakMediator.RegisterFactory("Unhelped.T", _ => new Helpless());
        bool hasEnded = false;
        // The callback is shared by the whole program, so each case sets its own before it
        // navigates.
        AppModule.StartFailed = () => hasEnded = true;
        _app.Loop.Finish(UIModule.PreloadPackagesAsync(["Common", "T"]));
        foreach (string view in steps.Split(' '))
        {
            _app.Facade.NavigateView(view);
            _app.Loop.Step(2);
        }

        Assert.Equal(ends, hasEnded);
    }

    [Fact]
    public void Frame_delivers_64_notifications_and_what_they_send_comes_next()
    {
        // A notification sent from within a handler is queued, not delivered on the spot, so no
        // echo may appear among the first 64 notes.
        var mediator = new Listener(_story) { OnNote = () => _app.Facade.SendNotification("echo") };
        _app.Facade.RegisterMediator(mediator);
        for (int i = 0; i < 70; i++) _app.Facade.SendNotification("note", i);
        _app.Loop.Step();
        // The story opens with the empty entry from OnRegister, which gets no arguments here: 1 +
        // 64 = 65 entries. Notes are numbered from 0, so the 64th is note 63.
        Assert.Equal((65, "(note,63,null)"), (_story.Count, _story[^1]));
        _app.Loop.Step(2);
        // The further steps add 64 entries, 65 + 64 = 129, the last of them an echo.
        Assert.Equal((129, "(echo,null,null)"), (_story.Count, _story[^1]));

        _app.Facade.RemoveMediator(mediator.MediatorName);
        _app.Facade.SendNotificationImmediately("note");
        // The notification sent at once finds no mediator any more, so the entry from OnRemove
        // stays the last.
        Assert.Equal("removed", _story[^1]);
    }

    [Fact]
    public void Window_that_is_opened_again_answers_the_first_caller_and_then_the_second()
    {
        MornakMediator.RegisterFactory("PopupAsk.T", view =>
        {
            ((UIPopup)view).LinkButtonResult("yes", 7);
            return new Listener(_story);
        });
        KxTask<int> first = _app.Facade.ShowWindowAsync("PopupAsk.T", ["first"]);
        // The first window must really be open before the second call, or the test would not show
        // the same window being opened again.
        _app.Loop.StepUntil(() => PopupWindow.PopupStack.Count > 0);
        KxTask<int> second = _app.Facade.ShowWindowAsync("PopupAsk.T", ["second"]);
        _app.Loop.Step(10);
        _app.Click("yes");
        // Opening the window again ends the first call with 0, the value for no answer, and the
        // click then belongs to the second caller.
        Assert.Equal((0, 7), (first.Result, second.Result));
        // Each caller gets a mediator of its own, and the first is removed before the second is
        // registered.
        Assert.Equal(["first", "removed", "second", "removed"], _story);
        Assert.Equal(0, _app.Panel.root.childCount);

        // A name with a small p opens nothing and has its answer 0 without a single step of the
        // loop. A missing window throws instead, and its message puts the package first.
        Assert.Equal(0, _app.Facade.ShowWindowAsync("popupAsk.T").Result);
        var missing = Assert.Throws<InvalidOperationException>(() => _app.Loop.Finish(_app.Facade.ShowWindowAsync("PopupNone.T")));
        Assert.Equal("T.PopupNone is initialize error.", missing.Message);
    }

    /// <summary>
    /// The button named closeBtn of the custom box gives -1, while closeButton gives 0 like Cancel.
    /// A type without a name, here 7, must still bring up a box with a Cancel button.
    /// </summary>
    [Theory]
    [InlineData(MsgBoxType.OkOnly, "okButton", 1)]
    [InlineData(MsgBoxType.OkOnly, "closeButton", 0)]
    [InlineData((MsgBoxType)7, "cancelButton", 0)]
    [InlineData(MsgBoxType.OkCancel_custom, "closeBtn", -1)]
    public void Message_box_gives_its_buttons_code_each_time(MsgBoxType type, string button, int code)
    {
        // The second round shows that the box takes a new prompt and does not keep the answer of
        // the first.
        foreach (string prompt in (string[])["first", "second"])
        {
            KxTask<int> answer = UIModule.MsgBox("Title", prompt, type);
            // The tuple is evaluated from left to right, so the button is pressed before the
            // result is read.
            Assert.Equal((prompt, code), (_app.Answer(button), answer.Result));
        }
    }

    /// <summary>
    /// Return confirms a box that has only OK, but a box with OK and Cancel ignores it and stays
    /// open, for which null stands. Escape gives 0 in both.
    /// </summary>
    [Theory]
    [InlineData(MsgBoxType.OkOnly, Key.Return, 1)]
    [InlineData(MsgBoxType.OkOnly, Key.Escape, 0)]
    [InlineData(MsgBoxType.OkCancel, Key.Escape, 0)]
    [InlineData(MsgBoxType.OkCancel, Key.Return, null)]
    public void Message_box_takes_keys_also_after_a_click_beside_it(MsgBoxType type, Key key, int? code)
    {
        KxTask<int> answer = UIModule.MsgBox("Title", "Prompt", type);
        _app.Loop.StepUntil(() => UIMsgBox.WindowInstance != null);
        _app.Loop.Step(2);
        // The point near the corner lies outside the box; the click there must not stop keys from
        // reaching it.
        _app.Loop.Input.Click(5, 5);
        _app.Loop.Step(4);

        _app.Loop.Input.TapKey(key);
        _app.Loop.Step(4);

        Assert.Equal(code, answer.IsCompleted ? answer.Result : null);
    }

    [Fact]
    public void Answer_given_while_the_box_still_grows_counts()
    {
        KxTask<int> answer = UIModule.MsgBox("Title", "Quick", MsgBoxType.OkCancel);
        // Stops as soon as the box exists, without the further steps that the other tests allow
        // for it to open.
        _app.Loop.StepUntil(() => UIMsgBox.WindowInstance != null);
        MsgBoxWindow window = UIMsgBox.WindowInstance!;
        // Closing takes half a second and hides the box only at its end, so the answer has to last
        // through an animation that began before the opening one was over.
        window.onHideAnimation = closing => new UITween(closing, 0.5f, _ => { }, closing.HideImmediately);
        window.okButton!.onClick.Call();
        Assert.Equal(MsgBoxResult.Ok, _app.Loop.Finish(answer));
    }

    [Fact]
    public void Bootstrap_screen_can_come_and_go_twice_and_never_covers_a_question()
    {
        // Starts the question without awaiting it, as nobody answers it in this test.
        UIModule.MsgBox("Title", "Still here?").Coroutine();
        _app.Loop.StepUntil(() => UIMsgBox.WindowInstance != null);
        for (int i = 0; i < 2; i++)
        {
            _app.Loop.Finish(AppModule.ShowBootstrap());
            // A sheet of the full screen size is added after the box and would cover it if the
            // order of adding were final.
            _app.Panel.root.Add(new VisualElement { style = { position = Position.Absolute, width = 1280, height = 800 } });
            _app.Loop.Step(15);
            // The topmost element at the middle of the screen must belong to the box, so the box
            // has to return to the front.
            Assert.True(UIMsgBox.WindowInstance!.Contains(_app.Panel.Pick(new(640, 400))));
            AppModule.HideBootstrap();
            Assert.Null(_app.Panel.root.Q("Bootstrap"));
        }
    }

    private sealed class Helpless : MornakMediator
    {
        public override string MediatorName => "Helpless";

        public override void OnCreate() { }

        /// <summary>
        /// Throws while the view is being registered, after the view itself has been made.
        /// </summary>
        public override void OnRegister(object?[]? args) => throw new InvalidOperationException("No server.");
    }

    private sealed class Listener(List<string> story) : MornakMediator
    {
        public Action? OnNote { get; init; }

        public override string MediatorName => "Listener";

        public override void OnCreate() { }

        public override IReadOnlyList<string> ListNotificationInterests() => ["note", "echo"];

        /// <summary>
        /// Notes the first argument, by which the tests tell callers apart; without arguments it
        /// notes an empty text.
        /// </summary>
        public override void OnRegister(object?[]? args) => story.Add($"{args?[0]}");

        public override void OnRemove() => story.Add("removed");

        public override void HandleNotification(INotification notification)
        {
            story.Add($"{notification}");
            // Only a note triggers the action, since an echo that sent another echo would never
            // come to an end.
            if (notification.Name == "note") OnNote?.Invoke();
        }
    }
}
