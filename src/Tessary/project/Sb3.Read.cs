using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Projects;

internal static partial class Sb3
{
    /// <summary>
    /// Makes the targets and monitors of a document, on the main thread. The scene's own project stays as it is.
    /// What is broken costs only itself.
    /// </summary>
    /// <param name="zip">Holds pictures and sounds; null when storage has them all.</param>
    /// <param name="isSingleSprite">The document is the record of one target.</param>
    /// <returns>Failure for a document without any target.</returns>
    /// <exception cref="ProjectException">Pictures and sounds are larger than a machine can hold.</exception>
    public static async Task<(bool success, ImportedProject project)> Deserialize(
        JObject document, Context context, ProjectArchive? zip, bool isSingleSprite = false)
    {
        var project = new ImportedProject();
        var json = new RecordReader(document).Skip("extensions", "meta"); // made anew
        var records = (isSingleSprite ? [document] : json.GetJsonArray("targets")).OfType<JObject>().ToList();
        if (records.Count == 0) return (false, project);
        if (!isSingleSprite) PutStageFirst(records);

        var blockLoads = records.ConvertAll(record => Task.Run(() => DeserializeBlocks(record.GetJsonObject("blocks"))));
        var loads = await Task.WhenAll(records.ConvertAll(record => ParseZedavuzAssets(record, context, zip)));
        if (zip is { IsTooLarge: true }) throw new ProjectException(ProjectFault.TooLarge);
        var work = new FrameShare();
        var layers = records.OrderBy(record => record != records[0]).ThenBy(record => record.GetInt("layerOrder"))
            .Index().ToDictionary(layer => layer.Item, layer => layer.Index);
        var targets = new List<RenderedTarget>(records.Count);
        for (int i = 0; i < records.Count; i++)
        {
            var (success, assets) = loads[i];
            if (!success) continue;
            var target = ParseZedavuzObject(records[i], context, project, assets, await blockLoads[i]);
            target.targetPaneOrder = targets.Count;
            // Saved layers may have gaps and doubles, and the open project has layers of its own.
            target.LayerOrder = layers[records[i]];
            targets.Add(target);
            await work.Rest();
        }
        project.targets = [.. targets];
        if (targets.Count == 0) return (false, project);

        if (!isSingleSprite) LinkVariables(project.targets);
        bool isOwn = document["meta"] is not JObject meta || meta.GetString("vm") is "" or Version;
        foreach (var record in json.GetJsonArray("monitors").OfType<JObject>())
        {
            if (DeserializeMonitor(record, targets, isOwn) is { } monitor) project.monitors.Add(monitor);
            else if (IsWorthKeeping(record, targets)) project.extras.UnknownMonitors.Add(record.DeepClone());
        }
        if (!isSingleSprite) project.extras.UnknownKeys = json.TakeRest();
        // Workspaces are filled when they are first shown; here their blocks are only allowed to have views.
        context.platformService.SaveEngineLog("Begin ProjectToXmlAll");
        Blockwork.Xml.ForceHideBlockView = false;
        context.platformService.SaveEngineLog("End ProjectToXmlAll");
        return (true, project);
    }

    /// <summary>The pictures and sounds of one target. Failure for a record without a name.</summary>
    public static async Task<(bool success, TargetAssets assets)> ParseZedavuzAssets(JObject obj, Context context, ProjectArchive? zip)
    {
        context.platformService.SaveEngineLog("ParseZedavuzAssets " + obj.GetString("name"));
        var assets = new TargetAssets();
        if (!obj.ContainsKey("name")) return (false, assets);
        var costumes = obj.GetJsonArray("costumes").OfType<JObject>().ToList();
        var sounds = obj.GetJsonArray("sounds").OfType<JObject>().ToList();
        var loadingCostumes = costumes.ConvertAll(record => LoadCostumeOf(record, obj.GetBool("isStage"), context, zip));
        var loadingSounds = sounds.ConvertAll(record => LoadSoundOf(record, context, zip));
        for (int i = 0; i < costumes.Count; i++)
        {
            var (success, costume) = await loadingCostumes[i];
            if (success) assets.cosutms.Add(costume);
            else assets.lostCostumes.Add((i, (JObject)costumes[i].DeepClone()));
        }
        for (int i = 0; i < sounds.Count; i++)
        {
            var (success, sound) = await loadingSounds[i];
            if (success) assets.sounds.Add(sound);
            else assets.lostSounds.Add((i, (JObject)sounds[i].DeepClone()));
        }
        return (true, assets);
    }

    /// <summary>A monitor that can't be shown stays in the file when it is of an unknown extension, or of a missing sprite.</summary>
    private static bool IsWorthKeeping(JObject monitor, List<RenderedTarget> targets) =>
        GetExtensionIdForOpcode(monitor.GetString("opcode")) is not null
        || monitor.GetString("spriteName") is { Length: > 0 } name && !targets.Exists(target => target.GetName() == name);

    /// <summary>Everything else takes the first target for the stage, so there must be one.</summary>
    private static void PutStageFirst(List<JObject> records)
    {
        var stage = records.Find(record => record.GetBool("isStage")) ?? [];
        stage["isStage"] = true;
        if (!stage.ContainsKey("name")) stage["name"] = StageName;
        records.Remove(stage);
        foreach (var record in records) record["isStage"] = false;
        records.Insert(0, stage);
    }

    private static async Task<(bool success, CostumeData costume)> LoadCostumeOf(
        JObject record, bool isBackdrop, Context context, ProjectArchive? zip)
    {
        var costume = DeserializeCostumeRecord(record);
        var (isInFile, loaded) = await DeserializeAssets.DeserializeCostume(costume, context, zip);
        if (isInFile) costume = loaded;
        var (success, complete) = await LoadCostume.LoadACostume(costume.md5, costume, context);
        if (!success) return (false, complete);
        complete = await LoadCostume.DrawTextLayer(complete, context);
        return (true, record.GetBool(ShowsWholeKey) ? await LoadCostume.ShowWhole(complete, isBackdrop, context, zip) : complete);
    }

    private static async Task<(bool success, SoundData sound)> LoadSoundOf(JObject record, Context context, ProjectArchive? zip)
    {
        var sound = DeserializeSoundRecord(record);
        var (isInFile, loaded) = await DeserializeAssets.DeserializeSound(sound, context, zip);
        return await LoadSound.LoadASound(isInFile ? loaded : sound, context);
    }

    /// <summary>A number of a document; 0 for what is none or too large for 32 bits, which is all that some keep of it.</summary>
    private static double ReadNumber(RecordReader json, string key)
    {
        double number = json.GetDouble(key);
        return float.IsFinite((float)number) ? number : 0;
    }
}
