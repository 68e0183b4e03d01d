/*
 * Checks what sprites feel of other sprites, colours, pen lines, stamps, bubbles and the edge.
 * Each test builds its own TestStage, places simple shapes whose overlap can be worked out by
 * hand, and asks the targets. Two tables pair a name with an action and the expected answer; the
 * theories receive just the names and look the rest up. Many tests ask once before a change and
 * once after it, so an answer that is kept too long makes them fail. One test compares the answers
 * with a rendered picture, point by point.
 */
using SkiaSharp;
using Tessary.VM;

namespace Tessary.Tests.Stage;

public class TouchingTests
{
    private static readonly uint Blue = Color.hexToRgb("#0000ff");
    private static readonly uint Red = Color.hexToRgb("#ff0000");
    private static readonly uint White = Color.hexToRgb("#ffffff");

    /// <summary>
    /// A bar of 80 x 10 units, of which only the left half can be seen, lies at the centre; a square of 20 lies at (25, 0).
    /// </summary>
    private static readonly Dictionary<string, (Action<RenderedTarget, RenderedTarget> Arrange, bool Touches)> Situations = new()
    {
        ["beside the visible half"] = ((_, _) => { }, false),
        ["on the visible half"] = ((_, square) => square.setXY(-25, 0, false), true),
        ["mirrored"] = ((bar, _) => { bar.setRotationStyle("left-right"); bar.setDirection(-90); }, true),
        ["turned away"] = ((bar, square) => { square.setXY(-25, 0, false); bar.setDirection(0); }, false),
        ["turned onto it"] = ((bar, square) => { square.setXY(0, -30, false); bar.setDirection(0); }, true),
        ["style keeps it from turning"] =
            ((bar, square) => { square.setXY(0, -30, false); bar.setRotationStyle("don't rotate"); bar.setDirection(0); }, false),
        ["grown onto it"] = ((bar, square) => { square.setXY(-55, 0, false); bar.setSize(200); }, true),
        ["shrunk away"] = ((bar, square) => { square.setXY(-40, 0, false); bar.setSize(50); }, false),
        ["fisheye leaves no hole"] = ((bar, square) => { square.setXY(-25, 0, false); bar.setEffect("fisheye", 100); }, true),
        ["mosaic fills the right half"] = ((bar, _) => bar.setEffect("mosaic", 10), true),
        ["ghost can still be felt"] = ((bar, square) => { square.setXY(-25, 0, false); bar.setEffect("ghost", 100); }, true),
        ["hidden"] = ((bar, square) => { square.setXY(-25, 0, false); bar.setVisible(false); }, false),
        ["hidden itself"] = ((_, square) => { square.setXY(-25, 0, false); square.setVisible(false); }, false),
        ["dragged by a child"] = ((bar, square) => { square.setXY(-25, 0, false); bar.dragging = true; }, false),
    };

    /// <summary>
    /// Names alone are handed to the theory, which fetches the delegate and the expected answer
    /// from the table; a new entry there becomes a new case without further work.
    /// </summary>
    public static TheoryData<string> SituationNames => [.. Situations.Keys];

    [Theory, MemberData(nameof(SituationNames))]
    public void Sprite_touches_what_can_be_seen_of_another(string situation)
    {
        using var stage = new TestStage();
        // The bar covers x from -40 to 40 and y from -5 to 5, but paint lies only on x from -40 to
        // 0. Its alpha of 128 shows that half-transparent paint counts as well.
        var bar = stage.AddSprite("bar",
            TestStage.Costume("bar", 80, 10, canvas => canvas.DrawRect(0, 0, 40, 10, new() { Color = new(255, 0, 0, 128) })));
        var square = stage.AddSprite("square", 20, 20, SKColors.Blue);
        square.setXY(25, 0, false);
        // The square covers x from 15 to 35, inside the bar's box but over its empty half. Asking
        // now also means that the later answer has to take account of the arrangement.
        Assert.False(square.isTouchingObject("bar"));

        // For example, a size of 200 stretches the paint to x from -80 to 0, which reaches the
        // square at -65 to -45. Direction 0 swings the painted half down to y from -40 to 0, so a
        // square at (0, -30) is touched and one at (-25, 0) is not.
        Situations[situation].Arrange(bar, square);

        Assert.Equal(Situations[situation].Touches, square.isTouchingObject("bar"));
        Assert.False(square.isTouchingObject("nobody"));
    }

