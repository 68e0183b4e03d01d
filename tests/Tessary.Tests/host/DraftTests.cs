/*
 * Tests how a child's work gets from the editor to its host, as drafts or handed in, and which
 * work is opened afterwards. Each version is marked by where Tess stands: a test moves her, lets
 * the host send a notification, and later reads her place out of what arrived with PlaceIn. Many
 * tests set host.Network to an unfinished task, which holds uploads back while more requests, a
 * new lesson or a reload come in; SetResult then lets them through. TessaryProxy.Sb3Changed tells
 * whether the open work still has changes that the host has not taken.
 */
using Engine;
using Scripts.Application;
using Tessary.Host;
using Tessary.IDEGUI;
using Tessary.Platforms;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.Ide;
using Tessary.VM;
using Toolkit;
using static Tessary.Tests.Hosts.TestHost;

namespace Tessary.Tests.Hosts;

/// <summary>
/// The tests change static state such as TessaryProxy, IDEProxy and DataManager.Instance. Tests of
/// one xunit collection don't run at the same time, which keeps them from disturbing one another.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class DraftTests
{
    [Fact]
    public void Drafts_arrive_one_after_another_and_of_those_that_wait_only_the_newest()
    {
        using var host = new TestHost();
        TestProgram program = host.Program;
        host.Open(host.Keep("walk.sb3", host.LessonFile()));
        // Until this source is completed, uploads start but don't arrive. The same device serves
        // most tests below.
        var network = new TaskCompletionSource();
        host.Network = network.Task;
        for (int x = 1; x <= 3; x++)
        {
            host.MoveTess(x);
            host.Notify("save_draft");
        }
        program.Click(program.Bar.SaveBtn);
        // Sixty frames give a draft that wrongly slips past the held network time to show up.
        program.Step(60);
        Assert.Empty(host.Drafts);

        network.SetResult();
        program.Until(() => host.Drafts.Count == 3);
        // Four requests lead to three arrivals. 1 was already on its way, 2 gave way to 3 while it
        // waited, and the save button sends the work as it stands, which is 3 again.
        Assert.Equal([1, 3, 3], host.Drafts.Select(draft => PlaceIn(draft)));
    }

    [Fact]
    public void A_draft_of_the_scene_before_still_arrives_first()
    {
        using var host = new TestHost();
        var network = new TaskCompletionSource();
        host.Network = network.Task;
        host.Open("", mode: "create");
        host.Notify("save_draft");
        // Makes sure that the first scene's draft is on its way before the next scene opens.
        // Uploads counts it when it starts, while Drafts counts what has arrived.
        host.Program.Until(() => host.Uploads == 1);

        host.Open("", mode: "create");
        host.Notify("save_light_draft");
        host.Program.Step(10);
        // The light draft of the new scene has to queue behind the full one of the old scene,
        // although they belong to different works.
        Assert.DoesNotContain("light draft", host.Heard);
        network.SetResult();
        host.UntilHeard("light draft");
        // Light drafts are not counted here, so the one entry is the first scene's draft, and it
        // was there by the time the light one was heard.
        Assert.Single(host.Drafts);
    }

    [Theory]
    [InlineData("create")]
    [InlineData("breakthrough")]
    public void Work_that_is_handed_in_between_two_drafts_is_older_than_the_second(string mode)
    {
        using var host = new TestHost();
        TestProgram program = host.Program;
        host.Open(mode == "create" ? "" : host.Keep("walk.sb3", host.LessonFile()), mode: mode);
        var network = new TaskCompletionSource();
        host.Network = network.Task;
        for (int x = 1; x <= 3; x++)
        {
            // Places 1 and 3 go out as drafts and 2 is handed in between them.
            host.MoveTess(x);
            host.Notify(x == 2 ? "save_homework" : "save_draft", "PUBLISHED");
        }
        // Nobody asks for this last move, so it must stay unsaved.
        host.MoveTess(4);

        network.SetResult();
        // Saving is null again once nothing is on its way or waiting.
        program.Until(() => program.Context.uiManager.Saving is null);
        // Unlike a waiting draft, work that is handed in is not replaced by the draft that follows
        // it: 2 arrives, and before 3.
        Assert.Equal([1, 2, 3], host.Drafts.Select(draft => PlaceIn(draft)));
        // The newest work that arrived has Tess at 3, but she stands at 4.
        Assert.True(TessaryProxy.Sb3Changed);
    }

    [Theory]
    [InlineData("create", false)]
    [InlineData("create", true)]
    [InlineData("breakthrough", true)]
    public void Work_that_is_handed_in_arrives_also_when_the_host_leaves_at_once(string mode, bool isDraftBefore)
    {
        using var host = new TestHost();
        host.Open(mode == "create" ? "" : host.Keep("walk.sb3", host.LessonFile()), mode: mode);
        var network = new TaskCompletionSource();
        host.Network = network.Task;
        // With a draft before it, the handed-in work must wait its turn; without one, it is the
        // first to use the network. Both ways have to survive the change of lesson.
        if (isDraftBefore) host.Notify("save_draft");
        host.MoveTess(22);
        host.Notify("save_homework", "PUBLISHED");
        // Follows the request directly, while the network still holds everything back.
        host.Open("", mode: "create");
        network.SetResult();
        host.Program.Until(() => host.Drafts.Count == (isDraftBefore ? 2 : 1));
        Assert.Equal(22, PlaceIn(host.Draft));
    }

    [Theory]
    [InlineData("create")]
    [InlineData("breakthrough")]
    public void A_slow_upload_of_one_lesson_covers_nothing_in_the_next_and_arrives_before_its_work(string mode)
    {
        using var host = new TestHost();
        TestProgram program = host.Program;
        string lesson = host.Keep("walk.sb3", host.LessonFile());
        host.Open(lesson, mode: mode);
        var network = new TaskCompletionSource();
        host.Network = network.Task;
        // Tess has not been moved, so this work has her at 11, where the lesson puts her.
        host.Notify("save_homework", "PUBLISHED");
        host.Open(lesson);
        host.MoveTess(22);
        program.Click(program.Bar.SaveBtn);
        // A loading cover would lock the child out of the new lesson because of an upload that
        // belongs to the old one.
        Assert.Null(program.Root.Q<MiniLoading>());
        program.Step(60);
        Assert.Empty(host.Drafts);
        // Closing must be put off while work is still on its way, and the child is told why.
        program.Close();
        program.Step(3);
        Assert.Equal(("Your work is still being saved ...", false), (program.Message, program.Loop.IsEnding));

        network.SetResult();
        program.Until(() => host.Drafts.Count == 2);
        // The old lesson's 11 comes before the new lesson's 22, though the button was clicked long
        // before the network came back.
        Assert.Equal([11, 22], host.Drafts.Select(draft => PlaceIn(draft)));
    }

    /// <summary>The child moves Tess and saves, hands in, or starts a run, where the host asks for a draft.</summary>
    [Theory]
    [InlineData("create", "draft draft DRAFT draft")]
    [InlineData("breakthrough", "draft DRAFT draft none")]
    [InlineData("breakthrough", "draft DRAFT PUBLISHED none")]
    public void Work_that_waits_gives_way_to_newer_work_that_is_sent_before_it(string mode, string requests)
    {
        using var host = new TestHost();
        host.Open(mode == "create" ? "" : host.Keep("walk.sb3", host.LessonFile()), mode: mode);
        var network = new TaskCompletionSource();
        host.Network = network.Task;
        int x = 0;
        foreach (string request in requests.Split(' '))
        {
            // Tess is moved once for each word, so she ends at 4 in all rows. The word "none"
            // moves her without a request.
            host.MoveTess(++x);
            if (request != "none") host.Notify(request == "draft" ? "save_draft" : "save_homework", request);
        }

        network.SetResult();
        host.Program.Until(() => host.Program.Context.uiManager.Saving is null);
        // The first draft left with 1. In the rows for "breakthrough" nobody asks at 4, and still
        // 4 arrives, so what is sent there is read after the last move. The request left over then
        // sends 4 as well and not its own older work, as that would put an older version on top of
        // a newer one.
        Assert.Equal([1, 4, 4], host.Drafts.Select(draft => PlaceIn(draft)));
        // The last version that arrived is the one on the screen, so nothing is unsaved.
        Assert.False(TessaryProxy.Sb3Changed);
    }

    [Fact]
    public void Work_that_waits_is_sent_when_newer_work_is_too_large()
    {
        using var host = new TestHost();
        host.Open("", mode: "create");
        var network = new TaskCompletionSource();
        host.Network = network.Task;
        for (int x = 1; x <= 2; x++)
        {
            // Draft 1 is on its way and draft 2 waits behind it.
            host.MoveTess(x);
            host.Notify("save_draft");
        }
        // The sign takes three bytes in UTF-8, so the text has 16,777,216 signs and about 50
        // million bytes. Three variables bring the project to about 150 million.
        string text = new('字', 1 << 24);
        for (int i = 0; i < 3; i++) host.Program["Tess"].CreateVariable("v" + i, Variable.SCALAR_TYPE, null)!.value = text;
        host.MoveTess(3);
        // Null says that no project could be made of the work.
        Assert.Null(host.Await(TessaryProxy.GetSb3Data()));

        network.SetResult();
        host.Program.Until(() => host.Program.Context.uiManager.Saving is null);
        // Draft 2 would have given way to 3, but as there is no 3 to send, dropping it would lose
        // the child's last work that can be saved.
        Assert.Equal([1, 2], host.Drafts.Select(draft => PlaceIn(draft)));
        // The failure is reported once and taken out of the program's list here.
        Assert.Single(host.Program.TakeErrors());
    }

    [Fact]
    public void A_pulled_work_arrives_before_a_newer_draft()
    {
        using var host = new TestHost();
        host.Open(host.Keep("walk.sb3", host.LessonFile()));
        host.MoveTess(1);
        // Starts the save without awaiting it, so that the next move and the draft come while it
        // is under way.
        _ = host.Program.Bar.E_ClickSaveBtn();
        host.MoveTess(2);
        host.Notify("save_draft");
        // Also waits for the count, as an idle moment alone would not show that both have arrived.
        host.Program.Until(() => host.Program.Context.uiManager.Saving is null && host.Drafts.Count == 2);
        Assert.Equal([1, 2], host.Drafts.Select(draft => PlaceIn(draft)));
    }

    [Fact]
    public void A_stroke_that_a_question_has_ended_is_not_in_the_draft_that_is_on_its_way()
    {
        using var host = new TestHost();
        TestProgram program = host.Program;
        host.Open("", mode: "create");
        var costume = new CostumeEdit(program["Tess"], 0);
        // Opens the paint editor on Tess's first costume, so that the pointer can draw a stroke.
        program.Context.uiManager.PaintEditorPanel!.ShowPanel(costume.Costume, costume.Update, costume.Rename);
        program.Step(3);
        var network = new TaskCompletionSource();
        host.Network = network.Task;
        host.Notify("save_draft");
        // The upload has begun, so the draft's content is settled before the stroke starts.
        program.Until(() => host.Uploads == 1);
        program.Input.MoveTo(480, 360);
        program.Input.Press();
        program.Step();
        program.Input.MoveTo(520, 380);
        // The button is still held down: the stroke is unfinished when the question comes.
        program.Step(2);
        host.Notify("app_reload_ide");
        // Cancelling keeps the editor and its work open, now with the stroke that the question has
        // ended.
        program.Dialog!.ClickCancel();

        network.SetResult();
        program.Until(() => program.Context.uiManager.Saving is null);
        // The draft that arrived is older than the stroke. Clearing the flag on its arrival would
        // let the stroke be lost without a question.
        Assert.True(TessaryProxy.Sb3Changed);
    }

    [Theory]
    [InlineData("create", "breakthrough", "creation PUBLISHED")]
    [InlineData("breakthrough", "create", "homework PUBLISHED")]
    public void Work_is_handed_in_as_what_it_is_when_the_host_has_chosen_the_next_lesson(string mode, string nextMode, string expected)
    {
        using var host = new TestHost();
        string lesson = host.Keep("walk.sb3", host.LessonFile());
        host.Open(lesson, mode: mode);
        // Sent from another thread, the notification waits for a frame of the program. Join makes
        // sure that it is waiting before the host goes on, so the order is the same in each run.
        var thread = new Thread(() => PlatformService.DispatchNotification("save_homework", "PUBLISHED"));
        thread.Start();
        thread.Join();
        host.Open(lesson, mode: nextMode); // before a frame has brought the notification
        // What is heard must follow the mode in which the request was made: "creation" for
        // "create" and "homework" for "breakthrough", even though the other mode is set by the
        // time it is handled.
        host.UntilHeard(expected);
    }

    [Fact]
    public void A_host_may_answer_the_save_button_by_asking_for_a_draft()
    {
        using var host = new TestHost();
        host.Open("", mode: "create");
        host.MoveTess(22);
        // Replaces the host's part of the save button. This host asks for a draft itself and
        // answers the button once that draft has come, so if the button's save held up the draft,
        // both would wait for each other forever.
        IDEProxy.SaveDraftProxy = async answer =>
        {
            PlatformService.DispatchNotification("save_draft", "");
            while (host.Drafts.Count == 0) await Wait.NextFrame();
            answer(0);
        };
        host.Program.Click(host.Program.Bar.SaveBtn);
        host.Program.Until(() => !TessaryProxy.Sb3Changed);
        // No message means that neither of the two saves was reported as failed.
        Assert.Equal((22, null), (PlaceIn(host.Draft), host.Program.Message));
    }

    [Fact]
    public void A_draft_that_the_host_never_confirms_is_reported_and_holds_up_no_other()
    {
        // Nobody keeps this source, so its task can't complete: the host takes uploads and stays
        // silent.
        using var host = new TestHost { Network = new TaskCompletionSource().Task };
        TestProgram program = host.Program;
        host.Open("", mode: "create");
        host.MoveTess(22);
        host.Notify("save_draft");
        program.Close();
        program.Step(3);
        Assert.Equal("Your work is still being saved ...", program.Message);

        // Outlasts the time that the editor gives an upload. Shortening it may end the wait before
        // the failure is reported.
        program.Wait(61);
        Assert.Equal("Save failed", program.Message);
        Assert.Equal(Display.None, program.Root.Q<Toast>()!.Q("Icon")!.resolvedStyle.display); // the tick
        Assert.True(TessaryProxy.Sb3Changed);
        // The silent upload is still open at this point, so the next draft shows that giving up
        // has freed the queue.
        host.Network = Task.CompletedTask;
        host.Notify("save_draft");
        program.Until(() => !TessaryProxy.Sb3Changed);
    }

    [Fact]
    public void Free_work_waits_for_its_draft_and_never_opens_the_default_project_in_its_place()
    {
        using var host = new TestHost();
        byte[] work = host.LessonFile();
        // Keeps the answers instead of giving them, so that the file can be replaced while the
        // question is open.
        var questions = new List<Action<int>>();
        IDEProxy.ShowWindowAsyncProxy = (_, _, answer) => questions.Add(answer);

        // The empty file is no project, so opening it must lead to a question.
        host.Enter("", draft: host.Keep("draft.sb3", []), mode: "create");
        host.Program.Until(() => questions.Count == 1);
        host.Keep("draft.sb3", work);
        // The answer 1 tries again, and the address now holds a whole project.
        questions[0](1);
        host.Program.Until(() => host.Program.IsOpen);
        // The lesson file has Tess at 11 and the default project has her at 0, so this tells which
        // one was opened.
        Assert.Equal(11, host.Program["Tess"].X);

        // The host keeps a newer draft at the same address.
        host.MoveTess(22);
        host.Keep("draft.sb3", host.Await(TessaryProxy.GetSb3Data())!);
        // Marks the work as saved, as otherwise the reload would ask the child first.
        host.Program.Context.uiManager.Sb3Changed = false;
        host.Program.Reopen(() => host.Notify("app_reload_ide"));
        Assert.Equal(22, host.Program["Tess"].X);
    }

    [Theory]
    [InlineData("breakthrough", "save_draft")]
    [InlineData("breakthrough", "save_homework")]
    [InlineData("create", "save_homework")]
    public void Without_an_address_the_draft_is_what_the_host_took_last(string mode, string request)
    {
        using var host = new TestHost();
        // The host gives no address for a draft, so the editor has to remember what it sent.
        host.Open(host.Keep("walk.sb3", host.LessonFile()), mode: mode);
        host.MoveTess(22);
        host.Notify(request);
        host.Program.Until(() => !TessaryProxy.Sb3Changed);
        // Made after the save and never sent, so this move makes the reload ask and is lost when
        // Confirm agrees.
        host.MoveTess(33);
        host.Program.Reopen(() =>
        {
            host.Notify("app_reload_ide");
            host.Confirm();
        });
        Assert.Equal((22, false), (host.Program["Tess"].X, TessaryProxy.Sb3Changed));
        // In contrast to the host's notification, IDEReload begins again with the lesson and
        // passes over the remembered draft.
        host.Program.Reopen(TessaryProxy.IDEReload);
        Assert.Equal(11, host.Program["Tess"].X);
    }

    [Fact]
    public void Work_that_the_host_has_refused_is_still_unsaved_when_the_editor_opens_it_again()
    {
        using var host = new TestHost { RefusesDrafts = true };
        host.Open("", mode: "create");
        host.MoveTess(22);
        host.Notify("save_draft");
        host.Program.Until(() => host.Program.Message == "Save failed");
        host.Program.Reopen(() =>
        {
            host.Notify("app_reload_ide");
            host.Confirm();
        });
        // The work itself comes back, but still marked as changed: the reload must not turn a
        // refused draft into a saved one.
        Assert.Equal((22, true), (host.Program["Tess"].X, TessaryProxy.Sb3Changed));

        host.RefusesDrafts = false;
        host.Notify("save_draft");
        host.Program.Until(() => !TessaryProxy.Sb3Changed);
        // Now that the host has taken the draft, loading again must not mark it as changed.
        host.Program.Reopen(() => _ = host.Program.Scenes.Load(nameof(LoadingScene)));
        Assert.False(TessaryProxy.Sb3Changed);
    }

    [Theory]
    [InlineData("create")]
    [InlineData("breakthrough")]
    public void Work_that_arrives_while_the_editor_opens_it_again_is_saved(string mode)
    {
        using var host = new TestHost();
        host.Open(mode == "create" ? "" : host.Keep("walk.sb3", host.LessonFile()), mode: mode);
        var network = new TaskCompletionSource();
        host.Network = network.Task;
        host.MoveTess(22);
        host.Notify("save_homework", "DRAFT");
        // Gives the upload time to get under way before the reload.
        host.Program.Wait(0.4);
        host.Program.Reopen(() =>
        {
            host.Notify("app_reload_ide");
            host.Confirm();
        });
        // The host's confirmation reaches an editor that was opened after the upload began, and it
        // must still clear the flag there, as the reopened work is the one that was sent.
        network.SetResult();
        host.Program.Wait(1);
        Assert.Equal((22, false), (host.Program["Tess"].X, TessaryProxy.Sb3Changed));
    }

    [Theory]
    [InlineData("next.sb3", 11)]
    [InlineData("walk.sb3?Signature=2", 22)]
    public void Work_stays_with_its_lesson_when_the_host_writes_an_address_into_the_same_record(string address, int opened)
    {
        using var host = new TestHost();
        string lesson = host.Keep("walk.sb3", host.LessonFile());
        host.Open(lesson);
        host.MoveTess(22);
        host.Notify("save_draft");
        host.Program.Until(() => !TessaryProxy.Sb3Changed);
        // Has the same content as the first lesson, so the result depends on the address alone.
        host.Keep("next.sb3", File.ReadAllBytes(new Uri(lesson).LocalPath));
        // Changes the record in place, so the editor can't tell a new lesson by a new object. A
        // different file is another lesson and opens at 11; a different query after the same path
        // is the same lesson and keeps its draft at 22.
        DataManager.Instance.Chapter.chapterUrl = lesson.Replace("walk.sb3", address);
        host.Program.Reopen(() => host.Notify("app_reload_ide"));
        Assert.Equal(opened, host.Program["Tess"].X);
    }

    [Fact]
    public void A_host_may_choose_the_lesson_while_the_editor_waits_for_it()
    {
        using var host = new TestHost();
        string lesson = host.Keep("walk.sb3", host.LessonFile());
        // Holds the new editor in its waiting state until the lesson is chosen.
        host.IsReady = false;
        IDE before = host.Program.Scenes.Find<IDE>()!;
        _ = host.Program.Scenes.Load(nameof(LoadingScene));
        // The old editor may still be found for some frames, so the new one is told apart by its
        // object. Its context shows that it has begun to set itself up.
        host.Program.Until(() => host.Program.Scenes.Find<IDE>() is { context: not null } scene && scene != before);
        host.Choose(lesson);
        host.IsReady = true;
        host.Program.Until(() => host.Program.IsOpen);
        host.Notify("save_homework", "PUBLISHED");
        host.UntilHeard("homework PUBLISHED"); // free work was open before
    }

    [Fact]
    public void A_name_that_is_being_typed_when_the_host_goes_on_is_not_the_next_works()
    {
        using var host = new TestHost();
        TestProgram program = host.Program;
        host.Open("", mode: "create");
        program.Bar.Mode0();
        program.Step(3);
        program.Click(program.Bar.InputArea);
        program.Step(3); // fields take the focus a moment later
        program.Input.Type("Race");
        // The name is typed but not confirmed, so the field still holds it when the host moves on.
        program.Step();
        host.Open("", mode: "create");
        // When the field closes, its text must not be written into the record, which already
        // belongs to the next work.
        Assert.Equal("Walk", DataManager.Instance.Chapter.title);
    }

    [Fact]
    public void A_draft_that_still_waits_when_the_host_goes_on_stays_with_its_lesson()
    {
        using var host = new TestHost();
        TestProgram program = host.Program;
        host.Open("", mode: "create");
        host.MoveTess(22);
        var costume = new CostumeEdit(program["Tess"], 0);
        program.Context.uiManager.PaintEditorPanel!.ShowPanel(costume.Costume, costume.Update, costume.Rename);
        program.Step(3);
        program.Input.MoveTo(480, 360);
        program.Input.Press(); // the draft waits until the stroke has ended
        program.Step();
        host.Notify("save_draft");
        program.Step(30);
        // Nothing holds the network back here, so it is the held stroke that keeps the draft from
        // leaving.
        Assert.Empty(host.Drafts);

        // Replaces the work while the draft is still waiting to be made.
        host.Open("", mode: "create");
        Assert.Equal(0, program["Tess"].X);
        program.Until(() => host.Drafts.Count == 1);
        // The draft has to be made from the work it was asked for, not from the new one, where
        // Tess stands at 0.
        Assert.Equal(22, PlaceIn(host.Draft));
        program.Reopen(() => host.Notify("app_reload_ide"));
        // The late draft must not be remembered as the new work's either.
        Assert.Equal(0, program["Tess"].X);
    }

    /// <summary>The lesson has Tess at 11, the draft at 22, the default project at 0.</summary>
    [Theory]
    [InlineData("breakthrough", "500 work", "yes", 22)]
    [InlineData("breakthrough", "login login work", "yes yes", 22)]
    [InlineData("breakthrough", "login error", "yes no", null)] // the work may be whole
    [InlineData("breakthrough", "login null", "yes no", null)]
    [InlineData("breakthrough", "half half", "yes no yes", 11)]
    [InlineData("breakthrough", "500 500", "yes no", null)]
    [InlineData("breakthrough", "404", "", 11)]
    [InlineData("breakthrough", "410", "", 11)]
    [InlineData("breakthrough", "no file", "", 11)]
    [InlineData("breakthrough", "no folder", "no", null)] // its drive may come back
    [InlineData("create", "half", "no yes", 0)]
    [InlineData("create", "half", "no no", null)]
    [InlineData("create", "404", "", 0)]
    public void The_beginning_takes_the_place_of_a_draft_only_when_there_is_none_or_the_child_wants_it(
        string mode, string draft, string answers, int? opened)
    {
        // A row gives the server's answers in order, then the child's, then Tess's place, or null
        // if the editor leaves. For "half half" with "yes no yes", the child tries again, gets the
        // damaged file once more, refuses a third try and agrees to start afresh, which opens the
        // lesson at 11.
        using var host = new TestHost();
        TestProgram program = host.Program;
        byte[] lesson = host.LessonFile();
        host.MoveTess(22);
        byte[] work = host.Await(TessaryProxy.GetSb3Data())!;
        // Moves her to a place that no row expects, or the wait below could take the old scene for
        // the opened one.
        host.MoveTess(-5);
        // Numbers become the status of an empty answer. The words of the "no ..." rows land here
        // as well, but their address doesn't lead to the server.
        using var server = new WebServer([.. draft.Split(' ').Select(answer => answer switch
        {
            "work" => new WebServer.Answer(work),
            "half" => new WebServer.Answer(work[..(work.Length / 2)]),
            "login" => WebServer.Answer.Text("\n<html>Please log in</html>"),
            "error" => WebServer.Answer.Text("""{"code":401}"""),
            "null" => WebServer.Answer.Text("null"),
            _ => WebServer.Answer.Text("", int.TryParse(answer, out int status) ? status : 500),
        })]);
        string file = host.Keep("walk.sb3", lesson);
        // A question too many throws on the empty queue; one too few leaves an answer over and
        // fails below.
        var replies = new Queue<string>(answers.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        IDEProxy.ShowWindowAsyncProxy = (_, _, answer) => answer(replies.Dequeue() == "yes" ? 1 : 0);
        var skin = mode == "create" ? TessaryProxy.IDEMode.FreeCreation : TessaryProxy.IDEMode.Challenge;
        TessaryProxy.SetIDEMode(skin, isTeacherMode: false);
        host.Enter(mode == "create" ? "" : file, mode: mode);
        // Set after Enter, in place of the address that Enter gave. The address for "no folder"
        // goes through a file as if it were a folder, while that for "no file" names a missing
        // file in a folder that exists.
        DataManager.Instance.Chapter.lastSavedUrl = draft switch
        {
            "no file" => file + ".draft",
            "no folder" => file + "/draft",
            _ => server.Url + "draft",
        };

        if (opened is null) host.UntilHeard("IDE_QUIT_FROM_ERR");
        else program.Until(() => program.Scenes.Find<IDE>() is { HasProject: true } && program["Tess"].X == opened);
        Assert.Empty(replies);
        // One request for each answer: the editor doesn't try again without asking.
        Assert.Equal(draft.StartsWith("no ") ? 0 : draft.Split(' ').Length, server.Requests.Count);
        // The host hears of a resumed work exactly when the draft was opened, and of the task
        // exactly when the beginning was.
        Assert.Equal(opened == 22, host.Heard.Contains("EVT_IDE_REDO"));
        Assert.Equal(opened is 0 or 11, host.Heard.Contains("IDE_SHOW_TASK"));
    }

    [Fact]
    public void A_player_whose_work_is_damaged_offers_only_to_try_again()
    {
        using var host = new TestHost();
        int questions = 0;
        // The first question gets 0, which declines. A second one would get 1 and be counted.
        IDEProxy.ShowWindowAsyncProxy = (_, _, answer) => answer(questions++);
        string work = host.Keep("work.sb3", [1, 2, 3]);
        // The three bytes are no project. Work and draft have the same address, so there is
        // nothing else to fall back on.
        host.Enter(work, draft: work, scene: nameof(V3Ovured));
        host.UntilHeard("IDE_QUIT_FROM_ERR");
        Assert.Equal(1, questions);
    }

    [Theory]
    [InlineData("http://a.org/x.sb3", "https://a.org/x.sb3")]
    [InlineData("file:///drafts/x.sb3", "file:///drafts/x.sb3")]
    [InlineData(null, "")]
    public void A_draft_is_local_or_fetched_securely(string? told, string used)
    {
        using var host = new TestHost();
        host.Enter("", told);
        // Plain http is raised to https, a local file stays as it is, and a missing address
        // becomes empty text instead of null.
        Assert.Equal(used, DataManager.Instance.Chapter.lastSavedUrl);
    }

    [Theory]
    [InlineData("create", "PUBLISHED")]
    [InlineData("create", "DRAFT")]
    [InlineData("breakthrough", "PUBLISHED")]
    [InlineData("breakthrough", "DRAFT")]
    public void Somebodys_work_in_the_player_is_never_handed_over(string mode, string submitType)
    {
        using var host = new TestHost();
        string work = host.Keep("work.sb3", host.LessonFile());
        // Opens the work in the player's scene instead of the editor's.
        host.Program.Reopen(() => host.Enter(work, mode: mode, scene: nameof(V3Ovured)));
        host.Notify("save_homework", submitType);
        Assert.NotNull(host.Await(TessaryProxy.GetSb3Data())); // by then, another save would be ready, too
        // Gives a wrong upload time to arrive before the list is found empty.
        host.Program.Wait(2);
        Assert.Empty(host.Drafts);
    }

    [Theory]
    [InlineData("""{"errcode":0,"data":{"url":"//a.org/x.sb3"}}""", "https://a.org/x.sb3")]
    [InlineData("""{"errcode":0,"data":{"url":"file:///etc/x"}}""", "https:file:///etc/x")] // a server can't name local files
    [InlineData("""{"errcode":3,"data":{"url":"//a.org/x.sb3"}}""", "")]
    [InlineData("""{"errcode":0,"data":7}""", "")]
    public void The_service_names_the_last_work(string answer, string used)
    {
        // The service leaves out the scheme, so "https:" is put before whatever it names. An error
        // code other than 0, or data that is no object, gives an empty address.
        using var host = new TestHost();
        TestProgram program = host.Program;
        using var server = new WebServer(WebServer.Answer.Text(answer));
        TessaryProxy.InitializeIDEData(5, 0, 4, 0, 3, 0, "", false, "", "", "", "", 12, 0, "", false, "", null);
        TessaryProxy.SetHost(server.Url.TrimEnd('/'), "");
        Task lookup = DataManager.Instance.GetLastSavedProject();
        // Reset while the lookup is still running, so the lookup must have read the host's address
        // before its first wait.
        TessaryProxy.SetHost("", "");
        program.Until(() => lookup.IsCompleted);
        // The task has to succeed for the unusable answers, too: they count as no last work and
        // don't throw.
        Assert.Equal((true, used), (lookup.IsCompletedSuccessfully, DataManager.Instance.Chapter.lastSavedUrl));
    }
}
