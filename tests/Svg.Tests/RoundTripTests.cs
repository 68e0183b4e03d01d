/*
 * Compares pictures of SVG text drawn directly with pictures of the same text after it went
 * through the editable node model, which is either drawn itself or exported to SVG and parsed
 * again. Some tests sweep seeded random drawings from the nested generator; others use small
 * snippets where one pixel or one rectangle decides. The pixel checks rely on the white page that
 * TestDrawing clears to. The generator collects gradients as a side effect of building shapes, so
 * the order of its random calls decides which drawing a seed stands for.
 */
using System.Globalization;
using System.Text;
using Engine;
using SkiaSharp;
using Tessary.SvgEngine;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.Tests.Svg;

public class RoundTripTests
{
    /// <summary>
    /// Left unclosed so that a case can add its own stroke and opacity. The stroke is centred on
    /// the edge at 10 and so covers -5 to 25, while the fill begins at 10: pixel (20, 20) lies
    /// where both overlap.
    /// </summary>
    private const string Outlined = "<rect x='10' y='10' width='99' height='99' stroke-width='30'";
    /// <summary>
    /// Both squares cover pixel (20, 20), red above the default black, so black showing through the
    /// red is measurable there.
    /// </summary>
    private const string Two = "<rect width='99' height='99'/><rect width='50' height='50' fill='red'/>";

    /// <summary>What the editor has no means for, such as masks and patterns, is still there afterwards.</summary>
    [Theory]
    [MemberData(nameof(DrawingTests.Drawings), MemberType = typeof(DrawingTests))]
    public void Opening_and_saving_keeps_the_look_of(string name)
    {
        string svg = File.ReadAllText(Path.Combine(TestDrawing.Folder, name + ".svg"));
        using Texture before = TestDrawing.Draw(svg), opened = TestDrawing.DrawModel(svg),
            after = TestDrawing.Draw(TestDrawing.SavedAgain(svg));
        // The model's own drawing and the exported text are compared separately, so the label of a
        // failure tells whether opening or saving lost something.
        PictureAssert.Equal(before, opened, tolerance: 64, mostOthers: 60, $"opened-{name}");
        PictureAssert.Equal(before, after, tolerance: 64, mostOthers: 60, $"saved-{name}");
    }

    [Fact]
    public void Opening_and_saving_changes_no_picture()
    {
        // Seeds are fixed, so the number in a failure's label is enough to make the same drawing
        // again.
        for (int seed = 0; seed < 150; seed++)
        {
            string svg = new DrawingGenerator(seed).Make();
            string saved = TestDrawing.SavedAgain(svg);
            using Texture before = TestDrawing.Draw(svg), after = TestDrawing.Draw(saved),
                later = TestDrawing.Draw(TestDrawing.SavedAgain(saved));
            PictureAssert.Equal(before, after, tolerance: 64, mostOthers: 30, $"saved-{seed}");
            // The second trip starts from text the exporter wrote, so it is held to tighter limits
            // than the first: a drawing must settle after one save and not drift with each further
            // one.
            PictureAssert.Equal(after, later, tolerance: 8, mostOthers: 10, $"saved-twice-{seed}");
        }
    }

    [Theory]
    [InlineData("width=\"240\" height=\"180\"", 2000)]
    [InlineData("width=\".01\" height=\".01\"", 0)]
    public void Pictures_beside_the_canvas_keep_their_place(string size, float x)
    {
        // In both cases the rectangle lies wholly outside the canvas: at 2000 beside a width of
        // 240, or from y 20 below a height of .01. The cast in the next step expects the
        // pattern-filled shape to arrive in the model as an image.
        string svg = TestDrawing.Svg($"""
            <pattern id="p" width="9" height="9" patternUnits="userSpaceOnUse"><circle r="9"/></pattern>
            <rect x="{x}" y="20" width="90" height="60" fill="url(#p)"/>
            """, size);
        SKRect place = Assert.IsType<SvgImage>(TestDrawing.Parse(svg).ToSvgNode().children![^1].graph).rect;
        // The image may reach up to 3 units beyond the shape on each side but may not cut into it.
        // For x = 2000 the left edge must lie in 1997 to 2000 and the right edge in 2090 to 2093.
        Assert.InRange(place.Left, x - 3, x);
        Assert.InRange(place.Right, x + 90, x + 93);
        Assert.InRange(place.Height, 60, 66);
    }

