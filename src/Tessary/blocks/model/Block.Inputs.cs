/*
 * Manages the connections of a block and its rows of inputs and fields. AppendInput adds rows, and
 * SetConnection makes or removes the output, previous and next connections, where null means that
 * the block lacks that side. MakeConnection is virtual, so that a subclass can supply its own kind
 * of connection. Lookups by name return the first match in row order, or null. The walks over
 * whole stacks follow next blocks in a loop and go into inputs by recursion.
 */
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

internal partial class Block
{
    public Connection? nextConnection;
    public Connection? outputConnection;
    public Connection? previousConnection;

    /// <summary>The rows of the block from top to bottom.</summary>
    public List<Input> inputList = [];

    /// <summary>Shared by all blocks of the type.</summary>
    public List<ParamInfo> paramList = [];

    public virtual Input AppendInput(int type, string? name)
    {
        // Only value and statement inputs can hold a block; a dummy input has no connection, which
        // is why code that walks the inputs tests for null.
        var connection = type is INPUT_VALUE or NEXT_STATEMENT ? MakeConnection(type) : null;
        var input = new Input(type, name, this, connection);
        inputList.Add(input);
        return input;
    }

    public Input AppendValueInput(string name) => AppendInput(INPUT_VALUE, name);

    public Input AppendStatementInput(string name) => AppendInput(NEXT_STATEMENT, name);

    public Input AppendDummyInput(string? opt_name = null) => AppendInput(DUMMY_INPUT, opt_name ?? "");

    /// <param name="refName">Null for the end.</param>
    public void MoveInputBefore(string name, string? refName)
    {
        if (name == refName) return;
        // An unknown name gives -1, which the numbered method rejects with an exception.
        MoveNumberedInputBefore(
            inputList.FindIndex(input => input.name == name),
            refName == null ? inputList.Count : inputList.FindIndex(input => input.name == refName));
    }

