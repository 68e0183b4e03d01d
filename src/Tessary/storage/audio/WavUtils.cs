using Engine;

namespace Tessary.VM;

/// <summary>Writes clips as WAV files with 16 bits a sample.</summary>
internal static class WavUtils
{
    public const int HEADER_SIZE = AudioClip.WavHeaderSize;

    /// <summary>No bytes for a clip without samples.</summary>
    /// <param name="logTag">Names the clip in the warning.</param>
    public static byte[] ToWavData(AudioClip clip, string logTag = "")
    {
        using var stream = new MemoryStream(HEADER_SIZE + clip.Data.Length * sizeof(short));
        if (!ConvertAndWrite(stream, clip, logTag)) return [];
        WriteHeader(stream, clip);
        return stream.ToArray();
    }

    /// <summary>Writes the samples behind the room for the header. False for a clip without samples.</summary>
    public static bool ConvertAndWrite(Stream stream, AudioClip clip, string logTag)
    {
        if (clip.Samples == 0)
        {
            ScriptLog.Warn($"{logTag} clip samples is 0");
            return false;
        }
        stream.Position = HEADER_SIZE;
        clip.WriteWavSamples(stream);
        return true;
    }

    /// <summary>Writes at the start of the stream.</summary>
    public static void WriteHeader(Stream stream, AudioClip clip)
    {
        stream.Position = 0;
        clip.WriteWavHeader(stream);
    }
}
