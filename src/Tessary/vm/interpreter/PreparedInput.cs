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

    public DataStruct Read(BlockUtility util, in DataStruct defaultData)
    {
        if (_isLiteral) return _literal;
        if (Block == null) return defaultData;
        if (_command == null || Block.isFake) return ReadOther(util, defaultData);
        DataStruct value = _command.Execute(Block, util);
        return value.IsUndefined ? defaultData : value;
    }

    public double ReadNumber(BlockUtility util)
    {
        if (_isLiteral) return _literalNumber;
        return _command != null && !Block!.isFake ? _command.ExecuteNumber(Block, util) : Read(util, DataStruct.Zero).DoubleValue; // a command comes from a block
    }

    public bool ReadCondition(BlockUtility util)
    {
        if (_isLiteral) return _literal.BooleanValue;
        return _command != null && !Block!.isFake ? _command.ExecuteCondition(Block, util) : Read(util, DataStruct.False).BooleanValue; // a command comes from a block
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

    private DataStruct ReadOther(BlockUtility util, in DataStruct defaultData)
    {
        if (ScriptInterpreter.CommandOf(Block!, util.Target) is ValueCmdtor reporter)
        {
            DataStruct value = reporter.Execute(Block!, util);
            return value.IsUndefined ? defaultData : value;
        }

        ScriptLog.Warn("some error for value return but block is not value cmdtor");
        return defaultData;
    }
}
