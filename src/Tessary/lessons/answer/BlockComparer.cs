/*
 * Compares two script stores regardless of the order of their scripts. ScriptsOf picks from each
 * store the scripts that count, and CompareTowBlocks pairs them one to one with the help of
 * CompareBlock. That method walks two scripts in step over a stack of id pairs, to which the
 * comparisons of inputs and arguments add the nested blocks. IsHidden walks a single script in the
 * same manner.
 */
using Tessary.VM;
using static Tessary.Blockwork.Constants;

namespace Tessary.Lessons;

using Store = IReadOnlyDictionary<string, BlockSkeleton>;

/// <summary>
/// Tells whether two script stores hold equal scripts. Either may be damaged, so nothing here follows blocks by recursion.
/// </summary>
internal static class BlockComparer
{
    /// <param name="hats">The types of the blocks with which scripts begin.</param>
    public static bool CompareTowBlocks(Store blocksA, Store blocksB, IReadOnlyCollection<string> hats)
    {
        List<BlockSkeleton> scripts = ScriptsOf(blocksA, hats), unmatched = ScriptsOf(blocksB, hats);
        if (scripts.Count != unmatched.Count) return false;
        foreach (BlockSkeleton script in scripts)
        {
            // False sorts before true, so the script with the same id is tried first and the
            // others after it.
            var match = unmatched.OrderBy(other => other.id != script.id)
                .FirstOrDefault(other => CompareBlock(blocksA, script.id, blocksB, other.id));
            if (match is null) return false;
            // Each script is used up once. If A holds the same script twice and B holds it once
            // beside a different one, the counts agree, but the second copy finds no partner and
            // the result is false.
            unmatched.Remove(match);
        }

        return true;
    }

    /// <summary>
    /// A hat with nothing below it does not count, and neither do loose blocks without a hat.
    /// </summary>
    private static List<BlockSkeleton> ScriptsOf(Store store, IReadOnlyCollection<string> hats) =>
        [.. store.Values.Where(block => block.topLevel && hats.Contains(block.Opcode) && !IsBlank(block.next) && !IsHidden(store, block))];

    /// <summary>Such a script is the author's, not the student's.</summary>
    private static bool IsHidden(Store store, BlockSkeleton first)
    {
        // Blocks already seen are not opened again, so the walk ends even where links form a
        // circle. Ids that lead nowhere are passed over.
        var seen = new HashSet<BlockSkeleton> { first };
        var open = new Stack<BlockSkeleton>(seen);
        while (open.TryPop(out BlockSkeleton? block))
        {
            if (HidesScript(block)) return true;
            foreach (string? id in block.inputs.Values.Select(input => input.block).Append(block.next))
                if (id is not null && store.TryGetValue(id, out BlockSkeleton? child) && seen.Add(child)) open.Push(child);
        }

        return false;
    }

    /// <summary>
    /// A custom block named "#jump*" hides its script; "#" alone does not, as the pattern needs
    /// both signs.
    /// </summary>
    private static bool HidesScript(BlockSkeleton block) => block.Opcode switch
    {
        PROCEDURES_NEXT_STUDY_BLOCK_TYPE => true,
        PROCEDURES_PROTOTYPE_BLOCK_TYPE => block.mutation?.ProcedureName is ['#', .., '*'], // also for teachers, who do see it
        var type => type.StartsWith("magicblocks", StringComparison.Ordinal),
    };

    /// <summary>Two blocks with all that lies in and below them.</summary>
    private static bool CompareBlock(Store storeA, string firstA, Store storeB, string firstB)
    {
        var seen = new HashSet<BlockSkeleton>();
        var open = new Stack<(string? A, string? B)>([(firstA, firstB)]);
        while (open.TryPop(out var pair))
        {
            // Both scripts or inputs end here together, which is a match. If only one ends, or an
            // id is unknown, the lookup below fails and the result is false.
            if (IsBlank(pair.A) && IsBlank(pair.B)) continue;
            if (!storeA.TryGetValue(pair.A ?? "", out var a) || !storeB.TryGetValue(pair.B ?? "", out var b)) return false;
            // Each round must meet a new block of A, so the loop ends however the links run. A
            // script that leads back into itself equals nothing, not even itself.
            bool leadsBack = !seen.Add(a);
            if (leadsBack || a.Opcode != b.Opcode) return false;
            if (a.Opcode == PROCEDURES_PROTOTYPE_BLOCK_TYPE)
            {
                // The mutation decides alone here; the fields, inputs and next of a prototype are
                // not looked at.
                if (!ComparePrototypes(a.mutation, b.mutation)) return false;
                continue;
            }

            // These calls also push the pairs of nested blocks, so true means only that nothing
            // differs so far.
            if (!CompareFields(a, b) || !(a.Opcode == "procedures_call" ? CompareArguments(a, b) : CompareInputs(a, b))) return false;
            open.Push((a.next, b.next));
        }

        return true;

        // Equal counts, together with each name of A being found in B, make the two sets of names
        // the same.
        bool CompareInputs(BlockSkeleton a, BlockSkeleton b) =>
            a.inputs.Count == b.inputs.Count && a.inputs.Keys.All(name => Pair(a, name, b, name));

        // The inputs of calls are named by ids, which differ from project to project.
        bool CompareArguments(BlockSkeleton a, BlockSkeleton b)
        {
            // Arguments are paired by position: with ids [x, y] in A and [p, q] in B, input x is
            // compared with p and y with q.
            List<string?> idsA = a.mutation?.argumentids ?? [], idsB = b.mutation?.argumentids ?? [];
            return a.mutation?.proccode == b.mutation?.proccode && idsA.Count == idsB.Count
                && idsA.Zip(idsB).All(ids => Pair(a, ids.First ?? "", b, ids.Second ?? ""));
        }

        bool Pair(BlockSkeleton a, string nameA, BlockSkeleton b, string nameB)
        {
            bool hasA = a.inputs.TryGetValue(nameA, out Input inputA), hasB = b.inputs.TryGetValue(nameB, out Input inputB);
            // When neither block has the input, a pair of nulls is pushed, which the loop skips as
            // blank. An input that only one of them has makes the result false.
            open.Push((inputA.block, inputB.block));
            return hasA == hasB;
        }
    }

    /// <summary>
    /// Argument names must agree in order too. A missing list equals an empty one, and two missing
    /// mutations are equal.
    /// </summary>
    private static bool ComparePrototypes(Mutation? a, Mutation? b) =>
        a?.proccode == b?.proccode && (a?.argumentnames ?? []).SequenceEqual(b?.argumentnames ?? []);

    /// <summary>A variable is the same by its name or by its id.</summary>
    private static bool CompareFields(BlockSkeleton a, BlockSkeleton b) => a.fields.Count == b.fields.Count && a.fields.Values.All(field =>
        !b.fields.TryGetValue(field.fieldName, out Field other)
        || field.fieldData == other.fieldData
        || !IsBlank(field.fieldId) && field.fieldId == other.fieldId);

    /// <summary>
    /// A link may be absent as null or as empty text; both mean that nothing follows.
    /// </summary>
    private static bool IsBlank(string? id) => string.IsNullOrWhiteSpace(id);
}
