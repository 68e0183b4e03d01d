/*
 * Reads and changes lists. Apart from emptying and reporting a whole list, the commands get the
 * items from DataBlocks.ItemsOf and work on that very List, not on a copy. Cast.ToListIndex turns
 * INDEX into a place counted from 0, and a negative place means that there is nothing to act on.
 * New items pass through Lists.Admit before they are stored. After a change the command has to
 * report it, by NoteChange or by raising Changes, since the List itself tells nobody.
 */
namespace Tessary.VM;

[CodeInterpreter("data_addtolist")]
internal sealed class Data_Addtolist_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // Checked before ITEM is read, so with a full list the blocks in ITEM do not run at all.
        if (DataBlocks.ItemsOf(block, util) is not { } items || items.Count >= Define.LIST_ITEM_LIMIT) return;
        items.Add(util.Runtime.Lists.Admit(ValueReturn(block, "ITEM", util)));
        // Add has already raised Count, so the new item is at Count - 1: place 0 for the first
        // one.
        DataBlocks.NoteChange(block, util, items.Count - 1, ListChange.Added);
    }
}

[CodeInterpreter("data_deleteoflist")]
internal sealed class Data_Deleteoflist_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        if (DataBlocks.ItemsOf(block, util) is not { } items) return;
        int place = Cast.ToListIndex(ValueReturn(block, "INDEX", util), items.Count);
        // "All" is no place in the list and has to be sorted out before the test for a valid one.
        if (place == Cast.LIST_ALL)
        {
            DataBlocks.Empty(block, util);
        }
        else if (place >= 0)
        {
            items.RemoveAt(place);
            DataBlocks.NoteChange(block, util, place, ListChange.Removed);
        }
    }
}

[CodeInterpreter("data_deletealloflist")]
internal sealed class Data_Deletealloflist_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) => DataBlocks.Empty(block, util);
}

[CodeInterpreter("data_insertatlist")]
internal sealed class Data_Insertatlist_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        if (DataBlocks.ItemsOf(block, util) is not { } items) return;
        // With 3 items the length given is 4, so places 0 to 3 are allowed and 3 appends; an empty
        // list accepts place 0.
        int place = Cast.ToListIndex(ValueReturn(block, "INDEX", util), items.Count + 1); // "last" is the place after the last item
        if (place < 0 || items.Count >= Define.LIST_ITEM_LIMIT) return;
        items.Insert(place, util.Runtime.Lists.Admit(ValueReturn(block, "ITEM", util, DataStruct.EmptyString)));
        // The ! relies on ItemsOf above, which gives items only after finding the variable through
        // the same field.
        DataBlocks.VariableOf(block, "LIST", util)!.Changes++; // the list that has the items
    }
}

[CodeInterpreter("data_replaceitemoflist")]
internal sealed class Data_Replaceitemoflist_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        if (DataBlocks.ItemsOf(block, util) is not { } items) return;
        int place = Cast.ToListIndex(ValueReturn(block, "INDEX", util), items.Count);
        // Read before the place is tested, so the blocks in ITEM run even when INDEX names no
        // item.
        DataStruct value = ValueReturn(block, "ITEM", util, DataStruct.EmptyString);
        if (place < 0) return;
        // Kept before it is overwritten, because NoteChange hands on the replaced item too.
        DataStruct old = items[place];
        items[place] = util.Runtime.Lists.Admit(value);
        DataBlocks.NoteChange(block, util, place, ListChange.Replaced, old);
    }
}

[CodeInterpreter("data_itemoflist")]
internal sealed class Data_Itemoflist_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        // Two kinds of nothing: a missing list reports Undefined, a place outside the list an
        // empty text.
        if (DataBlocks.ItemsOf(block, util) is not { } items) return DataStruct.Undefined;
        DataStruct index = ValueReturn(block, "INDEX", util);
        // The "or" joins the two words of the pattern, so both count only when the index is a
        // string. The flag is set even if the list turns out to be empty.
        if (index.IsString && index.StringValue is "random" or "any") util.HasDrawnLots = true;
        int place = Cast.ToListIndex(index, items.Count);
        return place >= 0 ? items[place] : DataStruct.EmptyString;
    }
}

/// <summary>Counts upper and lower case as different, unlike "contains".</summary>
[CodeInterpreter("data_itemnumoflist")]
internal sealed class Data_Itemnumoflist_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        DataStruct item = ValueReturn(block, "ITEM", util, DataStruct.Undefined);
        if (item.IsUndefined || DataBlocks.ItemsOf(block, util) is not { } items) return DataStruct.Zero;
        string text = item.StringValue;
        double number = item.DoubleValue;
        // The margin grows with the wanted number: for 1000 it is 0.000001, so 1001 is skipped and
        // 1000 goes on to the comparison of texts. For 0 the margin is 0, and an item of 0 still
        // passes, as its difference is not greater. Items that are no numbers are compared as text
        // without this test.
        for (int i = 0; i < items.Count; i++)
        {
            // Writing a number as text takes long, so only numbers close to the wanted one are written.
            if (items[i].IsNumberType && Math.Abs(items[i].DoubleValue - number) > Math.Abs(number) * 1e-9) continue;
            // Blocks count places from 1, which leaves 0 to mean that nothing was found.
            if (items[i].StringValue == text) return i + 1;
        }

        return DataStruct.Zero;
    }
}

[CodeInterpreter("data_lengthoflist")]
internal sealed class Data_Lengthoflist_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) => DataBlocks.ItemsOf(block, util)?.Count ?? 0;
}

[CodeInterpreter("data_listcontainsitem")]
internal sealed class Data_Listcontainsitem_Cmdtor : ConditionCmdtor
{
    protected override bool Holds(BlockSkeleton block, BlockUtility util)
    {
        // Items are compared by the == of DataStruct, not by their texts, and the search ends at
        // the first match. An undefined ITEM is in no list.
        DataStruct wanted = ValueReturn(block, "ITEM", util, DataStruct.Undefined).WithNumber();
        if (wanted.IsUndefined || DataBlocks.ItemsOf(block, util) is not { } items) return false;
        foreach (DataStruct item in items)
        {
            if (wanted == item) return true;
        }

        return false;
    }
}

[CodeInterpreter("data_listcontents")]
internal sealed class Data_Listcontents_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        // Uses VariableOf and not ItemsOf, so the value is reported as text whatever its type.
        if (DataBlocks.VariableOf(block, "LIST", util) is not { } list) return DataStruct.Undefined;
        string text = list.value.StringValue;
        // More than 16,777,216 characters (1 << 24) end in a ScriptException instead of a result.
        TextLimit.Check(text.Length);
        return text;
    }
}
