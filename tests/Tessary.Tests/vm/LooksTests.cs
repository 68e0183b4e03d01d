/*
 * Runs looks blocks from script text and checks what the sprite or the stage then shows: costume,
 * backdrop, effects, size, speech bubble and layer. Each test builds a project, gives it the
 * pictures or extra sprites it needs, raises the green flag and lets a fixed number of frames or
 * slices pass before it looks. Values that only a block can report are first stored in the
 * variable n or the list L by the script itself.
 */
using SkiaSharp;
using Tessary.Tests.Stage;
using Tessary.VM;

namespace Tessary.Tests.VM;

public class LooksTests
{
    /// <summary>
    /// A calculated number counts round the costumes: 0 is the last and 4 of 3 the first again,
    /// while an infinite one gives the first. Typed text is tried as a name too, and one that fits
    /// nothing changes nothing. Ghost ends at 100 and brightness at -100, but color runs on to 500.
    /// The reported size is rounded: 100.5 reads 100 and 101.5 reads 102.
    /// </summary>
    [Theory]
    // Costumes "a", "2", "c" and three backdrops of the same names; "a" is shown
    [InlineData("costume(plus(0, 0))", "c")]
    [InlineData("costume(plus(2, 0))", "2")]
    [InlineData("costume(plus(4, 0))", "a")]
    [InlineData("costume(c)", "c")]
    [InlineData("costume(3)", "c")]
    [InlineData("costume(2)", "2")]
    [InlineData("costume(1) costume(nothing)", "a")]
    [InlineData("costume(c) costume(over(1, 0))", "a")]
    [InlineData("costume(c) costume()", "c")]
    [InlineData("costume(c) looks_nextcostume", "a")]
    [InlineData("set(n, looks_costumenumbername(NUMBER_NAME:number))", "a", "1")]
    [InlineData("set(n, looks_costumenumbername(NUMBER_NAME:name))", "a", "a")]
    [InlineData("backdrop(previous backdrop) set(n, looks_backdropnumbername(NUMBER_NAME:name))", "a", "c")]
    [InlineData("backdrop(next backdrop) set(n, looks_backdropnumbername(NUMBER_NAME:number))", "a", "2")]
    [InlineData("backdrop(nothing) set(n, looks_backdropnumbername(NUMBER_NAME:number))", "a", "1")]
    [InlineData("backdropwait(nothing) set(n, looks_backdropnumbername(NUMBER_NAME:number))", "a", "3")]
    [InlineData("looks_nextbackdrop set(n, looks_backdropnumbername(NUMBER_NAME:number))", "a", "2")]
    // Effects and size
    [InlineData("changeeffect(GHOST, 150)", "a", "0", 100, "ghost")]
    [InlineData("effect(BRIGHTNESS, -300)", "a", "0", -100, "brightness")]
    [InlineData("effect(COLOR, 400) changeeffect(COLOR, 100)", "a", "0", 500, "color")]
    [InlineData("effect(COLOR, 400) changeeffect(COLOR, abc)", "a", "0", 400, "color")]
    [InlineData("effect(COLOR, 400) effect(COLOR, abc)", "a", "0", 0, "color")]
    [InlineData("effect(COLOR, 400) looks_cleargraphiceffects", "a", "0", 0, "color")]
    [InlineData("effect(NOTHING, 1) size(100.5) set(n, looks_size())", "a", "100")]
    [InlineData("size(100) changesize(1.5) changesize(abc) set(n, looks_size())", "a", "102")]
    [InlineData("size('') set(n, looks_size())", "a", "25")] // 5 of 20 units
    public void A_script_shows(string script, string costume, string n = "0", float value = 0, string effect = "whirl")
    {
        using var project = new TestProject("flag set(n, 0) " + script);
        AddCostumes(project.Cat, 20);
        AddCostumes(project.Stage, 20);
        // The stage has a backdrop from the start and setCostumes adds to it. Without this removal
        // the numbers in the rows would all be one too low.
        project.Stage.deleteCostume(0);
        project.Flag().Frames(12);
        Assert.Equal(costume, project.Cat.getCurrentCostume().name);
        Assert.Equal(n, project["n"]);
        Assert.Equal(value, project.Cat.effects[effect]);
    }

    /// <summary>
    /// A calculated number is said with two decimals at most, so -0.001 reads 0 without a sign,
    /// while think keeps the digits. Empty text takes the bubble away. A timed bubble of zero
    /// seconds replaces Hello and is gone after three slices; one of negative length leaves Hello
    /// alone.
    /// </summary>
    [Theory]
    [InlineData("say(over(6.28318, 2))", "3.14")]
    [InlineData("say(over(5, 2))", "2.5")]
    [InlineData("say(over(-1, 1000))", "0")]
    [InlineData("say(3.14159)", "3.14159")] // as typed
    [InlineData("think(over(6.28318, 2))", "3.14159")]
    [InlineData("say(Hello) say('')", null)]
    [InlineData("sayfor(2, Hello)", "Hello")]
    [InlineData("say(Hello) sayfor(0, x)", null)]
    [InlineData("say(Hello) sayfor(-1, x)", "Hello")]
    public void A_bubble_reads(string script, string? expected)
    {
        using var project = new TestProject("flag " + script);
        project.Flag().Slices(3);
        Assert.Equal(expected, project.Cat.textBubble?.Text);
    }

