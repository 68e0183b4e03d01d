using System.Collections;
using System.Numerics;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>
/// A scrolling list of equal tiles in rows. It has elements only for the rows in view and fills them anew while it scrolls.
/// With several tiles in a row, sheets give them their width.
/// </summary>
internal partial class VerticalGirdListView : ScrollView
{
    private const string styleClassName = "vurel-gird-list-view";
    private const string itemStyleClassName = styleClassName + "__item";
    private const string itemSelectedVariantStyleClassName = itemStyleClassName + "--selected";

    private readonly List<RecycledItem> _pool = []; // in the order in which they show
    private IList _itemsSource = new List<object>();
    private int _rowCount = 1;

    public VerticalGirdListView()
    {
        AddToClassList(styleClassName);
        verticalScroller.valueChanged += OnScroll;
        RegisterCallback<GeometryChangedEvent>(e =>
        {
            if (e.oldRect.size != e.newRect.size) Refresh();
        });
    }

    public Func<VisualElement>? makeItem { get; set; }

    /// <summary>Fills an element for an item.</summary>
    public Action<VisualElement, int>? bindItem { get; set; }

    /// <summary>Called before an element is filled again, with the index it had, or -1.</summary>
    public Action<VisualElement, int>? unbindItem { get; set; }

    /// <summary>Called each time the list has made or dropped elements.</summary>
    public Action? OnRefreshEndCallback { get; set; }

    /// <summary>Call <see cref="Refresh"/> when its content has changed.</summary>
    public IList ItemsSource
    {
        get => _itemsSource;
        set => _itemsSource = value;
    }

    public float ItemHeight { get; set; }

    /// <summary>Room between tiles.</summary>
    public float ItemDistance { get; set; }

    /// <summary>Tiles in a row.</summary>
    public int RowCount
    {
        get => _rowCount;
        set
        {
            _rowCount = value;
            contentContainer.style.flexDirection = value > 1 ? FlexDirection.Row : FlexDirection.Column;
            contentContainer.style.flexWrap = value > 1 ? Wrap.Wrap : Wrap.NoWrap;
            contentContainer.style.alignContent = Align.FlexStart;
        }
    }

    /// <summary>How far the list is scrolled. Set it before a <see cref="Refresh"/> that should begin elsewhere.</summary>
    public float ScrollOffset { get; set; }

    /// <summary>Drags don't scroll.</summary>
    public bool preventSlider { get => !canDrag; set => canDrag = !value; }

    /// <summary>For owners, while they drag an item out of the list.</summary>
    public bool preventWheel { get; set; }

    private float Pitch => ItemHeight + ItemDistance;

    private int Rows => (_itemsSource.Count + _rowCount - 1) / _rowCount;

    /// <summary>An offset beyond the end must not make the content longer.</summary>
    private int FirstRow => Pitch > 0 ? Math.Min((int)(ScrollOffset / Pitch), Rows) : 0;

    private int FirstIndex => FirstRow * _rowCount;

    public bool HasValidDataAndBindings() => makeItem != null && bindItem != null && Pitch > 0;

    /// <summary>Makes all elements anew.</summary>
    public void Refresh()
    {
        if (!HasValidDataAndBindings()) return;
        foreach (RecycledItem item in _pool) item.DetachElement();
        _pool.Clear();
        contentContainer.Clear();
        _selectedIds.Sort();
        ResizeHeight();
    }

    /// <summary>Makes all elements anew and scrolls to the top.</summary>
    public void ResetItems()
    {
        ScrollOffset = 0;
        Refresh();
    }

    /// <summary>Fits the number of elements to the height of the list.</summary>
    public void ResizeHeight()
    {
        FitContent();
        float height = layout.height;
        if (height <= 0) return; // comes back here with its first layout
        ScrollTo(ScrollOffset);
        int rows = (int)MathF.Ceiling((height + ItemDistance) / Pitch) + 1;
        while (_pool.Count > Needed())
        {
            // An element that leaves may end an edit, whose handlers fill the list anew: by then it must be out of the pool.
            RecycledItem last = _pool[^1];
            _pool.RemoveAt(_pool.Count - 1);
            last.DetachElement();
            last.Element.RemoveFromHierarchy();
        }
        while (_pool.Count < Needed()) AddItem();
        ShowItems(rebind: false);
        OnRefreshEndCallback?.Invoke();

        int Needed() => Math.Min(_rowCount * rows, _itemsSource.Count);
    }

    /// <summary>The element that shows an item; null while the item is out of view.</summary>
    public VisualElement? GetItemFromIndex(int index) => _pool.Find(item => item.Index == index)?.Element;

