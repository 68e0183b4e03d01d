using SkiaSharp;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>Draws the stage from back to front: backdrop, pen layer, sprites, bubbles and the selection frame.</summary>
internal sealed class StageCamera(Context context)
{
    private static readonly SKPaint _white = new() { Color = SKColors.White };

    private int _drawnVersion = -1;
    private bool _drewFrame;

    /// <summary>It draws into the window: where a world surrounds the stage, sprites are also seen beyond the stage's edge.</summary>
    public bool ShowsSurroundings { get; init; }

    /// <summary>Whether the stage looks different from what was last drawn.</summary>
    public bool HasChanged => _drewFrame || context.targetManager.LookVersion != _drawnVersion
        || context.targetManager.targetSelectedFrame is { Alpha: > 0 } || context.stageWorld is { HasChanged: true };

    /// <summary>Draws the whole stage into a rectangle of the canvas, sharp at any size.</summary>
    public void Draw(SKCanvas canvas, SKRect destination) => Draw(canvas, destination, Rectangle.Stage);

    /// <param name="view">The part of the stage that fills the destination.</param>
    /// <param name="only">
    /// When given, nothing else is drawn, not even the white behind the stage, and neither hiding nor fading counts.
    /// </param>
    public void Draw(SKCanvas canvas, SKRect destination, in Rectangle view, RenderedTarget? only = null)
    {
        var manager = context.targetManager;
        _drawnVersion = manager.LookVersion;
        _drewFrame = manager.targetSelectedFrame is { Alpha: > 0 };
        // Both ways on their own: whole pixels are seldom exactly 4 : 3.
        float scaleX = destination.Width / (float)view.width, scaleY = destination.Height / (float)view.height;
        SKPoint centre = new(destination.Left - (float)view.left * scaleX, destination.Top + (float)view.top * scaleY);
        canvas.Save();
        if (!ShowsSurroundings || context.stageWorld is null) canvas.ClipRect(destination);
        if (only is null) DrawGround(canvas, destination, centre, new(Rectangle.StageWidth * scaleX, Rectangle.StageHeight * scaleY));
        canvas.Translate(centre);
        canvas.Scale(scaleX, -scaleY);
        if (only is not null) context.costumePainter.Draw(canvas, only, withGhost: false);
        else DrawLayers(canvas, manager);
        canvas.Restore();
    }

    private void DrawGround(SKCanvas canvas, SKRect destination, SKPoint centre, SKSize stage)
    {
        if (context.stageWorld is not { } world) canvas.DrawRect(destination, _white);
        else world.Draw(canvas, SKRect.Create(centre.X - stage.Width / 2, centre.Y - stage.Height / 2, stage.Width, stage.Height),
            ShowsSurroundings);
    }

    private static void DrawLayers(SKCanvas canvas, TargetManager manager)
    {
        RenderedTarget? onTop = null;
        foreach (var target in manager.targetsLayerOrder)
        {
            if (target.IsOnTop) onTop = target;
            else if (target is { visible: true, Renderable: true }) target.Draw(canvas);
        }
        manager.targetSelectedFrame?.Draw(canvas);
        if (onTop is { visible: true, Renderable: true }) onTop.Draw(canvas);
    }
}
