/*
 * Checks in which order scripts take their turns, how many time slices they need and when a run
 * ends. Tests write small scripts as text, press the flag and let frames or slices pass; the
 * scripts leave their trace in variables or in the list L, which reads as one joined string. There
 * are 30 slices in a second. Flag starts a project that is idle but stops one that is running.
 * Time comes from the project's own clock, and where ReadingSeconds is set, each look at it costs
 * time, so that busy scripts show up as elapsed seconds.
 */
using Engine;
using Tessary.VM;
using Timer = Tessary.VM.Timer;

namespace Tessary.Tests.VM;

/// <summary>Scripts side by side and in time.</summary>
public class ScheduleTests
{
    /// <summary>
    /// Adding to a list does not change the stage, so all passes fit into one frame, and the two
    /// loops swap after each pass. Inside the custom block the loop keeps its turn until it is
    /// done.
    /// </summary>
    [Theory]
    [InlineData("repeat(3) { add(?, L) }", "ababab")]
    [InlineData("call(three %s, ?)", "aaabbb")] // without screen refresh a loop runs through
    public void Scripts_take_turns_the_front_sprite_first(string body, string expected)
    {
        const string Define = "definewarp(three %s, x) repeat(3) { add(arg(x), L) }";
        using var project = new TestProject("flag " + body.Replace('?', 'b'), Define);
        project.Sprite("Front", "flag " + body.Replace('?', 'a'), Define);
        project.Flag().Frames(1);
        Assert.Equal(expected, project["L"]);
    }

    /// <summary>
    /// A wait takes the whole slices that fit into it and one more: 0.05 seconds are 1.5 slices and
    /// take 2, one second is 30 and takes 31.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(0.05, 2)]
    [InlineData(1, 31)]
    public void A_wait_lasts_whole_slices_on_every_display(double seconds, int slices)
    {
        foreach (double framesPerSecond in new[] { 60, 50, 75, 144 })
        {
            using var project = new TestProject($"flag wait({seconds}) set(n, 1)");
            project.Flag().Frames(1);
            // The first frame brings the script to its wait; counting starts there. The slice
            // counter is static and runs on between projects, so only differences mean anything.
            int start = Timer.CurrentTimeSlice;
            while (project["n"] == "0")
            {
                project.Clock.Advance(1 / framesPerSecond);
                project.Runner.Interpreter.Runner.Step();
            }

            Assert.Equal(slices, Timer.CurrentTimeSlice - start);
        }
    }

    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    [InlineData(30)]
    public void Ten_seconds_are_300_slices_on_every_display(int framesPerSecond)
    {
        using var project = new TestProject();
        int start = Timer.CurrentTimeSlice;
        for (int i = 0; i < 10 * framesPerSecond; i++)
        {
            project.Clock.Advance(1.0 / framesPerSecond);
            project.Runner.Interpreter.Runner.Step();
        }

        // One slice more or less depends on where the start falls between two slices.
        Assert.InRange(Timer.CurrentTimeSlice - start, 299, 301);
        // Five seconds would be 150 slices, but the four frames that follow may add only a few.
        project.Clock.Advance(5); // the machine slept: the time is not made up for
        project.Frames(4);
        Assert.InRange(Timer.CurrentTimeSlice - start, 300, 304);
    }

    [Fact]
    public void The_project_timer_counts_slices_from_the_green_flag()
    {
        // Moves the static slice counter on, to show that the timer of a new project still begins
        // at 0.
        using (var earlier = new TestProject()) earlier.Slices(100);
        using var project = new TestProject("flag wait(2)");
        Assert.Equal(0, project.Runner.GetTimer());
        project.Slices(5).Flag().Slices(31);
        // The five slices before the flag do not count: 31 / 30 = 1.0333.
        Assert.Equal(1.0333, project.Runner.GetTimer(), 4);
    }

