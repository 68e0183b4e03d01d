/*
 * Tests the field editors in which a value is chosen rather than typed: menus, the cell grid, the
 * angle dial, the piano and the colour sliders with their eyedropper. An EditedField supplies the
 * editor, the block and its first field; a test opens the field, acts on the pop-up and compares
 * Stored, the value that scripts would use. Several tests also check whether the pop-up is still
 * open and that one undo brings back the earlier value.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Tests.Blocks;
using Toolkit;

namespace Tessary.Tests.Editor;

[Collection(EditorCollection.Name)]
public class PickingTests
{
    /// <summary>
    /// Dragging and the wheel both scroll the menu, and neither may count as a choice although the
    /// drag starts and ends with a press and release.
    /// </summary>
    [Fact]
    public void A_long_menu_scrolls_without_choosing_and_opens_where_it_was_left()
    {
        using var edited = new EditedField("whenkeypressed");
        TestEditor editor = edited.Editor;
        edited.Open();
        editor.Press(edited.Part("c").worldBound.center);
        // Five moves of 20 make a drag of 100 upwards in small stages, like a real pointer,
        // instead of one jump.
        for (int i = 0; i < 5; i++) editor.MoveBy(new Vector2(0, -20));
        editor.Program.Step(20);
        editor.Release();
        editor.Program.Input.Wheel(4);
        editor.Program.Step(60);
        Assert.Equal(("space", true), (edited.Stored, edited.IsOpen));

        // The row's place is read before the menu closes, to be compared with its place after
        // reopening.
        float row = edited.Part("m").worldBound.y;
        edited.Do("[Escape]");
        Assert.False(edited.IsOpen);
        edited.Open();
        Assert.Equal(row, edited.Part("m").worldBound.y, tolerance: 1);
        edited.Do("#m");
        Assert.Equal(("m", false), (edited.Stored, edited.IsOpen));
        edited.Do("[LeftControl+Z]");
        Assert.Equal("space", edited.Stored);
    }

    /// <summary>
    /// The stored value stays "7" as the file has it. Only the display and the mark in the menu
    /// translate it, to the item music.drumTambourine.
    /// </summary>
    [Fact]
    public void A_drum_that_a_file_names_by_its_number_is_shown_and_marked_in_the_menu()
    {
        using var edited = EditedField.Of(
            "<block type='music_playDrumForBeats'><value name='DRUM'><shadow type='music_menu_DRUM'><field name='DRUM'>7</field></shadow>"
            + "</value></block>");
        Assert.Equal(("7", "(7) Tambourine"), (edited.Stored, ((FieldView)edited.Field.View!).GetText()));
        edited.Open();
        Assert.True(((DropdownMenuItemView)edited.Part("music.drumTambourine")).value);
    }

    [Theory]
    [InlineData("leaves the window")]
    [InlineData("lets go beside the row")]
    public void A_press_that_is_given_up_chooses_nothing(string child)
    {
        using var edited = new EditedField("switchcostumeto");
        string before = edited.Stored;
        edited.Open();
        // Takes a row that isn't the current costume; otherwise a wrongly accepted press would
        // leave the same value and go unnoticed.
        VisualElement row = edited.Part(before == "fox" ? "hare" : "fox");
        edited.Editor.Press(row.worldBound.center);
        if (child == "leaves the window") edited.Editor.Program.Leave();
        else edited.Editor.MoveBy(new Vector2(-200, 0));
        edited.Editor.Program.Step(2);
        edited.Editor.Release();
        Assert.Equal((before, false), (edited.Stored, row.ClassListContains("selected")));
    }

    /// <summary>
    /// A cell that the block doesn't offer leaves the value alone: "#UpLeft" on the first block
    /// still gives its initial "Right". The centre counts only for the block type that offers it.
    /// </summary>
    [Theory]
    [InlineData("challenge_moveonestep", "#Left", "Left")]
    [InlineData("challenge_moveonestep", "#UpLeft", "Right")] // only four of its cells count
    [InlineData("challenge_getTargetInfoNumber", "#Center", "Center")]
    public void The_grid_takes_the_cells_that_its_block_offers(string type, string steps, string expected)
    {
        using var edited = EditedField.Of($"<block type='{type}'/>");
        edited.Open();
        edited.Do(steps);
        Assert.Equal(expected, edited.Stored);
    }

    [Fact]
    public void Dial_and_keyboard_follow_each_other()
    {
        using var edited = new EditedField("pointindirection");
        edited.Open();
        var dial = (AngleEditor)edited.Field.viewBundle!.customEditor!;
        // The dial gives points in its own coordinates, while the pointer needs those of the
        // window. Letting go at -47 stores -45, so the dragged angle is rounded.
        edited.Editor.Press(dial.LocalToWorld(dial.GetMovePointByAngle(90)));
        edited.Editor.MoveTo(dial.LocalToWorld(dial.GetMovePointByAngle(-47)));
        edited.Editor.Release();
        Assert.Equal("-45", edited.Stored);
        edited.Do("30");
        Assert.Equal(("30", 30), (edited.Stored, dial.CurrentAngle));
    }

    /// <summary>
    /// The last column lists the notes that were played. Keys and octave buttons sound, so "D up"
    /// from 60 gives 62 and then 74, while typed numbers are silent. At either end an octave button
    /// does nothing: -7 counts as 0, "down" stays there and E♭ plays 3. Beyond the top, B would be
    /// 131 but becomes 130.
    /// </summary>
    [Theory]
    [InlineData("60", "D", "62", "62")]
    [InlineData("60", "D up", "74", "62 74")]
    [InlineData("-7", "down E♭", "3", "3")]
    [InlineData("500", "up B", "130", "130")]
    [InlineData("60", "", "60", "")]
    [InlineData("60", "type:72", "72", "")]
    [InlineData("60", "type:-x36 E", "40", "40")] // the piano has gone to the octave
    [InlineData("60", "D type:999", "130", "62")]
    public void A_note_is_typed_or_chosen_on_a_piano_that_plays_it(string note, string presses, string expected, string heard)
    {
        using var edited = EditedField.Of(
            $"<block type='music_playNoteForBeats'><value name='NOTE'><shadow type='note'><field name='NOTE'>{note}</field></shadow>"
            + "</value></block>");
        List<object?> played = [];
        IDEEventDispatcher.Instance.RegisterEvent(this, EventNameDef.PLAY_NOTE_FOR_PICKER, played.AddRange);
        edited.Open();
        foreach (string press in presses.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (press is "up" or "down") edited.Do($"#octave-{press}-button");
            else if (press.StartsWith("type:")) edited.Do(press[5..]);
            else edited.Editor.Tap(Key(press));
            // The piano may still be sliding to another octave, and Key reads where a key is at
            // that moment, so the movement has to finish before the next press.
            edited.Editor.Program.Step(40);
        }

        edited.Editor.MoveTo(Key("G")); // a resting mouse plays nothing
        edited.Do("[Return]");
        // Unregistering comes before the comparisons, so that a failed one doesn't leave this
        // handler in the shared dispatcher.
        IDEEventDispatcher.Instance.UnRegisterObject(this);
        Assert.Equal((expected, heard), (edited.Field.View is FieldView view ? view.GetText() : null, string.Join(' ', played)));
        Assert.Equal(expected, edited.Stored);

        // Several keys can bear the same name, so only one that accepts the pointer is taken. The
        // point lies 8 above the key's lower edge, where a white key isn't covered by its black
        // neighbours.
        Vector2 Key(string name)
        {
            Rect key = DropDownKit.view!.QueryAll<NoteKeyView>()
                .First(each => each.keyName == name && each.pickingMode == PickingMode.Position).worldBound;
            return new(key.center.X, key.yMax - 8);
        }
    }

    /// <summary>
    /// Three drags to the right bring brightness, saturation and hue to their ends, which gives
    /// pure red. A single undo has to take back all three and close the pop-up.
    /// </summary>
    [Fact]
    public void Mixing_a_colour_is_one_step_of_undo()
    {
        using var edited = new EditedField("touchingcolor");
        string before = edited.Stored;
        edited.Open();
        foreach (string slider in (string[])["brightness-slider", "saturation-slider", "hue-slider"])
        {
            edited.Editor.Press(edited.Part(slider).worldBound.center);
            edited.Editor.MoveBy(new Vector2(200, 0));
            edited.Editor.Release();
        }

        Assert.Equal("#FF0000", edited.Stored);
        edited.Do("[LeftControl+Z]");
        Assert.Equal((before, false), (edited.Stored, edited.IsOpen));
    }

    [Theory]
    [InlineData("on the stage")]
    [InlineData("beside the stage")]
    [InlineData("by Escape")]
    public void Picking_from_the_stage_always_ends(string end)
    {
        using var edited = new EditedField("touchingcolor");
        TestEditor editor = edited.Editor;
        string before = edited.Stored;
        Vector2 corner = UIHelper.StageView!.StagePanel.worldBound.position + new Vector2(9);
        // The screen is read before the pop-up and the mask appear, so the pixel has the stage's
        // own colour.
        using var screen = editor.Program.ReadPicture();
        var seen = screen[(int)corner.X, screen.Height - (int)corner.Y]; // its rows count from the bottom
        edited.Open();
        edited.Do("#eyedropper");
        Assert.NotNull(editor.Root.Q("ColorMask"));

        if (end == "by Escape") edited.Do("[Escape]");
        else editor.Tap(end == "on the stage" ? corner : editor.EmptyPlace);
        string expected = end == "on the stage" ? $"#{seen.R:X2}{seen.G:X2}{seen.B:X2}" : before;
        // A tap ends the picking but leaves the colour editor open, even when it misses the stage
        // and the colour stays as it was. Escape closes both.
        Assert.Equal((expected, end != "by Escape"), (edited.Stored, edited.IsOpen));
        Assert.Null(editor.Root.Q("ColorMask"));
        Assert.Null(editor.Program.Context.uiManager.Zoom);
    }
}
