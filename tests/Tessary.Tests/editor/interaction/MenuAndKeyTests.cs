/*
 * Checks what menus, keys and the clipboard do to scripts, and that each action can be undone as
 * one step. The tests open a context menu or press keys in an editor built from script texts, then
 * compare the outline of the workspace and often the menu's own text, in which brackets mark
 * entries that cannot be chosen. Copies pass through the static clipboard in BlockworkStatics, so
 * they survive a change of sprite. Custom block tests call the callbacks of Procedures directly
 * with a new design. Key presses act on the block tapped before, hence the taps that come first.
 */
using System.Numerics;
using System.Xml;
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Proxy;
using Tessary.Tests.Blocks;
using Tessary.Tests.VM;
using Tessary.VM;
using Toolkit;

namespace Tessary.Tests.Editor;

[Collection(EditorCollection.Name)]
public class MenuAndKeyTests
{
    private const string StillUsed = "To delete a block definition, first remove all uses of the block";

    /// <summary>
    /// "repeat" counts itself and the two blocks in its mouth, but not the number in its input nor
    /// the block below, which moves up to close the gap. The hat goes alone and leaves its script
    /// standing, and a copy of "hide" comes without the rest of the script.
    /// </summary>
    [Theory]
    [InlineData("repeat", false, "Delete 3 Blocks", "whenflagclicked nextcostume")]
    [InlineData("repeat", true, "Delete 3 Blocks", "whenflagclicked nextcostume")]
    [InlineData("whenflagclicked", false, "Delete Block", "repeat{show hide} nextcostume")]
    [InlineData("hide", false, "Duplicate", "whenflagclicked repeat{show hide} nextcostume | hide")]
    public void The_menu_of_a_block_does_what_it_says_in_one_step(string block, bool byFinger, string option, string result)
    {
        using var editor = new TestEditor("flag repeat(2) { show hide } looks_nextcostume") { UsesFinger = byFinger };
        editor.OpenMenu(editor.Grip(editor[block]));
        editor.Choose(option);
        // An empty menu text means that the choice has closed the menu.
        Assert.Equal((result, ""), (editor.Scripts, editor.Menu));

        editor.OpenMenu(editor.EmptyPlace);
        editor.Choose("Undo");
        Assert.Equal("whenflagclicked repeat{show hide} nextcostume", editor.Scripts);
    }

    /// <summary>
    /// Cutting takes the block with its inputs, its mouth and everything below it, unlike the
    /// menu's deletion, which leaves the blocks below in place.
    /// </summary>
    [Theory]
    [InlineData("repeat", "whenflagclicked", "repeat(xposition){show hide} nextcostume")]
    [InlineData("xposition", "whenflagclicked repeat{show hide} nextcostume", "xposition")]
    [InlineData("whenflagclicked", "", "whenflagclicked repeat(xposition){show hide} nextcostume")]
    public void What_is_cut_is_what_can_be_pasted(string block, string left, string pasted)
    {
        using var editor = new TestEditor("flag repeat(motion_xposition()) { show hide } looks_nextcostume");
        editor.Tap(editor[block]);
        editor.Keys(Key.LeftControl, Key.X);
        Assert.Equal(left, editor.Scripts);
        editor.Keys(Key.LeftControl, Key.Z);
        Assert.Equal("whenflagclicked repeat(xposition){show hide} nextcostume", editor.Scripts);
        // Redoing the cut removes the script again without a new copy, so the paste must still
        // find the blocks in the clipboard.
        editor.Keys(Key.LeftControl, Key.LeftShift, Key.Z);
        editor.Keys(Key.LeftControl, Key.V);
        // Cutting the hat leaves nothing behind, so there is no first script and no separator.
        Assert.Equal(left == "" ? pasted : $"{left} | {pasted}", editor.Scripts);
    }

