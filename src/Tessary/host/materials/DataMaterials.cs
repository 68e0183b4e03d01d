using Engine;
using Google.FlatBuffers;
using Newtonsoft.Json;
using Tessary.Core;

namespace Tessary.Host;

/// <summary>
/// The catalogues and tags of the library. A newer file that an update has brought goes before the shipped one, if it can be read.
/// </summary>
internal sealed class DataMaterials : IDisposable
{
    public const string AllTag = "All";

    private readonly Dictionary<RoleType, Task<RoleInfos>> storedMaterials = [];
    private readonly Dictionary<RoleType, Task<List<string>>> storedTags = [];

    /// <summary>The folder of the newer files; empty for none.</summary>
    public string DynamicDataPath
    {
        get => field ?? (Framework.ResourceModule.PersistentDataPath is { Length: > 0 } folder ? folder + "dynamic/" : "");
        set;
    }

    /// <summary>"sprite", "costume", "sound" or "backdrop", as the names of files have it.</summary>
    public static string KindOf(RoleType type) => type.ToString().ToLowerInvariant()[..^1];

    public static string NewerCatalogueOf(RoleType type) => $"{KindOf(type)}s.json";

    /// <summary>An update has one list for sprites and costumes.</summary>
    public static string NewerTagsOf(RoleType type) => $"{KindOf(type == RoleType.Costumes ? RoleType.Sprites : type)}-tags.js";

    /// <exception cref="JsonException">The text is no catalogue.</exception>
    public static RoleInfos ParseMaterials(string text, RoleType type) =>
        RoleInfos.GetRootAsRoleInfos(new ByteBuffer(Json2FlatBuffers.Json2FBBytes(text, type)));

    /// <exception cref="JsonException">The text is no list of tags.</exception>
    public static List<string> ParseTags(string text) =>
    [
        AllTag,
        .. JsonExtension.Parse(text) is Newtonsoft.Json.Linq.JArray tags
            ? tags.Select(entry => entry.GetString("tag", null) ?? throw new JsonException("An entry has no tag."))
            : throw new JsonException("It is no list."),
    ];

    /// <summary>Begins to read all, so that it is there when the library opens.</summary>
    public void LoadAllData()
    {
        foreach (RoleType type in Enum.GetValues<RoleType>()) Task.WhenAll(GetMaterialsByType(type), GetTagsByType(type)).Forget();
    }

    public Task<RoleInfos> GetMaterialsByType(RoleType type) => Stored(storedMaterials, type, () =>
        GetFileContent(NewerCatalogueOf(type), $"Data/{KindOf(type)}s", text => ParseMaterials(text, type)));

    /// <summary>"All" comes first.</summary>
    public Task<List<string>> GetTagsByType(RoleType type) => Stored(storedTags, type, () =>
        GetFileContent(NewerTagsOf(type), $"Data/{KindOf(type)}-tags", text => ParseTagsOf(type, text)));

    /// <summary>Forgets what was read; the next request reads the files anew.</summary>
    public void Dispose()
    {
        storedMaterials.Clear();
        storedTags.Clear();
    }

    private static List<string> ParseTagsOf(RoleType type, string text)
    {
        try
        {
            return ParseTags(text);
        }
        catch (JsonException e)
        {
            EngineLog.Error($"Parse tags of {type} error {e.Message}");
            throw;
        }
    }

    /// <summary>Reads on a worker thread, once for all who ask. After a failure the next request tries again.</summary>
    private static Task<T> Stored<T>(Dictionary<RoleType, Task<T>> stored, RoleType type, Func<T> read) =>
        stored.TryGetValue(type, out Task<T>? known) && !known.IsFaulted ? known : stored[type] = Task.Run(read);

    private T GetFileContent<T>(string dynamicPath, string defaultPath, Func<string, T> parse)
    {
        try
        {
            if (GetDynamicFile(dynamicPath) is { } newer) return parse(newer);
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The newer {dynamicPath} can't be read, so the shipped one is used: {e.Message}");
        }

        return parse(GetDefaultFile(defaultPath));
    }

    /// <summary>Null when no update has brought the file.</summary>
    private string? GetDynamicFile(string name)
    {
        string path = Path.Combine(DynamicDataPath, name);
        return DynamicDataPath.Length > 0 && File.Exists(path) ? File.ReadAllText(path) : null;
    }

    private static string GetDefaultFile(string path) =>
        Resources.Default.LoadText(path) ?? throw new FileNotFoundException($"The program lacks its file {path}.");
}
