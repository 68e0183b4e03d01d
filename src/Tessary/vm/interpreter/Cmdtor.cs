namespace Tessary.VM;

/// <summary>
/// What a block type does. One object serves all scripts at once, so it keeps nothing about a run. Derive from
/// <see cref="ValueCmdtor"/>, <see cref="VoidCmdtor"/> or <see cref="EnumeratorCmdtor"/> and declare the block
/// type with <see cref="CodeInterpreterAttribute"/>.
/// </summary>
internal abstract class Cmdtor
{
    private protected Cmdtor(CmdtorKind kind) => Kind = kind;

    /// <summary>Spares the interpreter a type test for every block.</summary>
    internal CmdtorKind Kind { get; }

    /// <summary>
    /// The value of an input: what the reporter in it reports, or <paramref name="defaultData"/> when nothing is
    /// plugged in. Name inputs by literals, which are found without comparing texts.
    /// </summary>
    protected static DataStruct ValueReturn(BlockSkeleton block, string name, BlockUtility util, in DataStruct defaultData)
    {
        if (block.FindInput(name) is not { } input) return defaultData;
        DataStruct value = input.Read(util);
        return value.IsUndefined ? defaultData : value;
    }

    /// <summary>The value of an input; 0 for an empty one.</summary>
    protected static DataStruct ValueReturn(BlockSkeleton block, string name, BlockUtility util)
    {
        if (block.FindInput(name) is not { } input) return DataStruct.Zero;
        DataStruct value = input.Read(util);
        return value.IsUndefined ? DataStruct.Zero : value;
    }

    /// <summary>The only field of a block, read once after each edit; the id when it names a variable.</summary>
    protected static string FieldReturn(BlockSkeleton block, string name)
    {
        if (block.CommandData is string known) return known;
        string text = string.Intern(block.GetFieldValue(name) ?? "");
        block.CommandData = text;
        return text;
    }

    /// <summary>An input as a number; 0 for an empty one.</summary>
    protected static double NumberReturn(BlockSkeleton block, string name, BlockUtility util) =>
        block.FindInput(name)?.ReadNumber(util) ?? 0;

    /// <summary>An input as a text; the empty one for an empty input.</summary>
    protected static string TextReturn(BlockSkeleton block, string name, BlockUtility util) =>
        ValueReturn(block, name, util, DataStruct.EmptyString).StringValue;

    /// <summary>An input as a condition; false for an empty one.</summary>
    protected static bool ConditionReturn(BlockSkeleton block, string name, BlockUtility util) =>
        block.FindInput(name)?.ReadCondition(util) ?? false;
}

internal enum CmdtorKind : byte
{
    Value,
    Void,
    Enumerator,
}

/// <summary>A reporter, or a hat that reports whether its script shall run.</summary>
internal abstract class ValueCmdtor() : Cmdtor(CmdtorKind.Value)
{
    public abstract DataStruct Execute(BlockSkeleton block, BlockUtility util);

    /// <summary>What the block reports; undefined for one that was removed or a script that was stopped.</summary>
    public DataStruct RunImmediately(BlockSkeleton block, BlockUtility util) =>
        block.disabled || util.stopped ? DataStruct.Undefined : Execute(block, util);

    /// <summary>What the block reports to one that needs a number; never NaN. Spares the way through a value.</summary>
    internal virtual double ExecuteNumber(BlockSkeleton block, BlockUtility util) => Execute(block, util).DoubleValue;

    /// <summary>What the block reports to one that needs a condition.</summary>
    internal virtual bool ExecuteCondition(BlockSkeleton block, BlockUtility util) => Execute(block, util).BooleanValue;
}

/// <summary>Does nothing and reports nothing; the script goes on.</summary>
internal sealed class NullCmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) => DataStruct.Undefined;
}

/// <summary>A reporter that gives a Double.</summary>
internal abstract class NumberCmdtor : ValueCmdtor
{
    public sealed override DataStruct Execute(BlockSkeleton block, BlockUtility util) => Calculate(block, util);

    internal sealed override double ExecuteNumber(BlockSkeleton block, BlockUtility util)
    {
        double value = Calculate(block, util);
        return double.IsNaN(value) ? 0 : value;
    }

    protected abstract double Calculate(BlockSkeleton block, BlockUtility util);
}

/// <summary>A reporter that gives a Boolean.</summary>
internal abstract class ConditionCmdtor : ValueCmdtor
{
    public sealed override DataStruct Execute(BlockSkeleton block, BlockUtility util) => Holds(block, util);

    internal sealed override bool ExecuteCondition(BlockSkeleton block, BlockUtility util) => Holds(block, util);

    protected abstract bool Holds(BlockSkeleton block, BlockUtility util);
}

/// <summary>A reporter whose value depends on nothing but the fields of its block: typed numbers, texts and menus.</summary>
internal abstract class LiteralCmdtor : ValueCmdtor
{
    /// <summary>Asked once after each edit.</summary>
    public abstract DataStruct Read(BlockSkeleton block);

    public sealed override DataStruct Execute(BlockSkeleton block, BlockUtility util) => Read(block);
}

/// <summary>A block that is done at once.</summary>
internal abstract class VoidCmdtor() : Cmdtor(CmdtorKind.Void)
{
    public abstract void Execute(BlockSkeleton block, BlockUtility util);
}

/// <summary>
/// A block that takes several steps. It is called until it returns <see cref="Step.Done"/> and keeps what it
/// needs between the calls in the frame.
/// </summary>
internal abstract class EnumeratorCmdtor() : Cmdtor(CmdtorKind.Enumerator)
{
    /// <summary>
    /// The block does nothing but ask for a condition and run the blocks in it. Loops that wait for a key then take no
    /// time between frames.
    /// </summary>
    internal bool OnlyAsks { get; private protected init; }

    public abstract Step Execute(BlockSkeleton block, BlockUtility util, Frame frame);
}

/// <summary>What a multi-step block wants next.</summary>
internal enum Step
{
    /// <summary>The block is done; the script goes on below it.</summary>
    Done,

    /// <summary>The other scripts have their turn first. Without screen refresh the block goes on at once.</summary>
    Yield,

    /// <summary>The other scripts have their turn first, also without screen refresh.</summary>
    Wait,

    /// <summary>The blocks given to the frame run first. See <see cref="Frame.StatementRun"/>.</summary>
    Run,

    /// <summary>The blocks given to the frame run, and this block is done with them. See <see cref="Frame.StatementRunLast"/>.</summary>
    RunLast,
}
