/*
 * Clicks blocks through Runner.RunOrStop and checks what the editor is told about them. Edit puts
 * an EditorView in place as the cat's workspace, makes the cat the current target and runs a
 * frame, all before the click. EditorView overrides the two methods through which values and
 * running blocks are reported and simply records the calls. The last test does without it and runs
 * disguised blocks from the flag.
 */
using Tessary.Blockwork;
using Tessary.VM;

namespace Tessary.Tests.VM;

/// <summary>What a child sees in the editor when blocks are clicked.</summary>
public class ClickTests
{
    [Theory]
    [InlineData("plus(1, 2)", "3")]
    [InlineData("var(n)", "0")]
    [InlineData("arg(nobody)", "")]
    [InlineData("greater(TIMER, 5) change(n, 1)", null)]
    public void A_clicked_reporter_shows_its_value_beside_it(string script, string? shown)
    {
        using var project = new TestProject("flag set(n, 5)");
        BlockSkeleton block = project.Store(project.Cat, script);
        EditorView view = Edit(project);
        project.Runner.RunOrStop(project.Cat, block.id);
        project.Frames(2);
        // Null means that nothing was reported for the block, which is different from the empty
        // text of the unknown argument.
        Assert.Equal(shown, view.Reports.GetValueOrDefault(block.id));
        // The flag is never raised, so its script cannot set n to 5. Only the clicked hat changes
        // n, although the timer has not passed 5.
        Assert.Equal(shown == null ? "1" : "0", project["n"]); // a clicked hat runs its script without asking
    }

    [Fact]
    public void A_click_starts_a_script_and_the_next_one_stops_it_while_its_blocks_glow()
    {
        using var project = new TestProject("define(pause) wait(9)");
        BlockSkeleton script = project.Store(project.Cat, "change(n, 1) call(pause) change(n, 1)");
        BlockSkeleton quick = project.Store(project.Cat, "change(m, 1)");
        EditorView view = Edit(project);

        project.Runner.RunOrStop(project.Cat, script.id);
        project.Frames(2);
        // Two blocks glow: the wait inside the custom block, and the call still waiting for it,
        // which the switch names "change" like everything that is not a wait. Sorting makes the
        // order of the set irrelevant.
        Assert.Equal(["change", "wait"],
            view.Running.Select(id => project.Cat.blocks!.getBlock(id)!.Opcode switch { "control_wait" => "wait", _ => "change" }).Order());

        // The same call that started the script now stops it. The quick script is clicked before
        // the next frame, so stopping one and starting another must not get mixed up.
        project.Runner.RunOrStop(project.Cat, script.id);
        project.Runner.RunOrStop(project.Cat, quick.id);
        project.Frames(2);
        // n stays at 1, as the change after the call is never reached.
        Assert.Equal(("1", "1"), (project["n"], project["m"]));
        Assert.Empty(view.Running);
        Assert.Contains(quick.id, view.Seen); // it was over at once, and still it lit up
    }

    [Fact]
    public void A_disguised_block_runs_the_custom_block_of_its_target()
    {
        using var project = new TestProject("flag motion_gotoxy_fake(X=3, Y=4) operator_add_fake set(end, 1)",
            "define(place %s %s, a, b) set(n, join(arg(a), arg(b)))");
        // The key is the opcode without "_fake". X and Y become the arguments a and b, joined to
        // "34". operator_add_fake has no entry, and the script still goes on to set end.
        project.Cat.disguisedMap["motion_gotoxy"] = "place %s %s";
        project.Flag().Frames(2);
        Assert.Equal(("34", "1"), (project["n"], project["end"]));
    }

    /// <summary>Opens the cat's scripts in the editor.</summary>
    private static EditorView Edit(TestProject project)
    {
        var view = new EditorView();
        project.Cat.Sprite!.workspace = view;
        project.Targets.CurrentTarget = project.Cat;
        project.Frames(1);
        return view;
    }

    private sealed class EditorView() : Workspace(null, null)
    {
        public HashSet<string> Running { get; } = [];

        /// <summary>
        /// Keeps ids after their blocks have stopped, so one that lit up only briefly can still be
        /// found.
        /// </summary>
        public HashSet<string> Seen { get; } = [];

        public Dictionary<string, string> Reports { get; } = [];

        public override void SetRunningStatus(string blockId, bool runningStatus)
        {
            if (runningStatus) Seen.Add(blockId);
            if (runningStatus) Running.Add(blockId);
            else Running.Remove(blockId);
        }

        public override void ReportValue(string blockId, string value) => Reports[blockId] = value;
    }
}
