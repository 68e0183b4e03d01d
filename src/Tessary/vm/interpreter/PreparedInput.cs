namespace Tessary.VM;

/// <summary>An input of a block with everything looked up that reading it takes.</summary>
internal sealed class PreparedInput
{
    private readonly DataStruct _literal;
    private readonly bool _isLiteral;
    private readonly double _literalNumber;
    private readonly ValueCmdtor? _command; // null where it depends on the target, as for a disguised block

    /// <param name="block">Prepared already, if it is a reporter.</param>
    public PreparedInput(string name, BlockSkeleton? block)
    {
        (Name, Block) = (name, block);
        if (block is not { isFake: false, Command: ValueCmdtor command }) return;
        _command = command;
        if (command is not LiteralCmdtor literal) return;
        _literal = literal.Read(block).WithNumber();
        _literalNumber = _literal.DoubleValue;
        _isLiteral = !_literal.IsUndefined;
    }

    public string Name { get; }

    /// <summary>Null when the input is empty; there is no command then.</summary>
    public BlockSkeleton? Block { get; }

    /// <summary>Undefined when nothing is plugged in.</summary>
    public DataStruct Read(BlockUtility util)
    {
        if (_isLiteral) return _literal;
        return _command != null ? _command.Execute(Block!, util) : ReadOther(util); // a command comes from a block
    }

    public double ReadNumber(BlockUtility util)
    {
        if (_isLiteral) return _literalNumber;
        return _command != null ? _command.ExecuteNumber(Block!, util) : ReadOther(util).DoubleValue; // as in Read
    }

    public bool ReadCondition(BlockUtility util)
    {
        if (_isLiteral) return _literal.BooleanValue;
        return _command != null ? _command.ExecuteCondition(Block!, util) : ReadOther(util).BooleanValue; // as in Read
    }

    private DataStruct ReadOther(BlockUtility util) =>
        Block != null && ScriptInterpreter.ReporterOf(Block, util.Target) is { } reporter ? reporter.Execute(Block, util) : default;
}
