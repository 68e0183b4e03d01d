using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

/// <summary>A row of a block: a socket for a reporter, a mouth for a stack, or fields alone.</summary>
internal sealed partial class Input
{
    public Input(int type, string? name, Block block, Connection? connection)
    {
        if (type != DUMMY_INPUT && string.IsNullOrEmpty(name))
            throw new ArgumentException("Value inputs and statement inputs must have non-empty name.");
        this.type = type;
        this.name = name ?? "";
        sourceBlock = block;
        this.connection = connection;
    }

    /// <summary>INPUT_VALUE, NEXT_STATEMENT or DUMMY_INPUT.</summary>
    public int type { get; set; }

    public string name { get; set; }

    /// <summary>Null once disposed.</summary>
    public Block? sourceBlock { get; set; }

    /// <summary>Its block, for operations that a disposed input cannot do.</summary>
    private Block Owner => sourceBlock ?? throw new ObjectDisposedException(nameof(Input));

    public List<Field> fieldRow { get; set; } = [];

    /// <summary>Null for a row of fields alone.</summary>
    public Connection? connection { get; set; }

    /// <summary>The connection of an input that is known to take blocks.</summary>
    public Connection Socket => connection ?? throw new InvalidOperationException($"The input {name} takes no blocks.");

    // Measured where the block is shown.
    public float renderWidth { get; set; }
    public float renderHeight { get; set; }
    public float fieldWidth { get; set; }

    public int align = ALIGN_LEFT;
    public bool visible = true;

    public Input appendField(Field field, string? opt_name = null, bool bumpNeighbour = true)
    {
        insertFieldAt(fieldRow.Count, field, opt_name, bumpNeighbour);
        return this;
    }

    public Input appendField(string fieldMessage, string? opt_name = null) =>
        appendField(new FieldLabel(fieldMessage, null, Owner.IsHaveUI), opt_name);

    /// <returns>The place after the inserted fields.</returns>
    public int insertFieldAt(int index, Field field, string? opt_name = null, bool bumpNeighbour = true)
    {
        if (index < 0 || index > fieldRow.Count) throw new ArgumentOutOfRangeException(nameof(index), $"index {index} out of bounds.");
        field.setSourceBlock(sourceBlock);
        field.name = opt_name;
        if (field.PrefixField != null) index = insertFieldAt(index, field.PrefixField);
        fieldRow.Insert(index++, field);
        if (field.SuffixField != null) index = insertFieldAt(index, field.SuffixField);
        Refresh(bumpNeighbour);
        return index;
    }

    public void removeField(string? name)
    {
        var index = fieldRow.FindIndex(field => field.name == name);
        if (index < 0) return;
        fieldRow[index].Dispose();
        fieldRow.RemoveAt(index);
        Refresh(true);
    }

    public void ClearField()
    {
        foreach (var field in fieldRow) field.Dispose();
        fieldRow.Clear();
    }

    /// <summary>Hands the fields over to the caller.</summary>
    public List<Field> CutFields()
    {
        var cut = fieldRow;
        fieldRow = [];
        return cut;
    }

    public bool isVisible() => visible;

    /// <returns>The blocks that have to be drawn again.</returns>
    public List<Block> setVisible(bool visible)
    {
        if (this.visible == visible) return [];
        this.visible = visible;
        foreach (var field in fieldRow) field.setVisible(visible);
        if (connection == null) return [];
        if (visible) return connection.UnhideAll();
        connection.HideAll();
        if (connection.TargetBlock() is { } child) child.rendered = false;
        return [];
    }

    /// <param name="check">Null accepts every block.</param>
    public Input setCheck(List<string>? check)
    {
        (connection ?? throw new InvalidOperationException("This input does not have a connection.")).SetCheck(check);
        return this;
    }

    public Input setAlign(int align)
    {
        this.align = align;
        if (Owner.rendered) Owner.Render(true);
        return this;
    }

    public void dispose()
    {
        foreach (var field in fieldRow) field.Dispose();
        if (connection?.IsConnected() == true) connection.Disconnect(false);
        connection?.Dispose();
        sourceBlock = null;
    }

    private void Refresh(bool bumpNeighbour)
    {
        if (sourceBlock is not { rendered: true } block) return;
        block.Render(true);
        if (bumpNeighbour) block.BumpNeighbours();
    }
}
