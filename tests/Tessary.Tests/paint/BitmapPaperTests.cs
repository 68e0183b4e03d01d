/*
 * Checks the pixel side of the paint editor: how colours mix, which pixels lines and fills cover,
 * and what the undo history does with pixels and floating shapes. Some tests call BitmapPaper
 * directly, others send drags through a TestCanvas and read single pixels back. Rows run in
 * opposite directions there: SetPixel at row y of a 720-high paper is row 719 - y on the canvas.
 * The history tests count on 69 undoable steps.
 */
using Engine;
using Tessary.ZedavuzPaint;
using static Tessary.Tests.Paint.TestCanvas;
using static Tessary.ZedavuzPaint.SvgPaintTool;

namespace Tessary.Tests.Paint;

public class BitmapPaperTests
{
    /// <summary>
    /// Colours are packed with alpha in the top byte and red in the lowest, so this is full red
    /// with alpha 128 of 255.
    /// </summary>
    private const uint HalfRed = 0x800000FF;

    /// <summary>
    /// Blend weighs alpha like the other channels: over Blue it becomes 128 * 128 / 255 + 127 =
    /// 191, or 0xBF. Over keeps an opaque ground opaque.
    /// </summary>
    [Theory]
    [InlineData(0u, 0x40000080u, HalfRed)]
    [InlineData(Blue, 0xBF7F0080u, 0xFF7F0080u)]
    public void Half_red_is_weighed_by_Blend_and_laid_on_by_Over(uint below, uint blended, uint laidOver) =>
        Assert.Equal((blended, laidOver), (Color32Utils.Blend(HalfRed, below), Color32Utils.Over(HalfRed, below)));

