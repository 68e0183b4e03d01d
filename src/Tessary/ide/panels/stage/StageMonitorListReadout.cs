using System.Collections;
using Tessary.VM;

namespace Tessary.IDEGUI;

/// <summary>The monitor of a list. Its rows are the list's own items, so every edit is in the list at once.</summary>
internal sealed class StageMonitorListReadout : StageViewListReadout
{
    // The rows in view are read in every frame, and a number that rests needs no new text. More than fit on the stage.
    private readonly (double Number, string? Text)[] _numbers = new (double, string?)[32];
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

    protected override string TextAt(int index)
    {
        if (Items?[index] is not { } item) return base.TextAt(index);
        if (!item.IsNumberType) return item.ToString();
        ref var shown = ref _numbers[index % _numbers.Length];
        if (!shown.Number.Equals(item.DoubleValue)) shown = (item.DoubleValue, null);
        return shown.Text ??= item.ToString();
    }
}
