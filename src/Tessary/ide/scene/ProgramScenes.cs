using Engine;
using Tessary.Platforms;
using Tessary.Simulation3D;

namespace Tessary.Scenes;

/// <summary>All scenes of the program, by the names that they are loaded with.</summary>
internal static class ProgramScenes
{
    /// <summary>Empty: only the host module's views show there.</summary>
    public const string AppScene = "App";

    public static void Register(SceneHost scenes, FrameLoop loop, AudioSystem audio, BridgeBase host)
    {
        scenes.Register(AppScene, _ => LoadingScene.HideCover(scenes)); // the editor may have been left while it was loading
        scenes.Register(nameof(StartScene), _ => scenes.Add(new StartScene(host)));
        scenes.Register(nameof(LoadingScene), _ => scenes.Add(new LoadingScene(Bridge())));
        scenes.Register(nameof(IDE), _ => scenes.Add(new IDE(loop, audio, Bridge())));
        scenes.Register(nameof(V3Ovured), _ => scenes.Add(new V3Ovured(loop, audio, Bridge())));
        foreach (string name in SimulationScene.Names)
        {
            scenes.Register(name, _ =>
            {
                scenes.Add(new SimulationScene(loop, name));
                scenes.Add(new IDE(loop, audio, Bridge()));
            });
        }

        BridgeBase Bridge() => PlatformService.CreatePlatformeBridge(host);
    }
}
