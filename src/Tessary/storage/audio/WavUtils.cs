using Engine;

namespace Tessary.VM;

internal static class WavUtils
{
    /// <summary>The clip as a WAV file with 16 bits a sample; no bytes for a clip without samples.</summary>
    /// <param name="logTag">Names the clip in the warning.</param>
    public static byte[] ToWavData(AudioClip clip, string logTag = "")
    {
        if (clip.Samples > 0) return clip.ToWav();
        ScriptLog.Warn($"{logTag} clip samples is 0");
        return [];
    }
}
