using Engine;

namespace Tessary.VM;

internal sealed partial class Blocks
{
    /// <summary>
    /// How many blocks lie inside each other at the deepest place; the largest number when scripts run in a circle. Blocks
    /// below each other are no deeper: a script may be as long as it likes.
    /// </summary>
    public int GetMaxNestCount()
    {
        int deepest = 0;
        foreach (string id in scripts) deepest = Math.Max(deepest, DepthOf(id));
        EngineLog.Info($"GetMaxNestCount={deepest}");
        return deepest;
    }

    private int DepthOf(string scriptId)
    {
        int deepest = 0;
        var seen = new HashSet<string>();
        var waiting = new Stack<(string Id, int Depth)>();
        waiting.Push((scriptId, 1));
        while (waiting.TryPop(out var place))
        {
            if (!blocks.TryGetValue(place.Id, out BlockSkeleton? block)) continue;
            if (!seen.Add(place.Id)) return int.MaxValue;
            deepest = Math.Max(deepest, place.Depth);
            if (block.next != null) waiting.Push((block.next, place.Depth));
            foreach (Input input in block.inputs.Values)
            {
                if (input.block != null) waiting.Push((input.block, place.Depth + 1));
                if (input.shadow != null && input.shadow != input.block) waiting.Push((input.shadow, place.Depth + 1));
            }
        }

        return deepest;
    }
}
