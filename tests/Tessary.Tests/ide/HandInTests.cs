/*
 * Starts the program the way a host does and checks what passes between the two: drafts, homework,
 * creations, the publishing wizard, the bar at the top right, guides and the countdown. The test
 * desktop's Receive delegate plays the host's answer, and the static delegates of IDEProxy and the
 * current HostScreen and HostTopBar are the other ends that a host would hold. Hosted builds the
 * program, so its delegates must be set after that call. Saving goes on over several frames, which
 * is why the tests wait with Until before they compare.
 */
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Host;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Platforms;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.VM;
using Toolkit;

namespace Tessary.Tests.Ide;

/// <summary>What only a host brings onto the screen.</summary>
[Collection(EditorCollection.Name)]
public sealed class HandInTests
{
    /// <summary>
    /// The answers: "late" is a yes after some waiting, "no" a refusal, "never" a task that nobody
    /// completes, and "throws" an exception instead of a task. A null word means that no message
    /// comes up, as after a draft that went well. The last value tells whether the work still
    /// counts as changed; it does after homework, even when that was accepted.
    /// </summary>
    [Theory]
    [InlineData("draft", "late", null, false)]
    [InlineData("draft", "no", "Save failed", true)]
    [InlineData("draft", "never", "Save failed", true)]
    [InlineData("draft", "throws", "Save failed", true)]
    [InlineData("homework", "late", "Submitted", true)]
    [InlineData("homework", "no", "Submit failed", true)]
    [InlineData("homework", "never", "Submit failed", true)]
    [InlineData("homework", "throws", "Submit failed", true)]
    [InlineData("creation", "late", "Successfully saved", false)]
    [InlineData("creation", "no", "Save failed", true)]
    [InlineData("creation", "never", "Save failed", true)]
    [InlineData("creation", "throws", "Save failed", true)]
    public void Work_for_the_host_ends_with_the_right_word_and_no_cover(string kind, string answer, string? word, bool staysChanged)
    {
        using var program = Hosted();
        var verdict = new TaskCompletionSource<bool>();
        (bool isAsked, bool goesOn) = (false, false);
        Task<bool> Receive(string what)
        {
            isAsked = true;
            // With "throws" the exception leaves at once, before there is a task. The other
            // answers share one open task, so the test decides when the host replies.
            return answer == "throws" ? throw new IOException("No network.") : verdict.Task;
        }
        program.Desktop.Receive = Receive;
        // This proxy answers through a callback with a number: 0 counts as saved, and 3 stands
        // here for a failure. If Receive throws, ContinueWith is not reached and the exception
        // comes out of the proxy itself.
        IDEProxy.SaveDraftProxy = tell => Receive("draft").ContinueWith(done => tell(done.Result ? 0 : 3), TaskScheduler.Default);
        IDEProxy.NextChapterListener = _ => goesOn = true;
        // Makes the work changed, so that the flag compared at the end can tell a success from a
        // failure.
        program["Tess"].setXY(33, 0, force: true);

        Task work = kind switch
        {
            "draft" => program.Bar.E_ClickSaveBtn(),
            "homework" => program.Bar.E_SubmitWork(),
            _ => program.Bar.SaveTheEditor(true),
        };
        program.Until(() => isAsked);
        // For "never" the wait is long, and nothing completes the task later, so the program has
        // to give up by itself. For "late" it is short enough that a yes afterwards must still
        // count.
        program.Wait(answer == "never" ? 100 : 20);
        if (answer is "late" or "no")
        {
            Assert.NotNull(program.Context.uiManager.Saving); // closing the window waits for the host, too
            verdict.SetResult(answer == "late");
        }
        var captions = new List<string>();
        // Collects the button's caption at each look until the work has ended, as the captions in
        // between are gone by then.
        program.Until(() =>
        {
            captions.Add(program.Bar.SaveBtn.Label.text);
            return work.IsCompletedSuccessfully;
        });

        Assert.Equal((word, staysChanged), (program.Message, program.Context.uiManager.Sb3Changed));
        Assert.Null(program.Root.Q<MiniLoading>());
        // Only homework that was accepted lets the host go on to the next chapter.
        Assert.Equal(word == "Submitted", goesOn);
        // Distinct keeps the first sight of each caption, so the outcome has to come right before
        // "Save", and "Save" must not have been seen earlier. A draft that went well has its word
        // here, on the button, and not in a message.
        if (kind == "draft") Assert.Equal([word ?? "Successfully saved", "Save"], captions.Distinct().TakeLast(2));
    }

