using System.Runtime.Loader;

namespace Tessary.Framework;

/// <summary>The app's way to the host module.</summary>
public sealed class HotfixManager : Singleton<HotfixManager>
{
    private IHotfixModule? _module;
    private InitHotfixRuntimeDelegate? _hook;

    public delegate void InitHotfixRuntimeDelegate(AssemblyLoadContext domain);

    /// <summary>Called when the module is loaded, before any of it runs.</summary>
    public static InitHotfixRuntimeDelegate? OnInitHotfixRuntime { get => Instance._hook; set => Instance._hook = value; }

    private IHotfixModule Module => _module ?? throw new InvalidOperationException("No host module is loaded.");

    public static void InitHotfixRuntime(AssemblyLoadContext domain) => OnInitHotfixRuntime?.Invoke(domain);

    /// <summary>From now on the module gets every table that is loaded.</summary>
    public void Initialize(string className, byte[] dll, byte[] pdb, byte[]? libraries = null)
    {
        _module = new HotfixRuntimeModule();
        _module.Initialize(className, dll, pdb, libraries);
        Log.Info("Hotfix Version: {0}", GetVersion());
        TableLoader.loadTableData = LoadTable;
    }

    public void Startup() => Module.Startup();

    public void LoadTable(string tableName, byte[] bytes) => Module.LoadTable(tableName, bytes);

    public int GetVersion() => Module.GetVersion();

    public void Shutdown() => _module?.Shutdown();
}
