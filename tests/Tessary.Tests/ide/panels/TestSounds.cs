using Engine;
using Tessary.IDEGUI;
using Tessary.Projects;

namespace Tessary.Tests.Ide;

internal static class TestSounds
{
    public const int Rate = 22_050;

    public static SoundData Of(string name, float[] samples, int channels = 1) =>
        new SoundData { name = name }.WithClip(new AudioClip(name, samples, channels, Rate), name);

    /// <summary>Two seconds of one value, by which it is known when heard.</summary>
    public static SoundData Level(string name, float value) => Of(name, [.. Enumerable.Repeat(value, 2 * Rate)]);

    /// <summary>One second that rises evenly from 0 to 0.5.</summary>
    public static float[] Ramp() => [.. Enumerable.Range(0, Rate).Select(i => 0.5f * i / Rate)];
}
