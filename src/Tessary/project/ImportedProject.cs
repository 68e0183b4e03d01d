using System.Xml;
using Newtonsoft.Json.Linq;
using Tessary.VM;

namespace Tessary.Projects;

/// <summary>A project that was read and is not yet in any scene.</summary>
internal sealed class ImportedProject
{
    /// <summary>The text of the answer of a lesson; null when the project has none.</summary>
    public string? answerFile { get; set; }

    /// <summary>In the order of the sprite panel, the stage first.</summary>
    public RenderedTarget[] targets { get; set; } = [];

    public ImportedExtensionsInfo extensionsInfo { get; } = new();
    public List<MonitorRecord> monitors { get; } = [];
    public CloudDataManager cloudData { get; } = new();
    public ProjectExtras extras { get; } = new();

    /// <summary>The allowed block types by palette category, null for a whole category. Null without a white list.</summary>
    public Dictionary<string, HashSet<string>?>? toolboxWhiteList { get; set; }

    /// <summary>How the palette shows a block type, with its default values.</summary>
    public Dictionary<string, XmlElement>? toolboxWhiteListXml { get; set; }

    /// <summary>The map of the grid game. Null without one and when it can't be read.</summary>
    public JToken? gridMap { get; set; }

    /// <summary>Why the project could not be opened, in the user's language; null when it was.</summary>
    public string? errorMsg { get; init; }

    /// <summary>Null when a single sprite was read.</summary>
    public RenderedTarget? GetTargetForStage() => Array.Find(targets, target => target.isStage);

    /// <summary>The first sprite, else the stage.</summary>
    public RenderedTarget? GetDefaultTarget() => Array.Find(targets, target => !target.isStage) ?? GetTargetForStage();
}

/// <summary>The block extensions that the scripts of a project use.</summary>
internal sealed class ImportedExtensionsInfo
{
    /// <summary>In the order in which the scripts name them.</summary>
    public List<string> extensionIDs { get; } = [];

    public Dictionary<string, string> extensionURLs { get; } = [];

    public void Add(string opcode)
    {
        if (Sb3.GetExtensionIdForOpcode(opcode) is { } id && !extensionIDs.Contains(id)) extensionIDs.Add(id);
    }
}