    /// <summary>The place of an item among those with elements, or -1.</summary>
    public int GetLocIndexFromIndex(int index) => _pool.FindIndex(item => item.Index == index);

    /// <summary>The top left of a tile in a list of one tile a row, seen from the visible top. Not a number for no item.</summary>
    public Vector2 GetItemStartPosByIndex(int index) => index < 0 || index >= _itemsSource.Count
        ? new(float.NaN)
        : new(-scrollOffset.X, Pitch * index + ItemDistance / 2 - scrollOffset.Y);

    /// <summary>Moves an element in view to the place of another. Nothing is filled anew before <see cref="RefreshAfterOrder"/>.</summary>
    public int ChangeItemOrderInView(int currentIndex, int targetIndex)
    {
        int from = GetLocIndexFromIndex(currentIndex), to = GetLocIndexFromIndex(targetIndex);
        RecycledItem moved = _pool[from];
        if (from < to) moved.Element.PlaceInFront(_pool[to].Element);
        else if (from > to) moved.Element.PlaceBehind(_pool[to].Element);
        _pool.RemoveAt(from);
        _pool.Insert(to, moved);
        return targetIndex;
    }

    /// <summary>Fills all elements again in their new order.</summary>
    public void RefreshAfterOrder() => ShowItems(rebind: true);

    public virtual void LanguageChange()
    {
        foreach (RecycledItem item in _pool) (item.Element as ILanguageChange)?.LanguageChange();
    }

    /// <summary>A border without colour stands for the rows above the view.</summary>
    public void UpdateBackground() => contentContainer.style.borderTopWidth = Pitch * FirstRow;

    private void OnScroll(float offset)
    {
        int before = FirstIndex;
        ScrollOffset = offset;
        if (!HasValidDataAndBindings() || FirstIndex == before || _pool.Count == 0) return;
        // Elements that leave the view at one end come back at the other.
        int steps = FirstIndex - before;
        for (; steps > 0 && steps < _pool.Count; steps--)
        {
            _pool[0].Element.BringToFront();
            _pool.Add(_pool[0]);
            _pool.RemoveAt(0);
        }
        for (; steps < 0 && -steps < _pool.Count; steps++)
        {
            _pool[^1].Element.SendToBack();
            _pool.Insert(0, _pool[^1]);
            _pool.RemoveAt(_pool.Count - 1);
        }
        FitContent();
        ShowItems(rebind: false);
    }

    private void FitContent()
    {
        UpdateBackground();
        contentContainer.style.height = Pitch * Rows + contentContainer.resolvedStyle.paddingBottom;
    }

    private void ScrollTo(float offset)
    {
        // The range still is that of the last layout, which may have had fewer items.
        if (offset > verticalScroller.highValue || offset < verticalScroller.value)
        {
            UpdateLayout();
            UpdateScrollers();
        }
        verticalScroller.value = offset;
        ScrollOffset = verticalScroller.value;
        FitContent();
    }

    private void AddItem()
    {
        VisualElement element = makeItem!(); // checked by the callers
        element.style.position = Position.Relative;
        element.style.SetMargin(ItemDistance / 2);
        element.style.flexShrink = 0;
        element.style.height = ItemHeight;
        contentContainer.Add(element);
        _pool.Add(new RecycledItem(element));
    }

    private void ShowItems(bool rebind)
    {
        int first = FirstIndex;
        for (int place = 0; place < _pool.Count; place++)
        {
            RecycledItem item = _pool[place];
            int index = first + place;
            if (index >= _itemsSource.Count) item.Hide();
            else if (rebind || item.Index != index) Setup(item, index);
        }
    }

    private void Setup(RecycledItem item, int index)
    {
        item.Element.Display(true);
        unbindItem?.Invoke(item.Element, item.Index);
        item.Index = index;
        bindItem!(item.Element, index); // checked by the callers
        item.SetSelected(_selectedIds.Contains(index));
    }

    private sealed class RecycledItem
    {
        public RecycledItem(VisualElement element)
        {
            Element = element;
            element.AddToClassList(itemStyleClassName);
        }

        public VisualElement Element { get; }

        /// <summary>The item it shows, or -1.</summary>
        public int Index { get; set; } = -1;

        public void DetachElement() => Element.RemoveFromClassList(itemStyleClassName);

        public void Hide()
        {
            Index = -1;
            Element.Display(false);
        }

        public void SetSelected(bool isSelected)
        {
            if (Element is not ISelectable selectable) Element.EnableInClassList(itemSelectedVariantStyleClassName, isSelected);
            else if (isSelected) selectable.Select();
            else selectable.Unselect();
        }
    }
}
