using Engine;
using SkiaSharp;
using Tessary.Core;
using Tessary.Scenes;
using Tessary.VM.PolygonIntersection;

namespace Tessary.VM;

/// <summary>
/// The pen layer between backdrop and sprites. It is drawn twice: at one pixel a unit for touching, and at the
/// window's scale for the eye.
/// </summary>
internal sealed class Drawingboard : IDisposable
{
    public const int WIDTH = Rectangle.StageWidth;
    public const int HEIGHT = Rectangle.StageHeight;
    private const float MaxSharpness = 4;
    private const float SameScale = 0.005f;
    private const int DrawsBeforeNewSheet = 30;
    private const int CellSide = 40;
    private const float EdgeReach = 2; // stage units: smoothed edges, and bounds that run through the middle of pixels

    private readonly Context context;
    private readonly RenderTarget boardTexture = new(WIDTH, HEIGHT);
    private readonly Texture boardReadableTexture = new(WIDTH, HEIGHT);
    private readonly SKPaint _line = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
    private readonly Polygon _region = new();
    private SKImage? _exactImage;
    private PenSheet? _sheet;
    private int _drawsAtOtherScale;
    private bool boardDirtyFlag;
    private bool pixelChangedFlag = true;

    public Drawingboard(Context context)
    {
        this.context = context;
        PrepareCanvas(boardTexture.Canvas, 1);
    }

    /// <summary>The pixels as touching sees them; <see cref="UpdateBoardTex"/> brings them up to date.</summary>
    public Texture ReadableTexture => boardReadableTexture;

    /// <summary>Squares that cover the stage, row by row from the bottom left; empty until <see cref="InitCells"/>.</summary>
    public List<Polygon> cells { get; } = [];

    /// <summary>The diameter of the last line, at least 1.5. Every line brings its own, so nothing draws with this one.</summary>
    public float penSize { get; private set; } = 1;

    public void SetPenSize(float size) => penSize = size;

    /// <summary>Listens to "TARGET_MOVED" of every target whose pen is down.</summary>
    public void HandleTargetMove(params object?[] param)
    {
        if (param is not [TargetMoveData { force: false } move, PenState pen]) return;
        _line.ColorF = pen.color;
        DrawLine(new(move.oldX, move.oldY), new(move.x, move.y), pen.diameter / 2);
        SetPenSize(Math.Max(pen.diameter, 1.5f));
    }

    /// <summary><see cref="HandleTargetMove"/> as a delegate that is made once: a pen may be lifted thousands of times a frame.</summary>
    public EventCallback MoveListener => field ??= HandleTargetMove;

    /// <summary>A line with round ends, a dot where both points are one.</summary>
    public void DrawLine(SKPoint start, SKPoint end, float radius)
    {
        // A little thinner than asked for, so that lines side by side don't run into each other.
        float drawnRadius = radius - Math.Min(radius * 0.02f, 0.2f);
        DrawLine(ExactCanvas, start, end, drawnRadius);
        if (_sheet is not null) DrawLine(_sheet.Canvas, start, end, drawnRadius);
        OnDrawn();
        OnPenMove(start, end, radius);
    }

    /// <summary>Draws the edges of a box with the last pen's colour.</summary>
    public void DrawBound(in Rectangle rectangle)
    {
        _region.Set(rectangle);
        SKPoint[] corners = [.. _region.points.Select(point => new SKPoint(point.X, point.Y))];
        for (int i = 0; i < corners.Length; i++) DrawLine(corners[i], corners[(i + 1) % corners.Length], radius: 1);
    }

    /// <summary>Targets that a new line crosses have to test their colours again.</summary>
    public void OnPenMove(SKPoint start, SKPoint end, float radius)
    {
        Vector from = new(start.X, start.Y), to = new(end.X, end.Y);
        Vector along = (from == to ? new Vector(1, 0) : (to - from).GetNormalized()) * (radius + EdgeReach);
        Vector across = new(-along.Y, along.X);
        _region.Set(from - along - across, from - along + across, to + along + across, to + along - across);
        MarkRegion(_region);
    }

    /// <summary>Leaves a print of the target's costume as it looks now.</summary>
    public void DrawStamp(RenderedTarget? target)
    {
        if (target is null) return;
        context.costumePainter.Draw(ExactCanvas, target, isLasting: true);
        if (_sheet is not null) context.costumePainter.Draw(_sheet.Canvas, target, isLasting: true);
        OnDrawn();
        OnStamp(target);
    }

    /// <summary>Targets over a new print have to test their colours again.</summary>
    public void OnStamp(RenderedTarget target)
    {
        _region.Set(target.GetCostumeObjectEngineBounds());
        MarkRegion(_region);
    }

    public void Clear()
    {
        if (!boardDirtyFlag) return;
        ExactCanvas.Clear();
        _sheet?.Canvas.Clear();
        OnDrawn();
        boardDirtyFlag = false;
        MarkAll();
    }

