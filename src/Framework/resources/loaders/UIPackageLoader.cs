/*
 * Registers the views of a bundle with UIPackage once BundleContentLoader has loaded it, and
 * removes them again on disposal.
 */
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Loads a package of views and makes it known under its name while it is held.</summary>
public sealed class UIPackageLoader : BundleContentLoader
{
    public const string BUNDLE_PREFIX = "ui/";

    public UIPackage? package => resultObject as UIPackage;

    /// <summary>
    /// url stays the bare package name, which AddPackage gets, so the prefix and the extension are
    /// added only here.
    /// </summary>
    private protected override string BundleName => BUNDLE_PREFIX + url + ResourceModule.BundleExt;

    private protected override string BundleFailure => "Load UIPackage Failed when Finished: " + BundleName;

    public static UIPackageLoader StartLoad(string packageName, Action<bool, UIPackage?>? callback = null, bool asyncMode = true) =>
        CreateLoader<UIPackageLoader>(
            packageName, callback is null ? null : (isOk, result) => callback(isOk, result as UIPackage), async: asyncMode);

    /// <summary>
    /// Comes before the held bundle is released, so the package leaves UIPackage first; package is
    /// null after a failed load.
    /// </summary>
    protected override void OnDispose()
    {
        if (package != null) UIPackage.RemovePackage(package.name);
    }

    private protected override void TakeFrom(ABLoader loader, Bundle bundle)
    {
        if (UIPackage.AddPackage(url, bundle) is { } added) Finish(added);
        else Fail($"UIPackage({url}) is NULL: {BundleName}");
    }
}
