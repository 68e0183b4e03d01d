/*
 * Checks the pictures that StageCamera draws, and when it asks to draw again. Tests arrange a
 * TestStage, draw it through its Draw method or a camera of their own, and read single pixels; the
 * stage's middle is at (240, 180) times the scale, and y grows upwards on the stage but downwards
 * in the picture. Several draw more than one frame, because a look that lasts is drawn differently
 * later on. Others cover sharpness in large windows, memory use and HasChanged.
 */
using SkiaSharp;
using Tessary.VM;

namespace Tessary.Tests.Stage;

public class StageCameraTests
{
    /// <summary>A flag of 40 x 20 units, red on the left and blue on the right, flies at (100, 50).</summary>
    private static readonly Dictionary<string, (Action<TestStage, RenderedTarget> Arrange, SKColor Left, SKColor Right,
        SKColor Above)> Looks = new()
        {
            ["plain"] = ((_, _) => { }, SKColors.Red, SKColors.Blue, SKColors.White),
            ["mirrored"] =
            ((_, flag) => { flag.setRotationStyle("left-right"); flag.setDirection(-90); }, SKColors.Blue, SKColors.Red, SKColors.White),
            ["turned up"] = ((_, flag) => flag.setDirection(0), SKColors.White, SKColors.White, SKColors.Blue),
            ["doubled"] = ((_, flag) => flag.setSize(200), SKColors.Red, SKColors.Blue, SKColors.Blue),
            ["half faded"] = ((_, flag) => flag.setEffect("ghost", 50), new(255, 127, 127), new(127, 127, 255), SKColors.White),
            ["other colours"] = ((_, flag) => flag.setEffect("color", 100), SKColors.Cyan, SKColors.Yellow, SKColors.White),
            ["hidden"] = ((_, flag) => flag.setVisible(false), SKColors.White, SKColors.White, SKColors.White),
            ["covered"] = ((stage, _) => stage.AddSprite("cover", 20, 20, SKColors.Lime).setXY(110, 50, false), SKColors.Red, SKColors.Lime,
            SKColors.White),
            ["dragged to the front"] = ((stage, flag) =>
            {
                // The cover has the flag's size and place and was added later, so it hides the
                // flag entirely until the drag brings the flag forward.
                stage.AddSprite("cover", 40, 20, SKColors.Lime).setXY(100, 50, false);
                flag.goToFrontOnDrag();
            }, SKColors.Red, SKColors.Blue, SKColors.White),
            ["stamped"] =
            ((stage, flag) => { stage.Board.DrawStamp(flag); flag.setXY(-100, 0, false); }, SKColors.Red, SKColors.Blue, SKColors.White),
            ["written over by a pen below it"] =
            ((stage, flag) => stage.Board.DrawLine(new(80, 65), new(120, 65), 5), SKColors.Red, SKColors.Blue, SKColors.Black),
        };

    /// <summary>
    /// Gives each look at scale 1 and 2, which makes 22 cases for the 11 looks. Only the name is
    /// passed on; the test finds the rest in Looks.
    /// </summary>
    public static TheoryData<string, int> Cases
    {
        get
        {
            var cases = new TheoryData<string, int>();
            foreach (string look in Looks.Keys)
                foreach (int scale in new[] { 1, 2 }) cases.Add(look, scale);
            return cases;
        }
    }

    [Theory, MemberData(nameof(Cases))]
    public void Flag_looks(string name, int scale)
    {
        using var stage = new TestStage();
        var flag = stage.AddSprite("flag", TestStage.Costume("flag", 40, 20, canvas =>
        {
            canvas.Clear(SKColors.Red);
            canvas.DrawRect(20, 0, 20, 20, new() { Color = SKColors.Blue });
        }));
        // The flag must be in place before Arrange runs, as the stamp, for one, is made where the
        // flag is at that moment.
        flag.setXY(100, 50, false);
        var look = Looks[name];
        look.Arrange(stage, flag);

        // A look that lasts is drawn in another way from the second picture on.
        for (int frame = 0; frame < 3; frame++)
        {
            using var picture = stage.Draw(scale);
            // Turns a stage point into a pixel: (88, 50) at scale 2 is read at (656, 260).
            SKColor At(float x, float y) => picture.GetPixel((int)((240 + x) * scale), (int)((180 - y) * scale));
            // The first two points lie 12 units left and right of the flag's middle, one in each
            // colour. The third is 15 above it: outside the plain flag, which ends 10 above, but
            // inside when the flag is doubled or stands upright. Upright it is only 20 wide, so
            // the side points then show the white backdrop.
            AssertNear(look.Left, At(88, 50));
            AssertNear(look.Right, At(112, 50));
            AssertNear(look.Above, At(105, 65));
        }
    }

