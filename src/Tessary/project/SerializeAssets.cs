/*
 * Gathers the bytes of sounds and costumes under the file names that the project document refers
 * to. The public methods differ only in the kinds they pass to Collect, which runs each kind over
 * the chosen targets and shares one table of files among them. AddFile settles the name of each
 * asset, restoring or remaking missing bytes, and the callers write that name back into the
 * target's own records. Collecting therefore changes the open project, and a document made earlier
 * could name other files.
 */
using System.Text;
using Engine;
using Tessary.Core;
using Tessary.Host;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Projects;

/// <summary>Collects the picture and sound files of the open project.</summary>
internal static class SerializeAssets
{
    /// <summary>
    /// The content is the array taken from the asset, not a copy made here, so it should be treated
    /// as read-only.
    /// </summary>
    public readonly record struct SerialezedAssets(string fileName, byte[] fileContent);

    /// <summary>
    /// Every file once: the sounds, then the costumes. Where an asset has lost its bytes, its record is given a file
    /// made from what is shown or heard. So take the document afterwards, before anything else runs.
    /// </summary>
    /// <param name="optTargetId">Collects the files of this target alone.</param>
    public static List<SerialezedAssets> SerializeAll(Context context, string? optTargetId = null) =>
        Collect(context, optTargetId, SerializeTargetSounds, SerializeTargetCostumes);

    public static List<SerialezedAssets> SerializeSounds(Context context, string? optTargetId = null) =>
        Collect(context, optTargetId, SerializeTargetSounds);

    public static List<SerialezedAssets> SerializeCostumes(Context context, string? optTargetId = null) =>
        Collect(context, optTargetId, SerializeTargetCostumes);

    private static List<SerialezedAssets> Collect(
        Context context, string? optTargetId, params Action<Target, OrderedDictionary<string, byte[]>>[] kinds)
    {
        // Without an id, clones are left out. An id that no target has gives an empty list, where
        // Sb3.Serialize throws.
        var targets = context.targetManager.targets.FindAll(target => optTargetId is null ? target.isOriginal : target.id == optTargetId);
        var files = new OrderedDictionary<string, byte[]>();
        foreach (var addFiles in kinds)
            foreach (var target in targets) addFiles(target, files);
        return [.. files.Select(file => new SerialezedAssets(file.Key, file.Value))];
    }

    private static void SerializeTargetSounds(Target target, OrderedDictionary<string, byte[]> files)
    {
        var sounds = target.getSounds();
        for (int i = 0; i < sounds.Count; i++)
        {
            if (sounds[i].asset is not { } asset) continue;
            // Must come before AddFile, which fills in the missing bytes and so removes the sign
            // that they were lost.
            if (asset.data is not { Length: > 0 }) ReportMissingSound(target, sounds[i].md5, asset);
            string name = AddFile(files, sounds[i].md5, asset, target.context.storage);
            // Name and format are replaced together, since AddFile may have given the asset a new
            // name with another extension. A sound without an asset is left as it was.
            sounds[i] = sounds[i] with { md5 = name, dataFormat = ExtensionOf(name) };
        }
    }

    private static void ReportMissingSound(Target target, string name, Asset asset)
    {
        EngineLog.Warning("some sound do not have sound asset data");
        // A missing WAV gets the warning above and no report.
        if (asset.dataFormat == DataFormat.WAV) return;
        var chapter = DataManager.Instance.dataChapter;
        string report = LogSecrets.Hide(
            $"SerializeTargetSounds fileContent is Null. chapterUrl = {chapter.chapterUrl}, lastSavedUrl = {chapter.lastSavedUrl}, "
            + $"targetName = {target.GetName()}, fileName = {name}, disposed = {asset.disposed}");
        EngineLog.Error(report);
        target.context.platformService.SaveEngineLog(report);
    }

    private static void SerializeTargetCostumes(Target target, OrderedDictionary<string, byte[]> files)
    {
        var costumes = target.getCostumes();
        for (int i = 0; i < costumes.Count; i++)
        {
            if (costumes[i].asset is not { } asset) continue;
            string name = AddFile(files, costumes[i].md5, asset, target.context.storage);
            costumes[i] = costumes[i] with { md5 = name, dataFormat = ExtensionOf(name) };
        }
    }

    /// <summary>The name under which the asset's bytes are now among the files.</summary>
    private static string AddFile(OrderedDictionary<string, byte[]> files, string name, Asset asset, ZedavuzStorage storage)
    {
        if (asset.data is not { Length: > 0 })
        {
            // Built-in data belongs to this very name, so name and id stay. Bytes made anew get a
            // new id instead, because the old name stood for other content.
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
        // A name already taken by the same bytes is shared: two sprites with one picture give one
        // file. If the bytes differ, or the name is not plain, the asset is renamed after its
        // content.
        if (!AssetNames.IsPlain(name) || files.TryGetValue(name, out var other) && !other.AsSpan().SequenceEqual(bytes))
            name = asset.assetId = Asset.GenerateId(bytes, asset.dataFormat);
        files.TryAdd(name, bytes);
        return name;
    }

    /// <summary>
    /// The order counts: an asset with drawing text is saved as SVG even if it also holds a
    /// texture. With nothing to encode it gets the default data of its type, or no bytes if there
    /// is none.
    /// </summary>
    private static (byte[] data, DataFormat format) Encode(Asset asset, ZedavuzStorage storage) => asset switch
    {
        { svgXml: { Length: > 0 } drawing } => (Encoding.UTF8.GetBytes(drawing), DataFormat.SVG),
        { assetObj: Texture picture } => (ImageCodec.EncodePng(picture), DataFormat.PNG),
        { assetObj: AudioClip clip } => (clip.ToWav(), DataFormat.WAV),
        _ => (storage.builtinHelper.GetDefaultData(asset.assetType) ?? [], asset.assetType.runtimeFormat),
    };

    /// <summary>
    /// A name without a dot has the empty extension.
    /// </summary>
    private static string ExtensionOf(string name) => StringUtil.SplitFirst(name, ".")[1] ?? "";
}
