/*
 * Checks what scripts sense: touch, colours, distances, the pointer, keys, the timer, dates and
 * answers to questions. The tests with scripts build a TestProject, set up sprites or input, click
 * the flag, step some frames and read variables of the stage. The set-up comes before the steps,
 * because scripts advance only while frames are stepped. Dress and Pointer supply known costumes
 * and a known mouse position, so that the expected values can be worked out by hand.
 */
using SkiaSharp;
using Tessary.Framework;
using Tessary.Tests.Stage;
using Tessary.VM;

namespace Tessary.Tests.VM;

public class SensingTests
{
    /// <summary>
    /// On the x axis Cat covers -10 to 10 and Dog 5 to 25, so they overlap. Owl is 50 away, as 30
    /// and 40 are the sides of a right triangle with 50. The pointer at (3, 4) lies on Cat, 5 from
    /// its middle.
    /// </summary>
    [Theory]
    // Cat, red, 20 x 20, stands in the middle; Dog, blue, at (15, 0); Owl, blue, at (30, 40). The stage is white.
    [InlineData("touching(Dog)", "true")]
    [InlineData("touching(Owl)", "false")]
    [InlineData("touching(Nobody)", "false")]
    [InlineData("touching()", "false")]
    [InlineData("touching(_edge_)", "false")]
    [InlineData("touching(_mouse_)", "true")]
    [InlineData("touchingcolor('#0000FF')", "true")]
    [InlineData("touchingcolor('#00FF00')", "false")]
    [InlineData("touchingcolor(no colour)", "false")]
    [InlineData("colortouching('#FF0000', '#0000FF')", "true")]
    [InlineData("colortouching('#00FF00', '#0000FF')", "false")]
    [InlineData("colortouching('#FF0000', no colour)", "false")]
    [InlineData("distance(Owl)", "50")]
    [InlineData("distance(_mouse_)", "5")]
    [InlineData("distance(Nobody)", "10000")]
    [InlineData("join(sensing_mousex(), sensing_mousey())", "34")]
    [InlineData("of(x position, Owl)", "30")]
    [InlineData("of(Y Position, Owl)", "40")]
    [InlineData("of(costume #, Owl)", "1")]
    [InlineData("of(costume name, Owl)", "blue")]
    [InlineData("of(direction, Nobody)", "0")]
    [InlineData("of(backdrop name, _stage_)", "backdrop")]
    [InlineData("of(score, _stage_)", "7")]
    [InlineData("of(Score, _stage_)", "0")]  // variables keep their case
    [InlineData("of(score, Owl)", "0")]      // not one of its own
    [InlineData("sensing_loudness()", "-1")]
    [InlineData("sensing_username()", "")]
    public void A_script_senses(string question, string expected)
    {
        // Storing the script creates score on the stage, so of(score, _stage_) reads 7 while Owl,
        // which has no such variable, gives 0.
        using var project = new TestProject($"flag set(score, 7) set(n, {question})");
        project.Cat.context.stageGesture = new Pointer(3, 4);
        Dress(project.Cat, "red", SKColors.Red);
        Place("Dog", 15, 0);
        Place("Owl", 30, 40);
        project.Flag().Frames(4);
        Assert.Equal(expected, project["n"]);

        void Place(string name, double x, double y)
        {
            RenderedTarget sprite = project.Sprite(name);
            Dress(sprite, "blue", SKColors.Blue);
            sprite.setXY(x, y, false);
        }
    }

    [Fact]
    public void A_script_that_tests_for_touching_goes_on_in_the_next_frame()
    {
        // No sprite Dog exists here, so the test itself has the effect and not its outcome. One
        // turn in each frame makes m 10; one in each slice of two frames would make it 5.
        using var project =
            new TestProject("flag forever { touching(Dog) change(n, 1) }", "flag forever { if(touching(Dog)) { } change(m, 1) }");
        project.Flag().Frames(10);
        Assert.Equal("10", project["m"]);
    }

    [Fact]
    public void Two_questions_are_asked_one_after_the_other()
    {
        using var project = new TestProject("flag ask(Name?) set(cat, answer())");
        // Added after Cat, Dog stands in front and asks first. Until its answer is in, the
        // question of Cat waits and the variable cat still reads 0.
        RenderedTarget dog = project.Sprite("Dog", "flag ask(Age?) set(dog, answer())");
        project.Flag().Frames(3);
        Assert.Equal(("Age?", "Age?"), (project.Runner.CurrentQuestion, dog.textBubble?.Text)); // the front-most sprite begins
        project.Runner.SubmitAnswer("9");
        project.Frames(3);
        Assert.Equal(("9", "0", "Name?"), (project["dog"], project["cat"], project.Runner.CurrentQuestion));
        project.Runner.SubmitAnswer("Tom");
        Assert.Equal("Tom", project.Frames(3)["cat"]);
        Assert.False(project.Runner.IsRunning);
    }

    [Fact]
    public void Keys_and_drag_mode()
    {
        using var project = new TestProject(
            "flag sensing_setdragmode(DRAG_MODE:draggable) set(n, join(pressed(a), join(pressed(any), pressed(b))))");
        // The key goes down before the click and is not released, so a and any read true and b
        // false.
        project.Runner.KeyBoard.KeyDown(Engine.Key.A);
        project.Flag().Frames(3);
        Assert.Equal("truetruefalse", project["n"]);
        Assert.True(project.Cat.draggable);
    }

    [Fact]
    public void The_timer_counts_slices_and_reads_plainly()
    {
        // The first reading comes after 31 slices of 1/30 second, and 31 / 30 is 1.0333. No slice
        // passes between the reset and the second reading, so m is 0.
        using var project = new TestProject("flag wait(1) set(n, sensing_timer()) sensing_resettimer set(m, sensing_timer())");
        project.Flag().Slices(33);
        Assert.Equal(("1.0333", "0"), (project["n"], project["m"]));
    }

    /// <summary>
    /// Sunday counts as 7, although DayOfWeek in .NET numbers it 0. DATE shows that case does not
    /// matter, and an unknown part reads 0.
    /// </summary>
    [Theory]
    [InlineData("dayofweek", 7)]
    [InlineData("DATE", 26)]
    [InlineData("month", 7)]
    [InlineData("hour", 15)]
    [InlineData("second", 30)]
    [InlineData("century", 0)]
    public void The_date_has_a(string part, long expected) =>
        Assert.Equal(expected, Sensing_Current.Read(part, new DateTime(2026, 7, 26, 15, 0, 30))); // a Sunday

    /// <summary>
    /// One day and twelve hours after the start of 2000 make 1.5.
    /// </summary>
    [Fact]
    public void Days_since_2000_have_fractions() =>
        Assert.Equal(1.5, Sensing_Days_Since2000.DaysUntil(new DateTime(2000, 1, 2, 12, 0, 0, DateTimeKind.Utc)));

    /// <summary>
    /// The target gets a single costume, which is why the costume number of Owl is 1.
    /// </summary>
    private static void Dress(RenderedTarget target, string costume, SKColor colour) =>
        target.Sprite!.setCostumes([TestStage.Costume(costume, 20, 20, colour)]);

    /// <summary>
    /// A mouse that rests at one point, with or without clamping, and drags no sprite.
    /// </summary>
    private sealed class Pointer(int x, int y) : IStageGesture
    {
        public Vector2I CurMousePos => new(x, y);

        public Vector2I GetCoordinate(bool clamp) => new(x, y);

        public bool CanDrag(RenderedTarget sprite) => false;
    }
}
