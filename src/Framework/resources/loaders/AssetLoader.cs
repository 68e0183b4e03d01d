using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Loads one asset by its path, such as "texture/background/1.png". Hold the loader as long as you use the asset.</summary>
public sealed class AssetLoader : BundleContentLoader
{
    public delegate void AssetFinishCallback(bool isOk, object? asset);

    /// <summary>See <see cref="Bundle.LoadAsset"/>. For a scene it is the bundle, as a sign of success.</summary>
    public object? asset => resultObject;

    public string abPath => ABLoader.GetABPath(url.ToLowerInvariant());

    private protected override string BundleName => abPath;

    public static AssetLoader StartLoad(string path, AssetFinishCallback? callback = null, bool ayncMode = true) =>
        CreateLoader<AssetLoader>(UrlOf(path), callback is null ? null : callback.Invoke, async: ayncMode);

    /// <summary>The file's content, with nothing left to release; null for a picture, a template or a scene.</summary>
    /// <exception cref="ResourceLoaderException">It can't be loaded.</exception>
    public static async KxTask<TextAsset?> LoadTextAsync(string path)
    {
        AssetLoader loader = await StartLoad(path).Loaded();
        var text = loader.asset as TextAsset;
        loader.Release();
        return text;
    }

    private protected override void TakeFrom(ABLoader loader, Bundle bundle)
    {
        object? taken = bundle.IsSceneBundle ? bundle : loader.TakeAsset(Path.GetFileNameWithoutExtension(url));
        if (taken is null) Fail("Asset is NULL: " + url);
        else Finish(taken);
    }
}
