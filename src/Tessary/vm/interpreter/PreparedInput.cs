namespace Tessary.VM;

/// <summary>An input of a block with everything looked up that reading it takes.</summary>
internal sealed class PreparedInput(string name, BlockSkeleton? block)
{
    private DataStruct _literal;
    private bool _isLiteral;
    private double _literalNumber;
    private ValueCmdtor? _command;

    public string Name { get; } = name;

    /// <summary>The block in the input; null when it is empty.</summary>
    public BlockSkeleton? Block { get; } = block;

    /// <summary>Undefined when nothing is plugged in.</summary>
    public DataStruct Read(BlockUtility util)
    {
        if (_isLiteral) return _literal;
        return _command != null && !Block!.isFake ? _command.Execute(Block, util) : ReadOther(util); // a command comes from a block
    }

    public double ReadNumber(BlockUtility util)
    {
        if (_isLiteral) return _literalNumber;
        // a command comes from a block
        return _command != null && !Block!.isFake ? _command.ExecuteNumber(Block, util) : ReadOther(util).DoubleValue;
    }

    public bool ReadCondition(BlockUtility util)
    {
        if (_isLiteral) return _literal.BooleanValue;
        // a command comes from a block
        return _command != null && !Block!.isFake ? _command.ExecuteCondition(Block, util) : ReadOther(util).BooleanValue;
    }

    /// <summary>Called after the block's own preparation.</summary>
    internal void Resolve()
    {
        _command = Block?.Command as ValueCmdtor;
        if (_command is not LiteralCmdtor literal || Block!.isFake) return; // a command comes from a block
        _literal = literal.Read(Block).WithNumber();
        _literalNumber = _literal.DoubleValue;
        _isLiteral = !_literal.IsUndefined;
    }

    private DataStruct ReadOther(BlockUtility util)
    {
        if (Block == null) return DataStruct.Undefined;
        if (ScriptInterpreter.CommandOf(Block, util.Target) is ValueCmdtor reporter) return reporter.Execute(Block, util);
        ScriptLog.WarnOnce(Block, "some error for value return but block is not value cmdtor");
        return DataStruct.Undefined;
    }
}