    [Fact]
    public void Where_the_host_fixes_the_blocks_no_key_or_menu_adds_deletes_or_redesigns_one()
    {
        using var editor = new TestEditor("define(jump %s, height) call(jump %s, 3) set(n, motion_xposition())", "hide", "show");
        // Deleting before the lock puts a step into the history whose undo would add a block
        // again; it is the one the three undos below must not reach.
        editor.Tap(editor["hide"]);
        editor.Keys(Key.Delete);
        string before = ScriptOutline.Of(editor.Workspace);
        editor.Tap(editor["show"]);
        // Copied while this is still allowed, so that the later paste fails because of the lock
        // and not for want of something to paste.
        editor.Keys(Key.LeftControl, Key.C);
        BlockSvg offered = editor.Offered("movesteps");
        IDEProxy.StaticBlock = true;
        editor.Drag(offered, editor.EmptyPlace);
        foreach (Key[] keys in (Key[][])[[Key.LeftControl, Key.V], [Key.LeftControl, Key.X], [Key.Delete]]) editor.Keys(keys);
        editor.Drag(editor["string_number"], editor.EmptyPlace);
        editor.Drag(editor["xposition"], editor.EmptyPlace);
        // Moving is still allowed: the reporter can be pulled out of its input. The argument of
        // the definition stays, since dragging it would create a copy.
        Assert.Equal("show | definition call setvariableto | xposition", editor.Scripts);
        for (int steps = 0; steps < 3; steps++) editor.Keys(Key.LeftControl, Key.Z); // the oldest was before the blocks were fixed

        Assert.Equal("[Duplicate], Add Comment, [Delete Block]", MenuAt(editor.Grip(editor["show"])));
        Assert.Equal("Add Comment, [Delete 4 Blocks], [Edit]", MenuAt(editor.Grip(editor["definition"])));
        // Undo is disabled although the older deletion was never taken back, and redo is offered
        // for the reporter's move.
        Assert.Equal("[Undo], Redo, Clean up Blocks, Add Comment, [Delete 5 Blocks]", MenuAt(editor.EmptyPlace));
        var variable = (FieldDropdown)editor["setvariableto"].GetField("VARIABLE")!;
        // The entry for deleting the variable is missing, because that would delete its blocks as
        // well.
        Assert.Equal(["n", "Rename variable"], variable.GetOptions()!.Select(option => option.Text));
        // The reporter is back in its input and "hide" is still gone.
        Assert.Equal(before, ScriptOutline.Of(editor.Workspace));

        string MenuAt(Vector2 place)
        {
            editor.OpenMenu(place);
            return editor.Menu;
        }
    }

    [Fact]
    public void The_menu_of_the_workspace_deletes_all_but_the_lessons_scripts_after_asking()
    {
        using var editor = new TestEditor("flag move(1)", "show", "flag magicblocks_magicGoNext", "define(#judge*) hide");
        editor.OpenMenu(editor.EmptyPlace);
        Assert.StartsWith("[Undo], [Redo], Clean up Blocks,", editor.Menu);
        // Three are the hat, "move" and "show". The script with the magic block and the "#judge*"
        // definition are neither counted nor deleted.
        editor.Choose("Delete 3 Blocks");
        Assert.Equal("Delete all 3 blocks?", editor.Confirm());
        Assert.Equal("whenflagclicked magicGoNext | definition hide", editor.Scripts);

        editor.Program.Context.CurrentLocale = Locale.LocaleLanguage.zh;
        // Opens the menu close to the lower right corner of the window, where it would stick out
        // if it were not shifted.
        editor.OpenMenu(new Vector2(1270, 790) - new Vector2(10));
        // With just the lesson's scripts left there is nothing to tidy or delete, so these entries
        // are disabled, while the deletion above can still be undone.
        Assert.Matches(@"^撤销, \[重做\], \[整理积木\],.*\[删除 0 积木\]$", editor.Menu);
        // A rectangle that equals its intersection with the root lies wholly inside it.
        Assert.Equal(ContextMenu.contextMenuView!.worldBound, ContextMenu.contextMenuView.worldBound.Intersect(editor.Root.worldBound));
    }

