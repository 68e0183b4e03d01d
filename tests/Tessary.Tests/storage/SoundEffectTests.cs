/*
 * Feeds small hand-made clips to the audio helpers and compares the results with numbers that
 * follow from the input: the effects of CreateSoundBuffer, the levels per chunk, and the samples
 * read back from WAV bytes.
 */
using Engine;
using Tessary.VM;

namespace Tessary.Tests.Storage;

public class SoundEffectTests
{
    [Theory]
    [InlineData("faster", 7937, 0.5)]
    [InlineData("slower", 12599, 0.5)]
    [InlineData("louder", 10000, 0.625)]
    [InlineData("softer", 10000, 0.375)]
    [InlineData("reverse", 10000, 0.5)]
    [InlineData("robot", 10000, 0.5)]
    [InlineData("echo", 37560, 0.61)] // five echoes, each after a quarter second and half as loud
    [InlineData("unknown", 10000, 0.5)]
    [InlineData("", 10000, 0.5)]
    public void An_effect_changes_length_and_loudness_of_the_left_side(string effect, int samples, double peak)
    {
        // A tone that swells up, on the left of two channels.
        var data = new float[20000];
        // The left side swings between plus and minus up to nearly 0.5. The right side is a
        // constant 1, so any of it mixed into the result would push the peak too high.
        for (int i = 0; i < 10000; i++) (data[2 * i], data[2 * i + 1]) = (i / 20000f * (i % 2 * 2 - 1), 1);
        var changed = AudioUtil.CreateSoundBuffer(new AudioClip("tone", data, 2, 22050), effect)!;
        Assert.Equal((22050, samples), (changed.frequency, changed.samples.Length));
        Assert.InRange(changed.samples.Max(Math.Abs), peak * 0.9, peak * 1.01);
        if (effect == "reverse") Assert.Equal(data[19998], changed.samples[0]);
    }

    [Fact]
    public void Levels_are_measured_in_chunks()
    {
        float[] samples = [.. Enumerable.Repeat(0.55f, 2048), .. Enumerable.Repeat(-0.1375f, 452)];
        // 2500 samples make two full chunks and one of 452, with a zero added at both ends. 0.55
        // counts as full level, and a quarter of it, 0.1375, as 0.5.
        Assert.Equal([0, 1, 1, 0.5f, 0], AudioUtil.computeChunkedRMS(samples, 1024).Select(level => MathF.Round(level, 4)));
        Assert.Equal([0, 0], AudioUtil.computeChunkedRMS([], 1024));
    }

    [Theory]
    [InlineData("mp3")]
    [InlineData("wav")]
    [InlineData("json")]
    public void Sound_bytes_are_read_by_what_they_are_not_by_the_format(string format)
    {
        byte[] bytes = WavUtils.ToWavData(new AudioClip("loud", [1.25f, -1, 0.5f], 1, 22050));
        float[]? samples = SoundUtil.FromData(DataFormatHelper.GetDataFormat(format), bytes)?.Data;
        // 1.25 is clipped to full scale, and 0.5 * 32767 = 16383.5 loses its fraction.
        Assert.Equal([32767, -32767, 16383], samples?.Select(sample => (int)(sample * 32768)));
    }
}
