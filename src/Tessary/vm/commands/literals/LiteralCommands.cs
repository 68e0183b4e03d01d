/*
 * Reports values that are typed or picked in a block's own fields. The commands answer through
 * Read, which gets the block alone, so a result cannot depend on the running script or its target.
 * FieldCmdtor serves the kinds that hand the field on unchanged and need just its name; the two
 * number kinds at the end convert the text and allow nothing below 0.
 */
namespace Tessary.VM;

/// <summary>Reports the text of one field as it stands: a typed number reaches other blocks as text.</summary>
internal abstract class FieldCmdtor(string fieldName) : LiteralCmdtor
{
    public override DataStruct Read(BlockSkeleton block) => new(block.GetFieldValue(fieldName));
}

[CodeInterpreter("math_number")]
internal sealed class Math_Number() : FieldCmdtor("NUM");

[CodeInterpreter("math_integer")]
internal sealed class Math_Integer_Cmdtor() : FieldCmdtor("NUM");

[CodeInterpreter("math_angle")]
internal sealed class Math_Angle() : FieldCmdtor("NUM");

[CodeInterpreter("text")]
internal sealed class Text_Text() : FieldCmdtor("TEXT");

[CodeInterpreter("colour_picker")]
internal sealed class Colour_Picker_Cmdtor() : FieldCmdtor("COLOUR");

[CodeInterpreter("note")]
internal sealed class Note_Cmdtor() : FieldCmdtor("NOTE");

[CodeInterpreter("matrix")]
internal sealed class Matrix_Cmdtor() : FieldCmdtor("MATRIX");

[CodeInterpreter("data_listindexall")]
internal sealed class Data_Listindexall_Cmdtor() : FieldCmdtor("INDEX");

[CodeInterpreter("data_listindexrandom")]
internal sealed class Data_Listindexrandom_Cmdtor() : FieldCmdtor("INDEX");

[CodeInterpreter("math_whole_number")]
internal sealed class Math_WholeNumber_Cmdtor : LiteralCmdtor
{
    /// <summary>
    /// Reports a number and not the text: "7" gives 7, and "-3" is raised to 0.
    /// </summary>
    public override DataStruct Read(BlockSkeleton block) => Math.Max(0, DataStruct.ConvertToLong(block.GetFieldValue("NUM")));
}

[CodeInterpreter("math_positive_number")]
internal sealed class Math_Positive_Number : LiteralCmdtor
{
    /// <summary>
    /// Keeps fractions, unlike the whole number above: "0.5" stays 0.5, while "-2.5" becomes 0.
    /// </summary>
    public override DataStruct Read(BlockSkeleton block) =>
        Math.Max(0, DataStruct.ConvertToDouble(block.GetFieldValue("NUM"), getRealValue: false));
}
