using System.Xml;
using Tessary.Scenes;

namespace Tessary.Blockwork;

/// <summary>Which blocks a lesson allows. That belongs to the open project, and comes and goes with it.</summary>
internal sealed partial class Toolbox
{
    /// <summary>Blocks whose values follow the project: a teacher's version of them is not used.</summary>
    public static readonly IReadOnlySet<string> WhiteListIgnore = new HashSet<string>
    {
        "event_whenbackdropswitchesto", "event_whenbroadcastreceived", "event_broadcast", "event_broadcastandwait", "motion_gotoxy",
        "motion_glidesecstoxy", "looks_switchcostumeto", "looks_switchbackdropto", "looks_switchbackdroptoandwait", "sound_play",
        "sound_playuntildone", "sensing_touchingcolor", "sensing_coloristouchingcolor",
    };

    public static IReadOnlyList<string> DefaultWhiteList => BlockWhiteList.DefaultWhiteList;

    public static IReadOnlyDictionary<string, HashSet<string>> DefaultExtensionWhiteList => BlockWhiteList.DefaultExtensionWhiteList;

    /// <inheritdoc cref="BlockWhiteList.whiteList"/>
    public Dictionary<string, HashSet<string>?> whiteList
    {
        get => _context.whiteList.whiteList;
        set => _context.whiteList.whiteList = value;
    }

    /// <inheritdoc cref="BlockWhiteList.whiteListXml"/>
    public Dictionary<string, XmlElement> whiteListXml
    {
        get => _context.whiteList.whiteListXml;
        set => _context.whiteList.whiteListXml = value;
    }

    public string whiteListFileName { get; private set; } = "project.xml";

    /// <summary>The text that is saved with the project; null when it has none.</summary>
    public string? whiteListString => _context.projectExtras.WhiteList;

    public void SetWhiteList(string fileName, string? text) => (whiteListFileName, _context.projectExtras.WhiteList) = (fileName, text);

    public (string fileName, string? text) GetWhiteList() => (whiteListFileName, whiteListString);
}
