using System.Text;

namespace Engine;

/// <summary>
/// Files that ship with the program, found by their path below the assets folder without extension
/// (<c>"Music/drum"</c>) and by kind. Upper and lower case are the same on every system.
/// </summary>
public sealed class Resources
{
    private static readonly Dictionary<ResourceKind, string[]> Extensions = new()
    {
        [ResourceKind.Any] = [""],
        [ResourceKind.Text] = [".json", ".txt", ".xml", ".csv"],
        [ResourceKind.Picture] = [".png", ".jpg", ".jpeg", ".svg"],
        [ResourceKind.Sound] = [".wav", ".mp3"],
        [ResourceKind.Font] = [".ttf", ".otf"],
        [ResourceKind.Document] = [".xml"],
        [ResourceKind.StyleSheet] = [".css"],
        [ResourceKind.Bytes] = [".bytes"],
        [ResourceKind.Template] = [".template"],
        [ResourceKind.Shader] = [".sksl"],
        [ResourceKind.Model] = [".glb"],
    };

    private readonly Dictionary<string, string> _files = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<(string File, Type Type), object> _loaded = [];

    public Resources(string folder)
    {
        Folder = folder;
        if (!Directory.Exists(folder)) return;
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            _files[Path.GetRelativePath(folder, file).Replace('\\', '/')] = file;
    }

    /// <summary>The assets of the running program.</summary>
    public static Resources Default { get; } = new(ProgramFolders.Assets);

    public string Folder { get; }

    /// <summary>
    /// Null when there is no such file. The path may have its extension; with kind <see cref="ResourceKind.Any"/> it must.
    /// </summary>
    public string? FileOf(string path, ResourceKind kind = ResourceKind.Any)
    {
        foreach (var extension in Extensions[kind])
        {
            if (_files.TryGetValue(path + extension, out var file)) return file;
        }
        var isWhole = Extensions[kind].Contains(Path.GetExtension(path), StringComparer.OrdinalIgnoreCase);
        return isWhole ? _files.GetValueOrDefault(path) : null;
    }

    /// <summary>Every path below a folder such as "Music", with extension, in alphabetical order.</summary>
    public IEnumerable<string> PathsIn(string folder) => _files.Keys
        .Where(path => path.StartsWith(folder + "/", StringComparison.OrdinalIgnoreCase))
        .Order(StringComparer.Ordinal);

    public byte[]? LoadBytes(string path, ResourceKind kind = ResourceKind.Any) =>
        FileOf(path, kind) is { } file ? File.ReadAllBytes(file) : null;

    public string? LoadText(string path, ResourceKind kind = ResourceKind.Text) =>
        FileOf(path, kind) is { } file ? File.ReadAllText(file, Encoding.UTF8) : null;

    public AudioClip? LoadSound(string path) => Load(path, ResourceKind.Sound, bytes => AudioClip.Decode(bytes, path));

    /// <summary>The decoded resource; the same object at every call.</summary>
    /// <param name="decode">Returns null for damaged bytes.</param>
    public T? Load<T>(string path, ResourceKind kind, Func<byte[], T?> decode) where T : class
    {
        if (FileOf(path, kind) is not { } file) return null;
        lock (_loaded)
        {
            if (_loaded.TryGetValue((file, typeof(T)), out var known)) return (T)known;
            if (decode(File.ReadAllBytes(file)) is not { } resource) return null;
            _loaded[(file, typeof(T))] = resource;
            return resource;
        }
    }
}
