using Engine;

namespace Tessary.VM;

internal sealed partial class Blocks
{
    /// <summary>The nest count skips mouths that have a block below them; ways longer than this would freeze the window.</summary>
    private const int MaxShownLength = 3_000;

    /// <summary>False when a script nests too deep or is too long for the editor. It still runs and is saved.</summary>
    public bool CanBeShown() => GetMaxNestCount() <= MAX_BLOCK_NEST_COUNT && scripts.All(id => Measure(id).Length <= MaxShownLength);

    /// <summary>
    /// The length of the longest script, or how many blocks lie inside each other at the deepest place if that is more; the
    /// largest number when scripts run in a circle.
    /// </summary>
    public int GetMaxNestCount()
    {
        int deepest = scripts.Select(NestCountOf).DefaultIfEmpty().Max();
        EngineLog.Info($"GetMaxNestCount={deepest}");
        return deepest;
    }

    private int NestCountOf(string scriptId)
    {
        int depth = Measure(scriptId).Depth, length = 0;
        if (depth == int.MaxValue) return depth;
        for (BlockSkeleton? block = getBlock(scriptId); block != null; block = getBlock(block.next) ?? getBlock(getBranch(block.id, 1)))
            length++;
        return Math.Max(depth, length);
    }

    /// <returns>The length is that of the longest way from the top block, downwards and inwards.</returns>
    private (int Depth, int Length) Measure(string scriptId)
    {
        int deepest = 0, longest = 0;
        var seen = new HashSet<string>();
        var waiting = new Stack<(string? Id, int Depth, int Length)>([(scriptId, 1, 1)]);
        while (waiting.TryPop(out var place))
        {
            if (place.Id == null || !blocks.TryGetValue(place.Id, out BlockSkeleton? block)) continue;
            if (!seen.Add(place.Id)) return (int.MaxValue, int.MaxValue);
            (deepest, longest) = (Math.Max(deepest, place.Depth), Math.Max(longest, place.Length));
            waiting.Push((block.next, place.Depth, place.Length + 1));
            foreach (Input input in block.inputs.Values)
            {
                waiting.Push((input.block, place.Depth + 1, place.Length + 1));
                if (input.shadow != input.block) waiting.Push((input.shadow, place.Depth + 1, place.Length + 1));
            }
        }

        return (deepest, longest);
    }
}