    /// <summary>
    /// Each script appends its own digit to one variable when the flag is clicked, so the variable
    /// spells out the order in which they started.
    /// </summary>
    [Fact]
    public void Scripts_start_in_their_old_order_after_undo_and_in_a_saved_file()
    {
        using var editor = new TestEditor([.. "1234".Select(number => $"flag set(order, join(var(order), {number}))")]);
        editor.OpenMenu(editor.EmptyPlace);
        // Four scripts of four blocks each: hat, set, join and the variable's reporter.
        editor.Choose("Delete 16 Blocks");
        editor.Confirm();
        editor.Keys(Key.LeftControl, Key.Z);
        editor.Drag(Script(2), editor.Tabs.worldBound.center);
        editor.Keys(Key.LeftControl, Key.Z);
        // Script 2 was deleted alone and brought back; had it been added at the end, the result
        // would be "1342".
        Assert.Equal("1234", Run());

        editor.Drag(Script(1), editor.Tabs.worldBound.center);
        editor.Tap(Script(2));
        editor.Keys(Key.LeftControl, Key.C);
        editor.Keys(Key.LeftControl, Key.V);
        // Script 1 is gone and the pasted copy of script 2 starts last, hence 2, 3, 4, 2. The
        // saved file has to keep that order.
        Assert.Equal("2342", Run());
        editor.SaveAndReopen();
        Assert.Equal("2342", Run());

        BlockSvg Script(int number) =>
            (BlockSvg)editor.Workspace.GetAllBlocks().First(block => block.GetFieldValue("TEXT") == $"{number}").GetRootBlock();

        string Run()
        {
            Variable order = editor.Program.Targets.Stage!.variables[ScriptText.IdOf("order")];
            // Emptied before each run, or the digits of earlier runs would stay in front.
            order.value = "";
            editor.Program.Flag();
            return order.value.ToString()!;
        }
    }

    /// <summary>
    /// The palette would cover scripts in the corner, so its opening shifts them by 290, from 20 to
    /// 310. In the second row the editor goes to Dog and back before that, and the shift must still
    /// take place.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("Dog Fox")]
    public void Scripts_that_are_cleaned_up_stand_in_the_corner_and_an_opening_palette_moves_them_beside_it(string spritesBetween)
    {
        using var editor = new TestEditor("flag show", "hide");
        editor.OpenMenu(editor.EmptyPlace);
        editor.Choose("Clean up Blocks");
        Assert.Equal((20, 20), Corner());
        foreach (string sprite in spritesBetween.Split(' ', StringSplitOptions.RemoveEmptyEntries)) Show(editor, sprite);
        editor.Tap(editor.Tab("Looks"));
        Assert.Equal((310, 20), Corner());

        editor.Tap(editor.EmptyPlace); // closes the palette
        editor.Tap(editor.Tab("Looks"));
        // Closing and opening the palette again ends at the same place; the shift must not add up.
        Assert.Equal((310, 20), Corner());

        (int, int) Corner()
        {
            editor.Program.Step(10); // the canvas has followed
            Vector2 way = editor["whenflagclicked"].blockView!.worldBound.position - editor.Workspace.RootView!.worldBound.position;
            return ((int)MathF.Round(way.X), (int)MathF.Round(way.Y));
        }
    }

    /// <summary>
    /// The views of both sprites sit in one scrolling area. Tidying Fox's scripts makes the palette
    /// shift those, but Dog's were not tidied, so the palette opens there without touching the
    /// scroll offset.
    /// </summary>
    [Fact]
    public void Cleaned_up_scripts_of_one_sprite_move_none_of_another()
    {
        using var editor = new TestEditor("flag show", "hide");
        WorkspaceView area = editor.Workspace.RootView!;
        Show(editor, "Dog");
        area.ZoomReset();
        Show(editor, "Fox");
        editor.OpenMenu(editor.EmptyPlace);
        editor.Choose("Clean up Blocks");
        Show(editor, "Dog");
        Vector2 before = area.CurrentView!.ScrollOffset;
        editor.Tap(editor.Tab("Looks"));
        Assert.Equal((true, before), (editor.Tabs.flyoutIsShowing, area.CurrentView.ScrollOffset));
    }

    [Fact]
    public void Only_a_held_pointer_chooses_and_a_press_elsewhere_closes_the_menu()
    {
        using var editor = new TestEditor("show");
        // toDelete is the way from the point where the menu opens to its "Delete Block" entry.
        Vector2 grip = editor.Grip(editor["show"]), toDelete = new(40, 70);
        editor.OpenMenu(grip);
        editor.MoveTo(grip + toDelete);
        // The pointer rests over the entry with no button held; however long it hovers, nothing is
        // chosen.
        editor.Program.Step(200);
        Assert.Equal("Duplicate, Add Comment, Delete Block", editor.Menu);
        editor.Tap(new Vector2(100, 200));
        Assert.Equal(("show", ""), (editor.Scripts, editor.Menu));

        // The finger that opened it trembles and lifts; the next time it slides to an item.
        editor.UsesFinger = true;
        // A slide of (4, 7) is too short to reach an entry, so the block stays; one of (40, 70)
        // ends on "Delete Block" and removes it.
        foreach (var (way, result) in new[] { (new Vector2(4, 7), "show"), (toDelete, "") })
        {
            editor.Press(grip - Vector2.One);
            // Holding the finger still for this long opens the menu, and the finger stays down for
            // the slide.
            editor.Program.Step(50);
            editor.MoveBy(way);
            editor.Release();
            Assert.Equal(result, editor.Scripts);
            // After the first round the menu is still open and has to go before the next press.
            editor.Keys(Key.Escape);
        }
    }

