using System.Numerics;
using Engine;
using Tessary.Blockwork;
using Tessary.Platforms;
using Tessary.Scenes;
using Tessary.VM;

namespace Bench;

/// <summary>The whole editor at 1280 × 800, drawn in memory.</summary>
internal sealed class EditorScene : IDisposable
{
    private const string Move = "<block type='motion_movesteps'><value name='STEPS'><shadow type='math_number'/></value>";

    private readonly OffscreenWindow _window = new(1280, 800);
    private readonly FrameLoop _loop;
    private readonly MainContext _main;
    private readonly SceneHost _scenes;

    public EditorScene()
    {
        _loop = new FrameLoop(_window, new SystemClock());
        _main = new MainContext(_loop);
        _scenes = new SceneHost(_loop);
        _scenes.AddLasting(new UIDocumentInstance(_loop));
        _scenes.AddLasting(new UserSettings());
        var desktop = new BridgeBase();
        ProgramScenes.Register(_scenes, _loop, AudioSystem.Silent(_loop.Clock), desktop);
        _scenes.AddLasting(new IDELauncher(_scenes, desktop)).OnEnterStudentMode();
        while (BlockworkStatics.currentWorkspace == null) _loop.RunFrame();
        Context = _scenes.Find<IDE>()!.context!;
        for (double end = _loop.Clock.Now + 1; _loop.Clock.Now < end;) _loop.RunFrame(); // the cover has gone
    }

    public Context Context { get; }

    public TargetManager Targets => Context.targetManager;

    public static BlockSvg BuildStack(int length, Vector2 place)
    {
        string xml = string.Join("<next>", Enumerable.Repeat(Move, length)) + string.Join("</next>", Enumerable.Repeat("</block>", length));
        var stack = (BlockSvg)Xml.DomToBlock(Xml.TextToDom(xml)!, BlockworkStatics.currentWorkspace!);
        stack.MoveBy(place.X, place.Y);
        return stack;
    }

    public BlockSvg AddStack(int length, Vector2 place)
    {
        BlockSvg stack = BuildStack(length, place);
        RunFrame();
        return stack;
    }

    public void RunFrame() => _loop.RunFrame();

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
