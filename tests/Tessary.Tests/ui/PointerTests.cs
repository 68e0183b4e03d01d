/*
 * Plays scripted pointer input against the manipulators and the interactable element, and checks
 * what their callbacks tell and in which order. Each script is split into steps, and a frame runs
 * after each one, so that time limits and moves are seen as in real use. The second test covers
 * StrongerSlider, which moves its own handle only while nobody listens to its value.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Tests;

public class PointerTests
{
    /// <summary>What a child does with a box of 100 x 100 at the top left, and what the manipulator on it tells.</summary>
    [Theory]
    [InlineData("hold", "press, wait 0.7", "")]
    [InlineData("hold", "press, wait 0.8, release", "held 50,50")]
    [InlineData("hold", "press, move 20, wait 0.8", "held 50,50")]
    [InlineData("hold", "press, move 21, wait 0.8", "")]
    [InlineData("hold", "press, release, wait 0.8", "")]
    [InlineData("hold", "right press", "held 50,50")]
    [InlineData("drag", "press, move 3, release", "")]
    [InlineData("drag", "press, move 4, move 30, move 300, release", "start 50,50, to 80,50, to 350,50, end")]
    [InlineData("drag", "press, move 30, release, move 40", "start 50,50, end")]
    [InlineData("drag", "press, move 200, move 300, release", "start 50,50, to 350,50, end")] // too quick to be seen in the box again
    [InlineData("double", "click, click", "twice")]
    [InlineData("double", "click, click, click", "twice")]
    [InlineData("double", "click, wait 1, click", "")]
    [InlineData("interact", "press, wait 1.1, release, wait 1", "")]
    [InlineData("interact", "press, wait 1.3", "held 50,50")]
    [InlineData("interact", "press, move 20, wait 1.3", "")]
    [InlineData("interact", "press, move 200, wait 1.3", "")]
    [InlineData("slide", "press", "0.5")]
    [InlineData("slide", "press, move 25, move 300, release, move 0", "0.5, 0.75, 1, up")]
    public void Manipulators_tell_what_the_pointer_does(string kind, string steps, string expected)
    {
        using WidgetUi ui = new(400, 300);
        List<string> told = [];
        VisualElement box = kind == "interact" ? new LocInteractableElement() : new VisualElement();
        (box.style.width, box.style.height) = (100f, 100f);
        if (box is LocInteractableElement held)
        {
            held.RegisterEvent();
            held.LongPressedCallBack = (place, _, _) => told.Add($"held {place.X},{place.Y}");
        }
        else
        {
            // The cases fix the limits: a hold needs more than 0.7 seconds and bears a move of 20
            // but not 21, and a drag begins at 4 but not at 3. The move that begins a drag is told
            // only as a start at the place of the press. The last branch serves "slide", where 75
            // of 100 gives 0.75 and places outside are held at 1.
            box.AddManipulator(kind switch
            {
                "hold" => new LongPressManipulator(place => told.Add($"held {place.X},{place.Y}")),
                "drag" => new DraggerManipulator(
                    place => told.Add($"start {place.X},{place.Y}"), place => told.Add($"to {place.X},{place.Y}"), () => told.Add("end")),
                "double" => new DoubleClickManipulator(() => told.Add("twice")),
                _ => new SliderManipulator(ratio => told.Add($"{ratio}")) { PointerUp = () => told.Add("up") },
            });
        }
        ui.Show(box);
        ui.Input.MoveTo(50, 50);
        ui.Step();
        foreach (string step in steps.Split(", "))
        {
            string[] words = step.Split(' ');
            switch (words[0])
            {
                case "press": ui.Input.Press(); break;
                case "right": ui.Input.Press(1); break;
                case "release": ui.Input.Release(); break;
                case "click": ui.Click(new Vector2(50, 50)); break;
                // Moves count from the press at 50 and do not add up: "move 30, move 300" ends at
                // 350.
                case "move": ui.Input.MoveTo(50 + int.Parse(words[1]), 50); break;
                // One frame is taken off because the Step below adds it again.
                case "wait": ui.Wait(double.Parse(words[1], System.Globalization.CultureInfo.InvariantCulture) - 1 / 60.0); break;
            }
            ui.Step(1);
        }
        Assert.Equal(expected, string.Join(", ", told));
    }

    [Fact]
    public void A_slider_waits_for_its_owner_or_moves_by_itself()
    {
        using WidgetUi ui = new();
        StrongerSlider slider = new() { highValue = 100 };
        slider.style.width = 228f; // 14 on either side belong to the handle
        slider.SetValueWithoutNotify(150);
        ui.Show(slider);
        // The track is 228 - 2 * 14 = 200 long, and the value of 150 is held at 100, its far end.
        Assert.Equal(200, slider.Handle.translate.X);
        ui.Press(new Vector2(64, 20));
        // With no listener the handle follows the press: 64 - 14 = 50.
        Assert.Equal(50, slider.Handle.translate.X);
        Assert.Contains("slider-hold", slider.classes);
        ui.Release();
        Assert.DoesNotContain("slider-hold", slider.classes);

        float told = 0;
        slider.ValueChangedEvent = value => told = value;
        ui.Press(new Vector2(114, 20));
        // The press at 114 is halfway along the track and tells the value 50. The handle's 50 is
        // its place from the earlier press: with a listener it stays until the owner sets the
        // value.
        Assert.Equal((50, 50), (told, slider.Handle.translate.X));
        // An empty range would mean a division by zero; the handle must rest at the start.
        slider.highValue = slider.lowValue;
        slider.SetValueWithoutNotify(7);
        Assert.Equal(0, slider.Handle.translate.X);
    }
}
