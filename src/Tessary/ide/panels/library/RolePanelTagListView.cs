/*
 * Builds one row for each name and marks one row as chosen; a click reports the row's index to
 * ClickEventCallBack, while the public methods move the mark without reporting.
 */
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The tags at the side of the library, of which one is chosen.</summary>
internal sealed class RolePanelTagListView : ScrollView
{
    private const string ChosenClass = "checked";

    public Action<int>? ClickEventCallBack { get; set; }

    /// <summary>Chooses the first real tag.</summary>
    public void SetItems(IEnumerable<string> names)
    {
        Clear();
        foreach (var (index, name) in names.Index())
        {
            var item = new RolePanelTagListItemView { text = name };
            item.AddManipulator(new ListItemButtonManipulator(() => Click(index)));
            Add(item);
        }

        SetDefaultSelectedItem();
    }

    /// <summary>
    /// Three names give index 1, one name gives 0, and none gives -1, which marks no row.
    /// </summary>
    public void SetDefaultSelectedItem() => Select(Math.Min(1, childCount - 1));

    public void SetFirstSelectedItem() => Select(0);

    private void Click(int index)
    {
        ClickEventCallBack?.Invoke(index);
        // Marks after the callback, since a search set off there would mark the first row.
        Select(index);
    }

    private void Select(int index)
    {
        for (int i = 0; i < childCount; i++) this[i].EnableInClassList(ChosenClass, i == index);
    }
}

internal sealed class RolePanelTagListItemView : Label;
