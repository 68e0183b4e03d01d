using Engine;

namespace Tessary.VM;

/// <summary>Turns the bytes of a sound asset into a clip. Any thread.</summary>
internal static class SoundUtil
{
    /// <summary>Null, with a warning, when the bytes are no sound. They count more than the format that a record names.</summary>
    public static AudioClip? FromData(DataFormat dataFormat, byte[]? data, string wavName = "")
    {
        if (data == null) return null;
        if (dataFormat is not (DataFormat.WAV or DataFormat.MP3))
        {
            ScriptLog.Warn("Audio data format is not supported! Currently only supports MP3 and WAV audio!");
            return null;
        }

        if (dataFormat != DataFormat.WAV && data.AsSpan().StartsWith("RIFF"u8))
            ScriptLog.Warn($"{wavName} has one format {dataFormat} is start with riff(is wav)");
        return AudioClip.Decode(data, wavName);
    }
}
