using System.Numerics;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>The monitor of a list. While the project is edited, items can be added, written and deleted, and the monitor resized.</summary>
internal sealed class StageMonitorListReadout : StageViewNormalReadout
{
    private const float itemHeight = 17;

    private static readonly List<DataStruct> NoItems = [];

    private Variable? listVariable;
    private Vector2 startDragSize;
    private int _shownCount = -1;

    /// <summary>Told to the rows: whether their items can be chosen and written.</summary>
    public event Action<bool>? E_CanSelected;

    public override Variable? ListVariable
    {
        set
        {
            listVariable = value;
            ShowItems();
        }
    }

    private List<DataStruct> Items => listVariable?.value.ListValue ?? NoItems;

    private VerticalGirdListView ListView => Part<VerticalGirdListView>("ListView");

    public override void FirstSetData(MonitorViewType type, SKColorF color, Context context, Rect rect)
    {
        base.FirstSetData(type, color, context, rect);
        this.SetLocBoundSize(rect.size);
        ListView.horizontalScrollerVisibility = ScrollerVisibility.Hidden;
        ListView.makeItem = MakeItem;
        ListView.bindItem = (row, index) => Bind((StageViewListReadoutItem)row, index); // made by MakeItem
        ListView.ItemHeight = itemHeight;
        Part<LocButton>("AddBtn").ClickCallBack = AddItem;

        LocScaleController handle = Part<LocScaleController>("ScaleController");
        handle.Init(this);
        handle.StartDragCallBack = OnStartDrag;
        handle.ScaleChangeCallBack = ScaleChange;
        handle.EndDragCallBack = () => Stage?.ReadoutIsStartMove(false);

        RegisterCallback<AttachToPanelEvent>(_ => context.uiManager.E_EditorModeCallBack += ChangeSelected); // it makes the monitors
        RegisterCallback<DetachFromPanelEvent>(_ => context.uiManager.E_EditorModeCallBack -= ChangeSelected);
        ChangeSelected(CanEdit);
        LanguageChange();
    }

    public override void LanguageChange()
    {
        if (context?.uiManager is not { } screen) return;
        Part<LocLabel>("NullTip").SetText(screen.LanguageConfig.GetText(LanguageId.nullTip));
        UpdateLength();
    }

    /// <summary>Gives up the chosen row unless the press was in it.</summary>
    public void OnPressedSomewhere(VisualElement? pressed)
    {
        if (!ListView.GetSelectItemView().Any(row => row.Contains(pressed))) ListView.ClearSelection();
    }

    private void ShowItems()
    {
        List<DataStruct> items = Items;
        if (items.Count != _shownCount || ListView.ItemsSource != items)
        {
            _shownCount = items.Count;
            ListView.ItemsSource = items;
            ListView.ResizeHeight();
            Part<LocLabel>("NullTip").Display(items.Count == 0);
            UpdateLength();
        }
        ListView.RefreshAfterOrder();
    }

    private void UpdateLength()
    {
        if (context?.uiManager is not { } screen) return;
        Part<LocLabel>("Length").SetText($"{screen.LanguageConfig.GetText(LanguageId.length)}={Items.Count}");
    }

    private StageViewListReadoutItem MakeItem()
    {
        // The monitor itself comes from this document.
        StageViewListReadoutItem row = UiAssetLink.DocumentOfStageViewReadout!.Clone().Q<StageViewListReadoutItem>()!;
        row.RemoveFromHierarchy();
        row.ClickDeleteCallBack = DeleteItem;
        row.ItemValueChangeCallBack = ItemValueChange;
        row.ClickItemCallBack = ListView.SetSelection;
        row.ChangeToCanSelect(CanEdit);
        row.RegisterCallback<AttachToPanelEvent>(_ => E_CanSelected += row.ChangeToCanSelect);
        row.RegisterCallback<DetachFromPanelEvent>(_ => E_CanSelected -= row.ChangeToCanSelect);
        return row;
    }

    private void Bind(StageViewListReadoutItem row, int index)
    {
        if (index < Items.Count) row.SetItem(index, Items[index].ToString());
    }

    private void ChangeSelected(bool canSelected)
    {
        Part<LocButton>("AddBtn").Display(canSelected);
        Part<LocScaleController>("ScaleController").Display(canSelected);
        if (!canSelected) ListView.ClearSelection();
        E_CanSelected?.Invoke(canSelected);
    }

    private void AddItem()
    {
        if (!CanEdit || listVariable?.value.ListValue is not { } items) return;
        items.Add("");
        ShowItems();
        ListView.ScrollOffset = items.Count * itemHeight;
        ListView.ResizeHeight();
        ListView.SetSelection(items.Count - 1);
    }

    private void DeleteItem(int index)
    {
        if (!CanEdit || index >= Items.Count) return;
        Items.RemoveAt(index);
        ListView.ClearSelection();
        ShowItems();
    }

    private void ItemValueChange(int index, string value)
    {
        if (CanEdit && index < Items.Count) Items[index] = value;
    }

    private void OnStartDrag()
    {
        Stage?.ReadoutIsStartMove(true);
        startDragSize = layout.size;
    }

    private void ScaleChange(Vector2 offest)
    {
        if (!CanEdit) return;
        Vector2 least = new(resolvedStyle.minWidth, resolvedStyle.minHeight);
        Vector2 most = Vector2.Max(least, StageView.SmallLayoutSize - translate);
        Vector2 layerUnits = offest * (layout.width / worldBound.width);
        this.SetLocBoundSize(Vector2.Clamp(startDragSize + layerUnits, least, most));
    }
}