    [Fact]
    public void A_loop_that_changes_the_stage_runs_30_times_a_second_and_another_as_often_as_it_can()
    {
        // Making a clone changes the stage and so ends the loop's turn until the next slice. The
        // free loop beside it must neither speed it up nor hold it back.
        using var project = new TestProject("flag forever { change(drawn, 1) clone(Cat) deleteclone }", "flag forever { change(free, 1) }");
        project.Flag().Slices(30);
        Assert.InRange(project.Variable("drawn").value.LongValue, 29, 31);

        using var quick = new TestProject("flag forever { change(free, 1) }");
        quick.Flag().Frames(1);
        Assert.True(quick.Variable("free").value.LongValue > 10_000);
    }

    /// <summary>Most games wait like this. They must not keep the machine busy.</summary>
    [Theory]
    [InlineData("flag forever { if(pressed(a)) { change(n, 1) } }")]
    [InlineData("flag until(pressed(a)) { if(lt(var(n), 0)) { move(1) } } change(n, 1)")]
    [InlineData("flag forever { waituntil(pressed(a)) change(n, 1) waituntil(not(pressed(a))) }", "flag forever { }")]
    [InlineData("flag call(w)", "definewarp(w) until(pressed(a)) { } change(n, 1)")]
    public void Scripts_that_only_wait_for_something_take_no_time(params string[] scripts)
    {
        // A loop that keeps asking would use up its frames as the clock charges for the work. It
        // has to rest, and yet notice the key within the one frame after it goes down.
        using var project = new TestProject(scripts);
        project.Flag().Frames(2);
        project.Clock.ReadingSeconds = 0.001; // for 50 blocks
        double start = project.Clock.Now;
        project.Frames(10);
        Assert.InRange(project.Clock.Now - start, 0, 0.25);
        project.Runner.KeyBoard.KeyDown(Key.A);
        project.Frames(1);
        Assert.NotEqual("0", project["n"]);
    }

    [Theory]
    [InlineData("until(eq(random(1, 300), 7)) { }")]
    [InlineData("waituntil(eq(item(random, L), 7))")]
    public void A_script_that_waits_for_luck_tries_it_often(string wait)
    {
        // The list is filled with 0 to 299, so 7 is there once, and each try of either row has a
        // chance of one in 300. Asking once a frame would hardly ever succeed within two frames; a
        // condition that changes by itself must not be treated like a wait for a key.
        using var project = new TestProject($"flag repeat(300) {{ add(length(L), L) }} {wait} set(n, 1)");
        project.Flag().Frames(2);
        Assert.Equal("1", project["n"]);
    }

    [Fact]
    public void A_started_script_has_its_turn_before_the_next_pass_of_the_loop_that_started_it()
    {
        using var project = new TestProject("flag repeat(4) { add(a, L) broadcast(Go) }", "receive(Go) add(b, L)");
        project.Flag().Frames(1);
        Assert.Equal("abababab", project["L"]);
    }

    [Fact]
    public void Broadcast_and_wait_goes_on_when_all_receivers_have_ended()
    {
        // Both receivers add 1 before the multiplication, which gives 20. Going on after the first
        // would give 11, and not waiting at all 2. No hat listens to "nobody", so that wait is
        // over at once.
        using var project = new TestProject("flag broadcastwait(Go) set(v, times(var(v), 10)) broadcastwait(nobody) set(end, 1)",
            "receive(Go) wait(0.1) change(v, 1)", "receive(nothing)");
        project.Sprite("Other", "receive(Go) wait(0.1) change(v, 1)");
        project.Stage.CreateVariable("nobody", Variable.BROADCAST_MESSAGE_TYPE, ScriptText.IdOf("nobody"));
        project.Flag().Slices(10);
        Assert.Equal(("20", "1"), (project["v"], project["end"]));
    }

    [Fact]
    public void A_script_that_asked_for_the_next_frame_before_it_waited_goes_on_at_once_afterwards()
    {
        // In the first round the loop adds c, the receiver adds a and ends, and the waiting script
        // adds b straight away. The other two passes follow. If the earlier request for the next
        // frame still counted after the wait, b would come later.
        using var project = new TestProject("flag set(d, distance(_mouse_)) broadcastwait(Go) add(b, L)",
            "flag wait(0) repeat(3) { add(c, L) }", "receive(Go) wait(0) add(a, L)");
        project.Flag().Slices(3);
        Assert.Equal("cabcc", project["L"]);
    }