    [Fact]
    public void Creation_is_saved_with_its_name_and_a_picture_also_when_only_the_name_is_new()
    {
        using var program = Hosted();
        var received = new List<string>();
        program.Desktop.Receive = what =>
        {
            received.Add(what);
            return Task.FromResult(true);
        };
        // The source of the name for a work without one: "Mia" becomes "Mia's work" below.
        DataManager.Instance.dataUser.nickName = "Mia";
        program.Bar.Mode0();
        program.Step(3);
        Type(program, program.Bar.InputArea, "Race");
        Assert.Equal("Race", DataManager.Instance.dataChapter.title);
        Assert.Equal(Display.Flex, program.Bar.Q("verify-icon")!.resolvedStyle.display);
        // The mark that confirms the new name goes away by itself within two and a half seconds.
        program.Step(150);
        Assert.Equal(Display.None, program.Bar.Q("verify-icon")!.resolvedStyle.display);

        // Drafts that the host asks for don't hold the name.
        PlatformService.DispatchNotification("save_draft", "");
        // Gives the save time to begin. Saving could still be null right after the notification,
        // and the wait below would then end too early.
        program.Step(20);
        program.Until(() => program.Context.uiManager.Saving is null);
        // Clicked twice, but the list below holds "creation DRAFT Race" once: the second click has
        // nothing new to send. The first does send, although a draft went out just before.
        for (int i = 0; i < 2; i++)
        {
            program.Click(program.Bar.SaveTheEditorBtn);
            program.Until(() => program.Context.uiManager.Saving is null);
        }
        Type(program, program.Bar.InputArea, "", isConfirmed: false); // the click ends the typing
        program.Click(program.Bar.SaveTheEditorBtn);
        program.Until(() => program.Context.uiManager.Saving is null);
        Assert.Equal(["draft", "creation DRAFT Race", "creation DRAFT Mia's work"], received);
        // Blanks alone do not count as a name, so the field goes back to the one it had.
        Type(program, program.Bar.InputArea, "  ");
        Assert.Equal("Mia's work", program.Bar.InputArea.value);
        Assert.True(ImageCodec.TryDecode(program.Desktop.Snapshot!, out var picture, out _));
        Assert.Equal((800, 600), (picture.Width, picture.Height));
    }

