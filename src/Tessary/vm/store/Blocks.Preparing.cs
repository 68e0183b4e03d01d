namespace Tessary.VM;

/// <summary>Prepares blocks for running: looks up once what every run would have to look up.</summary>
internal sealed partial class Blocks
{
    // Reporters are read one inside the other on the call stack.
    private const int MaxReporterDepth = 2000;

    private readonly List<BlockSkeleton> _prepared = [];
    private readonly Dictionary<string, BlockSkeleton[]> _scriptsByOpcode = [];

    /// <summary>The top blocks of that type, in script order.</summary>
    public BlockSkeleton[] ScriptsOf(string opcode)
    {
        if (_scriptsByOpcode.TryGetValue(opcode, out BlockSkeleton[]? known)) return known;
        var found = new List<BlockSkeleton>();
        foreach (string id in scripts)
        {
            if (blocks.TryGetValue(id, out BlockSkeleton? block) && block.Opcode == opcode) found.Add(block);
        }

        return _scriptsByOpcode[opcode] = [.. found];
    }

    /// <summary>Prepares the block, all blocks below it and the reporters in them.</summary>
    /// <exception cref="ScriptException">Blocks lead back to themselves.</exception>
    internal void Prepare(BlockSkeleton first)
    {
        var passed = new HashSet<BlockSkeleton>();
        BlockSkeleton? block = first;
        for (; block is { Command: null }; block = block.NextBlock)
        {
            PrepareWithReporters(block, 1);
            passed.Add(block);
        }

        if (block != null && passed.Contains(block)) FailToPrepare(first, "lead back to themselves");
    }

    private void PrepareWithReporters(BlockSkeleton block, int depth)
    {
        if (depth > MaxReporterDepth) FailToPrepare(block, "nest too deep");
        var inputs = new PreparedInput[block.inputs.Count];
        int count = 0;
        foreach (string name in block.inputs.Keys)
        {
            BlockSkeleton? inner = getBlock(block.GetInputTargetBlock(name));
            if (inner is { Command: null, outputValue: true }) PrepareWithReporters(inner, depth + 1);
            inputs[count++] = new PreparedInput(string.Intern(name), inner);
        }

        block.SetPrepared(OpcodeTable.Find(block.RealOpcode) ?? new Unknown_Cmdtor(), getBlock(block.next), inputs);
        _prepared.Add(block);
    }

    private void FailToPrepare(BlockSkeleton block, string reason)
    {
        DropPrepared();
        throw new ScriptException($"The blocks from {block.id} ({block.Opcode}) {reason}.");
    }

    private void DropPrepared()
    {
        foreach (BlockSkeleton block in _prepared) block.DropPrepared();
        _prepared.Clear();
        _scriptsByOpcode.Clear();
    }

    /// <summary>Stands in for a block type that nothing runs.</summary>
    private sealed class Unknown_Cmdtor : ValueCmdtor
    {
        public override DataStruct Execute(BlockSkeleton block, BlockUtility util) => throw ScriptException.NoCommand(block);
    }
}
