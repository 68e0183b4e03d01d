namespace Tessary.VM;

/// <summary>What running the block takes, looked up once. The store drops it with every change of its scripts.</summary>
internal sealed partial class BlockSkeleton
{
    private PreparedInput[] _inputs = [];

    /// <summary>Null until the block is prepared.</summary>
    internal Cmdtor? Command { get; private set; }

    internal BlockSkeleton? NextBlock { get; private set; }

    /// <summary>For what a command works out from the block's texts; empty again after every change of the scripts.</summary>
    internal object? CommandData { get; set; }

    /// <summary>Null until the block has something to report.</summary>
    internal BlockReports? Reports { get; set; }

    /// <summary>Null when the block has no such input.</summary>
    internal PreparedInput? FindInput(string inputName)
    {
        // Names of loaded blocks and of commands are the same objects, so the first round finds them.
        foreach (PreparedInput input in _inputs)
        {
            if (ReferenceEquals(input.Name, inputName)) return input;
        }

        foreach (PreparedInput input in _inputs)
        {
            if (input.Name == inputName) return input;
        }

        return null;
    }

    internal void SetPrepared(Cmdtor command, BlockSkeleton? nextBlock, PreparedInput[] preparedInputs)
    {
        Command = command;
        NextBlock = nextBlock;
        _inputs = preparedInputs;
    }

    internal void DropPrepared()
    {
        Command = null;
        NextBlock = null;
        CommandData = null;
        Reports = null;
        _inputs = [];
    }
}
