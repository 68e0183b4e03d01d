using Engine;

namespace Tessary.VM;

internal enum EffectType
{
    Effect_Robot,
    Effect_Aecho,
}

/// <summary>The robot and echo effects of the sound editor.</summary>
internal static class AudioKit
{
    private const double EchoSeconds = 0.25;
    private const float EchoStrength = 0.5f;
    private const int Echoes = 5; // the last one is about as loud as the noise of a room

    // A voice trembles like a machine when its strength swings quickly, and loses its melody in a short pipe.
    private const double PipeSeconds = 0.01;
    private const float PipeStrength = 0.7f;
    private const double SwingsPerSecond = 50;

    /// <summary>
    /// The changed samples: the given array itself when the length stays, else a longer one. Null when there is no such
    /// effect or the rate makes no sense.
    /// </summary>
    /// <param name="data">Channels interleaved.</param>
    public static float[]? ApplyAudioEffect(float[] data, int sampleRate, int channelCount, EffectType type)
    {
        if (sampleRate <= 0 || channelCount <= 0) return null;
        return type switch
        {
            EffectType.Effect_Robot => Robot(data, sampleRate, channelCount),
            EffectType.Effect_Aecho => Echo(data, sampleRate, channelCount),
            _ => null,
        };
    }

    /// <summary>Decodes a sound file on a worker. Null when it is damaged.</summary>
    public static Task<AudioClip?> CreateAudioClip(byte[] fileData) => Task.Run(() => AudioClip.Decode(fileData, "audio"));

    private static float[] Robot(float[] data, int sampleRate, int channels)
    {
        float peak = PeakOf(data);
        double radians = SwingsPerSecond * Math.Tau / sampleRate;
        for (int i = 0; i < data.Length; i++) data[i] *= (float)Math.Sin(i / channels * radians);
        Resound(data, (int)(PipeSeconds * sampleRate) * channels, PipeStrength);
        return Scale(data, peak);
    }

    private static float[] Echo(float[] data, int sampleRate, int channels)
    {
        if (data.Length == 0) return data;
        int delay = (int)(EchoSeconds * sampleRate) * channels;
        var result = new float[data.Length + Echoes * delay];
        data.CopyTo(result, 0);
        Resound(result, delay, EchoStrength);
        return Scale(result, Math.Min(PeakOf(result), Math.Max(PeakOf(data), 1)));
    }

    /// <summary>Adds what was heard a while ago, again and again.</summary>
    private static void Resound(float[] data, int delay, float strength)
    {
        if (delay == 0) return;
        for (int i = delay; i < data.Length; i++) data[i] += strength * data[i - delay];
    }

    private static float[] Scale(float[] data, float newPeak)
    {
        float peak = PeakOf(data);
        return peak > 0 ? AudioUtil.VolumeEffect(data, newPeak / peak) : data;
    }

    private static float PeakOf(float[] data)
    {
        float peak = 0;
        foreach (float sample in data) peak = Math.Max(peak, Math.Abs(sample));
        return peak;
    }
}