    [Fact]
    public void Shapes_of_a_faded_group_do_not_show_through_each_other()
    {
        string svg =
            TestDrawing.Svg("<g opacity=\".5\"><rect width=\"99\" height=\"99\"/><rect width=\"50\" height=\"50\" fill=\"red\"/></g>");
        // Red has no green and white has 255, so red at .5 over the page gives about 127. Faded
        // one by one, the black square would first take the page to 127 and the red one would
        // halve that to about 64.
        Assert.InRange(TestDrawing.At(TestDrawing.Draw(TestDrawing.SavedAgain(svg)), 20, 20).G, 125, 129); // half red, no black

        SvgNode group = TestDrawing.Parse(svg).ToSvgNode().children!.Single();
        // Changes the group in place: its .5 moves down to the two children and the group itself
        // ends at 1.
        group.ShareOpacity();
        Assert.Equal([1, .5f, .5f], [group.opacity, .. group.children!.Select(child => child.graph!.opacity)]);

        // With a single child the conversion already hands the opacity down, without a call to
        // ShareOpacity.
        SvgNode single = TestDrawing.Model("<g opacity='.5'><rect width='99' height='99'/></g>").children!.Single();
        Assert.Equal((1, .5f), (single.opacity, single.children!.Single().graph!.opacity)); // nothing to show through
    }

    [Theory]
    [InlineData("")]
    [InlineData("width='100%' height='100%'")]
    public void Percentages_of_no_size_mean_the_same_in_the_editor(string size)
    {
        SVGBase document = TestDrawing.Parse(TestDrawing.Svg("<rect width='50%' height='50%'/>", size));
        // Only the rectangle is wanted, so the picture is disposed at once. Rendering comes before
        // the conversion to nodes, the order SavedAgain and DrawModel follow too.
        document.renderToPicture(out _, out SKRect drawn).Dispose();
        // Inflate moves each side out by .5, so the drawn area has to be exactly 1 wider and 1
        // higher than the model's bounds.
        Assert.Equal(drawn, SKRect.Inflate(document.ToSvgNode().CalcBoundingRect(false), .5f, .5f));
    }

    /// <summary>
    /// Each case reaches a total opacity of .5 by another route; for the reused group it is .8 *
    /// .625. In the marker case the default marker units scale the 9 x 9 square by the stroke width
    /// of 20, so it spans 180 x 180 from (0, 20) and covers the black line at the tested pixel.
    /// </summary>
    [Theory]
    [InlineData($"{Outlined} stroke='red' opacity='.5'/>")]
    [InlineData($"{Outlined} stroke='url(#r)' opacity='.5'/>")] // two areas in the model
    [InlineData($"<g opacity='.5'>{Outlined} stroke='url(#r)'/></g>")]
    [InlineData($"<g opacity='.5'><g>{Two}</g></g>")]
    [InlineData($"<svg opacity='.5'>{Two}</svg>")]
    [InlineData($"<style>svg {{ opacity: .5 }}</style>{Two}")]
    [InlineData($"<symbol id='s'>{Two}</symbol><use href='#s' opacity='.5'/>")]
    [InlineData($"<defs><g id='g' opacity='.8'>{Two}</g></defs><use href='#g' opacity='.625'/>")]
    [InlineData("<marker id='m' markerWidth='9' markerHeight='9'><rect width='9' height='9' fill='red'/></marker>"
        + "<path d='M0 20h99' stroke='black' stroke-width='20' opacity='.5' marker-start='url(#m)'/>")]
    public void What_fades_together_does_not_show_through(string content)
    {
        // A gradient with a single stop paints one plain colour, so url(#r) looks like red while
        // still taking the path for gradients.
        string svg = TestDrawing.Svg($"<linearGradient id='r'><stop stop-color='red'/></linearGradient>{content}");
        Assert.InRange(TestDrawing.At(TestDrawing.DrawModel(svg), 20, 20).G, 125, 129);
        Assert.InRange(TestDrawing.At(TestDrawing.Draw(TestDrawing.SavedAgain(svg)), 20, 20).G, 125, 129);
    }

