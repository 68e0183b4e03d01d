/*
 * Measures the memory that a running stage script takes and demands exactly none. Each row is the
 * body of an endless loop in a small project with two sprites, Cat and Dog. The project is started
 * first, and only then are its slices run under Allocations.AllocatedBy.
 */
using SkiaSharp;
using Tessary.Tests.Stage;

namespace Tessary.Tests.VM;

public class AllocationTests
{
    /// <summary>A game does this in every frame for as long as it is played: garbage would make it stutter.</summary>
    [Theory]
    [InlineData("move(1) right(3) bounce")]
    [InlineData("goto(Dog) towards(Dog) changex(1)")]
    [InlineData("goto(_mouse_) goto(_random_)")]
    [InlineData("costume(red) looks_nextcostume changesize(1) hide show")]
    [InlineData("effect(COLOR, 3) changeeffect(GHOST, 1)")]
    [InlineData("looks_gotofrontback(FRONT_BACK:front) looks_goforwardbackwardlayers(FORWARD_BACKWARD:backward, NUM=1)")]
    [InlineData("if(touching(Dog)) { } if(touching(_edge_)) { } if(pressed(a)) { }")]
    [InlineData("right(3) if(touchingcolor('#0000FF')) { } if(colortouching('#FF0000', '#0000FF')) { }")]
    [InlineData("set(n, distance(Dog)) set(n, of(x position, Dog)) set(n, sensing_timer()) move(1)")]
    [InlineData("pencolor('#00FF00') penparam(color, 7) pensize(2) penup move(1)")]
    [InlineData("pendown move(1) bounce")]
    [InlineData("pendown move(1) penup")]
    [InlineData("glide(0.05, 10, 20) glideto(0, Dog) rest(0)")]
    [InlineData("say(Hello) move(1) bounce")]
    [InlineData("add(1, L) insert(a, 1, L) set(n, and(has(L, b), itemnumber(a, L))) delete(1, L) delete(last, L) move(1)")]
    [InlineData("add(1, L) data_deletealloflist(LIST:L) move(1)")]
    [InlineData("data_showvariable(VARIABLE:n) set(n, sensing_current(CURRENTMENU:YEAR)) move(1)")]
    [InlineData("backdrop(next backdrop) size(100) style(left-right) sound_stopallsounds")]
    [InlineData("set(n, math(sin, mod(random(1, 9), 4))) set(n, contains(letter(1, ab), a)) move(1)")]
    [InlineData("volume(50) soundeffect(PITCH, 10) move(1)")]
    public void A_loop_on_the_stage_takes_no_memory(string body)
    {
        // The doubled braces come out as single ones, so "bounce" becomes "flag forever { bounce
        // }".
        using var project = new TestProject($"flag forever {{ {body} }}");
        // Costumes in pure red and blue give the costume block a name to find and the colour
        // blocks their #FF0000 and #0000FF.
        project.Cat.Sprite!.setCostumes([TestStage.Costume("red", 20, 20, SKColors.Red), TestStage.Costume("blue", 20, 20, SKColors.Blue)]);
        project.Sprite("Dog").Sprite!.setCostumes([TestStage.Costume("blue", 20, 20, SKColors.Blue)]);
        // Starting the script happens outside the measured call, so what the start itself takes is
        // not counted.
        project.Flag();
        // Compares with zero, not with a small limit: in a loop without end even a few bytes a
        // frame add up.
        Assert.Equal(0, Allocations.AllocatedBy(() => project.Slices(1), times: 100));
    }
}
