/*
 * Exercises the editor's block palette with simulated taps, drags and wheel turns, and checks what
 * then shows on the panel. xUnit makes a new instance for each test, so each has its own
 * TestEditor and disposes it at the end. Layout settles only after some frames: Shown steps them
 * itself, while some direct reads of views follow an explicit Program.Step. Lessons are set up by
 * putting a BlockWhiteList into the context and then calling RefreshToolbox, in that order.
 */
using System.Numerics;
using System.Xml;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.Ide;
using Toolkit;

namespace Tessary.Tests.Editor;

/// <summary>
/// Tests of one xUnit collection do not run at the same time, which matters because these go
/// through static state such as BlockworkStatics and ContextMenu.currentOptions.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class PaletteTests : IDisposable
{
    private readonly TestEditor _editor = new();

    private string TabNames => string.Join(' ', _editor.Toolbox.categoryMenu.categories.Select(category => category.name));

    /// <summary>The heading at the top of the open palette, and the tab that is chosen.</summary>
    private (string? Heading, string? Tab) Shown
    {
        // Reading this runs 30 frames, so it also moves the editor on in time.
        get
        {
            _editor.Program.Step(30); // it has glided there
            // Picks what a pointer would hit at a fixed offset from the corner of the palette.
            // With the palette closed no label is found there, and the cast gives null for the
            // heading.
            VisualElement? atTop = _editor.Root.panel!.Pick(_editor.Toolbox.Flyout.View.worldBound.position + new Vector2(40, 28));
            return ((atTop as Label)?.text, _editor.Tabs.Q<BlockOptionItemView>(className: "selected")?.Q<Label>()!.text);
        }
    }

    public void Dispose() => _editor.Dispose();

    [Fact]
    public void Tabs_open_scroll_follow_and_close_the_palette()
    {
        Assert.Equal(("Motion", "Motion"), Shown);
        _editor.Tap(_editor.Tab("My Blocks"));
        Assert.Equal(("My Blocks", "My Blocks"), Shown);
        // No tab is tapped here: fetching the loudness block is enough to move the choice from My
        // Blocks to Sensing.
        _editor.Offered("loudness");
        Assert.Equal("Sensing", Shown.Tab);
        _editor.Tap(_editor.Tab("Sensing"));
        Assert.Equal((null, null), Shown);
        _editor.Tap(_editor.Tab("Looks"));
        Assert.Equal(("Looks", "Looks"), Shown);

        // The stage has fewer blocks above.
        _editor.Program.Targets.ChangeTarget(_editor.Program.Targets.Stage!.Sprite, false, false);
        Assert.Equal(("Looks", "Looks"), Shown);
        // The first block of the whole palette is one of Looks, because Motion has only a label
        // for the stage. So the blocks were replaced while the category stayed.
        Assert.Equal("looks_switchbackdropto", _editor.Palette[0].realtype);
        _editor.Tap(_editor.EmptyPlace);
        Assert.Equal((null, null), Shown);
    }

    /// <summary>
    /// Each row drops the lifted block at a height of 300 and another x. The palette is closed
    /// during the drag, and null means that it stays closed afterwards.
    /// </summary>
    [Theory]
    [InlineData(900, "Looks")]
    [InlineData(600, null)] // it would cover the block
    [InlineData(410, "Looks")] // over the tabs the block is deleted
    [InlineData(200, "Looks")] // from the stage it goes back
    public void The_palette_opens_again_after_a_drag(float x, string? heading)
    {
        _editor.Tap(_editor.Tab("Looks"));
        _editor.Program.Step(30); // it has glided there
        _editor.Lift(_editor.Palette.First(block => block.realtype == "looks_say"));
        Assert.Equal((null, null), Shown);
        _editor.MoveTo(new Vector2(x, 300));
        _editor.Release();
        Assert.Equal((heading, heading), Shown);
    }

    [Fact]
    public void The_palette_stays_at_its_category_when_blocks_above_it_grow_or_are_added()
    {
        _editor.Tap(_editor.Tab("Events"));
        // The palette is filled again for the other sprite while Events is chosen, so the scroll
        // position has to follow the category and not keep an old offset.
        _editor.Program.Targets.ChangeTarget(_editor.Program["Dog"].Sprite, false, false);
        _editor.Program.Step(30); // the blocks have their final heights
        _editor.Drag(_editor.Palette.First(block => block.realtype == "event_whenflagclicked"), _editor.EmptyPlace);
        Assert.Equal(("Events", "Events"), Shown);

        _editor.Tap(_editor.Tab("My Blocks"));
        _editor.Program.Step(30); // it has glided there
        // The pointer has to be over the palette for the wheel to reach it. The small turn leaves
        // the list a little off, before the new variable adds blocks further up.
        _editor.MoveTo(_editor.Toolbox.Flyout.View.worldBound.center);
        _editor.Program.Input.Wheel(-0.1f); // the tab stays chosen
        _editor.Program.Step(2);
        _editor.Workspace.CreateVariable("score", "", null, false, false, false);
        Assert.Equal(("My Blocks", "My Blocks"), Shown);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_script_or_a_note_that_is_moved_leaves_the_palette_as_it_was(bool isNote)
    {
        BlockSvg block = _editor.Drag(_editor.Offered("movesteps"), _editor.EmptyPlace);
        if (isNote)
        {
            _editor.OpenMenu(_editor.EmptyPlace - new Vector2(0, 250));
            _editor.Choose("Add Comment");
        }

        // The same move is made with the palette open and then closed, since it must neither close
        // nor open it.
        _editor.Tap(_editor.Tab("Sound"));
        Assert.Equal(("Sound", "Sound"), Shown);
        Move();
        Assert.Equal(("Sound", "Sound"), Shown);
        _editor.Tap(_editor.Tab("Sound"));
        Move();
        Assert.Equal((null, null), Shown);

        void Move()
        {
            _editor.Press(isNote ? _editor.Root.Q<ZedavuzBubbleView>()!.TopBar.worldBound.center : _editor.Grip(block));
            _editor.MoveBy(new Vector2(12, 20));
            _editor.Release();
        }
    }

    [Fact]
    public void A_lesson_chooses_categories_blocks_and_values_and_more_can_be_added()
    {
        _editor.Program.Context.whiteList = new BlockWhiteList
        {
            whiteList = new() { ["motion"] = ["motion_movesteps", "motion_gotoxy"] },
            whiteListXml =
                new() { ["motion_movesteps"] = Chosen("motion_movesteps", "STEPS"), ["motion_gotoxy"] = Chosen("motion_gotoxy", "X") },
        };
        _editor.Program.Targets.RefreshToolbox(true, false);
        // Both blocks were chosen with 50, but only the steps show it. The other reads 0 because
        // its inputs follow the position of the sprite, as a later test shows with -12 and 8.
        Assert.Equal(["move 50 steps", "go to x: 0 y: 0"], _editor.Palette.Select(block => block.ToString()));

        foreach (string extension in new[] { "Pen", "Music" })
        {
            AddCategory(extension);
            Assert.Equal((extension, extension), Shown);
        }

        // Pen was added before Music, yet comes after it: the menu does not keep the order of
        // adding.
        Assert.Equal("Motion Music Pen", TabNames);
        Assert.False(_editor.Program.Context.screen.Sb3Changed);

        static XmlElement Chosen(string type, string input) => (XmlElement)Xml.TextToDom(
            $"<block type='{type}'><value name='{input}'><shadow type='math_number'>"
            + "<field name='NUM'>50</field></shadow></value></block>")!;
    }

    [Fact]
    public void The_sprite_that_a_lesson_chose_for_a_block_gives_way_only_in_its_own_palette()
    {
        var program = _editor.Program;
        OfferPointTowards("Dog");
        Assert.Equal("point towards Dog", Assert.Single(_editor.Palette).ToString());
        program.Targets.ChangeTarget(program["Dog"].Sprite, false, false);
        // Dog is not offered as a target to itself, so the mouse-pointer takes its place. The
        // palette is read after the switch and after two more fillings, to show that the result is
        // stable.
        for (int filling = 0; filling < 3; filling++)
        {
            Assert.Equal("point towards mouse-pointer", Assert.Single(_editor.Palette).ToString());
            program.Targets.RefreshToolbox(true, false);
        }

        program.Targets.ChangeTarget(program["Fox"].Sprite, false, false);
        // Dog is back for Fox, so the substitute was not written into the lesson's XML.
        Assert.Equal("point towards Dog", Assert.Single(_editor.Palette).ToString());
    }

    [Fact]
    public void A_lesson_can_offer_a_block_with_a_sprite_that_the_menus_of_students_leave_out()
    {
        // The pattern matches names that start with # and end with *, such as #Dog*. It is static
        // and would reach later tests, hence the reset in the finally block.
        BlockworkStatics.SetVariableNameIgnoreRegex(@"^#(.*?)\*$");
        try
        {
            _editor.Program["Dog"].SetName("#Dog*");
            for (int filling = 0; filling < 2; filling++)
            {
                OfferPointTowards("#Dog*");
                Assert.Equal("point towards #Dog*", Assert.Single(_editor.Palette).ToString());
            }
        }
        finally
        {
            BlockworkStatics.SetVariableNameIgnoreRegex(null);
        }
    }

    [Fact]
    public void Added_categories_push_none_out_of_sight()
    {
        AddCategory("Pen");
        AddCategory("Music");
        _editor.Program.Step(30); // the tabs have scrolled to the added one

        Rect column = _editor.Tabs.OptionList.worldBound;
        List<BlockOptionItemView> tabs = _editor.Tabs.QueryAll<BlockOptionItemView>();
        // Counts tabs that lie wholly inside the column; one that is cut by an edge would bring
        // the number below 11.
        Assert.Equal(11, tabs.Count(tab => tab.worldBound.y >= column.y && tab.worldBound.yMax <= column.yMax));
    }

    [Fact]
    public void Long_blocks_lie_on_the_ground_of_the_palette_while_the_pointer_is_there()
    {
        VisualElement sheet = _editor.Toolbox.Flyout.View.Q("Sheet")!;
        _editor.Tap(_editor.Tab("Variables"));
        _editor.MoveTo(_editor.Toolbox.Flyout.View.worldBound.center);
        _editor.Program.Step(30); // it has glided there
        Assert.False(IsSeen());
        _editor.Workspace.CreateVariable("things", "list", null, false, false, false);
        _editor.Program.Step(2);
        Assert.True(IsSeen());

        AddCategory("Music");
        _editor.Program.Step(30);
        BlockSvg drum = _editor.Offered("playDrumForBeats");
        // The sheet has to reach past the right end of the long block, not merely be visible.
        Assert.Equal((true, true), (IsSeen(), sheet.worldBound.xMax > drum.blockView!.worldBound.xMax));

        // It covers the zoom buttons and scripts only until the pointer comes there.
        _editor.MoveTo(_editor.Root.Q<ZoomControlView>()!.ZoomInBtn.worldBound.center);
        Assert.False(IsSeen());

        Scroller bar = _editor.Toolbox.Flyout.listView.verticalScroller;
        float before = bar.value;
        _editor.Press(bar.thumb.worldBound.center);
        _editor.MoveBy(new Vector2(0, -200));
        _editor.Release();
        Assert.True(bar.value < before);

        bool IsSeen() => sheet.resolvedStyle is { display: Display.Flex, visibility: Visibility.Visible };
    }

    [Fact]
    public void The_palette_follows_the_project_and_the_language()
    {
        var program = _editor.Program;
        _editor.Workspace.CreateVariable("score", "", null, false, false, false);
        Assert.Equal("set score to 0", TextOf("setvariableto"));
        _editor.OpenMenu(_editor.Grip(_editor.Offered("data_variable")));
        // The options are read once the menu is open. The second one removes the variable, and the
        // data_ blocks go with it.
        _editor.Choose(ContextMenu.currentOptions![1].text!);
        Assert.DoesNotContain(_editor.Palette, block => block.realtype!.StartsWith("data_"));

        _editor.Offered("pointtowards").GetInputTargetBlock("TOWARDS")!.SetFieldValue("Dog", "TOWARDS");
        Assert.Contains("Dog", TextOf("pointtowards"));
        program.Targets.Remove(program["Dog"]);
        program["Fox"].deleteCostume(0);
        // Halves on both sides of zero: -12.5 is shown as -12 and 7.5 as 8. Rounding halves away
        // from zero would give -13 and fail.
        program["Fox"].setXY(-12.5, 7.5, force: true);
        program.Step(5);
        Assert.Equal("switch costume to hare", TextOf("switchcostumeto"));
        Assert.Equal("point towards mouse-pointer", TextOf("pointtowards"));
        Assert.Equal("go to x: -12 y: 8", TextOf("gotoxy"));

        program.Context.CurrentLocale = Locale.LocaleLanguage.zh;
        Assert.StartsWith("运动 外观", TabNames);
        Assert.Equal("说 你好！", TextOf("say"));

        // The underscore makes the whole last part of the type match, so "say" finds looks_say and
        // not a longer name with the same ending.
        string TextOf(string type) => _editor.Palette.First(block => block.realtype!.EndsWith("_" + type)).ToString();
    }

    [Fact]
    public void New_definitions_are_seen_beside_the_palette_and_their_blocks_follow_in_it()
    {
        _editor.Press(_editor.EmptyPlace);
        _editor.MoveBy(new Vector2(-300, -300));
        _editor.Release();
        _editor.Tap(_editor.Tab("My Blocks"));
        foreach (string code in new[] { "jump", "act", "bow", "cry", "dig", "draw", "duck" }) Define(code); // more than one column
        Procedures.editProcedureCallbackFactory("jump", _editor.Workspace)(Mutation("hop"));
        _editor.Program.Step(5);

        // The block hop was defined first, as jump, yet stands last here, which fits an order by
        // name.
        Assert.Equal(["duck", "hop"], _editor.Palette.TakeLast(2).Select(block => block.ToString()));
        // Picking at the grip gives the topmost element, so this fails where the palette covers a
        // definition.
        foreach (BlockSvg definition in _editor.Workspace.topBlocks.Cast<BlockSvg>())
            Assert.True(definition.blockView!.Contains(_editor.Root.panel!.Pick(_editor.Grip(definition))));

        for (int number = 0; number < 30; number++) Define($"fill {number}"); // there is no free place left
        BlockSvg[] all = [.. _editor.Workspace.topBlocks.Cast<BlockSvg>()];
        Rect[] places = [.. all.Select(definition => definition.blockView!.worldBoundingBox)];
        // Each place overlaps itself, so exactly one hit means that no two definitions overlap.
        Assert.All(places, place => Assert.Single(places, other => other.Overlaps(place)));
        Assert.True(all[^1].blockView!.Contains(_editor.Root.panel!.Pick(_editor.Grip(all[^1]))));

        void Define(string code) => Procedures.createProcedureCallbackFactory(_editor.Workspace)(Mutation(code));

        static XmlElement Mutation(string code)
        {
            var mutation = (XmlElement)Procedures.newProcedureMutation(Locale.LocaleLanguage.en).FirstChild!;
            mutation.SetAttribute("proccode", code);
            return mutation;
        }
    }

    [Fact]
    public void A_check_box_shows_the_monitor_of_the_edited_sprite()
    {
        var monitors = _editor.Program.Context.monitorManager.monitorState;
        _editor.Program.Context.uiManager.Change(() => _editor.Tap(Box()));
        // The key holds the id of the sprite, so Fox's monitor leaves the box of the same block
        // clear for Dog.
        Assert.Equal([_editor.Program["Fox"].id + "_xposition"], monitors.Keys);

        _editor.Program.Targets.ChangeTarget(_editor.Program["Dog"].Sprite, false, false);
        Assert.False(Box().isChecked);
        _editor.Program.Targets.ChangeTarget(_editor.Program["Fox"].Sprite, false, false);
        Assert.True(Box().isChecked);
        _editor.Program.Context.monitorManager.RemoveAllMonitor();
        Assert.False(Box().isChecked);

        // Finds the box anew at each call, after three frames, because filling the palette can
        // replace the view that was found before.
        LocCheckBox Box()
        {
            _editor.Program.Step(3);
            return _editor.Offered("xposition").blockView!.checkBoxContainer!.Q<LocCheckBox>()!;
        }
    }

    [Fact]
    public void A_tapped_block_of_the_palette_runs_and_changes_no_script()
    {
        // The order matters: the first tap moves Fox by the block's 10 steps, and the second shows
        // the x position that came of it, 10.
        _editor.Tap(_editor.Offered("movesteps"));
        _editor.Tap(_editor.Offered("xposition"));

        Assert.Equal("10", DropDownKit.GetContentView()!.Q<Label>()!.text);
        Assert.Empty(_editor.Program["Fox"].blocks!.scripts);
    }

    [Fact]
    public void Edits_count_while_the_palette_is_filled_over_several_frames()
    {
        Task change = _editor.Program.Targets.ChangeTargetAsync(_editor.Program.Targets.Stage!.Sprite!, false);
        // The task is not awaited, so the condition runs while the filling is under way. Events
        // switched off between frames would lose what the user edits meanwhile.
        _editor.Program.Until(() =>
        {
            Assert.True(Events.IsEnabled());
            return change.IsCompleted;
        });

        Assert.True(change.IsCompletedSuccessfully);
        _editor.Drag(_editor.Offered("whenstageclicked"), _editor.EmptyPlace);
        Assert.Single(_editor.Program.Targets.Stage.blocks!.scripts);
    }

    /// <summary>Fills the palette with the only block of a lesson.</summary>
    private void OfferPointTowards(string sprite)
    {
        // Replaces the whole white list, so earlier choices do not remain. The sprite name goes
        // into the XML as it is and must hold no characters special to XML.
        _editor.Program.Context.whiteList = new BlockWhiteList
        {
            whiteList = new() { ["motion"] = ["motion_pointtowards"] },
            whiteListXml = new()
            {
                ["motion_pointtowards"] = (XmlElement)Xml.TextToDom(
                    "<block type='motion_pointtowards'><value name='TOWARDS'><shadow type='motion_pointtowards_menu'>"
                    + $"<field name='TOWARDS'>{sprite}</field></shadow></value></block>")!,
            },
        };
        _editor.Program.Targets.RefreshToolbox(true, false);
    }

    private void AddCategory(string name)
    {
        _editor.Tap(_editor.Tabs.MoreModulesBtn!);
        // Single throws unless exactly one item bears the name, which has to be the title as
        // shown.
        _editor.Tap(_editor.Root.QueryAll<LocNormalFoldoutItem>().Single(item => item.Title.text == name));
    }
}