    /// <summary>
    /// Pixel (45, 45) lies in the marker, which spans 40 to 60 both ways, and outside the path's
    /// fill. Pixel (100, 70) lies in the black triangle that filling the open path makes. Either
    /// must be faded exactly once: fading twice would give a green of about 191, no fading 0.
    /// </summary>
    [Theory]
    [InlineData("<g opacity='.5'><path d='M50 50h60' marker-start='url(#m)'/></g>", 45, 45)]
    [InlineData("<path d='M50 50h60v60' opacity='.5' stroke='url(#r)' marker-start='url(#m)'/>", 45, 45)]
    [InlineData("<path d='M50 50h60v60' opacity='.5' stroke='url(#r)' marker-start='url(#m)'/>", 100, 70)]
    public void Markers_stay_as_faded_as_their_line(string line, int x, int y)
    {
        string svg = TestDrawing.Svg($"""
            <linearGradient id="r"><stop stop-color="red"/></linearGradient>
            <marker id="m" markerWidth="20" markerHeight="20" refX="10" refY="10" markerUnits="userSpaceOnUse">
              <rect width="20" height="20" fill="red"/>
            </marker>
            {line}
            """);
        Assert.InRange(TestDrawing.At(TestDrawing.Draw(TestDrawing.SavedAgain(svg)), x, y).G, 125, 129);
    }

    [Fact]
    public void The_editor_shows_what_the_stage_will_show()
    {
        for (int seed = 0; seed < 40; seed++)
        {
            // Draw reaches the double size by scaling the canvas, DrawModel by passing a view
            // rectangle of the target size divided by the scale, so the two ways have to agree.
            string svg = new DrawingGenerator(seed).Make();
            using Texture later = TestDrawing.Draw(TestDrawing.SavedAgain(svg), scale: 2), shown = TestDrawing.DrawModel(svg, scale: 2);
            PictureAssert.Equal(later, shown, tolerance: 64, mostOthers: 60, $"editor-{seed}");
        }
    }

    [Fact]
    public void Files_are_the_same_in_every_country()
    {
        string svg = new DrawingGenerator(1).Make();
        // Has to be made before the culture is switched, or both texts would carry the same
        // mistake.
        string expected = TestDrawing.SavedAgain(svg);
        CultureInfo before = CultureInfo.CurrentCulture;
        // The invariant culture is read-only; its clone can be changed.
        var foreign = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        // A decimal comma would split a number in SVG, where 1,5 reads as 1 and 5.
        foreign.NumberFormat.NumberDecimalSeparator = ",";
        foreign.NumberFormat.NegativeSign = "\u2212";
        try
        {
            CultureInfo.CurrentCulture = foreign;
            Assert.Equal(expected, TestDrawing.SavedAgain(svg));
        }
        finally
        {
            // Restored even when the assertion fails, so that code running later in this context
            // does not inherit the foreign formats.
            CultureInfo.CurrentCulture = before;
        }
    }

    /// <summary>Makes drawings of everything that the editable model can hold.</summary>
    private sealed class DrawingGenerator(int seed)
    {
        /// <summary>
        /// Covers a character that takes two UTF-16 units, an empty line, characters that XML must
        /// escape, and leading, double and trailing spaces.
        /// </summary>
        private static readonly string[] Lines = ["Hello", "你好 😀", "", "a < b & c", "  two  spaces ", "Żółw"];

