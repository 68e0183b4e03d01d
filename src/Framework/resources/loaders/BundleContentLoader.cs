/*
 * Shared steps for loaders that need something from one bundle: OnCreate starts Load, which holds
 * an ABLoader for BundleName, copies its progress each frame and passes the finished bundle to
 * TakeFrom.
 */
using System.Collections;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Loads a bundle and takes something out of it. The bundle stays as long as this loader does.</summary>
public abstract class BundleContentLoader : AbstractResourceLoader
{
    private ABLoader? _bundleLoader;

    public override int loadedBytes => _bundleLoader?.loadedBytes ?? 0;

    private protected abstract string BundleName { get; }

    private protected virtual string BundleFailure => "Load AssetLoader Failed when Finished: " + url;

    protected override void OnCreate(object? initArg)
    {
        if (ResourceModule.IsEditorLoadAsset) Fail("Loading assets without bundles is available only inside the engine's editor: " + url);
        else Run(Load());
    }

    private protected static string UrlOf(string path) => ResourceModule.IsEditorLoadAsset ? path : path + ResourceModule.BundleExt;

    /// <summary>Finishes the load.</summary>
    private protected abstract void TakeFrom(ABLoader loader, Bundle bundle);

    /// <summary>
    /// TakeFrom has to call Finish or Fail itself, since nothing follows it here; what it throws
    /// before that is turned into a failure by Run.
    /// </summary>
    private IEnumerator Load()
    {
        ABLoader loader = _bundleLoader = Hold(ABLoader.StartLoad(BundleName, null, isAsyncMode));
        // Leaves early once the last holder has released this loader; Finish(null) then lets the
        // bundle go as well.
        while (!loader.isCompleted && !willDispose)
        {
            progress = loader.progress;
            yield return null;
        }

        if (willDispose) Finish(null);
        else if (loader.bundle is { } bundle) TakeFrom(loader, bundle);
        else Fail(BundleFailure);
    }
}
