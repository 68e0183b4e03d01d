/*
 * Builds a background with a handle on it and keeps the handle's place in step with a value. The
 * SliderManipulator reports a ratio, OnValueChange turns it into a value, and this goes either to
 * ValueChangedEvent or straight to SetValueWithoutNotify. A listener therefore has to call
 * SetValueWithoutNotify itself, or the handle doesn't move. The ends and the direction are read at
 * each call; changing them moves nothing until the value is set again or the geometry changes.
 */
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>
/// A slider from <see cref="lowValue"/> to <see cref="highValue"/>. With a listener the handle stays until the owner sets
/// the value, so it always shows what was really stored.
/// </summary>
internal sealed class StrongerSlider : VisualElement, IKeepsPointer
{
    private const string styleClassName = "stronger-slider";
    private const string holdClassName = "slider-hold";

    /// <summary>
    /// Kept as given, even outside the range; only the handle's ratio is clamped.
    /// </summary>
    private float _value;

    public StrongerSlider()
    {
        AddToClassList(styleClassName);
        // The parts ignore picking, so that presses reach the slider itself, where the manipulator
        // listens.
        Bg = new RoundedElementView { pickingMode = PickingMode.Ignore };
        Bg.AddToClassList("slider-bg");
        Bg.style.flexGrow = 1;
        Handle = new VisualElement { pickingMode = PickingMode.Ignore };
        Handle.AddToClassList("slider-handle");
        Handle.style.position = Position.Absolute;
        RoundedElementView dragger = new() { pickingMode = PickingMode.Ignore };
        dragger.AddToClassList("slider-dragger");
        dragger.style.position = Position.Absolute;
        Handle.Add(dragger);
        Bg.Add(Handle);
        Add(Bg);

        SliderManipulator = new(OnValueChange) { PointerDown = OnPointerDown, PointerUp = OnPointerUp };
        AddManipulator(SliderManipulator);
        // The handle's offset is in pixels, so a new size needs it worked out again from the
        // stored value.
        RegisterCallback<GeometryChangedEvent>(_ => SetValueWithoutNotify(_value));
    }

    public RoundedElementView Bg { get; }

    public VisualElement Handle { get; }

    public SliderManipulator SliderManipulator { get; }

    public Action? PointerDownCallBack { get; set; }

    public Action? PointerUpCallBack { get; set; }

    public Action<float>? ValueChangedEvent { get; set; }

    public float lowValue { get; set; }

    public float highValue { get; set; } = 1;

    public bool isVertical { get => SliderManipulator.isVertical; set => SliderManipulator.isVertical = value; }

    public void SetValueWithoutNotify(float value)
    {
        _value = value;
        float ratio = GetPercentageByValue(value);
        Handle.translate = isVertical ? new(0, contentRect.height * ratio) : new(contentRect.width * ratio, 0);
    }

    /// <summary>
    /// From 10 to 30, a ratio of 0.25 gives 10 + 20 * 0.25 = 15. A lowValue above highValue works
    /// too, here and in the inverse.
    /// </summary>
    public float GetValueByPercentage(float ratio) => lowValue + (highValue - lowValue) * ratio;

    /// <summary>From 0 to 1; 0 when both ends are the same.</summary>
    public float GetPercentageByValue(float value) =>
        highValue == lowValue ? 0 : Math.Clamp((value - lowValue) / (highValue - lowValue), 0, 1);

    private void OnValueChange(float ratio)
    {
        float value = GetValueByPercentage(ratio);
        if (ValueChangedEvent != null) ValueChangedEvent(value);
        else SetValueWithoutNotify(value);
    }

    private void OnPointerDown()
    {
        PointerDownCallBack?.Invoke();
        AddToClassList(holdClassName);
    }

    private void OnPointerUp()
    {
        // The owner's callback runs while the hold class is still set.
        PointerUpCallBack?.Invoke();
        RemoveFromClassList(holdClassName);
    }
}
