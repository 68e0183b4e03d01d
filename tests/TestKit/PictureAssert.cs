using Engine;
using Xunit.Sdk;

namespace TestKit;

/// <summary>Compares pictures. Where they differ, the files that show how are named in the message.</summary>
public static class PictureAssert
{
    /// <param name="expectedFile">A PNG file. When it is missing, the test fails and leaves the picture to look at and keep.</param>
    /// <param name="tolerance">How far each of a pixel's four values may be off.</param>
    /// <param name="mostOthers">How many pixels may be further off: edges differ a little between machines.</param>
    public static void Equal(string expectedFile, Texture actual, int tolerance = 8, int mostOthers = 0)
    {
        var name = Path.GetFileNameWithoutExtension(expectedFile);
        if (!File.Exists(expectedFile))
            throw new XunitException($"There is no {expectedFile} yet. Drawn was {Keep(name, "actual", actual)}");
        if (!ImageCodec.TryDecode(File.ReadAllBytes(expectedFile), out var expected, out var problem)) throw new XunitException(problem);
        Equal(expected, actual, tolerance, mostOthers, name);
    }

    public static void Equal(Texture expected, Texture actual, int tolerance = 8, int mostOthers = 0, string name = "picture")
    {
        if (expected.Width != actual.Width || expected.Height != actual.Height)
        {
            throw new XunitException($"Expected {expected.Width} x {expected.Height} pixels, not {actual.Width} x {actual.Height}. "
                + $"{Keep(name, "expected", expected)}, {Keep(name, "actual", actual)}");
        }

        var difference = new Texture(expected.Width, expected.Height);
        var others = MarkDifferences(expected.Pixels, actual.Pixels, tolerance, difference);
        if (others <= mostOthers) return;
        throw new XunitException($"{others} pixels differ by more than {tolerance}. "
            + $"{Keep(name, "expected", expected)}, {Keep(name, "actual", actual)}, {Keep(name, "difference", difference)}");
    }

    private static int MarkDifferences(ReadOnlySpan<Rgba> expected, ReadOnlySpan<Rgba> actual, int tolerance, Texture difference)
    {
        var marks = new Rgba[expected.Length];
        var count = 0;
        for (var i = 0; i < marks.Length; i++)
        {
            var isOff = Distance(expected[i], actual[i]) > tolerance;
            if (isOff) count++;
            marks[i] = isOff ? new Rgba(255, 0, 0) : new Rgba(255, 255, 255);
        }

        difference.WritePixels(marks);
        return count;
    }

    private static int Distance(Rgba a, Rgba b)
    {
        // The colour of a fully transparent pixel can't be seen.
        if (a.A == 0 && b.A == 0) return 0;
        return Math.Max(Math.Max(Math.Abs(a.R - b.R), Math.Abs(a.G - b.G)), Math.Max(Math.Abs(a.B - b.B), Math.Abs(a.A - b.A)));
    }

    private static string Keep(string name, string kind, Texture picture)
    {
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "TestResults"));
        var file = Path.Combine(folder.FullName, $"{name}.{kind}.png");
        File.WriteAllBytes(file, ImageCodec.EncodePng(picture));
        return file;
    }
}
