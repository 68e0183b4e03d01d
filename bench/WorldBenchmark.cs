/*
 * Measures one frame of a 3D world: the animations advance by a sixtieth of a second, then the
 * backdrop and the world are drawn on one surface. SetUp fills the world and aims the camera once;
 * the frames share it, so the animations run on from call to call.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using SkiaSharp;
using Tessary.Simulation3D;

namespace Bench;

/// <summary>A frame of a 3D level of 12 x 12 x 3 cells in which five characters walk. It has 16 ms.</summary>
[ShortRunJob, MemoryDiagnoser]
public class WorldBenchmark
{
    private static readonly SKRect Window = SKRect.Create(1280, 800);

    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(1280, 800));
    private readonly SceneBackdrop _backdrop = new(SimulationScene.DefaultName);
    private readonly World3D _world = new();
    private readonly Camera3D _camera = new("camera") { Rotation = Node3D.Euler(new(40, -20, 0)) };

    [GlobalSetup]
    public void SetUp()
    {
        // Counts x fastest, then z, then y. Cell 300 is a "path" at x = 0 - 5.5, y = 2 - 3 = -1
        // and z = 1 - 5.5 = -4.5.
        for (int i = 0; i < 12 * 12 * 3; i++)
        {
            Node3D cell = _world.Root.Add(ModelLibrary.ForCell(i % 5 == 0 ? "path" : "ground"));
            (cell.Position, cell.IsScenery) = (new(i % 12 - 5.5f, i / 144 - 3, i / 12 % 12 - 5.5f), true);
        }
        foreach (var (i, name) in ((string[])["tess", "bolt", "pip", "slime", "tess"]).Index())
        {
            Node3D character = _world.Root.Add(ModelLibrary.ForSprite(name));
            (character.Position, character.Rotation) = (new(2 * i - 4.5f, 0, i - 2.5f), Node3D.Euler(new(0, 90 + 30 * i, 0)));
            character.Animator?.CrossFade("moving", fade: 0, loops: true);
        }
        // Comes last, as the bounds must include the cells and characters added above.
        _camera.Frame(_world.Root.Bounds, Window);
    }

    [Benchmark]
    public void Frame()
    {
        _world.Advance(1f / 60);
        // The backdrop goes first, or it would paint over the world.
        _backdrop.Fill(_surface.Canvas);
        _world.Draw(_surface.Canvas, _camera);
    }
}
