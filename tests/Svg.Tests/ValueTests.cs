/*
 * Feeds short texts to the SVG parsers and compares the results, mostly as strings so that a table
 * row can hold them. Failure takes several forms: a length throws, a number becomes NaN, a colour
 * falls back to black, and a path keeps what came before the mistake. The last tests read whole
 * documents and look at the logged problems, the size and the view. CommandList records path calls
 * as text, and ResultOrProblem turns a parse exception into its message.
 */
using Tessary.SvgEngine;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.Tests.Svg;

public class ValueTests
{
    /// <summary>
    /// Commands come out absolute, with h and v as lines. S and T mirror the last control point:
    /// after a curve with control (10, 10) that ends at (10, 0), S starts with (10, -10). Without a
    /// matching curve before it, the current point takes that place. Arc flags are single digits,
    /// so "1010 0" reads as 1, 0 and the point 10, 0.
    /// </summary>
    [Theory]
    [InlineData("M 10 20 L 30 40", "M10,20 L30,40")]
    [InlineData("m 10 10 20 20", "M10,10 L30,30")]
    [InlineData("M0,0 h 10 v 10 h -10 z l5 5", "M0,0 L10,0 L10,10 L0,10 Z L5,5")]
    [InlineData("M1-2l.5.5", "M1,-2 L1.5,-1.5")]
    [InlineData("M0 0C0 10 10 10 10 0S20-10 20 0", "M0,0 C0,10,10,10,10,0 C10,-10,20,-10,20,0")]
    [InlineData("M0 0Q5 10 10 0T20 0", "M0,0 Q5,10,10,0 Q15,-10,20,0")]
    [InlineData("M0 0C0 9 9 9 9 0V5S3 4 5 6", "M0,0 C0,9,9,9,9,0 L9,5 C9,5,3,4,5,6")] // nothing to continue
    [InlineData("M0 0Q4 9 9 0S3 4 5 6T8 9", "M0,0 Q4,9,9,0 C9,0,3,4,5,6 Q5,6,8,9")]
    [InlineData("M0 0a5 5 0 1010 0", "M0,0 A5,5,0,True,False,10,0")]
    [InlineData("M0 0a-5 5 0 1010 0", "M0,0")]             // a bad segment ends the path
    [InlineData("M0 0L10 10 20", "M0,0 L10,10")]
    [InlineData("M0 0L10 10X5 5", "M0,0 L10,10")]
    [InlineData("M0 0L10 10Z5 5", "M0,0 L10,10 Z")]
    [InlineData("L10 10", "")]
    [InlineData("M1e1 2e-1", "M10,0.2")]
    public void Path_data_reads_as(string text, string expected)
    {
        var commands = new CommandList();
        // Replays the parsed path into the recorder. Text without a leading move yields no calls
        // and so an empty string.
        SVGParser.parsePath(text).EnumeratePath(commands);
        Assert.Equal(expected, string.Join(' ', commands));
    }

    /// <summary>
    /// Values beyond the range of float give NaN and not infinity, while too many digits only lose
    /// precision. An e followed by a letter belongs to a unit, so "1em" reads as 1, but "1e" lacks
    /// its exponent. Assert.Equal takes NaN as equal to NaN, unlike the == operator.
    /// </summary>
    [Theory]
    [InlineData("00012", 12f)]
    [InlineData(".5", .5f)]
    [InlineData("-.5e1", -5f)]
    [InlineData("1e+3", 1000f)]
    [InlineData("1em", 1f)]
    [InlineData("10000000000000000000", 1e19f)]
    [InlineData("1e38", 1e38f)]
    [InlineData("1e39", float.NaN)]
    [InlineData("1e", float.NaN)]
    [InlineData("1.", 1f)]
    [InlineData("12345678901234567891", 1.23456789e19f)]
    [InlineData("1e99999999999", float.NaN)]
    [InlineData("-", float.NaN)]
    public void Number_reads_as(string text, float expected) => Assert.Equal(expected, new TextScanner(text).nextFloat());

