using Newtonsoft.Json.Linq;

namespace Tessary.Projects;

/// <summary>Parts of a project that are kept as they were read and written back unchanged.</summary>
internal sealed class ProjectExtras
{
    /// <summary>The text of "project.xml", the blocks that a lesson allows. Null when the project has none.</summary>
    public string? WhiteList { get; set; }

    /// <summary>The text of "challengeMap.json" while the grid could not take it over; else null.</summary>
    public string? GridMap { get; set; }

    /// <summary>The side of a cell in stage units, for a stage that was read in grid mode.</summary>
    public int GridSide { get; set; } = 40;

    /// <summary>The monitors of extensions that this program does not know, and of sprites that are missing.</summary>
    public List<JToken> UnknownMonitors { get; } = [];

    /// <summary>Keys of the document that this program does not know.</summary>
    public JObject? UnknownKeys { get; set; }
}
