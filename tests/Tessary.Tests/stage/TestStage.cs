/*
 * Builds a stage in memory for tests: a hand-driven clock and test audio feed a Context, whose
 * target manager receives a white backdrop, a pen target and then the sprites that a test adds.
 * Stage and sprites take the same path: a Sprite gets its costumes, is cloned into a target, and
 * that target is registered. Costumes are painted off screen, and Draw renders everything into a
 * bitmap, so that a test can hold pixels against the answers of the touching code. Disposing it
 * disposes the drawing board.
 */
using Engine;
using SkiaSharp;
using Tessary.Core;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Tests.Stage;

/// <summary>A stage without window: 480 x 360 white units, sprites with drawn costumes.</summary>
internal sealed class TestStage : IDisposable
{
    public TestStage()
    {
        // The order matters: Clock is set by its initialiser before this body runs, Audio needs
        // the clock, Context needs both, and Add needs the Context.
        Audio = new TestAudio(Clock) { HasMicrophone = false };
        Context = new Context(Clock, Audio.System) { currentLanguage = Locale.LocaleLanguage.en };
        Stage = Add("Stage", isStage: true, Costume("backdrop", 480, 360, SKColors.White));
        Manager.AddPenRenderTarget(new PenRenderedTarget(Context, Board));
    }

    public TestClock Clock { get; } = new();
    public TestAudio Audio { get; }
    public Context Context { get; }
    public TargetManager Manager => Context.targetManager;
    public Drawingboard Board => Context.drawingboard;
    public RenderedTarget Stage { get; }

    public RenderedTarget AddSprite(string name, params CostumeData[] costumes) => Add(name, false, costumes);

    /// <summary>A sprite of one colour.</summary>
    public RenderedTarget AddSprite(string name, int width, int height, SKColor colour) =>
        AddSprite(name, Costume(name, width, height, colour));

    public RenderedTarget Clone(RenderedTarget target)
    {
        var clone = (RenderedTarget)target.makeClone()!;
        Manager.Add(clone);
        clone.goBehindOther(target);
        return clone;
    }

    public static CostumeData Costume(string name, int width, int height, SKColor colour) =>
        Costume(name, width, height, canvas => canvas.Clear(colour));

    /// <summary>A bitmap costume turning about its middle.</summary>
    public static CostumeData Costume(string name, int width, int height, Action<SKCanvas> draw, double resolution = 1)
    {
        // This drawing surface is disposed on return, so the asset keeps only what ReadTexture
        // gives back.
        using var picture = new RenderTarget(width, height);
        draw(picture.Canvas);
        return new CostumeData
        {
            name = name,
            bitmapResolution = resolution,
            rotationCenterX = width / 2.0,
            rotationCenterY = height / 2.0,
            dataFormat = "png",
            asset = new Asset(AssetType.ImageBitmap, name + ".png", DataFormat.PNG, assetObj: picture.ReadTexture()),
        };
    }

    /// <summary>The stage as a window of this scale shows it.</summary>
    public SKBitmap Draw(float scale = 1)
    {
        // The cast cuts fractions off, so a scale of 0.5 gives 240 x 180. The caller owns the
        // bitmap and disposes it; only the canvas ends here.
        var bitmap = new SKBitmap((int)(480 * scale), (int)(360 * scale));
        using var canvas = new SKCanvas(bitmap);
        new StageCamera(Context).Draw(canvas, new SKRect(0, 0, bitmap.Width, bitmap.Height));
        return bitmap;
    }

    public void Dispose() => Board.Dispose();

    private RenderedTarget Add(string name, bool isStage, params CostumeData[] costumes)
    {
        var sprite = new Sprite(Context) { name = name };
        sprite.setCostumes(costumes);
        var target = sprite.createClone(isStage);
        Manager.Add(target);
        return target;
    }
}
