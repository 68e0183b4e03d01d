using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A box with a mark. Its "InteractArea" takes the presses and may be larger than the box.</summary>
internal sealed class LocCheckBox : RoundedElementView
{
    private readonly RoundedElementView _mark = new() { name = "Mark", pickingMode = PickingMode.Ignore };

    public LocCheckBox()
    {
        VisualElement interactArea = new() { name = "InteractArea" };
        interactArea.style.position = Position.Absolute;
        interactArea.AddManipulator(new ButtonManipulator(ClickToggle));
        Add(interactArea);
        Add(_mark);
        _mark.Add(new VisualElement { name = "Icon", pickingMode = PickingMode.Ignore });
        SetToggleState(false);
    }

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
        _mark.Display(isChecked);
        if (notify) ChangeValueCallBack?.Invoke(isChecked);
    }

    public void Dispose() => ChangeValueCallBack = null;
}
