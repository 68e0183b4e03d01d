/*
 * Tests the on-screen key pads with simulated fingers and reads the keys that the running project
 * sees as held. The constructor switches to a mobile desktop and opens both pads, so each test
 * starts with Arrows and Letters on the screen.
 */
using System.Numerics;
using Engine;
using Tessary.IDEGUI;
using Tessary.Tests.Blocks;

namespace Tessary.Tests.Ide;

[Collection(EditorCollection.Name)]
public sealed class KeyPadTests : IDisposable
{
    private readonly TestProgram _program = new();

    public KeyPadTests()
    {
        // The toggle is missing at first and appears once the shell has been reloaded with the
        // mobile setting, so the setting has to come before the reload.
        Assert.Null(_program.Root.Q("VirtualKeyboardToggle"));
        _program.Desktop.Mobile = true;
        _program.Reopen(() => _program.Context.shell.Reload(new()));
        _program.Click("VirtualKeyboardToggle");
    }

    private VirtualKeyboard Arrows => Pad(VirtualKeyboard.KeyboardType.Direction);

    private VirtualKeyboard Letters => Pad(VirtualKeyboard.KeyboardType.Word);

    /// <summary>
    /// Looks at these four keys only and lists them in this order, whatever the order of the
    /// presses.
    /// </summary>
    private string Held => string.Join(',', new[] { "up arrow", "right arrow", "a", "space" }.Where(_program.Runner.KeyBoard.KeyIsDown));

    public void Dispose() => _program.Dispose();

    [Fact]
    public void Each_finger_holds_its_own_key_until_it_lifts_or_slides_off()
    {
        Touch(PointerAction.Down, Arrows.UpButton.worldBound.center, finger: 1);
        Touch(PointerAction.Down, Letters.LeftButton.worldBound.center, finger: 2);
        Touch(PointerAction.Down, Letters.CenterButton.worldBound.center, finger: 3);
        Assert.Equal("up arrow,a,space", Held);
        Touch(PointerAction.Up, Arrows.UpButton.worldBound.center, finger: 1);
        Assert.Equal("a,space", Held);
        // Finger 2 slides off its key and back again. The key is let go and the return doesn't
        // press it anew, so only "space" is left.
        Touch(PointerAction.Move, Letters.UpButton.worldBound.center, finger: 2);
        Touch(PointerAction.Move, Letters.LeftButton.worldBound.center, finger: 2);
        Assert.Equal("space", Held);
        // Hiding the pads releases the key that finger 3 still holds.
        _program.Context.uiManager.VirtualKeyboardToggleValueChange(false);
        Assert.Equal("", Held);
    }

    [Fact]
    public void A_dragged_pad_stays_within_reach_and_comes_back_where_it_was()
    {
        Assert.Equal((new Vector2(100, 440), new Vector2(920, 440)), (Arrows.translate, Letters.translate));
        // This point lies on the pad but on no key, so the press takes hold of the pad itself.
        Vector2 betweenKeys = Arrows.worldBound.center + new Vector2(70, 70);
        Touch(PointerAction.Down, betweenKeys);
        // The finger goes beyond the left edge of the window. The mask over the stage shows only
        // while the drag lasts.
        Touch(PointerAction.Move, new(-50, 300));
        Assert.True(_program.Context.uiManager.StageGesture.showMask);
        Touch(PointerAction.Up, new(-50, 300));
        Assert.False(_program.Context.uiManager.StageGesture.showMask);

        _program.Click("VirtualKeyboardToggle");
        _program.Wait(1); // two clicks are no double click
        _program.Click("VirtualKeyboardToggle");
        // Closing and reopening keeps the place where the drag ended, not the starting place
        // checked above.
        Assert.Equal(new(-212, 100), Arrows.translate);
        Assert.Same(Arrows, Arrows.parent!.Children().Last());
    }

    [Fact]
    public void A_dialog_keeps_presses_from_the_keys()
    {
        _program.Context.uiManager.Tell("Wait");
        _program.Step(2);
        // The finger lands right on a key, yet the open dialog takes the press and no key is held.
        Touch(PointerAction.Down, Arrows.RightButton.worldBound.center);
        Assert.Equal("", Held);
    }

    private VirtualKeyboard Pad(VirtualKeyboard.KeyboardType type) =>
        _program.Context.uiManager.Root!.Children().OfType<VirtualKeyboard>().Single(pad => pad.keyboardType == type);

    private void Touch(PointerAction action, Vector2 place, int finger = 1)
    {
        _program.Input.Touch(action, place.X, place.Y, finger);
        // Two frames let the program handle the touch before the test looks at the result.
        _program.Step(2);
    }
}
