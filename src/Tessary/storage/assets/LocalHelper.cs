using Engine;

namespace Tessary.VM;

/// <summary>The pictures and sounds of the library that ship with the program, by the names that a web store would know them by.</summary>
internal sealed class LocalHelper(Resources resources) : Helper
{
    /// <summary>Null for a file that is not shipped. Any thread.</summary>
    public byte[]? Read(string fileName) => resources.LoadBytes("Library/" + fileName);

    public override async Task<Asset?> load(TypeItem assetType, string assetId, DataFormat dataFormat)
    {
        if (Read(assetId) is not { } file) return null;
        var asset = new Asset(assetType, assetId, dataFormat, file);
        await asset.createAsset();
        return asset;
    }
}