    /// <summary>The drawing as it is, for <see cref="Restore"/>. Null while there is none.</summary>
    public PenDrawing? Copy() =>
        boardDirtyFlag ? new(SKBitmap.FromImage(ExactImage), _sheet is null ? null : SKBitmap.FromImage(_sheet.Image)) : null;

    /// <param name="drawing">Null for an empty board.</param>
    public void Restore(PenDrawing? drawing)
    {
        Clear();
        if (drawing is null) return;
        Paste(drawing.Exact, ExactCanvas);
        if (_sheet is not null) Paste(drawing.Shown ?? drawing.Exact, _sheet.Canvas);
        OnDrawn();
        MarkAll();
    }

    public void UpdateBoardTex()
    {
        if (!pixelChangedFlag) return;
        boardTexture.ReadInto(boardReadableTexture);
        pixelChangedFlag = false;
    }

    /// <summary>Writes the drawing into the working folder as a PNG file, for debugging.</summary>
    public void SaveTex()
    {
        UpdateBoardTex();
        Blockwork.Utils.SaveTextureToPng(boardReadableTexture);
    }

    public void InitCells()
    {
        if (cells.Count > 0) return;
        for (double y = Rectangle.Stage.bottom; y < Rectangle.Stage.top; y += CellSide)
        {
            for (double x = Rectangle.Stage.left; x < Rectangle.Stage.right; x += CellSide)
            {
                var cell = new Polygon();
                cell.Set(new Rectangle(x, x + CellSide, y, y + CellSide));
                cells.Add(cell);
            }
        }
    }

    /// <param name="canvas">In stage units, y up.</param>
    public void Draw(SKCanvas canvas)
    {
        float scale = canvas.TotalMatrix.MapRadius(1);
        if (scale < 1 + SameScale)
        {
            if (boardDirtyFlag) Show(canvas, ExactImage, 1);
            return;
        }
        // Also while it is empty: what is drawn next has to be sharp from the start.
        var sheet = SheetFor(Math.Min(scale, MaxSharpness));
        if (boardDirtyFlag) Show(canvas, sheet.Image, sheet.Scale);
    }

    public void Dispose()
    {
        _exactImage?.Dispose();
        boardTexture.Dispose();
        _sheet?.Dispose();
        boardReadableTexture.Dispose();
        _line.Dispose();
    }

    private SKImage ExactImage => _exactImage ??= boardTexture.Snapshot();

    /// <summary>To be asked for before each change, which ends <see cref="ExactImage"/>.</summary>
    private SKCanvas ExactCanvas
    {
        get
        {
            _exactImage?.Dispose();
            _exactImage = null;
            return boardTexture.Canvas;
        }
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
        context.targetManager.OnLookChanged();
    }

    private void MarkAll()
    {
        foreach (var target in context.targetManager.targets) target.drawable.RegionDirty = true;
    }

    private void MarkRegion(Polygon region)
    {
        foreach (var target in context.targetManager.targets)
        {
            if (target.drawable.RegionDirty) continue;
            if (PolygonCollisions.PolygonCollision(target.GetBoundPolygon(), region).Intersect) target.drawable.RegionDirty = true;
        }
    }

    private static void Paste(SKBitmap drawing, SKCanvas canvas)
    {
        using var image = SKImage.FromBitmap(drawing);
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(image, canvas.DeviceClipBounds, new SKSamplingOptions(SKFilterMode.Linear));
        canvas.Restore();
    }

    private static void Show(SKCanvas canvas, SKImage picture, float scale)
    {
        var place = canvas.TotalMatrix;
        canvas.Save();
        if (Math.Abs(place.ScaleX - scale) < SameScale)
        {
            // Copied pixel by pixel.
            var corner = place.MapPoint(-WIDTH / 2f, HEIGHT / 2f);
            canvas.ResetMatrix();
            canvas.DrawImage(picture, MathF.Round(corner.X), MathF.Round(corner.Y), new SKSamplingOptions(SKFilterMode.Nearest));
        }
        else
        {
            canvas.Scale(1 / scale, -1 / scale);
            canvas.DrawImage(picture, -WIDTH / 2f * scale, -HEIGHT / 2f * scale, new SKSamplingOptions(SKFilterMode.Linear));
        }
        canvas.Restore();
    }

    /// <summary>The sheet follows a resized window once its size lasts: each change costs a little sharpness.</summary>
    private PenSheet SheetFor(float scale)
    {
        if (_sheet is not null && Math.Abs(_sheet.Scale - scale) < SameScale) _drawsAtOtherScale = 0;
        else if (_sheet is null || !boardDirtyFlag || ++_drawsAtOtherScale > DrawsBeforeNewSheet)
        {
            _drawsAtOtherScale = 0;
            var sheet = new PenSheet(scale, _sheet?.Image ?? ExactImage);
            _sheet?.Dispose();
            _sheet = sheet;
        }
        return _sheet;
    }

    internal static void PrepareCanvas(SKCanvas canvas, float scale)
    {
        canvas.Scale(scale, -scale);
        canvas.Translate(WIDTH / 2f, -HEIGHT / 2f);
    }
}
