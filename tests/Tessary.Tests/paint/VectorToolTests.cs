/*
 * Checks the vector mode of the paint editor by gestures on a TestCanvas: brush, eraser, lines,
 * fill, selection box, reshaping, text, stacking order and clipboard. A typical test draws with
 * Use and Drag, then looks at the items, the pixels or the number of undo steps. Expected numbers
 * follow from the places in the drags, so both have to be changed together. One test leaves the
 * canvas aside and checks SnapshotPool directly, and another compares the vector result with a
 * second canvas in bitmap mode.
 */
using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;
using Tessary.ZedavuzPaint;
using static Tessary.Tests.Paint.TestCanvas;
using static Tessary.ZedavuzPaint.SvgPaintTool;

namespace Tessary.Tests.Paint;

public sealed class VectorToolTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test case and disposes it afterwards, so
    /// no drawing or history passes from one case to the next.
    /// </summary>
    private readonly TestCanvas _canvas = new();

    private PaintEditor Editor => _canvas.Editor;

    /// <summary>
    /// Throws unless the drawing is one item with one path, so using it also asserts that lines
    /// have joined. It is looked up at each use and therefore shows the state after an undo as
    /// well.
    /// </summary>
    private SvgBezierPath OnlyLine => ((SvgPath)_canvas.Items.Single().SVGContent.graph!).paths!.Single();

    public void Dispose() => _canvas.Dispose();

    [Fact]
    public void Strokes_of_one_colour_become_one_shape_unless_that_would_hide_them()
    {
        // Two upright strokes stay apart until the level one at y = 200 crosses both and makes
        // them one item.
        _canvas.Use(Brush, Red).Drag(100, 100, 100, 300).Drag(200, 100, 200, 300).Drag(50, 200, 250, 200);
        Assert.Single(_canvas.Items);

        // Blue now lies over the red shape. Merging the last red stroke into the shape below would
        // put it under the blue at (150, 250), so it has to become a third item. The five drags
        // remain five undo steps, merged or not.
        _canvas.Use(Brush, Blue).Drag(150, 100, 150, 300).Use(Brush, Red).Drag(50, 250, 250, 250);
        Assert.Equal((3, Red), (_canvas.Items.Count, _canvas[150, 250]));
        Assert.Equal(5, _canvas.UndoAll());
    }

    [Fact]
    public void Shapes_that_undo_has_parted_again_move_together()
    {
        // Undo takes back the stroke that joined the two upright ones, so there are two items
        // again.
        _canvas.Use(Brush, Red).Drag(100, 100, 100, 300).Drag(200, 100, 200, 300).Drag(50, 200, 250, 200).Editor.Undo();
        // The press falls between the strokes' centres at 100 and 200, and the way is 30 to the
        // right, so the centres must land on 130 and 230. Had only one been selected, the other
        // would have stayed.
        _canvas.Use(Select).Drag(130, 150, 160, 150);
        Assert.Equal([130, 230], _canvas.Items.Select(item => MathF.Round(item.BoundingRect.center.X)));
    }

    [Fact]
    public void The_history_holds_only_once_what_two_states_of_a_shape_have_in_common()
    {
        var pool = new SnapshotPool();
        var shape = new SvgPath { paths = [SvgBezierPath.MakeCircle(new(50, 50), 40), SvgBezierPath.MakeCircle(new(50, 50), 20)] };
        // Copies the shape through the one pool, as the history would for two successive states.
        List<SvgBezierPath> Snapshot() => ((SvgPath)pool.Copy(new() { graph = shape }).graph!).paths!;
        List<SvgBezierPath> before = Snapshot();
        // Changes one handle of the second point of the outer circle in the live shape; the copy
        // taken before must not change with it.
        shape.paths[0].points![1].handle2 *= 2;
        List<SvgBezierPath> after = Snapshot();

        // The inner circle is untouched, so both states share the same path object. Of the outer
        // circle's four points only the changed one, at index 1, may be a new object.
        Assert.Same(before[1], after[1]);
        Assert.Equal([true, false, true, true], before[0].points!.Zip(after[0].points!, ReferenceEquals));
    }

    /// <summary>
    /// Repeats the same random strokes on a vector and a bitmap canvas and takes the pixels as the
    /// truth for where paint must be.
    /// </summary>
    [Fact]
    public void Scribbling_and_erasing_lose_no_paint()
    {
        // The fixed seed gives the same strokes in each run, so that a failure can be repeated.
        var random = new Random(1);
        using var pixels = new TestCanvas(isBitmap: true);
        for (int i = 0; i < 60; i++)
        {
            // Whole numbers on a coarse grid, so that many edges coincide.
            float[] way = [.. Enumerable.Range(0, 16).Select(_ => 200f + 10 * random.Next(40))];
            // Every seventh stroke erases, beginning with i = 6, on both canvases alike.
            foreach (TestCanvas canvas in (TestCanvas[])[_canvas, pixels]) canvas.Use(i % 7 == 6 ? Eraser : Brush, Red).Drag(way);
        }

        int wrong = 0;
        // Called once for its effect, as the result is not used. The loop then reads pixels
        // directly, without the rendering that the canvas indexer would repeat for each of the
        // 160000 places.
        Editor.GetPickColorTex();
        for (int i = 0; i < 400 * 400; i++)
        {
            // Runs through a square of 400 by 400 row by row: i = 401 is the place (201, 201).
            Vector2 place = new(200 + i % 400, 200 + i / 400);
            Vector2[] around = [new(-2, -2), new(2, -2), new(-2, 2), new(2, 2), new(2, 0), new(-2, 0), new(0, 2), new(0, -2)];
            float expected = pixels.Editor.GetPixel(place).Alpha;
            // A place counts only if eight places up to two pixels away have the same alpha. This
            // leaves out edges, where the two ways of drawing may smooth differently.
            bool isFarFromEdges = around.All(step => pixels.Editor.GetPixel(place + step).Alpha == expected);
            // A difference above 0.9 means paint on one canvas and practically none on the other;
            // only alpha is compared, as all strokes are red.
            if (isFarFromEdges && Math.Abs(Editor.GetPixel(place).Alpha - expected) > 0.9) wrong++;
        }

        // Up to 40 places of the 160000 may differ.
        Assert.InRange(wrong, 0, 40);
    }

    [Fact]
    public void The_eraser_cuts_shapes_and_lines()
    {
        // The eraser goes straight down at x = 200 and crosses the slanting line at (200, 200) and
        // the rectangle at (200, 450). Both places must be empty, while line and rectangle keep
        // their colour at x = 150.
        _canvas.Use(Line).Drag(100, 100, 300, 300).Use(Rect, Red).Drag(100, 400, 300, 500).Use(Eraser).Drag(200, 50, 200, 600);
        Assert.Equal<uint>([Color32Utils.Black, 0, Red, 0], [_canvas[150, 150], _canvas[200, 200], _canvas[150, 450], _canvas[200, 450]]);
    }

    [Fact]
    public void Lines_go_on_from_open_ends_join_and_close()
    {
        Editor.VectorStrokeWidth = 0;
        // A drag of five pixels is too short for a line and must leave no undo step.
        _canvas.Use(Line).Drag(100, 100, 105, 100);
        Assert.False(Editor.CanUndo);

        // The first two lines lie apart. The third starts at (302, 102) and ends at (298, 298),
        // near an open end of each, so it snaps onto both and makes one path of four points
        // without doubles.
        _canvas.Drag(100, 100, 300, 100).Drag(300, 300, 100, 300).Drag(302, 102, 298, 298);
        Assert.Equal([new(100, 100), new(300, 100), new(300, 300), new Vector2(100, 300)], OnlyLine.points!.Select(corner => corner.point));
        // Ends near the first point and so closes the path, which keeps its four points. The width
        // set to 0 above has become 1 by now.
        _canvas.Drag(100, 300, 103, 100);
        Assert.Equal((true, 4, 1), (OnlyLine.closed, OnlyLine.points!.Count, Editor.VectorStrokeWidth));
        Assert.Equal(4, _canvas.UndoAll());
    }

    [Theory]
    [InlineData(200, 200)]
    [InlineData(200, 0)]
    [InlineData(0, 200)]
    public void A_line_can_be_selected_and_shortened_in_every_direction(float across, float down)
    {
        // The click is off the middle of the line by 1 across and 3 down, which must still hit it.
        _canvas.Use(Line).Drag(100, 100, 100 + across, 100 + down).Use(Select).Click(101 + across / 2, 103 + down / 2);
        // Pulls the far end of the box to the middle, which halves the size: (200, 0) becomes
        // (100, 0). A level or upright line has a box without height or width, and scaling must
        // cope with that.
        _canvas.Drag(100 + across, 100 + down, 100 + across / 2, 100 + down / 2);
        Assert.Equal(new Vector2(across, down) / 2, Vector2.Round(Editor.GetSelectedItems().Single().BoundingRect.size));
    }

    [Theory]
    [InlineData((int)Brush)]
    [InlineData((int)Eraser)]
    [InlineData((int)Line)]
    [InlineData((int)Fill)]
    [InlineData((int)Select)]
    [InlineData((int)Reshape)]
    public void What_hovering_shows_goes_with_the_pointer_and_is_never_stored(int tool)
    {
        // At (200, 200) both the rectangle and the end of the line are under the pointer, so that
        // the tools have something to show there.
        _canvas.Use(Rect, Red).Drag(100, 100, 300, 300).Use(Line).Drag(200, 200, 400, 200).Use((SvgPaintTool)tool, Blue);
        string before = Editor.GetSvgContent(out _, out _);
        Editor.HandleMouseMove(new(200, 200));
        // A hint is either a mark in the tool layer or, for the fill, the new colour shown on the
        // shape itself.
        Assert.True(_canvas.MarkCount > 0 || _canvas[150, 150] == Blue);
        Editor.HandleMouseOut();
        Assert.Equal((0, Red), (_canvas.MarkCount, _canvas[150, 150]));

        // The pointer now stays over the drawing, so this catches a preview that slips into the
        // stored SVG while it is visible.
        Editor.HandleMouseMove(new(201, 200));
        Assert.Equal(before, Editor.GetSvgContent(out _, out _));
    }

    [Theory]
    [InlineData(Blue)]
    [InlineData(0u)]
    public void The_fill_goes_to_the_part_of_a_group_that_is_clicked(uint color)
    {
        // The last drag starts on empty paper and selects both shapes by a frame around them,
        // ready for grouping.
        _canvas.Use(Rect, Red).Drag(100, 100, 300, 300).Use(Oval, Green).Drag(150, 150, 250, 250).Use(Select).Drag(10, 10, 400, 400);
        Editor.HandleGroup();
        // Hovering over the rectangle first makes the fill preview there; moving on to the oval
        // has to take it back, or (110, 110) would not be red in the end.
        _canvas.Use(Fill, color).Editor.HandleMouseMove(new(110, 110));
        _canvas.Click(200, 200).Editor.HandleMouseOut();
        // Colour 0 is no paint, so the oval then lets the red rectangle below show through.
        Assert.Equal<uint>([Red, color == 0 ? Red : color], [_canvas[110, 110], _canvas[200, 200]]);
    }

    /// <summary>
    /// The box starts at (100, 100) with size 200 by 100; the expected text is x, y, width and
    /// height. In the snapping case the middle would come to (485, 355) and is drawn to (480, 360).
    /// In the case with alt the right edge moves out by 50 and the left one as well, which makes
    /// 300. The turn starts 35 below the box and ends to the right of its middle, a quarter turn
    /// that swaps width and height.
    /// </summary>
    [Theory]
    [InlineData(200, 150, 210, 160, false, false, "(110, 110, 200, 100)")] // moved
    [InlineData(200, 150, 485, 355, false, false, "(380, 310, 200, 100)")] // snapped onto the middle
    [InlineData(300, 200, 500, 210, false, false, "(100, 100, 400, 200)")] // a corner keeps the proportions
    [InlineData(300, 200, 500, 210, false, true, "(100, 100, 400, 110)")]
    [InlineData(300, 150, 350, 400, true, false, "(50, 100, 300, 100)")] // an edge, about the middle
    [InlineData(300, 150, 0, 150, false, false, "(0, 100, 100, 100)")] // mirrored
    [InlineData(200, 235, 400, 150, false, false, "(150, 50, 100, 200)")] // turned
    public void The_box_moves_scales_and_turns(float x, float y, float toX, float toY, bool alt, bool shift, string expected)
    {
        // Both corners are rounded before the comparison as text. Adding zero turns a rounded -0
        // into 0, which would otherwise be written as "-0".
        string Bounds() => SVGUtility.Span(
            Vector2.Round(_canvas.Items[0].BoundingRect.position) + Vector2.Zero,
            Vector2.Round(_canvas.Items[0].BoundingRect.position + _canvas.Items[0].BoundingRect.size)).ToString();
        // The way makes a detour over (333, 77); the result may depend only on where the drag
        // starts and ends.
        _canvas.Use(Rect).Drag(100, 100, 300, 200).Drag(alt, shift, x, y, 333, 77, toX, toY);
        Assert.Equal(expected, Bounds());
        Editor.Undo();
        Assert.Equal("(100, 100, 200, 100)", Bounds());
    }

    /// <summary>
    /// The box spans 700 to 900 across and 500 to 700 down, so each way brings a side to zero
    /// length at some moment. Scaling by zero cannot be reversed, hence undo must get the points
    /// from elsewhere than the flattened shape.
    /// </summary>
    [Theory]
    [InlineData(900, 600, 700, 600, 650, 600)] // an edge, on through the opposite one
    [InlineData(900, 700, 700, 500, 650, 450)] // a corner
    [InlineData(900, 600, 800, 600, 700, 600)] // let go on the opposite edge
    public void Squashing_a_shape_flat_can_be_undone(float x, float y, float viaX, float viaY, float toX, float toY)
    {
        _canvas.Use(Line).Drag(700, 500, 733.3f, 700).Drag(733.3f, 700, 811.7f, 541.9f).Drag(811.7f, 541.9f, 900, 700);
        Vector2[] before = [.. OnlyLine.points!.Select(point => point.point)];
        _canvas.Use(Select).Drag(600, 400, 950, 710).Drag(x, y, viaX, viaY, toX, toY).Editor.Undo();
        // Allows 0.05 of a pixel for rounding, point by point.
        Assert.All(before.Zip(OnlyLine.points!), pair => Assert.InRange(Vector2.Distance(pair.First, pair.Second.point), 0, 0.05f));
    }

    [Fact]
    public void All_changes_in_one_colour_pop_up_are_seen_at_once_and_are_one_step()
    {
        _canvas.Use(Rect, Red).Drag(100, 100, 300, 200).Use(Select);
        Editor.BeginChangeColor();
        Editor.SetFillGradient(GradientType.Solid, Green, 0);
        Editor.SetFillGradient(GradientType.Solid, 0, 0);
        Editor.VectorStrokeColor = Blue;
        // Before the pop-up closes, the left edge shows the new blue with no selection frame over
        // it.
        Assert.Equal(Blue, _canvas.Shown(100, 125));
        Editor.EndChangeColor();
        // Once it is closed the frame covers the edge again, so the screen shows ToolColor where
        // the drawing itself is blue. The fill is 0 because the later of the two calls counts.
        Assert.Equal<uint>([0, Blue, Editor.ToolColor], [_canvas[200, 150], _canvas[100, 150], _canvas.Shown(100, 125)]);

        Editor.Undo();
        // One undo brings back fill, outline and the colour of the brush together.
        Assert.Equal<uint>([Red, Color32Utils.Black, Red], [_canvas[200, 150], _canvas[100, 150], Editor.BrushColor]);
    }

    [Fact]
    public void Points_are_inserted_dragged_curved_and_deleted()
    {
        // Pulling the middle of the top edge up by 50 inserts a fifth point there, which stays
        // selected for the buttons below.
        _canvas.Use(Rect).Drag(100, 100, 300, 200).Use(Reshape).Drag(200, 100, 200, 50);
        Assert.Equal((5, 50), (OnlyLine.points!.Count, _canvas.Items[0].BoundingRect.y));
        Editor.HandlePointed();
        Assert.Equal((true, false), (Editor.CanCurved, Editor.CanPointed));
        Editor.HandleCurved();

        SvgBezierPoint top = OnlyLine.points!.Single(corner => corner.pointSelected);
        // Handles are stored relative to their point, so the sum gives the place to grab.
        Vector2 handle = top.point + top.handle1;
        _canvas.Drag(handle.X, handle.Y, 200, 10);
        // The first handle now points straight up from (200, 50), and the other has to turn with
        // it to point straight down. Rounding to hundredths takes out small errors.
        Assert.Equal(new Vector2(0, 1), Vector2.Round(Vector2.Normalize(top.handle2) * 100) / 100);

        // The click selects the point again, as the last drag was on a handle. Without the point
        // the top edge is back at 100.
        _canvas.Click(200, 50).Editor.HandleDelete();
        Assert.Equal((4, 100), (OnlyLine.points!.Count, _canvas.Items[0].BoundingRect.y));
    }

    [Fact]
    public void A_text_is_opened_again_in_its_own_colour_and_deleted_by_emptying_it()
    {
        // The text begins with a line break, so "Hello" stands in the second line, where the click
        // at (120, 150) finds it.
        _canvas.Use(Text, Red).Click(100, 100).Text = "\nHello";
        // Changing to Select ends the typing. Blue is chosen before the text is opened again and
        // must not recolour it.
        _canvas.Use(Select).Use(Text, Blue).Click(120, 150);
        Assert.Equal("\nHello", _canvas.Text);
        _canvas.Text = "\nHello!";
        _canvas.Click(600, 600);
        Assert.Equal((Red, 120), (((SvgText)_canvas.Items.Single().SVGContent.graph!).textColor, _canvas.Items[0].TransformMatrix.TransY));

        // Emptying the box and clicking elsewhere removes the item. Writing, changing and deleting
        // are the three undo steps counted below.
        _canvas.Use(Select).Use(Text).Click(120, 150).Text = "";
        _canvas.Click(600, 600);
        Assert.Empty(_canvas.Items);
        Assert.Equal(3, _canvas.UndoAll());
    }

    [Theory]
    [InlineData("the child")]
    [InlineData("undo")]
    public void Text_is_seen_although_shapes_get_no_fill(string chosenBy)
    {
        // Red is set before the fill is switched off, so there is a colour that the text can fall
        // back on.
        _canvas.Use(Rect, Red);
        if (chosenBy == "undo")
        {
            _canvas.Use(Line).Drag(100, 100, 300, 100).Drag(300, 100, 300, 300).Editor.Undo();
            Assert.False(Editor.IsClearBrush); // the line that came back has no fill, the next shape has
        }
        else Editor.IsClearBrush = true;
        _canvas.Use(Text).Click(400, 400).Text = "Hello";
        _canvas.Use(Select);
        Assert.Equal(Red, ((SvgText)_canvas.Items[^1].SVGContent.graph!).textColor);
    }

    /// <summary>
    /// Digits name the rectangles from left to right, and a result lists them from back to front.
    /// Grouping 2 and 0 puts the group on top, one step backward brings it below 3, and ungrouping
    /// leaves 1023: the members keep their stacking order, not the order of selection. Pasting does
    /// the same. Delete with nothing selected empties the drawing.
    /// </summary>
    [Theory]
    [InlineData("01", nameof(PaintEditor.HandleFront), "2301")]
    [InlineData("13", nameof(PaintEditor.HandleBack), "1302")]
    [InlineData("01", nameof(PaintEditor.HandleForward), "2013")]
    [InlineData("23", nameof(PaintEditor.HandleBackward), "0231")]
    [InlineData("20", "HandleGroup HandleBackward HandleUngroup", "1023")]
    [InlineData("20", "HandleCopy HandlePaste", "012302")]
    [InlineData("", nameof(PaintEditor.HandleDelete), "")]
    public void Shapes_change_their_order(string selected, string buttons, string expected)
    {
        // Rectangle i starts at x = 200 * i + 50, so a whole division by 200 gives its number
        // back, also for a copy that is pasted a little aside.
        string Order() => string.Concat(_canvas.Items.Select(item => (int)item.BoundingRect.x / 200));
        for (int i = 0; i < 4; i++) _canvas.Use(Rect).Drag(200 * i + 50, 100, 200 * i + 100, 150);
        // Clears what may still be selected, so that only the listed shapes take part.
        _canvas.Use(Select).Editor.ClearSelection();
        foreach (char index in selected) Editor.AddToSelection(_canvas.Items[index - '0']);

        // Buttons are found by name, so they have to be public methods without parameters; a wrong
        // name ends in an exception.
        foreach (string button in buttons.Split(' ')) typeof(PaintEditor).GetMethod(button)!.Invoke(Editor, null);
        Assert.Equal(expected, Order());
        // Each button is one undo step, except copying, which changes nothing. Except also drops
        // repeated names, so a row that presses the same button twice would be undone only once.
        foreach (string _ in buttons.Split(' ').Except(["HandleCopy"])) Editor.Undo();
        Assert.Equal("0123", Order());
    }

    [Theory]
    [InlineData((int)Select, true)]
    [InlineData((int)Brush, false)] // nothing would show it
    [InlineData((int)Reshape, false)] // this marks lines and points
    public void Shapes_that_come_back_from_pixels_are_selected_where_that_is_seen(int tool, bool areSelected)
    {
        _canvas.Use(Rect).Drag(100, 100, 200, 200).Use(Rect).Drag(300, 100, 400, 200).Use((SvgPaintTool)tool);
        // Turns the shapes into pixels; the undo after it has to bring both shapes back.
        Editor.SwitchPaintMode();
        Editor.Undo();
        // CanGroup serves as the sign that the shapes are selected.
        Assert.Equal((2, areSelected), (_canvas.Items.Count, Editor.CanGroup));
    }

    [Fact]
    public void Pasted_copies_fan_out_until_the_next_copy()
    {
        _canvas.Use(Rect).Drag(100, 100, 200, 200).Use(Select).Editor.HandleCopy();
        for (int i = 0; i < 3; i++) Editor.HandlePaste();
        Editor.HandleCopy();
        Editor.HandlePaste();
        // Pastes after the first copy land 10, 20 and 30 below the original. The second copy takes
        // the shape at 130 and starts counting anew, which gives 140; without the new start it
        // would be 170.
        Assert.Equal([100, 110, 120, 130, 140], _canvas.Items.Select(item => item.BoundingRect.y));
    }
}
