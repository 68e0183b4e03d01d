/*
 * Checks that the fields for place, size, direction and visibility agree with the chosen sprite in
 * both directions. Tests type or click in a TestPanels editor and compare the field's text with
 * the sprite's own value, which may differ: a field shows whole numbers while the sprite keeps
 * fractions. Other tests move the sprite by script, drag or code and expect the fields to follow.
 * Where a value has to last, the sprite is read again after Reopen.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Tests.Blocks;

namespace Tessary.Tests.Ide;

/// <summary>
/// xUnit runs the tests of one collection one after another. That matters here because each program
/// listens to the static EngineLog and would also note errors from a program running beside it.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class AttributeBarTests
{
    /// <summary>
    /// A place is shown without its fraction, -1.5 as -1, but a size of 12.5 as 13; the sprite
    /// keeps what was typed. Full-width digits count like plain ones. Text that gives no finite
    /// number leaves the earlier 20, while blanks mean 0.
    /// </summary>
    [Theory]
    [InlineData("YField", "-1.5", "-1", -1.5)]
    [InlineData("YField", "－１．５", "-1", -1.5)]
    [InlineData("YField", "abc", "20", 20)]
    [InlineData("YField", "NaN", "20", 20)]
    [InlineData("YField", "1e999", "20", 20)]
    [InlineData("YField", "  ", "0", 0)]
    [InlineData("SizeField", "12.5", "13", 12.5)]
    public void Typed_value_goes_to_the_sprite(string field, string typed, string shown, double taken)
    {
        using var editor = new TestPanels();
        // Starts from 20 and not from 0, so that refused text can be told from text that was read
        // as zero.
        editor.Screen.Change(() => editor.Write(editor["YField"], "20"));
        editor.Write(editor[field], typed);
        Assert.Equal(shown, editor.Shown(field));
        editor.Reopen();
        Assert.Equal(taken, field == "YField" ? editor.Dog.Y : editor.Dog.Size);
    }

    [Fact]
    public void Field_shows_where_the_sprite_really_came_to_stand()
    {
        using var editor = new TestPanels();
        editor.Write(editor["XField"], "99999999999999");
        // The stage ends at 240, and how far a sprite may go beyond depends on its picture, hence
        // a range. The field has to show the sprite's place, not the typed number.
        Assert.InRange(editor.Dog.X, 230, 330);
        Assert.Equal($"{editor.Dog.X}", editor.Shown("XField"));
    }

    [Fact]
    public void Fields_of_a_chosen_sprite_leave_out_fractions_and_tiny_errors()
    {
        using var editor = new TestPanels();
        editor.Dog.setXY(70.5, 29.999999999999996, force: true);
        // Choosing another sprite and then Dog again fills the fields anew. The two values rule
        // out plain rounding, which would not give 70 for 70.5 and 30 for the other by cutting
        // alone.
        foreach (string sprite in (string[])["Owl", "Dog"])
            editor.Program.Targets.ChangeTarget(editor.Program[sprite].Sprite, targetsListChanged: false, showFrameAnim: false);
        Assert.Equal(("70", "30"), (editor.Shown("XField"), editor.Shown("YField")));
    }

    [Fact]
    public void On_a_grid_a_typed_place_becomes_the_middle_of_its_cell()
    {
        using var editor = new TestPanels();
        editor.Program.Targets.Stage!.SetMode("60");
        editor.Write(editor["XField"], "100");
        // Cells are 60 wide and start at the left edge, -240. For 100 that is (100 + 240) / 60 =
        // 5.67, so index 5, whose middle is -240 + 5 * 60 + 30 = 90.
        Assert.Equal((5, 90, "90"), (editor.Dog.XIndex, editor.Dog.X, editor.Shown("XField")));
    }

    [Fact]
    public void Running_sprite_is_followed_but_does_not_overwrite_what_is_typed()
    {
        using var editor = new TestPanels(["flag forever { changex(1) changey(1) }"]);
        editor.Program.Flag();
        editor.Write(editor["XField"], "-10", enter: false);
        Assert.Equal("-10", ((ConservativeTextField)editor["XField"]).TextInput.text);
        // The field may be one step of the script behind the sprite.
        Assert.InRange(int.Parse(editor.Shown("YField")), editor.Dog.Y - 1, editor.Dog.Y);

        // Text that was not yet entered goes to the sprite it was typed for, not to the one chosen
        // next. No frame is stepped before the check, so the script can't have moved Dog on from
        // -10.
        editor.Program.Targets.ChangeTarget(editor.Program["Owl"].Sprite, targetsListChanged: false, showFrameAnim: false);
        Assert.Equal((-10, 0), (editor.Dog.X, editor.Program["Owl"].X));
    }

    [Fact]
    public void Place_follows_a_drag_on_the_stage_and_returns_with_the_sprite()
    {
        using var editor = new TestPanels();
        string Offered() =>
            editor.Program.Context.toolbox.FlyoutWorkspace!.topBlocks.Single(block => block.realtype == "motion_gotoxy").ToString()!;
        editor.Program.Click(editor.Tile(3));
        Vector2 middle = editor["ReadoutPanel"].worldBound.center;
        editor.Program.Input.MoveTo(middle.X, middle.Y);
        editor.Program.Input.Press();
        editor.Program.Step(2);
        // A quarter of the stage's width is 480 / 4 = 120 units to the right of the middle.
        editor.Program.Input.MoveTo(middle.X + editor["ReadoutPanel"].worldBound.width / 4, middle.Y);
        editor.Program.Step(3);
        Assert.Equal(("120", "go to x: 120 y: 0"), (editor.Shown("XField"), Offered()));

        // Letting go 50 below the stage puts the sprite back to where the drag began, and the
        // block in the toolbox follows.
        editor.Program.Input.MoveTo(middle.X, editor["ReadoutPanel"].worldBound.yMax + 50);
        editor.Program.Step(3);
        editor.Program.Input.Release();
        editor.Program.Step(3);
        Assert.Equal(("0", "0", "go to x: 0 y: 0"), (editor.Shown("XField"), editor.Shown("YField"), Offered()));
    }

    [Fact]
    public void Direction_rotation_style_and_visibility_are_set_and_saved()
    {
        using var editor = new TestPanels();
        editor.Screen.Change(() => editor.Click("Eye"));
        editor.Click("DirField");
        var dial = editor.Screen.Root!.Q<LightAngleEditor>()!;
        // The dial counts clockwise from the top, so 61 to the left and 60 down is about -134.5,
        // which is taken as the whole number -135.
        editor.Drag(2, dial.LocalToWorld(dial.GetMovePointByAngle(90)), dial.LocalToWorld(dial.GetOrigin() + new Vector2(-61, 60)));
        editor.Program.Click(editor["TogglesContainer"][2]);
        Assert.Equal("-135", editor.Shown("DirField"));

        // A style set outside the panel has to move the toggle as well; the click after it then
        // chooses the third style again.
        editor.Dog.setRotationStyle("left-right");
        Assert.Equal(1, editor.Screen.Root.Q<AngleFoldoutView>()!.toggleGroup.curToggleIndex);
        editor.Program.Click(editor["TogglesContainer"][2]);
        editor.Reopen();
        Assert.Equal((-135, "don't rotate", false), (editor.Dog.Direction, editor.Dog.rotationStyle, editor.Dog.visible));
        Assert.Equal("Hide", ((LocLabel)editor["EyeLabel"]).text);
    }

    [Fact]
    public void Long_name_leaves_the_fields_where_they_are()
    {
        using var editor = new TestPanels();
        Toolkit.Rect before = editor["YField"].worldBound;
        editor.Write(editor.Tile(1).InputName, new string('W', 50));
        Assert.Equal(before, editor["YField"].worldBound);
        Assert.EndsWith("W...", ((LocLabel)editor["NameLabel"]).text);
    }

    [Fact]
    public void Stage_has_nothing_to_set()
    {
        using var editor = new TestPanels(language: "zh");
        editor.Program.Click(editor.Tile(0));
        // Typing has no effect on the stage: the field still shows its "x", and the click on the
        // direction opens no dial.
        editor.Write(editor["XField"], "5");
        editor.Click("DirField");
        Assert.Equal(("舞台", "x", ""), (((LocLabel)editor["NameLabel"]).text, editor.Shown("XField"), editor.Shown("DirField")));
        Assert.Null(editor.Screen.Root!.Q<AngleFoldoutView>());
    }
}
