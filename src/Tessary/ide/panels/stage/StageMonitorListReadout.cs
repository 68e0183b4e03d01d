using System.Collections;
using Tessary.VM;

namespace Tessary.IDEGUI;

/// <summary>The monitor of a list. Its rows are the list's own items, so every edit is in the list at once.</summary>
internal sealed class StageMonitorListReadout : StageViewListReadout
{
    private Variable? listVariable;

    public override Variable? ListVariable
    {
        set
        {
            listVariable = value ?? listVariable;
            SetList(updateScrollThumb: false);
        }
    }

    protected override IList Rows => Items ?? base.Rows;

    private List<DataStruct>? Items => listVariable?.value.ListValue;

    protected override object ItemOf(string text) => Items is null ? text : (object)(DataStruct)text;

    protected override string TextAt(int index) => Items?[index].ToString() ?? base.TextAt(index);
}
