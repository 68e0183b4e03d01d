using Tessary.Core;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Projects;

/// <summary>Makes sounds ready for a sprite.</summary>
internal static class LoadSound
{
    /// <summary>Finds the sound in storage when the record has none yet.</summary>
    public static async Task<(bool success, SoundData sound)> LoadASound(SoundData sound, Context runtime)
    {
        string extension = StringUtil.SplitFirst(sound.md5, ".")[1]?.ToLowerInvariant() ?? "";
        sound.dataFormat = extension;
        if (sound.asset is null)
        {
            var storage = runtime.storage;
            if (!AssetNames.IsPlain(sound.md5)) return (false, sound);
            sound.asset = await storage.load(AssetType.Sound, sound.md5, extension == "mp3" ? DataFormat.MP3 : DataFormat.WAV);
            if (sound.asset is null) return (false, sound);
        }
        return (true, LoadASoundFromAsset(sound, sound.asset));
    }

    /// <summary>From now on the record names its sound as storage does, which has decoded it.</summary>
    public static SoundData LoadASoundFromAsset(SoundData sound, Asset soundAsset) =>
        sound with { asset = soundAsset, assetId = soundAsset.assetId, md5 = soundAsset.assetId };
}
