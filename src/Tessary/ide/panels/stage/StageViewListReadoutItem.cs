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

    private ConservativeTextField? _textField;
    private int index = -1;

    public Action<int>? ClickDeleteCallBack { get; set; }

    public Action<int, string>? ItemValueChangeCallBack { get; set; }

    /// <summary>Called when the child begins to write in the row.</summary>
    public Action<int>? ClickItemCallBack { get; set; }

    private StrongerLabel IndexLabel => Q<StrongerLabel>("IndexLabel")!; // part of its document

    private LocButton DeleteBtn => Q<LocButton>("DeleteBtn")!; // part of its document

    private ConservativeTextField TextField => _textField ??= MakeTextField();

    public void SetItem(int index, string value)
    {
        // A text that is being written stays as long as its item does.
        if (TextField.value != value) TextField.SetValueWithoutNotify(value);
        if (this.index == index) return;
        this.index = index;
        IndexLabel.text = (index + 1).ToString(CultureInfo.InvariantCulture);
        IndexLabel.style.width = MathF.Max(IndexLabel.text.Length * INDEX_WIDTH_UNIT + 2 * INDEX_PADDING, INDEX_MIN_WIDTH);
    }

    public void Select() => ShowSelected(true);

    public void Unselect() => ShowSelected(false);

    public void ChangeToCanSelect(bool canSelected)
    {
        TextField.readOnly = !canSelected;
        TextField.focusable = canSelected;
        if (!canSelected) Unselect();
    }

    private void ShowSelected(bool isSelected)
    {
        EnableInClassList(itemFocusUssName, isSelected);
        DeleteBtn.Display(isSelected);
    }

    private ConservativeTextField MakeTextField()
    {
        ConservativeTextField field = new(focusWhenUp: true) { maxLength = 50 };
        field.AddToClassList("ListMonitorItemTextField");
        Q("ItemBackground")!.Insert(0, field); // part of its document
        field.FocusCallBack = () => ClickItemCallBack?.Invoke(index);
        field.RegisterCallback<ChangeEvent<string>>(e => ItemValueChangeCallBack?.Invoke(index, e.newValue));
        DeleteBtn.PointerDownCallBack = _ => ClickDeleteCallBack?.Invoke(index);
        return field;
    }
}
