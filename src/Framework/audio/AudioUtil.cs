using System.Runtime.InteropServices;
using Engine;

namespace Tessary.Framework;

public static class AudioUtil
{
    /// <summary>Loads the sound if need be, and starts it.</summary>
    public static async KxTask PlaySound(string url)
    {
        await AudioModule.LoadSound(url);
        AudioModule.PlaySound(url, AudioChannel.Master);
    }

    /// <summary>The samples as floats of four bytes, channels interleaved.</summary>
    public static byte[] GetClipData(AudioClip clip) => MemoryMarshal.AsBytes(clip.Data.AsSpan()).ToArray();

    /// <summary>A WAV file with 16 bits a sample; empty for a clip without samples.</summary>
    public static byte[] GetSoundData(AudioClip clip)
    {
        if (clip.Samples > 0) return clip.ToWav();
        EngineLog.Error("clip samples is 0");
        return [];
    }
}
