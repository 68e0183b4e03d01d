/*
 * Answers the comparison and logic blocks. A class supplies Holds, which evaluates the operands
 * through the inherited helpers and returns the truth value. Comparisons fetch both operands as
 * DataStruct values and leave it to the operators of that type how text and numbers compare; and,
 * or and not ask for conditions instead.
 */
namespace Tessary.VM;

[CodeInterpreter("operator_lt")]
internal sealed class Operator_Lt_Cmdtor : ConditionCmdtor
{
    /// <summary>
    /// C# evaluates the left side first, so OPERAND1 runs before OPERAND2, and both run whatever
    /// the first one gives.
    /// </summary>
    protected override bool Holds(BlockSkeleton block, BlockUtility util) =>
        ValueReturn(block, "OPERAND1", util) < ValueReturn(block, "OPERAND2", util);
}

[CodeInterpreter("operator_equals")]
internal sealed class Operator_Equals_Cmdtor : ConditionCmdtor
{
    protected override bool Holds(BlockSkeleton block, BlockUtility util) =>
        ValueReturn(block, "OPERAND1", util) == ValueReturn(block, "OPERAND2", util);
}

[CodeInterpreter("operator_gt")]
internal sealed class Operator_Gt_Cmdtor : ConditionCmdtor
{
    protected override bool Holds(BlockSkeleton block, BlockUtility util) =>
        ValueReturn(block, "OPERAND1", util) > ValueReturn(block, "OPERAND2", util);
}

[CodeInterpreter("operator_compare")]
internal sealed class Operator_Compare_Cmdtor : ConditionCmdtor
{
    protected override bool Holds(BlockSkeleton block, BlockUtility util)
    {
        // Both values are fetched before the operator is looked at, so their blocks run even if it
        // turns out to be unknown and the answer is false.
        DataStruct a = ValueReturn(block, "NUM1", util), b = ValueReturn(block, "NUM2", util);
        return FieldReturn(block, "OPERATOR") switch
        {
            "==" => a == b,
            ">" => a > b,
            "<" => a < b,
            ">=" => a >= b,
            "<=" => a <= b,
            _ => false,
        };
    }
}

// The second condition is asked only when it matters: it may hold up the script, as touching does.

[CodeInterpreter("operator_and")]
internal sealed class Operator_And_Cmdtor : ConditionCmdtor
{
    /// <summary>
    /// A false OPERAND1 settles the answer, and OPERAND2 is then not evaluated.
    /// </summary>
    protected override bool Holds(BlockSkeleton block, BlockUtility util) =>
        ConditionReturn(block, "OPERAND1", util) && ConditionReturn(block, "OPERAND2", util);
}

[CodeInterpreter("operator_or")]
internal sealed class Operator_Or_Cmdtor : ConditionCmdtor
{
    /// <summary>
    /// Here it is a true OPERAND1 that settles the answer.
    /// </summary>
    protected override bool Holds(BlockSkeleton block, BlockUtility util) =>
        ConditionReturn(block, "OPERAND1", util) || ConditionReturn(block, "OPERAND2", util);
}

[CodeInterpreter("operator_not")]
internal sealed class Operator_Not_Cmdtor : ConditionCmdtor
{
    protected override bool Holds(BlockSkeleton block, BlockUtility util) => !ConditionReturn(block, "OPERAND", util);
}
