namespace Tessary.Blockwork;

internal static partial class ZedavuzBlocksUtils
{
    /// <summary>Always 0: texts are measured by the layout.</summary>
    public static float MeasureText(string fontSize, string fontFamily, string fontWeight, string text) => 0;

    /// <summary>Always empty: no text of a block is read as markup.</summary>
    public static string EncodeEntities(string text) => "";

    /// <summary>An argument that still sits in the prototype of its custom block.</summary>
    public static bool IsShadowArgumentReporter(Block block) =>
        block.IsShadow() && block.realtype is "argument_reporter_boolean" or "argument_reporter_string_number";

    /// <summary>Whether a palette may use the block again: it must not depend on the project.</summary>
    public static bool BlockIsRecyclable(Block? block)
    {
        if (block == null || block.blockMixin != null) return false;
        foreach (var input in block.inputList)
        {
            if (input.fieldRow.Exists(field => field is FieldDropdown or FieldVariableGetter or FieldTextDropdown)) return false;
            if (input.connection?.TargetBlock() is { } held && !BlockIsRecyclable(held)) return false;
        }
        return true;
    }
}
