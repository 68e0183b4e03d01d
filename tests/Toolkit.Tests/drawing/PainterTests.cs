/*
 * Draws small pages into bitmaps and compares single pixels, whose places follow from the layout
 * of each page. The tests cover paint order, very deep trees, kept pictures, meshes and large
 * photos. The last one measures the memory that frames take instead of looking at pixels.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Toolkit.Tests;

public class PainterTests
{
    [Fact]
    public void What_covers_an_element_covers_its_text_too()
    {
        TestPanel ui = TestPanel.Show(
            """
            <Label text='█████' style='position: absolute; font-size: 40px; color: red'/>
            <VisualElement style='position: absolute; left: 20px; width: 40px; height: 60px; background-color: blue'/>
            <Label text='█' style='position: absolute; left: 30px; font-size: 20px; color: lime'/>
            """);
        using SKBitmap picture = ui.Draw();
        // The blue box runs from 20 to 60. Red at 10 and 70 shows the first text on both sides of
        // it, blue at 55 that the box hides this text, and lime at 40 that later text lies on top.
        Assert.Equal(SKColors.Red, picture.GetPixel(10, 30));
        Assert.Equal(SKColors.Blue, picture.GetPixel(55, 30));
        Assert.Equal(SKColors.Lime, picture.GetPixel(40, 15));
        Assert.Equal(SKColors.Red, picture.GetPixel(70, 30));
    }

    [Fact]
    public void Two_thousand_levels_are_laid_out_drawn_and_picked()
    {
        TestPanel ui = new();
        VisualElement place = ui.Root;
        for (int i = 0; i < 2_000; i++)
        {
            // One level in twenty has a padding of 1, which makes 100 over 2,000 levels. The
            // innermost box of 10 x 10 thus starts at x = 100, and (105, 5) is its middle.
            VisualElement inner = new()
            {
                style = { paddingLeft = i % 20 == 0 ? 1 : 0, flexDirection = i % 2 == 0
                ? FlexDirection.Row : FlexDirection.Column }
            };
            place.Add(inner);
            place = inner;
        }
        (place.style.width, place.style.height, place.style.backgroundColor) = (10, 10, SKColors.Red);
        ui.Frame();

        Assert.Same(place, ui.Panel.Pick(new(105, 5)));
        using SKBitmap picture = ui.Draw();
        Assert.Equal(SKColors.Red, picture.GetPixel(105, 5));
    }

    [Fact]
    public void A_resting_element_still_shows_every_change()
    {
        TestPanel ui = TestPanel.Show(
            """
            <VisualElement name='canvas' style='position: absolute; scale: 0.5'>
              <VisualElement name='stack' style='position: absolute; left: 20px; top: 20px; padding: 20px; background-color: yellow'>
                <VisualElement name='block' style='width: 100px; height: 100px; background-color: red'/>
              </VisualElement>
            </VisualElement>
            """);
        ui["stack"].staysStill = true;
        Expect(SKColors.Red, SKColors.White);
        // At half size the block covers 20 to 70 on the screen. Moved by 100 it covers 120 to 170,
        // so the red goes from pixel 40 to pixel 140.
        ui["canvas"].translate = new(100, 0);
        Expect(SKColors.White, SKColors.Red);
        ui["block"].style.backgroundColor = SKColors.Blue;
        Expect(SKColors.White, SKColors.Blue);
        // The block now starts at 40 - 200 = -160, halved to -80 and moved by 100 to 20, while the
        // yellow stack stays at 110 to 180.
        ui["block"].translate = new(-200, 0); // out of the stack's own box
        Expect(SKColors.Blue, SKColors.Yellow);
        ui["canvas"].scale = new(0.25f);
        Expect(SKColors.White, SKColors.White);
        ui["canvas"].scale = new(0.5f);
        // Without the block the stack shrinks to its padding, 40 x 40, which is 110 to 130 on the
        // screen, so pixel 140 turns white.
        ui["block"].RemoveFromHierarchy();
        Expect(SKColors.White, SKColors.White);

        // Compares after each of the frames, so an outdated picture that comes into use late is
        // caught too.
        void Expect(SKColor left, SKColor right)
        {
            for (int frame = 0; frame < 4; frame++) // the first ones draw directly, the later ones from a picture
            {
                ui.Frame();
                using SKBitmap picture = ui.Draw();
                Assert.Equal((left, right), (picture.GetPixel(40, 40), picture.GetPixel(140, 40)));
            }
        }
    }

    [Fact]
    public void Triangles_show_a_tinted_texture_beyond_the_box_until_a_repaint()
    {
        using Texture texture = new(1, 2);
        texture.WritePixels([new Rgba(0, 0, 255), new Rgba(255, 255, 255)]); // the bottom row comes first
        TestPanel ui = TestPanel.Show("<VisualElement name='drawing' style='position: absolute; left: 500px'/>");
        SKColor tint = SKColors.Yellow;
        ui["drawing"].meshDrawing = context =>
        {
            Mesh mesh = context.Allocate(4, 6, texture);
            for (int i = 0; i < 4; i++)
            {
                Vector2 uv = new(i % 2, 1 - i / 2);
                // The element has no size and sits at x = 500; subtracting 450 puts the square at
                // 50 to 150, wholly outside its box.
                mesh.vertices[i] = new() { position = new(uv.X * 100 - 450, (1 - uv.Y) * 100, 0), tint = tint, uv = uv };
            }
            // The two triangles turn in opposite directions, and the pixels at y = 10 and y = 90
            // lie in one each, so neither may be left out for its direction.
            mesh.SetAllIndices([0, 1, 2, 1, 2, 3]);
        };
        using SKBitmap first = ui.Draw();
        Assert.Equal(SKColors.Yellow, first.GetPixel(100, 10)); // the top of the texture is at v = 1
        Assert.Equal(SKColors.Black, first.GetPixel(100, 90)); // blue times yellow

        // The callback reads this variable, but changing it tells the panel nothing. The old mesh
        // stays until MarkDirtyRepaint has the callback run again.
        tint = SKColors.Red;
        using SKBitmap same = ui.Draw();
        Assert.Equal(SKColors.Yellow, same.GetPixel(100, 10));
        ui["drawing"].MarkDirtyRepaint();
        using SKBitmap next = ui.Draw();
        Assert.Equal(SKColors.Red, next.GetPixel(100, 10));
    }

    [Fact]
    public void A_photo_is_made_small_for_its_tile_only_once()
    {
        const int side = 2048;
        using Texture photo = new(side, side);
        Rgba red = new(255, 0, 0), blue = new(0, 0, 255);
        photo.WritePixels([.. Enumerable.Range(0, side * side).Select(i => i % side < side / 2 ? red : blue)]);
        TestPanel ui = TestPanel.Show("<VisualElement name='tile' style='position: absolute; width: 64px; height: 64px'/>");
        ui["tile"].style.backgroundImage = new ImagePicture(photo);
        ui.Draw().Dispose();
        SKGraphics.PurgeResourceCache(); // as other photos do
        using SKBitmap picture = ui.Draw();
        // The colours meet in the middle of the tile, at x = 32, so both pixels lie just beside
        // the edge.
        Assert.Equal((SKColors.Red, SKColors.Blue), (picture.GetPixel(30, 63), picture.GetPixel(34, 0)));
        // At 4 bytes a pixel the full photo takes 16 MB. Staying within 4 MB after the purge shows
        // that the second drawing did not bring it back into the cache.
        Assert.InRange(SKGraphics.GetResourceCacheTotalBytesUsed(), 0, 4 << 20);
    }

    [Fact]
    public void Frames_take_no_memory()
    {
        TestPanel ui = TestPanel.Show(
            """
            <VisualElement name='moving' style='background-color: red; border-radius: 5px; rotate: 10deg; padding: 5px'>
              <Label text='One'/><VisualElement style='overflow: hidden; opacity: 0.5'><Label text='二'/></VisualElement>
            </VisualElement>
            """);
        using SKBitmap bitmap = new(400, 300);
        using SKCanvas canvas = new(bitmap);
        int turn = 0;
        // Page, bitmap and canvas are made beforehand, so just the work of frames is measured.
        // Element and pointer move in each run, which keeps the frames from being alike.
        long taken = Allocations.AllocatedBy(() =>
        {
            ui["moving"].translate = new(++turn % 9, 0);
            ui.Move(200 + turn % 50, 10);
            ui.Panel.Update();
            ui.Panel.Draw(canvas);
        }, 100);
        Assert.Equal(0, taken);
    }
}
