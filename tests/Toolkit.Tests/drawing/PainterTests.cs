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
            VisualElement inner = new() { style = { paddingLeft = i % 20 == 0 ? 1 : 0, flexDirection = i % 2 == 0 ? FlexDirection.Row : FlexDirection.Column } };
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
        long taken = Allocations.AllocatedBy(() =>
        {
            ui["moving"].translate = new(++turn % 9, 0);
            ui.Panel.Update();
            ui.Panel.Draw(canvas);
        }, 100);
        Assert.Equal(0, taken);
    }
}
