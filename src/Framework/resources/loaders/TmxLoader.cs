/*
 * Parses a tiled map from a text asset through TextAssetLoader and gives a Map as the result.
 */
using Tessary.Core;
using Tessary.Framework.TiledMap;

namespace Tessary.Framework;

public sealed class TmxLoader : TextAssetLoader
{
    public Map? map => resultObject as Map;

    /// <summary>
    /// For the url "town" this is "tmx/town.tmx"; it names the asset and is also passed to the Map.
    /// </summary>
    private protected override string AssetPath => $"tmx/{url}.tmx";

    private protected override string ParseFailure => "[TmxLoader]Parse Error:" + url;

    public static TmxLoader StartLoad(string tableName, Action<bool>? callback = null, bool asyncMode = true) =>
        CreateLoader<TmxLoader>(tableName, OutcomeTo(callback), async: asyncMode);

    private protected override object Parse(TextAsset asset, AssetLoader loader) => new Map(AssetPath, asset.text);
}
