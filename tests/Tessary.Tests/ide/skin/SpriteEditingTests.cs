/*
 * Checks the panel and the frame with which a sprite is edited while the drawer is open. Some
 * tests open a field with Open and type or turn the dial, others drag the frame and its corners,
 * and they compare the sprite's values with what the screen shows. A typed number reaches the
 * sprite when its edit ends, so a test ends one by opening another field, choosing another tile or
 * pressing Return. The dial acts while its field is still open.
 */
using System.Numerics;
using Engine;
using Tessary.IDEGUI;
using Tessary.Tests.Blocks;
using Tessary.VM;
using Toolkit;

namespace Tessary.Tests.Ide;

[Collection(EditorCollection.Name)]
public sealed class SpriteEditingTests : IDisposable
{
    private const float UnitsPerStep = 2.7f; // the stage is 1296 units wide

    /// <summary>
    /// xunit makes a new instance for each case, so each begins with a fresh program, Tess chosen
    /// and the drawer open.
    /// </summary>
    private readonly TestProgram _program = LessonScreen.WithOpenDrawer();

    private RenderedTarget Tess => _program["Tess"];

    public void Dispose() => _program.Dispose();

    /// <summary>
    /// Halves go up: .5 becomes 1 and -2.5 becomes -2. A deletion at the start clears the whole
    /// 120, an empty field counts as 0, further deletions do nothing, and --5, being no number,
    /// leaves the 120.
    /// </summary>
    [Theory]
    [InlineData("4", 4)] // the first key replaces the 120
    [InlineData(".5", 1)]
    [InlineData("-2.5", -2)]
    [InlineData("<", 0)]
    [InlineData("57<<<3", 3)]
    [InlineData("--5", 120)]
    public void What_is_typed_on_the_pad_counts_once_the_edit_ends(string keys, int x)
    {
        Tess.setXY(120, 0, force: true);
        _program.Step();
        AttributeField box = Open("x-field");
        foreach (char key in keys) _program.Click(key == '<' ? "button-delete" : "button-" + key);
        Assert.Equal(120, Tess.X);
        Open("y-field");
        Assert.Equal((x, x.ToString()), (Tess.X, box.InputBox.text));
    }

    [Fact]
    public void An_endless_number_from_the_keyboard_leaves_the_sprite_on_the_stage_and_the_field_tells_where()
    {
        AttributeField box = Open("x-field");
        foreach (Key key in Enumerable.Repeat(Key.D9, 14).Append(Key.Return))
        {
            _program.Input.TapKey(key);
            _program.Step(2);
        }
        // The sprite may stand somewhat past the edge at 240, so a range is checked; the field
        // shows a whole number, at most 0.5 away.
        Assert.InRange(Tess.X, 240, 300);
        Assert.Equal(Tess.X, int.Parse(box.InputBox.text), tolerance: 0.5);
    }

    [Fact]
    public void An_open_edit_goes_to_its_own_sprite_when_another_is_chosen()
    {
        Open("size-field");
        _program.Click("button-7");
        _program.Click("button-0");
        _program.Click(_program.Context.uiManager.StageAssetPanel!.TileAt(0)!);
        Assert.Equal(70, Tess.Size);
        Assert.True(_program.Targets.CurrentTarget!.isStage);
        Assert.Null(_program.Frame());
        Assert.False(Open("x-field").Edit);
    }

    [Theory]
    [InlineData(0, 40, 180)]
    [InlineData(-40, 0, -90)]
    [InlineData(-30, 30, -135)]
    public void The_dial_turns_the_sprite_at_once(float right, float down, int direction)
    {
        AttributeField box = Open("rotation-field");
        Vector2 centre = _program.CentreOf("angle-editor");
        // Starts to the right of the centre, at direction 90. The angle decides: 30 left and 30
        // down lies halfway between -90 and 180, thus -135.
        _program.Drag(centre + new Vector2(52, 0), centre + new Vector2(right, down));
        Assert.Equal((direction, direction.ToString()), (Tess.Direction, box.InputBox.text));
    }

