using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Tessary.VM;

/// <summary>Changes and measures sounds for the sound editor.</summary>
internal static class AudioUtil
{
    public const float FasterFactor = 1.2599211f; // four semitones up
    public const float SlowerFactor = 0.7937005f; // four down
    private const float LoudestLevel = 0.55f; // of usual recordings

    /// <summary>A copy of the first channel.</summary>
    [return: NotNullIfNotNull(nameof(audioClip))]
    public static float[]? GetFirstChannelSamples(AudioClip? audioClip)
    {
        if (audioClip == null) return null;
        var samples = new float[audioClip.Samples];
        for (int i = 0; i < samples.Length; i++) samples[i] = audioClip.Data[i * audioClip.Channels];
        return samples;
    }

    /// <summary>
    /// A changed copy of the clip's first channel; unchanged for an unknown effect. Null without a clip or when the effect fails.
    /// </summary>
    public static SoundSampleData? CreateSoundBuffer(AudioClip? audioClip, string? effectName)
    {
        if (GetFirstChannelSamples(audioClip) is not { } samples) return null;
        int frequency = audioClip!.Frequency; // there are samples
        float[]? changed = effectName switch
        {
            SoundEffect.FASTER => ResampleData(samples, (int)(samples.Length / FasterFactor)),
            SoundEffect.SLOWER => ResampleData(samples, (int)(samples.Length / SlowerFactor)),
            SoundEffect.LOUDER => VolumeEffect(samples, 1.25f),
            SoundEffect.SOFTER => VolumeEffect(samples, 0.75f),
            SoundEffect.REVERSE => Reverse(samples),
            SoundEffect.ROBOT => AudioKit.ApplyAudioEffect(samples, frequency, 1, EffectType.Effect_Robot),
            SoundEffect.ECHO => AudioKit.ApplyAudioEffect(samples, frequency, 1, EffectType.Effect_Aecho),
            _ => samples,
        };
        return changed == null ? null : new SoundSampleData(frequency, changed);
    }

    /// <summary>Stretches or squeezes to so many samples; fewer than three stay as they are.</summary>
    public static float[] ResampleData(float[] sourceData, int sampleCount)
    {
        if (sourceData.Length < 3 || sampleCount == sourceData.Length) return sourceData;
        var result = new float[sampleCount];
        // In double precision: places far into a long sound would be off by a part of a sample, which is heard as noise.
        double step = (double)sourceData.Length / sampleCount;
        for (int i = 0; i < sampleCount; i++)
        {
            double place = i * step;
            int before = Math.Min((int)place, sourceData.Length - 1);
            int after = Math.Min(before + 1, sourceData.Length - 1);
            result[i] = float.Lerp(sourceData[before], sourceData[after], (float)(place - before));
        }

        return result;
    }

    /// <summary>Changes the array itself and returns it. Samples may go beyond 1; writing them limits them.</summary>
    public static float[] VolumeEffect(float[] samples, float volume)
    {
        for (int i = 0; i < samples.Length; i++) samples[i] *= volume;
        return samples;
    }

    /// <summary>Changes the array itself and returns it.</summary>
    public static float[] Reverse(float[] sourceSamples)
    {
        Array.Reverse(sourceSamples);
        return sourceSamples;
    }

    /// <summary>The level of each chunk, between two zeros where the drawn curve begins and ends.</summary>
    public static List<float> computeChunkedRMS(float[] samples, int chunkSize = 1024)
    {
        var levels = new List<float> { 0 };
        for (int start = 0; start < samples.Length; start += chunkSize)
        {
            levels.Add(computeRMS(samples.AsSpan(start, Math.Min(chunkSize, samples.Length - start))));
        }

        levels.Add(0);
        return levels;
    }

    /// <summary>1 for a constant value as high as <paramref name="scaling"/>.</summary>
    public static float computeRMS(ReadOnlySpan<float> samples, float scaling = LoudestLevel)
    {
        if (samples.IsEmpty) return 0;
        double sum = 0;
        foreach (float sample in samples) sum += sample * sample;
        return (float)Math.Sqrt(Math.Sqrt(sum / samples.Length) / scaling);
    }
}
