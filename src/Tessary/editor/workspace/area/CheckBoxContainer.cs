using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A reporter of the palette beside the check box that shows its monitor.</summary>
internal sealed class CheckBoxContainer : VisualElement
{
    public CheckBoxContainer()
    {
        name = "CheckBoxContainer";
        CheckBox.AddToClassList("blockwork-flyout-checkbox");
        Add(CheckBox);
        Add(Container);
    }

    public LocCheckBox CheckBox { get; } = new() { name = "LocCheckBox" };

    public VisualElement Container { get; } = new() { name = "Container" };

    public void AddChild(VisualElement element) => Container.Add(element);
}
