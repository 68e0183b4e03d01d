/*
 * Switches between on and off at a click and shows the result as the checked class. The click
 * manipulator sets the pressed class and calls OnValueChanged, which flips isOn and then tells the
 * owner.
 */
using Toolkit;

namespace Tessary.OpenUI;

[MarkupName("OpenUI.BaseToggle")]
internal class BaseToggle : GeneralWidget, IDisposable
{
    public BaseToggle() : base("base-toggle")
    {
        HoverManipulator = AttachHover();
        ClickManipulator = Attach(new ClickManipulator
        {
            OnPointerDownCallBack = Pressed, OnPointerReleaseCallBack = QuitPressed, OnClickCallBack = OnValueChanged,
        });
    }

    public HoverManipulator HoverManipulator { get; }

    public ClickManipulator ClickManipulator { get; }

    public bool isOn { get; private set; }

    /// <summary>A click doesn't turn it off.</summary>
    public bool preventRepeatClick { get; set; }

    public Action<BaseToggle>? OnValueChangeCallBack { get; set; }

    public void SetValueWithoutNotify(bool flag) => CheckedState(isOn = flag);

    /// <summary>
    /// Changes only the look; isOn keeps its value.
    /// </summary>
    public void CheckedState(bool flag) => EnableInClassList(StaticFlag.CheckedFlag, flag);

    /// <summary>What a click does.</summary>
    public void OnValueChanged()
    {
        // A toggle that is on can then be turned off only through SetValueWithoutNotify, as its
        // group does.
        if (preventRepeatClick && isOn) return;
        SetValueWithoutNotify(!isOn);
        // Comes after the change, so handlers read the new isOn.
        OnValueChangeCallBack?.Invoke(this);
    }

    public void Dispose()
    {
        RemoveManipulator(HoverManipulator);
        RemoveManipulator(ClickManipulator);
        OnValueChangeCallBack = null;
        RemoveFromHierarchy();
    }

    private void Pressed() => PressedState(true);

    private void QuitPressed() => PressedState(false);
}