    [Fact]
    public void A_message_is_known_by_its_id_or_by_its_name_in_any_case_and_restarts_its_receiver_in_place()
    {
        // The second message arrives while the receiver is waiting, so it begins again and its
        // first b is lost. Two copies side by side would give aabb, and an ignored message ab.
        using var project = new TestProject(
            "flag broadcast(GO) wait(0.1) broadcast(#Go)", // by another message's name, then by its id
            "receive(Go) add(a, L) wait(0.2) add(b, L)");
        project.Stage.CreateVariable("GO", Variable.BROADCAST_MESSAGE_TYPE, "other");
        project.Flag().Slices(20);
        Assert.Equal("aab", project["L"]);
    }

    /// <summary>
    /// The variable left goes 3, 2, 1, 0, and only the passes that find it above 0 send again. In
    /// the first row two of them also reach change(n, 1). In the last row stop(all) cancels the
    /// start just asked for as well, or left would fall to -1.
    /// </summary>
    [Theory]
    [InlineData("broadcast(Go)", "2")]     // what follows still has this turn
    [InlineData("broadcastwait(Go)", "0")] // nobody is left to go on
    [InlineData("broadcast(Go) stop(this script)", "0")]
    [InlineData("if(eq(var(left), 1)) { set(left, 0) broadcast(Go) stop(all) } broadcast(Go)", "1")]
    public void A_script_may_start_itself_anew(string send, string expected)
    {
        using var project = new TestProject($"flag set(left, 3) broadcast(Go)",
            $"receive(Go) change(left, -1) if(gt(var(left), 0)) {{ {send} change(n, 1) }}");
        project.Flag().Slices(5);
        Assert.Equal((expected, "0", false), (project["n"], project["left"], project.Runner.IsRunning));
    }

    [Fact]
    public void Stopping_the_other_scripts_of_a_sprite_spares_this_one_and_other_sprites()
    {
        // The second script is stopped after 0.1 of its 0.2 seconds, while the one with the same
        // wait in Other sets c.
        using var project = new TestProject("flag wait(0.1) stop(other scripts in sprite) wait(0.2) set(a, 1)", "flag wait(0.2) set(b, 1)");
        project.Sprite("Other", "flag wait(0.2) set(c, 1)");
        project.Flag().Slices(15);
        Assert.Equal(("1", "0", "1"), (project["a"], project["b"], project["c"]));
    }

    [Fact]
    public void A_custom_block_that_calls_itself_lets_others_have_a_turn_before_each_level()
    {
        // Ten levels give the front sprite ten turns before the call returns. Its loop of 50 is
        // longer than that, so it cannot run out first.
        using var project = new TestProject("flag call(down %s, 10) set(end, var(turns))",
            "define(down %s, a) change(c, 1) if(gt(arg(a), 1)) { call(down %s, minus(arg(a), 1)) }");
        project.Sprite("Front", "flag repeat(50) { change(turns, 1) }");
        project.Flag().Frames(2);
        Assert.Equal(("10", "10"), (project["c"], project["end"]));
    }

    /// <summary>
    /// The limits are seconds for a single frame. The first row has 300 clones that each hold an
    /// endless loop without screen refresh. In the last, each clone makes another and deletes
    /// itself, so the limit on clones never ends the chain.
    /// </summary>
    [Theory]
    [InlineData(4, "flag for(1, 300, 1) { clone(_myself_) }", "cloned call(w)", "definewarp(w) forever { change(n, 1) }")]
    [InlineData(0.6, "flag broadcast(Go)", "receive(Go) call(w)", "definewarp(w) forever { broadcast(Go) }")]
    [InlineData(0.2, "flag clone(_myself_)", "cloned clone(_myself_) deleteclone")]
    public void Scripts_without_end_leave_the_window_time_to_answer(double longestFrame, params string[] scripts)
    {
        using var project = new TestProject(scripts);
        project.Clock.ReadingSeconds = 0.001; // for 50 blocks
        project.Flag();
        for (int i = 0; i < 5; i++)
        {
            double start = project.Clock.Now;
            project.Frames(1);
            Assert.InRange(project.Clock.Now - start, 0, longestFrame);
        }
    }

