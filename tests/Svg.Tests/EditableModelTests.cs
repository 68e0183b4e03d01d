/*
 * Tests the editable SVG model: hitting, erasing and reshaping, building shapes, saving and
 * reading again, copying with other colours, the order of children, and the numeric solvers. A
 * tree comes either from SVG text through TestDrawing or from Root, which wraps each graphic in a
 * child node of its own, so that child indices follow the order of the arguments. Selection is
 * state kept on paths and points, and the tests change it step by step, so the order of their
 * statements matters.
 */
using System.Numerics;
using System.Text;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.Tests.Svg;

public class EditableModelTests
{
    /// <summary>
    /// Packed with alpha in the highest byte, then blue, green and red, which is why opaque red
    /// ends in FF.
    /// </summary>
    private const uint Red = 0xFF0000FF, Blue = 0xFFFF0000;

    [Fact]
    public void The_frontmost_thing_under_the_pointer_is_hit()
    {
        SvgNode root = TestDrawing.Model("""
            <rect width="60" height="60"/>
            <rect x="40" width="60" height="60"/>
            <path d="M0 100H100" fill="none" stroke="red" stroke-width="10"/>
            <path d="M0 140H100" fill="none"/>
            <text x="10" y="170" font-size="20">Hello</text>
            """);
        root.InitRectBoundPath();
        // Turns the node that was hit back into its index among the root's children, which is also
        // its place in the SVG text above; a miss gives null.
        int? Hit(float x, float y) => root.HitTestAll(x, y, 1)?.node is { } node ? root.GetChildIndex(node) : null;

        Assert.Equal(0, Hit(20, 30));
        // Here both rectangles lie under the pointer, as they overlap from x 40 to 60. The later
        // child is painted over the earlier one and has to win.
        Assert.Equal(1, Hit(50, 30));
        // The line runs at y 100 with a width of 10, so its paint ends at 105 and the reach at
        // 110: 109 hits, 111 misses.
        Assert.Equal(2, Hit(50, 109)); // half the line and five more
        Assert.Null(Hit(50, 111));
        // Index 4 also shows that the path with neither fill nor stroke stays in the model and
        // takes index 3.
        Assert.Equal(4, Hit(20, 160));
        Assert.Equal(root.children![1], root.FillHit(50, 30)!.node);
        // This is the middle of the red stroke, which FillHit does not count because the path has
        // no fill.
        Assert.Null(root.FillHit(50, 100));
        Assert.Equal(root.children[4].graph, root.FillHit(20, 160)!.graph);
    }

    [Fact]
    public void The_reshape_tool_grabs_anchors_before_handles_before_outlines()
    {
        SvgBezierPath ring = SvgBezierPath.MakeCircle(new(50, 50), 40);
        SvgNode root = Root(new SvgPath { paths = [ring], hasFill = true, fillColor = Red });
        Assert.Null(root.ReshapeHit(50, 90, 1, true)!.point); // nothing is selected yet: only the outline
        ring.Selected = true;
        // The anchor is at (50, 90), two below the circle's centre plus radius less the pointer's
        // place. A pointType of 0 stands for the anchor.
        Assert.Equal((ring.points![0], 0), PointAt(50, 92));
        ring.points[0].SelectPoint();
        // Handles of a circle are about 0.5523 times the radius long, here 40 × 0.5523 ≈ 22. The
        // handle to the right of the bottom anchor therefore ends at (72, 90) and is reported as
        // 2.
        Assert.Equal((ring.points[0], 2), PointAt(50 + 22, 90));
        // In the middle there is still a hit, on the filled area, but without a point. No hit at
        // all would give -1 from PointAt.
        Assert.Equal((null, 0), PointAt(50, 50));

        (SvgBezierPoint?, int) PointAt(float x, float y) =>
            root.ReshapeHit(x, y, 1, true) is { } hit ? (hit.point, hit.pointType) : (null, -1);
    }