    [Theory]
    [InlineData("ghost 0")]
    [InlineData("direction 30")]
    [InlineData("direction -120, size 37")]
    [InlineData("mirrored, size 210")]
    [InlineData("ghost 50")]
    [InlineData("fisheye 60")]
    [InlineData("whirl 150, direction 45")]
    [InlineData("mosaic 20, color 60")]
    public void A_sprite_is_felt_where_and_as_it_is_seen(string look)
    {
        using var stage = new TestStage();
        // The hole lies off the middle and the oval is off centre in its costume, so a look that
        // is mirrored or turned the wrong way doesn't match the picture. The alpha of 140 lets
        // white shine through and puts the mixing of colours to the test.
        var moon = stage.AddSprite("moon", TestStage.Costume("moon", 90, 70, canvas =>
        {
            canvas.DrawOval(40, 35, 40, 30, new() { Color = new(200, 90, 0, 140) });
            canvas.DrawCircle(60, 25, 15, new() { BlendMode = SKBlendMode.Clear });
        }));
        // "direction -120, size 37" becomes the pairs (direction, -120) and (size, 37). "mirrored"
        // carries no number and must not reach int.Parse; other words are taken as names of
        // effects.
        foreach (string[] change in look.Split(", ").Select(change => change.Split(' ')))
        {
            if (change[0] == "direction") moon.setDirection(int.Parse(change[1]));
            else if (change[0] == "size") moon.setSize(int.Parse(change[1]));
            else if (change[0] != "mirrored") moon.setEffect(change[0], int.Parse(change[1]));
            else
            {
                moon.setRotationStyle("left-right");
                moon.setDirection(-90);
            }
        }
        using var picture = stage.Draw();
        // The colour samples below read the drawable directly, so its attributes are brought up to
        // date before the loop.
        moon.drawable.updateCPURenderAttributes();
        int felt = 0, wrong = 0;
        // The box begins inside out, left 100 and right -100, so that the first union takes on the
        // place of the first point.
        var seenBox = new Rectangle(100, -100, 100, -100);
        for (int y = -100; y < 100; y++)
        {
            for (int x = -100; x < 100; x++)
            {
                // Places lie between pixels, so the ones around have their say.
                int seen = 0, alike = 0;
                // Stage units have their origin in the middle with y upwards, the bitmap at its
                // top left with y downwards. The place (0, 0) thus maps to pixel (240, 179), and
                // the nine pixels tried below run from (239, 178) to (241, 180).
                var colour = picture.GetPixel(240 + x, 179 - y);
                for (int i = 0; i < 9; i++)
                {
                    var near = picture.GetPixel(239 + x + i % 3, 178 - y + i / 3);
                    if (near != SKColors.White) seen++;
                    if (near == colour) alike++;
                }
                bool isFelt = moon.isTouchingPoint(x, y);
                if (isFelt) felt++;
                // A felt place is wrong only if none of the nine pixels is painted, an unfelt one
                // only if all nine are. Places on an outline may go either way.
                if (isFelt ? seen == 0 : seen == 9) wrong++;
                if (seen == 9) seenBox = Rectangle.union(seenBox, new(x, x, y, y));
                // Colours are compared only inside an even area, because smoothed edges in the
                // picture hold mixtures that a single sample needn't match.
                if (alike == 9 && !IsNear(Drawable.sampleColor4b(x, y, moon.drawable, 0), colour)) wrong++;
            }
        }
        // Without this lower bound, a sprite that is hardly felt could pass unnoticed. The next
        // line allows one wrong place in fifty felt ones, so 6 for 300.
        Assert.True(felt > 300);
        Assert.InRange(wrong, 0, felt / 50);
        // The stage's edge is touched by this box.
        var box = moon.getBounds();
        // Each difference is positive where the bounds reach beyond the painted area. They may lie
        // up to 2 units inside it or 4 outside.
        Assert.All(new[] { seenBox.left - box.left, box.right - seenBox.right, seenBox.bottom - box.bottom, box.top - seenBox.top },
            distance => Assert.InRange(distance, -2, 4));

        // The sample's channels are already multiplied by its alpha, so adding 255 - alpha lays it
        // on white, as in the picture. With alpha 140, a red of 200 is stored as about 110, and
        // 110 + 115 gives the 225 that is seen. The three differences together must stay below 12.
        static bool IsNear(uint sample, SKColor seen)
        {
            int white = 255 - Color.Alpha(sample);
            return Math.Abs(Color.Red(sample) + white - seen.Red) + Math.Abs(Color.Green(sample) + white - seen.Green)
                + Math.Abs(Color.Blue(sample) + white - seen.Blue) < 12;
        }
    }

