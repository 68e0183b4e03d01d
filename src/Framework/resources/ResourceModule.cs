using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Knows where the app's resources lie, in its package or downloaded, and disposes the loaders that nobody holds.</summary>
[MornakModule("Resource", -10000)]
public sealed partial class ResourceModule : MornakModule
{
    public const string ProductRelPath = "Product";
    public const string BundlesDirName = "Bundles";
    public const string BundleExt = ".ab";
    public const string ResourcesBuildDir = "Assets/BundleResources";
    public const string HashMethod = "MD5";

    public static LoadingLogLevel LoadingLogLevel { get => Settings.LogLevel; set => Settings.LogLevel = value; }

    /// <summary>Web loads run one at a time.</summary>
    public static bool LoadByQueue { get => Settings.LoadByQueue; set => Settings.LoadByQueue = value; }

    /// <summary>Asks for assets without bundles, which only an engine's editor has. <see cref="InitPath"/> clears it.</summary>
    public static bool IsEditorLoadAsset { get => Settings.IsEditorLoadAsset; set => Settings.IsEditorLoadAsset = value; }

    public static ResourceQuality Quality { get => Settings.Quality; set => Settings.Quality = value; }

    public static ResourcePathPriorityType ResourcePathPriorityType { get => Settings.Priority; set => Settings.Priority = value; }

    /// <summary>The version of the current manifest; -1 without one.</summary>
    public static long AssetVersion => ABLoader.Manifest?.version ?? -1;

    private static State Settings => ProgramState.Of<State>();

    /// <summary>Disposes every released loader now, and what only they held.</summary>
    public static void Collect()
    {
        while (AbstractResourceLoader.UnUsedLoaderCount > 0) AbstractResourceLoader.DoGarbageCollect();
    }

    public static void LogRequest(string resType, string resPath)
    {
        if (LogManager.IsInitialized && LoadingLogLevel == LoadingLogLevel.ShowDetail)
            InternalLog.Debug("[Request] {0}, {1}", resType, resPath);
    }

    /// <param name="begin">Seconds of the program's clock.</param>
    public static void LogLoadTime(string resType, string resPath, float begin)
    {
        if (LogManager.IsInitialized && LoadingLogLevel != LoadingLogLevel.None)
            InternalLog.Info("[Load]{0}, {1}, {2}ms", resType, resPath, (int)((AppEnvironment.Time - begin) * 1000));
    }

    /// <summary>The hook for scrambled bundles: their plain bytes, or null when they don't match the check value.</summary>
    public static byte[]? DescrambleAndCheck(byte[] bytes, string name, uint checkValue)
    {
        if (Utils.CRC32_Bytes(ResourceManifest.DescrambleBundle(bytes, name, checkValue)) == checkValue) return bytes;
        EngineLog.Error($"{name} is invalid.");
        return null;
    }

    public override void Initialize()
    {
        ABLoader.Manifest = null;
        ABPs.FT = DescrambleAndCheck;
        InitPath();
        InternalLog.Debug("ApplicationPath:         " + ApplicationPath);
        InternalLog.Debug("ProductPathWithProtocol: " + ProductPathWithProtocol);
        InternalLog.Debug("ProductPath:             " + ProductPath);
        InternalLog.Debug("PersistentDataPath:      " + PersistentDataPathWithFileProtocol);
        InternalLog.Debug("BundlesPathRelative:     " + BundlesPathRelative);
    }

    public override void LateUpdate() => AbstractResourceLoader.CheckGcCollect();

    public override void Shutdown()
    {
        AsyncCoroutineRunner.Instance?.StopAllCoroutines();
        AbstractResourceLoader.Cleanup();
    }

    private sealed class State
    {
        public LoadingLogLevel LogLevel { get; set; } = LoadingLogLevel.ShowDetail;

        public bool LoadByQueue { get; set; }

        public bool IsEditorLoadAsset { get; set; }

        public ResourceQuality Quality { get; set; } = ResourceQuality.Standard;

        public ResourcePathPriorityType Priority { get; set; } = ResourcePathPriorityType.PersistentDataPathPriority;

        public string ProductPath { get; set; } = "";

        public string PersistentDataPath { get; set; } = "";

        public string PlatformName { get; set; } = "";
    }
}