    /// <summary>
    /// Units are case-sensitive, so "12PX" is refused. Results show the unit by its name in code,
    /// problems by their message.
    /// </summary>
    [Theory]
    [InlineData("12", "12px")]
    [InlineData("1.5em", "1.5em")]
    [InlineData("50%", "50percent")]
    [InlineData("2in", "2In")]
    [InlineData("12PX", "Invalid length unit specifier: 12PX")]
    [InlineData("em", "Invalid length value: em")]
    [InlineData("", "Invalid length value (empty string)")]
    public void Length_reads_as(string text, string expected) => Assert.Equal(expected, ResultOrProblem(() => SVGParser.parseLength(text)));

    /// <summary>
    /// Alpha comes last in the input but first in the output: #f808 becomes #88FF8800. Hues wrap
    /// around, so -120 degrees is 240, blue. Unreadable colours become opaque black, among them
    /// five hex digits, a missing bracket and an hsl saturation without a percent sign.
    /// </summary>
    [Theory]
    [InlineData("#f80", "#FFFF8800")]
    [InlineData("#f808", "#88FF8800")]
    [InlineData("#ff880080", "#80FF8800")]
    [InlineData("#12345", "#FF000000")]
    [InlineData("RGB(100%, 50%, 0%)", "#FFFF8000")]
    [InlineData("rgb(255 0 0 / 0.5)", "#80FF0000")]
    [InlineData("rgba(0,0,0,0)", "#00000000")]
    [InlineData("rgb(255,0,0", "#FF000000")]
    [InlineData("hsl(120, 100%, 50%)", "#FF00FF00")]
    [InlineData("hsl(-120deg 100% 50%)", "#FF0000FF")]
    [InlineData("hsl(120, 100, 50%)", "#FF000000")]
    [InlineData("Transparent", "#00000000")]
    [InlineData("chartreuse", "#FF7FFF00")]
    [InlineData("notacolour", "#FF000000")]
    public void Colour_reads_as(string text, string expected) => Assert.Equal(expected, SVGParser.parseColour(text).ToString());

    /// <summary>
    /// The matrix lists its columns: for (1, 1), x is 1 + 3 + 5 = 9 and y is 2 + 4 + 6 = 12. A
    /// rotation with a centre turns (5, 0) around (5, 5) to (10, 5). Blank text leaves the point
    /// alone.
    /// </summary>
    [Theory]
    [InlineData("rotate(90) translate(10)", 0, 0, 0, 10)] // the last function is applied first
    [InlineData("translate(10),scale(2)", 1, 1, 12, 2)]
    [InlineData("rotate(90, 5 5)", 5, 0, 10, 5)]
    [InlineData("matrix(1 2,3 4 5 6)", 1, 1, 9, 12)]
    [InlineData("skewX(45)", 0, 7, 7, 7)]
    [InlineData("  ", 3, 4, 3, 4)]
    public void Transform_moves_a_point(string text, float x, float y, float expectedX, float expectedY)
    {
        SkiaSharp.SKPoint moved = SVGParser.parseTransformList(text).MapPoint(x, y);
        // The tolerance absorbs the rounding of sines and cosines in float.
        Assert.Equal(expectedX, moved.X, 1e-4f);
        Assert.Equal(expectedY, moved.Y, 1e-4f);
    }

