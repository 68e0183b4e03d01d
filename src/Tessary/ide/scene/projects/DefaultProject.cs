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

    /// <summary>The program's data folder, in which "TestData/project.sb3" is looked for.</summary>
    public string DataFolder { get; init; } = ProgramFolders.Assets;

    /// <summary>Puts the pictures and sounds into the scene's storage and reads the document of that name.</summary>
    public async Task<(bool success, ImportedProject project)> LoadDefaultProject(Context context, string projectJsonName = "project")
    {
        StoreAssets(context.storage);
        string text = resources.LoadText($"{Folder}/{projectJsonName}")
            ?? throw new FileNotFoundException($"The program lacks its file {Folder}/{projectJsonName}.");
        var document = (JObject)JsonExtension.Parse(text);
        Translate(document, context);
        return await Sb3.Deserialize(document, context, null);
    }

    /// <summary>The default project with more scripts, for trying the editor.</summary>
    public Task<(bool success, ImportedProject project)> LoadDefaultProjectWithBlock(Context context) =>
        LoadDefaultProject(context, "projecttestoutput");

    /// <summary>Reads the file that a developer has put into the data folder.</summary>
    /// <exception cref="IOException">There is none.</exception>
    /// <exception cref="ProjectException">It is damaged or no project.</exception>
    public async Task<(bool success, ImportedProject project)> LoadDefaultProjectWithSb3(Context context)
    {
        using var archive = new ProjectArchive(await File.ReadAllBytesAsync(DataFolder + "/TestData/project.sb3"));
        return await Sb3.Deserialize(ProjectLoader.ParseDocument(archive), context, archive);
    }

    private void StoreAssets(ZedavuzStorage storage)
    {
        foreach (string path in resources.PathsIn(Folder))
        {
            var format = DataFormatHelper.GetDataFormat(Path.GetExtension(path).TrimStart('.'));
            if (format is DataFormat.JSON or DataFormat.None) continue;

            var type = format is DataFormat.WAV or DataFormat.MP3 ? AssetType.Sound : DeserializeAssets.ParseCostumeTypeItem(format);
            storage.builtinHelper._store(type, format, resources.LoadBytes(path), Path.GetFileName(path));
        }
    }

    /// <summary>The document is in English. Blocks name costumes and sounds, so each word is replaced wherever it stands.</summary>
    private static void Translate(JObject document, Context context)
    {
        var words = Texts.DefaultProjectWords.ToDictionary(word => word.English, word => context.Text(word));
        foreach (JValue value in document.Descendants().OfType<JValue>())
        {
            if (value.Value is string english && words.TryGetValue(english, out string? word)) value.Value = word;
        }
    }
}
