namespace Tessary.VM;

/// <summary>
/// One level of a running script: a stack of blocks and the place reached in it. A multi-step block keeps its
/// state here.
/// </summary>
internal sealed partial class Frame
{
    /// <summary>0 at the first call of the block's command.</summary>
    public int State;

    // The rest holds what an earlier block has left until the command sets it.
    public long Count;
    public double Number;
    public double Limit;
    public DataStruct Value;
    public object? Data;
    public (Vector2Double Start, Vector2Double End) Way;
    public ControlFlowType FlowState;

    /// <summary>The block that runs now, or the next one to run; null at the end.</summary>
    internal BlockSkeleton? Block;

    internal BlockUtility Util = null!; // set whenever the frame is taken into use

    /// <summary>Set while a multi-step block is under way.</summary>
    internal EnumeratorCmdtor? Command;

    /// <summary>What to run before the block goes on.</summary>
    internal BlockSkeleton? Branch;

    internal BlockUtility BranchUtil = null!; // set together with Branch

    /// <summary>Runs the blocks in a C-shaped block: <c>return frame.StatementRun("SUBSTACK");</c></summary>
    public Step StatementRun(string name)
    {
        Branch = Block!.FindInput(name)?.Block; // a command runs only while there is a block
        if (BranchUtil != Util) BranchUtil = Util;
        return Step.Run;
    }

    /// <summary>Like <see cref="StatementRun"/>, for a block that has nothing to do after them.</summary>
    public Step StatementRunLast(string name)
    {
        StatementRun(name);
        return Step.RunLast;
    }

    /// <summary>Runs the body of a custom block in a context of its own.</summary>
    internal Step Call(BlockUtility util)
    {
        Branch = util.Call!.Definition; // such a context belongs to a call
        BranchUtil = util;
        return Step.Run;
    }

    internal void Begin(BlockSkeleton? block, BlockUtility util)
    {
        Block = block;
        Command = null;
        if (Util != util) Util = util;
    }

    internal void BeginCommand(EnumeratorCmdtor command)
    {
        Command = command;
        State = 0;
    }
}
