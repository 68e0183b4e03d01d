using System.Globalization;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A row in the monitor of a list: the item's number and its text, with a button to delete it while it is chosen.</summary>
internal sealed class StageViewListReadoutItem : VisualElement, ISelectable
{
    private const string itemFocusUssName = "ListReadoutItem__Focus";
    private const float INDEX_PADDING = 2, INDEX_WIDTH_UNIT = 6, INDEX_MIN_WIDTH = 10;
    private const int MostShownLetters = 300, MostTypedLetters = 50;

    private int index = -1;
    private string? curItemValue;
    private bool _canSelect;

    public Action<int>? ClickDeleteCallBack { get; set; }

    public Action<int, string>? ItemValueChangeCallBack { get; set; }

    /// <summary>Called when the child begins to write in the row.</summary>
    public Action<int>? ClickItemCallBack { get; set; }

    public StrongerLabel IndexLabel => this.Required<StrongerLabel>("IndexLabel");
    public RoundedElementView ItemBG => this.Required<RoundedElementView>("ItemBackground");
    public LocButton DeleteBtn => this.Required<LocButton>("DeleteBtn");
    public ConservativeTextField TextField => field ??= MakeTextField();

    /// <summary>Only the beginning is shown, and can't be edited: storing it would drop the rest.</summary>
    private bool IsCut => curItemValue?.Length > MostShownLetters;

    public void SetItem(int index, string value)
    {
        if (this.index != index) FinishWriting();
        // A text that is being written stays as long as its item does.
        if (curItemValue != value)
        {
            curItemValue = value;
            TextField.SetValueWithoutNotify(MonitorText.Cut(value, MostShownLetters));
            TextField.readOnly = !_canSelect || IsCut;
        }
        if (this.index == index) return;
        this.index = index;
        IndexLabel.text = (index + 1).ToString(CultureInfo.InvariantCulture);
        UpdateItemWidth();
    }

    /// <summary>The text takes what the number leaves of the row.</summary>
    public void UpdateItemWidth() =>
        IndexLabel.style.width = MathF.Max(IndexLabel.text.Length * INDEX_WIDTH_UNIT + 2 * INDEX_PADDING, INDEX_MIN_WIDTH);

    public void Select() => ItemFocus();

    public void ItemFocus() => ShowSelected(true);

    public void Unselect() => ShowSelected(false);

    public void ChangeToCanSelect(bool canSelected)
    {
        TextField.focusable = _canSelect = canSelected;
        TextField.readOnly = !canSelected || IsCut;
        if (!canSelected) Unselect();
    }

    /// <summary>What was typed goes to its item before the row shows another.</summary>
    private void FinishWriting()
    {
        if (!TextField.IsEditing) return;
        TextField.SuperBlur();
        TextField.ShowDisplay(true);
    }

    private void ShowSelected(bool isSelected)
    {
        EnableInClassList(itemFocusUssName, isSelected);
        DeleteBtn.Display(isSelected);
    }

    private ConservativeTextField MakeTextField()
    {
        ConservativeTextField field = new(focusWhenUp: true) { maxLength = MostTypedLetters, FocusCallBack = OnFocusIn };
        field.AddToClassList("ListMonitorItemTextField");
        ItemBG.Insert(0, field);
        field.RegisterCallback<ChangeEvent<string>>(OnValueChange);
        field.RegisterCallback<ClickEvent>(_ =>
        {
            if (_canSelect && IsCut) OnFocusIn(); // it can still be deleted
        });
        DeleteBtn.PointerDownCallBack = _ => ClickDeleteBtn();
        return field;
    }

    private void OnFocusIn() => ClickItemCallBack?.Invoke(index);

    private void ClickDeleteBtn() => ClickDeleteCallBack?.Invoke(index);

    private void OnValueChange(ChangeEvent<string> e) => ItemValueChangeCallBack?.Invoke(index, curItemValue = e.newValue);
}
