using Engine;
using SkiaSharp;

namespace Tessary.VM;

/// <summary>The built-in default assets and every asset seen since the scene began.</summary>
internal sealed class BuiltinHelper(Resources resources) : Helper
{
    private sealed record BuiltinAssetRecord(TypeItem type, DataFormat format, string id, byte[] data)
    {
        public object? assetObj { get; set; }
        public SKRect svgViewBox { get; set; }
        public bool emptySvg { get; set; }
    }

    private static readonly (TypeItem Type, string Path, ResourceKind Kind)[] Defaults =
    [
        (AssetType.ImageBitmap, "builtins/defaultBitmap", ResourceKind.Picture),
        (AssetType.Sound, "builtins/defaultSound", ResourceKind.Sound),
        (AssetType.ImageVector, "builtins/defaultVector", ResourceKind.Picture),
    ];

    private readonly Dictionary<string, BuiltinAssetRecord> assets = [];
    private readonly Dictionary<string, byte[]> _defaultData = [];

    /// <summary>Reads the default assets.</summary>
    public void Init()
    {
        foreach (var (type, path, kind) in Defaults)
        {
            byte[] data = resources.LoadBytes(path, kind) ?? throw new FileNotFoundException($"The program lacks its file {path}.");
            _defaultData[type.name] = data;
            _store(type, type.runtimeFormat, data, null);
        }
    }

    public void registerDefaultAssets(ZedavuzStorage parent)
    {
        foreach (var (type, _, _) in Defaults) parent.setDefaultAssetId(type, Asset.GenerateId(GetDefaultData(type), type.runtimeFormat));
    }

    /// <summary>Stands in for an asset of the type that is lost; null for types without such bytes.</summary>
    public byte[]? GetDefaultData(TypeItem assetType) => _defaultData.GetValueOrDefault(assetType.name);

    public byte[]? GetDefaultBitmapData() => GetDefaultData(AssetType.ImageBitmap);
    public byte[]? GetDefaultSoundData() => GetDefaultData(AssetType.Sound);
    public byte[]? GetDefaultSVGData() => GetDefaultData(AssetType.ImageVector);

    /// <summary>Drops decoded pictures and sounds that nothing needs any more. The default assets stay.</summary>
    public void KeepOnly(IReadOnlySet<string> used)
    {
        foreach (var (id, record) in assets)
            if (!used.Contains(id) && !_defaultData.ContainsValue(record.data)) assets.Remove(id);
    }

    /// <summary>The bytes of an asset that this session has seen; null for others.</summary>
    public byte[]? GetData(string assetId) => assets.GetValueOrDefault(assetId)?.data;

    /// <summary>A new asset each time, over one decoded object.</summary>
    public async Task<Asset?> get(string? assetId)
    {
        if (string.IsNullOrEmpty(assetId) || !assets.TryGetValue(assetId, out var record)) return null;
        var asset = new Asset(record.type, record.id, record.format, record.data, assetObj: record.assetObj)
        {
            svgViewBox = record.svgViewBox,
            emptySvg = record.emptySvg,
        };
        if (record.assetObj is not null) return asset;
        await asset.createAsset();
        if (asset.assetObj is null)
        {
            ScriptLog.Warn("Asset create asset obj fail but asset record does not contain asset obj");
            return asset;
        }
        record.svgViewBox = asset.svgViewBox;
        record.emptySvg = asset.emptySvg;
        record.assetObj = asset.assetObj;
        return asset;
    }

    public override Task<Asset?> load(TypeItem assetType, string assetId, DataFormat dataFormat) => get(assetId);

    /// <summary>
    /// Keeps an asset and returns its id; null when refused. Without bytes nothing is kept: it would hide the real asset.
    /// </summary>
    /// <param name="id">Made from the bytes when empty, where the type allows it.</param>
    public string? _store(
        TypeItem assetType, DataFormat dataFormat, byte[]? data, string? id, object? assetObj = null, SKRect svgViewBox = default)
    {
        if (data is null or []) return null;
        if (dataFormat == DataFormat.None)
        {
            ScriptLog.Warn("Data cached without specifying its format");
            return null;
        }
        if (string.IsNullOrEmpty(id))
        {
            if (!assetType.immutable)
            {
                ScriptLog.Warn("Tried to cache data without an id");
                return null;
            }
            id = Asset.GenerateId(data, dataFormat);
        }
        if (assetType.immutable && assets.ContainsKey(id)) return id;
        if (assetObj is TextureAsset picture) (assetObj, svgViewBox) = (picture.texture, picture.svgViewBox);
        assets[id] = new(assetType, dataFormat, id, data) { assetObj = assetObj, svgViewBox = svgViewBox };
        return id;
    }

    public static string GetMD5(byte[]? data) => data is null ? "" : Core.MD5.Get(data);

    public string? store(TypeItem assetType, DataFormat dataFormat, byte[]? data, string? id)
    {
        ScriptLog.Warn("Deprecation: use Storage.createAsset. BuiltinHelper is for internal use only.");
        return _store(assetType, dataFormat, data, id);
    }

    public string? cache(TypeItem assetType, DataFormat dataFormat, byte[]? data, string? id)
    {
        ScriptLog.Warn("Deprecation: BuiltinHelper.cache has been replaced with BuiltinHelper.store.");
        return store(assetType, dataFormat, data, id);
    }

    /// <summary>As <see cref="_store"/>, with all that decoding the asset has found.</summary>
    public string? Keep(Asset asset)
    {
        string? id = _store(asset.assetType, asset.dataFormat, asset.data, asset.assetId, asset.assetObj, asset.svgViewBox);
        if (id is not null && assets[id].assetObj == asset.assetObj) assets[id].emptySvg = asset.emptySvg;
        return id;
    }

    public override void Dispose()
    {
        foreach (var record in assets.Values) (record.assetObj as IDisposable)?.Dispose();
        assets.Clear();
        _defaultData.Clear();
    }
}
