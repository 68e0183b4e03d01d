/*
 * Tests fields that are edited by typing, with the keyboard, the number pad or an input method,
 * and what ends or moves such an edit. Tests open an EditedField, send steps through Do and
 * compare the stored value. The editor's state is also read from statics: WidgetKit for the input
 * box and its owner, DropDownKit for the pad, and Events for the group that joins one visit's
 * changes into one undo step. That group must be closed again when the edit ends.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.Tests.Blocks;
using Toolkit;

namespace Tessary.Tests.Editor;

[Collection(EditorCollection.Name)]
public class TypingTests
{
    /// <summary>
    /// Number fields drop characters they can't use and turn full-width digits into plain ones,
    /// while "say" keeps them. In a whole-number field "-1.5e2" loses its minus, point and e and
    /// becomes 152. Directions wrap round, so -190 becomes 170. Escape brings back the initial 10
    /// but leaves the field open. Do splits its steps at blanks, which is why the blank after "你好"
    /// isn't expected in the result.
    /// </summary>
    [Theory]
    [InlineData("movesteps", "25", "25")]
    [InlineData("movesteps", "1.2.3x", "1.2.3")]
    [InlineData("repeat", "-1.5e2", "152")] // a whole number
    [InlineData("movesteps", "#button-5 #button-3 #button-7 #button-delete", "53")]
    [InlineData("movesteps", "1 #button-2 3 [Left] #button-. #button-0", "12.03")] // pad and keyboard share the caret
    [InlineData("movesteps", "7 #button-delete #button-delete #button--", "-")]
    [InlineData("movesteps", "25 #button-1 [Escape]", "10")]
    [InlineData("movesteps", "－１２．５", "-12.5")]
    [InlineData("pointindirection", "4。5", "4.5")]
    [InlineData("say", "１２．５。", "１２．５。")]
    [InlineData("say", "你好 <b>&😀", "你好<b>&😀")]
    [InlineData("say", "[Backspace]", "")]
    [InlineData("pointindirection", "-190", "170")]
    [InlineData("pointindirection", "4 5 e", "90")] // no number
    public void One_visit_stores_the_value_and_is_one_step_of_undo(string block, string steps, string expected)
    {
        using var edited = new EditedField(block);
        string before = edited.Stored;
        edited.Open();
        edited.Do(steps);
        Assert.True(edited.IsOpen);
        edited.Do("[Return]");
        Assert.Equal((expected, expected, false), (edited.Stored, edited.Field.GetText(), edited.IsOpen));
        Assert.False(DropDownKit.IsVisible());

        // EditedField clears the undo stack once the block is in place, so anything on it comes
        // from this visit. A visit that ends with the old value must leave nothing to undo.
        Assert.Equal(expected != before, edited.Editor.Workspace.HasUndoStack());
        edited.Do("[LeftControl+Z]");
        Assert.Equal((before, false), (edited.Stored, edited.Editor.Workspace.HasUndoStack()));
    }

    /// <summary>
    /// Selecting by word could stop at the minus or the point of -0.15. Typing 3 then gives exactly
    /// "3" only if the whole number was selected.
    /// </summary>
    [Fact]
    public void A_double_click_selects_the_whole_number()
    {
        using var edited = new EditedField("movesteps");
        edited.Open();
        edited.Do("-0.15 [Return]");
        // The wait separates the tap that Open made from the two that form the double click.
        edited.Editor.Program.Wait(1);
        for (int click = 0; click < 2; click++) edited.Editor.Tap(edited.Field.View!);
        edited.Do("3 [Return]");
        Assert.Equal("3", edited.Stored);
    }

    /// <summary>
    /// The tap lands 1 inside the left edge of the box. The keys that follow must still reach the
    /// field, and one Backspace has to clear the old text for "Hi" to stand alone.
    /// </summary>
    [Fact]
    public void A_press_on_the_rim_of_an_open_field_leaves_it_the_keyboard()
    {
        using var edited = new EditedField("say");
        edited.Open();
        edited.Editor.Program.Wait(1);
        Rect box = edited.Field.viewBundle!.inputbox!.worldBound;
        edited.Editor.Tap(new Vector2(box.xMin + 1, box.center.Y));
        edited.Do("[Backspace] Hi [Return]");
        Assert.Equal(("Hi", false), (edited.Stored, edited.IsOpen));
    }

    /// <summary>
    /// "45e" is no number, so however the edit is ended the field must fall back to 90, close its
    /// box and pad, and leave no event group open.
    /// </summary>
    [Theory]
    [InlineData("empty place")]
    [InlineData("stage")]
    [InlineData("start")]
    [InlineData("other sprite")]
    [InlineData("wheel")]
    [InlineData("closing")]
    public void Turning_elsewhere_ends_the_edit_first(string turn)
    {
        using var edited = new EditedField("pointindirection");
        var (editor, program) = (edited.Editor, edited.Editor.Program);
        edited.Open();
        edited.Do("45e");
        Assert.True(edited.Field.viewBundle!.inputbox!.ClassListContains("blockwork-invalid-input"));

        if (turn == "empty place") editor.Tap(editor.EmptyPlace + new Vector2(150, 100));
        if (turn == "stage") editor.Tap(UIHelper.StageView!.StagePanel);
        if (turn == "start") program.Flag();
        if (turn == "other sprite") program.Targets.ChangeTarget(program["Dog"].Sprite, false, false);
        if (turn == "closing") program.Close();
        if (turn == "wheel")
        {
            // The wheel acts where the pointer is, so it is first moved over an empty part of the
            // workspace.
            program.Input.MoveTo(editor.EmptyPlace.X + 150, editor.EmptyPlace.Y + 100);
            program.Input.Wheel(1);
        }

        program.Step(3);
        Assert.Equal(("90", false, false, null), (edited.Stored, edited.IsOpen, DropDownKit.IsVisible(), Events.GetGroup()));
    }

    /// <summary>
    /// The first Return only concerns the composition, so the field stays open and the unfinished
    /// letters aren't stored. Once the finished word has arrived, Return closes the field as usual.
    /// </summary>
    [Fact]
    public void Return_belongs_to_the_input_method_while_a_word_is_composed()
    {
        using var edited = new EditedField("say");
        edited.Open();
        edited.Editor.Program.Input.Compose("ni hao");
        edited.Do("[Return]");
        Assert.True(edited.IsOpen);
        Assert.DoesNotContain("ni", edited.Stored);
        edited.Do("你好 [Return]");
        Assert.Equal(("你好", false), (edited.Stored, edited.IsOpen));
    }

    /// <summary>
    /// The pad must follow the keyboard to the second field, where 2 and the button 3 make 23.
    /// Going back selects the first number, so 4 replaces the 1.
    /// </summary>
    [Fact]
    public void Tab_leads_to_the_next_number_and_back()
    {
        using var edited = new EditedField("gotoxy");
        edited.Open();
        edited.Do("1 [Tab] 2 #button-3 [LeftShift+Tab] 4 [Return]");
        Assert.Equal(["4", "23"], edited.Fields.Select(field => field.GetText()));
    }

    [Fact]
    public void Tab_scrolls_to_a_field_that_is_out_of_sight()
    {
        // Thirty blocks between the two numbers push the second one out of view.
        string between = string.Concat(Enumerable.Repeat("<next><block type='looks_show'>", 30));
        const string move = "<block type='motion_movesteps'><value name='STEPS'><shadow type='math_number'/></value>";
        // The 31 closing pairs belong to the thirty blocks in between and the last move block; the
        // final tag closes the first block.
        using var edited = EditedField.Of($"{move}{between}<next>{move}{string.Concat(Enumerable.Repeat("</block></next>", 31))}</block>");
        edited.Open();
        edited.Do("[Tab]");
        edited.Editor.Program.Step(30);
        // WidgetKit's owner is the field being edited, here the one that Tab has reached.
        var last = (FieldNumber)WidgetKit.mOwner!;
        Assert.NotSame(edited.Field, last);
        Assert.True(edited.Editor.Workspace.RootView!.worldBound.Contains(last.GetScaledBBox().center));
        Assert.Equal(last.GetScaledBBox().y, last.viewBundle!.inputbox!.worldBound.y, tolerance: 1);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_click_on_a_number_that_the_upper_edge_cuts_off_scrolls_only_as_far_as_is_needed(float zoom)
    {
        using var edited = new EditedField("movesteps");
        edited.Editor.Drag(edited.Editor.Offered("show"), edited.Editor.EmptyPlace + new Vector2(0, 200));
        WorkspaceView area = edited.Editor.Workspace.RootView!;
        area.SetScale(zoom);
        edited.Editor.Program.Step(10);
        // Scrolls until the field's top is 5 above the upper edge of the area. With the field at
        // 300 and the area at 40 the offset grows by 265, which puts the field at 35. Opening it
        // must then scroll back by exactly 5 at either zoom.
        area.scrollOffset += new Vector2(0, edited.Field.View!.worldBound.y + 5 - area.worldBound.y);
        edited.Editor.Program.Step(2);
        float before = area.scrollOffset.Y;
        edited.Open();
        Assert.Equal((true, -5), (edited.IsOpen, (int)MathF.Round(area.scrollOffset.Y - before)));
    }

    [Fact]
    public void The_box_follows_its_growing_block_but_stays_in_the_window()
    {
        using var edited = new EditedField("say");
        edited.Open();
        FieldInputBox box = edited.Field.viewBundle!.inputbox!;
        edited.Do("Good-morning-to-you");
        Assert.Equal(edited.Field.SourceBlock!.GetSvgRoot()!.worldBound.xMax, box.worldBound.xMax, tolerance: 3);
        // Two hundred more letters make the block wider than the window, so the box can no longer
        // follow and has to stop near the right edge.
        edited.Do(new string('w', 200));
        Assert.InRange(box.worldBound.xMax, 1200, 1281);
    }

    /// <summary>
    /// The block is disposed of in the middle of an edit, without Return or a tap elsewhere. The
    /// box, the pad and the event group must still be closed.
    /// </summary>
    [Fact]
    public void A_field_that_goes_away_takes_its_editor_along()
    {
        using var edited = new EditedField("movesteps");
        edited.Open();
        edited.Do("7");
        edited.Block.Dispose(false, false, false, 0, 0);
        edited.Editor.Program.Step(2);
        Assert.Equal((false, false, null), (WidgetKit.IsVisible(), DropDownKit.IsVisible(), Events.GetGroup()));
    }
}
