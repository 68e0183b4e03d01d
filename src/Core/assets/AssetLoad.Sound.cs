using Engine;

namespace Tessary.Core;

public static partial class AssetLoad
{
    private const string MusicPath = "Music/";

    /// <summary>A sample of a drum or instrument.</summary>
    public static AudioClip? LoadMusic(string name) => Resources.Default.LoadSound(MusicPath + name);
}
