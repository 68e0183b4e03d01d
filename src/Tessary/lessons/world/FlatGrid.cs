/*
 * Draws the grid of a flat level straight from GameConsts on each call, keeping nothing between
 * calls but its three paints, which it owns until Dispose.
 */
using SkiaSharp;
using Tessary.Lessons;
using Tessary.VM;

namespace Tessary.Simulation3D;

/// <summary>Shows the way in a level of flat sprites, which has no landscape: a tile for each cell that can be entered or jumped.</summary>
internal sealed class FlatGrid : IDisposable
{
    private const float Gap = 0.03f, Corner = 0.16f; // shares of a cell

    private readonly SKPaint _road = new() { Color = new(0xfb, 0xe9, 0xc0), IsAntialias = true };
    private readonly SKPaint _obstacle = new() { Color = new(0x4f, 0xb8, 0xf0), IsAntialias = true };
    private readonly SKPaint _edge = new() { Color = new(0x4a, 0x31, 0x48, 0x40), IsAntialias = true, IsStroke = true, StrokeWidth = 1.5f };

    public void Draw(SKCanvas canvas, SKRect stage, GameConsts grid)
    {
        // Scales a cell from stage units to canvas units: on a canvas stage twice as wide as
        // StageWidth, a cell side of 40 becomes 80.
        float side = stage.Width * grid.GridSideLength / Rectangle.StageWidth;
        for (int x = 0; x < grid.XCount; x++)
        {
            for (int y = 0; y < grid.YCount; y++)
            {
                bool isRoad = grid.GetGridOverlap(x, y);
                if (!isRoad && !grid.GetGridPassable(x, y)) continue;
                // Row 0 lies at the bottom, while canvas Y grows downwards; hence the top edge is
                // y + 1 sides above the stage's bottom.
                var tile = SKRect.Create(stage.Left + x * side, stage.Bottom - (y + 1) * side, side, side);
                // Shrinks all four sides, so a cell of 100 gets a tile of 94 and neighbours lie 6
                // apart.
                tile.Inflate(-side * Gap, -side * Gap);
                canvas.DrawRoundRect(tile, side * Corner, side * Corner, isRoad ? _road : _obstacle);
                canvas.DrawRoundRect(tile, side * Corner, side * Corner, _edge);
            }
        }
    }

    public void Dispose()
    {
        _road.Dispose();
        _obstacle.Dispose();
        _edge.Dispose();
    }
}
