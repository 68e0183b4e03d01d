/*
 * Draws the SVG files of the drawing folder and compares the pictures with the PNG files of the
 * same names beside them. A second test draws one file sixty times on up to eight threads and
 * expects the pixels of a drawing made alone, so state shared between drawings would show.
 */
using Engine;

namespace Tessary.Tests.Svg;

public class DrawingTests
{
    /// <summary>
    /// Sorted, because the order in which a file system lists files is not fixed.
    /// </summary>
    public static TheoryData<string> Drawings =>
        [.. Directory.GetFiles(TestDrawing.Folder, "*.svg").Order().Select(file => Path.GetFileNameWithoutExtension(file))];

    [Theory]
    [MemberData(nameof(Drawings))]
    public void Looks_as_its_author_meant(string name)
    {
        using Texture picture = TestDrawing.Draw(File.ReadAllText(Path.Combine(TestDrawing.Folder, name + ".svg")));
        PictureAssert.Equal(Path.Combine(TestDrawing.Folder, name + ".png"), picture, tolerance: 24, mostOthers: 40);
    }

    [Fact]
    public void Many_threads_draw_at_once()
    {
        string svg = File.ReadAllText(Path.Combine(TestDrawing.Folder, "texts.svg"));
        using Texture alone = TestDrawing.Draw(svg);
        Parallel.For(0, 60, new ParallelOptions { MaxDegreeOfParallelism = 8 }, _ =>
        {
            using Texture together = TestDrawing.Draw(svg);
            Assert.True(alone.Pixels.SequenceEqual(together.Pixels));
        });
    }
}
