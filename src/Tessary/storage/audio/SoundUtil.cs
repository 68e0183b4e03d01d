using Engine;

namespace Tessary.VM;

/// <summary>Turns the bytes of a sound asset into a clip, or into null and a warning when they are no sound. Any thread.</summary>
internal static class SoundUtil
{
    /// <summary>The bytes count more than the format that a record names.</summary>
    public static AudioClip? FromData(DataFormat dataFormat, byte[]? data, string wavName = "")
    {
        if (dataFormat != DataFormat.WAV && IsWav(data)) ScriptLog.Warn($"has one format {dataFormat} is start with riff(is wav)");
        if (dataFormat == DataFormat.WAV || IsWav(data)) return FromWavData(data, wavName);
        if (dataFormat == DataFormat.MP3) return FromMp3Data(data, wavName);
        ScriptLog.Warn("Audio data format is not supported! Currently only supports MP3 and WAV audio!");
        return null;
    }

    // Each of the two also reads the other's bytes: projects hold sounds under the wrong name.
    public static AudioClip? FromWavData(byte[]? data, string wavName) => Decode(data, wavName);

    public static AudioClip? FromMp3Data(byte[]? data, string showName) => Decode(data, showName);

    /// <summary>Decodes on a worker, as WAV or MP3, whichever the bytes are.</summary>
    public static Task<AudioClip?> FromBytes(byte[] data, string wavName)
    {
        if (IsWav(data) && !wavName.EndsWith("wav", StringComparison.OrdinalIgnoreCase))
            ScriptLog.Warn($"audio file {wavName.ToLowerInvariant()} is start with riff");
        return Task.Run(() => Decode(data, wavName));
    }

    private static AudioClip? Decode(byte[]? data, string name) => data == null ? null : AudioClip.Decode(data, name);

    private static bool IsWav(byte[]? data) => data.AsSpan().StartsWith("RIFF"u8);
}
