namespace Tessary.Blockwork;

internal sealed partial class Blocks
{
    /// <summary>All block types, category by category.</summary>
    public static readonly BlockRow[][] Catalogue =
    [
        ValueBlocks.Rows,
        ControlBlocks.Rows,
        DataBlocks.Rows,
        EventBlocks.Rows,
        LooksBlocks.Rows,
        MotionBlocks.Rows,
        OperatorBlocks.Rows,
        SensingBlocks.Rows,
        SoundBlocks.Rows,
        MusicBlocks.Rows,
        PenBlocks.Rows,
        ProcedureBlocks.Rows,
        MagicBlocks.Rows,
        ChallengeBlocks.Rows,
        FormerBlocks.Rows,
    ];
}
