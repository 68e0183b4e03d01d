using System.Text.RegularExpressions;
using Engine;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>Fetches assets from the web stores, in the order in which these were added.</summary>
internal sealed partial class WebHelper : Helper
{
    private readonly List<StoreItem> stores = [];

    /// <summary>For each request; a store that takes longer counts as one without the asset.</summary>
    public double TimeoutSeconds { get; set; } = 30;

    /// <param name="get">The address of an asset; empty when the store has none for it.</param>
    private readonly record struct StoreItem(string[] types, Func<Asset, string?> get);

    public void addStore(TypeItem[] types, Func<Asset, string?> getFunction) =>
        stores.Add(new([.. types.Select(type => type.name)], getFunction));

    /// <summary>Adds nothing; see <see cref="addStore"/>.</summary>
    public void addSource(TypeItem[] types, Func<Asset, string?> urlFunction) => ScriptLog.Warn("addSource not implement.");

    /// <summary>Always null: nothing is ever uploaded to a store.</summary>
    public string? store(TypeItem assetType, DataFormat dataFormat, byte[]? data, string? id) => null;

    public override async Task<Asset?> load(TypeItem assetType, string assetId, DataFormat dataFormat)
    {
        var asset = new Asset(assetType, assetId, dataFormat);
        var serving = stores.FindAll(store => store.types.Contains(assetType.name));
        if (serving.Count == 0) ScriptLog.Warn("reqConfigFunction");
        foreach (var store in serving)
        {
            if (store.get(asset) is not { Length: > 0 } url) continue;
            if (!url.Contains("://")) continue; // a path without a host, as the music store has, leads nowhere on a desktop
            var transfer = await HttpTransfer.Start(new HttpRequest(url) { TimeoutSeconds = TimeoutSeconds }).Completion;
            if (transfer.Outcome != HttpOutcome.Success) ScriptLog.Warn($"web request {url} has error {transfer.Error}");
            else if (!IsContentOf(assetId, transfer.Body)) ScriptLog.Warn($"web request {url} gave other bytes than {assetId}");
            else
            {
                asset.setData(transfer.Body, asset.dataFormat, generateId: false);
                await asset.createAsset();
                return asset;
            }
        }
        return null;
    }

    /// <summary>An id that is a digest must be that of the bytes: a wrong answer would otherwise be kept for good.</summary>
    private static bool IsContentOf(string assetId, byte[] data) =>
        data.Length > 0 && (!Digest().IsMatch(assetId) || assetId.StartsWith(MD5.Get(data), StringComparison.OrdinalIgnoreCase));

    [GeneratedRegex(@"^[0-9a-fA-F]{32}(\.\w*)?\z")]
    private static partial Regex Digest();
}
