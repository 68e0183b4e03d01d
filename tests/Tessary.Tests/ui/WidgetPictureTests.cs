using TestKit;
using Tessary.Blockwork;
using Xunit;

namespace Tessary.Tests;

public class WidgetPictureTests
{
    [Theory]
    [InlineData("en")]
    [InlineData("zh")]
    public void Widgets_look_as_designed(string language)
    {
        using WidgetUi ui = new(1000, 400);
        ui.Show(new WidgetPage(TestTexts.In(Enum.Parse<Locale.LocaleLanguage>(language))));
        ui.Step(20);
        PictureAssert.Equal(Picture("widgets-" + language), ui.Loop.ReadPicture(), mostOthers: 200);
    }

    private static string Picture(string name) => Path.Combine(AppContext.BaseDirectory, "ui", "pictures", name + ".png");
}