    /// <summary>
    /// The counting loop passes once a slice and shows whether others still get their turns. In the
    /// second row the wait could not end at all if it held them up, since another script has to set
    /// go.
    /// </summary>
    [Theory]
    [InlineData("wait(0.5)", 0.5)]
    [InlineData("waituntil(gt(var(go), 0))", 1)]
    public void A_wait_without_screen_refresh_holds_up_nobody(string wait, double seconds)
    {
        using var project = new TestProject("flag call(w) set(done, 1)", $"definewarp(w) {wait}", "flag forever { change(n, 1) wait(0) }",
            "flag wait(1) set(go, 1)");
        project.Flag();
        double start = project.Clock.Now;
        while (project["done"] == "0") project.Frames(1);
        Assert.InRange(project.Clock.Now - start, seconds, seconds + 0.1);
        Assert.InRange(project.Variable("n").value.LongValue, seconds * 29, seconds * 31 + 2);
    }

    [Fact]
    public void Running_scripts_allocate_nothing()
    {
        using var project = new TestProject(
            """
            flag forever {
              change(n, 1) if(and(gt(var(n), 5), not(eq(var(n), x)))) { call(f %s %b, plus(var(n), 1), lt(1, 2)) }
              replace(1, L, var(n)) wait(0)
            }
            """,
            "define(f %s %b, a, b) ifelse(argbool(b)) { set(m, times(arg(a), item(1, L))) } { }",
            "greater(TIMER, 1000) change(n, 1)");
        // The start is left out of the measurement. The timer hat is asked in each frame, but 1000
        // seconds are too far off for it to fire.
        project.Flag();
        Assert.Equal(0, Allocations.AllocatedBy(() => project.Frames(1), times: 200));
    }

    [Fact]
    public void A_pressed_key_starts_its_script_once_and_a_held_one_again()
    {
        using var project = new TestProject("key(a) change(a, 1)", "key(any) change(any, 1)", "key('left arrow') change(left, 1)");
        project.Runner.KeyBoard.KeyDown(Key.A);
        project.Frames(11);
        Assert.Equal(("1", "1", "0"), (project["a"], project["any"], project["left"]));
        // Ticks 12 to 16 press the key five more times. Four of these have run by now, which makes
        // 5 with the first.
        project.Frames(5);
        Assert.Equal("5", project["a"]); // from the twelfth tick on; the last press has its turn in the next frame
        // No key has been released; Init alone has to forget the held one.
        project.Runner.KeyBoard.Init();
        Assert.False(project.Runner.KeyBoard.KeyIsDown("any"));
    }

    [Fact]
    public void There_are_never_more_than_300_clones_and_a_stop_removes_them()
    {
        // Each clone takes a slice, and the long wait keeps them all alive so that the limit is
        // reached.
        using var project = new TestProject("flag repeat(400) { clone(_myself_) }", "cloned change(n, 1) wait(100)");
        project.Flag().Slices(410);
        // Beside the 300 clones there are the stage and the Cat.
        Assert.Equal(("300", 302), (project["n"], project.Targets.Count));
        // The project is still running, so this press stops it. The clones go and their places are
        // free again, while n keeps its value.
        project.Flag();
        Assert.Equal(("300", 2), (project["n"], project.Targets.Count));
        Assert.True(project.Runner.clonesAvailable());
    }

    [Fact]
    public void A_deleted_clone_takes_its_scripts_along()
    {
        // Had the clone's first script gone on after deleteclone, n would be 11. The second has to
        // end with it although it never deletes anything, so m stands still.
        using var project = new TestProject("flag clone(_myself_) wait(0.2) change(n, 10)", "cloned wait(0.1) deleteclone change(n, 1)",
            "cloned forever { change(m, 1) }");
        project.Flag().Slices(8);
        string reached = project["m"];
        project.Slices(5);
        Assert.Equal(("10", reached, 2), (project["n"], project["m"], project.Targets.Count));
    }

