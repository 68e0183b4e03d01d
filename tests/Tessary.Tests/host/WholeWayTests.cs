/*
 * Runs the program from end to end inside a host: each test makes a TestHost, opens a lesson, acts
 * as the child or the app would, and checks what the host receives. Lessons come from file URLs
 * made by host.Keep or from a local WebServer, whose Requests show how often one was fetched.
 * Where Tess stands tells which work is meant: 11 is the lesson file, 22 and 33 are later edits.
 * TessaryProxy, IDEProxy and PlatformService are static, so the class shares a collection with the
 * other editor tests, which keeps xUnit from running them side by side.
 */
using System.IO.Compression;
using Engine;
using Newtonsoft.Json.Linq;
using Scripts.Application;
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.Platforms;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.Ide;
using Tessary.Tests.Lessons;
using Tessary.Tests.VM;
using static Tessary.Core.Locale;
using static Tessary.Tests.Hosts.TestHost;

namespace Tessary.Tests.Hosts;

[Collection(EditorCollection.Name)]
public sealed class WholeWayTests
{
    [Fact]
    public void A_lesson_is_downloaded_edited_saved_handed_in_reloaded_and_left()
    {
        using var host = new TestHost();
        TestProgram program = host.Program;
        // LessonFile makes the lesson in the program itself, so it has to run before the lesson
        // under test is opened.
        using var server = new WebServer(new WebServer.Answer(host.LessonFile()));
        string lesson = server.Url + "walk.sb3";
        host.Open(lesson);
        host.UntilHeard("IDE_SHOW_TASK");
        // A lesson that has just been loaded must not count as changed, although its Tess was
        // moved away from the default place.
        Assert.Equal((11, "Walk", false), (program["Tess"].X, program.Bar.Message.text, TessaryProxy.Sb3Changed));
        var begin = JObject.Parse(host.Tracked.Single(told => told.Name == "tech_key_point_course_begin").Body)["context"]!;
        Assert.Equal((1, 10000, lesson), ((int)begin["chapterId"]!, (int)begin["errorCode"]!, (string?)begin["url"]));

        host.MoveTess(22);
        Assert.True(TessaryProxy.Sb3Changed);
        program.Click(program.Bar.SaveBtn);
        // The flag falls once the host has the draft, so the check below finds the saved work.
        program.Until(() => !TessaryProxy.Sb3Changed);
        Assert.Equal(22, PlaceIn(host.Draft));

        host.MoveTess(33);
        // The move to 33 has not been saved with the button, yet all three ways of pulling must
        // show it: they take the project as it stands, not the last draft.
        Assert.Equal(33, PlaceIn(host.Await(TessaryProxy.GetSb3Data())));
        Assert.Equal(33, PlaceIn(JObject.Parse(host.Await(TessaryProxy.GetSb3Json())!)));
        byte[] snapshot = host.Await(TessaryProxy.GetSnapshotZipData())!;
        Assert.Equal(33, PlaceIn(snapshot));
        // PlaceIn has found project.json, so a single entry means that the snapshot carries no
        // pictures or sounds.
        Assert.Single(new ZipArchive(new MemoryStream(snapshot)).Entries);

        // Spaces around the word and another case must not matter: after both of these the volume
        // is 0, and "False" brings it back to 1.
        host.Notify("ide_mute", " true ");
        host.Notify("ide_mute", "1");
        Assert.Equal(0, program.Audio.Mixer.Master.Volume);
        host.Notify("ide_mute", "False");
        Assert.Equal(1, program.Audio.Mixer.Master.Volume);

        // Holds the upload open while the button is pressed three times. The last line of the test
        // checks that the homework was still handed in just once.
        var network = new TaskCompletionSource();
        host.Network = network.Task;
        for (int press = 0; press < 3; press++) program.Click(program.Bar.SubmitBtn); // is it broken?
        network.SetResult();
        host.UntilHeard("next");
        Assert.Equal(33, PlaceIn(host.Homework));

        // The host reloads with the draft that it has just taken.
        host.Notify("save_draft");
        host.UntilHeard("draft");
        // The name has a space and Chinese letters, so the URL is full of escapes that loading has
        // to undo.
        DataManager.Instance.Chapter.lastSavedUrl = host.Keep("我的 draft.sb3", host.Draft!);
        program.Reopen(() => host.Notify("app_reload_ide"));
        host.UntilHeard("EVT_IDE_REDO");
        // 33 comes from the saved draft; the lesson file would have given 11.
        Assert.Equal(33, program["Tess"].X);

        program.Flag();
        Assert.Equal(1, TessaryProxy.ClickStartCount);
        // Unlike the app's reload before, this one goes back to the lesson: Tess at 11 and the
        // count of starts at 0, with no second request to the server.
        program.Reopen(TessaryProxy.IDEReload);
        Assert.Equal((11, 0, 1), (program["Tess"].X, TessaryProxy.ClickStartCount, server.Requests.Count));

        host.Notify("app_want_leave", """{"isBack":true}""");
        host.Confirm();
        host.UntilHeard("quit");
        host.Notify("ide_unload");
        program.Until(() => program.Scenes.Find<IDE>() is null);
        // With the editor gone a pull must still end, and with null.
        Assert.Null(host.Await(TessaryProxy.GetSb3Json()));
        Assert.Single(host.Heard, what => what == "homework PUBLISHED");
    }

