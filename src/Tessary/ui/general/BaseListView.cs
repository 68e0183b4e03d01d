/*
 * Shows long data through a small pool of elements, with top padding standing in for the rows
 * scrolled past. Refresh rebuilds the pool: ResizeHeight measures, makeItem makes the elements and
 * ShowRows binds them. OnScroll only turns the pool round when the first row changes, then binds
 * it again through ShowRows. Both paths rely on one rule, that pool entry i shows data index
 * FirstIndex + i, so _pool, _firstRow and m_RowCount have to change together. Set makeItem,
 * bindItem and a positive line height before Refresh, which otherwise does nothing.
 */
using System.Collections;
using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.OpenUI;

/// <summary>Shows a list of any length in rows of equal items, with elements only for those in view and one row more.</summary>
[MarkupName("OpenUI.BaseListView")]
internal partial class BaseListView : ScrollingWidget, IDisposable
{
    /// <summary>In the order of the indices that they show.</summary>
    private readonly List<RecycledItem> _pool = [];

    private int _firstRow;
    private Vector2 _measuredSize;

    public BaseListView() : base("base-list-view") => verticalSlider.OnValueChangeCallBack = SliderChanged;

    /// <summary>Call <see cref="Refresh"/> when it has changed.</summary>
    public IList ItemsSource { get; set; } = new List<object>();

    public Func<VisualElement>? makeItem { get; set; }

    public float ItemHeight { get; set; }

    /// <summary>0 for one item in each row.</summary>
    public float ItemWidth { get; set; }

    public float ItemDistance { get; set; }

    /// <summary>
    /// Counts the items in one row, not the rows.
    /// </summary>
    public int m_RowCount { get; private set; } = 1;

    /// <summary>
    /// Setting it directly leaves the marks as they are until the items are next bound;
    /// SetSelection moves them at once.
    /// </summary>
    public virtual int SelectedIndex { get; set; } = -1;

    public Action? OnRefreshEndCallback { get; set; }

    private float LineHeight => ItemHeight + ItemDistance;

    private int FirstIndex => _firstRow * m_RowCount;

    /// <summary>Makes all elements anew.</summary>
    public override void Refresh()
    {
        if (makeItem is null || bindItem is null || LineHeight <= 0) return;
        foreach (RecycledItem item in _pool) item.DetachElement();
        _pool.Clear();
        m_ContentContainer.Clear();
        // Has to come before the count below, which uses the viewport height and the items per row
        // that it sets.
        ResizeHeight();

        // The extra row covers the moment when the first and the last row are both cut. With a
        // viewport of 300, items of 45 and a distance of 5, 305 / 50 rounds up to 7, so 8 rows are
        // made.
        int rowsInView = (int)MathF.Ceiling((viewportHeight + ItemDistance) / LineHeight) + 1;
        while (_pool.Count < Math.Min(m_RowCount * rowsInView, ItemsSource.Count)) AddItem(makeItem());
        ShowRows();
        OnRefreshEndCallback?.Invoke();
    }

    /// <summary>An index outside the data selects nothing.</summary>
    public void SetSelection(int index)
    {
        if (index == SelectedIndex) return;
        // An item without an element has no record and is skipped; Setup marks it when it scrolls
        // into view.
        RecordOf(SelectedIndex)?.SetSelected(false);
        SelectedIndex = IsInData(index) ? index : -1;
        RecordOf(SelectedIndex)?.SetSelected(true);
    }

    public void ClearSelection() => SetSelection(-1);

    /// <summary>Null for an item that has no element at present.</summary>
    public VisualElement? GetItemFromIndex(int index) => RecordOf(index)?.element;

    public void Dispose()
    {
        Cancel();
        _hoverImage?.RemoveFromHierarchy();
        RemoveFromHierarchy();
    }

    // The content's size is set here, so only the viewport's can bring news.
    protected override void OnGeometryChanged()
    {
        if (contentViewport.layout.size != _measuredSize) Refresh();
    }

    private bool IsInData(int index) => index >= 0 && index < ItemsSource.Count;

