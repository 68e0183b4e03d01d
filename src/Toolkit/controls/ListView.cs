using System.Collections;

namespace Toolkit;

/// <summary>
/// Shows a list of any length with only as many elements as are in view. Elements that leave the view are filled anew
/// for the rows that come into it.
/// </summary>
public class ListView : ScrollView
{
    private readonly List<Row> _rows = [];
    private IList? _itemsSource;
    private float _itemHeight = 30;

    public ListView() => contentViewport.RegisterCallback<GeometryChangedEvent>(_ => ShowRows());

    public Func<VisualElement>? makeItem { get; set; }

    /// <summary>Fills an element for a row.</summary>
    public Action<VisualElement, int>? bindItem { get; set; }

    /// <summary>Called before an element is filled for another row, or dropped.</summary>
    public Action<VisualElement, int>? unbindItem { get; set; }

    /// <summary>Call <see cref="RefreshItems"/> when its content has changed.</summary>
    public IList? itemsSource
    {
        get => _itemsSource;
        set
        {
            _itemsSource = value;
            RefreshItems();
        }
    }

    public float fixedItemHeight
    {
        get => _itemHeight;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(value);
            _itemHeight = value;
            RefreshItems();
        }
    }

    /// <summary>Fills all rows in view again.</summary>
    public void RefreshItems()
    {
        foreach (Row row in _rows) Unbind(row);
        contentContainer.style.height = ItemCount * _itemHeight;
        ShowRows();
    }

    /// <summary>Makes all elements anew.</summary>
    public void Rebuild()
    {
        DropRows(0);
        RefreshItems();
    }

    /// <summary>Scrolls as little as is needed to show a row.</summary>
    public void ScrollToItem(int index)
    {
        UpdateLayout(); // the list may just have grown
        UpdateScrollers();
        float top = index * _itemHeight;
        float bottom = top + _itemHeight - contentViewport.layout.height;
        scrollOffset = scrollOffset with { Y = MathF.Min(MathF.Max(scrollOffset.Y, bottom), top) };
    }

    protected override void OnScrolled() => ShowRows();

    private int ItemCount => _itemsSource?.Count ?? 0;

    private void ShowRows()
    {
        float height = contentViewport.layout.height;
        if (makeItem == null || height <= 0) return;
        int inView = Math.Min(ItemCount, (int)MathF.Ceiling(height / _itemHeight) + 1);
        DropRows(inView);
        while (_rows.Count < inView) AddRow(makeItem());

        int first = Math.Clamp((int)(scrollOffset.Y / _itemHeight), 0, ItemCount - inView);
        // Row n always has the element n mod inView, so those that stay in view are left alone.
        for (int index = first; index < first + inView; index++) Bind(_rows[index % inView], index);
    }

    private void AddRow(VisualElement element)
    {
        element.style.position = Position.Absolute;
        element.style.left = element.style.right = element.style.top = 0f;
        Add(element);
        _rows.Add(new Row(element));
    }

    private void DropRows(int from)
    {
        if (from == _rows.Count) return;
        // With another number of elements every row belongs to another element.
        foreach (Row row in _rows) Unbind(row);
        for (int i = _rows.Count - 1; i >= from; i--)
        {
            _rows[i].Element.RemoveFromHierarchy();
            _rows.RemoveAt(i);
        }
    }

    private void Bind(Row row, int index)
    {
        if (row.Index == index) return;
        Unbind(row);
        row.Index = index;
        row.Element.style.height = _itemHeight;
        row.Element.translate = new(0, index * _itemHeight);
        bindItem?.Invoke(row.Element, index);
    }

    private void Unbind(Row row)
    {
        if (row.Index < 0) return;
        unbindItem?.Invoke(row.Element, row.Index);
        row.Index = -1;
    }

    private sealed class Row(VisualElement element)
    {
        public readonly VisualElement Element = element;
        public int Index = -1; // of no row
    }

    public new class MarkupTraits : ScrollView.MarkupTraits
    {
        private readonly MarkupAttribute<float> _itemHeight = new("item-height", 30);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            ((ListView)element).fixedItemHeight = _itemHeight.Read(attributes);
        }
    }
}
