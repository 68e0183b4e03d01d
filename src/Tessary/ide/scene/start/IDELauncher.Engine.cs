using Engine;
using Tessary.Framework;

namespace Tessary.Scenes;

internal sealed partial class IDELauncher
{
    private MornakEngine? _engine;

    public bool isEditorLoadAsset { get; init; } = true;

    /// <summary>Starts the framework's modules, without the app, and drives them from now on.</summary>
    public void InitEngine()
    {
        OutliveScenes();
        ResourceModule.IsEditorLoadAsset = isEditorLoadAsset;
        _engine = MornakEngine.Instance;
        _engine.Initialize(typeof(BaseLauncher).Assembly);

        // The resource module has cleared the manifest, installed the hook for bundles and set up the paths.
        string path = ResourceModule.ManifestPathRelative;
        if (!ResourceModule.TryGetInAppStreamingUrl(path, withFileProtocol: false, out string file))
        {
            EngineLog.Error("[Not Found] StreamingAssetsPath Url Resource: " + path);
            return;
        }

        // What the app has downloaded belongs to another manifest.
        ResourceModule.ResourcePathPriorityType = ResourcePathPriorityType.InAppPathPriority;
        try
        {
            ABLoader.Manifest = new ResourceManifest(ResourceModule.ReadAllBytes(file));
        }
        catch (Exception failure) when (failure is BytesReadException or InvalidDataException or IOException)
        {
            EngineLog.Error(failure, $"{path} can't be read; the editor does without it");
        }
    }

    /// <summary>Makes way for the learning app, whose host module enters the IDE itself.</summary>
    public void OnEnterApp()
    {
        scenes.Add(new MornakEngineConfigs());
        scenes.Add(new Framework.Launcher());
        Destroy();
    }

    public override void Update() => _engine?.Update();

    public override void LateUpdate() => _engine?.LateUpdate();
}
