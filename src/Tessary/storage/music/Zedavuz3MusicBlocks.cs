using System.Globalization;
using Tessary.Blockwork;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>What the drum and instrument blocks share.</summary>
internal static class Zedavuz3MusicBlocks
{
    /// <summary>Beats a minute, as the maximum.</summary>
    public const float TEMPO_MIN = 20;
    public const float TEMPO_MAX = 500;

    public const float BEAT_MIN = 0;
    public const float BEAT_MAX = 100;

    /// <summary>
    /// Older projects and reporters name a drum or an instrument by its number in the menu. Gives its place there, -1 for any other text.
    /// </summary>
    public static int PlaceOfNumber(string text) =>
        double.TryParse(TypedNumber.Plain(text), NumberStyles.Float, CultureInfo.InvariantCulture, out double number)
        && number is >= 1 and < 100
            ? (int)number - 1
            : -1;

    /// <summary>"[['name','id'],...]", where the last entry keeps its comma.</summary>
    public static string MenuAsText(IEnumerable<BlockInitMessageArgDropdownOption> options) =>
        $"[{string.Concat(options.Select(option => $"['{option.text}','{option.value}'],"))}]";
}
