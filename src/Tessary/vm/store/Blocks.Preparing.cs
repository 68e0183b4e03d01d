namespace Tessary.VM;

/// <summary>Prepares blocks for running.</summary>
internal sealed partial class Blocks
{
    private const int MaxReporterDepth = 2000;

    private readonly List<BlockSkeleton> _prepared = [];
    private readonly Dictionary<string, BlockSkeleton[]> _scriptsByOpcode = [];

    /// <summary>The top blocks of that type, in script order.</summary>
    public BlockSkeleton[] ScriptsOf(string opcode)
    {
        if (_scriptsByOpcode.TryGetValue(opcode, out BlockSkeleton[]? known)) return known;
        BlockSkeleton[] found = [.. scripts.Select(id => blocks.GetValueOrDefault(id)).OfType<BlockSkeleton>().Where(block => block.Opcode == opcode)];
        return _scriptsByOpcode[opcode] = found;
    }

    /// <summary>Looks up commands and neighbours of a block and of all blocks below it.</summary>
    /// <exception cref="ScriptException">The blocks lead in a circle.</exception>
    internal void Prepare(BlockSkeleton first)
    {
        int start = _prepared.Count;
        for (BlockSkeleton? block = first; block is { Command: null }; block = block.NextBlock) PrepareOne(block, 0);

        // Going round, the walk ends at a block that it has prepared itself.
        BlockSkeleton? last = _prepared[^1];
        for (BlockSkeleton? block = first; block != null && last != null; block = block.NextBlock)
        {
            if (block.NextBlock != null && IsAmong(block.NextBlock, start) && block == LastOfStack(first, start))
            {
                DropPrepared();
                throw new ScriptException($"The blocks below {first.id} lead back to themselves.");
            }
        }
    }
}