    [Fact]
    public void Removing_a_sprite_ends_its_scripts_and_those_of_its_clones()
    {
        using var project = new TestProject("flag clone(_myself_) forever { change(n, 1) }", "cloned forever { change(n, 1) }");
        project.Flag().Slices(3);
        project.Targets.Remove(project.Cat);
        string reached = project["n"];
        project.Slices(3);
        Assert.Equal((reached, false), (project["n"], project.Runner.IsRunning));
    }

    [Fact]
    public void A_polled_hat_fires_once_at_each_rise_while_the_project_runs()
    {
        // The condition stays true from 0.5 seconds on, but only the change from false to true
        // fires. Resetting the timer makes it false and allows a second rise.
        using var project = new TestProject("greater(TIMER, 0.5) change(n, 1)", "flag wait(2)");
        project.Flag().Slices(62);
        Assert.Equal("1", project["n"]);
        project.Runner.ResetTimer();
        project.Slices(62);
        Assert.Equal("2", project["n"]); // although nothing else runs any more
        // This press stops the run, and a stopped project no longer asks its hats.
        project.Flag().Runner.ResetTimer();
        project.Slices(62);
        Assert.Equal("2", project["n"]);
    }

    [Theory]
    [InlineData(true, "greater(TIMER, 9) change(n, 1)")]
    [InlineData(true, "greater(TIMER, 0.1) change(n, 1)")] // again after the timer is reset
    [InlineData(false, "greater(TIMER, 9)")] // has nothing to start
    [InlineData(false, "event_whentouchingobject change(n, 1)")] // never fires
    [InlineData(false, "key(a) change(n, 1)")]
    public void A_run_goes_on_while_a_polled_hat_can_fire(bool expected, string script)
    {
        using var project = new TestProject(script);
        int ends = 0;
        project.Runner.Ended += () => ends++;
        project.Flag().Slices(30);
        Assert.Equal((expected, expected ? 0 : 1), (project.Runner.IsRunning, ends));
        // Where the run was still going, the press stops it without raising Ended. Where it had
        // ended, a second run starts and, with nothing to do, ends within the call.
        project.Flag();
        Assert.Equal((false, expected ? 0 : 2), (project.Runner.IsRunning, ends)); // the button reports its own stop
    }

    [Fact]
    public void Every_end_of_a_run_that_waits_for_a_hat_is_reported_once()
    {
        // Each way takes from the run the one hat that keeps it going. The second does so from a
        // script, which also leaves a clone behind for the stop to remove.
        Action<TestProject>[] ways =
        [
            project => project.Runner.StopAll(), // as saving does
            project => project.Store(project.Stage, "greater(TIMER, 0.2) clone(Cat) stop(all)"),
            project => project.Cat.blocks!.RemoveBlock(project.Cat.blocks.scripts[0]),
            project => project.Cat.blocks!.getBlock(project.Cat.blocks.scripts[0])!.next = null,
            project => project.Cat.blocks!.getBlock(project.Cat.blocks.scripts[0])!.disabled = true,
            project => project.Targets.Remove(project.Cat),
        ];
        foreach (Action<TestProject> end in ways)
        {
            using var project = new TestProject("greater(TIMER, 9) change(n, 1)");
            int ends = 0;
            project.Runner.Ended += () => ends++;
            project.Flag().Slices(2);
            end(project);
            project.Slices(30);
            // Counts originals against all targets and not against a fixed number, because the
            // last way removes the Cat.
            Assert.Equal((false, 1, project.Targets.targets.Count(target => target.isOriginal)),
                (project.Runner.IsRunning, ends, project.Targets.targets.Count));
        }
    }

    [Fact]
    public void What_a_polled_hat_starts_by_a_message_begins_with_it()
    {
        // The test halts at the first frame in which the sprite has moved; by then the receiver
        // must have run too.
        using var project = new TestProject("greater(TIMER, 0) move(10) broadcast(Go)", "receive(Go) set(n, 1)");
        project.Flag();
        while (project.Cat.X == 0) project.Frames(1);
        Assert.Equal("1", project["n"]);
    }

