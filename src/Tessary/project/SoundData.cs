using Newtonsoft.Json.Linq;
using Tessary.VM;

namespace Tessary.Projects;

/// <summary>One sound of a sprite. Assigning it copies the record, while both share the asset.</summary>
internal struct SoundData
{
    public string name { readonly get => field ?? ""; set; }

    /// <summary>Null until the sound is loaded.</summary>
    public Asset? asset;

    /// <summary>The name of the sound's file: digest, point and extension.</summary>
    public string md5 { readonly get => field ?? ""; set; }

    public int sampleCount;

    /// <summary>Samples a second.</summary>
    public int rate;

    public string format { readonly get => field ?? ""; set; }
    public object? data;

    /// <summary>The extension of the sound's file.</summary>
    public string dataFormat { readonly get => field ?? ""; set; }

    public string assetId { readonly get => field ?? ""; set; }

    /// <summary>What other programs store with it; null when nothing.</summary>
    public JObject? unknownKeys;

    /// <summary>A copy with an asset of its own over the same decoded sound.</summary>
    public SoundData(SoundData data)
    {
        this = data;
        if (asset is not null) asset = new Asset(asset);
    }
}