    /// <summary>
    /// The line runs from (0, 0) to (100, 0) and the reach is 6. So x 2 finds the first end, x 99
    /// the last, and x 50 is too far from both.
    /// </summary>
    [Theory]
    [InlineData(2, 1, true, true)]
    [InlineData(99, 1, true, false)]
    [InlineData(50, 1, false, false)]
    public void The_ends_of_open_lines_can_be_joined(float x, float y, bool isHit, bool isFirst)
    {
        SvgNode root = Root(Line(new(0, 0), new(100, 0)));
        root.transform = SvgMatrix.identity;
        SvgMatrix matrix = SvgMatrix.identity;
        SvgEndPointHitResult? hit = root.EndPointHit(x, y, 6, null, true, ref matrix);
        Assert.Equal(isHit, hit != null);
        Assert.Equal(isFirst, hit?.isFirst == true);
        Assert.Null(root.EndPointHit(x, y, 6, ((SvgPath)root.children![0].graph!).paths![0], true, ref matrix)); // too short to close
    }

    [Fact]
    public void The_eraser_cuts_areas_and_lines()
    {
        SvgBezierPath ring = SvgBezierPath.MakeCircle(new(50, 250), 40), missed = SvgBezierPath.MakeCircle(new(250, 50), 40);
        SvgNode root = Root(
            new SvgPath { paths = [SvgBezierPath.MakeRectangle(new(0, 0, 100, 100))], hasFill = true, fillColor = Red },
            Line(new(0, 150), new(100, 150)),
            new SvgPath { paths = [ring], hasStroke = true, strokeWidth = 4 },
            new SvgPath { paths = [missed], hasFill = true, fillColor = Blue });
        // The numbers are left, top, right and bottom: a strip from x 40 to 60 that ends at y 240.
        // It crosses the rectangle, the line and the top of the ring at y 210, but not the circle
        // around (250, 50).
        var eraser = new SvgPath { paths = [SvgBezierPath.MakeRectangle(new(40, -10, 60, 240))], hasFill = true };
        Assert.True(root.IsErasable(eraser));
        root.Erase(eraser);

        Assert.Null(root.FillHit(50, 50));
        Assert.NotNull(root.FillHit(20, 50));
        // The same instance has to be there: a path the eraser does not touch is kept, not
        // rebuilt.
        Assert.Same(missed, ((SvgPath)root.children![3].graph!).paths!.Single());
        Assert.Equal(["(0, 150) (40, 150)", "(60, 150) (100, 150)"], Lines(1));
        // The ring opens at the top; the rest of its points stay where they were.
        Assert.Equal(["(40, 211) (10, 250) (50, 290) (90, 250) (60, 211)"], Lines(2));

        string[] Lines(int item) =>
        [
            .. ((SvgPath)root.children![item].graph!).paths!.Select(path =>
            {
                Assert.False(path.closed);
                IEnumerable<string> places = path.points!.Select(p => FormattableString.Invariant($"({p.point.X:0}, {p.point.Y:0})"));
                // A piece may run either way after the cut, so it is read from its left end to
                // make the text comparable.
                return string.Join(' ', path.points![0].point.X > path.points[^1].point.X ? places.Reverse() : places);
            }),
        ];
    }

    [Fact]
    public void Corners_become_smooth_and_sharp_again()
    {
        SvgBezierPath line = SvgBezierPath.MakePolyline([new(0, 0), new(100, 100), new(200, 0)]);
        SvgNode root = Root(new SvgPath { paths = [line], hasStroke = true, strokeColor = Red, strokeWidth = 2 });
        line.points![1].SelectPoint();
        Assert.False(root.HasSelectedUncurvedPoint()); // its subpath is not selected
        line.Selected = true;
        Assert.True(root.HasSelectedUncurvedPoint());
        Assert.False(root.HasSelectedUnpointedPoint());

        root.CurvedSelectedPoints();
        // Both neighbours are √(100² + 100²) = √20000 away. The handles are offsets from their
        // point and lie along the direction from one neighbour to the other, which is level here,
        // so the y parts are 0.
        float length = MathF.Sqrt(20000) * SvgPath.HANDLE_RATIO;
        Assert.Equal(new Vector2(-length, 0), line.points[1].handle1);
        Assert.Equal(new Vector2(length, 0), line.points[1].handle2);
        Assert.False(root.HasSelectedUncurvedPoint());

        root.PointedSelectedPoints();
        Assert.False(root.HasSelectedUnpointedPoint());
        // The answer is false although the middle point goes and leaves two. It becomes true
        // below, when the remaining points go too and the root loses the emptied child.
        Assert.False(root.DeleteSelectedPoint());
        Assert.Equal(2, line.points.Count);
        foreach (SvgBezierPoint point in line.points) point.SelectPoint();
        Assert.True(root.DeleteSelectedPoint());
        Assert.Empty(root.children!);
    }