    /// <summary>
    /// In the first row limit is still 0 before the flag script sets it, and the timer is above -1,
    /// which must not fire the hat. In the second, original and clone fire once each. In the third,
    /// the block without screen refresh finishes its five additions before the receiver starts
    /// anew, which then finds n at 5 and does nothing.
    /// </summary>
    [Theory]
    [InlineData("0", "flag set(limit, 30) wait(2)", "greater(TIMER, minus(var(limit), 1)) change(n, 1)")]
    [InlineData("2", "flag clone(_myself_)", "cloned forever { stop(other scripts in sprite) }", "greater(TIMER, 0.2) change(n, 1)")]
    [InlineData("5", "flag broadcast(Go)", "receive(Go) if(lt(var(n), 1)) { call(w) }",
        "definewarp(w) broadcast(Go) repeat(5) { change(n, 1) }")]
    public void Hats_start_their_scripts_as_often_as_a_child_expects(string expected, params string[] scripts)
    {
        using var project = new TestProject(scripts);
        project.Frames(3).Flag().Slices(30);
        Assert.Equal(expected, project["n"]);
    }

    [Fact]
    public void A_script_started_by_a_polled_hat_takes_all_its_time_at_once()
    {
        // When n is first seen to differ from 0, all 100 passes have to be done.
        using var project = new TestProject("flag wait(9)", "greater(TIMER, 0) repeat(100) { change(n, 1) }");
        project.Flag();
        while (project["n"] == "0") project.Frames(1);
        Assert.Equal("100", project["n"]);
    }

    [Fact]
    public void A_polled_hat_sees_what_the_script_before_it_has_done()
    {
        using var project = new TestProject("flag wait(5)");
        project.Sprite("Back", "greater(TIMER, 0.5) change(n, 1)");
        project.Sprite("Front", "greater(TIMER, 0.5) change(n, 10) set(gate, 1)", "flag wait(1)");
        project.Flag().Slices(40);
        // The units count how often the hat of Back has fired and the tens that of Front, so 11
        // means once each.
        Assert.Equal("11", project["n"]);
    }

    [Fact]
    public void A_stopped_sprite_takes_its_question_along()
    {
        using var project = new TestProject("flag ask(Name?) set(cat, answer())");
        // The front sprite asks first, so both its questions stand before the Cat's. Stopping it
        // has to remove the waiting Colour? along with the shown Age?.
        RenderedTarget dog = project.Sprite("Dog", "flag ask(Age?)", "flag ask(Colour?)");
        project.Flag().Frames(2);
        Assert.Equal("Age?", project.Runner.CurrentQuestion);
        project.Runner.StopAll(dog);
        project.Frames(1);
        Assert.Equal("Name?", project.Runner.CurrentQuestion);
    }

    /// <summary>
    /// The question itself stands in the sprite's bubble. Ending its script clears the bubble only
    /// if it still shows the question. In the last row the second message restarts the asker, whose
    /// wait of 0.1 seconds keeps the question from returning before the check.
    /// </summary>
    [Theory]
    [InlineData("flag ask(Sum)", "wait(0.2) say(TooLate) stop(other scripts in sprite)", "TooLate")]
    [InlineData("flag ask(Sum)", "wait(0.2) stop(other scripts in sprite)", null)]
    [InlineData("receive(ask) wait(0.1) ask(Sum)", "broadcast(ask) wait(0.2) say(Hint) broadcast(ask)", "Hint")]
    public void A_question_that_is_stopped_leaves_what_the_sprite_has_said_since(string asker, string other, string? said)
    {
        using var project = new TestProject(asker, "flag " + other);
        project.Flag().Slices(5);
        Assert.Equal("Sum", project.Cat.textBubble?.Text);
        project.Slices(3);
        Assert.Equal(said, project.Cat.textBubble?.Text);
    }

    [Fact]
    public void A_polled_hat_is_asked_on_when_the_only_script_starts_anew()
    {
        // The receiver starts itself anew at 0.4 seconds, when no other script is left. The run
        // and its timer must carry on through that moment for the hat to fire at 0.5.
        using var project =
            new TestProject("flag broadcast(Go)", "receive(Go) wait(0.4) broadcast(Go)", "greater(TIMER, 0.5) change(n, 1)");
        project.Flag().Slices(30);
        Assert.Equal("1", project["n"]);
    }
}