    [Fact]
    public void Wizard_takes_covers_and_texts_to_the_host_and_survives_a_failure()
    {
        using var program = Hosted();
        var screen = program.Context.uiManager;
        program.Bar.Mode0();
        // Handed over before the wizard opens; the panel at the end has to show this very texture
        // as its code.
        HostScreen.Current!.ShareCode = new Texture(8, 8) { Name = "code" };
        HostScreen.Current.ShowPublishWizard();
        program.Step(5);
        var wizard = program.Root.Q<UploadPanelView>()!;
        program.Click("Guides");
        Assert.Equal("<color=blue>1</color>/1", wizard.Q<Label>("PageShow")!.text);
        program.Click("PlayBtn");
        // One picture is there from the start and six more are taken, but the count stops at five.
        for (int i = 0; i < 6; i++) program.Click("SnapshootBtn");
        program.Click("NextBtn");
        Assert.Equal("<color=blue>5</color>/5", wizard.Q<Label>("PageShow")!.text);

        program.Click("LeftBtn");
        program.Click("Guides");
        var name = wizard.Q("Line1")!.Q<ConservativeTextField>()!;
        // Only "Race" is a name. The empty text and the blanks leave it in the top bar, while the
        // wizard's own field falls back to its prompt.
        foreach (string typed in (string[])["Race", "", "  "]) Type(program, name, typed);
        Assert.Equal(("Race", "Give your work a name"), (program.Bar.InputArea.value, name.GetDisplayText()));
        Assert.True(screen.Sb3Changed);
        program.Click(wizard.Q<LocToggle>()!);
        // The first attempt fails inside the host's delegate. The wizard has to stay open and
        // offer to try again.
        program.Desktop.Receive = _ => throw new IOException("No network.");
        program.Click("RightBtn");
        program.Until(() => wizard.Q("FailedBtns")!.resolvedStyle.display == Display.Flex);

        var answer = new TaskCompletionSource<bool>();
        program.Desktop.Receive = _ => answer.Task;
        program.Click("RetryBtn");
        Assert.NotNull(screen.Saving); // closing the window waits for it
        answer.SetResult(true);
        program.Until(() => program.Root.Q<WinPanelView>() != null);
        var work = program.Desktop.Upload!;
        // Pictures, name and keypad choice come from before the failure, so the second attempt
        // must not have lost them.
        Assert.Equal((5, "Race", true), (work.snapshots.Count, work.workName, work.useKeypad));
        Assert.Equal("code", (screen.WinPanelView!.QrCode.resolvedStyle.backgroundImage as ImagePicture)?.texture?.Name);
        program.Click(screen.WinPanelView.BackBtn);
        Assert.Equal((null, null), (program.Root.Q<WinPanelView>(), program.Root.Q<UploadPanelView>()));
        // The screen must not hold on to the finished wizard, or the next publishing would begin
        // with its old pictures.
        Assert.NotSame(wizard, screen.UploadPanelView);
    }

    [Fact]
    public void Reset_in_the_wizard_takes_back_all_that_a_trial_run_has_left_on_the_stage()
    {
        using var program = Hosted();
        program.Desktop.Receive = _ => Task.FromResult(true);
        var (tess, board, monitors) = (program["Tess"], program.Context.drawingboard, program.Context.monitorManager);
        program.Targets.Add(tess.duplicate()!);
        // Each command changes something that State reads: pen, place, visibility, volume,
        // instrument, score, its monitor, layer and the number of targets. A value added to State
        // needs a command here, or the check for differences fails.
        ScriptText.Store(
            tess,
            "flag pendown() gotoxy(-100, -100) hide() volume(0) instrument(3) set(score, 7) data_hidevariable(VARIABLE:score) "
            + "looks_gotofrontback(FRONT_BACK:front) clone(_myself_)",
            program.Targets.Stage!);
        var score = program.Targets.Stage!.variables[ScriptText.IdOf("score")];
        Task save = program.Bar.SaveTheEditor(false);
        program.Until(() => save.IsCompleted);
        monitors.VariableShow(score);
        // The move, the line and the shown monitor come after the save. Reset therefore has to
        // restore the stage as it was when the wizard opened, and going back to the saved project
        // would not be enough.
        tess.setXY(50, 0, force: true);
        board.DrawLine(new(-100, 100), new(100, 100), 5);
        string before = State();
        HostScreen.Current!.ShowPublishWizard();
        program.Step(5);
        program.Click("Guides");

        program.Click("PlayBtn");
        program.Step(20);
        // Compares value by value and wants each one different. A value that the trial run had
        // left alone would prove nothing about the reset.
        Assert.All(State().Split(' ').Zip(before.Split(' ')), value => Assert.NotEqual(value.First, value.Second));
        program.Click("RedoBtn");
        program.Until(() => program.Root.Q<MiniLoading>() == null);
        Assert.Equal(before, State());
        int drawn = Drawn();
        // Moving draws a line only if the pen is down, so an equal number of pixels shows that it
        // is not.
        tess.setXY(0, 0, force: false);
        Assert.Equal(drawn, Drawn()); // its pen is up again

        // Values are separated by single spaces, because the test splits the text there to compare
        // them in pairs.
        string State() =>
            $"{tess.X} {tess.Y} {tess.visible} {tess.Volume} {tess.currentInstrument} {tess.penState.penDown} {tess.LayerOrder} "
            + $"{score.value.DoubleValue} {monitors.IsShown(score.id)} {Drawn()} {program.Targets.targets.Count}";

        int Drawn()
        {
            // The board's texture has to be brought up to date first, or strokes not yet drawn
            // into it would be missing from the count.
            board.UpdateBoardTex();
            return board.ReadableTexture.ReadPixels().Count(pixel => pixel.A > 0);
        }
    }