    [Fact]
    public void Notifications_and_pulls_at_any_moment_never_hand_over_half_a_project()
    {
        using var host = new TestHost();
        TestProgram program = host.Program;
        string lesson = host.Keep("walk.sb3", host.LessonFile());
        string[] names = ["save_draft", "save_light_draft", "save_homework", "capture_screen", "send_im_msg", "ide_mute", "SAVE_DRAFT"];
        var pulls = new List<Task<byte[]?>>();
        var texts = new List<Task<string?>>();
        // The rounds run 1, 4, 7 and so on to 22 frames. The even ones wait until the lesson is
        // open, the odd ones go on from wherever loading stands; rounds up to 10 end with a
        // reload, later ones with an unload. So both endings meet loading and open lessons.
        for (int frames = 1; frames < 25; frames += 3)
        {
            host.Enter(lesson);
            for (int frame = 0; frame < frames; frame++) Pester(frame);
            if (frames % 2 == 0) program.Until(() => program.IsOpen);
            foreach (string name in names) host.Notify(name, "PUBLISHED");
            Pester(0);
            host.Notify(frames < 12 ? "app_reload_ide" : "ide_unload");
            for (int frame = 0; frame < 4; frame++) Pester(frame);
        }
        program.Until(() => pulls.Concat<Task>(texts).All(pull => pull.IsCompleted));

        // Null is a fair answer while there is no project. Whatever is not null has to be a
        // complete file with Tess at 11.
        Assert.All(pulls.Select(pull => pull.Result).OfType<byte[]>(), file => Assert.Equal(11, PlaceIn(file)));
        Assert.All(texts.Select(pull => pull.Result).OfType<string>(), json => Assert.Equal(11, PlaceIn(JObject.Parse(json))));
        // Both outcomes must have occurred, or the checks above would have proved little.
        Assert.Contains(pulls, pull => pull.Result is null);
        Assert.Contains(pulls, pull => pull.Result is not null);
        Assert.Null(program.Cover);

        // Starts three pulls without waiting for them, so that they overlap with loading and
        // unloading, then sends the next name in turn. Notify steps the program, so each call also
        // lets a frame pass.
        void Pester(int frame)
        {
            pulls.AddRange(TessaryProxy.GetSb3Data(), TessaryProxy.GetSnapshotZipData());
            texts.Add(TessaryProxy.GetSb3Json());
            host.Notify(names[frame % names.Length], "PUBLISHED");
            if (host.Draft is { } draft) Assert.Equal(11, PlaceIn(draft));
        }
    }

