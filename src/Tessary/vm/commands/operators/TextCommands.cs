/*
 * Joins, measures and searches texts for the operator blocks. Inputs are read as text whatever
 * kind of value they hold, so the length of the number 120 is 3.
 */
namespace Tessary.VM;

// Lengths and places count UTF-16 units.

[CodeInterpreter("operator_join")]
internal sealed class Operator_Join_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        string first = TextReturn(block, "STRING1", util), second = TextReturn(block, "STRING2", util);
        // Checked before joining, so that the check comes ahead of allocating the result.
        TextLimit.Check(first.Length + second.Length);
        return first + second;
    }
}

[CodeInterpreter("operator_letter_of")]
internal sealed class Operator_Letter_Of_Cmdtor : ValueCmdtor
{
    // Scripts walk through texts letter by letter.
    private static readonly string[] Ascii = [.. Enumerable.Range(0, 128).Select(code => ((char)code).ToString())];

    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        double place = Math.Floor(NumberReturn(block, "LETTER", util));
        string text = TextReturn(block, "STRING", util);
        // Place 2.9 in "abc" is floored to 2 and gives "b". The negated form also catches NaN,
        // which fails both comparisons and would otherwise reach the cast.
        if (!(place >= 1 && place <= text.Length)) return DataStruct.EmptyString;
        char letter = text[(int)place - 1];
        // An ASCII letter comes from the table without a new string.
        return letter < Ascii.Length ? Ascii[letter] : letter.ToString();
    }
}

[CodeInterpreter("operator_length")]
internal sealed class Operator_Length_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) => (long)TextReturn(block, "STRING", util).Length;
}

[CodeInterpreter("operator_contains")]
internal sealed class Operator_Contains_Cmdtor : ConditionCmdtor
{
    protected override bool Holds(BlockSkeleton block, BlockUtility util)
    {
        string text = TextReturn(block, "STRING1", util), part = TextReturn(block, "STRING2", util);
        // Case is ignored and no culture is consulted; an empty part is found in any text.
        return text.Contains(part, StringComparison.OrdinalIgnoreCase);
    }
}