    [Fact]
    public void A_timed_bubble_lasts_as_long_as_its_script_waits()
    {
        using var project = new TestProject("flag sayfor(2, Hello) set(done, 1)");
        // Two seconds are 60 slices and a wait takes one more, so the script is still waiting here
        // and the bubble has to survive an update. Three slices later both are over.
        project.Flag().Slices(60);
        Assert.Equal("0", project["done"]);
        project.Cat.UpdateTextBubble();
        Assert.NotNull(project.Cat.textBubble);
        project.Slices(3).Cat.UpdateTextBubble();
        Assert.Equal("1", project["done"]);
        Assert.Null(project.Cat.textBubble);
    }

    [Fact]
    public void Backdrops_start_scripts()
    {
        // The bar comes before b because a plain switch lets its script go on first. The waiting
        // switch holds "end" back until the script for c has finished its own 0.1 seconds.
        using var project = new TestProject(
            "flag backdrop(b) set(n, join(var(n), '|')) wait(0.5) backdropwait(c) set(n, join(var(n), end))",
            "event_whenbackdropswitchesto(BACKDROP:b) set(n, join(var(n), b))",
            "event_whenbackdropswitchesto(BACKDROP:c) wait(0.1) set(n, join(var(n), c))");
        project.Stage.Sprite!.setCostumes([Picture("b", 480), Picture("c", 480)]);
        // A variable starts as 0, which join would keep as the first character.
        project.Variable("n").value = "";
        project.Flag().Slices(40);
        Assert.Equal("|bcend", project["n"]);
    }

    [Fact]
    public void Every_other_backdrop_can_come_next_at_random()
    {
        using var project =
            new TestProject("flag repeat(100) { backdrop(random backdrop) add(looks_backdropnumbername(NUMBER_NAME:number), L) }");
        // Added to the one the stage already has, these make three backdrops, which allow 3 * 2 =
        // 6 different steps from one to another.
        project.Stage.Sprite!.setCostumes([Picture("b", 480), Picture("c", 480)]);
        project.Flag().Slices(110);
        var shown = project.Variable("L").value.ListValue!.ConvertAll(value => value.IntValue);
        // Pairs each number with the one after it. The 100 passes give 99 steps, enough for all
        // six kinds to turn up.
        var steps = shown.Zip(shown.Skip(1)).ToHashSet();
        Assert.Equal(6, steps.Count);
        Assert.DoesNotContain(steps, step => step.First == step.Second);
    }

    /// <summary>
    /// The order runs from back to front, and the Cat starts behind Dog and Owl. Layer counts are
    /// rounded down: 1.7 forward is one place, but -1.2 backward is -2 and so two places forward. A
    /// huge count stops at the front.
    /// </summary>
    [Theory]
    [InlineData("looks_gotofrontback(FRONT_BACK:back)", "Cat Dog Owl")]
    [InlineData("looks_gotofrontback(FRONT_BACK:front)", "Dog Owl Cat")]
    [InlineData("looks_goforwardbackwardlayers(FORWARD_BACKWARD:forward, NUM=1.7)", "Dog Cat Owl")]
    [InlineData("looks_gotofrontback(FRONT_BACK:front) looks_goforwardbackwardlayers(FORWARD_BACKWARD:backward, NUM=1)", "Dog Cat Owl")]
    [InlineData("looks_goforwardbackwardlayers(FORWARD_BACKWARD:backward, NUM=-1.2)", "Dog Owl Cat")]
    [InlineData("looks_goforwardbackwardlayers(FORWARD_BACKWARD:forward, NUM=1e99)", "Dog Owl Cat")]
    public void Layers_change(string script, string expected)
    {
        using var project = new TestProject("flag " + script);
        project.Sprite("Dog");
        project.Sprite("Owl");
        project.Flag().Frames(4);
        // The first two entries lie behind the three sprites and are passed over.
        Assert.Equal(expected, string.Join(' ', project.Targets.targetsLayerOrder.Skip(2).Select(target => target.GetName())));
    }

    private static void AddCostumes(RenderedTarget target, int size) =>
        target.Sprite!.setCostumes([Picture("a", size), Picture("2", size), Picture("c", size)]);

    private static Tessary.Projects.CostumeData Picture(string name, int size) => TestStage.Costume(name, size, size, SKColors.Red);
}