    [Fact]
    public void Whoever_hesitates_on_a_block_of_the_palette_can_still_drag_it()
    {
        using var editor = new TestEditor();
        editor.Press(editor.Grip(editor.Offered("movesteps")));
        // The long rest must not use up the press, which has to remain the possible start of a
        // drag.
        editor.Program.Step(90);
        editor.MoveTo(editor.EmptyPlace);
        editor.Release();

        Assert.Equal("movesteps", editor.Scripts);
    }

    /// <summary>
    /// Four ways to delete lead to the same check. While a call exists each one is refused with the
    /// same message and changes nothing.
    /// </summary>
    [Theory]
    [InlineData("menu")]
    [InlineData("drag")]
    [InlineData("delete key")]
    [InlineData("cut")]
    public void A_definition_goes_only_when_nothing_calls_it(string how)
    {
        using var editor = new TestEditor("define(jump)", "call(jump)");
        string before = ScriptOutline.Of(editor.Workspace);
        Delete();
        Assert.Equal(StillUsed, editor.Confirm());
        Assert.Equal(before, ScriptOutline.Of(editor.Workspace));
        // A refused cut may not fill the clipboard either, or a definition that was never removed
        // could be pasted.
        Assert.Null(BlockworkStatics.clipboardXml);

        editor.Drag(editor["call"], editor.Tabs.worldBound.center);
        Delete();
        Assert.Equal("", editor.Scripts);
        // With its definition gone, the custom block has to vanish from the palette as well.
        Assert.DoesNotContain(editor.Palette, block => block.realtype == "procedures_call");

        void Delete()
        {
            BlockSvg definition = editor["definition"];
            if (how == "drag")
            {
                editor.Drag(definition, editor.Tabs.worldBound.center);
                return;
            }

            // The two key variants also open the menu first, so the keys are pressed with the
            // definition as the block in question and its menu showing.
            editor.OpenMenu(editor.Grip(definition));
            if (how == "menu") editor.Choose("Delete Block");
            else editor.Keys(how == "cut" ? [Key.LeftControl, Key.X] : [Key.Delete]);
        }
    }

    [Fact]
    public void What_was_in_an_input_that_a_custom_block_loses_lies_beside_the_call()
    {
        using var editor = new TestEditor("define(jump %s, height) show", "flag call(jump %s, plus(1, 2)) hide");
        BlockSvg call = editor["call"], held = editor["operator_add"];
        (string, Vector2) before = State();
        // Applies a design without inputs to the existing block. The call loses the input that
        // holds the sum, and the sum becomes a loose block which may not overlap the call.
        Procedures.editProcedureCallbackFactory("jump %s", editor.Workspace)(WithoutInputs());
        editor.Program.Step(3);
        (string, Vector2) after = State();
        Assert.Equal("definition show | whenflagclicked call hide | add", after.Item1);
        Assert.False(held.blockView!.worldBound.Overlaps(call.blockView!.worldBound));

        editor.Keys(Key.LeftControl, Key.Z);
        Assert.Equal(before, State());
        editor.Keys(Key.LeftControl, Key.LeftShift, Key.Z);
        Assert.Equal(after, State());

        (string, Vector2) State() => (editor.Scripts, held.blockView!.worldBound.position);
    }

    /// <summary>
    /// The first definition is made only to learn where a new one lands. It is removed, the loose
    /// block is put 40 pixels below that place, and the second definition then has to keep clear of
    /// it.
    /// </summary>
    [Fact]
    public void A_new_definition_covers_no_block_close_below_it()
    {
        using var editor = new TestEditor("gotoxy(1, 2)");
        BlockSvg loose = editor["gotoxy"];
        loose.MoveBy(0, 300);
        editor.Program.Step(2);
        Rect place = Define();
        editor["definition"].Dispose();
        Vector2 way = new Vector2(place.x, place.yMax + 40) - loose.blockView!.worldBound.position;
        loose.MoveBy(way.X, way.Y);
        editor.Program.Step(2);
        Assert.False(Define().Overlaps(loose.blockView.worldBound));

        Rect Define()
        {
            Procedures.createProcedureCallbackFactory(editor.Workspace)(WithoutInputs());
            return editor["definition"].blockView!.worldBoundingBox;
        }
    }

