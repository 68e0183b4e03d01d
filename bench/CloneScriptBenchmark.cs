/*
 * Times one slice of running scripts under a clock moved by hand. Setup fills a context with a
 * stage, a wall and a ball, then runs the ball's scripts until the clones are there. The benchmark
 * goes on from that state, so its slices meet a full scene.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using SkiaSharp;
using Tessary.Scenes;
using Tessary.Tests.VM;
using Tessary.VM;

namespace Bench;

/// <summary>A busy game as a child writes it: 300 clones move, bounce and ask whether they touch the wall. A slice has 33 ms.</summary>
[ShortRunJob, MemoryDiagnoser]
public class CloneScriptBenchmark
{
    private readonly HandClock _clock = new();
    private BlockRunner _runner = null!;

    [GlobalSetup]
    public void SetUp()
    {
        var context = new Context(_clock);
        TargetManager manager = context.targetManager;
        _runner = context.blockRunner;
        manager.Add(StageBenchmark.NewSprite(context, "Stage", 480, 360, SKColors.White).createClone(isStage: true));
        manager.Add(StageBenchmark.NewSprite(context, "wall", 10, 300, SKColors.Gray).createClone(isStage: false));
        RenderedTarget ball = StageBenchmark.NewSprite(context, "ball", 50, 50, SKColors.Orange).createClone(isStage: false);
        manager.Add(ball);
        ScriptText.Store(ball, "flag repeat(300) { clone(_myself_) }");
        ScriptText.Store(ball,
            "cloned goto(_random_) point(random(-179, 180)) forever { move(3) bounce if(touching(wall)) { right(180) } }");
        _runner.start();
        _runner.StartClick();
        for (int i = 0; i < 700; i++) Slice();
        double x = manager.targets[^1].X;
        Slice();
        // 303 is the stage, the wall, the ball and its 300 clones. The last target serves as a
        // sample: if its x is unchanged after a slice, setup fails instead of letting idle scripts
        // be measured.
        if (manager.targets.Count != 303 || manager.targets[^1].X == x) throw new InvalidOperationException("The clones don't move.");
    }

    [Benchmark]
    public void Slice()
    {
        // Two frames of 1/60 s make up the 33 ms of a slice.
        for (int frame = 0; frame < 2; frame++)
        {
            _clock.Now += 1 / 60.0;
            _runner.Interpreter.Runner.Step();
        }
    }

    /// <summary>Stands still while scripts work, so that each slice does the whole work.</summary>
    private sealed class HandClock : IClock
    {
        public double Now { get; set; }
    }
}
