/*
 * Tests the interpreter on single blocks, and the registry that turns names into identifiers. One
 * test starts the command opcodes through the runner and gives each two frames. Two others build a
 * BlockUtility by hand and call the interpreter or a loop's command object directly, so no frame
 * passes between call and result.
 */
using Tessary.VM;

namespace Tessary.Tests.VM;

public class InterpreterTests
{
    /// <summary>Children leave inputs empty and drag any block onto the stage.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_block_fails_when_all_its_inputs_are_empty(bool onStage)
    {
        using var project = new TestProject();
        project.Clock.ReadingSeconds = 0.001;
        RenderedTarget target = onStage ? project.Stage : project.Cat;
        target.Pickable = target.Attackable = true; // else their hats end the script
        // The query is lazy: the blocks run while Assert.Empty draws from it. One project serves
        // the whole list, hence the StopAll before each block.
        var failed = OpcodeTable.Commands.Keys.Except(["procedures_fake"]).Where(type =>
        {
            project.Runner.StopAll();
            BlockSkeleton block = project.Store(target, type);
            RunningProcess process = project.Runner.Run(block, target, stackClick: true, new(block, target))!;
            project.Frames(2);
            return process.util.stopped;
        });
        Assert.Empty(failed);
    }

    [Theory]
    [InlineData("plus(1, 2)", "3")]
    [InlineData("item(1, missing)", "none")] // an undefined value gives way to the default
    [InlineData("move(1)", "none")]
    public void A_reporter_is_asked_outside_of_any_script(string text, string expected)
    {
        using var project = new TestProject();
        BlockSkeleton block = ScriptText.Store(project.Cat, text);
        var util = new BlockUtility(project.Runner, project.Cat, stackClick: false, new(block, project.Cat));
        Assert.Equal(expected, ScriptInterpreter.RunValueBlock(block, util, "none", shouldFire: true).StringValue);
        Assert.Equal(expected, util.ReturnData);

        // With its block gone from the sprite, the same utility gets the default and is marked as
        // stopped, even where the block gave 3 before.
        project.Cat.blocks!.RemoveBlock(block.id);
        Assert.Equal(("none", true), (ScriptInterpreter.RunValueBlock(block, util, "none").StringValue, util.stopped));
    }

    [Theory]
    [InlineData("Break", "Done")]
    [InlineData("Continue", "Yield")]
    public void A_loop_heeds_its_flow_state_after_the_pass(string state, string expected)
    {
        using var project = new TestProject();
        BlockSkeleton block = project.Store(project.Cat, "forever { }");
        var (loop, frame) = (new Control_Forever_Cmdtor(), new Frame());
        frame.Begin(block, new BlockUtility(project.Runner, project.Cat, stackClick: false, new(block, project.Cat)));
        // The first call enters the loop. The state is then set by hand, as if the pass had met
        // it, and the second call has to act on it.
        loop.Execute(block, frame.Util, frame);
        ControlCmdtor.SetFlowState(frame, Enum.Parse<ControlFlowType>(state));
        Assert.Equal(expected, loop.Execute(block, frame.Util, frame).ToString());
    }

    [Theory]
    [InlineData("", "unnamed")]
    [InlineData("2 cats", "my_2_cats")]
    [InlineData("a-b猫", "a_b_E7_8C_AB")]
    [InlineData("Score|score|score!|score?", "Score|Score|score_|score_2")]
    [InlineData("if|else", "if2|else2")]
    public void Names_become_identifiers(string names, string expected)
    {
        // The registry reserves "if" and "else". Case is ignored, so "score" is answered with the
        // earlier "Score"; "score!" and "score?" both come to "score_", so the second gets a
        // number.
        var registry = new Names("if, else,");
        Assert.Equal(expected, string.Join('|', names.Split('|').Select(name => registry.GetName(name, "variable"))));
    }
}
