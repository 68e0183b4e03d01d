using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;
using Tessary.Blockwork;
using Tessary.Platforms;
using Tessary.Scenes;
using Tessary.VM;

namespace Bench;

/// <summary>
/// In the whole editor, drawn in memory: a frame in which a stack of 100 is dragged among 1,000 blocks has to take under 8 ms,
/// finding the nearest connection among 5,000 blocks under 0.5 ms, and a change of sprite with its palette under 100 ms.
/// </summary>
[MemoryDiagnoser]
public class DraggingBenchmarks
{
    private const string Move = "<block type='motion_movesteps'><value name='STEPS'><shadow type='math_number'/></value>";

    private readonly OffscreenWindow _window = new(1280, 800);
    private FrameLoop _loop = null!;
    private MainContext _main = null!;
    private SceneHost _scenes = null!;
    private TargetManager _targets = null!;
    private InsertionMarkerManager _search = null!;
    private int _frame;

    [GlobalSetup(Target = nameof(DragFrame))]
    public void LiftAStack()
    {
        Open();
        for (int i = 0; i < 45; i++) AddStack(20, new Vector2(i % 9 * 200, i / 9 * 900));
        Vector2 grip = AddStack(100, new Vector2(100, 20)).blockView!.worldBound.position + new Vector2(5, 20);
        Point(PointerAction.Down, grip);
        DragFrame();
        if (BlockworkStatics.selected is not Block { Dragging: true }) throw new InvalidOperationException("The stack was not lifted.");
    }

    [GlobalSetup(Target = nameof(NearestConnection))]
    public void FillTheWorkspace()
    {
        Open();
        for (int i = 0; i < 250; i++) AddStack(20, new Vector2(i % 25 * 200, i / 25 * 900));
        _search = new InsertionMarkerManager(AddStack(3, new Vector2(430, 310)));
    }

    [GlobalSetup(Target = nameof(ChangeSprite))]
    public void Open()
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
        _targets = _scenes.Find<IDE>()!.context!.targetManager;
        for (double end = _loop.Clock.Now + 1; _loop.Clock.Now < end;) _loop.RunFrame(); // the cover has gone
    }

    /// <summary>Back and forth over the other stacks, so that the marker keeps changing its place.</summary>
    [Benchmark]
    public void DragFrame()
    {
        _frame++;
        Point(PointerAction.Move, new Vector2(1000 + 230 * MathF.Sin(_frame / 40f), 300 + 200 * MathF.Sin(_frame / 27f)));
    }

    [Benchmark]
    public float NearestConnection() => _search.GetCandidate(Vector2.Zero).radius;

    /// <summary>Between the stage and a sprite, whose palettes differ most.</summary>
    [Benchmark]
    public void ChangeSprite()
    {
        _targets.ChangeTarget(_targets.targets[_frame++ % 2].Sprite, targetsListChanged: false, showFrameAnim: false);
        _loop.RunFrame();
    }

    [GlobalCleanup]
    public void Close()
    {
        _scenes.Dispose();
        _main.Dispose();
    }

    private BlockSvg AddStack(int length, Vector2 place)
    {
        string xml = string.Join("<next>", Enumerable.Repeat(Move, length)) + string.Join("</next>", Enumerable.Repeat("</block>", length));
        var stack = (BlockSvg)Xml.DomToBlock(Xml.TextToDom(xml)!, BlockworkStatics.currentWorkspace!);
        stack.MoveBy(place.X, place.Y);
        _loop.RunFrame();
        return stack;
    }

    private void Point(PointerAction action, Vector2 place)
    {
        _window.Events.AddPointer(new(action, 0, PointerKind.Pen, place.X, place.Y, action == PointerAction.Down ? 0 : -1));
        _loop.RunFrame();
    }
}
