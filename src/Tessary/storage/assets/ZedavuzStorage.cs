using Engine;

namespace Tessary.VM;

/// <summary>Finds assets by type and id: first among those of the program and of this session, then on the web.</summary>
internal class ZedavuzStorage(Resources resources) : IDisposable
{
    private const int BuiltinPriority = 100, WebPriority = -100;

    private readonly Dictionary<string, string> defaultAssetId = [];
    private readonly List<HelperItem> helpers = [];

    private readonly record struct HelperItem(Helper helper, int priority);

    public BuiltinHelper builtinHelper { get; } = new(resources);
    public LocalHelper localHelper { get; } = new(resources);
    public WebHelper webHelper { get; } = new();

    /// <summary>For a teacher who looks into a damaged project: lost pictures and sounds become the default ones.</summary>
    public bool ReplacesLostAssets { get; set; }

    public virtual Task<bool> Init()
    {
        builtinHelper.Init();
        builtinHelper.registerDefaultAssets(this);
        addHelper(builtinHelper, BuiltinPriority);
        addHelper(localHelper, BuiltinPriority);
        addHelper(webHelper, WebPriority);
        return Task.FromResult(true);
    }

    public void addHelper(Helper helper, int priority)
    {
        int place = helpers.FindIndex(other => other.priority < priority);
        helpers.Insert(place < 0 ? helpers.Count : place, new(helper, priority));
    }

    /// <summary>Null when no helper has the asset.</summary>
    public async Task<Asset?> load(TypeItem assetType, string assetId, DataFormat dataFormat = DataFormat.None)
    {
        if (dataFormat == DataFormat.None) dataFormat = assetType.runtimeFormat;
        foreach (var (helper, _) in helpers.ToArray())
        {
            if (await helper.load(assetType, assetId, dataFormat) is not { data: not null } asset) continue;
            if (helper != builtinHelper && assetType.immutable) asset.assetId = builtinHelper.Keep(asset) ?? assetId;
            return asset;
        }
        if (ReplacesLostAssets && builtinHelper.GetDefaultData(assetType) is { } data)
        {
            var replacement = new Asset(assetType, assetId, assetType.runtimeFormat, data);
            await replacement.createAsset();
            return replacement;
        }
        ScriptLog.Warn($"{assetId}.{assetType.name} Not load success.");
        return null;
    }

    /// <summary>Only what this session has seen.</summary>
    public Task<Asset?> get(string? assetId) => builtinHelper.get(assetId);

    /// <summary>Decodes and keeps a new asset. One that is already kept under the id is returned instead.</summary>
    public async Task<Asset?> createAsset(
        TypeItem assetType, DataFormat dataFormat, byte[]? data, string? id, bool generateId, Predicate<long>? tryReserve = null)
    {
        if (dataFormat == DataFormat.None)
        {
            ScriptLog.Warn("Tried to create asset without a dataFormat");
            return null;
        }
        if (await builtinHelper.get(id) is { } known) return known;
        var asset = new Asset(assetType, id, dataFormat, data, generateId);
        await asset.createAsset(asset.data, tryReserve);
        // What found no room would stay blank in the next project, too.
        if (tryReserve?.Invoke(0) != false) builtinHelper.Keep(asset);
        return asset;
    }

    /// <summary>Always null; see <see cref="createAsset"/>.</summary>
    public string? cache(TypeItem assetType, DataFormat dataFormat, byte[]? data, string? id) => null;

    /// <summary>Does nothing; see <see cref="createAsset"/>.</summary>
    public void store(TypeItem assetType, DataFormat dataFormat, byte[]? data, string? id) { }

    public string? getDefaultAssetId(TypeItem assetType) => defaultAssetId.GetValueOrDefault(assetType.name);

    public void setDefaultAssetId(TypeItem assetType, string id) => defaultAssetId[assetType.name] = id;

    /// <param name="getFunction">The address of an asset; empty when the store has none for it.</param>
    public void addWebStore(TypeItem[] types, Func<Asset, string?> getFunction) => webHelper.addStore(types, getFunction);

    public void addWebSource(TypeItem[] types, Func<Asset, string?> urlFunction)
    {
        ScriptLog.Warn("Deprecation: Storage.addWebSource has been replaced by addWebStore.");
        addWebStore(types, urlFunction);
    }

    public virtual void Dispose()
    {
        foreach (var (helper, _) in helpers) helper.Dispose();
        helpers.Clear();
        GC.SuppressFinalize(this);
    }
}
