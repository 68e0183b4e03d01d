/*
 * Shows a list as rows that the list view makes and binds on demand, with a length label, an add
 * button and a handle for the size. FirstSetData wires these up and has to run before the rows can
 * be filled. Edits from the interface need CanEdit and report OnEdited, while the other changes go
 * through Change, which does neither. Both write into Rows, which a subclass can replace with a
 * list of its own, and SetList then brings the view in line with it.
 */
using System.Collections;
using System.Numerics;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>Shows a list of texts on the stage. While the project is edited, its rows and its size can be changed.</summary>
internal class StageViewListReadout : StageViewNormalReadout
{
    private const float itemHeight = 17;
    private const float TitleMargins = 10;

    /// <summary>
    /// After SetDataSource this is the caller's own list, so edits here are written into it.
    /// </summary>
    private List<string> listSource = [];
    private Vector2 startDragSize;
    /// <summary>
    /// No list has -1 rows, so the first SetList does the full update even for an empty list.
    /// </summary>
    private int _shownCount = -1;

    /// <summary>Raised for the rows, with whether their items can be chosen and written.</summary>
    public event Action<bool>? E_CanSelected;

    public VerticalGirdListView ListView => field ??= this.Required<VerticalGirdListView>();
    public LocButton AddBtn => this.Required<LocButton>("AddBtn");
    public LocLabel LengthLabel => this.Required<LocLabel>("Length");
    public LocLabel NullTip => this.Required<LocLabel>("NullTip");
    public LocScaleController ScaleController => this.Required<LocScaleController>();

    /// <summary>What the rows show. Only those in view are ever read, so it may be very long.</summary>
    protected virtual IList Rows => listSource;

    public override void FirstSetData(MonitorViewType type, SKColorF color, Context context, Rect rect)
    {
        base.FirstSetData(type, color, context, rect);
        InitList();
        AddBtn.ClickCallBack = AddItem;
        ScaleController.Init(this);
        ScaleController.StartDragCallBack = OnStartDrag;
        ScaleController.ScaleChangeCallBack = ScaleChange;
        ScaleController.EndDragCallBack = EndScaleChange;
        // Subscribed only while attached, so the manager's event doesn't hold on to a readout that
        // has left the panel.
        RegisterCallback<AttachToPanelEvent>(_ => context.uiManager.E_EditorModeCallBack += ChangeSelected);
        RegisterCallback<DetachFromPanelEvent>(_ => context.uiManager.E_EditorModeCallBack -= ChangeSelected);
        ChangeSelected(CanEdit);
        LanguageChange();
    }

    public override void LanguageChange()
    {
        NullTip.SetText(context?.Text(LanguageId.nullTip));
        UpdateLength();
    }

    public override void ChangeSelected(bool canSelected)
    {
        AddBtn.Display(canSelected);
        ScaleController.Display(canSelected);
        if (!canSelected) ListView.ClearSelection();
        E_CanSelected?.Invoke(canSelected);
    }

    /// <summary>Shows the rows as they are now.</summary>
    /// <param name="updateScrollThumb">Scrolls to the end.</param>
    public void SetList(bool updateScrollThumb)
    {
        IList rows = Rows;
        // The second test catches another list of the same length, which the count alone would
        // miss.
        if (rows.Count != _shownCount || ListView.ItemsSource != rows)
        {
            _shownCount = rows.Count;
            ListView.ItemsSource = rows;
            ListView.ResizeHeight();
            NullTip.Display(rows.Count == 0);
            UpdateLength();
        }
        // Needed even when the count is the same, since a replaced text changes no length.
        ListView.RefreshAfterOrder();
        if (!updateScrollThumb) return;
        // The height of all rows together: 10 rows give 170.
        ListView.ScrollOffset = rows.Count * itemHeight;
        ListView.ResizeHeight();
    }

    public void UpdateLength() => LengthLabel.SetText($"{context?.Text(LanguageId.length)}={Rows.Count}");

    /// <summary>What the add button does: appends an empty row, to be written in at once.</summary>
    public void AddItem()
    {
        if (!CanEdit) return;
        Rows.Add(ItemOf(""));
        OnEdited();
        // The view must know the new row before it can be selected and its text field focused.
        SetList(updateScrollThumb: true);
        ListView.SetSelection(Rows.Count - 1);
        foreach (StageViewListReadoutItem row in ListView.GetSelectItemView()) row.TextField.SuperFocusSafe();
    }

    public void DeleteItem(int index)
    {
        if (!CanEdit || !HasRow(index)) return;
        DeleteItemView(index);
        OnEdited();
    }

