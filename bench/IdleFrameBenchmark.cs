using BenchmarkDotNet.Attributes;
using Engine;

namespace Bench;

/// <summary>What a frame costs in which nothing happens: the window is cleared and every phase runs empty.</summary>
[MemoryDiagnoser]
public class IdleFrameBenchmark
{
    private readonly FrameLoop _loop = new(new OffscreenWindow(1280, 800), new SystemClock());

    [Benchmark]
    public void IdleFrame() => _loop.RunFrame();
}