    /// <summary>
    /// A rounded rectangle has two points a corner, eight in all. Radii are cut to half the side:
    /// 30 becomes 20 in a height of 40, the short sides shrink to nothing and six points remain;
    /// with 50 and 50 all four sides vanish and leave four. A brush of width 20 reaches 10 beyond
    /// both ends, so 10 to 90 becomes 0 to 100.
    /// </summary>
    [Theory]
    [InlineData("rectangle", 4, "0,0 100,40")]
    [InlineData("round corners", 8, "0,0 100,40")]
    [InlineData("round ends", 6, "0,0 100,40")]
    [InlineData("round all over", 4, "0,0 100,40")]
    [InlineData("diamond", 4, "0,0 100,40")]
    [InlineData("brush", 6, "0,0 100,20")]
    [InlineData("brush going back", 6, "0,0 100,20")]
    [InlineData("half circle", 3, "0,-10 20,0")]
    [InlineData("sixth of a circle", 2, "0,-3 20,0")]
    [InlineData("rest of that circle", 5, "-10,-37 30,0")]
    public void Shape_has_its_points_and_place(string name, int points, string place)
    {
        SvgBezierPath path = name switch
        {
            "rectangle" => SvgBezierPath.MakeRectangle(new(0, 0, 100, 40)),
            "round corners" => SvgBezierPath.MakeRoundRectangle(new(0, 0, 100, 40), 10, 10),
            "round ends" => SvgBezierPath.MakeRoundRectangle(new(0, 0, 100, 40), 20, 30),
            "round all over" => SvgBezierPath.MakeRoundRectangle(new(0, 0, 100, 40), 50, 50),
            "diamond" => SvgBezierPath.MakeDiamond(new(50, 20), 50, 20),
            "brush" => SvgBezierPath.MakeStroke(new(10, 10), new(90, 10), 20),
            "brush going back" => SvgBezierPath.MakeStroke(new(90, 10), new(10, 10), 20),
            "half circle" => Arc(10, false, true),
            "sixth of a circle" => Arc(20, false, true),
            _ => Arc(20, true, true),
        };
        SKRect bounds = new SvgPath { paths = [path] }.CalcBoundingRect();
        Assert.Equal(points, path.points!.Count);
        Assert.Equal(place,
            FormattableString.Invariant($"{Whole(bounds.Left)},{Whole(bounds.Top)} {Whole(bounds.Right)},{Whole(bounds.Bottom)}"));

        // The cast to int also turns a negative zero into 0, which would otherwise be printed as
        // "-0" and not match.
        static int Whole(float value) => (int)MathF.Round(value);
    }

    /// <summary>
    /// Draws from (0, 0) to (20, 0) in pieces of at most a quarter turn. With radius 10 that is a
    /// half circle: two pieces, three points. With radius 20 the chord spans 60 degrees and rises
    /// 20 − 17.3 ≈ 3; the large arc covers the other 300 degrees in four pieces and rises 20 + 17.3
    /// ≈ 37, from x −10 to 30.
    /// </summary>
    private static SvgBezierPath Arc(float radius, bool isLarge, bool isClockwise)
    {
        var path = new SvgBezierPath();
        path.Begin(0, 0);
        path.ArcTo(radius, radius, 0, isLarge, isClockwise, 20, 0);
        return path;
    }

    [Fact]
    public void A_point_put_onto_a_curve_does_not_change_it()
    {
        SvgBezierPath ring = SvgBezierPath.MakeCircle(new(50, 50), 40);
        SKRect before = new SvgPath { paths = [ring] }.CalcBoundingRect();
        // The centre is 40 away from the outline, far beyond the reach of 5, so nothing is
        // inserted.
        Assert.Null(ring.InsertBezierPoint(new(50, 50), 5));
        SvgBezierPoint added = ring.InsertBezierPoint(new(50 - 28, 50 + 28), 5)!; // on the segment that closes the ring
        // A point on the closing segment comes after the last point, not before the first, so the
        // start of the ring stays the same.
        Assert.Equal(added, ring.points![^1]);
        // The place asked for is 28√2 ≈ 39.6 from the centre. The tolerance of 0.1 rules that out:
        // the new point has to lie on the curve, not under the pointer.
        Assert.Equal(40, (added.point - new Vector2(50, 50)).Length(), 0.1f);
        SKRect after = new SvgPath { paths = [ring] }.CalcBoundingRect();
        // The left and bottom edges are the two that the divided quarter touches, so wrong handles
        // on it would move them.
        Assert.Equal(before.Left, after.Left, 0.01f);
        Assert.Equal(before.Bottom, after.Bottom, 0.01f);
    }

