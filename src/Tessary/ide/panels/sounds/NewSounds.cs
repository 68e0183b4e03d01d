using Engine;
using Tessary.Projects;
using Tessary.VM;

namespace Tessary.IDEGUI;

internal static class NewSounds
{
    /// <summary>The record with a clip as its sound, in a WAV file of its own that is named by its content.</summary>
    public static SoundData WithClip(this SoundData sound, AudioClip clip, string logTag)
    {
        var asset = new Asset(AssetType.Sound, null, DataFormat.WAV, WavUtils.ToWavData(clip, logTag), generateId: true, clip);
        return sound with
        {
            asset = asset,
            md5 = asset.assetId,
            assetId = asset.assetId,
            dataFormat = "wav",
            format = "",
            sampleCount = clip.Samples,
            rate = clip.Frequency,
        };
    }
}