    /// <summary>
    /// The copied block hangs inside a script and is not its top block. The paste has to go by
    /// where it is seen, so it must land within 110 pixels of the original, but not exactly on it.
    /// </summary>
    [Fact]
    public void A_copy_of_a_block_inside_a_script_is_pasted_near_it()
    {
        using var editor = new TestEditor("flag show");
        editor.Drag(editor["whenflagclicked"], editor.EmptyPlace);
        Vector2 original = editor.Grip(editor["show"]);
        editor.Tap(editor["show"]);
        editor.Keys(Key.LeftControl, Key.C);
        editor.Keys(Key.LeftControl, Key.V);

        Assert.Equal("whenflagclicked show | show", editor.Scripts);
        Assert.InRange(Vector2.Distance(original, editor.Grip((BlockSvg)BlockworkStatics.selected!)), 1, 110);
    }

    [Theory]
    [InlineData("stop(all)", 0)]
    [InlineData("penup stop(all)", 8)] // beside the blocks, as if it hung on the one above
    public void What_is_pasted_where_a_script_lies_covers_none_of_its_blocks_and_looks_joined_to_none(string script, int beside)
    {
        using var editor = new TestEditor("flag show hide show show", script);
        var copied = (BlockSvg)editor.Workspace.GetTopBlocks(true)[1];
        // The second script is laid over "hide" before the cut, so a paste at its old place would
        // cover a block. In the second row it is 8 pixels further right, where it would look
        // attached to the block above.
        Vector2 covered = editor.Grip(editor["hide"]), way = editor["hide"].Corner - copied.Place;
        copied.MoveBy(way.X + beside, way.Y);
        editor.Program.Step(2);
        editor.Tap(copied);
        editor.Keys(Key.LeftControl, Key.X);
        editor.Keys(Key.LeftControl, Key.V);

        var pasted = (BlockSvg)BlockworkStatics.selected!;
        // At least 40 pixels away leaves the covered block visible, and at most 120 keeps the copy
        // near where it was cut.
        Assert.InRange(Vector2.Distance(covered, editor.Grip(pasted)), 40, 120);
        Vector2 place = pasted.Place;
        // Bumping pushes apart blocks that lie close enough to look joined without being so; a
        // place that does not change proves that the paste kept its distance.
        pasted.BumpNeighbours();
        Assert.Equal(place, pasted.Place);
    }

    [Fact]
    public void Paste_goes_to_the_edited_sprite_and_never_doubles_a_definition()
    {
        using var editor = new TestEditor("define(jump) show");
        editor.Tap(editor["definition"]);
        editor.Keys(Key.LeftControl, Key.C);
        editor.Keys(Key.LeftControl, Key.V);
        // The sprite has this definition already, so the paste adds nothing.
        Assert.Equal("definition show", editor.Scripts);

        editor.Program.Targets.ChangeTarget(editor.Program["Dog"].Sprite, false, false);
        editor.Keys(Key.LeftControl, Key.V);
        editor.Keys(Key.LeftControl, Key.V);
        // In Dog the first paste adds the definition and the second finds it there.
        Assert.Equal("definition show", editor.Scripts);
        Assert.Single(editor.Palette, block => block.realtype == "procedures_call");

        // One undo is enough to empty the workspace, so the refused second paste has left no step
        // in the history.
        editor.Keys(Key.LeftControl, Key.Z);
        Assert.Equal("", editor.Scripts);
        Assert.DoesNotContain(editor.Palette, block => block.realtype == "procedures_call");
        editor.Keys(Key.LeftControl, Key.LeftShift, Key.Z);
        Assert.Equal("definition show", editor.Scripts);
    }