    [Fact]
    public void A_ring_keeps_its_number_of_points_however_often_it_is_saved()
    {
        string svg = TestDrawing.Svg("<circle cx=\"50\" cy=\"50\" r=\"40\"/><path d=\"M0 0h9v9z\"/>");
        // A closed path ends where it began. If reading kept that end as a further point, the
        // counts would grow with each round.
        for (int i = 0; i < 3; i++) svg = TestDrawing.SavedAgain(svg);
        SvgNode root = TestDrawing.Parse(svg).ToSvgNode();
        Assert.Equal([4, 3], Paths(root).Select(path => path.paths!.Single().points!.Count));
    }

    [Fact]
    public void Lines_of_text_stay_one_text_with_its_spacing()
    {
        // The middle line is empty and still has to count, which gives the two line breaks in a
        // row below.
        const string lines = """<tspan x="30">a</tspan><tspan x="30" dy="31"></tspan><tspan x="30" dy="31">b</tspan>""";
        SvgNode root = TestDrawing.Model($"""<text x="30" y="40" font-size="20">{lines}</text>""");
        var text = (SvgText)root.children![0].graph!;
        Assert.Equal("a\n\nb", text.Text);
        // The spacing comes from dy, not from the font size of 20, and the copy has to carry it
        // along.
        Assert.Equal(31, text.rowHeight);
        Assert.Equal(31, ((SvgText)text.Clone()).rowHeight);
        Assert.Equal((30, 40), (root.children[0].transform.TransX, root.children[0].transform.TransY));

        // XML does not allow the character U+0001 even when escaped, so saving has to drop it; the
        // other two signs are escaped.
        text.tspans![0] = new("tab\u0001 < &");
        var svg = new StringBuilder();
        root.ExportSvg(svg, true);
        Assert.Contains(">tab &lt; &amp;</tspan>", svg.ToString());
        Assert.NotNull(Tessary.SvgEngine.SVGBase.getFromString(TestDrawing.Svg(svg.ToString())));
    }

    [Theory]
    [InlineData("rotate(30)", true)]
    [InlineData("scale(-2 2)", true)]
    [InlineData("scale(4 1)", false)] // wider one way than the other, it becomes an area
    public void A_line_stays_one_whose_width_can_be_changed(string transform, bool isLine)
    {
        // A turn leaves the width at 4 and the mirrored scale makes it 8 in every direction, so
        // one number still describes the stroke.
        SvgNode root = TestDrawing.Model($"<path d='M90 10h50v50' fill='none' stroke='red' stroke-width='4' transform='{transform}'/>");
        Assert.Equal(isLine, Assert.IsType<SvgPath>(Assert.Single(root.Graphics())).hasStroke);
    }

    [Fact]
    public void Recolouring_leaves_the_original_alone()
    {
        var path = new SvgPath { paths = [SvgBezierPath.MakeRectangle(new(0, 0, 10, 20))], hasFill = true, fillColor = Red, opacity = .5f };
        SvgNode root = Root(path);
        var striped = (SvgPath)root.Clone(2, Red, Blue, root).children![0].graph!;
        var gradient = Assert.IsType<SvgLinearGradient>(striped.gradient);
        // The gradient runs down the middle of the 10 by 20 rectangle, from its top edge to its
        // bottom edge.
        Assert.Equal((new Vector2(5, 0), new Vector2(5, 20), Red, Blue), (gradient.Start, gradient.End, gradient.color1, gradient.color2));
        // A fill colour whose alpha byte is 0 removes the fill and the gradient with it, while the
        // opacity is carried over.
        var empty = (SvgPath)striped.Clone(0x00FFFFFF, Blue, 0);
        Assert.Equal((false, false, null, .5f), (empty.hasFill, empty.hasStroke, empty.gradient, empty.opacity));
        // Moving a point of the copy shows whether the points themselves were copied or only the
        // list that holds them.
        striped.paths![0].points![0].point = new(99, 99);
        Assert.Equal((Red, null, Vector2.Zero), (path.fillColor, path.gradient, path.paths![0].points![0].point));
    }