    [Theory]
    [InlineData(false, "btnAllChapters btnRedo btnSubmit")]
    [InlineData(true, "btnEditWhitelist btnSaveAnswer btnOpenLocalFile btnSaveToLocal btnRedo")]
    public void Top_right_bar_has_the_buttons_of_the_role_and_yields_to_the_axes(bool isTeacher, string buttons)
    {
        using var program = Hosted();
        int savedAnswers = 0;
        IDEProxy.IsTeacherMode = isTeacher;
        HostTopBar.Current!.AddTopRightBar(offersToSubmit: !isTeacher, saveAnswer: () => savedAnswers++);
        VisualElement row = program.Bar.TopRightBarController!.View;
        Assert.Equal(buttons, Shown());
        if (isTeacher) program.Click("btnSaveAnswer");
        Assert.Equal(isTeacher ? 1 : 0, savedAnswers);
        // The window is 1280 wide, so the row ends at its right edge.
        Assert.Equal(1280, row.worldBound.xMax, 0.5f);
        // While the axes are in view only the close button may remain; the second event has to
        // bring back the same buttons in the same order.
        IDEEventDispatcher.Instance.DispatchEvent(EventNameDef.AXIS_VIEW_VISIBLE, true);
        Assert.Equal("btnClose", Shown());
        IDEEventDispatcher.Instance.DispatchEvent(EventNameDef.AXIS_VIEW_VISIBLE, false);
        Assert.Equal(buttons, Shown());

        string Shown()
        {
            program.Step(3);
            return string.Join(
                ' ', row.Children().Where(button => button.resolvedStyle.display == Display.Flex).Select(button => button.name));
        }
    }

    [Fact]
    public void Long_title_of_a_lesson_ends_before_the_buttons()
    {
        using var program = Hosted();
        DataManager.Instance.dataChapter.title = string.Concat(Enumerable.Repeat("A walk through the garden. ", 10));
        program.Bar.Mode1();
        program.Step(3);
        // The lower bound shows that the title of 270 characters still takes up room and has not
        // merely vanished; the upper one is the left edge of the first button.
        Assert.InRange(program.Bar.Message.worldBound.xMax, 400, program.Bar.RedoBtn.worldBound.x);
    }

