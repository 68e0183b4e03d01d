using BenchmarkDotNet.Attributes;
using Engine;

namespace Bench;

/// <summary>
/// Mixing one second of sound with 32 voices sounding. Under 50 ms is under 5 % of a core.
/// </summary>
[MemoryDiagnoser]
public class MixerBenchmark
{
    private readonly Mixer _mixer = new();
    private readonly float[] _second = new float[Mixer.Frequency * 2];

    [GlobalSetup]
    public void StartVoices()
    {
        var random = new Random(1);
        for (var i = 0; i < 32; i++)
        {
            var channels = 1 + i % 2;
            var noise = Enumerable.Range(0, 44100 * channels).Select(_ => random.NextSingle() * 0.05f).ToArray();
            new Voice(_mixer, new AudioClip("noise", noise, channels, 44100)) { IsLooping = true, Rate = 0.5f + i * 0.05f }.Play();
        }
    }

    [Benchmark]
    public void MixOneSecond() => _mixer.Mix(_second);
}
