/*
 * Draws each SVG file of the folder and compares it with the PNG of the same name beside it, so a
 * new pair of files is a new test.
 */
using Engine;

namespace Tessary.Tests.Svg;

public class DrawingTests
{
    public static TheoryData<string> Drawings => [.. Directory.GetFiles(TestDrawing.Folder, "*.svg").Order().Select(file => Path.GetFileNameWithoutExtension(file))];

    [Theory]
    [MemberData(nameof(Drawings))]
    public void Looks_as_its_author_meant(string name)
    {
        using Texture picture = TestDrawing.Draw(File.ReadAllText(Path.Combine(TestDrawing.Folder, name + ".svg")));
        PictureAssert.Equal(Path.Combine(TestDrawing.Folder, name + ".png"), picture, tolerance: 24, mostOthers: 40);
    }
}
