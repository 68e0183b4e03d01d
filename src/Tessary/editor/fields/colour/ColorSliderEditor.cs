/*
 * Stacks three labelled sliders and an eyedropper button, and keeps the sliders in step with one
 * another. When the user moves one, OnValueChanged reads all three and calls SetValue, which
 * writes the values back, retints the tracks and reports the mix through ValueChangedEvent. An
 * owner that sets a colour calls the same SetValue with sendEvent false. The eyedropper just
 * raises EyeDropperClickEvent; the picking is left to the listener.
 */
using System.Globalization;
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.ColorSlider;

namespace Tessary.Blockwork;

/// <summary>Mixes a colour with three sliders, or has it picked from the stage.</summary>
internal sealed class ColorSliderEditor : VisualElement
{
    public const string styleClassName = "blockwork-color-slider-editor";

    public static readonly SKColorF DIVIDERS_COLOR = new(0.867f, 0.867f, 0.867f);
    public static readonly SKColorF FONT_COLOR = new(0.41f, 0.427f, 0.35f);

    // In the usual skin.
    private const float Width = 166, FontSize = 12, BarHMargin = 8, BarBottomMargin = 4, ValueMargin = 7, SliderMarginBottom = 4;
    private const float DividersWidth = 1, DividersMarginTop = 8, EyeDropperHeight = 34, EyeDropperIconSize = 24;

    private readonly float _skin = VEStaticData.SkinScale;
    private readonly Row _hue;
    private readonly Row _saturation;
    private readonly Row _brightness;
    private readonly VisualElement _dividers = new() { name = "dividers" };
    private readonly VisualElement _eyeDropper = new() { name = "eyedropper" };

    public ColorSliderEditor() : this(360, 1, 255, true) { }

    public ColorSliderEditor(float hue, float saturation, float brightness, bool showEyeDropper)
    {
        AddToClassList(styleClassName);
        style.width = Width * _skin;
        style.backgroundColor = SKColors.White;
        style.color = FONT_COLOR.ToColor32();
        style.fontSize = FontSize * _skin;
        // Without HighValue, the slider's default of 100 would cut off the hues above it.
        _hue = AddRow("hue", "Color", new(Channel.Hue) { UnitIncrement = 5, HighValue = 360 });
        // Saturation runs from 0 to 1, so the default UnitIncrement of 1 would cross the whole
        // range with one arrow key.
        _saturation = AddRow("saturation", "Saturation", new(Channel.Saturation) { UnitIncrement = 0.01f, Step = 0.001f, HighValue = 1 });
        _brightness = AddRow("brightness", "Brightness", new(Channel.Brightness) { UnitIncrement = 2, HighValue = 255 });
        AddEyeDropper();
        SetValue(hue, saturation, brightness, false);
        SetEyeDropperState(showEyeDropper);
    }

    /// <summary>Raised with hue, saturation and brightness on the scales of <see cref="ColorSlider"/>.</summary>
    public event Action<float, float, float>? ValueChangedEvent;

    public event Action? EyeDropperClickEvent;

    /// <summary>
    /// Shows a colour in all three rows, then reports it if asked. The sliders are written first,
    /// so a listener that reads them finds the new values.
    /// </summary>
    public void SetValue(float hue, float saturation, float brightness, bool sendEvent)
    {
        Show(_hue, hue);
        Show(_saturation, saturation);
        Show(_brightness, brightness);
        if (sendEvent) ValueChangedEvent?.Invoke(hue, saturation, brightness);

        void Show(Row row, float value)
        {
            ColorSlider slider = row.Slider;
            // The setter raises no event; if it did, OnValueChanged would call SetValue again
            // without end.
            slider.Value = value;
            // Each track is drawn with the other two values held, so a change of one retints the
            // others: at saturation 0 the hue track is a single grey.
            slider.Hue = hue;
            slider.Saturation = saturation;
            slider.Brightness = brightness;
            slider.UpdateColor();
            // A percentage rounded down, for the hue too: 180 of 360 shows 50, and a brightness of
            // 128 gives 50.2 and shows 50.
            row.Percent.text = MathF.Floor(value * 100 / slider.HighValue).ToString("N0", CultureInfo.InvariantCulture);
        }
    }

    public void SetEyeDropperState(bool show)
    {
        _dividers.Display(show);
        _eyeDropper.Display(show);
    }

    public void SetHintTexts(string hueHint, string saturationHint, string brightnessHint) =>
        (_hue.Caption.text, _saturation.Caption.text, _brightness.Caption.text) = (hueHint, saturationHint, brightnessHint);

    private Row AddRow(string rowName, string caption, ColorSlider slider)
    {
        var row = new Row(new Label { name = $"{rowName}-label", text = caption }, new Label { name = $"{rowName}-value" }, slider);
        var bar = new VisualElement { name = $"{rowName}-bar", style = { flexDirection = FlexDirection.Row } };
        bar.style.marginLeft = bar.style.marginTop = bar.style.marginRight = BarHMargin * _skin;
        bar.style.marginBottom = BarBottomMargin * _skin;
        slider.style.marginBottom = SliderMarginBottom * _skin;
        row.Percent.style.marginLeft = ValueMargin * _skin;
        bar.Add(row.Caption);
        bar.Add(row.Percent);
        Add(bar);
        slider.name = $"{rowName}-slider";
        slider.style.alignSelf = Align.Center;
        slider.ValueChangedEvent += OnValueChanged;
        Add(slider);
        return row;
    }

    private void AddEyeDropper()
    {
        _dividers.style.height = _dividers.style.minHeight = DividersWidth * _skin;
        _dividers.style.marginTop = DividersMarginTop * _skin;
        _dividers.SetBackgroundColor(DIVIDERS_COLOR);
        Add(_dividers);
        // Ignores presses so that they reach the button around it.
        var icon = new VisualElement { name = "eyedropper-icon", pickingMode = PickingMode.Ignore };
        icon.SetLocBoundSize(EyeDropperIconSize * _skin, EyeDropperIconSize * _skin);
        icon.SetFixedSprite(AssetLoad.LoadSprite("Icons/GUI/eyedropper"));
        _eyeDropper.style.height = EyeDropperHeight * _skin;
        _eyeDropper.Add(icon);
        // The lambda reads the event at each click, so handlers added later are called too.
        _eyeDropper.AddManipulator(new OVGUI.ButtonManipulator(() => EyeDropperClickEvent?.Invoke()));
        Add(_eyeDropper);
    }

    /// <summary>
    /// The arguments are not needed: the slider stores its value before it raises the event, so the
    /// three sliders together hold the whole colour.
    /// </summary>
    private void OnValueChanged(float value, Channel channel) =>
        SetValue(_hue.Slider.Value, _saturation.Slider.Value, _brightness.Slider.Value, true);

    private sealed record Row(Label Caption, Label Percent, ColorSlider Slider);
}
