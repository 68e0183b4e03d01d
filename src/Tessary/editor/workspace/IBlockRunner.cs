namespace Tessary.Blockwork;

/// <summary>Runs the stack of a clicked block.</summary>
internal interface IBlockRunner
{
    /// <summary>Starts the stack, or stops it when it runs. A block of the palette runs on the edited target.</summary>
    void RunOrStop(Block? block);
}
