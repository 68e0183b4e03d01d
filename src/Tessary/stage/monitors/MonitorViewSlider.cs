/*
 * Ties a readout with a slider to one variable, in both directions. Update copies the variable's
 * value into the text and the slider position, and the slider's callback writes a new position
 * back into the variable. The last number shown is kept with its text, so that an unchanged one is
 * not formatted again.
 */
using Tessary.Core;

namespace Tessary.VM;

/// <summary>Shows a variable, which its slider also sets.</summary>
internal sealed class MonitorViewSlider : MonitorView
{
    private readonly Variable variable;
    private DataStruct _shown;
    private string _shownText = "";

    public MonitorViewSlider(RenderedTarget target, MonitorRecord record, IMonitorLayer layer, bool isManualReCreate, Variable variable)
        : base(target, record, layer, isManualReCreate)
    {
        this.variable = variable;
        view.SetSliderRange(record.sliderMin, record.sliderMax);
        view.SliderValueChangeCallBack = OnSliderValueChange;
        // Needs the variable field, so it can only run once that is set.
        Update();
        UpdateTitle();
    }

    public override void Update() => UpdateValueDisplay();

    public void UpdateValueDisplay()
    {
        DataStruct value = variable.value;
        // Formatting a number takes memory, and a score stays the same for many frames.
        bool isSameNumber = value.IsNumberType && value.Type == _shown.Type && value == _shown;
        // Values that are not numbers take this path on every call.
        if (!isSameNumber) (_shown, _shownText) = (value, MonitorValue.Of(value).ToString());
        view.UpdateValue(_shownText);
        view.SetSliderValue(value.IntValue);
    }

    public override void UpdateTitle() => view.Title = spriteName.Length == 0
        ? UsefulStringUtil.GetPreViewText(variable.name, 6)
        : $"{UsefulStringUtil.GetPreViewText(spriteName, 4)}: {UsefulStringUtil.GetPreViewText(variable.name, 2)}";

    public void OnSliderValueChange(int value)
    {
        // A callback that brings the whole number the variable already gives changes nothing, so
        // 2.5 is not cut to an integer just by being shown.
        if (variable.value.IntValue != value) variable.value = value;
    }
}
