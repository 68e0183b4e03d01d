/*
 * Checks the lessons' screen from outside: the tests click, type and drag in a running program,
 * let it step, and then look at its elements, its state or the pixels of its picture. Tests of the
 * screen start from LessonScreen, those that handle blocks wrap a program in a TestEditor, and
 * those of whole lessons open a sample with SampleLesson. The steps between an action and its
 * check matter, since panels slide and layouts settle over several of them. ShowsCode tells from
 * the picture whether the scripts are in sight.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Tests.Blocks;
using Tessary.Tests.Editor;
using Tessary.Tests.Lessons;
using Tessary.Tests.VM;
using Toolkit;

namespace Tessary.Tests.Ide;

/// <summary>
/// WidgetKit.view, DropDownKit.view and BlockworkStatics.currentWorkspace are static, so programs
/// that ran side by side would get in each other's way. xunit runs the tests of one collection one
/// after another.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class LessonScreenTests
{
    [Fact]
    public void A_run_hides_the_code_until_the_eye_is_tapped_and_keeps_the_drawer_shut()
    {
        using var program = LessonScreen.Course();
        program.Flag();
        program.Step(20);
        Assert.False(ShowsCode(program));
        program.Click("HiddenBtn");
        Assert.True(ShowsCode(program));
        program.Click("LeftTop");
        Assert.False(program.Context.uiManager.IsRoleEditingState);

        // Hides the code again, so that its return below is due to the second Flag and not to an
        // eye that was left open.
        program.Click("HiddenBtn");
        program.Flag();
        program.Step(20);
        Assert.True(ShowsCode(program));
        Assert.False(program.Root.Required("HiddenBtn").IsSeen());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_text_that_is_edited_keeps_its_size_and_covers_nothing_beside_it(bool isLesson)
    {
        using var editor = new TestEditor(isLesson ? LessonScreen.Course() : new TestProgram());
        var say = (BlockSvg)Xml.DomToBlock(Xml.FirstElementOf("""
            <block type='looks_say'><value name='MESSAGE'>
              <shadow type='text'><field name='TEXT'>Good morning to you</field></shadow></value></block>
            """)!, editor.Workspace);
        say.MoveBy(100, 200);
        editor.Program.Step(3);
        // The first child is the shadow block that holds the text.
        VisualElement text = ((BlockSvg)say.GetChildren(true)[0]).GetSvgRoot()!;
        editor.Tap(text);
        editor.Program.Step(30);
        FieldInputBox box = WidgetKit.view!.Q<FieldInputBox>()!;
        Assert.Equal(text.worldBound.width, box.worldBound.width, tolerance: 3);
        // The block's text and the box can be drawn at different scales, so the sizes on the
        // screen are compared and not the font sizes.
        Assert.Equal(SizeOnScreen(text.Q<FieldTextInputView>()!.labelInternal!), SizeOnScreen(box.InputBox), tolerance: 0.1);

        // World width over layout width is the scale in force: a font of 20 in a label laid out
        // 100 wide and drawn 150 wide counts as 30.
        static float SizeOnScreen(VisualElement text) => text.resolvedStyle.fontSize * text.worldBound.width / text.layout.width;
    }

    [Theory]
    [InlineData(1120, 165)] // the sun
    [InlineData(1030, 500)] // a hill
    public void A_colour_of_the_surroundings_is_picked_as_it_is_seen(int x, int y)
    {
        using var editor = new TestEditor(LessonScreen.Course());
        var touching = (BlockSvg)Xml.DomToBlock(Xml.FirstElementOf("""
            <block type='sensing_touchingcolor'><value name='COLOR'><shadow type='colour_picker'/></value></block>
            """)!, editor.Workspace);
        touching.MoveBy(100, 200);
        editor.Program.Step(3);
        // Read before the picker opens, so that nothing of it covers the place.
        using var screen = editor.Program.ReadPicture();
        // x and y are pixels from the top left: in a picture 800 high, y 165 is row 635.
        var seen = screen[x, screen.Height - y]; // its rows count from the bottom
        var field = (FieldColourSlider)touching.GetChildren(true)[0].inputList[0].fieldRow[0];
        editor.Tap(field.View!);
        editor.Program.Step(20);
        editor.Tap(DropDownKit.view!.Q("eyedropper")!);
        // Tap takes the panel's units, so the pixels are divided by its scale.
        editor.Tap(new Vector2(x, y) / editor.Root.panel!.scale);
        Assert.Equal($"#{seen.R:X2}{seen.G:X2}{seen.B:X2}", field.GetValueRaw());
    }

    [Fact]
    public void The_surroundings_fill_every_window()
    {
        using var program = LessonScreen.Course();
        // The shapes are wider (1.82 and 1.78) and narrower (1.25) than the 1.6 of the screen's
        // own units, so surroundings that kept to 1.6 would leave a strip empty.
        foreach (var (width, height) in ((int, int)[])[(1366, 749), (1280, 1024), (1920, 1080)])
        {
            program.Resize(width, height);
            program.Step(3);
            using var picture = program.ReadPicture();
            // Row 1 is near the bottom, so these are the two lower corners.
            Assert.InRange(picture[width - 2, 1].G, 50, 255); // grass, not black
            Assert.InRange(picture[1, 1].G, 50, 255);
        }
    }

    [Fact]
    public void The_bin_breaks_no_Chinese_word()
    {
        using var editor = new TestEditor(LessonScreen.Course());
        editor.Program.Context.CurrentLocale = Locale.LocaleLanguage.zh;
        editor.Program.Step(3);
        editor.Lift((BlockSvg)editor.Workspace.topBlocks[0]);
        Label hint = editor.Root.Required<Label>("DeleteHint");
        // The breaks within the text must be enough: a line wider than the label would be wrapped
        // by it, perhaps inside a word. The lower bound of 1 refuses an empty line.
        Assert.All(hint.text.Split('\n'), line => Assert.InRange(hint.MeasureTextWidth(line), 1, hint.layout.width));
    }

    [Fact]
    public void A_sprite_is_seen_beyond_the_edge_of_the_stage()
    {
        using var program = LessonScreen.WithOpenDrawer();
        // The stage reaches from -240 to 240, so about half of Tess hangs over the left edge.
        program["Tess"].setXY(-240, 0, force: true);
        program.Step(3);
        var edge = program.Context.uiManager.StagePlace;
        using var picture = program.ReadPicture();
        Assert.InRange(picture[(int)edge.Left - 10, (int)edge.MidY].B, 0, 120); // the sky and the hills behind it are paler
    }

    [Theory]
    [InlineData("TopPart")]
    [InlineData("InputName")]
    public void A_press_on_the_chosen_tile_renames_its_sprite(string part)
    {
        using var program = LessonScreen.WithOpenDrawer();
        // Tile 0 is the stage and tile 1 is Tess, who is chosen from the start, so one click is
        // enough.
        program.Click(program.Context.uiManager.StageAssetPanel!.TileAt(1)!.Required(part));
        program.Step(4);
        program.Input.Type("Bo");
        program.Input.TapKey(Engine.Key.Return);
        program.Step(3);
        Assert.Equal("Stage Bo", program.Names);
    }

    [Fact]
    public void The_open_drawer_puts_the_code_away_and_shows_its_hand_only_once()
    {
        using var program = LessonScreen.WithOpenDrawer();
        VisualElement back = program.Root.Required("FullList").Required("BackBtn");
        Assert.False(ShowsCode(program));
        program.Wait(20);
        program.Click(program.Context.uiManager.StageAssetPanel!.TileAt(0)!);
        // No hand may show 20 after the tap on the tile, which is 40 after the drawer opened; 11
        // later it must be there.
        program.Wait(20);
        Assert.False(HasHand());
        program.Wait(11);
        Assert.True(HasHand());

        program.Click(back);
        Assert.Equal("Stage", program.Root.Required<Label>("TargetName").text);
        program.Click("LeftTop");
        program.Click(program.Context.uiManager.StageAssetPanel!.TileAt(1)!);
        // Longer than the 31 after a tap that brought out the hand the first time.
        program.Wait(40);
        Assert.False(HasHand());
        program.Click(back);
        Assert.True(ShowsCode(program));

        bool HasHand() => back.Children().OfType<LottieElement>().Count() == 2; // beside the arrow
    }

    [Fact]
    public void A_tab_that_was_scrolled_into_view_stays_there_when_it_opens_the_palette()
    {
        using var program = LessonScreen.Course();
        ToolBoxView tabs = program.Context.uiManager.ToolBoxView!;
        tabs.OptionList.verticalScroller.value = 200;
        program.Step(3);
        // Single fails the test if tab 6 is missing or there twice. The 40 steps that follow give
        // the palette time to slide in, and the scroller must still stand at 200 after that.
        program.Click(tabs.QueryAll<BlockOptionItemView>().Single(tab => tab.index == 6));
        program.Step(40);
        Assert.Equal((6, 200), (tabs.curSelectedIndex, tabs.OptionList.verticalScroller.value));
    }

    [Fact]
    public void The_palette_covers_the_stage_so_it_stays_closed_after_a_drag()
    {
        using var editor = new TestEditor(LessonScreen.Course());
        // The default project has blocks already, so the drop is measured as one more than before.
        int before = editor.Workspace.topBlocks.Count;
        editor.Tap(editor.Tabs.Q<BlockOptionItemView>()!);
        editor.Program.Step(40); // it has slid in
        editor.Drag(editor.Offered("hide"), editor.EmptyPlace);
        Assert.Equal((before + 1, false), (editor.Workspace.topBlocks.Count, editor.Tabs.flyoutIsShowing));
    }

    [Fact]
    public void A_script_that_runs_without_the_flag_can_ask()
    {
        using var program = LessonScreen.Course();
        // The A key starts this script without a Flag, so the answer box must not depend on one.
        ScriptText.Store(program["Tess"], "key(a) sensing_askandwait");
        program.Input.TapKey(Engine.Key.A);
        program.Step(10);
        Assert.True(program.Root.Required<AnswerView>().IsSeen());
    }

    [Fact]
    public void A_lesson_that_waits_for_a_polled_hat_runs_until_the_button_stops_it()
    {
        using var program = LessonScreen.Course();
        var scripts = program["Tess"].blocks!;
        // Goes over a copy, since RemoveBlock changes what is being listed. The default scripts
        // must go: their "forever" would keep the run alive by itself, and the test would not show
        // that a waiting hat does.
        foreach (string script in scripts.scripts.ToArray()) scripts.RemoveBlock(script);
        ScriptText.Store(program["Tess"], "greater(TIMER, 0.2) move(10)");
        // The same button starts and then stops. In the first 60 steps the timer passes 0.2 and
        // the hat fires once, so X is 10, yet the run goes on; after the second click it is over
        // and X is still 10.
        foreach (bool runs in new[] { true, false })
        {
            program.Click(program.Context.uiManager.StageViewPanel!.StartBtn);
            program.Step(60);
            Assert.Equal((runs, 10), (program.Context.uiManager.IsVMRunningState, Math.Round(program["Tess"].X)));
        }
    }

    [Theory]
    [InlineData("A", 0)]
    [InlineData("B", 300)]
    public void A_guided_lesson_is_passed_with_one_tap_or_drag_and_can_be_left(string lesson, float dragged)
    {
        using var program = SampleLesson.AsStudent(lesson);
        program.Flag();
        Assert.False(program.Runner.Starting);
        program.Click(program.Bar.LanguageBtn);
        program.Step(10);
        Vector2 loose = program.CentreOf("Blocks1");
        // The guide's loose block must lie on a real one, within 1 unit, or the drag would miss
        // it.
        Assert.Contains(
            BlockworkStatics.currentWorkspace!.topBlocks.Cast<BlockSvg>(),
            block => Vector2.Distance(block.blockView!.worldBound.center, loose) < 1);
        // With 0 the press and the release fall on one place, which makes a tap.
        program.Drag(loose, loose + new Vector2(dragged, 0));
        // The lesson must be passed even while the loop is told that nothing has changed.
        program.Loop.HasChanged = () => false; // nobody looks
        program.Until(() => program.Dialog != null);
        Assert.Equal(Texts.LessonPassed.In(Locale.LocaleLanguage.zh), program.Message);

        program.Click(program.Dialog!.CancelBtn!);
        Assert.Null(program.Root.Q<ClassGuideView>()); // the scripts are the child's now
        program.Click(program.Bar.BackBtn);
        // A question may come before the lesson is left; if it does, it is confirmed.
        if (program.Dialog is { } question) program.Click(question.ConfirmBtn!);
        program.Until(() => program.StartPage != null);
    }

    [Theory]
    [InlineData("2")] // with coins that spin
    [InlineData("6")]
    public void A_lesson_that_nobody_touches_is_not_drawn(string lesson)
    {
        using var program = SampleLesson.AsStudent(lesson);
        // Lets the opening settle, so that the count begins with a screen at rest.
        program.Step(30);
        program.Wait(20);
        program.Step(30);
        int drawn = 0;
        program.Loop.StageDrawing.Add(_ => drawn++);
        program.Step(60);
        Assert.Equal(0, drawn);
    }

    [Fact]
    public void Starting_over_brings_the_lesson_back_as_it_began()
    {
        using var program = SampleLesson.AsStudent("1");
        string hero = program.Hero().GetName();
        program.Hero().SetName("Changed");
        program.Click(program.Bar.RedoBtn);
        // The click runs inside Reopen because confirming opens the lesson anew; the hero is then
        // looked up again and not kept from before.
        program.Reopen(() => program.Click(program.Dialog!.ConfirmBtn!));
        Assert.Equal(hero, program.Hero().GetName());
        Assert.True(VEStaticData.isDravo);
    }

    /// <summary>Whether the default project's "forever" is drawn: nothing else is orange so far to the left.</summary>
    private static bool ShowsCode(TestProgram program)
    {
        var picture = program.ReadPicture();
        // Searches columns 120 to 319 (200 is a count, not an end) over the full height, and stops
        // at the first pixel that fits.
        return Enumerable.Range(120, 200).Any(x => Enumerable.Range(0, picture.Height).Any(y => picture[x, y] is { R: > 245, B: < 30 }));
    }
}
