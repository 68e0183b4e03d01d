/*
 * Runs motion blocks from script text and checks where the sprite ends up and which way it points.
 * Direction 0 is up and 90, the starting value, is right; x and y are counted from the middle of
 * the stage. Most tests look once after the script has run, while the glide test looks after every
 * slice.
 */
using SkiaSharp;
using Tessary.Tests.Stage;

namespace Tessary.Tests.VM;

public class MotionTests
{
    /// <summary>
    /// Directions come back within -180 to 180: 90 + 540 = 630 is reported as -90, and turns by
    /// Infinity or NaN are ignored. In the last row the sprite slides along the bottom and is
    /// turned to 78.6901, five across for one up. Tilted like that the square reaches further down,
    /// so it is lifted to -169 and not just to -171.
    /// </summary>
    [Theory]
    [InlineData("move(10)", "10 0 90")]
    [InlineData("point(0) move(10)", "0 10 0")]
    [InlineData("point(180) move(10)", "0 -10 180")]
    [InlineData("point(-90) sety(0.1) move(10)", "-10 0.1 -90")]
    [InlineData("point(45) move(10)", "7.07107 7.07107 45")]
    [InlineData("right(540)", "0 0 -90")]
    [InlineData("right(Infinity) left(NaN)", "0 0 90")]
    [InlineData("left(100)", "0 0 -10")]
    [InlineData("goto(Dog) changex(1) changey(2)", "31 42 90")]
    [InlineData("goto(Nobody) goto()", "0 0 90")]
    [InlineData("towards(Dog)", "0 0 36.8699")]
    [InlineData("towards(_random_) towards()", "0 0 90")]
    [InlineData("gotoxy(1000, -1000)", "240 -180 90")] // a half stays on the stage
    [InlineData("gotoxy(-1000, 1000)", "-240 180 90")]
    [InlineData("glide(0, 5, 6) move(1)", "6 6 90")]   // arrives at once
    [InlineData("glide(-1, 5, 6)", "5 6 90")]
    [InlineData("glideto(1, Nobody) move(1)", "1 0 90")]
    // At the edge
    [InlineData("setx(200) bounce", "200 0 90")]
    [InlineData("setx(-235) point(-90) bounce", "-231 0 90")]
    [InlineData("gotoxy(-235, 175) point(-90) bounce", "-231 171 90")] // left before top
    [InlineData("gotoxy(235, 175) point(45) bounce", "227 167 135")]   // top before right
    [InlineData("gotoxy(235, -175) point(90) bounce", "231 -171 -90")] // right before bottom
    [InlineData("sety(175) point(0) bounce", "0 171 180")]
    [InlineData("sety(-175) point(90) bounce", "0 -169 78.6901")]      // leaves the edge that it slides along
    public void A_script_brings_the_sprite_to(string script, string expected)
    {
        using var project = new TestProject("flag " + script);
        project.Cat.Sprite!.setCostumes([TestStage.Costume("square", 20, 20, SKColors.Red)]);
        // From the Cat at 0, 0 this is 30 across and 40 up, which gives the 36.8699 degrees of the
        // towards row.
        project.Sprite("Dog").setXY(30, 40, false);
        project.Flag().Frames(12);
        // The invariant culture keeps the decimal point on every machine, and the cut digits hide
        // the rounding of sines and cosines.
        Assert.Equal(expected,
            FormattableString.Invariant($"{project.Cat.X:0.#####} {project.Cat.Y:0.#####} {project.Cat.Direction:0.####}"));
    }

    [Theory]
    [InlineData("glide(1, 31, 0)", true)]
    [InlineData("glide(1, 31, 0)", false)]
    [InlineData("glideto(1, Dog)", true)]
    public void A_glide_moves_evenly(string script, bool visible)
    {
        using var project = new TestProject("flag " + script);
        project.Sprite("Dog").setXY(31, 0, false);
        project.Cat.setVisible(visible);
        project.Flag().Slices(1);
        double first = project.Cat.X;
        // One second takes 31 slices, as a wait does, so 31 units make one unit a slice. Comparing
        // with the first place leaves open where the glide stands after its first slice.
        for (int slice = 1; slice <= 30; slice++) Assert.Equal(first + slice, project.Slices(1).Cat.X, 1e-9);
    }

    [Fact]
    public void A_random_place_is_whole_and_on_the_stage()
    {
        // Each pass moves the sprite and so takes a slice of its own; 60 slices leave ten to
        // spare.
        using var project = new TestProject("flag repeat(50) { goto(_random_) add(motion_xposition(), xs) add(motion_yposition(), ys) }");
        project.Flag().Slices(60);
        AssertSpread("xs", 240);
        AssertSpread("ys", 180);

        void AssertSpread(string list, int edge)
        {
            var values = project.Variable(list).value.ListValue!.ConvertAll(value => value.DoubleValue);
            Assert.All(values, value => Assert.True(double.IsInteger(value) && Math.Abs(value) <= edge));
            // Fifty even draws practically never fall on one side of zero, so a missing sign
            // points to a wrong range.
            Assert.True(values.Max() > 0 && values.Min() < 0 && values.Count == 50);
        }
    }

    [Fact]
    public void A_dragged_sprite_stays_in_the_hand()
    {
        // The move is dropped while the sprite is held, so x stays at 0.
        using var project = new TestProject("flag move(10)");
        project.Cat.dragging = true;
        project.Flag().Frames(2);
        Assert.Equal(0, project.Cat.X);
    }
}