    /// <summary>
    /// Stores the text without SetList, as the row that reports it is the one being written in.
    /// </summary>
    public void ItemValueChange(int index, string value)
    {
        if (!CanEdit || !HasRow(index)) return;
        Rows[index] = ItemOf(value);
        OnEdited();
    }

    public void DeleteItemView(int index)
    {
        // The selection goes by index, so after the removal it would fall on the row that moved
        // up.
        ListView.ClearSelection();
        Change(HasRow(index), rows => rows.RemoveAt(index));
    }

    public void AddItem(string? tip) => Change(tip != null, rows => rows.Add(ItemOf(tip ?? "")));

    /// <summary>
    /// Inserts before an existing row. With 3 rows, index 3 does nothing; appending is AddItem's
    /// part.
    /// </summary>
    public void InsertAt(int index, string value) => Change(HasRow(index), rows => rows.Insert(index, ItemOf(value)));

    public void Replace(int index, string value) => Change(HasRow(index), rows => rows[index] = ItemOf(value));

    /// <summary>Removes all rows, not the elements of the view.</summary>
    public new void Clear() => Change(true, rows => rows.Clear());

    /// <summary>
    /// Null keeps the present list.
    /// </summary>
    public void SetDataSource(List<string>? list) => Change(list != null, _ => listSource = list ?? listSource);

    public void OnListChange(List<string>? list)
    {
        SetDataSource(list);
        LanguageChange();
    }

    /// <summary>A text as an element of <see cref="Rows"/>.</summary>
    protected virtual object ItemOf(string text) => text;

    /// <summary>
    /// Reads the own list and not Rows, so a subclass with other Rows has to override this too.
    /// </summary>
    protected virtual string TextAt(int index) => listSource[index];

    protected override void OnGeometryChanged(GeometryChangedEvent e)
    {
        base.OnGeometryChanged(e);
        // A readout 65 wide leaves 55 for the title; the lower bound keeps a very narrow one from
        // giving a negative width.
        TitleLabel.style.maxWidth = MathF.Max(1, layout.width - TitleMargins);
        TitleLabel.Refresh();
    }

    private bool HasRow(int index) => index >= 0 && index < Rows.Count;

    private void Change(bool isPossible, Action<IList> change)
    {
        if (!isPossible) return;
        change(Rows);
        SetList(updateScrollThumb: false);
    }

    private void InitList()
    {
        ListView.horizontalScrollerVisibility = ScrollerVisibility.Hidden;
        ListView.ItemHeight = itemHeight;
        ListView.makeItem = MakeItem;
        ListView.bindItem = (row, index) =>
        {
            // A list shared with running scripts can shrink before the view is refreshed, so the
            // index may be gone.
            if (HasRow(index)) ((StageViewListReadoutItem)row).SetItem(index, TextAt(index));
        };
    }

    private StageViewListReadoutItem MakeItem()
    {
        var row = PanelParts.Instantiate<StageViewListReadoutItem>(UiAssetLink.DocumentOfStageViewReadout);
        row.RemoveFromHierarchy();
        row.ClickDeleteCallBack = DeleteItem;
        row.ItemValueChangeCallBack = ItemValueChange;
        row.ClickItemCallBack = ListView.SetSelection;
        // The event tells a row only of later changes, so a new one gets the present mode here.
        row.ChangeToCanSelect(CanEdit);
        row.RegisterCallback<AttachToPanelEvent>(_ => E_CanSelected += row.ChangeToCanSelect);
        row.RegisterCallback<DetachFromPanelEvent>(_ => E_CanSelected -= row.ChangeToCanSelect);
        return row;
    }

    private void OnStartDrag()
    {
        // The mask stays until EndScaleChange lifts it.
        Stage?.ReadoutIsStartMove(true);
        startDragSize = layout.size;
    }

    private void ScaleChange(Vector2 offest)
    {
        if (!CanEdit) return;
        Vector2 least = new(resolvedStyle.minWidth, resolvedStyle.minHeight);
        // The room from the readout's place to the layer's far edges, but never under the least
        // size, as Clamp needs ordered bounds.
        Vector2 most = Vector2.Max(least, StageView.SmallLayoutSize - translate);
        // The layer is scaled with the stage: a readout 65 wide that covers 130 turns a drag of 40
        // into 20.
        Vector2 layerUnits = offest * (layout.width / worldBound.width);
        // Counted from the size at the start of the drag, so repeated calls don't add up.
        Vector2 size = Vector2.Clamp(startDragSize + layerUnits, least, most);
        if (size != startDragSize) OnEdited();
        this.SetLocBoundSize(size);
    }

    private void EndScaleChange() => Stage?.ReadoutIsStartMove(false);
}
