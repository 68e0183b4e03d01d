/*
 * Grouping, ungrouping and restacking act on the selected items, taken from back to front whatever
 * the order of selecting. Grouping and ungrouping are built from deletions and creations recorded
 * as one step, while restacking records the whole order of ids before and after. Each handler ends
 * any editing first, then changes the canvas, then records the change.
 */
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

// Groups, and what lies in front of what.
internal sealed partial class PaintEditor
{
    public bool CanGroup => _selectedItems.Count > 1;
    public bool CanUngroup => _selectedItems.Exists(item => item.SVGContent.IsGroup);
    public bool CanForward => CanLeave(SceneRoot.svgLayer.MaxIndex);
    public bool CanBackward => CanLeave(0);
    public bool CanFront => CanForward;
    public bool CanBack => CanBackward;

    /// <summary>The group goes on top; inside it the members keep their order.</summary>
    public void HandleGroup()
    {
        FinishEditing();
        // This list is separate from the selection, so clearing that leaves the members intact.
        if (SortSelectedItems() is not { Count: > 0 } members) return;
        ClearSelection();
        // The spread runs the deletions here, before the group is created. Each command clones the
        // content, so the group can take over the live nodes.
        List<IPaintCommand> commands = [.. members.Select(DeleteItem)];
        SVGItem group = SceneRoot.CreateSVGItem(new SvgNode { children = members.ConvertAll(item => item.SVGContent) });
        AddSVGItem(group);
        SelectSvgItem(group);
        PushGroup([.. commands, MakeCreateCommand(group)]);
    }

    public void HandleUngroup()
    {
        FinishEditing();
        if (SortSelectedItems() is not { Count: > 0 } items) return;
        var commands = new List<IPaintCommand>();
        foreach (SVGItem group in items)
        {
            if (group.SVGContent.children is not { } members) continue;
            // Read before the deletion, as the members take the group's place: a group of three at
            // 2 leaves them at 2, 3 and 4.
            int index = GetItemIndex(group);
            commands.Add(DeleteItem(group));
            // Comes after the delete command has cloned the group, so undoing brings it back as it
            // was before this call. The members become items only in the loop below.
            group.SVGContent.ShareOpacity();
            foreach (SVGItem member in members.Select(SceneRoot.CreateSVGItem))
            {
                AddSVGItemAt(member, index++);
                AddToSelection(member);
                commands.Add(MakeCreateCommand(member));
            }
        }

        // AddToSelection raises no events, so the tool and the layer buttons hear of the new
        // selection here, once.
        RaiseSelectionChanged();
        PushGroup(commands);
    }

    // Each begins at the end where the selected items don't overtake each other.
    public void HandleForward() => Reorder(SceneRoot.svgLayer.BringSVGNodeForward, frontmostFirst: true);

    public void HandleBackward() => Reorder(SceneRoot.svgLayer.SendSVGNodeBackward, frontmostFirst: false);

    public void HandleFront() => Reorder(SceneRoot.svgLayer.BringSVGNodeToFront, frontmostFirst: false);

    public void HandleBack() => Reorder(SceneRoot.svgLayer.SendSVGNodeToBack, frontmostFirst: true);

    /// <summary>
    /// One selected item at that end is enough to refuse, even if others could still move.
    /// </summary>
    private bool CanLeave(int index) =>
        _selectedItems.Count > 0
            && !_selectedItems.Exists(item => item.SVGContent == SceneRoot.svgLayer.Children.ElementAtOrDefault(index));

    private void Reorder(Action<SvgNode> move, bool frontmostFirst)
    {
        FinishEditing();
        List<SVGItem> items = SortSelectedItems();
        // With A B C D and A and B selected, moving B and then A one place forward gives C A B D.
        // A first would swap the two and B would swap them back, leaving the order as it was.
        if (frontmostFirst) items.Reverse();
        List<ulong> oldOrder = SceneRoot.GetItemOrder();
        foreach (SVGItem item in items) move(item.SVGContent);
        PushUndoCommand(new ChangeOrderCmd(oldOrder, SceneRoot.GetItemOrder(), CurPaintMode, CurPaintToolIndex));
    }

    /// <summary>The backmost first.</summary>
    private List<SVGItem> SortSelectedItems() => SceneRoot.GetOrderdSVGItemList().FindAll(_selectedItems.ToHashSet().Contains);
}