    [Fact]
    public void A_host_that_fails_at_every_report_stops_no_child()
    {
        using var host = new TestHost { FailsAtReports = true };
        // These replace what TestHost registered, so its top bar is not filled here; "no
        // connection" comes from the Bridge by way of FailsAtReports.
        IDEProxy.IdeLoadingProgressCallback = (_, _) => throw new InvalidOperationException("no progress");
        IDEProxy.IdeEnteredListener = () => throw new InvalidOperationException("no bar");
        IDEProxy.TrackProxy = (_, _) => throw new InvalidOperationException("no tracker");
        IDEProxy.HandleNotification = _ => throw new InvalidOperationException("no listener");
        host.Open("", mode: "create");
        host.Program.Flag();
        // The lesson has opened and starts in spite of all the failures.
        Assert.Equal(1, TessaryProxy.ClickStartCount);

        IDEProxy.HandleNotification = null;
        IDEProxy.TrackProxy = null;
        host.FailsAtReports = false;
        string[] errors = host.Program.TakeErrors();
        // Each way of reporting has to leave an error with its own text, so none can fail
        // unnoticed.
        foreach (string failure in (string[])["no connection", "no progress", "no bar", "no tracker", "no listener"])
            Assert.Contains(errors, error => error.StartsWith($"The host failed to take a report: InvalidOperationException: {failure}"));
    }

    [Fact]
    public void A_host_chooses_each_lessons_language_and_the_child_may_switch_it()
    {
        using var host = new TestHost();
        host.Program.Scenes.Find<UserSettings>()!.Language = LocaleLanguage.zh; // chosen in the program without a host
        host.Open("", mode: "create");
        // The host's "en" wins over the setting that was stored before.
        Assert.Equal(LocaleLanguage.en, host.Program.Context.currentLanguage);

        host.Program.Bar.ClickLanguageBtn();
        // The child's choice must outlast more than one reload; opening a lesson anew, below, asks
        // the host again.
        for (int i = 0; i < 2; i++) host.Program.Reopen(TessaryProxy.IDEReload);
        Assert.Equal(LocaleLanguage.zh, host.Program.Context.currentLanguage);
        host.Open("", mode: "create");
        Assert.Equal(LocaleLanguage.en, host.Program.Context.currentLanguage);

        host.Language = "zh";
        TessaryProxy.SetIDEMode(TessaryProxy.IDEMode.Oversea, isTeacherMode: false); // for courses in English
        host.Open("", mode: "create");
        // In this mode the lesson is English even though the host answers "zh".
        Assert.Equal(LocaleLanguage.en, host.Program.Context.currentLanguage);
    }

    [Fact]
    public void A_file_that_is_dropped_on_a_hosts_lesson_opens_in_the_hosts_mode_after_a_question()
    {
        using var host = new TestHost();
        string file = host.Keep("walk.sb3", host.LessonFile());
        host.Program.Context.uiManager.Sb3Changed = false; // the host has it, and would keep the file in its place
        // The second drop comes while the first question is still open and must not add another
        // panel.
        for (int i = 0; i < 2; i++)
        {
            host.Program.Drop(new Uri(file).LocalPath);
            host.Program.Step(3);
        }
        Assert.Single(host.Program.Root.QueryAll<ConfirmPanel>());
        host.Program.Reopen(host.Confirm);
        Assert.Equal((11, TessaryMode.Normal), (host.Program["Tess"].X, IDEProxy.Mode));
        Assert.True(TessaryProxy.Sb3Changed); // the host has yet to get it
    }

    [Fact]
    public void After_a_damaged_file_another_is_chosen_without_the_same_question_again()
    {
        using var host = new TestHost();
        host.LessonFile(); // the host has got it
        host.Program.Context.uiManager.Sb3Changed = false;
        // A single byte is no zip, so opening fails after the first question has been confirmed.
        host.Program.Drop(new Uri(host.Keep("damaged.sb3", [1])).LocalPath);
        host.Confirm();
        host.Program.Until(() => host.Program.Message?.StartsWith("The project could not be opened.") == true);
        host.Program.Wait(1); // else it is a double click
        host.Confirm();
        host.Program.Step(3);
        // The second Confirm answered the error message. The old work was given up with the first
        // one, so no question about it may follow.
        Assert.Null(host.Program.Message);
    }