        private readonly Random _random = new(seed);
        /// <summary>
        /// Paint appends definitions here while the shapes are being built; Make reads them once at
        /// the end.
        /// </summary>
        private readonly StringBuilder _gradients = new();
        private int _gradientCount;

        /// <summary>
        /// Call it once per generator: the gradients are not cleared, and a second call would
        /// continue the random sequence instead of repeating the drawing.
        /// </summary>
        public string Make()
        {
            var shapes = new StringBuilder();
            // The upper bound of Next is excluded, so there are 2 to 6 groups at the top.
            for (int i = _random.Next(2, 7); i > 0; i--) shapes.Append(Group(2));
            string size = Pick("width=\"240\" height=\"180\"", "width=\"240\" height=\"180\" viewBox=\"-20 -10 300 200\"",
                "viewBox=\"10 10 220 160\"");
            // The definitions stand first in the text but are complete only after the loop, so the
            // document must be put together last.
            return TestDrawing.Svg($"<defs>{_gradients}</defs>{shapes}", size);
        }

        /// <summary>
        /// Recursion ends at depth 0, and a third of the calls above that return a shape at once.
        /// Starting from 2 this gives at most two nested groups around four shapes.
        /// </summary>
        private string Group(int depth)
        {
            if (depth == 0 || _random.Next(3) == 0) return Shape();
            string opacity = _random.Next(3) == 0 ? $" opacity=\"{N(0.3, 1)}\"" : "";
            // The rightmost function applies first: members are scaled, then turned around (120,
            // 90), the middle of a 240 x 180 canvas, then shifted.
            string transform = $"translate({N(-20, 20)} {N(-20, 20)}) rotate({N(-40, 40)} 120 90) scale({N(0.6, 1.3)})";
            string members = Group(depth - 1) + (_random.Next(2) == 0 ? Group(depth - 1) : "");
            return $"<g transform=\"{transform}\"{opacity}>{members}</g>";
        }

        private string Shape()
        {
            string x = N(20, 170), y = N(20, 130), w = N(20, 70), h = N(20, 50);
            // Next(9) gives 0 to 8, and 8 falls to the empty string, which marks text: it needs
            // content and attributes of its own and so is built elsewhere.
            string geometry = _random.Next(9) switch
            {
                0 => $"rect x=\"{x}\" y=\"{y}\" width=\"{w}\" height=\"{h}\" rx=\"{N(0, 12)}\"",
                1 => $"circle cx=\"{x}\" cy=\"{y}\" r=\"{N(5, 40)}\"",
                2 => $"ellipse cx=\"{x}\" cy=\"{y}\" rx=\"{w}\" ry=\"{h}\"",
                3 => $"line x1=\"{x}\" y1=\"{y}\" x2=\"{N(0, 240)}\" y2=\"{N(0, 180)}\"",
                4 => $"polygon points=\"{x},{y} {Corner()} {Corner()} {Corner()}\" fill-rule=\"evenodd\"",
                5 => $"path d=\"M{x} {y}q{w} {h} {N(-50, 50)} {N(-50, 50)}t20 30z\"",
                6 => $"path d=\"M{x} {y}a{w} {h} {N(0, 90)} {_random.Next(2)} {_random.Next(2)} {N(10, 50)} {N(10, 50)}\"",
                7 => $"path d=\"M{x} {y}c{N(-50, 50)} {N(-50, 50)} {w} {h} 40 0s{N(-50, 50)} 20 10 40m10 10h20v15z\"",
                _ => "",
            };
            if (geometry == "") return Text(x, y);
            return $"<{geometry} fill=\"{Paint()}\" fill-opacity=\"{N(0.3, 1)}\" {Stroke()}/>";
        }

