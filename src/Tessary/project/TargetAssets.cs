using Newtonsoft.Json.Linq;

namespace Tessary.Projects;

/// <summary>The pictures and sounds of one target, loaded.</summary>
internal sealed class TargetAssets
{
    public List<CostumeData> cosutms { get; } = [];
    public List<SoundData> sounds { get; } = [];

    /// <summary>What could not be loaded, with its place in the document.</summary>
    public List<(int Place, JObject Record)> lostCostumes { get; } = [];

    public List<(int Place, JObject Record)> lostSounds { get; } = [];
}
