/*
 * Runs the program without a screen, one frame at a time as the caller asks. The constructor
 * builds the frame loop first, since the main context, the scenes and the document are made from
 * it, and registers the scenes before it adds the launcher. Callers then show the start page or
 * open a project, and both run frames until the page or the project is there. Waiting for anything
 * else means running frames with RunUntil.
 */
using System.Numerics;
using Engine;
using Tessary.IDEGUI;
using Tessary.Platforms;
using Tessary.Scenes;
using Tessary.VM;

namespace Bench;

/// <summary>The whole program at 1280 × 800, drawn in memory.</summary>
internal class OffscreenProgram : IDisposable
{
    private readonly OffscreenWindow _window = new(1280, 800);
    private readonly FrameLoop _loop;
    private readonly MainContext _main;
    private readonly SceneHost _scenes;
    private readonly UIDocumentInstance _document;
    private readonly IDELauncher _launcher;

    public OffscreenProgram()
    {
        _loop = new FrameLoop(_window, new SystemClock());
        _main = new MainContext(_loop);
        _scenes = new SceneHost(_loop);
        _document = _scenes.AddLasting(new UIDocumentInstance(_loop));
        _scenes.AddLasting(new UserSettings());
        var host = new BridgeBase();
        ProgramScenes.Register(_scenes, _loop, AudioSystem.Silent(_loop.Clock), host);
        _launcher = _scenes.AddLasting(new IDELauncher(_scenes, host));
    }

    /// <summary>
    /// Throws while there is no project scene, so call Open or OpenEditor first.
    /// </summary>
    public Context Context => _scenes.Find<IDE>()?.context ?? throw new InvalidOperationException("No project is open.");

    public TargetManager Targets => Context.targetManager;

    public void ShowStartPage()
    {
        _launcher.ShowStartPage();
        RunUntil(() => _document.root.Q<StartPageView>() is not null);
    }

    public void OpenEditor() => Open("", launcher => launcher.OnEnterStudentMode());

    public void Open(string file, Action<IDELauncher> enter)
    {
        // Set before entering, because enter is handed only the launcher.
        _launcher.Sb3Path = file;
        enter(_launcher);
        RunUntil(() => _scenes.Find<IDE>() is { context.targetManager.Stage: not null } && _document.root.Q<LoadingAnimView>() is null);
    }

    public void RunFrame() => _loop.RunFrame();

    public void RunUntil(Func<bool> condition)
    {
        // Runs one frame even if the condition holds already, as it is checked only after a frame.
        do _loop.RunFrame();
        while (!condition());
    }

    public void Point(PointerAction action, Vector2 place)
    {
        _window.Events.AddPointer(new(action, 0, PointerKind.Pen, place.X, place.Y, action == PointerAction.Move ? -1 : 0));
        _loop.RunFrame();
    }

    public void Dispose()
    {
        _scenes.Dispose();
        _main.Dispose();
    }
}
