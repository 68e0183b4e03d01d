using System.Numerics;
using BenchmarkDotNet.Attributes;
using Tessary.Blockwork;

namespace Bench;

/// <summary>
/// A workspace in the whole editor. With 1,000 blocks it has to be shown within 500 ms, and to scroll and zoom within 8 ms a frame.
/// </summary>
[MemoryDiagnoser]
public class BlockViewBenchmarks
{
    private const int StackLength = 20;

    private EditorScene _editor = null!;
    private SingleWorkspaceView _canvas = null!;
    private int _frame;

    [Params(100, 1_000, 5_000)]
    public int Blocks { get; set; }

    [GlobalSetup]
    public void Open()
    {
        _editor = new();
        _canvas = BlockworkStatics.currentWorkspace!.GetSingleWorkspace()!;
        Show();
    }

    /// <summary>Includes taking the blocks of the last round away.</summary>
    [Benchmark]
    public void Show()
    {
        using (Events.Off("benchmark")) BlockworkStatics.currentWorkspace!.Clear();
        for (int i = 0; i < Blocks / StackLength; i++) EditorScene.BuildStack(StackLength, new Vector2(i % 10 * 200, i / 10 * 800));
        _editor.RunFrame();
    }

    /// <summary>To the stage and back; the way back has to take under 50 ms.</summary>
    [Benchmark]
    public void ShowAgain()
    {
        foreach (int index in (int[])[0, 1])
        {
            _editor.Targets.ChangeTarget(_editor.Targets.targets[index].Sprite, targetsListChanged: false, showFrameAnim: false);
            _editor.RunFrame();
        }
    }

    [Benchmark]
    public void ScrollFrame()
    {
        _canvas.SetScrollOffset(new Vector2(600, 600) + new Vector2(400) * MathF.Sin(_frame++ / 40f), sendEvent: true, refreshNow: true);
        _editor.RunFrame();
    }

    [Benchmark]
    public void ZoomFrame()
    {
        _canvas.CurrentScale = 0.9f + 0.5f * MathF.Sin(_frame++ / 40f);
        _editor.RunFrame();
    }

    [GlobalCleanup]
    public void Close() => _editor.Dispose();
}

/// <summary>Each block lies inside the one above, yet the time has to grow in step with the stack: within 2 ms for 300.</summary>
[MemoryDiagnoser]
public class LongStackBenchmarks
{
    private EditorScene _editor = null!;
    private BlockSvg _last = null!;
    private Field _number = null!;
    private int _edit;

    [Params(300, 1_000)]
    public int Length { get; set; }

    [GlobalSetup]
    public void Open()
    {
        _editor = new();
        _last = (BlockSvg)_editor.AddStack(Length, Vector2.Zero).LastConnectionInStack()!.GetSourceBlock()!;
        _number = _last.GetInputTargetBlock("STEPS")!.GetField("NUM")!;
    }

    /// <summary>With layout and the placing of connections.</summary>
    [Benchmark]
    public void EditAtTheEnd()
    {
        _number.SetValue(_edit++ % 2 == 0 ? "1" : "100000");
        _last.blockView!.panel!.SettleLayout();
    }

    [GlobalCleanup]
    public void Close() => _editor.Dispose();
}
