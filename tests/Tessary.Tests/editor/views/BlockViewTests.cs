/*
 * Checks how blocks are laid out, painted and typed into. Tests of single blocks build them in
 * ShownBlocks, find them by id and read places or pixels; those that need running scripts or
 * gestures use the whole program through TestEditor. An edit shows only after a layout, so they
 * step or wait between a change and its check.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Tests.Blocks;
using Toolkit;
using static Tessary.Tests.Editor.ShownBlocks;

namespace Tessary.Tests.Editor;

/// <summary>
/// Classes of one collection don't run side by side, which matters because the current workspace
/// and the selection are static.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class BlockViewTests
{
    [Theory]
    [InlineData(0.38f)]
    [InlineData(1)]
    [InlineData(4.5f)]
    public void Connections_lie_where_they_are_drawn_after_every_edit(float zoom)
    {
        using ShownBlocks shown = new(zoom: zoom);
        shown.Add(ContactSheetTests.Script);
        // Fixed numbers anchor the test: the loop below only compares connections with views and
        // would pass if both were off by the same amount. Here x is 20 + 8 and y is 109.
        Assert.Equal((28, 20 + 52 + 37), (shown["set"].nextConnection!.x, shown["set"].nextConnection!.y));
        // The order counts, as later edits use what earlier ones left: "random" is unplugged
        // before it goes into "say", and "move" before it goes into the second mouth of "if".
        Action[] edits =
        [
            () => shown["random"].GetChildren(true)[0].SetFieldValue("123456789", "NUM"),
            () => shown["random"].Unplug(),
            () => shown["say"].GetInput("MESSAGE")!.connection!.Connect(shown["random"].outputConnection!, true),
            () => shown["stop"].Dispose(),
            () => shown["move"].Unplug(true),
            () => shown["if"].GetStatementConnectionByIndex(1)!.Connect(shown["move"].previousConnection!, false),
            () => shown.Workspace.Language = Locale.LocaleLanguage.zh,
            () => shown["hat"].MoveBy(-300, 77),
        ];
        foreach (Action edit in edits)
        {
            edit();
            shown.Ui.Step(1);
            foreach (BlockSvg block in shown.Workspace.GetAllBlocks().Cast<BlockSvg>())
            {
                // A block with neither an output nor a previous connection, such as a hat, has no
                // corner to compare.
                if ((block.outputConnection ?? block.previousConnection) is not { } own) continue;
                // Dividing by the zoom leads back to workspace units. An output lies at the left
                // edge of its block, a previous connection 8 units to the right of it.
                Vector2 drawn = block.blockView!.worldBound.position / zoom + new Vector2(own == block.outputConnection ? 0 : 8, 0);
                // The partner of a joined connection must lie at the same spot; an unjoined one is
                // just checked twice.
                foreach (Connection end in new[] { own, own.targetConnection ?? own })
                {
                    Assert.True(end.inDB && Vector2.Distance(drawn, new(end.x, end.y)) < 1, $"{end} is at {end.x}, {end.y}, not {drawn}");
                }
            }
        }
    }

    [Theory]
    [InlineData(0.38f)]
    [InlineData(0.5f)]
    [InlineData(1)]
    [InlineData(1.73f)]
    public void Nothing_shines_through_a_stack_and_its_edges_are_sharp(float zoom)
    {
        using ShownBlocks shown = new(zoom: zoom);
        // The fractions put the stack between pixels, so its edges are sharp only if the drawing
        // aligns them.
        Rect stack = shown.Add(Stack([.. Enumerable.Range(0, 8).Select(_ => Block("looks_show"))]), 20.3f, 20.6f).blockView!.worldBound;
        using SKBitmap picture = shown.Picture();
        int column = (int)(stack.x + 8 * zoom);
        // Walks down one column through all eight blocks; lighter green would be the background
        // showing in a seam. Two pixels at either end are spared.
        for (int y = (int)stack.y + 2; y < stack.yMax - 2; y++) Assert.True(picture.GetPixel(column, y).Green < 100, $"gap at {y}");

        HashSet<string> edges = [];
        for (int i = 0; i < 8; i++)
        {
            int y = (int)(stack.y + stack.height * (i + 0.5f) / 8);
            // From the left border of the picture to just inside the block, at half the height of
            // row i. A value between 100 and 255 would be a half-covered, blurred pixel.
            byte[] across = [.. Enumerable.Range(0, (int)stack.x + 3).Select(x => picture.GetPixel(x, y).Green)];
            Assert.DoesNotContain(across, green => green is > 100 and < 255);
            edges.Add(Convert.ToHexString(across));
        }

        // One entry in the set means that the eight rows have the same left edge, pixel for pixel.
        Assert.Single(edges);
    }

    [Fact]
    public void Nothing_shines_through_between_an_arm_and_the_blocks_beside_it()
    {
        using ShownBlocks shown = new(zoom: 4);
        shown.Add(Block("control_forever", Mouth(Stack(Block("looks_show"), Block("looks_show", id: "second")))));
        // The corner where the arm, the first block and the second meet. At zoom 4, four pixels
        // are one unit inside it.
        Vector2 joint = shown["second"].blockView!.worldBound.position;
        using SKBitmap picture = shown.Picture();
        Assert.InRange(picture.GetPixel((int)joint.X + 4, (int)joint.Y + 4).Blue, 0, 50);
    }

    [Fact]
    public void A_mouth_loses_its_notch_while_its_stack_ends_in_a_cap()
    {
        using ShownBlocks shown = new();
        shown.Add(ContactSheetTests.Script);
        BlockView view = shown["if"].blockView!;
        Assert.Equal((true, false), (view.isMidTopFlat, view.isBottomTopFlat));
        // Without "stop" the stack in the mouth no longer ends in a cap, so the notch must come
        // back after the next layout.
        shown["stop"].Dispose();
        shown.Ui.Step(1);
        Assert.False(view.isMidTopFlat);
    }

    /// <summary>
    /// Switched off at once, the glow must linger; after half a second it has had its tenth and
    /// must go immediately.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(0.5, false)]
    public void A_glow_is_seen_for_a_tenth_of_a_second_at_least(double runSeconds, bool lingers)
    {
        using ShownBlocks shown = new();
        BlockSvg script = shown.Add(ContactSheetTests.Script);
        script.UpdateGlowingStack(true);
        shown.Ui.Wait(runSeconds);
        script.UpdateGlowingStack(false);
        Assert.Equal(lingers, Glows());
        shown.Ui.Wait(0.15);
        Assert.False(Glows());

        bool Glows()
        {
            using SKBitmap picture = shown.Picture();
            // Two pixels left of the stack, which begins at 20: dark there only while the glow
            // reaches beyond the edge.
            return picture.GetPixel(18, 200).Blue < 100;
        }
    }

    [Fact]
    public void A_running_script_glows_in_the_editor()
    {
        using var editor = new TestEditor("flag forever { move(1) }");
        editor.Program.Flag();
        editor.Program.Step(10);
        // One shadow each for the hat, the loop and the block in it.
        Assert.Equal(3, editor.Root.QueryAll<BlockShadow>().Count);
        // The loop doesn't end by itself, so the second flag is what stops it. The wait then
        // outlasts the tenth of a second a glow may linger.
        editor.Program.Flag();
        editor.Program.Wait(0.3);
        Assert.Empty(editor.Root.QueryAll<BlockShadow>());
    }

    [Fact]
    public void A_tapped_reporter_shows_its_value_until_the_next_press()
    {
        using var editor = new TestEditor("show");
        BlockSvg reporter = editor.Drag(editor.Offered("direction"), editor.EmptyPlace);
        editor.Tap(reporter.blockView!);
        editor.Program.Wait(0.4);

        ValueReportBox bubble = editor.Root.Q<ValueReportBox>()!;
        Assert.Equal("90", bubble.LabelView.text);
        Assert.InRange(bubble.worldBound.y - reporter.blockView!.worldBound.yMax, 0, 30);
        // The reporter lies at EmptyPlace itself, so the press goes 200 above it to miss the
        // block.
        editor.Tap(editor.EmptyPlace - new Vector2(0, 200));
        Assert.Null(editor.Root.Q<ValueReportBox>());
    }

    [Fact]
    public void Showing_a_sprite_in_either_language_changes_nothing()
    {
        using var editor = new TestEditor("flag repeat(3) { move(1) change(n, 1) }", "show");
        string before = editor.Program["Fox"].blocks!.ToXML();
        // The dog is shown in Chinese and the fox in English again, so the end equals the start.
        // TestEditor has cleared Sb3Changed, so if it is set now, showing alone did it.
        foreach (string sprite in new[] { "Dog", "Fox" })
        {
            editor.Program.Targets.ChangeTarget(editor.Program[sprite].Sprite, targetsListChanged: false, showFrameAnim: false);
            editor.Program.Context.CurrentLocale = sprite == "Dog" ? Locale.LocaleLanguage.zh : Locale.LocaleLanguage.en;
            editor.Program.Wait(0.5);
        }

        Assert.Equal((before, false), (editor.Program["Fox"].blocks!.ToXML(), editor.Program.Context.screen.Sb3Changed));
    }

    [Fact]
    public void Greying_is_taken_back_whole_and_leaves_nothing_in_the_pools()
    {
        using ShownBlocks shown = new();
        BlockSvg script = shown.Add(ContactSheetTests.Script);
        byte[] before = Pixels();
        script.BlockChangeToBleak(true);
        // Makes sure that greying can be seen at all; otherwise the comparison after it would
        // prove nothing.
        Assert.NotEqual(before, Pixels());
        script.BlockChangeToBleak(false);
        Assert.Equal(before, Pixels());

        // Disposed while still grey: if a view went back to its pool in that state, the new script
        // made from it would differ from the first picture.
        script.BlockChangeToBleak(true);
        script.Dispose();
        shown.Add(ContactSheetTests.Script);
        Assert.Equal(before, Pixels());

        byte[] Pixels()
        {
            shown.Ui.Step(20); // the picture of a resting stack has taken its place
            using SKBitmap picture = shown.Picture();
            return picture.Bytes;
        }
    }

    /// <summary>
    /// Angles end up above -180 and up to 180: 370 - 360 = 10, 190 - 360 = -170, and -180 becomes
    /// 180. A note stops at 130 and turns an empty text into 0, while an angle leaves letters
    /// alone.
    /// </summary>
    [Theory]
    [InlineData("math_angle", "NUM", "370", "10")]
    [InlineData("math_angle", "NUM", "190", "-170")]
    [InlineData("math_angle", "NUM", "-180", "180")]
    [InlineData("math_angle", "NUM", "abc", "abc")]
    [InlineData("note", "NOTE", "200", "130")]
    [InlineData("note", "NOTE", "", "0")]
    public void A_view_corrects_what_is_typed_but_not_what_is_loaded(string type, string name, string text, string corrected)
    {
        using ShownBlocks shown = new();
        Field field = shown.Add(Block(type)).GetField(name)!;
        field.SetValue(text);
        Assert.Equal(text, field.GetValueRaw());

        // Set to something else first. Otherwise "abc", which stays as it is, would pass even if
        // the view ignored the text.
        field.SetValue("1");
        ((FieldView)field.View!).SetText(text);
        Assert.Equal(corrected, field.GetValueRaw());
    }

    /// <summary>
    /// A minimum of 0 refuses the minus, and a precision of 1 refuses the point and the e. Without
    /// limits only the x is refused.
    /// </summary>
    [Theory]
    [InlineData("-10", "1", "7-")]
    [InlineData("0", "0.1", "7.e")]
    [InlineData("", "", "7.-e")]
    public void The_limits_of_a_number_decide_what_can_be_typed(string min, string precision, string allowed)
    {
        FieldNumberView view = new(min, "", precision);
        // Letters are tried one at a time, so the result keeps their order in "7.-ex".
        Assert.Equal(allowed, string.Concat("7.-ex".Where(letter => view.restrictor!.IsMatch(letter.ToString()))));
    }

    [Fact]
    public void A_growing_block_at_the_end_of_a_long_stack_is_laid_out_once()
    {
        using ShownBlocks shown = new();
        BlockSvg top = shown.Add(Stack([.. Enumerable.Range(0, 300).Select(i => Block("looks_show", id: "b" + i))]));
        int changes = 0;
        // Registered once the stack is there, to count what the new block causes.
        top.blockView!.RegisterCallback<GeometryChangedEvent>(_ => changes++);
        shown["b299"].nextConnection!.Connect(shown.Add(Block("looks_hide", id: "end")).previousConnection!, false);
        shown.Ui.Step(1);
        // One change for the whole stack, not one for each block above the new one. The end lies
        // at 20 + 301 * 37 = 11157, so the new block has been counted in.
        Assert.Equal((1, 20 + 301 * 37), (changes, shown["end"].nextConnection!.y));
    }
}
