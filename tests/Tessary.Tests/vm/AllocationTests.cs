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
    [InlineData("volume(50) soundeffect(PITCH, 10) move(1)")]
    public void A_loop_on_the_stage_takes_no_memory(string body)
    {
        using var project = new TestProject($"flag forever {{ {body} }}");
        project.Cat.Sprite!.setCostumes([TestStage.Costume("red", 20, 20, SKColors.Red), TestStage.Costume("blue", 20, 20, SKColors.Blue)]);
        project.Sprite("Dog").Sprite!.setCostumes([TestStage.Costume("blue", 20, 20, SKColors.Blue)]);
        project.Flag();
        Assert.Equal(0, Allocations.AllocatedBy(() => project.Slices(1), times: 100));
    }
}
