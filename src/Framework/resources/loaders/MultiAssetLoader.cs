/*
 * Takes the assets out of one bundle through BundleContentLoader and hands them out as an array; a
 * scene bundle makes the load fail.
 */
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Loads all assets of a bundle, which is named without its ".ab".</summary>
public sealed class MultiAssetLoader : BundleContentLoader
{
    public delegate void AssetListFinishCallback(bool isOk, object[]? assets);

    public object[]? assets => resultObject as object[];

    private protected override string BundleName => url;

    public static MultiAssetLoader StartLoad(string path, AssetListFinishCallback? callback = null, bool ayncMode = true) =>
        CreateLoader<MultiAssetLoader>(
            UrlOf(path), callback is null ? null : (isOk, result) => callback(isOk, result as object[]), async: ayncMode);

    /// <summary>
    /// Names that give no asset are dropped, so three names of which one gives null make two
    /// entries; an empty array still counts as success.
    /// </summary>
    private protected override void TakeFrom(ABLoader loader, Bundle bundle)
    {
        if (bundle.IsSceneBundle) Fail("isStreamedSceneBundle: " + url);
        else Finish(bundle.AssetNames.Select(loader.TakeAsset).OfType<object>().ToArray());
    }
}