    [Theory]
    [InlineData(false, false, nameof(LoadingScene), true)] // nothing has been done there yet
    [InlineData(true, true, nameof(LoadingScene), false)] // a teacher's work belongs in files
    [InlineData(true, false, nameof(V3Ovured), false)]
    public void A_file_that_takes_no_works_place_opens_without_a_question(bool hasDraft, bool isTeacher, string scene, bool isUnsaved)
    {
        using var host = new TestHost();
        string file = host.Keep("walk.sb3", host.LessonFile());
        TessaryProxy.SetIDEMode(TessaryProxy.IDEMode.Normal, isTeacher);
        // One file serves as lesson, as draft and as the file that is dropped, so the cases differ
        // in draft, teacher mode and scene alone.
        host.Program.Reopen(() => host.Enter(file, hasDraft ? file : null, scene: scene));
        host.Program.Reopen(() => host.Program.Drop(new Uri(file).LocalPath));
        // True where the dropped file is work that the host has yet to receive, as in the first
        // case.
        Assert.Equal(isUnsaved, TessaryProxy.Sb3Changed);
    }

    [Fact]
    public void A_pull_gets_the_last_lessons_work_until_the_host_hears_of_the_next_one()
    {
        using var host = new TestHost();
        string next = host.Keep("walk.sb3", host.LessonFile());
        host.MoveTess(22);
        bool isEntered = false;
        // Takes the place of the host's own listener and marks the moment from which the new
        // lesson counts.
        IDEProxy.IdeEnteredListener = () => isEntered = true;
        List<Task<byte[]?>> pulls = [];
        for (host.Enter(next); !isEntered; host.Program.Step()) pulls.Add(TessaryProxy.GetSb3Data());

        host.Program.Until(() => pulls.TrueForAll(pull => pull.IsCompleted));
        // The next lesson has 11, so a pull that got it too early would add a second value. Nulls
        // are left out, but at least one pull must have brought 22.
        Assert.Equal([22], pulls.Select(pull => pull.Result).OfType<byte[]>().Select(PlaceIn).Distinct());
    }

    [Fact]
    public void A_host_leads_from_a_lesson_straight_to_free_work_and_back()
    {
        using var host = new TestHost();
        foreach (bool isLesson in (bool[])[true, false, true])
        {
            TessaryProxy.SetIDEMode(isLesson ? TessaryProxy.IDEMode.Challenge : TessaryProxy.IDEMode.FreeCreation, isTeacherMode: false);
            host.Open("", mode: "create");
            // A script without an end, so that each change of mode has to stop one that is
            // running. Nothing is asserted: opening and starting have to get through three times.
            ScriptText.Store(host.Program["Tess"], "flag forever { wait(9) }", host.Program.Targets.Stage!);
            host.Program.Flag(); // it still runs when the host goes on
        }
    }

    [Theory]
    [InlineData("breakthrough", "save_homework", "PUBLISHED", "homework PUBLISHED")]
    [InlineData("create", "save_homework", "PUBLISHED", "creation PUBLISHED")]
    [InlineData("create", "save_homework", "published", "creation DRAFT")]
    [InlineData("create", "save_light_draft", "", "light draft")]
    public void A_notification_takes_the_work_the_right_way(string mode, string name, string json, string heard)
    {
        using var host = new TestHost();
        host.Open(host.Keep("walk.sb3", host.LessonFile()), mode: mode);
        // The mode decides between homework and creation, and the text has to match in case:
        // "published" is handed in as DRAFT.
        host.Notify(name, json);
        host.UntilHeard(heard);
    }