    /// <summary>
    /// "to" is the sprite that gets the paste, "known" the one that already owns a variable
    /// "hearts". Dog takes its own or the stage's if there is one, and gets a new one otherwise. On
    /// the stage a new variable is seen by all sprites, and since Fox has its own "hearts" the name
    /// becomes "hearts2".
    /// </summary>
    [Theory]
    [InlineData("Dog", "", "Dog: hearts")]
    [InlineData("Dog", "Dog", "Dog: hearts")] // it has one already
    [InlineData("Dog", "Stage", "Stage: hearts")]
    [InlineData("Stage", "", "Stage: hearts2")]
    public void A_pasted_script_has_a_variable_of_its_new_sprite(string to, string known, string expected)
    {
        using var editor = new TestEditor("show");
        RenderedTarget[] targets = [editor.Program["Fox"], editor.Program["Dog"], editor.Program.Targets.Stage!];
        targets[0].CreateVariable("lives", "", "id");
        // An empty "known" matches no target, which leaves knownId null and makes the later check
        // of the id hold trivially.
        string? knownId = targets.FirstOrDefault(each => each.GetName() == known)?.CreateVariable("hearts", "", null)!.id;
        Xml.DomToWorkspace(Xml.TextToDom("""
            <xml><block type='data_setvariableto' x='50' y='200'><field name='VARIABLE' id='id' variabletype=''>lives</field>
              <next><block type='data_changevariableby'><field name='VARIABLE' id='id' variabletype=''>lives</field></block></next>
            </block></xml>
            """), editor.Workspace);
        editor.Program.Step(3);
        editor.Tap(editor["setvariableto"]);
        editor.Keys(Key.LeftControl, Key.C);
        // Renamed after the copy, so the clipboard still says "lives"; the paste has to use the
        // name the variable has now.
        targets[0].RenameVariable("id", "hearts");

        editor.Program.Targets.ChangeTarget(targets.Single(each => each.GetName() == to).Sprite!, false, false);
        editor.Keys(Key.LeftControl, Key.V);
        editor.Keys(Key.LeftControl, Key.V); // means the same variable
        IVariableModel[] used = [.. editor.Workspace.GetAllBlocks().SelectMany(block => block.GetVarModels()).Distinct()];
        // Single fails if the pasted blocks do not all mean one variable, or if more than one
        // target owns it.
        RenderedTarget owner = targets.Single(each => each.variables.ContainsValue((Variable)used.Single()));
        Assert.Equal(expected, $"{owner.GetName()}: {used[0].VariableName}");
        Assert.Equal(knownId ?? used[0].VariableId, used[0].VariableId);
        // Fox's variable and one other: neither the two blocks of the script nor the second paste
        // may create more.
        Assert.Equal(2, targets.Sum(each => each.variables.Values.Count(variable => variable.type == "")));
        Assert.Contains(editor.Palette, block => block.realtype == "data_variable" && block.GetVarModels()[0] == used[0]);

        editor.Keys(Key.LeftControl, Key.Z);
        editor.Keys(Key.LeftControl, Key.Z);
        // Two undos take back both pastes. A variable that the paste created goes with them, one
        // that existed before stays.
        Assert.Equal(known != "", targets.Any(each => each.variables.ContainsKey(used[0].VariableId)));
    }

    /// <summary>
    /// The key deletes the selected "show" alone and "hide" stays. A press on the stage, an open
    /// dialog or a drag in progress comes between, and then the key must not reach the scripts.
    /// </summary>
    [Theory]
    [InlineData("nothing", "hide")]
    [InlineData("a press on the stage", "show hide")]
    [InlineData("a dialog", "show hide")]
    [InlineData("a drag", "show hide")]
    public void The_delete_key_works_only_while_the_scripts_are_meant(string between, string result)
    {
        using var editor = new TestEditor("show hide");
        editor.Tap(editor["show"]);
        if (between == "a press on the stage") editor.Tap(new Vector2(20, 80));
        if (between == "a dialog") editor.Program.Context.screen.ShowConfirm("Really?", false, null);
        if (between == "a drag") editor.Lift(editor["show"]);
        editor.Program.Step(2);
        editor.Keys(Key.Backspace);

        Assert.Equal(result, editor.Scripts);
    }

    private static void Show(TestEditor editor, string sprite)
    {
        editor.Program.Targets.ChangeTarget(editor.Program[sprite].Sprite, false, false);
        // Gives the workspace of the newly chosen sprite time to be shown and laid out before a
        // place in it is read.
        editor.Program.Step(10);
    }

    /// <summary>
    /// The design of a new custom block before anything was added to it, which serves both to
    /// create a definition and to strip an existing one of its inputs.
    /// </summary>
    private static XmlElement WithoutInputs() => (XmlElement)Procedures.newProcedureMutation(Locale.LocaleLanguage.en).FirstChild!;
}
