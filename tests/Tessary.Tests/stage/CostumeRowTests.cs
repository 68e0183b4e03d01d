/*
 * Checks that CostumeRow, which reads a costume one row at a time, gives the same answers as
 * asking the drawable about each point alone. Each case places, turns, sizes and fades one sprite,
 * then moves two readers over a grid of 161 by 161 stage points, one for touching and one for
 * colour. Differences are counted and judged only at the end.
 */
using SkiaSharp;
using Tessary.VM;

namespace Tessary.Tests.Stage;

public class CostumeRowTests
{
    [Theory]
    [InlineData(0, 0, 90, 100, 0)]
    [InlineData(12.25, -7.5, 33, 170, 0)]
    [InlineData(-3, 4, -45, 60, 40)]
    [InlineData(5, 5, 180, 100, 0)]
    [InlineData(0.3, 0.7, 0.5, 251, 0)]
    public void Rows_read_what_single_points_do(double x, double y, double direction, double size, double ghost)
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("sprite", TestStage.Costume("star", 41, 30, canvas =>
        {
            for (int i = 0; i < 9; i++)
                canvas.DrawCircle(i * 5, i * 17 % 30, 4, new() { Color = new SKColor((byte)(i * 28), 90, 200, (byte)(255 - i * 20)) });
        }));
        sprite.setXY(x, y, false);
        sprite.setDirection(direction);
        sprite.setSize(size);
        sprite.setEffect("ghost", ghost);
        var drawable = sprite.drawable;
        // Both ways of reading use this drawable, so it is brought up to date after the last
        // change to the sprite.
        drawable.updateCPURenderAttributes();

        int points = 0, different = 0;
        CostumeRow felt = new(drawable, toTheEdge: true), seen = new(drawable, toTheEdge: false);
        for (int row = -80; row <= 80; row++)
        {
            int firstFelt = -80, lastFelt = 80, firstSeen = -80, lastSeen = 80;
            // The bounds go in as the whole grid and may come back narrower. A column outside them
            // counts as empty without being read.
            felt.MoveTo(row, ref firstFelt, ref lastFelt);
            seen.MoveTo(row, ref firstSeen, ref lastSeen);
            for (int column = -80; column <= 80; column++)
            {
                bool isFelt = column >= firstFelt && column <= lastFelt && felt.IsOpaque(column);
                uint colour = column >= firstSeen && column <= lastSeen ? seen.ColourAt(column) : 0;
                if (drawable.isTouching(column, row)) points++;
                if (isFelt != drawable.isTouching(column, row) || colour != Drawable.sampleColor4b(column, row, drawable, 0)) different++;
            }
        }
        // Without enough touched points both readers could agree on nothing. It also keeps the
        // allowance below at one or more, as 51 / 50 is 1.
        Assert.True(points > 50);
        // Points on the border of two pixels may fall to either side.
        Assert.InRange(different, 0, points / 50);
    }
}
