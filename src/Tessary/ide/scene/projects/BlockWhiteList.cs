using System.Xml;

namespace Tessary.Scenes;

/// <summary>Which blocks the palette offers in the open project.</summary>
internal sealed class BlockWhiteList
{
    /// <summary>The palette categories that every project has, unless a lesson chose others.</summary>
    public static readonly string[] DefaultWhiteList =
        ["motion", "looks", "sound", "events", "control", "sensing", "operators", "variables", "myBlocks"];

    /// <summary>What categories added later offer; others offer everything.</summary>
    public static readonly Dictionary<string, HashSet<string>> DefaultExtensionWhiteList = new()
    {
        ["pen"] =
        [
            "pen_clear", "pen_stamp", "pen_penDown", "pen_penUp", "pen_setPenColorToColor", "pen_changePenColorParamBy",
            "pen_setPenColorParamTo", "pen_changePenSizeBy", "pen_setPenSizeTo",
        ],
        ["music"] =
        [
            "music_playDrumForBeats", "music_restForBeats", "music_playNoteForBeats", "music_setInstrument", "music_setTempo",
            "music_changeTempo", "music_getTempo",
        ],
    };

    /// <summary>The allowed block types by category; null for all of them. A category that is missing is not shown.</summary>
    public Dictionary<string, HashSet<string>?> whiteList { get; set; } =
        DefaultWhiteList.ToDictionary(id => id, _ => (HashSet<string>?)null);

    /// <summary>How the palette shows a block type, with the default values that a teacher chose.</summary>
    public Dictionary<string, XmlElement> whiteListXml { get; set; } = [];

    /// <summary>Shows the category of an extension, in place of what a lesson said of it.</summary>
    public void AddExtension(string id) => whiteList[id] = DefaultExtensionWhiteList.GetValueOrDefault(id);
}
