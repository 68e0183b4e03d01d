/*
 * Launches the whole app on a temporary installation and follows it from the bootstrap screen to
 * the host's first view, through its life and to its end. Files passed to Installation take the
 * place of the usual ones, which is how the tests supply a table or break a start. TestApp clicks,
 * answers boxes and reaches the facade, and disposing it shuts the app down.
 */
using Engine;
using Tessary.Core;
using Tessary.Framework.Tables;
using Toolkit;

namespace Tessary.Framework.Tests;

public class StartTests
{
    [Theory]
    [InlineData(Locale.LocaleLanguage.en, "Starting...", "Tessary School", "Great, let's go!")]
    [InlineData(Locale.LocaleLanguage.zh, "启动中...", "Tessary 课堂", "太好了，出发吧！")]
    public void Bootstrap_screen_gives_way_to_the_host_whose_question_is_answered(
        Locale.LocaleLanguage language, string starting, string heading, string hint)
    {
        using var files = new Installation();
        using var app = TestApp.Launch(files);
        // Launch has set up the environment but the loop has not been stepped here yet, so the
        // language is in place before the bootstrap text is awaited.
        AppEnvironment.Current.Language = language;
        app.Loop.StepUntil(() => app.Panel.root.Q<Label>("title")?.text == starting);
        Assert.Equal(heading, app.UntilHostShows());
        Assert.Null(app.Panel.root.Q("Bootstrap"));

        app.Click("hello");
        app.Click("quit"); // lies behind the box
        // A click that got through to the button behind would have opened a second box.
        Assert.Single(app.Panel.root.QueryAll<MsgBoxWindow>());
        app.Answer("okButton");
        Assert.Equal(hint, app.Panel.root.Q<UILabel>("HintItem")?.title);
        // The hint is taken away by itself once its time is over, with no click.
        app.Loop.Step(120);
        Assert.Null(app.Panel.root.Q("Hints"));
    }

    [Fact]
    public void Host_hears_of_tables_pauses_escape_and_the_end()
    {
        byte[] table = Convert.FromHexString("09004d6170436f6e666967" + "01000000" + "07000000" + "010041" + "0000" + "01");
        using var files = new Installation(("table/MapConfig.bytes", table));
        var heard = new List<string>();
        // The inner using ends the app before the lists are compared: the shutdown notification
        // comes only with Dispose, and the log is read after it.
        using (var app = TestApp.Launch(files))
        {
            app.UntilHostShows();
            foreach (string name in (string[])["APP_PAUSE", "APP_RESUME", "ESCAPEKEYDOWN", "APP_SHUTDOWN"])
                app.Facade.RegisterCommand(name, () => new Note(heard));
            app.Loop.Finish(TableLoader.StartLoad("MapConfig").WaitForCompletion());
            // The table bytes above hold a row with key 7 whose name is A.
            Assert.Equal("A", MapConfigData.GetData(7)?.Name);

            Launcher launcher = app.Scenes.Find<Launcher>()!;
            // Pausing twice is told once, so three calls give one pause and one resume.
            foreach (bool isPaused in (bool[])[true, true, false]) launcher.Pause(isPaused);
            app.Loop.Input.KeyDown(Key.Escape);
            app.Loop.Step(5);
        }

        Assert.Equal(["APP_PAUSE", "APP_RESUME", "ESCAPEKEYDOWN", "APP_SHUTDOWN"], heard);
        Assert.Matches(@"T\d\d:\d\d:\d\d: AppVersion = 1.0.4", File.ReadAllText(Directory.GetFiles(files.UserFolder, "*.log").Single()));
    }

    /// <summary>
    /// A broken configuration file offers another try, whereas a failure in the hotfix or the first
    /// view can only be confirmed.
    /// </summary>
    [Theory]
    [InlineData("json/log.json", "", "Press OK to try again, or Cancel to quit.")]
    [InlineData("json/update.json", "{", "Press OK to try again, or Cancel to quit.")]
    [InlineData("table/hotfix.bytes", "no code", "Please start it again.")]
    [InlineData("ui/Main/Main.xml", "<UI>", "Please start it again.")]
    [InlineData("ui/Main/Main.xml", "<UI><UIComponent/></UI>", "Please start it again.")] // its mediator misses the buttons
    public void Start_that_fails_says_so(string path, string content, string prompt)
    {
        using var files = new Installation(TestApp.Text(path, content));
        using var app = TestApp.Launch(files);
        // Answer presses the button and returns the text of the box it was on. The file is still
        // broken after OK, so the retry fails in the same way and the same question comes again
        // for Cancel.
        Assert.Equal(prompt, app.Answer("okButton"));
        if (prompt.Contains("try again")) Assert.Equal(prompt, app.Answer("cancelButton"));
        // Both ways out must end the loop and mark the run as failed.
        Assert.True(app.Loop.Loop.IsEnding && AppEnvironment.Current.HasFailed);
    }

    private sealed class Note(List<string> heard) : MornakCommand
    {
        public override void Execute(INotification notification) => heard.Add(notification.Name);
    }
}
