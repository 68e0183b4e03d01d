/*
 * Moves blocks with a simulated mouse or finger and checks where they land, what the preview shows
 * on the way and what undo takes back. Most tests build an editor from a short script text, lift a
 * block, move it in steps and release it, then compare the workspace with an expected outline. In
 * such an outline " | " separates loose scripts, braces hold the blocks in a mouth, and MARKER
 * stands where the preview has opened a gap. Positions are taken from the laid-out views, so a
 * place must be read before a preview shifts it if the unshifted place is meant.
 */
using System.Numerics;
using Engine;
using Tessary.Blockwork;
using Tessary.IDEGUI;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.VM;

namespace Tessary.Tests.Editor;

/// <summary>
/// Classes in one xUnit collection do not run in parallel with each other, which matters here
/// because tests set static state such as IDEProxy.StaticBlock.
/// </summary>
[Collection(EditorCollection.Name)]
public class DraggingTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_block_from_the_palette_snaps_under_another_and_a_tap_moves_the_sprite(bool byFinger)
    {
        using var editor = new TestEditor { UsesFinger = byFinger };
        BlockSvg first = editor.Drag(editor.Offered("movesteps"), editor.EmptyPlace);
        editor.Drag(editor.Offered("changeyby"), first.nextConnection!);
        Assert.Equal("movesteps changeyby", editor.Scripts);

        editor.Tap(first);

        // The tap runs the whole stack: ten steps to the right and ten up take the sprite from the
        // centre to (10, 10).
        Assert.Equal((10, 10), (editor.Program["Fox"].X, editor.Program["Fox"].Y));
        // Two drags were made; the tap must not count as a third.
        Assert.Equal(2, editor.Program.Context.DragBlockTimes);
    }

    /// <summary>
    /// Each row names the plug of the dragged block and the socket it is led to. With "next" to
    /// "previous" the block goes on top, so "show hide" previews as "MARKER show hide"; with
    /// "SUBSTACK" to "previous" its mouth closes around the target. For the two reporter rows the
    /// outline has no marker and stays as it was until the drop. In the last row the reporter that
    /// was in the input is not lost but lies loose afterwards.
    /// </summary>
    [Theory]
    [InlineData("show hide", "nextcostume", "next", "show", "previous", "MARKER show hide", "nextcostume show hide")]
    [InlineData("show hide", "nextcostume", "previous", "show", "next", "show MARKER hide", "show nextcostume hide")]
    [InlineData("show hide", "nextcostume", "previous", "hide", "next", "show hide MARKER", "show hide nextcostume")]
    [InlineData("show hide", "whenflagclicked", "next", "show", "previous", "MARKER show hide", "whenflagclicked show hide")]
    [InlineData("repeat(3) { hide }", "nextcostume", "previous", "repeat", "SUBSTACK", "repeat{MARKER hide}", "repeat{nextcostume hide}")]
    [InlineData("show hide", "forever", "SUBSTACK", "show", "previous", "MARKER{show hide}", "forever{show hide}")]
    [InlineData(
        "flag show hide", "if", "SUBSTACK", "hide", "previous", "whenflagclicked show MARKER{hide}", "whenflagclicked show if{hide}")]
    [InlineData("move(3)", "xposition", "output", "movesteps", "STEPS", "movesteps", "movesteps(xposition)")]
    [InlineData("move(answer())", "xposition", "output", "movesteps", "STEPS", "movesteps(answer)", "movesteps(xposition) | answer")]
    public void The_drop_goes_where_the_preview_is_and_is_one_step_of_undo(
        string script, string offered, string plug, string target, string socket, string preview, string result)
    {
        using var editor = new TestEditor(script);
        string before = editor.Scripts;
        BlockSvg standing = editor[target];
        // Kept to prove that a preview which has closed puts the target back exactly, and that
        // undo does so too.
        Vector2 place = standing.blockView!.worldBound.position;
        BlockSvg dragged = editor.Lift(editor.Offered(offered));

        // Past the place and back: a marker that has gone leaves no trace.
        editor.Approach(ConnectionOf(dragged, plug), ConnectionOf(standing, socket));
        editor.MoveTo(editor.EmptyPlace);
        Assert.Equal(place, standing.blockView.worldBound.position);
        editor.Approach(ConnectionOf(dragged, plug), ConnectionOf(standing, socket));
        editor.MoveBy(Vector2.One);
        // The outline can hold several scripts at this point, so it is split, and one whole piece
        // has to equal the preview.
        Assert.Contains(preview, editor.Scripts.Split(" | "));
        Vector2 previewed = standing.blockView.worldBound.position;
        editor.Release();

        Assert.Equal(result, editor.Scripts);
        // The drop may not make the script jump: the target stays within two pixels of where the
        // preview had it.
        Assert.InRange(Vector2.Distance(previewed, standing.blockView.worldBound.position), 0, 2);
        editor.Keys(Key.LeftControl, Key.Z);
        Assert.Equal((before, place), (editor.Scripts, standing.blockView.worldBound.position));
        // One undo has emptied the history, so the drag with its preview, retreat and second
        // approach was recorded as a single step.
        Assert.False(editor.Workspace.HasUndoStack());
    }

    /// <summary>
    /// The distances are pixels to the right of the socket. A plug first brought to 47 snaps and at
    /// 49 does not. Once the preview shows, the block may be moved on to 47 + 20 = 67 and still
    /// joins, but at 47 + 23 = 70 it has let go.
    /// </summary>
    [Theory]
    [InlineData(49, 0, false)]
    [InlineData(47, 0, true)]
    [InlineData(47, 20, true)] // once it shows, it holds from further away
    [InlineData(47, 23, false)]
    public void A_block_snaps_from_a_short_distance(int first, int further, bool snaps)
    {
        using var editor = new TestEditor("flag");
        BlockSvg dragged = editor.Lift(editor.Offered("show"));
        Vector2 socket = editor.PlaceOf(editor["whenflagclicked"].nextConnection!);
        // The difference of the two places would put the plug exactly on the socket; the added
        // vector then sets the distance under test.
        editor.MoveBy(socket - editor.PlaceOf(dragged.previousConnection!) + new Vector2(first, 0));
        editor.MoveBy(new Vector2(further, 0));
        editor.Release();

        Assert.Equal(snaps, dragged.GetParent() != null);
    }

    [Theory]
    [InlineData("nextcostume")]
    [InlineData("repeat")]
    public void A_preview_stays_while_the_hand_trembles(string offered)
    {
        using var editor = new TestEditor("flag show hide");
        BlockSvg held = editor.Lift(editor.Offered(offered));
        // Starts with the plug on the socket above "show", from where the loop leads it down past
        // the following places.
        editor.MoveBy(editor.PlaceOf(editor["show"].previousConnection!) - editor.PlaceOf(held.previousConnection!));
        // Each turn goes down, up and down again by one pixel, a net move of one, so 80 pixels are
        // covered. If a step back changed the preview, the gap would flicker open and shut under a
        // hand that is nearly still.
        for (int i = 0; i < 80; i++)
        {
            editor.MoveBy(Vector2.UnitY);
            string preview = editor.Scripts;
            editor.MoveBy(-Vector2.UnitY);
            Assert.Equal(preview, editor.Scripts);
            editor.MoveBy(Vector2.UnitY);
        }
    }

    /// <summary>
    /// The block comes from (fromX, fromY) away and stops tooLow pixels below the lower edge of the
    /// block named by "above", or over it if negative. On its way it passes other sockets whose
    /// previews push the blocks below them down; the drop must still go to the place that was aimed
    /// at.
    /// </summary>
    [Theory]
    [InlineData("flag show hide", "hide", 0, -240, 0, "whenflagclicked show hide nextcostume")]
    [InlineData("flag show hide", "show", 0, -240, 0, "whenflagclicked show nextcostume hide")]
    [InlineData("flag show hide", "show", 0, 240, 7, "whenflagclicked show nextcostume hide")]
    [InlineData("flag repeat(3) { show hide }", "hide", 0, -240, 0, "whenflagclicked repeat{show hide nextcostume}")]
    [InlineData("flag repeat(3) { show hide }", "hide", 0, 240, 7, "whenflagclicked repeat{show hide nextcostume}")]
    [InlineData("flag repeat(3) { show hide }", "hide", -240, 0, 7, "whenflagclicked repeat{show hide nextcostume}")]
    [InlineData("flag repeat(3) { show hide }", "repeat", 0, -240, -7, "whenflagclicked repeat{show hide} nextcostume")]
    public void A_block_joins_the_nearest_place_though_previews_opened_gaps_on_its_way(
        string script, string above, int fromX, int fromY, int tooLow, string result)
    {
        using var editor = new TestEditor(script);
        // Measured before the lift, while no preview has opened a gap, so it is the place as the
        // user sees it at the start.
        Vector2 end = editor.PlaceOf(editor[above].nextConnection!) + new Vector2(0, tooLow), way = new(fromX, fromY);
        BlockSvg dragged = editor.Lift(editor.Offered("nextcostume"));
        editor.MoveBy(end + way - editor.PlaceOf(dragged.previousConnection!));
        // 240 pixels in 60 steps are 4 at a time, slow enough for previews to open and close along
        // the way.
        for (int i = 0; i < 60; i++) editor.MoveBy(-way / 60);
        editor.Release();

        Assert.Equal(result, editor.Scripts);
    }

    /// <summary>
    /// A block with an empty mouth takes in what follows the place where it joins, so "flag show
    /// hide" with a "repeat" led under the hat becomes "whenflagclicked repeat{show hide}". In the
    /// last row the led stack ends in "stop", under which nothing can hang; joining right under the
    /// hat would throw "show" out, so the stack goes to the end of the script instead.
    /// </summary>
    [Theory]
    [InlineData("flag show hide", "forever", "previous", "whenflagclicked", "next", -160, 0, "whenflagclicked forever{show hide}")]
    [InlineData("flag show hide", "repeat", "previous", "whenflagclicked", "next", 0, -160, "whenflagclicked repeat{show hide}")]
    [InlineData("flag show hide", "repeat", "previous", "show", "next", -160, 0, "whenflagclicked show repeat{hide}")]
    [InlineData("flag if() { show }", "forever", "previous", "whenflagclicked", "next", -160, 0, "whenflagclicked forever{if{show}}")]
    [InlineData("flag show hide", "repeat", "SUBSTACK", "hide", "previous", -160, 0, "whenflagclicked show repeat{hide}")]
    [InlineData("flag show hide", "repeat", "SUBSTACK", "hide", "previous", 0, -160, "whenflagclicked show repeat{hide}")]
    [InlineData("show hide", "repeat", "SUBSTACK", "show", "previous", 0, -160, "repeat{show hide}")]
    [InlineData("show hide", "repeat", "previous", "show", "previous", -160, 0, "repeat{show hide}")]
    [InlineData("flag show|hide stop(all)", "hide", "previous", "whenflagclicked", "next", -160, 0, "whenflagclicked show hide stop")]
    public void A_stack_that_is_led_slowly_to_where_it_fits_joins_there_and_throws_nothing_out(
        string scripts, string dragged, string plug, string target, string socket, int fromX, int fromY, string result)
    {
        // A bar in the row separates scripts that stand apart in the workspace.
        using var editor = new TestEditor(scripts.Split('|'));
        Vector2 end = editor.PlaceOf(ConnectionOf(editor[target], socket)), way = new(fromX, fromY);
        // A block that the row's script text contains is taken from the workspace, together with
        // what hangs below it; otherwise it comes from the palette.
        BlockSvg held = editor.Lift(scripts.Contains(dragged) ? editor[dragged] : editor.Offered(dragged));
        editor.MoveBy(end + way - editor.PlaceOf(ConnectionOf(held, plug)));
        // 160 pixels in 40 steps, so again 4 at a time.
        for (int i = 0; i < 40; i++) editor.MoveBy(-way / 40);
        editor.Release();

        Assert.Equal(result, editor.Scripts);
    }

    /// <summary>
    /// With a finger the direction decides: (20, 40) is 63 degrees from the horizontal and takes
    /// the block, (10, -40) is 76 degrees and scrolls the list by those 40 pixels. The move (6, -8)
    /// is 10 pixels long and does neither. A mouse takes the block even when it moves straight up.
    /// </summary>
    [Theory]
    [InlineData(true, 20, 40, 1, 0)] // 63 degrees
    [InlineData(true, 10, -40, 0, 40)] // 76 degrees
    [InlineData(true, 6, -8, 0, 0)] // still a tap
    [InlineData(false, 0, -40, 1, 0)]
    public void A_drag_takes_a_palette_block_but_a_finger_along_the_palette_scrolls_it(
        bool byFinger, int x, int y, int blocks, int scrolled)
    {
        using var editor = new TestEditor();
        BlockSvg offered = editor.Offered("turnleft");
        editor.UsesFinger = byFinger;
        editor.Press(editor.Grip(offered));
        editor.MoveBy(new Vector2(x, y));
        editor.Release();

        Assert.Equal((blocks, scrolled), (editor.Workspace.topBlocks.Count, editor.Toolbox.Flyout.listView.scrollOffset.Y));
    }

    /// <summary>
    /// The places lie outside the scripts, except for "another window", where the pointer is over
    /// an empty place that would accept the drop and the program is left before the release.
    /// </summary>
    [Theory]
    [InlineData("stage", false)]
    [InlineData("sprites", false)]
    [InlineData("top bar", true)]
    [InlineData("beside the window", false)]
    [InlineData("another window", false)]
    [InlineData("another window", true)]
    public void A_drop_elsewhere_leaves_scripts_history_and_the_changed_mark_as_they_were(string where, bool fromPalette)
    {
        using var editor = new TestEditor("flag move(answer()) show hide");
        // Two drags and one undo leave something to undo as well as something to redo, so that a
        // cancelled drag which wrote to the history or cleared the redo steps would be noticed.
        editor.Drag(editor["hide"], editor.EmptyPlace);
        editor.Drag(editor["show"], editor.EmptyPlace + new Vector2(0, 120));
        editor.Keys(Key.LeftControl, Key.Z);
        // Cleared because the drags above have changed the project; from here on only the
        // cancelled drag could set it.
        editor.Program.Context.screen.Sb3Changed = false;
        var before = State();

        editor.Lift(fromPalette ? editor.Offered("broadcast") : editor["answer"]);
        editor.MoveTo(where switch
        {
            "stage" => new Vector2(100, 200),
            "sprites" => new Vector2(300, 700),
            "top bar" => editor.Tabs.worldBound.center with { Y = 20 },
            "beside the window" => new Vector2(1400, 300),
            _ => editor.EmptyPlace,
        });
        if (where == "another window") editor.Program.Leave();
        editor.Release();

        Assert.Equal(before, State());
        // The delete area shown during a drag must be hidden again, also when the drag ends
        // without a drop on the scripts.
        Assert.Equal(Toolkit.Display.None, UIHelper.DeleteAreaView!.resolvedStyle.display);

        (string, int, int, bool) State() => (
            ScriptOutline.Of(editor.Program["Fox"].blocks!) + editor.Scripts, editor.Workspace.UndoStack.Count,
            editor.Workspace.RedoStack.Count, editor.Program.Context.screen.Sb3Changed);
    }

    /// <summary>
    /// The project is saved while the block is still held, and the drop on the stage then takes the
    /// drag back. The scripts now differ from what was saved in mid-drag, so the project has to be
    /// marked as changed although the scripts look as they did at the start.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_drag_that_was_saved_is_a_change_when_it_is_taken_back(bool fromPalette)
    {
        using var editor = new TestEditor("flag show hide");
        editor.Lift(fromPalette ? editor.Offered("broadcast") : editor["hide"]);
        Task saving = ProjectSaver.SaveProjectSb3(editor.Program.Context, null);
        // Saving runs as a task that needs the program to go on, so the program is stepped until
        // the task completes, with the pointer still down.
        editor.Program.Until(() => saving.IsCompleted);
        editor.MoveTo(new Vector2(100, 200));
        editor.Release();
        Assert.Equal(("whenflagclicked show hide", true), (editor.Scripts, editor.Program.Context.screen.Sb3Changed));
    }

    /// <summary>
    /// The right edge of the tabs still deletes, one pixel further the stack is merely put down
    /// loose. Where the host fixes the blocks, the same drop leaves the script whole.
    /// </summary>
    [Theory]
    [InlineData(0, false, "whenflagclicked")]
    [InlineData(1, false, "whenflagclicked | show hide")]
    [InlineData(0, true, "whenflagclicked show hide")]
    public void A_drop_over_the_tabs_deletes(int rightOfThem, bool isLockedByHost, string result)
    {
        using var editor = new TestEditor("flag show hide");
        IDEProxy.StaticBlock = isLockedByHost;
        editor.Drag(editor["show"], new Vector2(editor.Tabs.worldBound.xMax + rightOfThem, 400));
        // The flag is static and would outlast this editor, so it is reset before the asserts,
        // which may throw.
        IDEProxy.StaticBlock = false;

        Assert.Equal(result, editor.Scripts);
        editor.Keys(Key.LeftControl, Key.Z);
        Assert.Equal("whenflagclicked show hide", editor.Scripts);
    }

    /// <summary>
    /// The new condition pushes the old one out, which becomes a loose block. It must lie on top of
    /// the script, or the user could neither see nor grab it; the redo has to put it in front again
    /// too.
    /// </summary>
    [Fact]
    public void A_condition_that_another_replaces_lies_in_front_of_the_script()
    {
        using var editor = new TestEditor("flag ifelse(lt(1, 2)) { say(Hello) } { show }");
        BlockSvg replaced = editor["lt"];
        editor.Drag(editor.Offered("and"), editor["if_else"].GetInput("CONDITION")!.connection!);
        Assert.True(IsSeen());
        editor.Keys(Key.LeftControl, Key.Z);
        // The undo has put the old condition back into its input and the new one is gone, so one
        // script is left.
        Assert.Single(editor.Workspace.topBlocks);
        editor.Keys(Key.LeftControl, Key.LeftShift, Key.Z);
        Assert.True(IsSeen());

        // Picks the topmost element at the block's grip and asks whether it belongs to that block;
        // a covering block would be picked instead.
        bool IsSeen() => replaced.GetParent() == null && replaced.blockView!.Contains(editor.Root.panel!.Pick(editor.Grip(replaced)));
    }

    [Fact]
    public void A_drop_that_would_make_a_script_too_long_stays_loose()
    {
        // 299 blocks leave room for one more: "hide" makes 300 and joins, while "nextcostume"
        // would make 301 and is refused.
        using var editor = new TestEditor(string.Join(' ', Enumerable.Repeat("show", 299)));
        editor.Drag(editor.Offered("hide"), editor["show"].nextConnection!);
        Assert.Single(editor.Workspace.topBlocks);

        editor.Drag(editor.Offered("nextcostume"), editor["show"].nextConnection!);

        Assert.Equal("Maximum code block limit exceeded, cant load!", editor.Confirm());
        // The refused block is not thrown away but remains as a script of its own beside the 300.
        Assert.Equal([1, 300], editor.Workspace.topBlocks.Select(BlockDeletion.Count).Order());
        // The workspace and the sprite's stored blocks must agree after the refusal, or the sprite
        // would run something other than what is shown.
        Assert.Equal(ScriptOutline.Of(editor.Workspace), ScriptOutline.Of(editor.Program["Fox"].blocks!));
    }

    /// <summary>
    /// Dragging the argument out of the definition hands over a copy: the reporter lands in the
    /// "STEPS" input, and the prototype still has its one child.
    /// </summary>
    [Fact]
    public void An_argument_that_is_dragged_out_of_its_definition_stays_there_too()
    {
        using var editor = new TestEditor("define(jump %s, height) move(1)");
        editor.Drag(editor["string_number"], editor["movesteps"].GetInput("STEPS")!.connection!);

        Assert.Equal("definition movesteps(number)", editor.Scripts);
        Assert.Single(editor["prototype"].GetChildren(false));
    }

    [Fact]
    public void A_second_finger_ends_a_press_but_not_a_drag()
    {
        using var editor = new TestEditor("move(10)") { UsesFinger = true };
        BlockSvg block = editor["movesteps"];
        editor.Press(editor.Grip(block));
        TapWithSecondFinger();
        editor.Release();
        // An undisturbed tap would have run the block and moved the sprite by ten; the second
        // finger has cancelled the press.
        Assert.Equal(0, editor.Program["Fox"].X);

        editor.Lift(block);
        TapWithSecondFinger();
        editor.MoveTo(editor.EmptyPlace);
        editor.Release();
        // The drag has carried on despite the second finger, and the block lies where the first
        // finger let it go.
        Assert.InRange(Vector2.Distance(editor.EmptyPlace, editor.Grip(block)), 0, 1);

        void TapWithSecondFinger()
        {
            editor.Program.Input.Touch(PointerAction.Down, 1100, 700, finger: 2);
            editor.Program.Input.Touch(PointerAction.Up, 1100, 700, finger: 2);
            editor.Program.Step(3);
        }
    }

    [Fact]
    public void A_block_that_is_held_while_another_finger_changes_the_sprite_is_put_down_where_it_is()
    {
        using var editor = new TestEditor("flag show", "hide") { UsesFinger = true };
        BlockSvg held = editor.Lift(editor["hide"]);
        // Brings up a preview under "show" first, so that the change of sprite happens with a
        // marker in the script.
        editor.Approach(held.previousConnection!, editor["show"].nextConnection!);
        Vector2 dog = editor.Root.QueryAll<StageAssetGirdItemView>().First(tile => tile.item?.name == "Dog").worldBound.center;
        editor.Program.Input.Touch(PointerAction.Down, dog.X, dog.Y, finger: 2);
        editor.Program.Input.Touch(PointerAction.Up, dog.X, dog.Y, finger: 2);
        editor.Program.Step(3);
        editor.Release();

        Assert.Equal("Dog", editor.Program.Targets.CurrentTarget!.GetName());
        RenderedTarget fox = editor.Program["Fox"];
        // Compares the workspace Fox has just left with its stored blocks: neither may keep a
        // marker or a half-finished drag that the other does not know of.
        Assert.Equal(ScriptOutline.Of(fox.workspace!), ScriptOutline.Of(fox.blocks!));
    }

    /// <summary>
    /// One tap toggles the script. If both taps of a double click did so, the second would undo the
    /// first, so a pair has to count as one: the first pair starts the script, the second stops it,
    /// and single taps then do the same.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_double_click_on_a_script_does_not_undo_itself(bool isInPalette)
    {
        using var editor = new TestEditor("forever { changex(0) }");
        BlockSvg script = isInPalette ? editor.Offered("forever") : editor["forever"];
        Assert.True(IsRunningAfter(clicks: 2));
        Assert.False(IsRunningAfter(clicks: 2));
        Assert.True(IsRunningAfter(clicks: 1));
        Assert.False(IsRunningAfter(clicks: 1));

        bool IsRunningAfter(int clicks)
        {
            editor.Program.Wait(0.6); // the next click is no part of the last double click
            for (; clicks > 0; clicks--) editor.Tap(script);
            return editor.Program.Runner.IsRunning;
        }
    }

    [Fact]
    public void Scripts_follow_a_drag_on_the_background_and_blocks_the_pointer_at_any_zoom()
    {
        using var editor = new TestEditor("show");
        Vector2 before = editor.Grip(editor["show"]);
        editor.Press(editor.EmptyPlace);
        editor.MoveBy(new Vector2(30, 120));
        editor.Release();
        Assert.InRange(Vector2.Distance(before + new Vector2(30, 120), editor.Grip(editor["show"])), 0, 1);

        // At half size a pixel on the screen is two units in the workspace, so a drag that mixed
        // them up would leave the block away from the pointer.
        editor.Workspace.RootView!.SetScale(0.5f);
        BlockSvg loose = editor.Drag(editor.Offered("hide"), editor.EmptyPlace);
        Assert.InRange(Vector2.Distance(editor.EmptyPlace, editor.Grip(loose)), 0, 1);
        editor.Drag(loose, editor["show"].nextConnection!);
        Assert.Equal("show hide", editor.Scripts);
    }

    /// <summary>
    /// The held stack is moved down by three notches of the wheel, out of reach of its socket.
    /// Turning the wheel by three then brings the script down to it, and the preview has to return
    /// although the pointer did not move.
    /// </summary>
    [Fact]
    public void The_wheel_scrolls_the_scripts_under_a_held_stack_and_the_preview_follows()
    {
        using var editor = new TestEditor("flag show");
        BlockSvg held = editor.Lift(editor.Offered("hide"));
        editor.Approach(held.previousConnection!, editor["show"].nextConnection!);
        editor.MoveBy(new Vector2(0, 3 * editor.Workspace.RootView!.mouseWheelScrollSize));
        Assert.DoesNotContain("MARKER", editor.Scripts);

        editor.Program.Input.Wheel(-3);
        editor.Program.Step(2);
        Assert.Contains("show MARKER", editor.Scripts);
        editor.Release();
        Assert.Equal("whenflagclicked show hide", editor.Scripts);
    }

    /// <summary>
    /// The endless loop at first changes nothing that can be seen. Once "changeyby" is dropped into
    /// it the sprite must rise without a second start, which shows that the running script has
    /// taken up the new block.
    /// </summary>
    [Fact]
    public void A_running_script_takes_a_change_and_ends_when_it_is_deleted()
    {
        using var editor = new TestEditor("forever { changex(0) }");
        editor.Tap(editor["forever"]);
        editor.Drag(editor.Offered("changeyby"), editor["changexby"].nextConnection!);
        editor.Program.Step(10);
        Assert.True(editor.Program["Fox"].Y > 0);

        editor.Drag(editor["forever"], editor.Tabs.worldBound.center);
        editor.Program.Step(10);
        Assert.False(editor.Program.Runner.IsRunning);
    }

    /// <summary>
    /// A name other than the first three is taken as that of an input, such as "STEPS" or
    /// "SUBSTACK". The rows have to name a connection which the block has.
    /// </summary>
    private static Connection ConnectionOf(Block block, string name) => name switch
    {
        "previous" => block.previousConnection!,
        "next" => block.nextConnection!,
        "output" => block.outputConnection!,
        _ => block.GetInput(name)!.connection!,
    };
}
