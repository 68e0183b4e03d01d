namespace Tessary.Blockwork;

// Being chosen, and the way from one text field to the next.
internal partial class BlockSvg
{
    private const string SelectedClass = "blockworkSelected";

    public override void Select()
    {
        if (IsShadow() && GetParent() is { } parent)
        {
            parent.Select();
            return;
        }

        if (BlockworkStatics.selected == this) return;
        BlockworkStatics.Select(this, "block override select");
        AddSelect();
    }

    public override void UnSelect()
    {
        if (BlockworkStatics.selected != this) return;
        BlockworkStatics.selected = null;
        Events.Fire(new EventsUI(null, "selected", Id, null) { WorkspaceId = Workspace?.Id ?? "" });
        RemoveSelect();
    }

    public override void AddSelect() => blockView?.AddToClassList(SelectedClass);

    public override void RemoveSelect() => blockView?.RemoveFromClassList(SelectedClass);

    /// <summary>Opens the editor of the next text field of the script, or of the one before.</summary>
    /// <param name="start">Null begins at this block's first or last entry.</param>
    public override void Tab(Variant<Field, Block>? start, bool forward)
    {
        for (BlockSvg? at = this; at != null;)
        {
            List<Variant<Field, Block>> entries = at.CreateTabList();
            int index = start == null ? -1 : entries.IndexOf(start);
            if (index < 0 && !forward) index = entries.Count;
            int target = forward ? index + 1 : index - 1;
            switch (entries.ElementAtOrDefault(target)?.Get())
            {
                case Field field:
                    field.ShowEditor();
                    return;
                case BlockSvg inner:
                    (at, start) = (inner, null);
                    break;
                default:
                    Block? next = at.outputConnection?.TargetBlock() ?? (forward ? at.GetNextBlock() : at.GetPreviousBlock());
                    start = new(at);
                    at = next as BlockSvg;
                    break;
            }
        }
    }

    /// <summary>The block's text fields and the blocks in its inputs, in the order in which they are read.</summary>
    public List<Variant<Field, Block>> CreateTabList()
    {
        List<Variant<Field, Block>> entries = [];
        foreach (Input input in inputList)
        {
            entries.AddRange(input.fieldRow.OfType<FieldTextInput>().Select(field => new Variant<Field, Block>(field)));
            if (input.connection?.TargetBlock() is { } inner) entries.Add(inner);
        }

        return entries;
    }
}
