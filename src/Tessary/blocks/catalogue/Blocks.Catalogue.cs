namespace Tessary.Blockwork;

internal sealed partial class Blocks
{
    /// <summary>All block types, category by category.</summary>
    private static readonly BlockRow[][] Catalogue =
    [
        ValueBlocks.Rows,
        ControlBlocks.Rows,
        EventBlocks.Rows,
        MotionBlocks.Rows,
        ProcedureBlocks.Rows,
    ];
}
