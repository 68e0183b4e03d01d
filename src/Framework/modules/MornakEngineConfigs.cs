namespace Tessary.Framework;

/// <summary>The framework's settings. Adding it to the first scene puts them into effect.</summary>
[AutoSingleton(false)]
public sealed class MornakEngineConfigs : ComponentSingleton<MornakEngineConfigs>
{
    public LoadingLogLevel loadingLogLevel { get; init; } = LoadingLogLevel.ShowDetail;

    public bool loadByQueue { get; init; }

    public bool isEditorLoadAsset { get; init; }

    public ResourceQuality resourceQuality { get; init; } = ResourceQuality.Standard;

    public bool uiBatching { get; init; } = true;

    public bool debugMVC { get; init; }

    protected override void OnAwake()
    {
        ResourceModule.LoadingLogLevel = loadingLogLevel;
        ResourceModule.LoadByQueue = loadByQueue;
        ResourceModule.IsEditorLoadAsset = isEditorLoadAsset;
        ResourceModule.Quality = resourceQuality;
        UIModule.viewBatching = uiBatching;
        MornakFacade.Instance.EnableDebug = debugMVC;
    }
}
