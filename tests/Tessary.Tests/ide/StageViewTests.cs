/*
 * Plays small projects on a TestScreen and checks what a user meets at the stage: the start
 * button, its size and place, the pointer, dragging, colour picking, questions and keyboard focus.
 * Scripts are written as short text and stored with AddSprite or Store; then clicks, drags and
 * keys are sent, Step lets frames pass, and the runner, variables and views are read. Places on
 * the stage have (0, 0) in the middle and end at 240 and 180, and OnStage turns them into places
 * for the input. The order of input and Step matters, since a test often has to act while a script
 * is still in the middle of something.
 */
using System.Numerics;
using Engine;
using Tessary.Core;
using Tessary.IDEGUI;
using Tessary.Proxy;
using Tessary.Tests.Blocks;
using Tessary.Tests.Hosts;
using Tessary.VM;
using Toolkit;
using static Tessary.IDEGUI.RootConfigView.ScaleType;

namespace Tessary.Tests.Ide;

[Collection(EditorCollection.Name)]
public sealed class StageViewTests : IDisposable
{
    /// <summary>
    /// xUnit makes and disposes an instance for each case, so this also runs after a failed
    /// assertion. A static such as IDEProxy.StaticParam would otherwise outlive the case that set
    /// it.
    /// </summary>
    public void Dispose() => ProxyState.PutBack();

    /// <summary>How often the button is clicked in quick succession, with a rest at each blank.</summary>
    [Theory]
    [InlineData("1", "forever { change(n, 1) }", true, 1)]
    [InlineData("1 1", "forever { change(n, 1) }", false, 1)]
    [InlineData("2", "forever { change(n, 1) }", true, 1)] // the second click doesn't undo the first
    [InlineData("3", "forever { change(n, 1) }", false, 1)]
    [InlineData("6", "forever { change(n, 1) }", false, 1)] // hammering doesn't start it again
    [InlineData("1 5", "forever { change(n, 1) }", false, 1)]
    [InlineData("1 1 1", "forever { change(n, 1) }", true, 2)]
    [InlineData("3", "change(n, 1)", false, 2)] // it had ended by itself
    public void Green_flag_starts_and_stops(string clicks, string script, bool isRunning, int starts)
    {
        using var screen = new TestScreen();
        // The count stands before the tested script, so it rises once for each start, even if a
        // forever loop follows.
        screen.AddSprite("Cat", "flag change(starts, 1) " + script);
        foreach (string series in clicks.Split(' '))
        {
            // "1 5" is one click, a rest of 40 steps, then five clicks without such a rest between
            // them. The first of the five stops the project and the others must not start it
            // again, hence one start.
            for (int i = 0; i < int.Parse(series); i++) screen.Click(screen.Stage.StartBtn);
            screen.Step(40);
        }

        Assert.Equal((isRunning, isRunning ? "Stop" : "Start", starts),
            (screen.Runner.IsRunning, screen.Stage.StartBtn.Label.text, screen.Variable("starts").value.IntValue));
    }

    [Fact]
    public void A_run_that_waits_for_the_timer_can_be_stopped()
    {
        using var screen = new TestScreen();
        // No script waits for the flag, so nothing but the waiting timer hat can keep the run
        // alive and the button at "Stop".
        screen.AddSprite("Cat", "greater(TIMER, 2) change(n, 1)");
        screen.Click(screen.Stage.StartBtn);
        screen.Step(40);
        Assert.Equal((true, "Stop"), (screen.Runner.IsRunning, screen.Stage.StartBtn.Label.text));
        screen.Click(screen.Stage.StartBtn);
        Assert.Equal((false, "Start"), (screen.Runner.IsRunning, screen.Stage.StartBtn.Label.text));
    }

