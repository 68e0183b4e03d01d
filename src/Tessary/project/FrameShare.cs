using Engine;

namespace Tessary.Projects;

/// <summary>Long work on the main thread takes a part of each frame, so that the window stays alive.</summary>
internal sealed class FrameShare
{
    private const double MostSeconds = 0.008;

    private readonly MainContext _main = MainContext.Current;
    private int _frame = -1;
    private double _start;

    /// <summary>To be called now and then. Waits for the next frame when this one's share is used up.</summary>
    public async ValueTask Rest()
    {
        if (_frame == _main.Frame && _main.Clock.Now - _start > MostSeconds) await Wait.NextFrame();
        if (_frame == _main.Frame) return;
        _frame = _main.Frame;
        _start = _main.Clock.Now;
    }
}
