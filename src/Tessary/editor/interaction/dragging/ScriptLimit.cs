namespace Tessary.Blockwork;

/// <summary>How long a script may grow in the editor, so that it is still shown when its project is opened again.</summary>
internal static class ScriptLimit
{
    /// <summary>Counts the blocks on the longest way down the script, into any mouth, and those that lie inside each other.</summary>
    public static bool IsPassedBy(Block root)
    {
        var open = new Stack<(Block Block, int Length, int Depth)>();
        open.Push((root, 1, 1));
        while (open.TryPop(out var at))
        {
            if (Math.Max(at.Length, at.Depth) > VM.Blocks.MAX_BLOCK_NEST_COUNT) return true;
            foreach (Block child in at.Block.GetChildren(false))
            {
                bool isStatement = child.previousConnection != null;
                bool isInside = child != at.Block.GetNextBlock();
                open.Push((child, at.Length + (isStatement ? 1 : 0), at.Depth + (isInside ? 1 : 0)));
            }
        }

        return false;
    }
}