    [Fact]
    public void One_rotation_style_is_always_chosen_and_the_eye_hides_the_sprite()
    {
        Open("rotation-field");
        _program.Click("no-rotation-toggle");
        // A second click must not switch the chosen style off.
        _program.Click("no-rotation-toggle");
        Assert.Equal("don't rotate", Tess.rotationStyle);
        Assert.Equal([false, false, true], Toggles());
        Tess.setRotationStyle("all around");
        Assert.Equal([true, false, false], Toggles());

        _program.Click("visible-btn");
        Assert.False(Tess.visible);

        // Read afresh at each call; the first toggle is "all around" and the third "don't rotate".
        IEnumerable<bool> Toggles() =>
            _program.Root.Required("toggle-group").Children().Cast<TintImageToggleButton>().Select(one => one.value);
    }

    [Theory]
    [InlineData(100, -50, 100, -20)]
    [InlineData(-300, 0, 0, -70)] // let go beside the stage
    public void Dragging_the_frame_moves_the_sprite(float right, float down, double x, double y)
    {
        Vector2 start = _program.CentreOf("frame");
        // Tess begins at (0, -70) and the screen's y grows downwards, so 50 steps up lead to -20.
        // With 300 to the left the pointer is past the edge at -240, and the sprite goes back to
        // where it was.
        _program.Drag(start, start + new Vector2(right, down) * UnitsPerStep);
        Assert.Equal((x, y), (Math.Round(Tess.X), Math.Round(Tess.Y)));
        Assert.Equal(start.X + x * UnitsPerStep, _program.CentreOf("frame").X, tolerance: 1);
    }

    [Fact]
    public void On_a_grid_the_sprite_ends_in_the_middle_of_a_cell()
    {
        _program.Targets.Stage!.SetMode("60");
        _program.Step();
        Vector2 start = _program.CentreOf("frame");
        _program.Drag(start, start + new Vector2(100, -50) * UnitsPerStep);
        // The grid has first put Tess in the middle of a cell, at (30, -90). The drag leads to
        // (130, -40), in column 6 and row 2, whose middle is -240 + 6 × 60 + 30 = 150 and -180 + 2
        // × 60 + 30 = -30.
        Assert.Equal((6, 150, -30), (Tess.XIndex, Tess.X, Tess.Y));

        AttributeField box = Open("x-field");
        _program.Click("button-9");
        Open("y-field");
        // 9 lies in column 4, which reaches from 0 to 60, so sprite and field end at 30.
        Assert.Equal((4, 30, "30"), (Tess.XIndex, Tess.X, box.InputBox.text));
    }

    [Fact]
    public void The_corners_turn_and_resize_it()
    {
        Tess.setRotationStyle("all around");
        Vector2 centre = _program.CentreOf("frame"), arm = _program.CentreOf("rotate") - centre;
        // With y downwards, (-Y, X) is the arm after a quarter turn clockwise, from 90 to 180. The
        // sign is dropped because -180 is the same direction.
        _program.Drag(centre + arm, centre + new Vector2(-arm.Y, arm.X));
        Assert.Equal(180, Math.Abs(Tess.Direction), tolerance: 0.5);

        arm = _program.CentreOf("scale") - centre;
        Assert.True(arm is { X: < 0, Y: > 0 }); // the frame has turned with it
        // Half as far again from the centre makes 150 of a size of 100.
        _program.Drag(centre + arm, centre + arm * 1.5f);
        Assert.Equal(150, Tess.Size, tolerance: 1);
        Assert.True(_program.Context.uiManager.Sb3Changed);
    }

    [Fact]
    public void A_sprite_is_deleted_after_a_question_unless_it_is_locked()
    {
        VisualElement bin = _program.Frame().Required("delete");
        _program.Context.uiManager.Change(_program.Frame().OnLockTarget);
        _program.Step();
        Assert.False(bin.IsSeen());

        _program.Frame().OnUnlockTarget();
        _program.Step();
        _program.Click(bin);
        _program.Step(32); // the next click, at the same place, is not the second one of a double click
        _program.Click(_program.Dialog!.ConfirmBtn!);
        _program.Step(30);
        Assert.Equal("Stage", _program.Names);
        Assert.Null(_program.Root.Q<TargetSelectedFrameUI>());
    }

    private AttributeField Open(string name)
    {
        var box = _program.Root.Required<AttributeField>(name);
        _program.Click(box.InputBG);
        // Gives the field time to open, and an edit that was open before time to end.
        _program.Step(25);
        return box;
    }
}
