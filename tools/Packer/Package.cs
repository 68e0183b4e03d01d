using System.Security.Cryptography;
using System.Text;
using Engine;
using Tessary.Core;
using Tessary.Framework;

namespace Tessary.Packer;

/// <summary>
/// The assets of an app, on their way into bundles. The files of one folder become one bundle, named after the folder. A file
/// "dependencies.txt" among them names, one in each line, the folders that have to be loaded first.
/// </summary>
internal sealed class Package
{
    private const string DependencyFile = "dependencies.txt";

    /// <summary>By their paths, in lower case.</summary>
    private readonly SortedDictionary<string, byte[]> _assets = new(StringComparer.Ordinal);

    public void Add(string path, byte[] bytes) => _assets[path.Replace('\\', '/').ToLowerInvariant()] = bytes;

    public void AddFolder(string folder)
    {
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
            Add(Path.GetRelativePath(folder, file), File.ReadAllBytes(file));
    }

    /// <summary>Adds the module with the libraries beside it that the program doesn't have.</summary>
    /// <param name="key">Without one the module runs from the app's package only, never from an update.</param>
    public void AddModule(string dll, ECDsa? key, string? programFolder)
    {
        Dictionary<string, byte[]> libraries = ModuleLibraries.Find(dll, programFolder);
        var module = new HostModuleFiles(
            File.ReadAllBytes(dll), File.ReadAllBytes(Path.ChangeExtension(dll, ".pdb")),
            libraries.Count == 0 ? [] : Bundle.Pack(libraries));
        Add(HostModuleFiles.CodePath, module.Code);
        Add(HostModuleFiles.SymbolsPath, module.Symbols);
        if (libraries.Count > 0) Add(HostModuleFiles.LibrariesPath, module.Libraries);
        if (key != null) Add(HostModuleFiles.SignaturePath, module.Sign(key));
    }

    /// <summary>The files of the platform's folder by their names. The version record is last, as it should be on a server.</summary>
    public OrderedDictionary<string, byte[]> Build(string platform, long version)
    {
        var files = new OrderedDictionary<string, byte[]>();
        var entries = new List<ResourceManifestFile>();
        foreach (var folder in _assets.Keys.GroupBy(FolderOf))
        {
            string[] paths = [.. folder.Where(path => Path.GetFileName(path) != DependencyFile)];
            byte[] bundle = Bundle.Pack(paths.ToDictionary(path => Path.GetFileName(path), path => _assets[path]));
            entries.Add(new ResourceManifestFile
            {
                name = folder.Key + ResourceModule.BundleExt,
                d = Utils.CRC32_Bytes(bundle),
                hash = Utils.Hash_Bytes(bundle),
                size = (uint)bundle.Length,
                dependencies = DependenciesOf(folder.Key),
                files = paths,
            });
            files[entries[^1].name] = bundle;
        }

        if (entries.SelectMany(entry => entry.dependencies).FirstOrDefault(name => !files.ContainsKey(name)) is { } missing)
            throw new InvalidDataException($"Something depends on {missing}, which is not there.");
        files[platform] = ManifestOf(version, entries);
        _ = new ResourceManifest(files[platform]); // throws for what the app would refuse
        var info = new ServerVersionInfo { assetVersion = version, appVersion = AppDefines.AppVersion.ToString() };
        files["version.json"] = Encoding.UTF8.GetBytes(Utils.ToJson(info, pretty: true));
        return files;
    }

    public void WriteTo(string folder, string platform, long version)
    {
        foreach (var (name, bytes) in Build(platform, version)) SafeFile.Write(Path.Combine(folder, platform, name), bytes);
    }

    public static byte[] ManifestOf(long version, IReadOnlyCollection<ResourceManifestFile> entries)
    {
        const int RoomForNumbers = 64;
        var texts = entries.SelectMany(entry => (string[])[entry.name, entry.hash, .. entry.dependencies, .. entry.files]);
        var writer = new BytesWriter(RoomForNumbers + texts.Sum(text => RoomForNumbers + Encoding.UTF8.GetByteCount(text)));
        writer.WriteInt64(version);
        writer.WriteUint16(checked((ushort)entries.Count));
        foreach (ResourceManifestFile entry in entries) entry.Serialize(writer);
        return writer.ToArray();
    }

    private static string FolderOf(string path) =>
        path.LastIndexOf('/') is > 0 and var slash ? path[..slash] : throw new InvalidDataException($"{path} has to lie in a folder.");

    private string[] DependenciesOf(string folder) => _assets.TryGetValue($"{folder}/{DependencyFile}", out byte[]? list)
        ? [.. new TextAsset("", list).text.SplitAndTrimTokens('\n').Select(name => name.ToLowerInvariant() + ResourceModule.BundleExt)]
        : [];
}
