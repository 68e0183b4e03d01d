using Toolkit;

namespace Tessary.OVGUI;

/// <summary>A pressable element that is on or off; its class "checked" shows which.</summary>
internal class StrongerToggle : ScaleButtonBase
{
    private const string styleClassName = "stronger-toggle";
    private const string checkedClassName = "checked";

    public StrongerToggle()
    {
        togglesOnClick = true;
        ButtonManipulator = new(OnToggleChange);
        AddManipulator(ButtonManipulator);
        AddToClassList(styleClassName);
    }

    public ButtonManipulator ButtonManipulator { get; }

    public Action<bool>? ToggleChangeCallBack { get; set; }

    public Action<int>? AsButtonClickCallBack { get; set; }

    /// <summary>For the owner, who gets it with each click.</summary>
    public int index { get; set; }

    public bool isToggleOn { get; private set; }

    /// <summary>A click never turns the toggle off: it is one choice of several.</summary>
    public bool canClickSame { get => !togglesOnClick; set => togglesOnClick = !value; }

    public VisualElement Icon => field ??= this.FindOrAddPart<VisualElement>("Icon");

    /// <summary>Sets the state without invoking the callbacks.</summary>
    public void SetToggleState(bool isOn)
    {
        isToggleOn = isOn;
        EnableInClassList(checkedClassName, isOn);
    }

    private void OnToggleChange()
    {
        isToggleOn = canClickSame || !isToggleOn;
        ToggleChangeCallBack?.Invoke(isToggleOn);
        AsButtonClickCallBack?.Invoke(index);
        EnableInClassList(checkedClassName, isToggleOn);
    }
}
