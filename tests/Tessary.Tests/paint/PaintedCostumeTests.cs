/*
 * Loads costumes into the editor, makes small edits, stores them and compares the result with what
 * was there before. Reading canvas.Costume gives the edited costume, which can open the next
 * canvas. Looks are compared through OnStage and PictureAssert within a tolerance, while other
 * tests compare the width and the rotation centre as numbers.
 */
using Engine;
using SkiaSharp;
using Tessary.IDEGUI;
using Tessary.Projects;
using Tessary.ZedavuzPaint;
using static Tessary.Tests.Paint.TestCanvas;
using static Tessary.ZedavuzPaint.SvgPaintTool;

namespace Tessary.Tests.Paint;

/// <summary>Editing changes nothing that was not touched.</summary>
public class PaintedCostumeTests
{
    [Theory]
    [InlineData("width='200' height='150'")]
    [InlineData("width='200' height='150' viewBox='-10 -20 250 187.5'")]
    [InlineData("width='1em' viewBox='-10 -20 250 187.5'")]
    public void A_drawing_from_elsewhere_looks_the_same_after_ten_rounds_of_editing(string size)
    {
        string picture = Convert.ToBase64String(Plain(4, 4, Green).asset!.data!);
        CostumeData costume = CostumeOf($"""
            <svg xmlns='http://www.w3.org/2000/svg' xmlns:xlink='http://www.w3.org/1999/xlink' {size}>
              <linearGradient id='g'>
                <stop stop-color='gold'/><stop offset='.4' stop-color='red'/><stop offset='1' stop-color='blue'/>
              </linearGradient>
              <g transform='translate(60 40) rotate(20) scale(1.5)' opacity='.7'>
                <rect width='40' height='30' rx='5' fill='url(#g)' stroke='navy' stroke-width='3' stroke-dasharray='6 2'/>
                <text y='50' font-size='14' fill='purple'>Hej 你好 gy</text>
              </g>
              <path d='M30 60L12 15L40 40' fill='none' stroke='black' stroke-width='4'/>
              <image x='150' y='20' width='30' height='30' xlink:href='data:image/png;base64,{picture}'/>
            </svg>
            """, 100.4, 75.7);
        Texture first = OnStage(costume);

        // Each round opens what the last one stored, so small losses would add up. Even rounds
        // draw an oval, odd ones delete it, and after round 9 the drawing should be back as it
        // was.
        for (int round = 0; round < 10; round++)
        {
            using var canvas = new TestCanvas(costume);
            // The group, the path and the image make three items; the oval starts at 650 and is
            // not counted.
            Assert.Equal(3, canvas.Items.Count(item => item.BoundingRect.y < 600));
            if (round == 0) PictureAssert.Equal(first, canvas.Picture, tolerance: 120, mostOthers: 400, "on-canvas");
            if (round % 2 == 0) canvas.Use(Oval, Red).Drag(20 + round, 650, 60, 700);
            else canvas.Use(Select).Click(45, 675).Editor.HandleDelete();
            costume = canvas.Costume;
        }

        PictureAssert.Equal(first, OnStage(costume), tolerance: 64, mostOthers: 40, "ten-rounds");
    }

    [Theory]
    [InlineData(500, 100)]
    [InlineData(100, 500)]
    public void A_single_straight_line_is_stored_with_its_whole_width(float endX, float endY)
    {
        using var canvas = new TestCanvas();
        canvas.Editor.VectorStrokeWidth = 20;
        canvas.Use(Line).Drag(100, 100, endX, endY);
        CostumeData costume = canvas.Costume;
        // Two paper pixels make one costume unit: the centre is (480 - 100) / 2 = 190 and (360 -
        // 100) / 2 = 130. With the stroke's width of 20 the picture is (400 + 20) / 2 by 20 / 2,
        // so 210 * 10 = 2100, and the upright line gives the same product.
        Assert.Equal(
            (190, 130, 2100), (costume.rotationCenterX, costume.rotationCenterY, costume.NormalTex!.Width * costume.NormalTex.Height));
        PictureAssert.Equal(canvas.Picture, OnStage(costume), tolerance: 64);
    }

    [Theory]
    [InlineData(2, 10.9, 5.25)]
    [InlineData(1, 10.25, -3)]
    public void Pixels_keep_their_size_and_their_rotation_centre(int resolution, double centerX, double centerY)
    {
        using var canvas =
            new TestCanvas(Plain(40, 30, Red) with { bitmapResolution = resolution, rotationCenterX = centerX, rotationCenterY = centerY });
        CostumeData stored = canvas.Use(Brush, Blue).Click(490, 380).Costume;
        // The stored resolution may differ from the given one, so sizes and centres are compared
        // after dividing by it. The centre may lie outside the picture, as with -3.
        Assert.Equal(40.0 / resolution, stored.NormalTex!.Width / stored.bitmapResolution);
        Assert.Equal(centerX / resolution, stored.rotationCenterX / stored.bitmapResolution, 3);
        Assert.Equal(centerY / resolution, stored.rotationCenterY / stored.bitmapResolution, 3);
    }

    [Fact]
    public void What_lies_beyond_the_paper_stays_is_flipped_and_converted_and_goes_with_the_rest()
    {
        using var canvas = new TestCanvas(Plain(2000, 100, Red) with { rotationCenterX = 600, rotationCenterY = 50 });
        (int, double) Extent() => (canvas.Costume.NormalTex!.Width, canvas.Costume.rotationCenterX);
        // 72 clicks outrun the history, and the picture must still keep its full 2000 pixels,
        // which is wider than the paper.
        for (int i = 0; i < 72; i++) canvas.Use(Brush, Blue).Click(480, 360);
        Assert.Equal((2000, 600), Extent());

        canvas.Use(Select).Editor.HandleFlipHorizontal();
        canvas.Editor.SwitchPaintMode();
        canvas.Editor.SwitchPaintMode();
        // Mirrored, the centre lies at 2000 - 600 = 1400.
        Assert.Equal((2000, 1400), Extent());

        canvas.Editor.HandleDelete();
        Assert.Equal((1, 0), Extent());
        canvas.UndoAll();
        Assert.Equal((2000, 600), Extent());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Switching_modes_takes_a_text_being_typed_along_and_wears_nothing_away(bool isBitmap)
    {
        using var canvas = new TestCanvas(isBitmap: isBitmap);
        canvas.Use(Text, Red).Click(100, 100).Text = "Hello";
        canvas.Editor.SwitchPaintMode();
        // Taken after the first switch, as the conversion itself may change the look a little. Six
        // more switches end in the same mode.
        Texture first = canvas.Picture;
        Assert.Contains(new Rgba(255, 0, 0), first.ReadPixels());

        for (int i = 0; i < 6; i++) canvas.Editor.SwitchPaintMode();
        PictureAssert.Equal(first, canvas.Picture, tolerance: 1);
    }

    [Fact]
    public void Flipping_or_deleting_nothing_is_no_change()
    {
        // With nothing on the canvas, neither call may leave a step to undo.
        using var canvas = new TestCanvas();
        canvas.Editor.HandleFlipHorizontal();
        canvas.Editor.HandleDelete();
        Assert.False(canvas.Editor.CanUndo);
    }

    /// <summary>
    /// Builds a costume of one colour through the same class that stores painted pixels; tests set
    /// resolution and centre by a with expression.
    /// </summary>
    private static CostumeData Plain(int width, int height, uint color)
    {
        var block = new PixelBlock(new SKRectI(0, 0, width, height));
        Array.Fill(block.Pixels, color);
        return new PaintedCostume(default).WithPixels(block.ToTexture(block.Area), 0, 0);
    }
}
