using System.Collections;
using System.Numerics;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Projects;
using Tessary.Scenes;
using Toolkit;
using static Tessary.IDEGUI.RoleEditorPanelView;

namespace Tessary.IDEGUI;

/// <summary>The rows of the edited sprite's costumes or sounds. They report to the panel through this list's callbacks.</summary>
internal sealed class RoleEditorPanelListView : VisualElement
{
    private const int tagItemHeight = 110;

    public Context context { get; set; } = null!; // the panel sets it before anyone gets the list

    public Action<PointerEvent, int>? PointerDownCallBack { get; set; }

    /// <summary>Without an event when the row was chosen through its name field.</summary>
    public Action<PointerEvent?, int>? PointerUpCallBack { get; set; }

    public Action<PointerEvent, int>? PointerOverCallBack { get; set; }

    public Action<Vector2, LocInteractableElement, PointerDownEvent>? LongPressedCallBack { get; set; }

    public Action<int>? OnClickCopyCallBack { get; set; }

    public Action<int>? OnClickDrawCallBack { get; set; }

    public Action<int>? OnClickDeleteImageCallBack { get; set; }

    public Action<RoleEditorPanelListItemView>? OnClickPlayCallBack { get; set; }

    public Action<int>? OnClickEditorCallBack { get; set; }

    public Action<int>? OnClickDeleteSoundCallBack { get; set; }

    public bool costumeShowDeleteBtn { get; private set; }

    /// <summary>The sound whose row looks as if it plays, or -1. Rows come and go while the list scrolls.</summary>
    public int PlayingIndex
    {
        get;
        set
        {
            RowAt(field)?.ChangePlayBtnState(false);
            field = value;
            RowAt(value)?.ChangePlayBtnState(true);
        }
    } = -1;

    public VerticalGirdListView ListView { get; } = new() { ItemHeight = tagItemHeight, RowCount = 1 };

    public void Init()
    {
        ListView.makeItem = MakeRow;
        ListView.style.flexGrow = 1;
        Insert(0, ListView);
    }

    public void CostumeShowDeleteBtn(bool show) => costumeShowDeleteBtn = show;

    public void SetItems(ItemType type)
    {
        if (context.targetManager.CurrentTarget is not { } target) return;
        if (type == ItemType.Sound) SetItems(target.getSounds());
        else SetItems(target.getCostumes());
    }

    public void SetItems(List<CostumeData> costumes) => Show(costumes, (row, index) => row.SetItem(index, costumes[index]));

    public void SetItems(List<SoundData> sounds) => Show(sounds, (row, index) => row.SetItem(index, sounds[index]));

    public void SetSelection(int index)
    {
        if (ListView.ItemsSource.Count > 0) ListView.SetSelection(index);
    }

    /// <summary>Null while the row is out of view.</summary>
    public RoleEditorPanelListItemView? RowAt(int index) =>
        index < 0 ? null : ListView.GetItemFromIndex(index) as RoleEditorPanelListItemView;

    private void Show(IList items, Action<RoleEditorPanelListItemView, int> fill)
    {
        if (Contains(panel?.focusedElement)) panel?.focusedElement?.Blur(); // stores a name that is being typed
        ListView.ItemsSource = items;
        ListView.bindItem = (row, index) =>
        {
            if (index < items.Count) fill((RoleEditorPanelListItemView)row, index);
        };
        ListView.ResetItems();
    }

    private RoleEditorPanelListItemView MakeRow()
    {
        var row = PanelParts.Instantiate<RoleEditorPanelListItemView>(UiAssetLink.DocumentOfRoleEditorPanelItem);
        row.RemoveFromHierarchy();
        row.Join(this);
        return row;
    }
}
