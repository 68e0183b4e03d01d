using Newtonsoft.Json.Linq;

namespace Tessary.VM;

internal partial class Target
{
    /// <summary>What other programs store with the target; null when nothing.</summary>
    public JObject? unknownKeys { get; set; }

    /// <summary>Costumes whose picture was nowhere to be found, with their places. A later opening may find it.</summary>
    public List<(int Place, JObject Record)> lostCostumes { get; set; } = [];

    public List<(int Place, JObject Record)> lostSounds { get; set; } = [];
}
