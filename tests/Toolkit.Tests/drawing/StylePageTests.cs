/*
 * Draws one page of styles and compares it with a stored picture. Markup and sheet are read from
 * the "drawing" folder beside the program, while the images that the sheet names are painted by
 * Draw. The page is shown with the pointer resting on one element, so its hover look is compared
 * too.
 */
using Engine;
using SkiaSharp;

namespace Toolkit.Tests;

public class StylePageTests
{
    [Fact]
    public void Every_style_looks_as_it_should()
    {
        // Has to come before the page is parsed, so that its markup can name element types of this
        // assembly.
        MarkupFactory.RegisterAll(typeof(StylePageTests).Assembly);
        string folder = Path.Combine(AppContext.BaseDirectory, "drawing");
        TestPanel test = new(992, 520);
        StyleSheet sheet = StyleSheet.Parse(File.ReadAllText(Path.Combine(folder, "StylePage.css")), "StylePage.css", Draw);
        test.Root.styleSheets.Add(sheet);
        UiDocument.Parse(File.ReadAllText(Path.Combine(folder, "StylePage.xml")), "StylePage.xml").CloneInto(test.Root);
        // The first frame lays the page out, which gives the bounds to aim at; the second one
        // takes in the pointer's new place.
        test.Frame();
        Rect hovered = test["hovered"].worldBound;
        test.Move(hovered.center.X, hovered.center.Y);
        test.Frame();

        using SKBitmap drawn = test.Draw();
        using SKPixmap pixels = drawn.PeekPixels();
        // The pixmap points into the memory of the bitmap, so the bitmap must live until the
        // comparison is over.
        PictureAssert.Equal(Path.Combine(folder, "StylePage.png"), Texture.FromPixmap(pixels), mostOthers: 200);
    }

    /// <summary>
    /// Serves the sheet's image names; any other name gives null, which means that there is no such
    /// picture.
    /// </summary>
    private static Picture? Draw(string name) => name switch
    {
        "photo" => Draw(80, 60, canvas =>
        {
            using SKPaint paint = new() { IsAntialias = true, Color = new(0x8e, 0xcb, 0xff) };
            canvas.DrawRect(0, 0, 80, 60, paint);
            paint.Color = new(0xff, 0xd4, 0x4d);
            canvas.DrawCircle(60, 16, 9, paint);
            paint.Color = new(0x59, 0xc0, 0x59);
            // The surface cuts off what lies outside: of this circle, from 36 to 104 in height,
            // just the part above 60 is seen.
            canvas.DrawCircle(20, 70, 34, paint);
            paint.Color = new(0x3f, 0xa3, 0x4d);
            canvas.DrawCircle(62, 76, 34, paint);
        }),
        "dot" => Draw(12, 12, canvas =>
        {
            using SKPaint paint = new() { IsAntialias = true, Color = new(0xff, 0x8c, 0x1a) };
            canvas.DrawCircle(6, 6, 3, paint);
        }),
        "slice" => Draw(30, 30, canvas =>
        {
            using SKPaint paint = new() { IsAntialias = true, Color = new(0xcc, 0xcc, 0xcc) };
            canvas.DrawRoundRect(0, 0, 30, 30, 10, 10, paint);
            paint.Color = SKColors.White;
            // Leaves 1 pixel of gray at the left, top and right, but 3 at the bottom.
            canvas.DrawRoundRect(1, 1, 28, 26, 9, 9, paint);
        }),
        _ => null,
    };

    /// <summary>
    /// The snapshot stays valid after the surface is disposed.
    /// </summary>
    private static ImagePicture Draw(int width, int height, Action<SKCanvas> draw)
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(width, height));
        draw(surface.Canvas);
        return new(surface.Snapshot());
    }
}
