/*
 * Loads bundles and the manifest that describes them. StartLoad gets a shared loader, whose
 * OnCreate looks the url up in Manifest and runs Load: dependencies first, then the file's bytes,
 * then ABPs opens the bundle. Manifest must be set before a bundle is asked for, or the load
 * fails. Assets taken through TakeAsset are recorded and disposed with the loader, so a caller
 * must keep its hold while it uses them.
 */
using System.Collections;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Loads a bundle after those it depends on. The assets that were taken from it end with it.</summary>
public sealed class ABLoader : AbstractResourceLoader
{
    private readonly List<object> _loadedAssets = [];
    private ABPs? _parser;
    private int _loadedBytes;

    public delegate void ABFinishCallback(bool isOk, Bundle? bundle);

    /// <summary>The app's current manifest; null until the start-up has chosen one.</summary>
    public static ResourceManifest? Manifest { get => ProgramState.Of<State>().Manifest; set => ProgramState.Of<State>().Manifest = value; }

    public Bundle? bundle => resultObject as Bundle;

    public override int loadedBytes => _loadedBytes;

    public static ABLoader StartLoad(string URL, ABFinishCallback? callback = null, bool asynMode = true) =>
        CreateLoader<ABLoader>(URL, callback is null ? null : (isOk, result) => callback(isOk, result as Bundle), async: asynMode);

    /// <summary>
    /// If "ui/common.ab" lists the asset "UI/Icon.png", asking for "UI/Icon.png.ab" gives
    /// "ui/common.ab". Without a manifest the path comes back unchanged.
    /// </summary>
    public static string GetABPath(string path) => Manifest?.GetABPath(path) ?? path;

    /// <summary>Null when there is no such file in the bundle folder.</summary>
    public static ResourceManifest? LoadManifest(string url, bool isLog = true)
    {
        string relative = ResourceModule.BundlesPathRelative + url;
        ResourceModule.GetResourceFullPath(relative, withFileProtocol: false, out string? path);
        if (path is null && isLog) InternalLog.Error("[Not Found] " + relative);
        return path is null ? null : new ResourceManifest(ResourceModule.ReadAllBytes(path));
    }

    /// <summary>Null when it is missing or damaged.</summary>
    public static async KxTask<ResourceManifest?> LoadManifestAsync(string path)
    {
        var loader = BytesLoader.StartLoad(ResourceModule.BundlesPathRelative + path, asyncMode: false);
        try
        {
            return new ResourceManifest((byte[])await loader.WaitForCompletion());
        }
        catch (Exception failure) when (failure is ResourceLoaderException or BytesReadException or InvalidDataException)
        {
            InternalLog.Write(LogLevel.Error, failure, "LoadManifestAsync: " + path);
            return null;
        }
        finally
        {
            loader.Release();
        }
    }

    public void PushLoadedAsset(object asset) => _loadedAssets.Add(asset);

    /// <summary>Null when the bundle lacks it or it is damaged.</summary>
    internal object? TakeAsset(string name)
    {
        object? asset = bundle?.LoadAsset(name);
        if (asset != null) PushLoadedAsset(asset);
        return asset;
    }

    protected override void OnCreate(object? initArg)
    {
        // Manifest names are in lower case and the lookup minds case.
        string name = url.ToLowerInvariant();
        ResourceModule.LogRequest("Bundle", name);
        if (Manifest is null) Fail("Manifest=null");
        else if (Manifest.GetManifestFile(name) is { HasSafeName: true } entry) Run(Load(entry));
        else Fail("Invalid Manifest, " + name);
    }

    protected override void OnDispose()
    {
        _parser?.Dispose(unloadAllAssets: false);
        foreach (IDisposable asset in _loadedAssets.OfType<IDisposable>()) asset.Dispose();
        _loadedAssets.Clear();
    }

    private IEnumerator Load(ResourceManifestFile entry)
    {
        // The array starts the dependencies together and only once; a lazy query would start them
        // again at each look below. The wait relies on ResourceManifest.Merge rejecting circles. A
        // failed dependency also counts as completed, so it doesn't stop this bundle.
        ABLoader[] dependencies = [.. entry.dependencies.Select(name => Hold(StartLoad(name, null, isAsyncMode)))];
        while (dependencies.Any(dependency => !dependency.isCompleted)) yield return null;

        BytesLoader file = Hold(BytesLoader.StartLoad(ResourceModule.BundlesPathRelative + entry.name, isAsyncMode));
        while (!file.isCompleted)
        {
            progress = file.progress;
            yield return null;
        }

        // Taken before LetGo, after which the file loader may be disposed.
        byte[]? bytes = file.Bytes;
        LetGo(file);
        _loadedBytes = bytes?.Length ?? 0;
        // Null bytes are allowed here and give a null bundle; the checks below tell a file that
        // could not be read from one that did not open.
        _parser = new ABPs(url, bytes);
        if (bytes is null) Fail("Error Load Bundle: " + url);
        else if (_parser.bundle is null) Fail("bundle is NULL: " + url);
        else Finish(_parser.bundle);
    }

    private sealed class State
    {
        public ResourceManifest? Manifest { get; set; }
    }
}
