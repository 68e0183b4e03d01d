using Engine;
using Toolkit;

namespace Tessary.Framework;

/// <summary>Shows a picture from a package ("ui://…"), from the web ("http…") or from the bundles (any other address).</summary>
public sealed class CustomGLoader : UIComponent
{
    private const int TimeoutSeconds = 30;

    private AbstractResourceLoader? _assetLoader;

    /// <summary>Called when the load of a picture from outside the packages has ended.</summary>
    public Action<bool, Texture?>? DownloadCallback { get; set; }

    public string url
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            FreeExternal();
            if (UIPackage.IsItemURL(value)) style.backgroundImage = UIPackage.GetPictureFromURL(value);
            else if (value.Length > 0) LoadExternal();
        }
    } = "";

    protected override void OnDispose() => FreeExternal();

    private void LoadExternal()
    {
        AbstractResourceLoader loader = _assetLoader = url.StartsWith("http", StringComparison.Ordinal)
            ? WwwLoader.StartLoad(url, null, TimeoutSeconds, WwwLoader.LoadType.Texture)
            : AssetLoader.StartLoad(url);
        loader.AddCallback((_, result) =>
        {
            // Others may keep the loader going after this element has turned to another picture.
            if (_assetLoader == loader) Show(loader is WwwLoader web ? web.texture : result as Texture);
        });
    }

    private void Show(Texture? texture)
    {
        style.backgroundImage = texture is null ? null : new ImagePicture(texture);
        DownloadCallback?.Invoke(texture != null, texture);
    }

    private void FreeExternal()
    {
        style.backgroundImage = null;
        _assetLoader?.Release();
        _assetLoader = null;
    }

    public sealed class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<string> _url = new("url", "");

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            ((CustomGLoader)element).url = _url.Read(attributes);
        }
    }
}
