using Engine;
using SkiaSharp;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>
/// The pen layer between backdrop and sprites. It is drawn twice: at one pixel a unit for touching, and at the
/// window's scale for the eye.
/// </summary>
internal sealed class Drawingboard : IDisposable
{
    public const int WIDTH = 480;
    public const int HEIGHT = 360;
    private const int MaxSharpness = 4;

    private readonly Context context;
    private readonly RenderTarget boardTexture = new(WIDTH, HEIGHT);
    private readonly Texture boardReadableTexture = new(WIDTH, HEIGHT);
    private readonly SKPaint _line = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
    private RenderTarget? _sharpBoard;
    private SKImage? _shown;
    private bool boardDirtyFlag;
    private bool pixelChangedFlag = true;

    public Drawingboard(Context context)
    {
        this.context = context;
        PrepareCanvas(boardTexture);
    }

    /// <summary>The pixels as touching sees them; <see cref="UpdateBoardTex"/> brings them up to date.</summary>
    public Texture ReadableTexture => boardReadableTexture;

    /// <summary>Listens to "TARGET_MOVED" of every target whose pen is down.</summary>
    public void HandleTargetMove(params object?[] param)
    {
        if (param is not [TargetMoveData { force: false } move, PenState pen]) return;
        _line.ColorF = pen.color;
        DrawLine(new(move.oldX, move.oldY), new(move.x, move.y), pen.diameter / 2);
    }

    /// <summary>A line with round ends, a dot where both points are one.</summary>
    public void DrawLine(SKPoint start, SKPoint end, float radius)
    {
        // A little thinner than asked for, so that lines side by side don't run into each other.
        float drawnRadius = radius - Math.Min(radius * 0.02f, 0.2f);
        DrawLine(boardTexture.Canvas, start, end, drawnRadius);
        if (_sharpBoard is not null) DrawLine(_sharpBoard.Canvas, start, end, drawnRadius);
        OnDrawn();
        MarkRegion(new(
            Math.Min(start.X, end.X) - radius, Math.Max(start.X, end.X) + radius,
            Math.Min(start.Y, end.Y) - radius, Math.Max(start.Y, end.Y) + radius));
    }

    /// <summary>Leaves a print of the target's costume as it looks now.</summary>
    public void DrawStamp(RenderedTarget? target)
    {
        if (target is null) return;
        context.costumePainter.Draw(boardTexture.Canvas, target);
        if (_sharpBoard is not null) context.costumePainter.Draw(_sharpBoard.Canvas, target);
        OnDrawn();
        MarkRegion(target.getBounds());
    }

    public void Clear()
    {
        if (!boardDirtyFlag) return;
        boardTexture.Canvas.Clear();
        _sharpBoard?.Canvas.Clear();
        OnDrawn();
        boardDirtyFlag = false;
        MarkRegion(Rectangle.Stage);
    }

    public void UpdateBoardTex()
    {
        if (!pixelChangedFlag) return;
        boardTexture.ReadInto(boardReadableTexture);
        pixelChangedFlag = false;
    }

    /// <param name="canvas">In stage units, y up.</param>
    public void Draw(SKCanvas canvas)
    {
        if (!boardDirtyFlag) return;
        float pixelsPerUnit = canvas.TotalMatrix.MapRadius(1);
        if (pixelsPerUnit > 1) SharpenTo((int)Math.Min(MathF.Ceiling(pixelsPerUnit), MaxSharpness));
        _shown ??= (_sharpBoard ?? boardTexture).Snapshot();
        canvas.Save();
        canvas.Scale(1, -1);
        canvas.DrawImage(_shown, SKRect.Create(-WIDTH / 2f, -HEIGHT / 2f, WIDTH, HEIGHT), new SKSamplingOptions(SKFilterMode.Linear));
        canvas.Restore();
    }

    public void Dispose()
    {
        _shown?.Dispose();
        boardTexture.Dispose();
        _sharpBoard?.Dispose();
        boardReadableTexture.Dispose();
        _line.Dispose();
    }

    private void DrawLine(SKCanvas canvas, SKPoint start, SKPoint end, float radius)
    {
        _line.StrokeWidth = radius * 2;
        if (start == end) canvas.DrawCircle(start, radius, _line);
        else canvas.DrawLine(start, end, _line);
    }

    private void OnDrawn()
    {
        boardDirtyFlag = true;
        pixelChangedFlag = true;
        context.targetManager?.OnLookChanged();
        _shown?.Dispose();
        _shown = null;
    }

    /// <summary>Answers of the touching-colour test end where the drawing changed.</summary>
    private void MarkRegion(in Rectangle region)
    {
        if (context.targetManager is not { } manager) return;
        foreach (var target in manager.targets)
            if (!target.drawable.RegionDirty && target.getBounds().intersects(region)) target.drawable.RegionDirty = true;
    }

    private void SharpenTo(int scale)
    {
        if (_sharpBoard is not null && _sharpBoard.Width >= WIDTH * scale) return;
        var finer = new RenderTarget(WIDTH * scale, HEIGHT * scale);
        using (var before = (_sharpBoard ?? boardTexture).Snapshot())
            finer.Canvas.DrawImage(before, SKRect.Create(finer.Width, finer.Height), new SKSamplingOptions(SKCubicResampler.Mitchell));
        PrepareCanvas(finer);
        _sharpBoard?.Dispose();
        _sharpBoard = finer;
        _shown?.Dispose();
        _shown = null;
    }

    private static void PrepareCanvas(RenderTarget board)
    {
        board.Canvas.Translate(board.Width / 2f, board.Height / 2f);
        board.Canvas.Scale(board.Width / (float)WIDTH, -board.Height / (float)HEIGHT);
    }
}