    /// <summary>A red sprite of 20 x 20 units rests at the centre, behind a blue one that reaches over it from the right.</summary>
    private static readonly Dictionary<string, (uint Colour, bool Before, Action<TestStage, RenderedTarget> Change)> Changes = new()
    {
        ["other leaves"] = (Blue, true, (_, blue) => blue.setXY(100, 0, false)),
        ["other hides"] = (Blue, true, (_, blue) => blue.setVisible(false)),
        ["other shrinks"] = (Blue, true, (_, blue) => blue.setSize(20)),
        ["other turns"] = (Blue, true, (_, blue) => blue.setDirection(0)),
        ["other changes colour"] = (Blue, true, (_, blue) => blue.setEffect("color", 100)),
        ["other gets its colour back"] = (Red, false, (_, blue) => blue.setEffect("color", 66)),
        ["other fades"] = (Blue, true, (_, blue) => blue.setEffect("ghost", 100)),
        ["other changes costume"] = (Red, false, (_, blue) => blue.CurrentCostume = 1),
        ["other is deleted"] = (Blue, true, (stage, blue) => stage.Manager.Remove(blue)),
        ["pen draws"] = (Color.hexToRgb("#00ff00"), false, (stage, _) => DrawGreen(stage)),
        ["backdrop changes"] = (White, true, (stage, _) =>
        {
            // The new costume takes index 1 behind the white backdrop and shows only once it is
            // chosen. The red sprite then has black instead of white around it.
            stage.Stage.Sprite!.addCostume(TestStage.Costume("night", 480, 360, SKColors.Black));
            stage.Stage.CurrentCostume = 1;
        }
        ),
        ["third goes in front"] = (Blue, true, (stage, blue) => stage.Manager.GetTargetByName("cover")!.goToFront()),
        ["third goes behind"] = (Color.hexToRgb("#ffff00"), false, (stage, blue) => blue.goBackwardLayers(1)),
    };

    public static TheoryData<string> ChangeNames => [.. Changes.Keys];

    /// <summary>
    /// Every entry in the table is chosen so that its change turns the answer round, which is why
    /// one expected value serves both before and after.
    /// </summary>
    [Theory, MemberData(nameof(ChangeNames))]
    public void Answer_about_a_colour_follows_every_change(string name)
    {
        using var stage = new TestStage();
        // Cover is added before blue and lies behind it at the same place, so yellow can't be felt
        // until blue goes back a layer.
        var cover = stage.AddSprite("cover", 60, 20, SKColors.Yellow);
        var blue =
            stage.AddSprite("blue", TestStage.Costume("blue", 60, 20, SKColors.Blue), TestStage.Costume("red", 60, 20, SKColors.Red));
        var sprite = stage.AddSprite("sprite", 20, 20, SKColors.Red);
        cover.setXY(35, 0, false);
        // Blue covers x from 5 to 65 and the sprite -10 to 10, an overlap of 5 units. Shrunk to 20
        // percent, blue covers only 29 to 41; turned upright, 25 to 45. Both leave the sprite
        // free.
        blue.setXY(35, 0, false);
        var (colour, before, change) = Changes[name];
        Assert.Equal(before, sprite.isTouchingColor(colour));
        // Asked again with nothing changed, the answer must stay the same, whether it is worked
        // out anew or remembered.
        Assert.Equal(before, sprite.isTouchingColor(colour));

        change(stage, blue);

        Assert.Equal(!before, sprite.isTouchingColor(colour));
    }

    [Fact]
    public void Erased_pen_lines_and_closed_bubbles_are_felt_no_more()
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("sprite", 20, 20, SKColors.Red);
        DrawGreen(stage);
        Assert.True(sprite.isTouchingColor(Color.hexToRgb("#00ff00")));
        stage.Board.Clear();
        Assert.False(sprite.isTouchingColor(Color.hexToRgb("#00ff00")));

