using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Projects;
using Tessary.VM;

namespace Tessary.Scenes;

/// <summary>The project from which new work starts. It ships with the program.</summary>
internal sealed class DefaultProject(Resources resources)
{
    private const string Folder = "DefaultProject";

    public DefaultProject() : this(Resources.Default) { }

    /// <summary>Puts the pictures and sounds into the scene's storage and reads the document of that name.</summary>
    public async Task<(bool success, ImportedProject project)> LoadDefaultProject(Context context, string projectJsonName = "project")
    {
        var storage = context.storage;
        foreach (string path in resources.PathsIn(Folder))
        {
            var format = DataFormatHelper.GetDataFormat(Path.GetExtension(path).TrimStart('.'));
            if (format is DataFormat.JSON or DataFormat.None) continue;
            var type = format is DataFormat.WAV or DataFormat.MP3 ? AssetType.Sound : DeserializeAssets.ParseCostumeTypeItem(format);
            storage.builtinHelper._store(type, format, resources.LoadBytes(path), Path.GetFileName(path));
        }
        string document = resources.LoadText($"{Folder}/{projectJsonName}")
            ?? throw new FileNotFoundException($"The program lacks its file {Folder}/{projectJsonName}.");
        return await Sb3.Deserialize((JObject)JsonExtension.Parse(document), context, null);
    }
}
