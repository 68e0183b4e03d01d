/*
 * Starts the program and owns what lives as long as it does. Main lets CommandLine decide whether
 * to run at all; if so, Run opens the window, builds the engine on one frame loop, adds the
 * lasting services, registers the scenes and calls the enter action it was given. Then the loop
 * takes over, and its end leads to the exit code. The using variables are disposed in reverse
 * order, so the window goes last.
 */
using Engine;
using Tessary.Core;
using Tessary.Framework;
using Tessary.IDEGUI;
using Tessary.Platforms;
using Tessary.Scenes;

namespace Launcher;

internal static class Program
{
    private const string Name = "Tessary";

    private static int Main(string[] arguments) => CommandLine.Read(arguments, enter => MainThread.Run(() => Run(enter)));

    /// <param name="enter">Opens the first scene, as the command line asks.</param>
    /// <returns>The exit code.</returns>
    private static int Run(Action<IDELauncher> enter)
    {
        ProgramLog.Start();
        GraphicsLibrary.Start();
        using var window = OpenWindow();
        // Nothing further has been built yet, and OpenWindow has already reported the reason.
        if (window == null) return 1;

        // The engine.
        var loop = new FrameLoop(window, new SystemClock());
        using var main = new MainContext(loop);
        using var audio = AudioSystem.Open(loop);
        using var scenes = new SceneHost(loop);

        // What outlives all scenes: the interface, the desktop, the user's settings, and what a host app may need.
        var document = scenes.AddLasting(new UIDocumentInstance(loop));
        BridgeDesktop.Use(new FallbackFileDialogs(new SdlFileDialogs(window), document));
        var desktop = new BridgeDesktop();
        string userFolder = ProgramFolders.UserData(Name);
        var settings = scenes.AddLasting(new UserSettings(new Preferences(Path.Combine(userFolder, "settings.json"))));
        var app = new AppEnvironment(loop, scenes, audio.Mixer, document.root, userFolder)
        {
            Language = Enum.Parse<Locale.LocaleLanguage>(desktop.GetLanguage()),
        };
        app.Install();
        // The start uses the desktop's language; a later choice in the settings replaces it while
        // the program runs.
        settings.LanguageChosen += chosen => app.Language = chosen;

        ProgramScenes.Register(scenes, loop, audio, desktop);
        // The first scene is opened after the registration and before the loop begins to run.
        enter(scenes.AddLasting(new IDELauncher(scenes, desktop)));
        loop.Run();
        return app.HasFailed ? 1 : 0;
    }

    /// <summary>
    /// Null when the platform can't provide a window; other exceptions pass through. A missing icon
    /// is no failure.
    /// </summary>
    private static SdlWindow? OpenWindow()
    {
        try
        {
            var window = new SdlWindow(Name, 1280, 800);
            window.SetMinimumSize(640, 400); // everything shrinks with the window
            if (AssetLoad.LoadTexture2D("Icons/window") is { } icon) window.SetIcon(icon);
            return window;
        }
        catch (PlatformException e)
        {
            Console.Error.WriteLine($"Tessary needs a screen, but can't open a window: {e.Message}");
            return null;
        }
    }
}
