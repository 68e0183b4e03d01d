/*
 * Lays out equal cells as a grid by giving an inner ListView one item for each row of cells. The
 * data source tells the size and number of cells, and makes, fills and clears them; InitView turns
 * that into cells per row, gaps and a number of rows. The row callbacks compute a cell's index
 * from cellCountOfRow, so existing rows must be rebuilt when it changes. Nothing is laid out
 * before there is a source and a size that isn't empty.
 */
using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

internal interface ICollectionViewDataSource
{
    VisualElement MakeCell(CollectionView view);

    void BindCell(CollectionView view, VisualElement cell, int index);

    void UnbindCell(CollectionView view, VisualElement cell, int index);

    Vector2 CellSize(CollectionView view);

    Vector2 CellPadding(CollectionView view);

    int NumbersOfCell(CollectionView view);
}

/// <summary>A grid that scrolls. It has cells only for the rows in view, and fills them anew.</summary>
internal sealed class CollectionView : VisualElement
{
    private const int SilderWidth = 13;

    private readonly ListView contentList = new();
    private Vector2 cellSize, cellPadding;
    private int cellCountOfRow, cellCountOfTotal;
    private float _laidOutWidth;

    public CollectionView()
    {
        contentList.makeItem = OnMakeItem;
        contentList.bindItem = OnItemBind;
        contentList.unbindItem = OnItemUnbind;
        Add(contentList);
        RegisterCallback<GeometryChangedEvent>(_ =>
        {
            // Only the width decides how many cells fit, so a change of height alone doesn't
            // reload or lose the scroll position.
            if (layout.width != _laidOutWidth) Reload();
        });
    }

    public ICollectionViewDataSource? DataSource
    {
        get;
        set
        {
            field = value;
            Reload();
        }
    }

    /// <summary>Asks the source anew, and goes back to the top.</summary>
    public void Reload() => InitView();

    private void InitView()
    {
        if (DataSource is not { } source || layout.isEmpty) return;
        int rowBefore = cellCountOfRow;
        (cellSize, cellPadding, cellCountOfTotal) = (source.CellSize(this), source.CellPadding(this), source.NumbersOfCell(this));
        bool isResized = _laidOutWidth != layout.width;
        _laidOutWidth = layout.width;
        // With width 600, cells of 160 and padding 20 this is (600 - 20 - 13) / 180, cut to 3. The
        // gap below then becomes (600 - 480) / 4 = 30, which spreads the rest evenly. At least one
        // cell stays, however narrow the view.
        cellCountOfRow = Math.Max(1, (int)((layout.width - cellPadding.X - SilderWidth) / (cellPadding.X + cellSize.X)));
        cellPadding.X = (layout.width - cellSize.X * cellCountOfRow) / (cellCountOfRow + 1);

        contentList.fixedItemHeight = (int)cellSize.Y + (int)cellPadding.Y;
        // Only the array's length matters, as rows are bound by index. It is rounded up: 10 cells
        // at 3 in a row give 12 / 3 = 4 rows.
        contentList.itemsSource = new int[(cellCountOfTotal + cellCountOfRow - 1) / cellCountOfRow];
        // Rows get their number of cells, widths and margins when they are made, so either change
        // calls for new ones.
        if (isResized || cellCountOfRow != rowBefore) contentList.Rebuild();
        contentList.scrollOffset = Vector2.Zero;
    }

    private CollectionViewRow OnMakeItem()
    {
        var row = new CollectionViewRow();
        for (int i = 0; i < cellCountOfRow && DataSource is { } source; i++)
        {
            VisualElement cell = source.MakeCell(this);
            (cell.style.width, cell.style.height) = (cellSize.X, cellSize.Y);
            (cell.style.marginLeft, cell.style.marginTop) = (cellPadding.X, cellPadding.Y / 2);
            row.Add(cell);
        }

        return row;
    }

    private void OnItemBind(VisualElement row, int rowIndex)
    {
        for (int i = 0; i < row.childCount; i++)
        {
            int index = rowIndex * cellCountOfRow + i;
            // Hides the unused places of the last row: with 10 cells at 3 in a row, row 3 shows
            // index 9 and hides 10 and 11. A reused row gets its cells back the same way.
            row[i].Display(index < cellCountOfTotal);
            if (index < cellCountOfTotal) DataSource?.BindCell(this, row[i], index);
        }
    }

    private void OnItemUnbind(VisualElement row, int rowIndex)
    {
        // Hidden places are unbound too, so the source can get an index past its last cell.
        for (int i = 0; i < row.childCount; i++) DataSource?.UnbindCell(this, row[i], rowIndex * cellCountOfRow + i);
    }

    private sealed class CollectionViewRow : VisualElement
    {
        public CollectionViewRow() => style.flexDirection = FlexDirection.Row;
    }
}
