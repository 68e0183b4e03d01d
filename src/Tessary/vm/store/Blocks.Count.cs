namespace Tessary.VM;

internal sealed partial class Blocks
{
    /// <summary>The blocks of all scripts that can start, and of custom blocks. Typed values don't count.</summary>
    /// <param name="countInvisible">Also scripts that the editor keeps out of sight.</param>
    public int GetBlockCount(bool countInvisible)
    {
        var counted = new HashSet<string>(); // damaged scripts may run in circles
        var waiting = new Stack<string?>();
        foreach (string id in scripts)
        {
            if (!blocks.TryGetValue(id, out BlockSkeleton? top)) continue;
            if (top.Opcode != DefinitionOpcode && !ScriptInterpreter.ContainsHat(top.Opcode)) continue;
            if (countInvisible || HasView(id)) waiting.Push(id);
        }

        while (waiting.TryPop(out string? id))
        {
            if (id == null || !blocks.TryGetValue(id, out BlockSkeleton? block) || block.shadow || !counted.Add(id)) continue;
            waiting.Push(block.next);
            foreach (Input input in block.inputs.Values) waiting.Push(input.block);
        }

        return counted.Count;
    }
}