    [Theory]
    [InlineData(0xFF808080u, 0xFFFFFFFFu)]
    [InlineData(0xFFCCCCCCu, 0xFF1A1A1Au)]
    [InlineData(Red, 0xFFFF00CCu)]
    [InlineData(0u, 0xFFFF6697u)]
    public void The_second_colour_of_a_gradient_stands_out_from_the_first(uint first, uint second) =>
        Assert.Equal(second, Color32Utils.Pack(Gradient.GenerateSecondaryColor(first)));

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(13)]
    public void A_line_is_the_dabs_along_it(int size)
    {
        BitmapPaper paper = new(60, 60, null, null, null);
        paper.DrawLine(new(2, 57), new(42, 17), size, Red, isOpLayer: false); // at 45°, partly off the paper
        // MatchColor counts rows from the other end than DrawLine: of 60 rows, 57 becomes 2 and 17
        // becomes 42. The line thus runs along x = y, and middle stands for both coordinates.
        for (int x = 0; x < 60; x++)
        {
            for (int y = 0; y < 60; y++)
            {
                // The bounds come first, so the mask is asked about its own square alone; a dab's
                // centre has index size / 2.
                bool Covers(int i, int j) => i >= 0 && i < size && j >= 0 && j < size && BitmapPaper.CheckBrushMask(i, j, size);
                bool isCovered = Enumerable.Range(2, 41).Any(middle => Covers(x - middle + size / 2, y - middle + size / 2));
                Assert.Equal(isCovered, paper.MatchColor(x, y, Red, false));
            }
        }
    }

    [Theory]
    [InlineData(false, 0u)]
    [InlineData(true, Blue)]
    public void A_fill_stops_at_a_thin_slanting_line_unless_shift_is_held(bool shift, uint beyond)
    {
        using var canvas = new TestCanvas(isBitmap: true);
        canvas.Editor.BrushSize = 1;
        // The line's pixels, with x + y = 100, touch at their corners. (49, 50) lies on the side
        // where the fill starts, (51, 50) beyond.
        canvas.Use(Line, Red).Drag(0, 100, 100, 0).Use(Fill, Blue).Drag(false, shift, 10, 10);
        Assert.Equal<uint>([Blue, Red, beyond], [canvas[49, 50], canvas[50, 50], canvas[51, 50]]);
    }

    [Theory]
    [InlineData((int)GradientType.Solid)]
    [InlineData((int)GradientType.Radial)]
    public void A_fill_reaches_all_that_a_walk_from_pixel_to_pixel_reaches(int type)
    {
        const int side = 40;
        var random = new Random(type);
        var paper = new BitmapPaper(side, side, null, null, null);
        HashSet<(int X, int Y)> free = [];
        for (int i = 0; i < side * side; i++)
        {
            // The first two rows stay open, so the start (5, 0) is free. SetPixel takes the
            // flipped row, free the row that FloodFill and GetPixel use.
            if (i > 2 * side && random.Next(3) == 0) paper.SetPixel(i % side, side - 1 - i / side, Red, isOpLayer: false);
            else free.Add((i % side, i / side));
        }

        HashSet<(int X, int Y)> reached = [];
        void Walk(int x, int y)
        {
            if (!free.Contains((x, y)) || !reached.Add((x, y))) return;
            foreach (var (dx, dy) in new[] { (1, 0), (-1, 0), (0, 1), (0, -1) }) Walk(x + dx, y + dy);
        }

        Walk(5, 0);
        paper.FloodFill(new(5, 0), new Gradient { type = (GradientType)type, color1 = Blue, color2 = Green });
        // Guards the maze itself: half of the 1600 pixels or more are reached, yet some free ones
        // are walled off.
        Assert.InRange(reached.Count, side * side / 2, free.Count - 1);
        Assert.Equal(reached, free.Where(pixel => paper.GetPixel(new(pixel.X, pixel.Y)).Alpha > 0).ToHashSet());
    }

    /// <summary>
    /// The rectangle spans 100 to 200 across and 100 to 140 down, so x = 150 or y = 120 is halfway
    /// and mixes both colours evenly.
    /// </summary>
    [Theory]
    [InlineData((int)GradientType.Horizontal, Blue, 100, 139, 150, 100, 0xFF7F007Fu)]
    [InlineData((int)GradientType.Vertical, Blue, 199, 100, 100, 120, 0xFF7F007Fu)]
    [InlineData((int)GradientType.Radial, Blue, 150, 120, 100, 120, Blue)]
    [InlineData((int)GradientType.Horizontal, 0u, 100, 100, 150, 100, 0x7F0000FFu)] // fades out without turning dark
    public void A_gradient_spans_the_filled_area(int type, uint second, int firstX, int firstY, int x, int y, uint expected)
    {
        using var canvas = new TestCanvas(isBitmap: true);
        canvas.Use(Rect, Green).Drag(100, 100, 200, 140).Use(Fill).Choose((GradientType)type, Red, second).Click(150, 120);
        Assert.Equal<uint>([Red, expected, 0], [canvas[firstX, firstY], canvas[x, y], canvas[99, 99]]);
    }

    [Fact]
    public void Soft_edges_and_glassy_strokes_outlast_a_full_history()
    {
        using var canvas = new TestCanvas(isBitmap: true);
        canvas.Use(Oval, Blue).Drag(100, 100, 200, 200).Use(Brush, HalfRed).Drag(150, 150, 300, 150);
        uint[] Row() => [.. Enumerable.Range(90, 220).SelectMany(x => new[] { canvas[x, 120], canvas[x, 150] })];
        uint[] before = Row();
        // More clicks than the history holds, so the oval and the stroke can no longer be undone.
        for (int i = 0; i < 75; i++) canvas.Click(500 + i, 500);

        Assert.Equal(69, canvas.UndoAll());
        Assert.Equal(before, Row());
        Assert.Equal(HalfRed, canvas.Editor.BitmapPaper.GetPixel(160, 719 - 150, layer: 69));
    }

    [Fact]
    public void A_full_history_gives_up_the_steps_of_its_own_time()
    {
        using var canvas = new TestCanvas(isBitmap: true);
        canvas.Use(Brush, Red).Click(10, 10);
        canvas.Editor.SwitchPaintMode();
        canvas.Editor.SwitchPaintMode();
        // Undoing 69 of 70 dots leaves the first, at 100, and takes the second, at 112.
        for (int i = 0; i < 70; i++) canvas.Click(100 + 12 * i, 500);

        Assert.Equal(69, canvas.UndoAll());
        Assert.Equal<uint>([Red, Red, 0], [canvas[10, 10], canvas[100, 500], canvas[112, 500]]);
    }

    /// <summary>
    /// The cut and the move with its landing are two steps, so 67 clicks just fill the 69. Each
    /// further click pushes out the oldest step.
    /// </summary>
    [Theory]
    [InlineData(67, 0, 150)] // the cut can still be undone
    [InlineData(68, 1, 150)] // the cut is gone: its piece floats where it was cut
    [InlineData(69, 0, 350)] // moving it and putting it down are gone too
    public void A_full_history_never_loses_a_piece_that_was_cut_out(int laterSteps, int floating, int x)
    {
        using var canvas = new TestCanvas(isBitmap: true);
        canvas.Use(Rect, Red).Drag(100, 100, 200, 200).Use(Select).Drag(90, 90, 210, 210).Drag(150, 150, 350, 150).Use(Brush, Blue);
        for (int i = 0; i < laterSteps; i++) canvas.Click(500 + i, 500);

        canvas.UndoAll();
        Assert.Equal(floating, canvas.Items.Count);
        // The canvas doesn't show floating items when a pixel is read, so a piece still afloat is
        // laid down first.
        canvas.Editor.CommitFloatingItems();
        Assert.Equal<uint>([Red, 0], [canvas[x, 150], canvas[500 - x, 150]]);
    }

    [Fact]
    public void A_shape_floats_until_the_next_press_and_again_after_an_undo()
    {
        using var canvas = new TestCanvas(isBitmap: true);
        canvas.Use(Oval, Red).Drag(100, 100, 200, 200);
        Assert.Equal(0u, canvas[150, 150]);
        canvas.Drag(600, 600, 601, 601); // too small to count
        Assert.Equal((Red, 0), (canvas[150, 150], canvas.Items.Count));

        // The tiny drag took no step: this undo lifts the oval off the paper again, and one more
        // takes back its drawing.
        canvas.Editor.Undo();
        Assert.Equal((0u, 1), (canvas[150, 150], canvas.Editor.GetSelectedItems().Count));
        Assert.Equal(1, canvas.UndoAll());
    }

    [Fact]
    public void The_eyedropper_sees_a_floating_shape_and_the_paper_around_it()
    {
        using var canvas = new TestCanvas(isBitmap: true);
        canvas.Use(Brush, Blue).Drag(100, 150, 300, 150).Use(Oval, Red).Drag(100, 100, 200, 200);
        Texture magnified = canvas.Editor.GetPickColorTex();
        Assert.Equal([Red, Blue, 0u], new[] { 150, 250, 350 }.Select(x => Color32Utils.Pack(canvas.Editor.GetPixel(new(x, 150)))));
        Assert.Equal(new Rgba(255, 0, 0), magnified[150, magnified.Height - 1 - 150]);
    }

    [Fact]
    public void Pixels_that_are_cut_out_and_moved_stay_sharp()
    {
        using var canvas = new TestCanvas(isBitmap: true);
        // The drag is 300.3 by 0.4, but the piece lands moved by 300 and 0: column 100 becomes
        // 400, with sharp edges.
        canvas.Use(Rect, Red).Drag(100, 100, 200, 200).Use(Select).Drag(50.5f, 50, 250, 250).Drag(150, 150, 450.3f, 150.4f).Use(Brush);
        Assert.Equal<uint>([0, 0, Red, Red, 0], [canvas[150, 150], canvas[399, 100], canvas[400, 100], canvas[499, 199], canvas[499, 200]]);
    }

    [Theory]
    [InlineData((int)Select)]
    [InlineData((int)Brush)]
    public void Several_pasted_shapes_become_pixels_together(int nextTool)
    {
        using var canvas = new TestCanvas();
        canvas.Use(Rect, Red).Drag(100, 100, 150, 150).Use(Rect, Blue).Drag(300, 100, 350, 150).Use(Select).Editor.ClearSelection();
        canvas.Editor.HandleCopy();
        canvas.Editor.HandleDelete();
        canvas.Editor.SwitchPaintMode();
        canvas.Editor.HandlePaste();
        canvas.Use((SvgPaintTool)nextTool).Click(800, 600);
        Assert.Equal((0, Red, Blue), (canvas.Items.Count, canvas[150, 150], canvas[350, 150]));
    }

    [Fact]
    public void The_picture_is_handed_out_cropped_with_its_place()
    {
        BitmapPaper paper = new(960, 720, null, null, null);
        (bool, int, int, int) Final()
        {
            paper.PrepareFinalImage();
            // GetFinalImage runs first, as tuple members are evaluated in order, so picture is set
            // when its size is read. Row 700 comes out as 719 - 700 = 19.
            return (paper.GetFinalImage(out Texture picture, out int x, out int y), picture.Width * picture.Height, x, y);
        }

        Assert.Equal((false, 1, 480, 360), Final());
        paper.SetPixel(10, 700, Red, false);
        Assert.Equal((true, 1, 10, 19), Final());
    }
}
