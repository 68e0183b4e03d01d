using Tessary.Blockwork;

namespace Tessary.VM;

/// <summary>What the drum and instrument blocks share.</summary>
internal static class Zedavuz3MusicBlocks
{
    /// <summary>Beats a minute, as the maximum.</summary>
    public const float TEMPO_MIN = 20;
    public const float TEMPO_MAX = 500;

    public const float BEAT_MIN = 0;
    public const float BEAT_MAX = 100;

    /// <summary>"[['name','id'],...]", where the last entry keeps its comma.</summary>
    public static string MenuAsText(IEnumerable<BlockInitMessageArgDropdownOption> options) =>
        $"[{string.Concat(options.Select(option => $"['{option.text}','{option.value}'],"))}]";
}
