using Engine;

namespace Tessary.Core;

// The other source of assets: the asset "Icons/GUI/close" is "close" in the bundle file "Icons/GUI". Main thread only.
public static partial class AssetLoad
{
    public const string platformPath = "Android/";
    public const int MAX_AB_LOAD_COUNT = 20;
    public const int MAX_OBJ_LOAD_COUNT = 2000;

    public enum LoadType { ASSESTBUNDLE, LOCAL }

    public static LoadType CurLoadType { get => Bundles.LoadType; set => Bundles.LoadType = value; }

    /// <summary>The root of the bundle files; ends in a slash.</summary>
    public static string FirstPath { get => Bundles.Root; set => Bundles.Root = value; }

    private static BundleCache Bundles => ProgramState.Of<BundleCache>();

    public static T? OperatAssets<T>(string pathName) where T : class
    {
        ToAwake(pathName);
        T? asset = Bundles.Objects.GetValueOrDefault(pathName) as T ?? LoadAssbundle<T>(pathName);
        if (asset is null) EngineLog.Error("Load Fail===========" + pathName);
        return asset;
    }

    /// <summary>Reads it anew. When the caches are full, what was used longest ago goes.</summary>
    public static T? LoadAssbundle<T>(string pathName) where T : class
    {
        T? asset = null;
        try
        {
            asset = ReadFromBundle<T>(pathName);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or System.Xml.XmlException)
        {
            EngineLog.Error(failure, $"{pathName} can't be loaded");
        }

        if (asset != null) Bundles.Objects[pathName] = asset;
        ToAwake(pathName);
        // An object that is forgotten may still be on the screen, so it is left to the collector.
        if (Bundles.Objects.Count >= MAX_OBJ_LOAD_COUNT) Bundles.Objects.RemoveAt(0);
        if (Bundles.Open.Count >= MAX_AB_LOAD_COUNT) Bundles.Open.RemoveAt(0);
        return asset;
    }

    /// <summary>Notes that the asset and its bundle have just been used.</summary>
    public static void ToAwake(string pathName)
    {
        MoveToEnd(Bundles.Objects, pathName);
        MoveToEnd(Bundles.Open, BundleNameOf(pathName));
    }

    private static string BundleNameOf(string pathName) => pathName.LastIndexOf('/') is >= 0 and var slash ? pathName[..slash] : pathName;

    private static void MoveToEnd<T>(OrderedDictionary<string, T> cache, string key)
    {
        if (cache.Remove(key, out T? value)) cache.Add(key, value);
    }

    private static T? ReadFromBundle<T>(string pathName) where T : class
    {
        string bundleName = BundleNameOf(pathName), file = FirstPath + platformPath + bundleName, name = Path.GetFileName(pathName);
        if (!Bundles.Open.TryGetValue(bundleName, out Bundle? bundle))
        {
            if (!File.Exists(file)) return null;
            bundle = Bundles.Open[bundleName] = Bundle.Open(File.ReadAllBytes(file)) ?? throw new IOException($"{file} is no bundle.");
        }

        string? entry = bundle.AssetNames.FirstOrDefault(
            other => Path.GetFileNameWithoutExtension(other).Equals(name, StringComparison.OrdinalIgnoreCase));
        return bundle.ReadBytes(entry ?? name) is { } bytes ? (T?)Readers[typeof(T)].Read(bytes, pathName) : null;
    }

    private sealed class BundleCache
    {
        public LoadType LoadType { get; set; } = LoadType.LOCAL;

        public string Root { get; set; } = Path.Combine(ProgramFolders.Assets, "AssetBundles") + "/";

        // Both have what was used longest ago first.
        public OrderedDictionary<string, object> Objects { get; } = [];

        public OrderedDictionary<string, Bundle> Open { get; } = [];
    }
}
