/*
 * Keeps the block editor's colours, opacities and sizes in one table by name, where an entry is a
 * single colour, a number or the three colours of a category. Readers use the indexer for any kind
 * of entry and GetColor for single colours. The setter and OverrideColours change the table in
 * place, so a theme has to be applied before the values are read. Preset colours live in a second
 * table that overrides don't reach.
 */
using SkiaSharp;
using Tessary.Core;

namespace Tessary.Blockwork;

using Entry = Variant<SKColorF, int, float, Colour>;

/// <summary>The named colours, opacities and sizes of the block editor.</summary>
internal sealed class Colours
{
    /// <summary>
    /// The C# type of each value decides the kind of its entry: 0.2f is stored as a float, but the
    /// opacity 1 as an int, so readers of numbers must allow for both. For "motion", tertiaryColor
    /// is computed from the secondary "#0C67EC" times 0.9, and "#3373CC" is kept only as text.
    /// </summary>
    private readonly Dictionary<string, Entry> colours = new()
    {
        ["motion"] = new Colour("#3A8AFF", "#0C67EC", "#3373CC"),
        ["looks"] = new Colour("#893AF9", "#7414CD", "#774DCB"),
        ["sounds"] = new Colour("#D850D8", "#C422C4", "#BD42BD"),
        ["event"] = new Colour("#EBC241", "#D6A406", "#CC9900"),
        ["control"] = new Colour("#FF9F02", "#F08700", "#CF8B17"),
        ["sensing"] = new Colour("#14B1E7", "#0493C4", "#2E8EB8"),
        ["operators"] = new Colour("#58C059", "#3D9E3E", "#389438"),
        ["data"] = new Colour("#FD7E0D", "#EB6400", "#DB6E00"),
        ["music"] = new Colour("#01C2B5", "#01A297", "#0B8E09"),
        ["pen"] = new Colour("#01C2B5", "#01A297", "#0B8E09"),
        ["challenge"] = new Colour("#01C2B5", "#01A297", "#0B8E09"),
        ["data_lists"] = new Colour("#FF661A", "#FF5500", "#E64D00"),
        ["more"] = new Colour("#FE5D91", "#EA467B", "#FF3355"),
        ["text"] = ColorFromHtmlString("#575E75"),
        ["workspace"] = ColorFromHtmlString("#F9F9F9"),
        ["toolboxHover"] = ColorFromHtmlString("#4C97FF"),
        ["toolboxSelected"] = ColorFromHtmlString("#e9eef2"),
        ["toolboxText"] = ColorFromHtmlString("#575E75"),
        ["toolbox"] = ColorFromHtmlString("#FFFFFF"),
        ["flyout"] = ColorFromHtmlString("#F9F9F9"),
        ["scrollbar"] = ColorFromHtmlString("#CECDCE"),
        ["scrollbarHover"] = ColorFromHtmlString("#CECDCE"),
        ["textField"] = ColorFromHtmlString("#FFFFFF"),
        ["insertionMarker"] = ColorFromHtmlString("#000000"),
        ["insertionMarkerOpacity"] = 0.2f,
        ["dragShadowOpacity"] = 0.3f,
        ["stackGlow"] = ColorFromHtmlString("#FFF200"),
        ["stackGlowSize"] = 4,
        ["stackGlowOpacity"] = 1,
        ["replacementGlow"] = ColorFromHtmlString("#FFFFFF"),
        ["replacementGlowSize"] = 2,
        ["replacementGlowOpacity"] = 1,
        ["colourPickerStroke"] = ColorFromHtmlString("#FFFFFF"),
        ["fieldShadow"] = new SKColorF(0, 0, 0, 0.1f),
        ["dropDownShadow"] = new SKColorF(0, 0, 0, 0.3f),
        ["numPadBackground"] = ColorFromHtmlString("#547AB2"),
        ["numPadBorder"] = ColorFromHtmlString("#435F91"),
        ["numPadActiveBackground"] = ColorFromHtmlString("#435F91"),
        ["numPadText"] = new SKColorF(1, 1, 1, 1),
        ["valueReportBackground"] = ColorFromHtmlString("#FFFFFF"),
        ["valueReportBorder"] = ColorFromHtmlString("#AAAAAA"),
    };

    /// <summary>
    /// Each preset's key is its own text, compared exactly: "#0DA57A" is found, "#0da57a" is not.
    /// </summary>
    private readonly Dictionary<string, SKColorF> presetColours =
        new[] { "#FFFFFF", "#855CD6", "#774DCB", "#0DA57A" }.ToDictionary(text => text, ColorFromHtmlString);

    public static Colours Instance { get; } = new();

    /// <summary>Null when the table has no such key.</summary>
    public Entry? this[string key]
    {
        get => colours.GetValueOrDefault(key);
        // Unlike OverrideColours, this also adds new keys. Null throws, so an entry cannot be
        // removed this way.
        set => colours[key] = value ?? throw new ArgumentNullException(nameof(value));
    }

    /// <summary>Replaces entries that exist already; unknown keys are ignored.</summary>
    public void OverrideColours(Dictionary<string, Entry>? overrides)
    {
        if (overrides == null) return;
        // Only the key is checked, not the kind of value. A single colour given for "motion"
        // replaces its three colours, and GetColor("motion") then returns it instead of
        // transparent black.
        foreach (var (key, value) in overrides)
            if (colours.ContainsKey(key))
                colours[key] = value;
    }

    /// <summary>Transparent black unless the key names a single colour.</summary>
    public SKColorF GetColor(string key) =>
        colours.TryGetValue(key, out var entry) && entry.Is<SKColorF>() ? entry.Get<SKColorF>() : default;

    public SKColorF GetPresetColor(string key)
    {
        if (presetColours.TryGetValue(key, out var colour)) return colour;
        // A miss is logged here, while GetColor gives the same default silently.
        BlockLog.Warn("Cannot find preset color " + key);
        return default;
    }

    /// <summary>Transparent black for a text that is no "#RRGGBB" colour.</summary>
    public static SKColorF ColorFromHtmlString(string? text) => ColorUtil.FromHtml(text);
}
