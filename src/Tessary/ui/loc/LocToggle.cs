using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A toggle with a title, shown by one style class while it is off and another while it is on.</summary>
internal sealed class LocToggle : VisualElement
{
    private string _normalStateUss = "loc-toggle";
    private string _highlightStateUss = "loc-toggle__highlight";
    private LocLabel? _title;

    public LocToggle()
    {
        togglesOnClick = true;
        AddManipulator(new OVGUI.ButtonManipulator(OnToggleChange));
        AddToClassList(_normalStateUss);
    }

    public Action<bool>? ToggleChangeCallBack { get; set; }

    public Action<int>? AsButtonClickCallBack { get; set; }

    public bool isToggleOn { get; private set; }

    /// <summary>One choice of several: every press turns it on and calls <see cref="AsButtonClickCallBack"/>.</summary>
    public bool canClickSame { get => !togglesOnClick; set => togglesOnClick = !value; }

    /// <summary>For the owner, who gets it with each press.</summary>
    public int index { get; set; }

    public LocLabel Title
    {
        get
        {
            if (_title != null) return _title;
            _title = Q<LocLabel>();
            if (_title == null) Add(_title = new LocLabel { pickingMode = PickingMode.Ignore });
            _title.name = "Title";
            return _title;
        }
    }

    public void SetText(string text) => Title.SetText(text);

    /// <summary>Other classes for off and on. A toggle that is on keeps the old one for on.</summary>
    public void SetStyleSheet(string normal, string highlight)
    {
        RemoveFromClassList(_normalStateUss);
        (_normalStateUss, _highlightStateUss) = (normal, highlight);
        AddToClassList(normal);
    }

    /// <summary>Sets the state without invoking the callbacks.</summary>
    public void SetToggleState(bool isOn)
    {
        if (isToggleOn == isOn) return;
        isToggleOn = isOn;
        SetToggleOnUss();
    }

    public void SetDisable(bool isDisabled)
    {
        EnableInClassList("disable", isDisabled);
        pickingMode = isDisabled ? PickingMode.Ignore : PickingMode.Position;
    }

    private void OnToggleChange()
    {
        isToggleOn = canClickSame || !isToggleOn;
        if (canClickSame) AsButtonClickCallBack?.Invoke(index);
        else ToggleChangeCallBack?.Invoke(isToggleOn);
        SetToggleOnUss();
    }

    private void SetToggleOnUss()
    {
        EnableInClassList(_normalStateUss, !isToggleOn);
        EnableInClassList(_highlightStateUss, isToggleOn);
    }
}