    /// <summary>Pixels; the stage's place is told from the bottom left.</summary>
    [Theory]
    [InlineData(1920, 1080, (int)Large, 0, 628.65, 506.25, 379.35)]
    [InlineData(1920, 1080, (int)Small, 0, 670.5, 449.55, 337.5)]
    [InlineData(1920, 1080, (int)Full, 296.7, 85.05, 1326.6, 994.95)]
    [InlineData(1280, 1200, (int)Full, 0, 151.5, 1280, 960)] // as wide as the window, not as high
    public void Stage_and_monitors_lie_on_each_other(
        int width, int height, int type, double x, double y, double stageWidth, double stageHeight)
    {
        using var screen = new TestScreen(width, height);
        screen.Screen.Root!.ChangeScale((RootConfigView.ScaleType)type);
        screen.Step();
        // The area is in pixels and counted from the bottom. At 1920 by 1080 the full stage is
        // 1326.6 wide and three quarters of that high, 994.95; with y at 85.05 it reaches exactly
        // to the top, 1080.
        Toolkit.Rect area = screen.Screen.StageGesture.stageArea;
        Assert.Equal(
            [x, y, stageWidth, stageHeight], new[] { area.x, area.y, area.width, area.height }.Select(value => Math.Round(value, 2)));

        // The panel has units of its own and counts from the top, so its values are multiplied by
        // the scale and the stage's upper edge is turned round. For the large stage that edge is
        // 1080 - (628.65 + 379.35) = 72 pixels from the top.
        Toolkit.Rect monitors = screen.Stage.ReadoutPanel.worldBound;
        float scale = screen.Panel.scale;
        Assert.Equal(area.x, monitors.x * scale, 0.1f);
        Assert.Equal(height - area.yMax, monitors.y * scale, 0.1f);
        Assert.Equal(area.height, monitors.height * scale, 0.1f);
    }

    /// <summary>The pointer comes from (10, 20).</summary>
    [Theory]
    [InlineData(0, 0, false, 0, 0)]
    [InlineData(-100.5f, 60.5f, false, -100, 60)]
    [InlineData(240, 0, false, 240, 0)]
    [InlineData(260, -200, false, 10, 20)] // beside the stage
    [InlineData(260, -200, true, 240, -180)]
    public void Scripts_see_the_pointer_at(float x, float y, bool isPressed, int seenX, int seenY)
    {
        using var screen = new TestScreen();
        // The stop at (10, 20) gives the stage a last known place. A pointer that then goes to
        // (260, -200) without a press leaves that place as it was, while a pressed one is held to
        // the edge, (240, -180).
        foreach (Vector2 place in new[] { screen.OnStage(10, 20), screen.OnStage(x, y) })
        {
            screen.Input.MoveTo(place.X, place.Y);
            screen.Step(1);
        }
        if (isPressed) screen.Input.Press();
        screen.Step(1);
        Assert.Equal(new(seenX, seenY), screen.Context.stageGesture.CurMousePos);
    }

    /// <param name="pressed">How often it was clicked when the button went down.</param>
    [Theory]
    [InlineData("draggable", 100, 50, 100, 50, 0, 0)]
    [InlineData("draggable", 1, 0, 0, 0, 0, 1)] // too short for a drag; the sprite is clicked by its release
    [InlineData("draggable", -260, 0, 0, 0, 0, 0)] // let go beside the stage, it comes back
    [InlineData("", 100, 50, 0, 0, 1, 1)]
    [InlineData("edited", 100, 50, 100, 50, 0, 0)] // all sprites can be dragged
    [InlineData("edited", 6, 0, 0, 0, 0, 1)] // an unsteady click
    [InlineData("edited running", 100, 50, 100, 50, 1, 1)] // a game that is played reacts at once
    [InlineData("edited running", 1, 0, 0, 0, 1, 1)]
    [InlineData("edited running draggable", 1, 0, 0, 0, 0, 1)]
    public void Sprite_is_dragged_or_clicked(string state, float toX, float toY, double x, double y, int pressed, int clicks)
    {
        using var screen = new TestScreen();
        screen.Screen.IsEditing = state.Contains("edited");
        // The second script does nothing but wait, which keeps the project running for the
        // "running" cases without moving the sprite.
        RenderedTarget cat = screen.AddSprite("Cat", "clicked change(clicks, 1)", "flag forever { wait(9) }");
        cat.setDraggable(state.Contains("draggable"));
        if (state.Contains("running")) screen.Click(screen.Stage.StartBtn);
        screen.Input.MoveTo(screen.OnStage(0, 0).X, screen.OnStage(0, 0).Y);
        screen.Input.Press();
        screen.Step();
        // Read before the pointer moves or the button is let go, so a click counted here was
        // caused by the press itself. With 0 here and 1 at the end, it was the release.
        int atPress = screen.Variable("clicks").value.IntValue;
        screen.Input.MoveTo(screen.OnStage(toX, toY).X, screen.OnStage(toX, toY).Y);
        screen.Step(1);
        screen.Input.Release();
        screen.Step();
        Assert.Equal((x, y, pressed, clicks),
            (Math.Round(cat.X), Math.Round(cat.Y), atPress, screen.Variable("clicks").value.IntValue));
    }

