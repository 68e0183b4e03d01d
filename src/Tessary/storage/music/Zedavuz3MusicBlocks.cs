namespace Tessary.VM;

/// <summary>The limits of the music blocks.</summary>
internal static class Zedavuz3MusicBlocks
{
    /// <summary>Beats a minute, as the maximum.</summary>
    public const float TEMPO_MIN = 20;
    public const float TEMPO_MAX = 500;

    public const float BEAT_MIN = 0;
    public const float BEAT_MAX = 100;
}
