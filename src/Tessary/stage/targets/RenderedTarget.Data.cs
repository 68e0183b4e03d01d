namespace Tessary.VM;

internal enum ListChange
{
    Added = 1,
    Removed = 2,
    Replaced = 3,
}

internal partial class RenderedTarget
{
    /// <summary>A script of this target set or changed a variable. The 3D stage shows some of them.</summary>
    public virtual void OnVariableChanged(Variable variable) { }

    /// <summary>A script of this target changed a list.</summary>
    /// <param name="place">-1 when the list was emptied.</param>
    /// <param name="old">What the item was before it was replaced.</param>
    public virtual void OnListChanged(Variable list, int place, ListChange kind, in DataStruct old = default) => list.Changes++;
}
