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

    private static int Main(string[] arguments) => CommandLine.Read(arguments, enter =>
    {
        MainThread.Run(() => Run(enter));
        return Environment.ExitCode;
    });

    private static void Run(Action<IDELauncher> enter)
    {
        ProgramLog.Start();
        using var window = OpenWindow();
        if (window == null) return;
        if (AssetLoad.LoadTexture2D("Icons/window") is { } icon) window.SetIcon(icon);
        var loop = new FrameLoop(window, new SystemClock());
        using var main = new MainContext(loop);
        using var audio = AudioSystem.Open(loop);
        using var scenes = new SceneHost(loop);
        var document = scenes.AddLasting(new UIDocumentInstance(loop));
        BridgeDesktop.Use(new FallbackFileDialogs(new SdlFileDialogs(window), document));
        var desktop = new BridgeDesktop();
        string userFolder = ProgramFolders.UserData(Name);
        var settings = scenes.AddLasting(new UserSettings(new Preferences(Path.Combine(userFolder, "settings.json"))));
        var language = settings.Language ?? Enum.Parse<Locale.LocaleLanguage>(desktop.GetLanguage());
        new AppEnvironment(loop, scenes, audio.Mixer, document.root, userFolder) { Language = language }.Install();
        settings.LanguageChosen += chosen => AppEnvironment.Current.Language = chosen;
        ProgramScenes.Register(scenes, loop, audio, desktop);
        enter(scenes.AddLasting(new IDELauncher(scenes, desktop)));
        loop.Run();
        if (AppEnvironment.Current.HasFailed) Environment.ExitCode = 1;
    }

    private static SdlWindow? OpenWindow()
    {
        try
        {
            var window = new SdlWindow(Name, 1280, 800);
            window.SetMinimumSize(640, 400); // everything shrinks with the window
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
