using Engine;
using Tessary.Core;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Projects;

/// <summary>Makes assets of the files that a project brings along.</summary>
internal static class DeserializeAssets
{
    /// <param name="assetFileName">Null to find the file by what the record says.</param>
    /// <returns>The record with its asset; failure when the file is missing or damaged.</returns>
    public static async Task<(bool success, SoundData sound)> DeserializeSound(
        SoundData sound, Context context, ProjectArchive? zip, string? assetFileName = null)
    {
        string name = assetFileName ?? FirstIn(zip, sound.md5, $"{sound.assetId}.{sound.dataFormat}");
        context.platformService.SaveEngineLog("DeserializeSound " + name);
        if (zip?.Has(name) == false) EngineLog.Warning($"Could not find sound file associated with the ${name} sound.");
        var asset = await Load(name, DataFormatHelper.GetDataFormat(sound.dataFormat), _ => AssetType.Sound, context, zip);
        return asset is null ? default : (true, LoadSound.LoadASoundFromAsset(sound, asset));
    }

    /// <param name="assetFileName">Null to find the file by what the record says.</param>
    /// <returns>The record with its asset; failure when the file is missing or damaged.</returns>
    public static async Task<(bool success, CostumeData costume)> DeserializeCostume(
        CostumeData costume, Context context, ProjectArchive? zip, string? assetFileName = null)
    {
        string name = assetFileName ?? FirstIn(zip, $"{costume.assetId}.{costume.dataFormat}", costume.md5);
        context.platformService.SaveEngineLog("DeserializeCostume " + name);
        if (zip?.Has(name) == false) EngineLog.Warning($"Could not find costume file associated with the ${name} costume.");
        var asset = await Load(name, DataFormatHelper.GetDataFormat(costume.dataFormat), ParseCostumeTypeItem, context, zip);
        if (asset is null) return default;
        if (costume.textLayerMD5.Length > 0)
            costume.textLayerAsset = await Load(costume.textLayerMD5, DataFormat.PNG, ParseCostumeTypeItem, context, zip);
        return (true, LoadCostume.LoadACostumeFromAsset(costume, asset));
    }

    public static TypeItem ParseCostumeTypeItem(DataFormat dataFormat)
    {
        if (dataFormat == DataFormat.SVG) return AssetType.ImageVector;
        if (dataFormat is not (DataFormat.JPG or DataFormat.PNG or DataFormat.BMP or DataFormat.GIF))
            EngineLog.Warning($"Unexpected file format for costume: ${DataFormatHelper.GetExtLowerCase(dataFormat)}");
        return AssetType.ImageBitmap;
    }

    /// <summary>Records name their file twice, and not always alike.</summary>
    private static string FirstIn(ProjectArchive? zip, string name, string otherName) =>
        zip is not null && !zip.Has(name) && zip.Has(otherName) ? otherName : name;

    private static (byte[]? Bytes, string Digest) Read(ProjectArchive zip, string name)
    {
        if (zip.ReadBytes(name) is not { } file) return (null, "");
        zip.Reserve(ProjectArchive.DecodedBytesOf(file));
        return (file, MD5.Get(file));
    }

    private static async Task<Asset?> Load(
        string name, DataFormat format, Func<DataFormat, TypeItem> getType, Context context, ProjectArchive? zip)
    {
        var storage = context.storage;
        if (zip is null) return null;
        // Each record has an asset of its own over the same bytes and picture.
        return await zip.GetAsset(name, Make) is { } asset ? await storage.get(asset.assetId) ?? asset : null;

        async Task<Asset?> Make()
        {
            byte[]? bytes;
            string digest;
            try
            {
                (bytes, digest) = await Task.Run(() => Read(zip, name));
            }
            catch (ProjectException e)
            {
                EngineLog.Warning($"The file {name} of the project can't be read: {e.Message}");
                return null;
            }
            if (bytes is null) return null;
            // The name is only a claim. Under a wrong one, the picture would take the place of another.
            if (FileKind.Of(bytes) is var kind and not DataFormat.None) format = kind;
            var type = getType(format);
            if (format != DataFormat.None)
                return await storage.createAsset(type, format, bytes, $"{digest}.{DataFormatHelper.GetExtLowerCase(format)}",
                    generateId: false, zip.TryReserve);
            // Nothing here can show or play it, but it stays in the project.
            return await storage.createAsset(type, type.runtimeFormat, bytes, digest + Path.GetExtension(name), generateId: false);
        }
    }
}