        // A bubble brings white with it, which couldn't be told from the white backdrop. A black
        // one is put up first, and the check before the bubble opens confirms that no white is
        // left.
        stage.Stage.Sprite!.addCostume(TestStage.Costume("night", 480, 360, SKColors.Black));
        stage.Stage.CurrentCostume = 1;
        var speaker = stage.AddSprite("speaker", 10, 10, SKColors.Blue);
        speaker.setXY(-50, -25, false);
        Assert.False(sprite.isTouchingColor(White));
        speaker.ShowTextBubble(Bubble.EBubbleType.Say, "Hello there");
        Assert.True(sprite.isTouchingColor(White));
        speaker.RemoveTextBubble();
        Assert.False(sprite.isTouchingColor(White));
    }

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(-100, 100, false)] // inside the box around the line, but far from it
    [InlineData(110, 110, true)]   // under its round end
    public void A_pen_line_ends_the_known_answers_only_of_sprites_that_it_crosses(int x, int y, bool isCrossed)
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("sprite", 20, 20, SKColors.Red);
        sprite.setXY(x, y, false);
        // This first question leaves a known answer behind. Without it, the flag checked below
        // would say nothing about the line.
        Assert.False(sprite.isTouchingColor(Color.Black));
        stage.Board.DrawLine(new(-100, -100), new(100, 100), 5);
        // The flag is read before the next question, while it still shows what the line did. The
        // sprite at (-100, 100) is some 141 units from the line; the one at (110, 110) has its
        // corner on the line's end at (100, 100).
        Assert.Equal(isCrossed, sprite.drawable.RegionDirty);
        Assert.Equal(isCrossed, sprite.isTouchingColor(Color.Black));
    }

    [Fact]
    public void A_stamp_is_felt_where_a_dragged_sprite_leaves_it()
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("sprite", 20, 20, SKColors.Red);
        sprite.setXY(100, 0, false);
        var stamper = stage.AddSprite("stamper", 20, 20, SKColors.Black);
        Assert.False(sprite.isTouchingColor(Color.Black));
        stamper.dragging = true;
        // The stamper was added at the centre and is moved while being dragged. The stamp has to
        // land at (100, 0), over the sprite, and not where the drag began.
        stamper.setMoving(100, 0);
        stage.Board.DrawStamp(stamper);
        Assert.True(sprite.isTouchingColor(Color.Black));
    }

    [Fact]
    public void Faded_sprites_mix_their_colours_front_first()
    {
        using var stage = new TestStage();
        stage.AddSprite("back", 20, 20, new SKColor(0, 0, 255, 128));
        stage.AddSprite("mist", 20, 20, new SKColor(0, 0, 0, 7)); // too weak to count
        stage.AddSprite("front", 20, 20, new SKColor(255, 0, 0, 128));
        // The feeler is the one that asks, so its lime is no part of the mixture.
        var feeler = stage.AddSprite("feeler", 4, 4, SKColors.Lime);

        uint seen = RenderHelper.sampleColor3b(0, 0, stage.Manager.candidatesTouching(feeler, stage.Manager.targetsLayerOrder));

        // Front gives red 128; back gives half of the remaining half, blue 63; white fills up the
        // last 63 in each channel. That makes 191, 63 and 126, or BF, 3F and 7E. Had the mist
        // counted, green and blue would be darker.
        Assert.Equal("#BF3F7E", Color.rgbToHex(seen)); // half red, a quarter blue, a quarter white
        Assert.True(feeler.isTouchingColor(seen));
    }

    [Fact]
    public void Own_colour_touches_another_only_where_it_lies()
    {
        using var stage = new TestStage();
        stage.AddSprite("blue", 20, 20, SKColors.Blue).setXY(-30, 0, false);
        // The flag is red from x = -30 to 0 and lime from 0 to 30. The blue square covers -40 to
        // -20, so it meets red only.
        var flag = stage.AddSprite("flag", TestStage.Costume("flag", 60, 20, canvas =>
        {
            canvas.Clear(SKColors.Red);
            canvas.DrawRect(30, 0, 30, 20, new() { Color = SKColors.Lime });
        }));
        Assert.True(flag.colorIsTouchingColor(Blue, Red));
        Assert.False(flag.colorIsTouchingColor(Blue, Color.hexToRgb("#00ff00")));
        flag.setEffect("ghost", 90); // fading doesn't change which colour it is
        Assert.True(flag.colorIsTouchingColor(Blue, Red));
    }

    [Fact]
    public void Clones_touch_each_other_and_the_edge()
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("sprite", 20, 20, SKColors.Red);
        // A sprite has its own name but doesn't touch itself; it takes a second target of that
        // name, such as a clone, to make this true.
        Assert.False(sprite.isTouchingObject("sprite"));
        var clone = stage.Clone(sprite);
        Assert.True(sprite.isTouchingObject("sprite"));
        Assert.True(clone.isTouchingObject("sprite"));
        Assert.False(clone.isTouchingObject("_edge_"));
        // With a half width of 10 the clone now reaches to 242, past the stage's edge at 240, and
        // is far from the sprite.
        clone.setXY(232, 0, false);
        Assert.True(clone.isTouchingObject("_edge_"));
        Assert.False(sprite.isTouchingObject("sprite"));
    }

    private static void DrawGreen(TestStage stage)
    {
        var pen = new PenState { color = SKColors.Lime, diameter = 10 };
        var move = new TargetMoveData();
        move.Set(-50, 0, 50, 0, false);
        stage.Board.HandleTargetMove(move, pen);
    }
}
