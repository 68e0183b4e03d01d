namespace Tessary.OVGUI;

internal partial class VerticalGirdListView
{
    private readonly List<int> _selectedIds = []; // also beyond the end of a list that has become shorter

    /// <summary>Called with the selected items in the order in which they were selected.</summary>
    public event Action<IReadOnlyList<object?>>? onSelectionChange;

    public IEnumerable<int> SelectedIndices => _selectedIds.Where(index => index < _itemsSource.Count);

    /// <summary>The elements of the selected items in view.</summary>
    public IEnumerable<Toolkit.VisualElement> GetSelectItemView() =>
        SelectedIndices.Select(GetItemFromIndex).OfType<Toolkit.VisualElement>();

    /// <summary>Selects one item, or none with an index outside the list.</summary>
    public void SetSelection(int index)
    {
        if (index < 0 || index >= _itemsSource.Count) ClearSelection();
        else SetSelection([index]);
    }

    public void SetSelection(IEnumerable<int> indices)
    {
        SetSelectionWithoutNotify(indices);
        NotifyOfSelection();
    }

    public void SetSelectionWithoutNotify(IEnumerable<int> indices)
    {
        if (!HasValidDataAndBindings()) return;
        _selectedIds.Clear();
        _selectedIds.AddRange(indices.Where(index => index >= 0 && index < _itemsSource.Count).Distinct());
        ShowSelection();
    }

    public void ClearSelection()
    {
        if (_selectedIds.Count > 0) SetSelection([]);
    }

    public void RemoveFromSelection(int index)
    {
        _selectedIds.Remove(index);
        ShowSelection();
        NotifyOfSelection();
    }

    private void ShowSelection()
    {
        foreach (RecycledItem item in _pool) item.SetSelected(_selectedIds.Contains(item.Index));
    }

    private void NotifyOfSelection()
    {
        if (!HasValidDataAndBindings()) return;
        StopAnim();
        onSelectionChange?.Invoke([.. SelectedIndices.Select(index => _itemsSource[index])]);
    }
}
