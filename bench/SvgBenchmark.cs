using System.Globalization;
using System.Text;
using BenchmarkDotNet.Attributes;
using SkiaSharp;
using Tessary.SvgEngine;

namespace Bench;

/// <summary>
/// A costume of 20 KB is to be read and drawn on the stage's size in under 5 ms, and eight threads on idle cores are to
/// draw at least five times as many as one.
/// </summary>
[MemoryDiagnoser]
public class SvgBenchmark
{
    private const int Drawings = 64;

    private string _costume = "";

    [GlobalSetup]
    public void Setup() => _costume = MakeCostume();

    [Benchmark]
    public void ReadAndDraw() => Draw();

    [Benchmark(OperationsPerInvoke = Drawings)]
    [Arguments(1)]
    [Arguments(8)]
    public void ManyAtOnce(int threads) =>
        Parallel.For(0, Drawings, new ParallelOptions { MaxDegreeOfParallelism = threads }, _ => Draw());

    private void Draw()
    {
        using SKPicture picture = SVGBase.getFromString(_costume)!.renderToPicture(out _, out _);
        using var bitmap = new SKBitmap(480, 360);
        using var canvas = new SKCanvas(bitmap);
        canvas.DrawPicture(picture);
    }

    // Groups of rounded shapes with flat colours, some gradients, outlines and half transparent shadows, and a word.
    private static string MakeCostume()
    {
        var random = new Random(1);
        double Next(double from, double to) => from + random.NextDouble() * (to - from);
        var svg = new StringBuilder("""
            <svg xmlns="http://www.w3.org/2000/svg" width="480" height="360" viewBox="0 0 480 360">
            <defs><linearGradient id="a" x2="0" y2="1">
            <stop stop-color="#ffd166"/><stop offset="1" stop-color="#ef476f"/></linearGradient></defs>
            <text x="20" y="40" font-size="24">Hello 你好</text>

            """);
        while (svg.Length < 20_000)
        {
            svg.Append(CultureInfo.InvariantCulture,
                $"<g transform=\"translate({Next(60, 420):0.##} {Next(60, 300):0.##}) scale({Next(.5, 2):0.##})\">");
            for (int shape = 0; shape < 5; shape++)
            {
                string fill = shape == 0 ? "url(#a)" : $"#{random.Next(0x1000000):x6}";
                string look = shape == 4 ? "opacity=\".4\"" : "stroke=\"#333\" stroke-width=\"2\"";
                svg.Append($"<path fill=\"{fill}\" {look} d=\"{Blob(Next)}\"/>\n");
            }
            svg.Append("</g>\n");
        }
        return svg.Append("</svg>").ToString();
    }

    private static string Blob(Func<double, double, double> next)
    {
        const int corners = 14; // costumes have few shapes with many curves
        double x = next(-20, 20), y = next(-20, 20), size = next(8, 30);
        var path = new StringBuilder(FormattableString.Invariant($"M{x + size:0.##} {y:0.##}"));
        for (int i = 1; i <= corners; i++)
        {
            (double sin, double cos) = Math.SinCos(i * 2 * Math.PI / corners);
            double radius = i == corners ? size : size * next(.8, 1.2), bend = radius * .15;
            double endX = x + cos * radius, endY = y + sin * radius;
            path.Append(CultureInfo.InvariantCulture, $"S{endX + sin * bend:0.##} {endY - cos * bend:0.##} {endX:0.##} {endY:0.##}");
        }
        return path.Append('z').ToString();
    }
}
