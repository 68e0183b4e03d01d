using Toolkit;

namespace Tessary.Framework;

/// <summary>
/// Switches its parent between looks. While the switch "mood" is on the page "happy", the parent has the class "mood-happy".
/// </summary>
public sealed class UIPageSwitch : VisualElement
{
    public UIPageSwitch() => style.display = Display.None;

    public string selectedPage
    {
        get;
        set
        {
            parent?.RemoveFromClassList($"{name}-{field}");
            field = value;
            parent?.AddToClassList($"{name}-{field}");
        }
    } = "default";
}
