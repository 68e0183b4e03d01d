/*
 * Checks how sprites walk, jump, pick up and attack on a grid of cells 40 steps wide, with the
 * hats, the time and the reporters that belong to it. Level builds a small course from a row of
 * signs and gives the targets a script under each of the Hats, which waits a moment and then
 * writes target and hat into the list L. The cat's script adds "end" itself, so the order in L
 * shows whether it waited. Cells count from 0 in XIndex and YIndex but from 1 in the blocks: the
 * cell to the right of the cat at (1, 2) is X=3, Y=3 there.
 */
using Tessary.Tests.VM;
using Tessary.VM;

namespace Tessary.Tests.Lessons;

public sealed class ChallengeTests
{
    /// <summary>
    /// These complete opcodes that begin with challenge_when, so their spelling, small letters
    /// included, has to stay.
    /// </summary>
    private static readonly string[] Hats = ["MoveFail", "JumpFail", "Overlap", "Through", "bepickedup", "beattacked", "Start"];

    // The row is drawn from column 2 on: C is the cat, "." road, "#" wall, "~" can only be jumped over.
    // Sprites stand on walls: "o" lets others on and over, "x" neither, "p" can be picked up, "a" attacked.
    [Theory]
    [InlineData("C..", "step(Right)", 1, 1, "")]
    [InlineData("C#", "step(Right)", 0, 0, "Stage.MoveFail")]
    [InlineData("C..#.", "steps(Right, 4)", 2, 2, "Stage.MoveFail")]
    [InlineData("C..", "steps(Left, 0)", 0, 0, "")]
    [InlineData("Co.", "steps(Right, 2)", 2, 2, "o.Overlap")]
    [InlineData("Cx", "step(Right)", 0, 0, "x.MoveFail")]
    [InlineData("C.", "allow(Overlap, False) step(Right)", 1, 1, "Cat.MoveFail")]
    [InlineData("C~.", "jump(Right)", 2, 2, "")]
    [InlineData("Cop", "jump(Right)", 2, 2, "o.Through p.Overlap")]
    [InlineData("Cx.", "jump(Right)", 0, 0, "x.JumpFail")]
    [InlineData("C.~", "jump(Right)", 0, 0, "Stage.JumpFail")]
    [InlineData("Cp", "pickup(Right) attack(Right)", 0, 0, "p.bepickedup")]
    [InlineData("Ca", "pickup(Right) attack(Right)", 0, 0, "a.beattacked")]
    [InlineData("Cp", "step(Right) pickup(Center)", 1, 1, "p.Overlap p.bepickedup")]
    [InlineData("Co", "challenge_start", 0, 0, "o.Start Cat.Start Stage.Start")]
    [InlineData("C.", "challenge_setGridType(X=3, Y=3, ATTRIBUTE:Overlap, AVAILABLE:False) step(Right)", 0, 0, "Stage.MoveFail")]
    [InlineData("C#", "mark(3, 3, Road, sand) step(Right)", 1, 1, "")]
    public void The_cat_moves_and_the_hats_it_meets_end_before_it_goes_on(string row, string script, int cells, int moves, string heard)
    {
        using var project = Level(row, $"flag {script} add(end, L)");
        project.Flag().Slices(150);
        // Trim takes away the leading space when no hat is heard.
        Assert.Equal($"{heard} end".Trim(), project["L"]);
        // A jump over one cell counts as two moves.
        Assert.Equal((1 + cells, 2, moves), (project.Cat.XIndex, project.Cat.YIndex, project.Cat.MoveCount));
        // Column 1 has its middle at -240 + 40 + 20 = -180, and row 2 at -180 + 80 + 20 = -80.
        Assert.Equal((-180 + 40.0 * cells, -80.0, 90.0), (project.Cat.X, project.Cat.Y, project.Cat.Direction));
    }

    /// <summary>
    /// From the first direction of 90, a quarter turn adds 16 slices to the 16 of a step and a half
    /// turn adds 31. With speeds of 0 and -1, turning and walking take no slices.
    /// </summary>
    [Theory]
    [InlineData("step(Right)", 16)]
    [InlineData("point(0) step(Right)", 32)]
    [InlineData("point(-90) step(Right)", 47)]
    [InlineData("jump(Right)", 33)]
    [InlineData("pickup(Center)", 16)]
    [InlineData("speed(move, 0) speed(turn, -1) point(0) steps(Right, 2)", 0)]
    [InlineData("speed(attack, 1) attack(Right)", 31)]
    [InlineData("challenge_waitAndPlayAnimation(DURATION=1, ANIMATION:Celebrating)", 31)]
    public void Actions_take_their_time_in_slices(string script, int slices)
    {
        using var project = Level("C..", $"flag {script} set(done, 1)");
        project.Flag().Frames(1);
        int start = Tessary.VM.Timer.CurrentTimeSlice;
        // The bound of 200 frames keeps a script that does not finish from hanging the test.
        for (int frame = 0; frame < 200 && project["done"] == "0"; frame++) project.Frames(1);
        Assert.Equal(slices, Tessary.VM.Timer.CurrentTimeSlice - start);
    }

