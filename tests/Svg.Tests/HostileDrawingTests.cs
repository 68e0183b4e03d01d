/*
 * Feeds the reader, the renderer and the editable model with the drawings of HostileDrawings and
 * with randomly damaged copies of good ones. Both tests end in Use, which reads, draws, converts,
 * saves and reads again. The named drawings go there through RunOnSmallStack, which adds a small
 * stack and a time limit. A drawing may be refused, but no step may throw.
 */
using System.Text;
using SkiaSharp;
using Tessary.SvgEngine;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.Tests.Svg;

public class HostileDrawingTests
{
    // Most take under a second. The many stops take several, and three times as long on a busy machine.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    public static TheoryData<string> Names => [.. HostileDrawings.All.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void Ends_soon_and_harms_nothing(string name) => RunOnSmallStack(HostileDrawings.All[name]());

    /// <summary>Set SVG_FUZZ_SECONDS to look for longer, at other places each time.</summary>
    [Fact]
    public void Broken_drawings_never_crash()
    {
        // Sorted because a seed picks its drawing by index: in another order the same seed would
        // break another file and a reported failure could not be repeated.
        string[] drawings = [.. Directory.GetFiles(TestDrawing.Folder, "*.svg").Order().Select(File.ReadAllText)];
        bool isLong = int.TryParse(Environment.GetEnvironmentVariable("SVG_FUZZ_SECONDS"), out int seconds);
        DateTime end = DateTime.UtcNow.AddSeconds(seconds);
        // Without the variable the seeds are 0 to 399, the same in each run.
        int first = isLong ? Environment.TickCount : 0;
        for (int seed = first; isLong ? DateTime.UtcNow < end : seed < 400; seed++)
        {
            string broken = Break(drawings, new Random(seed));
            try
            {
                Use(broken);
            }
            catch (Exception e)
            {
                Assert.Fail($"Seed {seed}: {e}\n{broken}");
            }
        }
    }

    private static void RunOnSmallStack(string svg)
    {
        // An exception that leaves a thread ends the whole process, so it is carried over to the
        // test here.
        Exception? problem = null;
        // The stack is 1 MiB, so recursion that follows the depth of a drawing soon overflows it,
        // which no catch can stop. As a background thread it does not keep the process alive if
        // the drawing never ends.
        var thread = new Thread(() =>
        {
            try
            {
                Use(svg);
            }
            catch (Exception e)
            {
                problem = e;
            }
        }, maxStackSize: 1 << 20)
        { IsBackground = true };
        thread.Start();
        Assert.True(thread.Join(Patience), "It does not end.");
        Assert.Null(problem);
    }

    private static void Use(string svg)
    {
        if (SVGBase.getFromString(svg) is not { } document) return; // a clear answer too
        using SKPicture picture = document.renderToPicture(out _, out _);
        using var bitmap = new SKBitmap(480, 360);
        using var canvas = new SKCanvas(bitmap);
        canvas.DrawPicture(picture);
        SvgNode model = document.ToSvgNode();
        model.InitRectBoundPath();
        var saved = new StringBuilder();
        model.ExportSvg(saved, true);
        Assert.NotNull(SVGBase.getFromString(TestDrawing.Svg(saved.ToString()))); // a drawing that was saved can be opened again
        // ShowWhole may answer null, but a text it returns has to be readable.
        if (SVGBase.ShowWhole(svg, SKRect.Empty, null, null) is { } whole) Assert.NotNull(SVGBase.getFromString(whole));
    }

    private static string Break(string[] drawings, Random random)
    {
        var text = new StringBuilder(drawings[random.Next(drawings.Length)]);
        for (int i = random.Next(1, 8); i > 0; i--)
        {
            // The length is cut to what is left of the text, so that removing and copying stay
            // within it.
            int at = random.Next(text.Length), length = Math.Min(random.Next(1, 12), text.Length - at);
            string other = drawings[random.Next(drawings.Length)];
            // Leaves room for the up to 39 characters taken below, so the drawings in the folder
            // need at least 40 characters.
            int from = random.Next(other.Length - 40);
            // Sixteen of the twenty values change a number.
            switch (random.Next(20))
            {
                case 0: text.Remove(at, length); break;
                case 1: text.Insert(at, text.ToString(at, length)); break;
                case 2: text.Insert(at, other.Substring(from, random.Next(1, 40))); break;
                case 3: text[at] = "0123456789.-e%#\"'<>&;:() \n"[random.Next(26)]; break;
                default: ChangeNumber(text, at, random); break;
            }
        }
        return text.ToString();
    }

    // Most other changes only make the file unreadable; these reach the renderer.
    private static void ChangeNumber(StringBuilder text, int at, Random random)
    {
        while (at < text.Length && !char.IsAsciiDigit(text[at])) at++;
        if (at == text.Length) return;
        string[] odd = ["0", "-1", "1e30", "-1e-30", "3.4e38", "NaN", "1000000", ".0001", "%", "1e"];
        // One digit is replaced and its neighbours stay, so 480 can become 41e300 when 1e30 takes
        // the place of the 8.
        text.Remove(at, 1).Insert(at, odd[random.Next(odd.Length)]);
    }
}
