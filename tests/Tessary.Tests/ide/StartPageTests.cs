/*
 * Drives the start page as a user does: it reads the lesson tiles, clicks one, or uses Open with a
 * path or a file dialog. Start makes a program that shows the page, if wanted with a lesson folder
 * of the test's own, and Tiles and NameOf read what is listed. Opening goes through
 * program.Reopen, after which mode, language and sprites tell what was opened. Files are made in a
 * temporary folder that goes with the test.
 */
using System.IO.Compression;
using Tessary.IDEGUI;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Tessary.Tests.Games;
using Tessary.Tests.Lessons;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.Tests.Ide;

[Collection(EditorCollection.Name)]
public sealed class StartPageTests : IDisposable
{
    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData("en", "First steps, Over the river, Three steps, Coins, Rivers, Slimes, The log, The apple")]
    [InlineData("zh", "第一课, 过小河, 走三步, 捡金币, 跳过小河, 捣蛋鬼, 会跑的木头, 去摘苹果")]
    public void Lessons_are_shown_in_the_pages_language_and_one_click_opens_one_in_it(string language, string names)
    {
        using var program = Start(language);
        Assert.Equal(names, string.Join(", ", Tiles(program).Select(NameOf)));
        Assert.All(Tiles(program), tile => Assert.NotNull(tile.Required("Scene").style.backgroundImage));
        // Index 4 is the fifth tile, "Rivers" or "跳过小河", and its sprite and scene below show that
        // the click opened this very lesson.
        program.Reopen(() => program.Click(Tiles(program)[4]));
        Assert.Equal("Pip", program.Targets.CurrentTarget!.GetName());
        Assert.Equal((language, "zedavuz/sky"), (program.Context.currentLanguage.ToString(), program.Scenes.ActiveScene));
    }

    /// <summary>In a challenge, a white list that leaves out the category of grid blocks would offer them all.</summary>
    [Theory]
    [InlineData("10 Mine", true, "motion", TessaryMode.Challenge)]
    [InlineData("10 Mine", false, "challenge", TessaryMode.Challenge)]
    [InlineData("我的 lesson", false, "motion", TessaryMode.Oversea)]
    [InlineData("王老师的闯关课 第一单元 第二节 过小河", false, null, TessaryMode.Oversea)]
    public void A_file_beside_the_lessons_is_another_one(string name, bool hasGrid, string? allowed, TessaryMode mode)
    {
        // Either a grid in the project or the challenge category in the white list makes the file
        // a challenge. With "motion" but no grid, or with no white list at all, it opens as
        // Oversea.
        string file = _folder.PathOf(name + ".sb3");
        foreach (string lesson in Directory.GetFiles(IDELauncher.SampleLessons))
            File.Copy(lesson, _folder.PathOf(Path.GetFileName(lesson)));
        if (hasGrid) File.Copy(SampleLesson.PathOf("2"), file);
        else File.WriteAllBytes(file, new GameFile("garden").Sprite("Dog", "dog").Build());
        // The archive is written when it is disposed, so this block must end before the program
        // starts and reads the file.
        using (ZipArchive project = ZipFile.Open(file, ZipArchiveMode.Update))
        {
            // A zip archive can hold two entries of one name, so the one copied along with the
            // sample has to go before a new one is created.
            project.GetEntry("project.xml")?.Delete();
            string whiteList = $$"""{ "{{allowed}}": "<category id='{{allowed}}'></category>" }""";
            if (allowed is not null) Write(project.CreateEntry("project.xml"), whiteList);
        }

        using var program = Start("zh", _folder.FullName);
        // The new file is expected behind all the lessons that were copied next to it.
        VisualElement tile = Tiles(program)[^1];
        Assert.Equal(name.Replace("10 ", ""), NameOf(tile));
        // The last tile may lie outside the visible part of the list, and its place is right only
        // after a step, so the pointer moves after that.
        program.Root.Required<ScrollView>("List").ScrollTo(tile);
        program.Step();
        program.Input.MoveTo(tile.worldBound.center.X, tile.worldBound.center.Y);
        program.Step(60);
        // "我的 lesson" has 9 characters and gets no hint; the longest name has 20 and is shown in
        // full.
        Assert.Equal(name.Length > 12 ? name : null, program.Root.Q<Label>("IconHint")?.text); // where the tile cuts it
        program.Reopen(() => program.Click(tile));
        Assert.Equal((mode, file), (IDEProxy.Mode, program.Context.uiManager.LocalFiles.OpenedFile));
        Assert.Equal(LocaleLanguage.zh, program.Context.currentLanguage);
    }

    [Fact]
    public void Open_takes_what_stands_in_the_box_and_else_asks_for_a_file()
    {
        string dog = _folder.PathOf("Dog.sb3"), cat = _folder.PathOf("Cat.sb3");
        File.WriteAllBytes(dog, new GameFile("garden").Sprite("Dog", "dog").Build());
        File.WriteAllBytes(cat, new GameFile("garden").Sprite("Cat", "dog").Build());
        using var program = Start();
        // No file has been chosen for the dialog yet, so it gives none and the start page has to
        // stay.
        program.Click("Open"); // and cancels
        Assert.NotNull(program.StartPage);
        program.Desktop.ChosenFile = cat;
        program.Reopen(() => program.Click("Open"));
        Assert.Equal("Stage Cat", program.Names);

        program.Launcher.ShowStartPage();
        program.Until(() => program.StartPage != null);
        // The dialog would still give the cat, so "Stage Dog" proves that the path in the box goes
        // first.
        program.StartPage!.Sb3PathInputBox.value = dog;
        program.Reopen(() => program.Click("Open"));
        Assert.Equal("Stage Dog", program.Names);
    }

    private static TestProgram Start(string language = "en", string? lessons = null) => new(language: language, enter: launcher =>
    {
        // The folder must be set before the page is shown, since the page lists its lessons; null
        // keeps the launcher's own folder.
        launcher.LessonFolder = lessons ?? launcher.LessonFolder;
        launcher.ShowStartPage();
    });

    private static List<VisualElement> Tiles(TestProgram program) => program.Root.QueryAll<VisualElement>("Lesson");

    private static string NameOf(VisualElement tile) => tile.Required<Label>("LessonName").text;

    private static void Write(ZipArchiveEntry entry, string text)
    {
        // Disposing the writer flushes the text and closes the entry, which has to happen before
        // the archive is closed.
        using var writer = new StreamWriter(entry.Open());
        writer.Write(text);
    }
}
