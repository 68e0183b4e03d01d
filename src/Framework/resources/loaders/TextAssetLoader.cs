/*
 * Runs the load for files that are parsed as a whole: Load holds an AssetLoader for AssetPath,
 * waits for it and finishes with what the subclass's Parse makes of the TextAsset. The asset's
 * loader stays held until this one fails or is disposed.
 */
using System.Collections;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Loads an asset that stays as its file is, and makes something of it.</summary>
public abstract class TextAssetLoader : AbstractResourceLoader
{
    private AssetLoader? _assetLoader;

    public override int loadedBytes => _assetLoader?.loadedBytes ?? 0;

    private protected abstract string AssetPath { get; }

    private protected abstract string ParseFailure { get; }

    protected override void OnCreate(object? initArg) => Run(Load());

    /// <summary>Gives the result, or throws.</summary>
    private protected abstract object Parse(TextAsset asset, AssetLoader loader);

    private IEnumerator Load()
    {
        AssetLoader loader = _assetLoader = Hold(AssetLoader.StartLoad(AssetPath, null, isAsyncMode));
        while (!loader.isCompleted) yield return null;
        if (loader.asset is null) Fail($"[{GetType().Name}]Load Table Failed(Error) when Finished: {url}");
        else if (loader.asset is TextAsset asset) Finish(TryParse(asset, loader));
        else Fail($"[{GetType().Name}]Invalid Asset: {url}");
    }

    /// <summary>
    /// Catches here rather than in Run, so that error gets ParseFailure and the full exception; the
    /// null then makes Finish mark the load as failed.
    /// </summary>
    private object? TryParse(TextAsset asset, AssetLoader loader)
    {
        try
        {
            return Parse(asset, loader);
        }
        catch (Exception failure)
        {
            OnError($"{ParseFailure}. {failure}");
            return null;
        }
    }
}