    /// <summary>
    /// With isDrawn true the document must still load despite the problem. It is false where the
    /// XML itself is malformed, which leaves nothing to load.
    /// </summary>
    [Theory]
    [InlineData("<rect width=\"-1\"/>", "Invalid <rect> element. width cannot be negative")]
    [InlineData("<g transform=\"rotate(5 5)\"/>", "Invalid transform list: rotate(5 5)")]
    [InlineData("<g transform=\"Rotate(5)\"/>", "Invalid transform list fn: Rotate)")]
    [InlineData("<text><rect/></text>", "<rect> is skipped")]
    [InlineData("<tspan/>", "<tspan> is skipped")]
    [InlineData("<g xml:space=\"keep\"/>", "xml:space", false)] // XML itself forbids it
    [InlineData("<linearGradient><stop offset=\"x\"/></linearGradient>", "Invalid offset value in <stop>: x")]
    [InlineData("<g>", "does not match", false)]
    public void What_cannot_be_read_says_why_and_costs_only_itself(string content, string reason, bool isDrawn = true)
    {
        // Has to exist before the parser runs, or the messages would be missed.
        using var log = new LogRecorder();
        // Calls the parser directly, because TestDrawing.Parse throws on the null that some cases
        // expect.
        Assert.Equal(isDrawn, SVGBase.getFromString(TestDrawing.Svg(content)) != null);
        Assert.Contains(log.Messages, message => message.Contains(reason));
    }

    /// <summary>
    /// An inch is 96 units, so 2in gives 192. Without a viewBox the view is the content with its
    /// stroke: the rectangle at 10,20 of 100 x 50 grows by half the stroke width, 2, on each side
    /// to 8,18 and 104 x 54. A viewBox replaces that view and also supplies the size where none or
    /// only a percentage is given.
    /// </summary>
    [Theory]
    [InlineData("width=\"2in\" height=\"1in\"", "192x96 at 8,18 104x54")]
    [InlineData("viewBox=\"0 0 480 360\"", "480x360 at 0,0 480x360")]
    [InlineData("viewBox=\"0 0 40 30\" width=\"100%\" height=\"100%\"", "40x30 at 0,0 40x30")]
    [InlineData("", "0x0 at 8,18 104x54")]
    [InlineData("width=\"200\" height=\"100\"", "200x100 at 8,18 104x54")]
    public void Size_and_view_are_those_of_the_document_or_its_content(string attributes, string expected)
    {
        using SkiaSharp.SKPicture picture = TestDrawing
            .Parse(TestDrawing.Svg("<rect x=\"10\" y=\"20\" width=\"100\" height=\"50\" stroke=\"red\" stroke-width=\"4\"/>", attributes))
            .renderToPicture(out SkiaSharp.SKSize size, out SkiaSharp.SKRect view);
        Assert.Equal(expected,
            FormattableString.Invariant($"{size.Width}x{size.Height} at {view.Left},{view.Top} {view.Width}x{view.Height}"));
    }

    /// <summary>
    /// Only parse exceptions become text; any other exception still fails the test.
    /// </summary>
    private static string? ResultOrProblem(Func<object> read)
    {
        try
        {
            return read().ToString();
        }
        catch (SVGParseException e)
        {
            return e.Message;
        }
    }

    /// <summary>
    /// Being a list of strings, it can be joined directly into the expected text.
    /// </summary>
    private sealed class CommandList : List<string>, IPathInterface
    {
        public void MoveTo(float x, float y) => Add("M", x, y);
        public void LineTo(float x, float y) => Add("L", x, y);
        public void CubicTo(float x1, float y1, float x2, float y2, float x3, float y3) => Add("C", x1, y1, x2, y2, x3, y3);
        public void QuadTo(float x1, float y1, float x2, float y2) => Add("Q", x1, y1, x2, y2);
        public void ArcTo(float rx, float ry, float angle, bool large, bool sweep, float x, float y) =>
            Add("A", rx, ry, angle, large, sweep, x, y);
        public void Close() => Add("Z");

        /// <summary>
        /// Close also lands here with no values and so adds a bare "Z". The call must go to
        /// base.Add, since a plain Add would pick this method again and never end. Flags are
        /// written as True and False.
        /// </summary>
        private void Add(string command, params object[] values) =>
            base.Add(command + string.Join(',', values.Select(value => FormattableString.Invariant($"{value}"))));
    }
}
