using System.Text;
using Engine;
using Tessary.Core;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Projects;

/// <summary>Collects the picture and sound files of the open project.</summary>
internal static class SerializeAssets
{
    public readonly record struct SerialezedAssets(string fileName, byte[] fileContent);

    /// <summary>
    /// Every file once: the sounds, then the costumes. Where an asset has lost its bytes, its record is given a file
    /// made from what is shown or heard. So take the document afterwards, before anything else runs.
    /// </summary>
    public static List<SerialezedAssets> SerializeAll(Context context)
    {
        var files = new OrderedDictionary<string, byte[]>();
        var targets = context.targetManager.targets.FindAll(target => target.isOriginal) ?? [];
        foreach (var target in targets)
        {
            var sounds = target.getSounds();
            for (int i = 0; i < sounds.Count; i++)
            {
                var sound = sounds[i];
                if (sound.asset is null) continue;
                sound.md5 = AddFile(files, sound.md5, sound.asset, context.storage);
                sound.dataFormat = ExtensionOf(sound.md5);
                sounds[i] = sound;
            }
        }
        foreach (var target in targets)
        {
            var costumes = target.getCostumes();
            for (int i = 0; i < costumes.Count; i++)
            {
                var costume = costumes[i];
                if (costume.asset is null) continue;
                costume.md5 = AddFile(files, costume.md5, costume.asset, context.storage);
                costume.dataFormat = ExtensionOf(costume.md5);
                costumes[i] = costume;
            }
        }
        return [.. files.Select(file => new SerialezedAssets(file.Key, file.Value))];
    }

    /// <summary>The name under which the asset's bytes are now among the files.</summary>
    private static string AddFile(OrderedDictionary<string, byte[]> files, string name, Asset asset, ZedavuzStorage storage)
    {
        if (asset.data is not { Length: > 0 })
        {
            if (storage.builtinHelper.GetData(name) is { } kept) asset.setData(kept, asset.dataFormat, generateId: false);
            else
            {
                EngineLog.Warning($"The file {name} lost its bytes and is made anew.");
                var (data, format) = Encode(asset, storage);
                asset.setData(data, format, generateId: true);
                name = asset.assetId;
            }
        }
        byte[] bytes = asset.data!; // given above
        if (!AssetNames.IsPlain(name) || files.TryGetValue(name, out var other) && !other.AsSpan().SequenceEqual(bytes))
            name = asset.assetId = Asset.GenerateId(bytes, asset.dataFormat);
        files.TryAdd(name, bytes);
        return name;
    }

    private static (byte[] data, DataFormat format) Encode(Asset asset, ZedavuzStorage storage) => asset switch
    {
        { svgXml: { Length: > 0 } drawing } => (Encoding.UTF8.GetBytes(drawing), DataFormat.SVG),
        { assetObj: Texture picture } => (ImageCodec.EncodePng(picture), DataFormat.PNG),
        { assetObj: AudioClip clip } => (clip.ToWav(), DataFormat.WAV),
        _ => (storage.builtinHelper.GetDefaultData(asset.assetType) ?? [], asset.assetType.runtimeFormat),
    };

    private static string ExtensionOf(string name) => StringUtil.SplitFirst(name, ".")[1] ?? "";
}
