/*
 * Checks the geometry of SVG paths: comparing segments, folding thin outlines into lines, and
 * computing bounds. Path data is parsed by SkiaSharp and restored into an SvgPath, whose points
 * carry their incoming handle as handle1 and their outgoing one as handle2. The bounds test builds
 * its paths directly and takes SkiaSharp's tight bounds as the measure.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.Tests.Svg;

public class CurveTests
{
    /// <summary>
    /// An offset of .1 is within the tolerance, while a handle moved from 5 to 6 is not. A reversed
    /// curve has its handles swapped along with its ends.
    /// </summary>
    [Theory]
    [InlineData("M0 0L10 0", "M.1 0C3 0 7 0 10 .1", true, false)] // lines are equal whatever their handles
    [InlineData("M0 0L10 0", "M10 0L0 0", false, true)]
    [InlineData("M0 0C0 5 9 5 10 0", "M10 0C9 5 0 5 0 0", false, true)]
    [InlineData("M0 0C0 5 9 5 10 0", "M0 0C0 5 9 6 10 0", false, false)]
    public void Segments_are_compared_within_a_fifth(string first, string second, bool isEqual, bool isReverseEqual)
    {
        static SvgBezierCurve Curve(string data)
        {
            List<SvgBezierPoint> ends = Read(data).paths![0].points!;
            return new(ends[0].point, ends[0].handle2, ends[1].handle1, ends[1].point);
        }

        Assert.Equal((isEqual, isReverseEqual), (Curve(first).IsEqual(Curve(second)), Curve(first).IsReverseEqual(Curve(second))));
    }

    /// <summary>
    /// The band runs along the line and returns .1 beside it, so half of its points remain and the
    /// path is open. The triangle has no such way back and stays closed.
    /// </summary>
    [Theory]
    [InlineData("M0 0L10 0L10 10L10.1 10.1L10.1 .1L.1 .1Z", "0,0 10,0 10,10", false)]
    [InlineData("M10 0L10 10L10.1 10.1L10.1 .1L.1 .1L0 0Z", "10,10 10,0 0,0", false)] // begun in the middle
    [InlineData("M0 0L10 0L10 10Z", "0,0 10,0 10,10", true)] // no band
    public void A_thin_band_is_folded_into_its_line(string band, string expected, bool isClosed)
    {
        SvgBezierPath line = Read(band, isStroke: true).paths!.Single();
        // Cutting to whole numbers hides the .1 between the two sides, so either side may supply
        // the points.
        Assert.Equal((expected, isClosed), (string.Join(' ', line.points!.Select(p => $"{(int)p.point.X},{(int)p.point.Y}")), line.closed));
    }

    [Fact]
    public void Bounds_are_those_that_the_graphics_library_finds()
    {
        // The fixed seed gives the same 500 curves in each run, so a failure can be repeated.
        var random = new Random(1);
        // Coordinates are multiples of 20 from -100 to 80; with so few values, points and handles
        // often coincide and give degenerate curves.
        Vector2 Next() => new(random.Next(-5, 5) * 20, random.Next(-5, 5) * 20);
        for (int i = 0; i < 500; i++)
        {
            List<SvgBezierPoint> ends = [new(Next(), Next(), Next()), new(Next(), Next(), Next())];
            var path = new SvgPath { paths = [new() { points = ends, closed = i % 2 == 0 }] };
            using SKPath outline = path.GetGraphicsPath()!;
            SKRect expected = outline.ComputeTightBounds(), found = path.CalcBoundingRect();
            // Each rectangle, widened by 0.01, must contain the other, so bounds that are too
            // large fail as well as those that are too small.
            Assert.True(SKRect.Inflate(expected, 0.01f, 0.01f).Contains(found) && SKRect.Inflate(found, 0.01f, 0.01f).Contains(expected));
        }
    }

    private static SvgPath Read(string data, bool isStroke = false)
    {
        var path = new SvgPath();
        using SKPath outline = SKPath.ParseSvgPathData(data);
        path.RestoreFromGraphicsPath(outline, isStroke);
        return path;
    }
}
