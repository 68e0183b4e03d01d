/*
 * Works out the arithmetic blocks, each class bound to its opcode by the attribute. The four plain
 * operations override Calculate and work in doubles, while remainder, random, rounding and the
 * named functions return a DataStruct from Execute. Operands are read from the block's inputs when
 * the command runs, the left one before the right.
 */
namespace Tessary.VM;

[CodeInterpreter("operator_add")]
internal sealed class Operator_Add_Cmdtor : NumberCmdtor
{
    protected override double Calculate(BlockSkeleton block, BlockUtility util) =>
        NumberReturn(block, "NUM1", util) + NumberReturn(block, "NUM2", util);
}

[CodeInterpreter("operator_subtract")]
internal sealed class Operator_Subtract_Cmdtor : NumberCmdtor
{
    protected override double Calculate(BlockSkeleton block, BlockUtility util) =>
        NumberReturn(block, "NUM1", util) - NumberReturn(block, "NUM2", util);
}

[CodeInterpreter("operator_multiply")]
internal sealed class Operator_Multiply_Cmdtor : NumberCmdtor
{
    protected override double Calculate(BlockSkeleton block, BlockUtility util) =>
        NumberReturn(block, "NUM1", util) * NumberReturn(block, "NUM2", util);
}

[CodeInterpreter("operator_divide")]
internal sealed class Operator_Divide_Cmdtor : NumberCmdtor
{
    /// <summary>
    /// A zero divisor throws nothing in doubles: 1 / 0 gives infinity and 0 / 0 gives NaN, and
    /// either is returned as the result.
    /// </summary>
    protected override double Calculate(BlockSkeleton block, BlockUtility util) =>
        NumberReturn(block, "NUM1", util) / NumberReturn(block, "NUM2", util);
}

[CodeInterpreter("operator_mod")]
internal sealed class Operator_Mod_Cmdtor : ValueCmdtor
{
    /// <summary>
    /// The operands stay DataStruct values here instead of being read as doubles first.
    /// </summary>
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) =>
        ValueReturn(block, "NUM1", util) % ValueReturn(block, "NUM2", util);
}

/// <summary>Whole numbers give a whole number, both ends included.</summary>
[CodeInterpreter("operator_random")]
internal sealed class Operator_Random_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        DataStruct from = ValueReturn(block, "FROM", util), to = ValueReturn(block, "TO", util);
        // Set ahead of the branch, so that a fractional draw and a whole one both leave the mark.
        util.HasDrawnLots = true;
        // One end that is no whole number is enough: 1 and 2.5 draw a fraction. The smaller end is
        // passed first.
        if (!from.IsLong || !to.IsLong)
        {
            return from > to
                ? MathUtil.DoubleRandom(to.DoubleValue, from.DoubleValue)
                : MathUtil.DoubleRandom(from.DoubleValue, to.DoubleValue);
        }

        // The ends may come in either order: 10 and 1 give low 1 and high 10.
        long low = Math.Min(from.LongValue, to.LongValue), high = Math.Max(from.LongValue, to.LongValue);
        // One is added to take in the upper end: 1 to 6 asks for LongRandom(1, 7). At
        // long.MaxValue the addition would overflow to the lowest long, so it is left out there.
        return MathUtil.LongRandom(low, high < long.MaxValue ? high + 1 : high);
    }
}

[CodeInterpreter("operator_round")]
internal sealed class Operator_Round_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) => ValueReturn(block, "NUM", util).LongValue;
}

[CodeInterpreter("operator_mathop")]
internal sealed class Operator_Mathop_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) =>
        ValueReturn(block, "NUM", util).Mathop(FieldReturn(block, "OPERATOR"));
}