    [Theory]
    [InlineData("app_reload_ide")]
    [InlineData("ide_unload")]
    [InlineData("redo")]
    [InlineData("app_want_leave")]
    public void Unsaved_work_is_not_ended_without_a_question(string name)
    {
        using var host = new TestHost();
        TestProgram program = host.Program;
        host.Open("", mode: "create");
        host.MoveTess(22);
        // With the draft refused the work stays unsaved, which is what makes each of the four
        // notifications ask first.
        host.RefusesDrafts = true;
        host.Notify("save_draft");
        program.Until(() => program.Message == "Save failed");

        host.Notify(name, "{}");
        program.Step(5);
        program.Click(program.Dialog!.CancelBtn!);
        // Cancelling keeps the lesson with its edit, and the host is not told to go on.
        Assert.Equal(22, program["Tess"].X);
        Assert.DoesNotContain("jump", host.Heard);
    }

    [Theory]
    [InlineData("{}", "jump")]
    [InlineData("""{"isBack":false}""", "jump")]
    [InlineData("back", null)]
    [InlineData("[]", null)]
    [InlineData("""{"isBack":{}}""", null)]
    public void A_wish_to_leave_has_to_be_readable(string json, string? heard)
    {
        using var host = new TestHost();
        TestProgram program = host.Program;
        host.Open("", mode: "create");
        host.Notify("app_want_leave", json);
        // A missing or false isBack is a wish to jump on. Text that is no JSON, an array, or an
        // isBack that is an object opens no dialog, and the lesson goes on.
        Assert.Equal(heard is null, program.Dialog is null);
        if (heard is null) return;
        host.Confirm();
        host.UntilHeard(heard);
    }

    [Fact]
    public void A_child_can_leave_a_lesson_whose_download_hangs()
    {
        using var host = new TestHost();
        // The answer is a task that nobody completes, so the download stays under way for the
        // whole test.
        using var server = new WebServer(_ => new TaskCompletionSource<WebServer.Answer>().Task);
        TessaryProxy.SetIDEMode(TessaryProxy.IDEMode.Challenge, isTeacherMode: false);
        host.Enter(server.Url + "walk.sb3");
        // Makes sure that the request is out before the child wants to leave.
        host.Program.Until(() => !server.Requests.IsEmpty);
        // Not readable, so it must neither ask nor stand in the way of the proper wish that
        // follows.
        host.Notify("app_want_leave", "back");
        host.Notify("app_want_leave", "{}");
        host.Confirm();
        host.UntilHeard("jump");

        // A second wish after the jump asks again. This question stays unanswered, and the change
        // of scene below has to take it away.
        host.Notify("app_want_leave", "{}");
        Assert.NotNull(host.Program.Dialog);
        host.Program.Scenes.Load(ProgramScenes.AppScene).Forget(); // the host decides otherwise
        host.Program.Until(() => host.Program.Scenes.ActiveScene == ProgramScenes.AppScene);
        Assert.Null(host.Program.Dialog);
    }

    [Fact]
    public void A_hosts_own_listener_hears_notifications_in_every_scene()
    {
        using var host = new TestHost();
        var heard = new List<string>();
        Action<string, string> listen = (name, _) => heard.Add(name);
        PlatformService.notification += listen;
        for (int scene = 0; scene < 2; scene++)
        {
            host.Open("", mode: "create");
            host.Notify("anything");
        }
        // The event is static and would keep this listener beyond the test.
        PlatformService.notification -= listen;
        // Once for each lesson: the second scene neither loses the listener nor calls it twice.
        Assert.Equal(["anything", "anything"], heard);
    }

