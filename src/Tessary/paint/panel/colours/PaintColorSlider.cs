/*
 * Turns clicks and slider moves into colour choices. A slider move arrives in OnValueChanged and a
 * press on the no colour button in OnClearColorClick; both hand the choice to the gradient section
 * if there is one, and otherwise raise an event. ShowColor goes the other way, from a colour to
 * the controls. IsPickingColor holds the state of the eyedropper: OnEyeDropperClick starts it,
 * OnPickMove reports where the pointer is, and OnEndPickColor stops it, after a press inside this
 * element or when the owner calls it. No pixel is read here.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>
/// Chooses a colour with three sliders, "no colour" or the eyedropper. It only raises events and never touches the drawing.
/// </summary>
internal sealed partial class PaintColorSlider : VisualElement
{
    private const string ToolSelectedClass = "paint-color-slider-tool__selected";

    private readonly ColorSliderEditor _sliders;
    private readonly VisualElement _clearColorBtn, _eyeDropperBtn;
    /// <summary>
    /// The root that got the move callback, kept so that OnEndPickColor takes it off the same
    /// element even if this one has been moved since.
    /// </summary>
    private VisualElement? _pickRoot;

    public PaintColorSlider() : this(false, false) { }

    /// <summary>
    /// Starts with each slider at the top of its range: hue 360, saturation 1, brightness 255.
    /// </summary>
    public PaintColorSlider(bool gradient, bool outline) : this(360, 1, 255, true, gradient, outline) { }

    public PaintColorSlider(float hue, float saturation, float brightness, bool showEyeDropper, bool gradient, bool outline)
    {
        IsOutline = outline;
        this.AddStyleSheet(UiAssetLink.StyleSheetOfPaintColorSliderUss);
        AddToClassList(ColorSliderEditor.styleClassName);
        // _gradient stays null in plain mode, and that null is what later decides between raising
        // events and changing the gradient.
        if (gradient) Add(_gradient = new GradientSection(this));
        // The sliders' own eyedropper is turned off because this class adds one in the bottom row.
        Add(_sliders = new(hue, saturation, brightness, showEyeDropper: false));
        _sliders.ValueChangedEvent += OnValueChanged;

        var bottom = new VisualElement { name = "bottom" };
        bottom.Add(_clearColorBtn = MakeButton("clearcolor", "paint-color-slider-tool", OnClearColorClick));
        bottom.Add(_eyeDropperBtn = MakeButton("eyedropper", "paint-color-slider-tool", OnEyeDropperClick));
        _clearColorBtn.SetHint(Texts.Hints.NoColor);
        _eyeDropperBtn.SetHint(Texts.Hints.PickColor);
        Add(bottom);
        SetEyeDropperState(showEyeDropper);
        UpdateSelectedGradientColor();
    }

    /// <summary>Hue from 0 to 360, saturation to 1, brightness to 255. Not raised in gradient mode.</summary>
    public event Action<float, float, float>? ValueChangedEvent;

    /// <summary>Not raised in gradient mode.</summary>
    public event Action? ClearColorClickEvent;

    public event Action? ColorPickerBeginEvent;

    /// <summary>Gets the pointer's place in the window.</summary>
    public event Action<Vector2>? ColorPickerMoveEvent;

    public event Action? ColorPickerEndEvent;

    /// <summary>It chooses the colour of outlines.</summary>
    public bool IsOutline { get; }

    public bool IsPickingColor { get; private set; }

    /// <summary>
    /// Leaves the no colour mark as it is, so a caller that goes from no colour to a real one must
    /// clear the mark too, as ShowColor does.
    /// </summary>
    public void SetValue(float hue, float saturation, float brightness, bool sendEvent)
    {
        _sliders.SetValue(hue, saturation, brightness, false);
        if (sendEvent) ValueChangedEvent?.Invoke(hue, saturation, brightness);
    }

    /// <summary>Sets the sliders, or marks "no colour" and leaves them. Raises no events.</summary>
    public void ShowColor(SKColorF color)
    {
        // The mark is set for both cases, so a visible colour also removes an old one. With alpha
        // 0 the method then stops, and the sliders keep the last real colour for the user to
        // return to. Other alphas count as visible, and the alpha itself is not passed on.
        SetClearColorButtonState(color.Alpha == 0);
        if (color.Alpha == 0) return;
        var (hue, saturation, brightness) = ColorSlider.ValuesOf(color);
        SetValue(hue, saturation, brightness, false);
    }

    public void SetClearColorButtonState(bool selected) => _clearColorBtn.EnableInClassList(ToolSelectedClass, selected);

    /// <summary>A hidden button keeps its room.</summary>
    public void ShowClearColorButton(bool show)
    {
        _clearColorBtn.style.opacity = show ? 1 : 0;
        // An element with opacity 0 would still take clicks, so picking has to be switched off as
        // well.
        _clearColorBtn.pickingMode = show ? PickingMode.Position : PickingMode.Ignore;
    }

    public void SetEyeDropperState(bool show) => _eyeDropperBtn.Display(show);

    public void SetHintTexts(string hueHint, string saturationHint, string brightnessHint) =>
        _sliders.SetHintTexts(hueHint, saturationHint, brightnessHint);

    public void InitLanguage(LanguageConfig languageConfig)
    {
        SetHintTexts(
            languageConfig.GetText(LanguageId.color), languageConfig.GetText(LanguageId.saturation),
            languageConfig.GetText(LanguageId.brightness));
        // Without a gradient the whole assignment is skipped, the text lookup included.
        _gradient?.ExchangeLabel.text = languageConfig.GetText(LanguageId.paintSwap);
    }

    public void OnEndPickColor()
    {
        // Makes a second call harmless: the end event is raised once for each start. The flag is
        // cleared before the event, so a handler that calls this method again returns here.
        if (!IsPickingColor) return;
        IsPickingColor = false;
        _eyeDropperBtn.RemoveFromClassList(ToolSelectedClass);
        // The phase must be the same as at registration, or the callback would stay in place.
        UnregisterCallback<PointerDownEvent>(OnPointerDownPreCheck, TrickleDown.TrickleDown);
        _pickRoot?.UnregisterCallback<PointerMoveEvent>(OnPickMove, TrickleDown.TrickleDown);
        ColorPickerEndEvent?.Invoke();
    }

    private static VisualElement MakeButton(string name, string styleClass, Action clicked)
    {
        var button = new VisualElement { name = name };
        button.AddToClassList(styleClass);
        // The icon lets the pointer through, so that the press lands on the button itself.
        button.Add(new VisualElement { name = "Icon", pickingMode = PickingMode.Ignore });
        button.AddManipulator(new OVGUI.ButtonManipulator(clicked));
        return button;
    }

    private void OnValueChanged(float hue, float saturation, float brightness)
    {
        // Moving a slider means choosing a real colour, so the no colour mark goes first in both
        // modes.
        SetClearColorButtonState(false);
        if (_gradient != null) SetGradientPickedColor(ColorSlider.ColourOf(hue, saturation, brightness));
        else ValueChangedEvent?.Invoke(hue, saturation, brightness);
    }

    private void OnClearColorClick()
    {
        SetClearColorButtonState(true);
        // The default colour has alpha 0, which stands for no colour here as it does in ShowColor.
        if (_gradient != null) SetGradientPickedColor(default);
        else ClearColorClickEvent?.Invoke();
    }

    private void OnEyeDropperClick()
    {
        if (IsPickingColor) return;
        // Flag, mark and callbacks are all in place before the begin event, so a handler may end
        // the picking at once and leave nothing behind.
        IsPickingColor = true;
        _eyeDropperBtn.AddToClassList(ToolSelectedClass);
        // Trickling down, the press is seen here before the sliders and buttons below get it.
        // Presses outside this element do not come by, so for those the owner has to call
        // OnEndPickColor. Moves are taken from the root, because the pointer leaves this element
        // on its way to the drawing.
        RegisterCallback<PointerDownEvent>(OnPointerDownPreCheck, TrickleDown.TrickleDown);
        (_pickRoot = this.GetRoot())?.RegisterCallback<PointerMoveEvent>(OnPickMove, TrickleDown.TrickleDown);
        ColorPickerBeginEvent?.Invoke();
    }

    private void OnPointerDownPreCheck(PointerDownEvent e) => OnEndPickColor();

    private void OnPickMove(PointerMoveEvent e) => ColorPickerMoveEvent?.Invoke(e.position);
}