    /// <summary>
    /// Negative indices are turned away first, because a record not yet bound has index -1 and
    /// would match.
    /// </summary>
    private RecycledItem? RecordOf(int index) => index < 0 ? null : _pool.Find(item => item.index == index);

    private void ResizeHeight()
    {
        _measuredSize = contentViewport.layout.size;
        viewportHeight = layout.height;
        ResolvedStyle content = m_ContentContainer.resolvedStyle;
        // The slider's width is taken off even if it stays hidden, so the items per row don't
        // depend on the content height, which is worked out from them.
        float room = _measuredSize.X - verticalSliderWidth - content.paddingLeft - content.paddingRight;
        m_RowCount = ItemWidth > 0 ? Math.Max((int)(room / (ItemWidth + ItemDistance)), 1) : 1;
        // A last row that is only partly filled counts in full: 10 items at 3 in a row and 50 a
        // line give 4 rows and 200.
        contentHeight = MathF.Ceiling(ItemsSource.Count / (float)m_RowCount) * LineHeight;

        m_ContentContainer.style.height = contentHeight;
        m_ContentContainer.style.width = _measuredSize.X - (VerticalRange > 0 ? verticalSliderWidth : 0);
        if (VerticalRange > 0) verticalSlider.Fit(viewportHeight, contentHeight);
        verticalSlider.style.visibility = VerticalRange > 0 ? Visibility.Visible : Visibility.Hidden;
        // The data may have become shorter.
        MoveContent(ScrollOffset);
        _firstRow = (int)(ScrollOffset / LineHeight);
    }

    private void AddItem(VisualElement element)
    {
        InlineStyle look = element.style;
        (look.position, look.flexShrink, look.height) = (Position.Relative, 0, ItemHeight);
        // Half the distance on each side makes an item take up exactly LineHeight, the step that
        // the padding and the scroll offset are counted in.
        look.marginLeft = look.marginTop = look.marginRight = look.marginBottom = ItemDistance / 2;
        look.width = ItemWidth > 0 ? ItemWidth : Math.Max((m_ContentContainer.style.width?.value ?? 0) - ItemDistance, 0);
        m_ContentContainer.Add(element);
        _pool.Add(new RecycledItem(element));
    }

    private void OnScroll()
    {
        int row = (int)(ScrollOffset / LineHeight), shift = (row - _firstRow) * m_RowCount;
        if (shift == 0) return;
        _firstRow = row;
        // Elements that stay in view keep their index; those that leave at one end come in at the other.
        if (Math.Abs(shift) < _pool.Count)
        {
            // Three reversals rotate the pool in place. A shift of 2 turns a b c d e into b a c d
            // e, then b a e d c, then c d e a b. A shift of -1 gives a leading part of 4 and ends
            // as e a b c d.
            int leading = shift > 0 ? shift : _pool.Count + shift;
            _pool.Reverse(0, leading);
            _pool.Reverse(leading, _pool.Count - leading);
            _pool.Reverse();
        }

        ShowRows();
    }

    private void ShowRows()
    {
        m_ContentContainer.style.paddingTop = LineHeight * _firstRow;
        for (int i = 0; i < _pool.Count; i++) Setup(_pool[i], FirstIndex + i);
    }

    private void Setup(RecycledItem item, int index)
    {
        if (item.element is not { } element) return;
        // Done for each entry in pool order, this puts the children in the same order, which their
        // relative layout follows.
        element.BringToFront();
        element.Display(IsInData(index));
        if (!IsInData(index)) return;
        unbindItem?.Invoke(element, item.index);
        item.index = index;
        // Runs for the whole pool at each change of row, so an element may be bound again to the
        // index it already has.
        bindItem?.Invoke(element, index);
        item.SetSelected(index == SelectedIndex);
    }

    private sealed class RecycledItem(VisualElement made)
    {
        public VisualElement? element { get; private set; } = made;

        public int index { get; set; } = -1;

        public void DetachElement() => element = null;

        public void SetSelected(bool flag)
        {
            if (element is not ISelectable selectable) element?.EnableInClassList(StaticFlag.SelectedFlag, flag);
            else if (flag) selectable.Select();
            else selectable.Unselect();
        }
    }
}
