using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;
using Tessary.Blockwork;

namespace Bench;

/// <summary>
/// In the whole editor, drawn in memory: a frame in which a stack of 100 is dragged among 1,000 blocks has to take under 8 ms,
/// finding the nearest connection among 5,000 blocks under 0.5 ms, and a change of sprite with its palette under 100 ms.
/// </summary>
[MemoryDiagnoser]
public class DraggingBenchmarks
{
    private EditorScene _editor = null!;
    private InsertionMarkerManager _search = null!;
    private int _frame;

    [GlobalSetup(Target = nameof(DragFrame))]
    public void LiftAStack()
    {
        Open();
        for (int i = 0; i < 45; i++) _editor.AddStack(20, new Vector2(i % 9 * 200, i / 9 * 900));
        Vector2 grip = _editor.AddStack(100, new Vector2(100, 20)).blockView!.worldBound.position + new Vector2(5, 20);
        _editor.Point(PointerAction.Down, grip);
        DragFrame();
        if (BlockworkStatics.selected is not Block { Dragging: true }) throw new InvalidOperationException("The stack was not lifted.");
    }

    [GlobalSetup(Target = nameof(NearestConnection))]
    public void FillTheWorkspace()
    {
        Open();
        for (int i = 0; i < 250; i++) _editor.AddStack(20, new Vector2(i % 25 * 200, i / 25 * 900));
        _search = new InsertionMarkerManager(_editor.AddStack(3, new Vector2(430, 310)));
    }

    [GlobalSetup(Target = nameof(ChangeSprite))]
    public void Open() => _editor = new();

    /// <summary>Back and forth over the other stacks, so that the marker keeps changing its place.</summary>
    [Benchmark]
    public void DragFrame()
    {
        _frame++;
        _editor.Point(PointerAction.Move, new Vector2(1000 + 230 * MathF.Sin(_frame / 40f), 300 + 200 * MathF.Sin(_frame / 27f)));
    }

    [Benchmark]
    public float NearestConnection() => _search.GetCandidate(Vector2.Zero).radius;

    /// <summary>Between the stage and a sprite, whose palettes differ most.</summary>
    [Benchmark]
    public void ChangeSprite()
    {
        _editor.Targets.ChangeTarget(_editor.Targets.targets[_frame++ % 2].Sprite, targetsListChanged: false, showFrameAnim: false);
        _editor.RunFrame();
    }

    [GlobalCleanup]
    public void Close() => _editor.Dispose();
}
