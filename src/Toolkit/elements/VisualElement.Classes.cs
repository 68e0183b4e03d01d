namespace Toolkit;

public partial class VisualElement
{
    // Arrays that are replaced: most elements have one class or none, and there are thousands of them.
    private string[] _classes = [];

    internal int[] ClassIds = [];

    /// <summary>The style classes in the order in which they were added.</summary>
    public IReadOnlyList<string> classes => _classes;

    public bool ClassListContains(string className) => Array.IndexOf(_classes, className) >= 0;

    public void AddToClassList(string className)
    {
        if (className.Length == 0 || ClassListContains(className)) return;
        int id = StyleNames.IdOfClass(className);
        _classes = [.. _classes, className];
        ClassIds = [.. ClassIds, id];
        OnSelectorPartChanged(id);
    }

    public void RemoveFromClassList(string className)
    {
        int index = Array.IndexOf(_classes, className);
        if (index < 0) return;
        int id = ClassIds[index];
        _classes = [.. _classes[..index], .. _classes[(index + 1)..]];
        ClassIds = [.. ClassIds[..index], .. ClassIds[(index + 1)..]];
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
        while (_classes.Length > 0) RemoveFromClassList(_classes[^1]);
    }
}
