using Engine;
using Newtonsoft.Json.Linq;
using Tessary.VM;

namespace Tessary.Projects;

/// <summary>One costume of a sprite. Assigning it copies the record, while both share the asset.</summary>
internal struct CostumeData
{
    public string name { readonly get => field ?? ""; set; }

    /// <summary>Pixels of the picture for each stage unit.</summary>
    public double bitmapResolution;

    /// <summary>In pixels from the picture's left edge.</summary>
    public double rotationCenterX;

    /// <summary>In pixels from the picture's top edge.</summary>
    public double rotationCenterY;

    /// <summary>The name of the picture's file: digest, point and extension.</summary>
    public string md5 { readonly get => field ?? ""; set; }

    public string skinId { readonly get => field ?? ""; set; }

    /// <summary>The extension of the picture's file.</summary>
    public string dataFormat { readonly get => field ?? ""; set; }

    /// <summary>Null until the picture is loaded.</summary>
    public Asset? asset;

    public string assetId { readonly get => field ?? ""; set; }
    public int baseLayerID;
    public string textLayerMD5 { readonly get => field ?? ""; set; }
    public Asset? textLayerAsset;

    /// <summary>What other programs store with it; null when nothing.</summary>
    public JObject? unknownKeys;

    /// <summary>A copy with assets of its own over the same decoded pictures.</summary>
    public CostumeData(CostumeData data)
    {
        this = data;
        if (asset is not null) asset = new Asset(asset);
        if (textLayerAsset is not null) textLayerAsset = new Asset(textLayerAsset);
    }

    public readonly Texture? NormalTex => asset?.assetObj as Texture;
}
