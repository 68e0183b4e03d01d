namespace Toolkit;

public partial class VisualElement
{
    private readonly List<string> _classes = [];

    internal readonly List<int> ClassIds = [];

    /// <summary>The style classes in the order in which they were added.</summary>
    public IReadOnlyList<string> classes => _classes;

    public bool ClassListContains(string className) => _classes.Contains(className);

    public void AddToClassList(string className)
    {
        if (className.Length == 0 || _classes.Contains(className)) return;
        _classes.Add(className);
        int id = StyleNames.IdOfClass(className);
        ClassIds.Add(id);
        OnSelectorPartChanged(id);
    }

    public void RemoveFromClassList(string className)
    {
        int index = _classes.IndexOf(className);
        if (index < 0) return;
        int id = ClassIds[index];
        _classes.RemoveAt(index);
        ClassIds.RemoveAt(index);
        OnSelectorPartChanged(id);
    }

    public void EnableInClassList(string className, bool isOn)
    {
        if (isOn) AddToClassList(className);
        else RemoveFromClassList(className);
    }

    public void ToggleInClassList(string className) => EnableInClassList(className, !ClassListContains(className));

    public void ClearClassList()
    {
        while (_classes.Count > 0) RemoveFromClassList(_classes[^1]);
    }
}