        // A line and its fill are not half transparent together, for the editor draws them one by one.
        private string Stroke()
        {
            // Three lengths are an odd count, which SVG repeats to make six, so dashes and gaps
            // swap roles in every second round.
            string dashes = _random.Next(3) == 0
                ? $"stroke-dasharray=\"{N(4, 20)} {N(4, 10)} {N(4, 10)}\" stroke-dashoffset=\"{N(-9, 9)}\"" : "";
            // Opacity is given only to shapes without a stroke, which keeps the rule above.
            return _random.Next(2) == 0
                ? $"opacity=\"{N(0.2, 1)}\""
                : $"stroke=\"{Colour()}\" stroke-width=\"{N(1, 9)}\" stroke-linecap=\"{Pick("butt", "round", "square")}\" "
                    + $"stroke-linejoin=\"{Pick("miter", "round", "bevel")}\" {dashes}";
        }

        private string Text(string x, string y)
        {
            string size = N(10, 24), anchor = Pick("start", "middle", "end");
            var lines = new StringBuilder();
            int count = _random.Next(1, 5);
            // Every line starts at the same x. The first has a dy of 0 and stays at the y of the
            // text; the others move down by 21.5 each.
            for (int i = 0; i < count; i++)
                lines.Append(
                    $"<tspan x=\"{x}\" dy=\"{(i == 0 ? "0" : "21.5")}\">{System.Security.SecurityElement.Escape(Pick(Lines))}</tspan>\n");
            string look = $"font-size=\"{size}\" text-anchor=\"{anchor}\" fill=\"{Paint()}\" opacity=\"{N(0.4, 1)}\"";
            return $"<text y=\"{y}\" {look} xml:space=\"preserve\">{lines}</text>";
        }

        private string Corner() => $"{N(0, 240)},{N(0, 180)}";

        /// <summary>
        /// Half of the calls return a plain colour. The others also add a gradient to the
        /// definitions and return a reference to it.
        /// </summary>
        private string Paint()
        {
            if (_random.Next(2) == 0) return Colour();
            bool isUser = _random.Next(2) == 0;
            // The counter keeps ids unique within a drawing. The end of a linear gradient depends
            // on the units: 200 is a user coordinate, 1 the far edge of the shape's box.
            string id = $"g{_gradientCount++}", units = isUser ? "userSpaceOnUse" : "objectBoundingBox", end = isUser ? "200" : "1";
            // The first offset stays at or below 0.3, so the stops are in ascending order.
            string stops = $"""
                <stop offset="{N(0, 0.3)}" stop-color="{Colour()}"/>
                <stop offset=".5" stop-color="{Colour()}" stop-opacity="{N(0.3, 1)}"/>
                <stop offset="1" stop-color="{Colour()}"/>
                """;
            string common = $"""
                id="{id}" gradientUnits="{units}" spreadMethod="{Pick("pad", "reflect", "repeat")}"
                gradientTransform="rotate({N(-30, 30)}) scale({N(0.5, 1)} 1)"
                """;
            _gradients.Append(_random.Next(2) == 0
                ? $"<linearGradient {common} x2=\"{end}\">{stops}</linearGradient>"
                : $"<radialGradient {common}>{stops}</radialGradient>");
            return $"url(#{id})";
        }

        /// <summary>
        /// Six digits with leading zeros, since a shorter number would be another notation or none:
        /// 255 becomes #0000ff.
        /// </summary>
        private string Colour() => $"#{_random.Next(0x1000000):x6}";

        private string Pick(params string[] choices) => choices[_random.Next(choices.Length)];

        /// <summary>
        /// Rounds to at most two decimals, so the upper bound can appear: 0.998 is written as 1.
        /// The invariant culture keeps the decimal point.
        /// </summary>
        private string N(double from, double to) =>
            (from + _random.NextDouble() * (to - from)).ToString("0.##", CultureInfo.InvariantCulture);
    }
}
