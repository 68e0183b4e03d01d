/*
 * Checks that text finds glyphs in the shipped fonts and falls back sensibly when a font is
 * missing or broken. One test shapes text with the shipped folder alone; the other builds its own
 * folders of good and unreadable files.
 */
using SkiaSharp;

namespace Toolkit.Tests;

public sealed class FontLibraryTests : IDisposable
{
    private static readonly string Shipped = Path.Combine(AssetFolder.Path, "fonts");

    /// <summary>
    /// xUnit creates an instance per test case, so no two cases share this folder.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("fonts").FullName;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_shipped_fonts_have_the_letters_of_many_languages(bool bold)
    {
        var text = new ShapedText("Chodźmy Поїхали Πάμε Tiếng 我們 게임", new TextFont(10) { Bold = bold }, new FontLibrary(Shipped, []));
        // Glyph 0 means that a font lacks the letter.
        Assert.DoesNotContain((ushort)0, text.Glyphs);
    }

    [Fact]
    public void Letters_without_a_readable_font_come_from_the_system_or_show_as_a_box()
    {
        string own = Directory.CreateDirectory(Path.Combine(_folder, "own")).FullName;
        // Parent leads back to "system", so the font in "deep" is found just if subfolders are
        // searched.
        string system = Directory.CreateDirectory(Path.Combine(_folder, "system", "deep")).Parent!.FullName;
        File.Copy(Path.Combine(Shipped, "NotoSansSC-Regular.otf"), Path.Combine(own, "NotoSansSC-Regular.otf"));
        File.Copy(Path.Combine(Shipped, "NotoSans-Regular.ttf"), Path.Combine(system, "deep", "Any.ttf"));
        File.WriteAllText(Path.Combine(system, "A.ttf"), "no font");
        File.WriteAllText(Path.Combine(own, "NotoColorEmoji.ttf"), "no font");
        var fonts = new FontLibrary(own, [system]);

        var text = new ShapedText("źก", new TextFont(10), fonts);
        Assert.NotEqual(0, text.Glyphs[0]);
        using var font = new SKFont(text.Runs[1].Face.Typeface, 10);
        // Neither real font is expected to have the second letter, yet something visible must be
        // drawn.
        Assert.False(font.GetGlyphPath(text.Glyphs[1]).IsEmpty);
    }

    public void Dispose()
    {
        if (!OperatingSystem.IsWindows()) Directory.Delete(_folder, recursive: true); // which keeps open fonts locked
    }
}
