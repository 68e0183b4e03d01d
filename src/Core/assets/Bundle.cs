using System.IO.Compression;
using Engine;

namespace Tessary.Core;

/// <summary>Assets that travel as one file: a zip archive of files without folders. Upper and lower case are the same in names.</summary>
public sealed class Bundle : IDisposable
{
    public const string SceneExtension = ".scene";
    public const string TemplateExtension = ".template";

    private const int MaxAssetBytes = 128 << 20;

    private static readonly DateTimeOffset NoDate = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly ZipArchive _archive;
    private readonly Dictionary<string, ZipArchiveEntry> _entries = new(StringComparer.OrdinalIgnoreCase);

    private Bundle(ZipArchive archive)
    {
        _archive = archive;
        foreach (ZipArchiveEntry entry in archive.Entries) _entries[entry.FullName] = entry;
    }

    public IReadOnlyCollection<string> AssetNames => _entries.Keys;

    /// <summary>Whether it stands for a scene, which is opened by its name.</summary>
    public bool IsSceneBundle => AssetNames.Any(name => name.EndsWith(SceneExtension, StringComparison.OrdinalIgnoreCase));

    /// <summary>Null when the bytes are no bundle.</summary>
    public static Bundle? Open(byte[]? bytes)
    {
        try
        {
            return bytes is null ? null : new Bundle(new ZipArchive(new MemoryStream(bytes)));
        }
        catch (Exception e) when (e is InvalidDataException or IOException or ArgumentException)
        {
            return null;
        }
    }

    /// <summary>The same assets always give the same bytes, so that an update fetches only what has changed.</summary>
    public static byte[] Pack(IEnumerable<KeyValuePair<string, byte[]>> assets)
    {
        var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
        {
            foreach (var (name, bytes) in assets.OrderBy(asset => asset.Key, StringComparer.Ordinal))
            {
                ZipArchiveEntry entry = archive.CreateEntry(name);
                entry.LastWriteTime = NoDate;
                using Stream stream = entry.Open();
                stream.Write(bytes);
            }
        }

        return packed.ToArray();
    }

    /// <summary>Null when there is no such asset or it is damaged.</summary>
    public byte[]? ReadBytes(string name)
    {
        if (!_entries.TryGetValue(name, out ZipArchiveEntry? entry)) return null;
        try
        {
            if (entry.Length > MaxAssetBytes) throw new InvalidDataException("It is too large.");
            // Memory is taken for what is really there, not for what the archive claims.
            var bytes = new MemoryStream();
            using Stream stream = entry.Open();
            stream.CopyTo(bytes);
            return bytes.Length == entry.Length ? bytes.ToArray() : throw new InvalidDataException("It is cut off.");
        }
        catch (Exception e) when (e is InvalidDataException or IOException or NotSupportedException or ArgumentException)
        {
            EngineLog.Warning($"The asset {name} can't be read: {e.Message}");
            return null;
        }
    }

    /// <summary>
    /// A new <see cref="Texture"/>, <see cref="ObjectTemplate"/> or else <see cref="TextAsset"/>, by the name's extension. Null
    /// when there is no such asset or it is damaged.
    /// </summary>
    public object? LoadAsset(string name) => ReadBytes(name) is not { } bytes ? null : Path.GetExtension(name).ToLowerInvariant() switch
    {
        ".png" or ".jpg" or ".jpeg" => ImageCodec.TryDecode(bytes, out Texture? texture, out _) ? texture : null,
        TemplateExtension => ObjectTemplate.Read(bytes, LoadPicture),
        _ => new TextAsset(name, bytes),
    };

    public Texture? LoadPicture(string name) =>
        ReadBytes(name) is { } bytes && ImageCodec.TryDecode(bytes, out Texture? texture, out _) ? texture : null;

    /// <summary>What has been loaded from it lives on.</summary>
    public void Dispose()
    {
        _entries.Clear();
        _archive.Dispose();
    }
}