    [Fact]
    public void A_refused_download_is_reported_with_its_status_and_tried_again()
    {
        using var host = new TestHost();
        TestProgram program = host.Program;
        using var server = new WebServer(WebServer.Answer.Text("gone", 404));
        var questions = new List<Action<int>>();
        // Stores the answer callback instead of calling it, so the reports can be checked while
        // the question is open.
        IDEProxy.ShowWindowAsyncProxy = (_, _, answer) => questions.Add(answer);
        host.Enter(server.Url + "walk.sb3");
        host.UntilHeard("IDE_PROJECT_DATA_GET_FAIL");
        // Cuts each name behind "s3_" or "course_": "tech_key_point_course_begin" gives "begin".
        // The failed fetch has to be told first.
        Assert.Equal(["fetch_project", "begin", "launch"], host.Tracked.Select(told => told.Name.Split(["s3_", "course_"], 0)[1]));
        Assert.Contains("\"errorCode\":31404,", host.Tracked[1].Body);

        // Answering 1 tries again. The server still says 404, so a second question follows the
        // second request.
        questions[0](1);
        program.Until(() => questions.Count == 2);
        Assert.Equal(2, server.Requests.Count);
    }

    [Fact]
    public void A_lesson_that_comes_at_the_second_try_plays_in_its_own_scene()
    {
        using var host = new TestHost();
        TessaryProxy.SetIDEMode(TessaryProxy.IDEMode.Challenge, isTeacherMode: false);
        string lesson = SampleLesson.PathOf("4"); // at sunset
        host.Open(new Uri(lesson).AbsoluteUri);
        Rgba sky = Sky();

        // The first request fails with 500 and the second brings the same lesson that was opened
        // from disk above.
        using var server = new WebServer(WebServer.Answer.Text("", 500), new WebServer.Answer(File.ReadAllBytes(lesson)));
        IDEProxy.ShowWindowAsyncProxy = (_, _, answer) => answer(1);
        host.Open(server.Url + "lesson.sb3");
        // The same colour at the same point means that the retried lesson shows the same scene;
        // two requests prove that there was a retry.
        Assert.Equal((sky, 2), (Sky(), server.Requests.Count));

        Rgba Sky()
        {
            host.Program.Step(3);
            using Texture picture = host.Program.ReadPicture();
            // Pixels lie row by row, so this is column 500 in row 780.
            return picture.ReadPixels()[780 * picture.Width + 500];
        }
    }

    [Fact]
    public void The_capture_shows_the_screen_although_nothing_has_changed()
    {
        using var host = new TestHost();
        TestProgram program = host.Program;
        host.Open("", mode: "create");
        // Many frames without a change, so the capture cannot rely on something having just been
        // drawn anew.
        program.Step(120);
        host.Notify("capture_screen");
        program.Until(() => !host.Captures.IsEmpty);

        Assert.True(ImageCodec.TryDecode(Assert.Single(host.Captures), out var captured, out _));
        Texture shown = program.ReadPicture();
        Assert.Equal((1280, 800), (captured.Width, captured.Height));
        // One row near the top and one near the bottom of 800, which tells a flipped picture where
        // the two differ. JPEG is lossy, so red may be off by 12.
        foreach (int y in (int[])[4, 795]) Assert.InRange(captured[600, y].R - shown[600, y].R, -12, 12);
    }

    [Fact]
    public void The_hosts_picker_gives_its_readable_pictures()
    {
        using var host = new TestHost();
        TestProgram program = host.Program;
        host.Open("", mode: "create");
        // Photos is still null, which stands for a cancelled picker and has to give null, not an
        // empty list.
        Assert.Null(host.Await(program.Context.platformService.GetImageFromDiskAsync(9, 9)));

        byte[] png = ImageCodec.EncodePng(new Texture(30, 20));
        // The first three bytes are no picture and must be dropped without losing the one after
        // them.
        host.Photos = [[1, 2, 3], png];
        var (texture, md5) = Assert.Single(host.Await(program.Context.platformService.GetImageFromDiskAsync(9, 9))!);
        Assert.Equal(Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(png)), md5);
        // The texture is named after the middle 16 of the 32 hex digits of its MD5, and keeps its
        // width of 30 although 9 was asked for.
        Assert.Equal((30, md5[8..24]), (texture.Width, texture.Name));
    }
}
