using Engine;

namespace Tessary.Framework;

// Paths use "/", and those of folders end in one. A url is a path relative to either root.
public sealed partial class ResourceModule
{
    public enum ResourceLocation { Invalid, InApp, InDocument }

    public static string FileProtocol => OperatingSystem.IsWindows() ? "file:///" : "file://";

    public static string EditorProductFullPath => WithSlashes(Path.GetFullPath(ProductRelPath));

    /// <summary>Null: the app never runs inside an engine's editor.</summary>
    public static string? EditorActiveBuildTarget => GetEditorUserBuildSetting("activeBuildTarget");

    public static string ApplicationPath => FileProtocol + ProductPath.TrimEnd('/');

    /// <summary>The root of what ships with the app.</summary>
    public static string ProductPath => Settings.ProductPath;

    public static string ProductPathWithProtocol => FileProtocol + ProductPath;

    /// <summary>The root of what is downloaded.</summary>
    public static string PersistentDataPath => Settings.PersistentDataPath;

    public static string PersistentDataPathWithFileProtocol => FileProtocol + PersistentDataPath;

    public static string PlatformName => Settings.PlatformName;

    public static string BundlesPathRelative => $"{BundlesDirName}/{PlatformName}/";

    /// <summary>The manifest is named after the platform.</summary>
    public static string ManifestPathRelative => BundlesPathRelative + PlatformName;

    public static void InitPath()
    {
        AppEnvironment app = AppEnvironment.Current;
        Settings.ProductPath = WithSlashes(app.PackageFolder).TrimEnd('/') + "/";
        Settings.PersistentDataPath = WithSlashes(app.UserFolder).TrimEnd('/') + "/";
        Settings.PlatformName = GetBuildPlatformName();
        IsEditorLoadAsset = false;
    }

    /// <summary>Linux shares the bundles of Windows.</summary>
    public static string GetBuildPlatformName()
    {
        string platform = PlatformDetector.CurrentOS switch
        {
            RuntimeOS.MacOS => "MacOS",
            RuntimeOS.IOS => "iOS",
            RuntimeOS.Android => "Android",
            _ => "Windows",
        };
        return Quality == ResourceQuality.Standard ? platform : platform + Quality.ToString().ToUpperInvariant();
    }

    /// <inheritdoc cref="EditorActiveBuildTarget"/>
    public static string? GetEditorUserBuildSetting(string propertyName) => null;

    /// <summary>Finds a file by the path priority; <paramref name="fullPath"/> is null when it is in neither root.</summary>
    public static ResourceLocation GetResourceFullPath(string url, bool withFileProtocol, out string? fullPath)
    {
        if (string.IsNullOrEmpty(url)) InternalLog.Error("尝试获取一个空的资源路径！");
        bool downloadsWin = ResourcePathPriorityType == ResourcePathPriorityType.PersistentDataPathPriority;
        if (downloadsWin && TryGetDocumentResourceUrl(url, withFileProtocol, out fullPath)) return ResourceLocation.InDocument;
        if (TryGetInAppStreamingUrl(url, withFileProtocol, out fullPath)) return ResourceLocation.InApp;
        fullPath = null;
        return ResourceLocation.Invalid;
    }

    /// <param name="newUrl">Where it would lie, also when it doesn't.</param>
    public static bool TryGetDocumentResourceUrl(string url, bool withFileProtocol, out string newUrl) =>
        TryLocate(PersistentDataPath + url, withFileProtocol, out newUrl);

    /// <param name="newUrl">Where it would lie, also when it doesn't.</param>
    public static bool TryGetInAppStreamingUrl(string url, bool withFileProtocol, out string newUrl) =>
        TryLocate(ProductPath + url, withFileProtocol, out newUrl);

    /// <summary>Prefers a downloaded file, whatever the path priority.</summary>
    public static bool IsResourceExist(string url, out string fullpath) =>
        TryGetDocumentResourceUrl(url, false, out fullpath) || TryGetInAppStreamingUrl(url, false, out fullpath);

    public static bool IsInAppAssetsExists(string path) => File.Exists(ProductPath + path);

    public static byte[] LoadSyncFromInAppAssets(string path) =>
        IsInAppAssetsExists(path)
            ? ReadAllBytes(ProductPath + path)
            : throw new FileNotFoundException("Not exist InAppAssets path: " + path);

    public static byte[] ReadAllBytes(string resPath)
    {
        using var file = new FileStream(resPath, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>Makes missing folders. A crash leaves the old file or the new one.</summary>
    public static void WriteAllBytes(string fileName, byte[] bytes) => SafeFile.Write(fileName, bytes);

    /// <summary>True when the file exists with exactly this letter case.</summary>
    public static bool FileExistsWithDifferentCase(string filePath) =>
        new FileInfo(filePath) is { Exists: true, Directory: { } folder } file && folder.GetFiles().Any(other => other.Name == file.Name);

    private static string WithSlashes(string path) => path.Replace('\\', '/');

    private static bool TryLocate(string path, bool withFileProtocol, out string url)
    {
        url = withFileProtocol ? FileProtocol + path : path;
        return File.Exists(path);
    }
}
