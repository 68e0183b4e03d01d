using Engine;
using Tessary.Host;
using Tessary.Projects;
using Tessary.VM;

namespace Tessary.IDEGUI;

/// <summary>Makes a project's records of the library's.</summary>
internal static class FlatBuffersTranslater
{
    public static CostumeData TranslateToCostumeData(RoleInfo info, TextureAsset? assetData, byte[]? originData, bool isBackdrop)
    {
        if (assetData is null) return default;
        string fileName = info.Md5(0);
        string[] parts = fileName.Split('.');
        if (parts.Length == 1) EngineLog.Warning("Costume file name do not have extension name, use png as default");
        string extension = parts.Length > 1 ? parts[1].Trim().ToLowerInvariant() : "png";
        var type = extension == "svg" ? AssetType.ImageVector : AssetType.ImageBitmap;

        // A costume keeps its centre in pixels. Catalogues give that of a backdrop as if its resolution were 2.
        double resolution = info.Info(2) > 0 ? info.Info(2) : 1, toPixels = isBackdrop ? resolution / 2 : 1;
        return new CostumeData
        {
            name = info.Name,
            bitmapResolution = resolution,
            rotationCenterX = info.Info(0) * toPixels,
            rotationCenterY = info.Info(1) * toPixels,
            md5 = fileName,
            assetId = parts[0],
            dataFormat = extension,
            asset = new Asset(type, fileName, DataFormatHelper.GetDataFormat(extension), originData, assetObj: assetData.texture)
            {
                svgViewBox = assetData.svgViewBox,
            },
        };
    }

    /// <summary>Its samples are fetched when it is added to a sprite.</summary>
    public static SoundData TranslateToSoundData(RoleInfo info) => new() { name = info.Name, md5 = info.Md5(0), dataFormat = "WAV" };
}
