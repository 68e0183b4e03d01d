using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Platforms;
using Tessary.Scenes;

namespace Launcher;

internal static class Program
{
    /// <param name="arguments">The project to open, if any.</param>
    private static void Main(string[] arguments) => MainThread.Run(() =>
    {
        ProgramLog.Start();
        using var window = OpenWindow();
        if (window == null) return;
        if (AssetLoad.LoadTexture2D("Icons/window") is { } icon) window.SetIcon(icon);
        var loop = new FrameLoop(window, new SystemClock());
        using var main = new MainContext(loop);
        using var audio = AudioSystem.Open(loop);
        using var scenes = new SceneHost(loop);
        var desktop = new BridgeDesktop(new SdlFileDialogs(window));
        scenes.AddLasting(new UIDocumentInstance(loop));
        scenes.Register(nameof(LoadingScene), _ => scenes.Add(new LoadingScene(desktop)));
        scenes.Register(nameof(IDE), _ => scenes.Add(new IDE(loop, audio, desktop)));
        new IDELauncher(scenes).OnEnterStudentMode(arguments.FirstOrDefault());
        loop.Run();
    });

    private static SdlWindow? OpenWindow()
    {
        try
        {
            var window = new SdlWindow("Tessary", 1280, 800);
            window.SetMinimumSize(640, 480); // everything shrinks with the window
            return window;
        }
        catch (PlatformException e)
        {
            Console.Error.WriteLine($"Tessary needs a screen, but can't open a window: {e.Message}");
            Environment.ExitCode = 1;
            return null;
        }
    }
}
