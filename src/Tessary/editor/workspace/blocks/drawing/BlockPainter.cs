using SkiaSharp;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>Fills and edges the shapes of blocks and fields. The paths of the outlines last drawn are kept.</summary>
internal sealed class BlockPainter
{
    /// <summary>In view units.</summary>
    public const float EdgeWidth = 4;

    private const int MostPaths = 2000; // zooming makes new ones with every frame

    private readonly Dictionary<BlockOutline, SKPath> _paths = [];
    private readonly SKPaint _fill = new() { IsAntialias = true };
    private readonly SKPaint _stroke = new() { IsAntialias = true, IsStroke = true, StrokeJoin = SKStrokeJoin.Round };

    public static BlockPainter Shared => SceneState.Of<BlockPainter>();

    /// <summary>Use it at once: it may be disposed by the next call.</summary>
    public SKPath PathOf(in BlockOutline outline)
    {
        if (_paths.TryGetValue(outline, out SKPath? path)) return path;
        if (_paths.Count == MostPaths)
        {
            foreach (SKPath old in _paths.Values) old.Dispose();
            _paths.Clear();
        }

        return _paths[outline] = outline.ToPath();
    }

    /// <summary>The edge lies on the outline, so that blocks in a stack share one line.</summary>
    public void DrawStackBlock(SKCanvas canvas, in PixelGrid grid, in BlockOutline outline, SKColor fill, SKColor edge)
    {
        float line = grid.Line(EdgeWidth);
        grid.Enter(canvas, edge.Alpha > 0 ? line % 2 / 2 : 0);
        DrawPath(canvas, PathOf(outline), fill, edge, line);
    }

    /// <summary>The edge lies inside the shape.</summary>
    public void DrawHexagon(SKCanvas canvas, SKSize size, SKColor fill, SKColor edge, float edgeWidth)
    {
        PixelGrid grid = new(canvas.TotalMatrix);
        float line = edge.Alpha > 0 ? grid.Line(edgeWidth) : 0;
        grid.Enter(canvas, line / 2);
        BlockOutline outline = new(OutlineKind.Hexagon, grid.X(size.Width) - line, grid.Y(size.Height) - line, 1);
        DrawPath(canvas, PathOf(outline), fill, edge, line);
    }

    /// <summary>The edge lies inside the shape.</summary>
    public void DrawBox(SKCanvas canvas, SKSize size, float radius, SKColor fill, SKColor edge, float edgeWidth)
    {
        PixelGrid grid = new(canvas.TotalMatrix);
        grid.Enter(canvas);
        SKRect box = new(0, 0, grid.X(size.Width), grid.Y(size.Height));
        float corner = MathF.Min(radius * grid.Scale, MathF.Min(box.Width, box.Height) / 2);
        if (edge.Alpha > 0 && edgeWidth > 0 && edge != fill)
        {
            _fill.Color = edge;
            canvas.DrawRoundRect(box, corner, corner, _fill);
            float line = grid.Line(edgeWidth);
            box.Inflate(-line, -line);
            corner = MathF.Max(0, corner - line);
        }

        _fill.Color = fill;
        canvas.DrawRoundRect(box, corner, corner, _fill);
    }

    public void Fill(SKCanvas canvas, SKPath path, SKColor colour)
    {
        _fill.Color = colour;
        canvas.DrawPath(path, _fill);
    }

    public void Fill(SKCanvas canvas, SKRect box, SKColor colour)
    {
        _fill.Color = colour;
        canvas.DrawRect(box, _fill);
    }

    public void Stroke(SKCanvas canvas, SKPath path, SKColor colour, float width)
    {
        _stroke.Color = colour;
        _stroke.StrokeWidth = width;
        canvas.DrawPath(path, _stroke);
    }

    /// <summary>From the canvas's origin.</summary>
    public void Line(SKCanvas canvas, System.Numerics.Vector2 to, SKColor colour, float width)
    {
        (_stroke.Color, _stroke.StrokeWidth) = (colour, width);
        canvas.DrawLine(0, 0, to.X, to.Y, _stroke);
    }

    private void DrawPath(SKCanvas canvas, SKPath path, SKColor fill, SKColor edge, float line)
    {
        Fill(canvas, path, fill);
        if (edge.Alpha > 0 && line > 0) Stroke(canvas, path, edge, line);
    }
}
