using Engine;

namespace Tessary.Projects;

/// <summary>Long work on the main thread takes a part of each frame, so that the window stays alive.</summary>
internal sealed class FrameShare
{
    private const double MostSeconds = 0.008;

    private readonly MainContext _main = MainContext.Current;
    private double _start;

    public FrameShare() => _start = _main.Clock.Now;

    /// <summary>Waits for the next frame when this one's share is used up.</summary>
    public async ValueTask Rest()
    {
        if (_main.Clock.Now - _start < MostSeconds) return;
        await Wait.NextFrame();
        _start = _main.Clock.Now;
    }
}