    [Fact]
    public void Guide_points_at_the_submit_button_each_time_it_is_asked_for()
    {
        using var program = Hosted();
        // The second round shows that a guide which has come and gone does not keep the next from
        // appearing.
        for (int i = 0; i < 2; i++)
        {
            program.Context.uiManager.ShowSubmitGuide();
            program.Step(60 * 5);
            // After five seconds the guide stands at 1100, which is 180 short of the right edge; a
            // second later it is gone.
            Assert.Equal(1280 - 180, program.Root.Q<SubmitGuide>()!.translate.X);
            program.Step(60);
            Assert.Null(program.Root.Q<SubmitGuide>());
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Countdown_tells_the_host_to_go_on_unless_it_was_removed(bool isRemoved)
    {
        using var program = Hosted();
        int told = 0;
        IDEProxy.NextChapterListener = _ => told++;
        // Asked for twice, yet the host may be told only once, so the second call must not start
        // another countdown.
        for (int i = 0; i < 2; i++) HostScreen.Current!.ShowChallengeEnd();
        program.Step(150);
        var tip = program.Root.Q<WorkEndTipView>()!;
        Assert.Equal(("You did it! The lesson goes on in 1 s", 0), (tip.TimeTip.text, told));
        if (isRemoved) HostScreen.Current!.HideChallengeEnd();
        // Together with the 150 steps above that is almost six seconds, well past the end of the
        // countdown.
        program.Step(200);
        Assert.Equal(isRemoved ? 0 : 1, told);
        // The tip does not go away when the time is up; it stays until the host removes it.
        Assert.Equal(isRemoved, program.Root.Q<WorkEndTipView>() is null);
    }

    [Fact]
    public void Host_hears_the_frame_rate_every_other_second()
    {
        using var program = Hosted();
        HostScreen.Current!.ShowDebugOverlay(true);
        program.Step(60 * 5);
        Assert.Equal(Display.Flex, program.Root.Q<DebugView>()!.resolvedStyle.display);
        // Five seconds hold two full spans of two seconds, so two rates are expected, each of 60
        // frames.
        Assert.Equal([60, 60], program.Desktop.FrameRates.Select(rate => MathF.Round(rate)));
    }

    [Fact]
    public void Finger_moves_the_cross_hair_and_not_the_sprite_under_it()
    {
        using var program = new TestProgram(enter: launcher => launcher.ShowStartPage());
        // Set on the start page, before the editor is opened, so that the editor is built for
        // fingers.
        program.Desktop.Mobile = true;
        program.Reopen(program.Launcher.OnEnterStudentMode);
        var stage = program.Context.uiManager.StageViewPanel!;
        program.Click(stage.CoordToggle);
        program.Input.MoveTo(187, 248); // on the sprite
        program.Input.Press();
        program.Step(2);
        // Goes up to the window's edge, yet the label has to read 180. The sprite's X of 0 shows
        // that the drag did not take it along.
        program.Input.MoveTo(187 + 75, 0);
        program.Step(2);
        program.Input.Release();
        program.Step(2);
        Assert.Equal(("96", "180", 0), (stage.XLabel.text, stage.YLabel.text, program["Tess"].X));
    }

    [Fact]
    public void Player_of_a_host_leaves_room_for_the_hosts_page()
    {
        using var program = Hosted(nameof(V3Ovured), 2160, 1080);
        var screen = program.Context.uiManager;
        Rect area = screen.StageGesture.stageArea, monitors = screen.StageViewPanel!.ReadoutPanel.worldBound;
        // The area is in pixels and counts its y from below: 394 + 484 = 878, which leaves 1080 -
        // 878 = 202 above it. That is the 202 expected for the monitors, whose y counts from the
        // top.
        Assert.Equal([269, 394, 645, 484], new[] { area.x, area.y, area.width, area.height }.Select(value => MathF.Round(value)));
        // The layout is 800 units high in a window of 1080 pixels, so 1080 / 800 = 1.35 turns its
        // units into pixels.
        Assert.Equal(269, monitors.x * 1.35f, 1.5f);
        Assert.Equal(202, monitors.y * 1.35f, 1.5f);
        Assert.False(screen.IsEditing);
        Assert.Null(IDEProxy.GetSb3JsonProxy);
    }

    /// <summary>As a host enters it: with nothing in the top bar.</summary>
    private static TestProgram Hosted(string scene = nameof(LoadingScene), int width = 1280, int height = 800) =>
        new(width: width, height: height, enter: launcher =>
        {
            // Comes first, so that the values on the next line replace what it may have set.
            launcher.InitProxy();
            (IDEProxy.Mode, IDEProxy.IsTeacherMode, IDEProxy.IdeEnteredListener) = (TessaryMode.FreeCreation, false, null);
            launcher.Scenes!.Load(scene).Forget();
        });

    private static void Type(TestProgram program, ConservativeTextField field, string text, bool isConfirmed = true)
    {
        // The click has to select the old text, since a single Backspace is to empty the field.
        // Without the Return at the end the field keeps the typing open.
        program.Click(field);
        program.Step(5);
        program.Input.TapKey(Key.Backspace);
        program.Step(2);
        if (text.Length > 0) program.Input.Type(text);
        program.Step(2);
        if (isConfirmed) program.Input.TapKey(Key.Return);
        program.Step(5);
    }
}
