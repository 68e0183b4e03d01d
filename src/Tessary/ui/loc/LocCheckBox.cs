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

    /// <summary>Told the new state after each press.</summary>
    public Action<bool>? ChangeValueCallBack { get; set; }

    public bool isChecked { get; private set; }

    /// <summary>Sets the state without telling the callback.</summary>
    public void SetToggleState(bool isChecked)
    {
        this.isChecked = isChecked;
        _mark.Display(isChecked);
    }

    public void ClickToggle()
    {
        SetToggleState(!isChecked);
        ChangeValueCallBack?.Invoke(isChecked);
    }

    public void Dispose() => ChangeValueCallBack = null;
}
