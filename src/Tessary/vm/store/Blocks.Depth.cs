using Engine;

namespace Tessary.VM;

internal sealed partial class Blocks
{
    /// <summary>How deep the scripts nest, each block below or inside another counted; the largest number when they run in a circle.</summary>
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
            if (block.next != null) waiting.Push((block.next, place.Depth + 1));
            foreach (Input input in block.inputs.Values)
            {
                if (input.block != null) waiting.Push((input.block, place.Depth + 1));
                if (input.shadow != null && input.shadow != input.block) waiting.Push((input.shadow, place.Depth + 1));
            }
        }

        return deepest;
    }
}
