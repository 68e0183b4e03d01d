using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A box with a mark. Its "InteractArea" takes the presses and may be larger than the box.</summary>
internal sealed class LocCheckBox : RoundedElementView
{
    public LocCheckBox()
    {
        togglesOnClick = true;
        InteractArea.style.position = Position.Absolute;
        InteractArea.AddManipulator(new OVGUI.ButtonManipulator(ClickToggle));
        Add(InteractArea);
        Add(Mark);
        Mark.Add(Icon);
        SetToggleState(false);
    }

    public VisualElement InteractArea { get; } = new() { name = "InteractArea" };

    public RoundedElementView Mark { get; } = new() { name = "Mark", pickingMode = PickingMode.Ignore };

    public VisualElement Icon { get; } = new() { name = "Icon", pickingMode = PickingMode.Ignore };

    /// <summary>Called with the new state after each press.</summary>
    public Action<bool>? ChangeValueCallBack { get; set; }

    public bool isChecked { get; private set; }

    /// <summary>Sets the state without invoking the callback.</summary>
    public void SetToggleState(bool isChecked)
    {
        this.isChecked = isChecked;
        SetCheckUss(notify: false);
    }

    public void ClickToggle()
    {
        isChecked = !isChecked;
        SetCheckUss(notify: true);
    }

    public void SetCheckUss(bool notify)
    {
        Mark.Display(isChecked);
        if (notify) ChangeValueCallBack?.Invoke(isChecked);
    }

    public void Dispose() => ChangeValueCallBack = null;
}
