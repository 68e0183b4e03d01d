using System.IO.Compression;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Host;

/// <summary>Installs newer catalogues for the library in a folder, and knows which version lies there.</summary>
internal sealed class MaterialPackage(string folder)
{
    private const string VersionFile = "version.json";
    private const int MostBytes = 64 << 20;

    /// <summary>0 when none is installed or its note can't be read.</summary>
    public long Version
    {
        get
        {
            try
            {
                return JsonExtension.Parse(File.ReadAllText(Path.Combine(folder, VersionFile))).GetValue("version", 0L);
            }
            catch (Exception failure) when (failure is IOException or JsonException)
            {
                return 0;
            }
        }
    }

    /// <summary>Writes nothing unless every catalogue of the package can be read.</summary>
    public void Install(byte[] zip, long version)
    {
        Dictionary<string, string> files = Unpack(zip);
        foreach (RoleType type in Enum.GetValues<RoleType>())
        {
            if (files.TryGetValue(DataMaterials.NewerCatalogueOf(type), out string? catalogue))
                DataMaterials.ParseMaterials(catalogue, type);
            if (files.TryGetValue(DataMaterials.NewerTagsOf(type), out string? tags)) DataMaterials.ParseTags(tags);
        }

        files.Remove(VersionFile);
        Directory.CreateDirectory(folder);
        foreach (var (name, text) in files) Write(name, text);
        if (version >= 1) Write(VersionFile, new JObject { ["version"] = version }.ToString());
    }

    private static Dictionary<string, string> Unpack(byte[] zip)
    {
        using var archive = new ZipArchive(new MemoryStream(zip), ZipArchiveMode.Read);
        if (archive.Entries.Sum(entry => Math.Min(entry.Length, int.MaxValue)) > MostBytes)
            throw new InvalidDataException("The package is too large.");

        // On some systems "Sounds.json" replaces "sounds.json", so it has to pass the same check.
        Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);
        foreach (ZipArchiveEntry entry in archive.Entries)
        {
            string name = entry.FullName.Split('/', '\\', ':')[^1];
            if (name is "" or "." or "..") continue;
            using var reader = new StreamReader(entry.Open());
            files[name] = reader.ReadToEnd();
        }

        return files;
    }

    private void Write(string name, string text) => SafeFile.Write(Path.Combine(folder, name), System.Text.Encoding.UTF8.GetBytes(text));
}