    [Fact]
    public void Items_change_places()
    {
        SvgNode a = new(), b = new(), c = new(), root = new();
        foreach (SvgNode node in (SvgNode[])[a, b, c]) root.AddChild(node);
        // Later children are in front, so forward means towards the end of the list. The checks
        // build on one another: each starts from the order the last one left.
        root.BringForward(a);
        Assert.Equal([b, a, c], root.children!);
        root.BringToFront(b);
        Assert.Equal([a, c, b], root.children!);
        // The first child cannot go further back, so this call changes nothing and the next one
        // alone moves b.
        root.SendBackward(a);
        root.SendToBack(b);
        Assert.Equal([b, a, c], root.children!);
        // With three children index 3 is out of range, and the new node in the next call is no
        // child of this root. Neither call may change the order.
        root.SetChildIndex(b, 3);
        root.BringToFront(new SvgNode());
        Assert.Equal([b, a, c], root.children!);
        root.SetChildIndex(b, 2);
        Assert.Equal([a, c, b], root.children!);
    }

    [Theory]
    [InlineData(1, -3, 2, float.NaN, "1 2")]
    [InlineData(1, -3, 2, 1.5f, "2")]
    [InlineData(1, 0, 1, float.NaN, "")]
    [InlineData(0, 2, -1, float.NaN, "0.5")]
    public void Quadratic_equations_are_solved(float a, float b, float c, float min, string expected)
    {
        var roots = new List<float>();
        // NaN as the lower bound lets both roots through, while 1.5 removes the root 1. If a is 0
        // the equation is linear: 2x − 1 = 0 gives 0.5.
        Numerical.SolveQuadratic(a, b, c, roots, min, 10);
        Assert.Equal(expected, FormattableString.Invariant(
            $"{string.Join(' ', roots.Order().Select(root => root.ToString(System.Globalization.CultureInfo.InvariantCulture)))}"));
    }

    [Theory]
    [InlineData(1, -6, 11, -6, "1 2 3")]
    [InlineData(2, -4, 0, 0, "0 2")]
    [InlineData(1, 0, 0, -27, "3")]
    [InlineData(1, 0, 3, -14, "2")]
    [InlineData(0, 1, -3, 2, "1 2")]
    public void Cubic_equations_are_solved(float a, float b, float c, float d, string expected)
    {
        var roots = new List<float>();
        // With NaN as the lower bound the upper bound of 0 is not applied, or 1, 2 and 3 could not
        // come back. In 2x³ − 4x² the double root 0 is listed once, and the count returned has to
        // match.
        int count = Numerical.SolveCubic(a, b, c, d, roots, float.NaN, 0);
        // Adding 0 turns a negative zero into 0, so that its text has no sign.
        Assert.Equal(expected, string.Join(' ', roots.Select(root => Math.Round(root, 3) + 0).Order()));
        Assert.Equal(roots.Count, count);
    }

    [Fact]
    public void Gauss_nodes_integrate_exactly()
    {
        // The integral of x³ from 0 to 2 is 4. Gauss integration with n nodes is exact up to
        // degree 2n − 1, so two nodes are already enough for degree 3.
        for (int n = 2; n <= 16; n++) Assert.Equal(4, Numerical.Integrate(x => x * x * x, 0, 2, n), 1e-5f);
        // One quarter of a circle of radius 100, with its handles given as offsets from the ends.
        // Four of them measure 200π ≈ 628.3, and the tolerance leaves room for the curve being
        // almost a circle.
        Assert.Equal(200 * MathF.PI,
            4 * SvgBezierCurve.GetCurveLength(new(100, 0), new(0, 55.228475f), new(55.228475f, 0), new(0, 100)), 0.2f);
    }

    private static SvgNode Root(params SvgGraphics[] graphics)
    {
        var root = new SvgNode();
        foreach (SvgGraphics graphic in graphics) root.AddChild(new SvgNode { graph = graphic });
        return root;
    }

    private static SvgPath Line(Vector2 from, Vector2 to) =>
        new() { paths = [SvgBezierPath.MakeLine(from, to)], hasStroke = true, strokeColor = Red, strokeWidth = 4 };

    /// <summary>
    /// Goes through the tree depth first and gives the paths of the children before the node's own.
    /// </summary>
    private static IEnumerable<SvgPath> Paths(SvgNode node) =>
        (node.children ?? []).SelectMany(Paths).Concat(node.graph is SvgPath path ? [path] : []);
}
