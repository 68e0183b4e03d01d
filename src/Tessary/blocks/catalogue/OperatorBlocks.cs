/*
 * Describes the blocks for sums, comparisons, logic and text as rows of data; the working out of
 * results is not done here. Three constants give the colours and the kind of output, and two
 * menus, Function and Comparison, are placed straight in the line of a block. Arguments are
 * matched to the places in a message by their order.
 */
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

internal static class OperatorBlocks
{
    /// <summary>
    /// The output extension follows the result and not the inputs: operator_contains takes text but
    /// uses Truth.
    /// </summary>
    private const string Number = "colours_operators output_number";
    private const string Text = "colours_operators output_string";
    private const string Truth = "colours_operators output_boolean";

    /// <summary>
    /// The values, among them "e ^" and "10 ^" with their spaces, are keys; only the texts are
    /// translated. Keep this above Rows, or operator_mathop would get a null argument.
    /// </summary>
    private static readonly RowArg Function = Menu("OPERATOR",
        (OPERATORS_MATHOP_ABS, "abs"), (OPERATORS_MATHOP_FLOOR, "floor"), (OPERATORS_MATHOP_CEILING, "ceiling"),
        (OPERATORS_MATHOP_SQRT, "sqrt"), (OPERATORS_MATHOP_SIN, "sin"), (OPERATORS_MATHOP_COS, "cos"), (OPERATORS_MATHOP_TAN, "tan"),
        (OPERATORS_MATHOP_ASIN, "asin"), (OPERATORS_MATHOP_ACOS, "acos"), (OPERATORS_MATHOP_ATAN, "atan"),
        (OPERATORS_MATHOP_LN, "ln"), (OPERATORS_MATHOP_LOG, "log"), (OPERATORS_MATHOP_EEXP, "e ^"), (OPERATORS_MATHOP_10EXP, "10 ^"));

    /// <summary>
    /// The shown sign and the value differ for three choices: "=" stands for "==", "≥" for "&gt;="
    /// and "≤" for "&lt;=". The signs are plain text, the same in each language.
    /// </summary>
    private static readonly RowArg Comparison = Menu("OPERATOR", ("=", "=="), (">", ">"), ("<", "<"), ("≥", ">="), ("≤", "<="));

    /// <summary>
    /// And, or and not use Condition, whose sockets accept only Boolean blocks; the other sockets
    /// have no such check. operator_compare needs no message, since its line is just three places:
    /// with 3, "≤" and 5 it reads 3 ≤ 5, and the field OPERATOR holds "&lt;=".
    /// </summary>
    public static readonly BlockRow[] Rows =
    [
        new("operator_add", "operators", Number, Line(OPERATORS_ADD, Value("NUM1"), Value("NUM2"))),
        new("operator_subtract", "operators", Number, Line(OPERATORS_SUBTRACT, Value("NUM1"), Value("NUM2"))),
        new("operator_multiply", "operators", Number, Line(OPERATORS_MULTIPLY, Value("NUM1"), Value("NUM2"))),
        new("operator_divide", "operators", Number, Line(OPERATORS_DIVIDE, Value("NUM1"), Value("NUM2"))),
        new("operator_random", "operators", Number, Line(OPERATORS_RANDOM, Value("FROM"), Value("TO"))),
        new("operator_lt", "operators", Truth, Line(OPERATORS_LT, Value("OPERAND1"), Value("OPERAND2"))),
        new("operator_equals", "operators", Truth, Line(OPERATORS_EQUALS, Value("OPERAND1"), Value("OPERAND2"))),
        new("operator_gt", "operators", Truth, Line(OPERATORS_GT, Value("OPERAND1"), Value("OPERAND2"))),
        new("operator_and", "operators", Truth, Line(OPERATORS_AND, Condition("OPERAND1"), Condition("OPERAND2"))),
        new("operator_or", "operators", Truth, Line(OPERATORS_OR, Condition("OPERAND1"), Condition("OPERAND2"))),
        new("operator_not", "operators", Truth, Line(OPERATORS_NOT, Condition("OPERAND"))),
        new("operator_join", "operators", Text, Line(OPERATORS_JOIN, Value("STRING1"), Value("STRING2"))),
        new("operator_letter_of", "operators", Text, Line(OPERATORS_LETTEROF, Value("LETTER"), Value("STRING"))),
        new("operator_length", "operators", Text, Line(OPERATORS_LENGTH, Value("STRING"))),
        new("operator_contains", "operators", Truth, Line(OPERATORS_CONTAINS, Value("STRING1"), Value("STRING2"))),
        new("operator_mod", "operators", Number, Line(OPERATORS_MOD, Value("NUM1"), Value("NUM2"))),
        new("operator_round", "operators", Number, Line(OPERATORS_ROUND, Value("NUM"))),
        new("operator_mathop", "operators", Number, Line(OPERATORS_MATHOP, Function, Value("NUM"))),
        new("operator_compare", "operators", Truth, Line("%1 %2 %3", Value("NUM1"), Comparison, Value("NUM2"))),
    ];
}
