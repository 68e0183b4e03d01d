/*
 * Draws the widgets and the dialogs in English and Chinese and compares each result with a stored
 * picture. Each test opens a WidgetUi of fixed size, fills it, lets it run for 20 steps and passes
 * it to Compare, which finds the picture by test and language. A change of size, text, position or
 * number of steps can therefore change the outcome.
 */
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.Tests;

public class WidgetPictureTests
{
    [Theory]
    [InlineData("en")]
    [InlineData("zh")]
    public void Widgets_look_as_designed(string language)
    {
        using WidgetUi ui = new(1000, 380);
        ui.Show(new WidgetPage(TestTexts.In(Enum.Parse<Locale.LocaleLanguage>(language))));
        ui.Step(20);
        Compare(ui, "widgets-" + language);
    }

    [Theory]
    [InlineData("en")]
    [InlineData("zh")]
    public void Dialogs_look_as_designed(string language)
    {
        using WidgetUi ui = new(1000, 400);
        LanguageConfig texts = TestTexts.In(Enum.Parse<Locale.LocaleLanguage>(language));
        TestRoot root = ui.Show(new TestRoot());
        root.style.backgroundColor = new(0xF1, 0xF5, 0xFB);
        ConfirmPanel dialog = new();
        root.Add(dialog);
        dialog.Show(
            texts.GetText(LanguageId.deleteTargetMessage), texts.GetText(LanguageId.confirm), texts.GetText(LanguageId.cancel),
            texts.GetText(LanguageId.areYouSureToGiveUp));

        LocNormalFoldout menu = new() { RootPanel = root, isUseArrow = true, isUseMiddle = true, defaultItemHeight = 36 };
        // The values are thrown away; what counts is that the three getters have been read before
        // the list is shown.
        _ = (menu.Shadow, menu.Arrow, menu.Background);
        LanguageId[] items = [LanguageId.duplicate, LanguageId.delete, LanguageId.export];
        menu.ShowList(new(140, 60), [.. items.Select(texts.GetText)]);

        VerticalGirdListView grid = new() { RowCount = 2, ItemHeight = 60, ItemDistance = 8, makeItem = () => new StraightLabel() };
        grid.bindItem = (element, i) => ((StraightLabel)element).text = $"{i}";
        // Even two abreast, forty items of 60 with gaps of 8 need over 1,300 pixels, against the
        // grid's height of 360, so the content outgrows the view.
        grid.ItemsSource = Enumerable.Range(0, 40).ToList();
        grid.AddToClassList("test-grid");
        grid.styleSheets.Add(StyleSheet.Parse("""
            .test-grid { position: absolute; right: 20px; top: 20px; width: 180px; height: 360px;
                         background-color: white; border-radius: 12px; }
            .vurel-gird-list-view__item { width: 78px; background-color: #f1f5fb; border-radius: 10px; text-align: middle-center; }
            .vurel-gird-list-view__item--selected { background-color: #e3eefe; }
            """));
        ui.Show(grid);
        grid.SetSelection(3);
        // Fifty pixels below the point given to the menu, so the picture includes the pointer
        // resting there.
        ui.Input.MoveTo(140, 110);
        ui.Step(20);
        Compare(ui, "dialogs-" + language);
    }

    /// <summary>
    /// The picture is read from the test's output folder, so a new one has to be copied there by
    /// the build.
    /// </summary>
    private static void Compare(WidgetUi ui, string name) => PictureAssert.Equal(
        Path.Combine(AppContext.BaseDirectory, "ui", "pictures", name + ".png"), ui.Loop.ReadPicture(), mostOthers: 200);
}
