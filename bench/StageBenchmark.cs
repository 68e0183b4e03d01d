/*
 * Fills a project with a stage, a wall and 300 balls, and measures the two halves of a frame.
 * MovingClonesTouch does by direct calls what a game's scripts would do to each ball; DrawSprites
 * paints the stage into a surface in memory. Both count _frame up, so that directions and effects
 * change from call to call. Ball finds a ball by its place in the list of targets, which depends
 * on the order in which SetUp adds them.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using SkiaSharp;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.VM;

namespace Bench;

/// <summary>A frame of a busy game: its scripts have 33 ms, its picture 16 ms.</summary>
[ShortRunJob, MemoryDiagnoser]
public class StageBenchmark
{
    private const int Sprites = 300;

    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(960, 720));
    private TargetManager _manager = null!;
    private StageCamera _camera = null!;
    private int _frame;

    [GlobalSetup]
    public void SetUp()
    {
        var context = new Context(new SystemClock());
        _manager = context.targetManager;
        _camera = new StageCamera(context);
        _manager.Add(NewSprite(context, "Stage", 480, 360, SKColors.White).createClone(isStage: true));
        _manager.AddPenRenderTarget(new PenRenderedTarget(context, context.drawingboard));
        _manager.Add(NewSprite(context, "wall", 10, 300, SKColors.Gray).createClone(isStage: false));
        var original = NewSprite(context, "ball", 50, 50, SKColors.Orange).createClone(isStage: false);
        _manager.Add(original);
        // Starts at 1 because the original is the first of the 300.
        for (int i = 1; i < Sprites; i++) _manager.Add((RenderedTarget)original.makeClone()!);
        // A grid of 20 columns and 15 rows: ball 0 is at (-210, -150) and ball 299 at (208, 130).
        for (int i = 0; i < Sprites; i++) Ball(i).setXY(i % 20 * 22 - 210, i / 20 * 20 - 150, false);
    }

    /// <summary>Every clone moves, turns and asks whether it touches a wall and a colour.</summary>
    [Benchmark]
    public int MovingClonesTouch()
    {
        _frame++;
        int touching = 0;
        for (int i = 0; i < Sprites; i++)
        {
            var ball = Ball(i);
            // Adds 3 in odd frames and takes 3 away in even ones, so the balls do not wander off
            // over many runs.
            ball.setXY(ball.X + (_frame % 2 * 2 - 1) * 3, ball.Y, false);
            ball.setDirection(_frame * 5);
            if (ball.isTouchingObject("wall")) touching++;
            if (ball.isTouchingColor(0xFF0000FF)) touching++;
        }
        return touching;
    }

    /// <summary>The picture for a window of twice the stage's size, with twenty effects that change all the time.</summary>
    [Benchmark]
    public void DrawSprites()
    {
        _frame++;
        for (int i = 0; i < 20; i++) Ball(i).setEffect("whirl", _frame);
        _camera.Draw(_surface.Canvas, new SKRect(0, 0, 960, 720));
    }

    /// <summary>
    /// Targets 0 and 1 are the stage and the wall.
    /// </summary>
    private RenderedTarget Ball(int index) => _manager.targets[index + 2];

    internal static Sprite NewSprite(Context context, string name, int width, int height, SKColor colour)
    {
        using var picture = new RenderTarget(width, height);
        // The circle just fills the ball's picture of 50 x 50; the other pictures are filled with
        // their colour.
        if (name == "ball") picture.Canvas.DrawCircle(25, 25, 25, new SKPaint { Color = colour, IsAntialias = true });
        else picture.Canvas.Clear(colour);
        var sprite = new Sprite(context) { name = name };
        sprite.addCostume(new CostumeData
        {
            name = name,
            bitmapResolution = 1,
            rotationCenterX = width / 2.0,
            rotationCenterY = height / 2.0,
            asset = new Asset(AssetType.ImageBitmap, name, DataFormat.PNG, assetObj: picture.ReadTexture()),
        });
        return sprite;
    }
}