    /// <summary>
    /// None of these sizes is exactly 4 to 3: a width of 982 would need a height of 736.5. The
    /// backdrop must still cover each pixel up to the borders, without a light seam from rounding.
    /// </summary>
    [Theory]
    [InlineData(982, 737)]
    [InlineData(899, 675)]
    [InlineData(333, 250)]
    public void The_backdrop_fills_a_stage_of(int width, int height)
    {
        using var stage = new TestStage();
        stage.Stage.Sprite!.addCostume(TestStage.Costume("night", 480, 360, SKColors.Black));
        stage.Stage.CurrentCostume = 1;
        // The backdrop has to ignore the direction, or its corners would leave parts of the stage
        // bare.
        stage.Stage.setDirection(30); // by a script that was copied from a sprite
        using var picture = new SKBitmap(width, height);
        using var canvas = new SKCanvas(picture);
        for (int frame = 0; frame < 2; frame++)
        {
            new StageCamera(stage.Context).Draw(canvas, new SKRect(0, 0, width, height));
            Assert.All(picture.Pixels, pixel => Assert.Equal(SKColors.Black, pixel));
        }
    }

    [Fact]
    public void Picture_of_one_sprite_shows_nothing_else()
    {
        using var stage = new TestStage();
        var hidden = stage.AddSprite("hidden", 20, 10, SKColors.Red);
        stage.AddSprite("cover", 100, 100, SKColors.Blue);
        hidden.setEffect("ghost", 100);
        hidden.setVisible(false);

        // The picture shows the costume in full colour although the sprite is faded out, hidden
        // and covered. Taking it must not leave the sprite visible, which the last assert checks.
        var picture = hidden.GetOnlySelfTexture(clip: false)!;

        Assert.Equal((20, 10), (picture.Width, picture.Height));
        Assert.All(picture.ReadPixels(), pixel => Assert.Equal(new Engine.Rgba(255, 0, 0), pixel));
        Assert.False(hidden.visible);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Pen_lines_are_sharp_in_a_large_window(bool arePutBack)
    {
        using var stage = new TestStage();
        // The stage has already been shown at scale 4 when the line is drawn, so the line can be
        // made for that size.
        stage.Draw(4).Dispose();
        stage.Board.DrawLine(new(-50, 0), new(50, 0), 5); // drawn 4.9 units to either side
        // Lines that were copied, cleared and restored must be as sharp as those just drawn.
        if (arePutBack)
        {
            using PenDrawing lines = stage.Board.Copy()!;
            stage.Board.Clear();
            stage.Board.Restore(lines);
        }

        using var picture = stage.Draw(4);

        // The line reaches 4.9 x 4 = 19.6 pixels from its middle, so 18 is inside and 21 outside.
        // A line drawn small and enlarged would be blurred between them.
        Assert.Equal(SKColors.Black, picture.GetPixel(960, 720 - 18));
        Assert.Equal(SKColors.White, picture.GetPixel(960, 720 - 21));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_recoloured_drawing_or_its_first_stamp_comes_to_rest_sharp_in_a_large_window(bool isStamped)
    {
        using var stage = new TestStage();
        var costume = TestStage.Costume("half", 20, 20, SKColors.Red);
        // A vector picture replaces the bitmap, so that it can be drawn sharply at any scale. Its
        // halves meet at x = 10, the middle of the sprite.
        costume.asset!.assetObj = SpriteTranslater.GetTexture(
            "<svg viewBox='0 0 20 20'><path d='M0 0H20V20H0z' fill='red'/><path d='M10 0H20V20H10z' fill='blue'/></svg>", out _);
        var sprite = stage.AddSprite("half", costume);
        // With the sprite hidden, the colours read below can only come from the stamp.
        sprite.setVisible(!isStamped);
        stage.Draw(4).Dispose();
        sprite.setEffect("color", 100);
        if (isStamped) stage.Board.DrawStamp(sprite);

        var camera = new StageCamera(stage.Context);
        using var picture = new SKBitmap(1920, 1440);
        using var canvas = new SKCanvas(picture);
        // Allows two frames at most for the picture to reach its final form, then HasChanged must
        // be false.
        for (int frame = 0; frame < 2 && camera.HasChanged; frame++) camera.Draw(canvas, picture.Info.Rect);

        Assert.False(camera.HasChanged);
        // These neighbouring pixels lie on either side of the border between the halves. Full cyan
        // next to full yellow means that nothing was blurred by enlarging.
        AssertNear(SKColors.Cyan, picture.GetPixel(959, 720));
        AssertNear(SKColors.Yellow, picture.GetPixel(960, 720));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Drawing_a_busy_stage_takes_no_memory(int scale)
    {
        using var stage = new TestStage();
        var speaker = stage.AddSprite("speaker", 20, 20, SKColors.Red);
        speaker.setEffect("color", 50);
        speaker.ShowTextBubble(Bubble.EBubbleType.Say, "Hello 你好");
        var thinker = stage.AddSprite("thinker", 20, 20, SKColors.Blue);
        thinker.setEffect("ghost", 50);
        thinker.ShowTextBubble(Bubble.EBubbleType.Think, "Hm");
        stage.Board.DrawLine(new(-50, 0), new(50, 0), 5);
        var camera = new StageCamera(stage.Context);
        using var surface = SKSurface.Create(new SKImageInfo(480 * scale, 360 * scale));
        SKCanvas canvas = surface.Canvas;
        // Changes something each time, so the camera has real work to do: x goes back and forth
        // between 0 and 30 and the other sprite makes a quarter turn.
        void Frame()
        {
            speaker.setX(-speaker.X + 30);
            thinker.setDirection(thinker.Direction + 90);
            camera.Draw(canvas, new SKRect(0, 0, 480 * scale, 360 * scale));
        }

        // The two places and four directions repeat after four frames, so eight show each look
        // twice. Whatever is prepared on the first sightings is then ready before memory is
        // measured.
        for (int i = 0; i < 8; i++) Frame(); // each look is seen twice
        Assert.Equal(0, Allocations.AllocatedBy(Frame, times: 20));
    }

    /// <summary>Both are 300 units wide; one has 64 times as many pixels.</summary>
    [Theory]
    [InlineData("whirl")]
    [InlineData("fisheye")]
    [InlineData("mosaic")]
    public void An_effect_looks_the_same_on_a_picture_with_many_pixels(string effect)
    {
        SKColor[] small = Draw(resolution: 1), large = Draw(resolution: 8);
        // Red is enough to compare, since the blue part has none while the flag around it and the
        // white backdrop have it in full. A few pixels along the borders may differ.
        Assert.InRange(small.Zip(large).Count(pair => Math.Abs(pair.First.Red - pair.Second.Red) > 60), 0, small.Length / 100);

        SKColor[] Draw(int resolution)
        {
            using var stage = new TestStage();
            // The costume is told its resolution, so 2400 pixels still make 300 units and both
            // sprites cover the same place.
            var sprite = stage.AddSprite("flag", TestStage.Costume("flag", 300 * resolution, 300 * resolution, canvas =>
            {
                canvas.Clear(SKColors.Red);
                canvas.Scale(resolution);
                canvas.DrawRect(30, 120, 100, 150, new() { Color = SKColors.Blue });
            }, resolution));
            sprite.setXY(120, 40, false); // a part is beside the stage
            sprite.setDirection(60);
            sprite.setEffect(effect, 40);
            using var picture = stage.Draw();
            return picture.Pixels;
        }
    }

    [Fact]
    public void Only_a_stage_that_looks_different_is_to_be_drawn()
    {
        using var stage = new TestStage();
        var sprite = stage.AddSprite("sprite", 20, 10, SKColors.Red);
        var camera = new StageCamera(stage.Context);
        using var bitmap = new SKBitmap(480, 360);
        using var canvas = new SKCanvas(bitmap);
        // Draws first so that earlier changes are settled, then reports whether the action alone
        // calls for a new picture.
        bool Changes(Action action)
        {
            camera.Draw(canvas, new SKRect(0, 0, 480, 360));
            action();
            return camera.HasChanged;
        }

        // makeClone only makes the clone; it reaches the stage when the manager adds it below, and
        // that is the change to be noticed.
        var loaded = (RenderedTarget)sprite.makeClone()!;
        Assert.False(Changes(() => sprite.isTouchingObject("_edge_")));
        Assert.True(Changes(() => stage.Manager.Add(loaded)));
        Assert.True(Changes(() => sprite.setXY(1, 0, false)));
        Assert.True(Changes(() => sprite.setEffect("color", 10)));
        Assert.True(Changes(() => sprite.ShowTextBubble(Bubble.EBubbleType.Say, "Hi")));
        // Relies on the bubble shown by the step before; these checks build on one another in
        // order.
        Assert.True(Changes(sprite.RemoveTextBubble));
        Assert.True(Changes(() => stage.Board.DrawLine(default, default, 1)));
        Assert.True(Changes(() => stage.Manager.Remove(sprite)));
    }

    /// <summary>
    /// Adds up the differences of three channels and ignores alpha. Six leaves room for rounding:
    /// 127 against 128 in two channels counts as 2.
    /// </summary>
    private static void AssertNear(SKColor expected, SKColor actual)
    {
        int distance = Math.Abs(expected.Red - actual.Red) + Math.Abs(expected.Green - actual.Green)
            + Math.Abs(expected.Blue - actual.Blue);
        Assert.True(distance <= 6, $"Expected {expected}, saw {actual}");
    }
}