    /// <summary>
    /// Cells are 60 wide and the stage starts at (-240, -180), so cell (4, 3) has its middle at
    /// -210 + 4 * 60 = 30 and -150 + 3 * 60 = 30, where the drag begins. The drop at (140, 80)
    /// falls into the cell from 120 to 180 and from 60 to 120, which is (6, 4), and the sprite
    /// snaps to its middle, (150, 90).
    /// </summary>
    [Fact]
    public void On_a_grid_a_sprite_stands_in_the_cell_where_it_is_dropped()
    {
        using var screen = new TestScreen();
        RenderedTarget cat = screen.AddSprite("Cat");
        screen.Backdrop.SetMode("60");
        cat.SetGrid(4, 3);
        screen.Drag(screen.OnStage(30, 30), screen.OnStage(140, 80));
        Assert.Equal((6, 4, 150, 90), (cat.XIndex, cat.YIndex, cat.X, cat.Y));
    }

    /// <summary>While the project is edited, and with a small stage.</summary>
    [Theory]
    [InlineData("forever { goto(_mouse_) }", false, false, 100, 50)] // a pen
    [InlineData("forever { goto(_mouse_) wait(0.1) }", false, false, 100, 50)]
    [InlineData("forever { setx(sensing_mousex()) sety(sensing_mousey()) }", false, false, 100, 50)]
    [InlineData("forever { if(sensing_mousedown()) { goto(_mouse_) } }", false, false, 100, 50)]
    [InlineData("forever { gotoxy(0, 0) }", true, true, 100, 50)]
    [InlineData("forever { gotoxy(20, 10) }", false, true, 120, 60)] // a piece of a game lies where it is pressed
    [InlineData("forever { pendown }", false, true, 100, 50)]
    public void A_sprite_that_follows_the_pointer_is_not_dragged(string script, bool isDraggable, bool expected, double x, double y)
    {
        using var screen = new TestScreen();
        screen.Screen.IsEditing = true;
        RenderedTarget cat = screen.AddSprite("Cat", "flag " + script);
        cat.setDraggable(isDraggable);
        screen.Click(screen.Stage.StartBtn);
        // The script has to run for a while before the press, so that it has already placed the
        // sprite when the button goes down. In the gotoxy(20, 10) case the sprite keeps that
        // distance from the pointer and ends at (120, 60).
        screen.Step(12);
        screen.Input.MoveTo(screen.OnStage(0, 0).X, screen.OnStage(0, 0).Y);
        screen.Step(12);
        screen.Input.Press();
        screen.Step(3);
        // The pointer goes by way of (10, 5) and (50, 25) to (100, 50), with frames between, so
        // that the script and a drag can both act on the way.
        foreach (float part in new[] { 0.1f, 0.5f, 1 })
        {
            Vector2 place = screen.OnStage(100 * part, 50 * part);
            screen.Input.MoveTo(place.X, place.Y);
            screen.Step();
        }
        screen.Step(12);
        // Read while the button is still down. The place alone wouldn't tell: the pen and the
        // pendown case both end at (100, 50), but just the second is dragged.
        bool wasDragged = cat.dragging;
        screen.Input.Release();
        screen.Step(1);
        Assert.Equal((expected, x, y), (wasDragged, Math.Round(cat.X), Math.Round(cat.Y)));
    }

    [Theory]
    [InlineData(20, 10, "#ffff0000")]
    [InlineData(50, 10, "#ffadd8e6")] // beside the sprite
    [InlineData(300, 10, null)] // beside the stage
    public void A_colour_is_taken_from_the_stage(float x, float y, string? expected)
    {
        using var screen = new TestScreen();
        RenderedTarget cat = screen.AddSprite("Cat", "clicked change(n, 1)");
        object?[]? picked = null;
        // The screen is the owner of this registration, by which it is taken off again below. That
        // happens before the assertions, so a failing one leaves no listener in the shared
        // dispatcher.
        IDEEventDispatcher.Instance.RegisterEvent(screen, EventNameDef.END_PICK_COLOR, result => picked = result);

        screen.Screen.BeginPickColor();
        screen.Drag(screen.OnStage(0, 0), screen.OnStage(x, y));

        IDEEventDispatcher.Instance.UnRegisterObject(screen);
        // The event must come even if nothing was picked, or picked would be null and this line
        // would throw. Beside the stage it brings no colour, and more than one value would throw
        // too.
        Assert.Equal(expected, picked!.SingleOrDefault()?.ToString());
        Assert.Null(screen.Screen.Zoom);
        // The drag began on the sprite, yet while a colour is picked the sprite must neither move
        // nor be clicked.
        Assert.Equal((0d, "0"), (cat.X, screen.Variable("n").value.ToString()));
    }