    [Theory]
    [InlineData("isat(Right, o)", "true")]
    [InlineData("isat(Right, _empty_)", "false")]
    [InlineData("isat(Up, _empty_)", "true")]
    [InlineData("isat(Up, o)", "false")]
    [InlineData("isat(Right, nobody)", "false")]
    [InlineData("infoat(Right)", "3")] // its own column
    [InlineData("infoat(Up)", "0")]
    [InlineData("infoat(Center)", "1")] // an info that asks for itself
    [InlineData("challenge_getGridType(X=4, Y=3, ATTRIBUTE:Passable)", "true")]
    [InlineData("challenge_getGridType(X=4, Y=3, ATTRIBUTE:Overlap)", "false")]
    [InlineData("challenge_getGridTip(X=4, Y=3)", "Object 使用素材：~")]
    public void Reporters_tell_of_the_level(string reporter, string expected)
    {
        // The cat's info asks for itself: the inner request gives 0, and 1 is added to that.
        using var project = Level("Co~", $"flag info(plus(1, infoat(Center))) set(n, {reporter})");
        // On the grid the x position is a column counted from 1, so o at index 2 reports 3.
        project.Store(project.Targets.GetTargetByName("o")!, "setup info(motion_xposition())");
        project.Flag().Slices(3);
        Assert.Equal(expected, project["n"]);
    }

    [Fact]
    public void A_second_sprite_without_the_hat_does_not_leave_the_walker_waiting()
    {
        using var project = Level("Co", "flag step(Right) add(end, L)");
        // Comes after Level has handed out the hats, so it shares the cell of o but has no script
        // to answer with.
        project.Sprite("Silent").SetGrid(2, 2);
        project.Flag().Slices(40);
        Assert.Equal("o.Overlap end", project["L"]);
    }

    [Theory]
    [InlineData(300, -200, 11, 0)]
    [InlineData(-300, 250, 0, 8)]
    [InlineData(240, 180, 11, 8)]
    public void A_sprite_that_is_put_beyond_the_edge_stands_in_the_nearest_cell(double x, double y, int column, int row)
    {
        using var project = Level("C.", "flag");
        project.Cat.setXY(x, y, force: true);
        project.Cat.UpdateGrid();
        // A stage of 480 × 360 has columns 0 to 11 and rows 0 to 8. An x of 300 is pulled back to
        // column 11, with its middle at 11 × 40 - 220 = 220, and so is 240, where a column 12
        // would begin.
        Assert.Equal((column, row, column * 40 - 220, row * 40 - 160),
            (project.Cat.XIndex, project.Cat.YIndex, (int)project.Cat.X, (int)project.Cat.Y));
    }

    private static TestProject Level(string row, string script)
    {
        var project = new TestProject(script);
        project.Stage.SetMode("40");
        foreach (var (i, sign) in row.Index())
        {
            // Letters other than C fall to Background, a wall, so whether their cell can be
            // entered is up to the sprite's own flags.
            string kind = sign switch { 'C' or '.' => "Road", '~' => "Object", _ => "Background" };
            project.Cat.context.stageGrid.SetGridTip(i + 1, 2, kind, sign.ToString());
            if (!char.IsLetter(sign)) continue;
            RenderedTarget sprite = sign == 'C' ? project.Cat : project.Sprite(sign.ToString());
            sprite.SetGrid(i + 1, 2);
            (sprite.Overlap, sprite.Passable, sprite.Pickable, sprite.Attackable) = (sign != 'x', sign != 'x', sign == 'p', sign == 'a');
        }

        // Comes last, when the level's sprites exist. The wait of 0.1 keeps a hat busy after it
        // has started, so "end" would come before its entry if the cat did not wait for it.
        foreach (RenderedTarget target in project.Targets.targets.Where(target => target.Sprite != null))
            foreach (string hat in Hats) project.Store(target, $"challenge_when{hat} wait(0.1) add({target.GetName()}.{hat}, L)");
        return project;
    }
}
