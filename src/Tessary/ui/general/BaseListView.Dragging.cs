/*
 * Turns a press and its movement into one of three things: moving an item, scrolling the list, or
 * selecting by a tap. OnItemPointerDown notes the pressed item and arms an item drag if
 * canDragItemToChangeSeat is set; DragStart, Dragging and DragEnd then carry the gesture through.
 * An armed gesture moves the item in the view and reports the target at the end, while the data is
 * left to the owner. Otherwise the pointer scrolls, and a release without much movement selects.
 */
using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.OpenUI;

internal partial class BaseListView
{
    /// <summary>A pointer that has scrolled further selects nothing.</summary>
    private const float minDragOffsetDis = 10;

    private VisualElement? _hoverImage;
    private Vector2 _hoverOffset;
    private float _pressY;
    private float _offsetAtPress;
    /// <summary>
    /// Armed means that a press may become an item drag; running means that the pointer has moved
    /// since. A press without movement stays armed but never runs, so DragEnd reports no drop for
    /// it.
    /// </summary>
    private bool _isItemDragArmed;
    private bool _isItemDragRunning;
    /// <summary>
    /// Rewritten on each move, so it is -1 again when the pointer ends beside the items.
    /// </summary>
    private int _lastTarget = -1;

    public VisualElement? parentView { get; private set; }

    public virtual int PressedIndex { get; set; } = -1;

    /// <summary>Dragging an item moves it among the others, and a tap selects nothing.</summary>
    public bool canDragItemToChangeSeat { get; set; }

    public Action<int>? OnSelectedCallBack { get; set; }

    /// <summary>Gets the index that an item was dropped on, or -1. The owner reorders the data and refreshes.</summary>
    public Action<int>? DragItemEndCallBack { get; set; }

    /// <summary>Follows the pointer while an item is dragged.</summary>
    public virtual VisualElement HoverImage
    {
        get => _hoverImage ??= AddPart(parentView ?? this, new VisualElement(), "HoverImage", "hover-image");
        set => _hoverImage = value;
    }

    public void SetParent(VisualElement root)
    {
        parentView = root;
        root.Add(this);
        // The dragged picture lies there, outside the list.
        foreach (StyleSheet sheet in styleSheets) root.styleSheets.Add(sheet);
    }

    /// <summary>The owner connects this to each item's <see cref="BaseListItem.OnPointerDownCallBack"/>.</summary>
    public virtual void OnItemPointerDown(int index, int button, int clickCount)
    {
        // Other buttons leave the pressed item as it was, so they start neither a drag nor a
        // selection.
        if (button == 0) (PressedIndex, _isItemDragArmed) = (index, canDragItemToChangeSeat);
    }

    public void Cancel()
    {
        StopScroll();
        _isItemDragArmed = false;
        // Uses the field, not the property, whose getter would create the picture just to hide it.
        _hoverImage.Display(false);
    }

    /// <summary>The index at a point of the panel; -1 beside the items.</summary>
    public int GetIndexByPos(Vector2 position)
    {
        Vector2 local = WorldToLocal(position);
        float columnWidth = ItemWidth > 0 ? ItemWidth + ItemDistance : layout.width;
        if (!new Rect(0, 0, columnWidth * m_RowCount, contentHeight).Contains(local)) return -1;
        int index = Math.Min((int)(local.X / columnWidth), m_RowCount - 1) + m_RowCount * (int)((local.Y + ScrollOffset) / LineHeight);
        return IsInData(index) ? index : -1;
    }

    protected override void DragStart(Vector2 position)
    {
        // A glide still under way would pull the content from under the pointer.
        StopScroll();
        (_isItemDragRunning, _pressY, _offsetAtPress) = (false, position.Y, ScrollOffset);
    }

    protected override void Dragging(Vector2 position)
    {
        if (_isItemDragArmed)
        {
            if (!_isItemDragRunning) StartDragItem();
            _isItemDragRunning = true;
            DragOverAnother(position);
        }
        else if (!PreventSlider && VerticalRange > 0)
        {
            // Counts from the press, not from the last move, so clamping at the ends adds up no
            // error. Pressed at 200 with offset 100, a pointer at 170 gives 130.
            ScrollOffsetChanged(_offsetAtPress + _pressY - position.Y);
            // Once forgotten, the item stays so for this gesture, even if the pointer returns to
            // where it was pressed.
            if (Math.Abs(position.Y - _pressY) > minDragOffsetDis) PressedIndex = -1;
        }
    }

    protected override void DragEnd()
    {
        if (_isItemDragArmed && _isItemDragRunning)
        {
            // Has to run before the reset below, since it still needs PressedIndex.
            EndDragItem();
        }
        else if (!canDragItemToChangeSeat && IsInData(PressedIndex))
        {
            SetSelection(PressedIndex);
            OnSelectedCallBack?.Invoke(PressedIndex);
        }

        (PressedIndex, _isItemDragArmed) = (-1, false);
    }

    protected virtual void StartDragItem()
    {
        var item = GetItemFromIndex(PressedIndex) as BaseListItem;
        item?.Dragging(true);
        HoverImage.Display(true);
        // Half of the size goes to the left and up, which centres the picture on the pointer: 80
        // by 40 gives an offset of (-40, -20).
        _hoverOffset = -HoverImage.SetImage(item?.Icon.resolvedStyle.backgroundImage) / 2;
    }

    protected virtual void DragOverAnother(Vector2 position)
    {
        // The picture may lie in parentView, so the point is converted for its own parent and not
        // for the list.
        HoverImage.translate = (HoverImage.parent ?? this).WorldToLocal(position) + _hoverOffset;
        _lastTarget = GetIndexByPos(position);
        if (_lastTarget != -1) ChangeItemOrderInView(PressedIndex, _lastTarget);
    }

    /// <summary>Shows the item at the target's place; the data stays as it is.</summary>
    protected virtual int ChangeItemOrderInView(int current, int target)
    {
        // An index without an element at present can't be shown in a new place, so the order is
        // left alone.
        if (GetItemFromIndex(current) is not { } moved || GetItemFromIndex(target) is not { } other) return target;
        // Puts the elements back in pool order first, which undoes the previous move of this drag.
        // With a pool in the order 0 1 2 3, dragging 1 onto 3 then shows 0 2 3 1, and dragging 3
        // onto 1 shows 0 3 1 2.
        foreach (RecycledItem item in _pool) item.element?.BringToFront();
        if (current < target) moved.PlaceInFront(other);
        else if (current > target) moved.PlaceBehind(other);
        return target;
    }

    protected virtual void EndDragItem()
    {
        (GetItemFromIndex(PressedIndex) as BaseListItem)?.Dragging(false);
        HoverImage.Display(false);
        // The callback gets the target alone; PressedIndex still holds the dragged item's index
        // while it runs.
        DragItemEndCallBack?.Invoke(_lastTarget);
    }
}