    [Fact]
    public void Press_on_a_monitor_is_none_on_the_stage()
    {
        using var screen = new TestScreen();
        screen.Store(screen.Backdrop, "event_whenstageclicked change(n, 1)");
        screen.Context.monitorManager.VariableShow(screen.Variable("n"));
        screen.Step();
        screen.Click(screen.Stage.ReadoutPanel[0]);
        Assert.Equal("0", screen.Variable("n").value.ToString());
        // Proves that the script does react to the bare stage; otherwise the 0 above could come
        // from a script that never runs.
        screen.Click(screen.OnStage(0, 0));
        Assert.Equal("1", screen.Variable("n").value.ToString());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // an answer is no value of a block
    public void Question_is_answered_in_Chinese(bool hostFixesValues)
    {
        // Set before the screen is made, so that the whole project is built and run with it.
        IDEProxy.StaticParam = hostFixesValues;
        using var screen = new TestScreen();
        screen.Store(screen.Backdrop, "flag ask(Name) set(name, answer()) ask(More)");
        screen.Click(screen.Stage.StartBtn);
        screen.Step(6);
        screen.Input.Type("I am ");
        screen.Step();
        screen.Click(screen.Stage.ScaleBtn); // typing goes on in the whole screen
        // Text that is still being composed. Return then belongs to the input method, so the
        // question must stay open instead of taking half a word as its answer.
        screen.Window.Events.AddComposition("xiao ming", -1, -1);
        screen.Input.TapKey(Key.Return); // for the input method
        screen.Step();
        Assert.Equal("Name", screen.Runner.CurrentQuestion);

        screen.Window.Events.AddComposition("", 0, 0);
        screen.Input.Type("小明");
        screen.Step();
        screen.Input.TapKey(Key.Return);
        screen.Step(6);
        Assert.Equal("I am 小明", screen.Variable("name").value.ToString());
        Assert.Equal("More", screen.Runner.CurrentQuestion);

        // The script is waiting at its second question, so the project still runs and this click
        // stops it.
        screen.Click(screen.Stage.StartBtn); // stops the project, and the box goes
        Assert.Null(screen.Stage.Q<AnswerView>());
    }

    [Theory]
    [InlineData("sprite", "b", "More")] // it asks anew
    [InlineData("stage", "ab", "More")]
    [InlineData("stop", "", null)]
    [InlineData("delete", "", null)]
    public void Question_ends_with_its_script_and_gets_what_is_written(string used, string answer, string? next)
    {
        using var screen = new TestScreen();
        RenderedTarget cat = screen.AddSprite("Cat", "clicked ask(Name) ask(More)");
        // Fetched before the first click, because "stop" needs the id of the script and "delete"
        // removes the block below the hat, ask(Name), while the script waits in it.
        BlockSkeleton hat = cat.blocks!.ScriptsOf("event_whenthisspriteclicked")[0];
        screen.Click(screen.OnStage(0, 0));
        Write("a");
        // A click on the sprite starts the script anew and the "a" is lost, so the answer is "b".
        // A click on the empty stage leaves the box alone, and the answer becomes "ab". The other
        // two ways end the script, and with it the question.
        if (used == "sprite") screen.Click(screen.OnStage(0, 0));
        else if (used == "stage") screen.Click(screen.OnStage(150, 100));
        else if (used == "stop") screen.Runner.RunOrStop(cat, hat.id);
        else cat.blocks.RemoveBlock(hat.next!);
        Write("b");
        screen.Input.TapKey(Key.Return);
        screen.Step(6);
        Assert.Equal((answer, next), (screen.Runner.Answer, screen.Runner.CurrentQuestion));
        // There must be a caret exactly as long as a question is open.
        Assert.Equal(next != null, screen.Window.TextInputCaret != null);

        void Write(string text)
        {
            screen.Step(6);
            // After "stop" and "delete" the box is gone, and the text is held back instead of
            // being sent to whatever gets the keys.
            if (screen.Window.TextInputCaret != null) screen.Input.Type(text);
            screen.Step();
        }
    }

    [Theory]
    [InlineData("say(Listen) ask(Sum)", "four", "Sum")] // whoever is writing goes on
    [InlineData("say(Listen) ask(join(Sum, var(n)))", "", "Sum2")]
    [InlineData("if(eq(var(n), 1)) { ask(Sum) } say(Thanks)", null, "Thanks")]
    public void A_message_that_comes_again_while_the_child_writes_an_answer(string script, string? written, string said)
    {
        using var screen = new TestScreen();
        // The message comes twice, 0.3 seconds apart, and n is 1 and then 2. So the second example
        // asks "Sum1" and then "Sum2", and the third asks the first time only.
        RenderedTarget cat = screen.AddSprite("Cat", "flag repeat(2) { change(n, 1) broadcast(ask) wait(0.3) }", "receive(ask) " + script);
        screen.Click(screen.Stage.StartBtn);
        screen.Step(6);
        // Has to be typed before the second message, for the test is about what becomes of this
        // text; the 20 steps after it reach past that message.
        screen.Input.Type("four");
        screen.Step(20);
        // No box gives null, while a box that was emptied gives "". The same question keeps
        // "four", a changed one starts empty, and a script that no longer asks takes the box away.
        Assert.Equal((written, said), (screen.Stage.Q<AnswerView>()?.Q<TextInput>()!.text, cat.textBubble?.Text));
    }

    [Theory]
    [InlineData("flag ask(Name)", true)]
    [InlineData("flag if(pressed(space)) { show } ask(Name)", false)] // a game that is played with keys
    public void A_click_on_the_stage_gives_the_keyboard_to(string script, bool isForAnswer)
    {
        using var screen = new TestScreen();
        screen.AddSprite("Cat", script);
        screen.Click(screen.Stage.StartBtn);
        screen.Step(6);
        // Hits no sprite, so what decides who gets the keys is whether a script of the project
        // asks for a key.
        screen.Click(screen.OnStage(150, 100));
        Assert.Equal(isForAnswer, screen.Window.TextInputCaret != null);
    }

    [Fact]
    public void Stage_follows_a_window_that_shrinks_without_changing_its_shape()
    {
        using var screen = new TestScreen();
        // Only the size is handed over and no scale type is chosen, so the stage has to follow
        // from the new fit and a single update of the panel.
        RootConfigView.Fit(screen.Panel, 1024, 640);
        screen.Panel.Update();
        Assert.Equal(300, screen.Screen.StageGesture.stageArea.width, 0.1f);
    }

    [Fact]
    public void Stage_fills_the_window_for_playing_and_gives_it_back()
    {
        using var screen = new TestScreen();
        screen.Click(screen.Stage.ScaleBtn);
        Assert.Equal((737, false), (screen.Screen.StageGesture.stageArea.height, screen.Screen.IsEditing));
        // Escape must undo both effects of the button: the larger stage and the end of editing.
        screen.Input.TapKey(Key.Escape);
        screen.Step();
        Assert.Equal((281, true), (screen.Screen.StageGesture.stageArea.height, screen.Screen.IsEditing));
    }

    /// <summary>
    /// The height is three quarters of the width and the stage is centred vertically: in a window
    /// 1440 high it is 1080 high and starts at (1440 - 1080) / 2 = 180. In windows 1920 wide it
    /// ends at the right edge, 480 + 1440 = 1920. In the one 2400 wide it ends at 2160, so 240 stay
    /// free there.
    /// </summary>
    [Theory]
    [InlineData(2400, 1080, 720, 0, 1440)]
    [InlineData(1920, 1080, 480, 0, 1440)]
    [InlineData(1920, 1440, 480, 180, 1440)]
    [InlineData(1920, 1600, 320, 200, 1600)]
    [InlineData(1920, 2000, 0, 280, 1920)]
    public void Stage_of_a_lesson_lies_at_the_right(float width, float height, float x, float y, float stageWidth) =>
        Assert.Equal(new Toolkit.Rect(x, y, stageWidth, stageWidth * 3 / 4), RootConfigView.DravoStageRect(width, height));
}
