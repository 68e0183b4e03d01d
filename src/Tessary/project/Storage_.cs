using Engine;
using Tessary.VM;

namespace Tessary.Projects;

/// <summary>The storage of a scene, which also asks the web stores of the host.</summary>
/// <param name="getHost">The base address of the stores, asked each time; null without a host.</param>
internal sealed class Storage_(Resources resources, Func<string?>? getHost = null) : ZedavuzStorage(resources)
{
    /// <summary>Empty while there is no host.</summary>
    public string assetHost => getAssetHost();

    public string projectHost => getAssetHost();

    public string getAssetHost() => getHost?.Invoke() ?? "";

    public override async Task<bool> Init()
    {
        await base.Init();
        addWebStore([AssetType.Project], getProjectGetConfig);
        addWebStore([AssetType.ImageVector, AssetType.ImageBitmap, AssetType.Sound], getAssetGetConfig);
        addWebStore([AssetType.Sound], asset => "static/extension-assets/zedavuz3_music/" + asset.assetId);
        return true;
    }

    public string getProjectGetConfig(Asset projectAsset) => AddressOf("project", projectAsset);

    public string getProjectCreateConfig() => assetHost + "/";

    public string getProjectUpdateConfig(Asset projectAsset) => $"{assetHost}/{projectAsset.assetId}";

    public string getAssetGetConfig(Asset asset) => AddressOf("asset", asset);

    public string getAssetCreateConfig(Asset asset) => $"{assetHost}/{asset.assetId}.{asset.dataFormat}";

    /// <summary>Only warns: the default project is translated when it is opened.</summary>
    public void setTranslatorFunction(object translator) => EngineLog.Warning("setTranslatorFunction not implement.");

    /// <summary>Does nothing: the default project is read from the program's own files.</summary>
    public void cacheDefaultProject() { }

    private string AddressOf(string kind, Asset asset) =>
        assetHost.Length == 0 ? "" : $"{assetHost}/internalapi/{kind}/{Uri.EscapeDataString(asset.assetId)}/get/";
}
