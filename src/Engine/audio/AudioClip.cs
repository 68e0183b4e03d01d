using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>A decoded sound.</summary>
public sealed class AudioClip
{
    public const int WavHeaderSize = WavFile.HeaderSize;

    /// <param name="data">One value for each channel of the first frame, then of the next; kept, not copied.</param>
    public AudioClip(string name, float[] data, int channels, int frequency)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(channels, 1);
        ArgumentOutOfRangeException.ThrowIfLessThan(frequency, 1);
        Name = name;
        Data = data;
        Channels = channels;
        Frequency = frequency;
    }

    public string Name { get; }

    /// <summary>The samples from -1 to 1, channels interleaved.</summary>
    public float[] Data { get; }

    public int Channels { get; }

    /// <summary>Frames a second.</summary>
    public int Frequency { get; }

    /// <summary>Number of frames: of samples in each channel.</summary>
    public int Samples => Data.Length / Channels;

    public double Seconds => (double)Samples / Frequency;

    /// <summary>Reads WAV or MP3 bytes, whichever they are; null and a warning when they are damaged.</summary>
    public static AudioClip? Decode(byte[] bytes, string name = "")
    {
        if (TryDecode(bytes, name, out var clip, out var problem)) return clip;
        EngineLog.Warning($"The sound \"{name}\" could not be read: {problem}");
        return null;
    }

    /// <summary>As <see cref="Decode"/>, with the reason instead of a warning. Any thread.</summary>
    public static bool TryDecode(
        byte[] bytes, string name, [NotNullWhen(true)] out AudioClip? clip, [NotNullWhen(false)] out string? problem) =>
        WavFile.IsWav(bytes)
            ? WavFile.TryRead(bytes, name, out clip, out problem)
            : Mp3File.TryRead(bytes, name, out clip, out problem);

    /// <summary>About how long <see cref="Data"/> would be, without decoding; 0 for bytes that can't be read.</summary>
    public static long CountValues(byte[] bytes) => WavFile.IsWav(bytes) ? WavFile.CountValues(bytes) : Mp3File.CountValues(bytes);

    /// <summary>A WAV file with 16 bits a sample.</summary>
    public byte[] ToWav() => WavFile.Write(this);

    /// <summary>The first <see cref="WavHeaderSize"/> bytes of that file.</summary>
    public void WriteWavHeader(Stream stream) => WavFile.WriteHeader(stream, this);

    /// <summary>The rest of it.</summary>
    public void WriteWavSamples(Stream stream) => WavFile.WriteSamples(stream, this);
}
