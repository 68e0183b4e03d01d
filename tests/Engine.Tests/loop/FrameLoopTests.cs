/*
 * Checks the order of phases in a frame and how the loop copes with callbacks that fail, change
 * the list they are in, or have nothing to draw. Each test adds callbacks to the phases of a small
 * test loop and runs frames with Step. The last one makes sure that frames without work allocate
 * nothing.
 */
using SkiaSharp;

namespace Engine.Tests;

public sealed class FrameLoopTests : IDisposable
{
    private readonly TestLoop _ui = new(64, 48);

    public void Dispose() => _ui.Dispose();

    [Fact]
    public void Every_phase_takes_its_turn_though_one_of_them_fails()
    {
        var order = new List<string>();
        var loop = _ui.Loop;
        // The phases are filled in nearly the reverse order, so the expected sequence can only
        // come from the loop itself. The failing task also stands before a working one in the same
        // phase.
        loop.FrameEnd.Add(() => order.Add("end"));
        loop.InterfaceDrawing.Add(_ => order.Add("interface"));
        loop.StageDrawing.Add(_ => order.Add("stage"));
        loop.Layout.Add(() => order.Add("layout"));
        loop.LateUpdates.Add(() => order.Add("late"));
        loop.Tasks.Add(() => throw new InvalidOperationException("made to fail"));
        loop.Tasks.Add(() => order.Add("tasks"));
        loop.SceneUpdates.Add(() => order.Add("scene"));
        _ui.Step();
        Assert.Equal(["scene", "tasks", "late", "layout", "stage", "interface", "end"], order);
    }

    [Fact]
    public void Drawing_that_fails_half_way_spoils_nothing_else()
    {
        _ui.Loop.StageDrawing.Add(canvas =>
        {
            // This clip is left behind when the exception leaves the callback. The loop has to
            // undo it, or the red of the interface would reach one pixel only and (40, 20) would
            // stay as it was.
            canvas.ClipRect(SKRect.Create(1, 1));
            throw new InvalidOperationException("made to fail");
        });
        _ui.Loop.InterfaceDrawing.Add(canvas => canvas.DrawColor(SKColors.Red));
        _ui.Step(2);
        Assert.Equal(new Rgba(255, 0, 0), _ui.ReadPicture()[40, 20]);
    }

    [Fact]
    public void Drawing_may_rest_while_all_else_goes_on()
    {
        int updates = 0, drawings = 0;
        _ui.Loop.SceneUpdates.Add(() => updates++);
        _ui.Loop.StageDrawing.Add(_ => drawings++);
        _ui.Loop.DrawEvery = 3;
        _ui.Step(30);
        Assert.Equal((30, 10), (updates, drawings));

        _ui.Loop.DrawEvery = 1;
        // Asks for a drawing when the count of updates is a multiple of ten, so 3 of the next 30
        // frames draw and the total goes from 10 to 13.
        _ui.Loop.HasChanged = () => updates % 10 == 0;
        _ui.Step(30);
        Assert.Equal((60, 13), (updates, drawings));
    }

    [Fact]
    public void Callbacks_may_come_and_go_while_their_phase_runs()
    {
        var calls = new List<string>();
        var phase = _ui.Loop.SceneUpdates;
        void Late() => calls.Add("late");
        void Removed() => calls.Add("removed");
        void Once()
        {
            calls.Add("once");
            // Naming a local function makes a new delegate, but it equals the one that was added,
            // so Remove finds it.
            phase.Remove(Once);
            phase.Remove(Removed);
            phase.Add(Late);
        }

        phase.Add(Once);
        phase.Add(Removed);
        _ui.Step();
        // Removal works at once, even for a callback whose turn was still to come, while an added
        // one waits for the next frame.
        Assert.Equal(["once"], calls);
        _ui.Step();
        Assert.Equal(["once", "late"], calls);
    }

    /// <summary>
    /// A thousand frames are run, so even a small allocation in a single frame would show up.
    /// </summary>
    [Fact]
    public void An_idle_frame_takes_no_memory() => Assert.Equal(0, Allocations.AllocatedBy(() => _ui.Step(), times: 1000));
}