    public virtual void MoveNumberedInputBefore(int inputIndex, int refIndex)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(inputIndex);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(inputIndex, inputList.Count);
        ArgumentOutOfRangeException.ThrowIfNegative(refIndex);
        // An index equal to the count is allowed and means the end.
        ArgumentOutOfRangeException.ThrowIfGreaterThan(refIndex, inputList.Count);
        var input = inputList[inputIndex];
        inputList.RemoveAt(inputIndex);
        // Removal shifts later rows up by one. With A, B, C, moving 0 before 2 inserts A at 1 and
        // gives B, A, C; moving 2 before 0 needs no correction and gives C, A, B.
        inputList.Insert(inputIndex < refIndex ? refIndex - 1 : refIndex, input);
    }

    /// <summary>A block in the input stays on the workspace; a shadow goes with it.</summary>
    public virtual void RemoveInput(string name, bool opt_quiet = false)
    {
        if (GetInput(name) is not { } input) return;
        if (input.connection?.TargetBlock() is { } held)
        {
            // Dropped before the block leaves, so that the emptied connection holds no shadow to
            // bring back.
            input.connection.SetShadowDom(null);
            if (held.IsShadow()) held.Dispose();
            else held.Unplug(false);
        }
        input.dispose();
        inputList.Remove(input);
    }

    public Input? GetInput(string? name) => inputList.Find(input => input.name == name);

    public Block? GetInputTargetBlock(string? name) => GetInput(name)?.connection?.TargetBlock();

    public Input? GetInputWithBlock(Block block) => inputList.Find(input => input.connection?.TargetBlock() == block);

    public Input? GetInputWithConnection(Connection connection) => inputList.Find(input => input.connection == connection);

    public Connection? GetFirstStatementConnection() => GetStatementConnectionByIndex(0);

    /// <summary>
    /// Counts statement inputs only: with a value input and two statement inputs, 1 finds the last.
    /// The count drops only on a match, as the test of the type comes first. Null when there are
    /// too few.
    /// </summary>
    public Connection? GetStatementConnectionByIndex(int i)
    {
        foreach (var input in inputList)
            if (input.connection is { Type: NEXT_STATEMENT } connection && i-- == 0)
                return connection;
        return null;
    }

    public Field? GetField(string? name)
    {
        foreach (var input in inputList)
            foreach (var field in input.fieldRow)
                if (field.name == name)
                    return field;
        return null;
    }

    public string? GetFieldValue(string name) => GetField(name)?.GetValueRaw();

    /// <summary>
    /// Unlike GetFieldValue, which gives null, this throws for a name that no field has.
    /// </summary>
    public void SetFieldValue(string? newValue, string name) =>
        (GetField(name) ?? throw new ArgumentException($"Field {name} not found. in block {rawType}")).SetValue(newValue);

    /// <summary>Does nothing: fields are ready when they are made.</summary>
    public void InitModel() { }

    protected virtual Connection MakeConnection(int type) => new(this, type);

    public virtual void SetPreviousStatement(bool newBoolean, List<string>? opt_check = null) =>
        SetConnection(ref previousConnection, PREVIOUS_STATEMENT, newBoolean, opt_check);

    public virtual void SetNextStatement(bool newBoolean, List<string>? opt_check = null) =>
        SetConnection(ref nextConnection, NEXT_STATEMENT, newBoolean, opt_check);

    public virtual void SetOutput(bool newBoolean, List<string>? opt_check) =>
        SetConnection(ref outputConnection, OUTPUT_VALUE, newBoolean, opt_check);

    public virtual void SetOutput(bool newBoolean, string opt_check) => SetOutput(newBoolean, [opt_check]);

    private void SetConnection(ref Connection? connection, int type, bool wanted, List<string>? check)
    {
        if (wanted)
        {
            // An existing connection is reused rather than made anew, and its check is replaced
            // even when the new one is null.
            connection ??= MakeConnection(type);
            connection.SetCheck(check);
            return;
        }
        // Neighbours are let go before the connection is disposed.
        if (connection?.IsConnected() == true) connection.Disconnect(false);
        connection?.Dispose();
        connection = null;
    }

    /// <summary>Output, previous and next, then those of the inputs.</summary>
    public List<Connection> GetConnections()
    {
        // The order matters: GetMatchingConnection pairs two blocks by position in this list. A
        // statement block has previous at 0, next at 1 and its first input at 2.
        var all = new List<Connection>();
        if (outputConnection != null) all.Add(outputConnection);
        if (previousConnection != null) all.Add(previousConnection);
        if (nextConnection != null) all.Add(nextConnection);
        foreach (var input in inputList)
            if (input.connection != null)
                all.Add(input.connection);
        return all;
    }

    /// <summary>The free end of the stack; null when it ends in a cap.</summary>
    public Connection? LastConnectionInStack()
    {
        var at = this;
        while (at.GetNextBlock() is { } next) at = next;
        return at.nextConnection;
    }

    public bool AllInputsFilled(bool opt_shadowBlocksAreFilled)
    {
        for (var at = this; at != null; at = at.GetNextBlock())
        {
            // With false, a shadow fails the test wherever it stands, even as the block asked
            // first.
            if (!opt_shadowBlocksAreFilled && at.IsShadow()) return false;
            // An empty input gives null, which is not true, so it counts as unfilled. A block
            // inside must pass the same test, along with those below it.
            foreach (var input in at.inputList)
                if (input.connection != null && input.connection.TargetBlock()?.AllInputsFilled(opt_shadowBlocksAreFilled) != true)
                    return false;
        }
        return true;
    }

    /// <summary>The connection at the same place as <paramref name="conn"/> has in a block of the same make.</summary>
    public Connection GetMatchingConnection(Block otherBlock, Connection conn)
    {
        var others = otherBlock.GetConnections();
        var index = others.IndexOf(conn);
        if (index >= 0) return GetConnections()[index];
        BlockLog.Warn($"block {otherBlock.rawType} do not has connection {conn}");
        return others[0];
    }

    /// <summary>Hides or shows the connections of the block and of all blocks in and below it; what is collapsed stays hidden.</summary>
    public void SetConnectionsHidden(bool hidden)
    {
        for (var at = this; at != null; at = at.GetNextBlock())
        {
            // Only showing stops at a collapsed block: its outer connections appear, those of its
            // inputs are left alone. Hiding reaches both.
            var inside = hidden || !at.collapsed;
            foreach (var connection in at.GetConnections())
            {
                var outer = connection == at.outputConnection || connection == at.previousConnection || connection == at.nextConnection;
                if (!outer && !inside) continue;
                connection.SetHidden(hidden);
                // Next blocks are left to the loop, and following the previous or output
                // connection would lead back to the parent.
                if (!outer) connection.TargetBlock()?.SetConnectionsHidden(hidden);
            }
        }
    }

    public virtual void BumpNeighbours() =>
        BlockLog.Warn(
            "Not expected to reach this bumpNeighbours function. "
            + "The BlockSvg function for bumpNeighbours was expected to be called instead.");
}
