/*
 * Runs the pop-ups for fill colour, outline colour and font, which share one drop-down. ShowPopUp
 * closes what is open before it shows new content, and _colorSlider and _fontList tell which kind
 * is open. A colour slider's events go through SetFillColor, SetOutlineColor or OnGradientChanged
 * to the editor, between BeginChangeColor and EndChangeColor. The eyedropper belongs to the open
 * slider and follows moves from both the slider and the canvas.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.ZedavuzPaint;
using Toolkit;

namespace Tessary.IDEGUI;

// Colours, the eyedropper and fonts. All that changes while one colour pop-up is open is one step.
internal sealed partial class PaintEditorView
{
    private static readonly SKColorF DROPDOWN_BG_COLOR = new(1, 1, 1), DROPDOWN_BORDER_COLOR = new(0.867f, 0.867f, 0.867f);

    private PaintColorSlider? _colorSlider;
    private PaintFontList? _fontList;
    /// <summary>
    /// The last width above 0 that SetOutlineColor saw. Clearing an outline of width 9 keeps 9 here
    /// and sets the editor's width to 0; the next colour brings 9 back.
    /// </summary>
    private int _lastOutlineWidth = PaintEditor.FirstVectorStrokeWidth;

    private PaintColorPicker ColorPicker => field ??= Part<PaintColorPicker>("ColorPicker");

    private bool IsPickingColor => _colorSlider is { IsPickingColor: true };

    private void InitPopUps()
    {
        if (parent != null) DropDownKit.CreateView(parent);
        FillColor.AddManipulator(new OVGUI.ButtonManipulator(OnClickFillColor));
        ColorPicker.Display(false);
    }

    /// <summary>
    /// Handles primary touches and pens only. While picking, a press on the canvas goes on to
    /// choose a colour and one elsewhere ends the picking. Otherwise a press closes the pop-up,
    /// except that the fill swatch leaves a colour slider to OnClickFillColor.
    /// </summary>
    private void PointerDownPreCheck(PointerDownEvent e)
    {
        if (!e.isPrimary || e.pointerType == PointerType.Mouse) return;
        if (IsPickingColor)
        {
            if (e.target != CanvasView.canvas) _colorSlider?.OnEndPickColor();
        }
        else if (_fontList != null || _colorSlider != null && e.target != FillColor) DropDownKit.HideWithoutAnimation();
    }

    private void ShowPopUp(VisualElement content, Rect button, Action onHide)
    {
        DropDownKit.HideWithoutAnimation();
        DropDownKit.ClearContent();
        DropDownKit.SetColour(DROPDOWN_BG_COLOR, DROPDOWN_BORDER_COLOR);
        DropDownKit.GetContentView()?.Add(content);
        DropDownKit.ShowPositionedByWroldRect(button, this, onHide);
    }

    private void OnClickFillColor()
    {
        // A second click leaves an open fill slider alone; an outline slider is replaced.
        if (_colorSlider is { IsOutline: false }) return;
        PaintColorSlider slider = ShowColorSlider(FillColor.worldBound, IsGradientFillColorEnable(), isOutline: false);
        slider.ShowColor(Color32Utils.ToFloats(Editor.BrushColor));
        slider.ShowClearColorButton(NeedShowClearColorButtonInColorSlider());
        // IsClearBrush can still be set from another tool, so it counts only if the current tool
        // offers "no colour".
        slider.SetClearColorButtonState(Editor.IsClearBrush && NeedShowClearColorButtonInColorSlider());
        Gradient fill = Editor.FillGradient;
        slider.SetGradient(fill.type, Color32Utils.ToFloats(fill.color1), Color32Utils.ToFloats(fill.color2), false);
    }

    private void OnOutlineColorClick(Rect rect)
    {
        if (_colorSlider is { IsOutline: true }) return;
        PaintColorSlider slider = ShowColorSlider(rect, isGradient: false, isOutline: true);
        slider.ShowColor(Color32Utils.ToFloats(Editor.VectorStrokeColor));
        // An outline has no clear flag of its own: width 0 stands for it, while VectorStrokeColor
        // keeps the last colour.
        if (Editor.VectorStrokeWidth == 0) slider.SetClearColorButtonState(true);
    }

    private PaintColorSlider ShowColorSlider(Rect button, bool isGradient, bool isOutline)
    {
        var slider = new PaintColorSlider(isGradient, isOutline);
        slider.InitLanguage(LanguageConfig);
        slider.ValueChangedEvent += isOutline ? OnOutlineColorSliderValueChanged : OnColorSliderValueChanged;
        slider.ClearColorClickEvent += isOutline ? OnOutlineClearColorClicked : OnClearColorClicked;
        slider.GradientChangeEvent += OnGradientChanged;
        slider.ColorPickerBeginEvent += OnColorPickerBegin;
        slider.ColorPickerMoveEvent += OnColorPickerMove;
        slider.ColorPickerEndEvent += OnColorPickerEnd;

        ShowPopUp(slider, button, OnColorSliderHide);
        // Set only after ShowPopUp, because hiding an earlier slider runs OnColorSliderHide, which
        // clears this field and ends the colour change. BeginChangeColor comes after it for the
        // same reason.
        _colorSlider = slider;
        Editor.BeginChangeColor();
        return slider;
    }

    private void OnColorSliderHide()
    {
        _colorSlider?.OnEndPickColor();
        // From here IsPickingColor is false, so presses on the canvas reach the editor again.
        _colorSlider = null;
        if (IsOpen) Editor.EndChangeColor();
    }

    private void OnColorSliderValueChanged(float hue, float saturation, float brightness) =>
        SetFillColor(ColorSlider.ColourOf(hue, saturation, brightness));

    private void OnOutlineColorSliderValueChanged(float hue, float saturation, float brightness) =>
        SetOutlineColor(ColorSlider.ColourOf(hue, saturation, brightness));

    private void OnClearColorClicked() => SetFillColor(default);

    private void OnOutlineClearColorClicked() => SetOutlineColor(default);

    /// <param name="color">Clear for none.</param>
    private void SetFillColor(SKColorF color)
    {
        // A clear colour sets only the flag and leaves BrushColor as it was, so the earlier colour
        // is still there when the slider opens next.
        if (color.Alpha > 0) Editor.BrushColor = Color32Utils.Pack(color);
        Editor.IsClearBrush = color.Alpha == 0;
        UpdateFillColorIcon();
    }

    private void SetOutlineColor(SKColorF color)
    {
        // "No colour" is a width of 0. A colour brings the width back, or choosing it would show nothing.
        if (Editor.VectorStrokeWidth > 0) _lastOutlineWidth = Editor.VectorStrokeWidth;
        if (color.Alpha > 0) Editor.VectorStrokeColor = Color32Utils.Pack(color);
        Editor.VectorStrokeWidth = color.Alpha > 0 ? _lastOutlineWidth : 0;
        UpdatePaintState();
    }

    private void OnGradientChanged(GradientType type, SKColorF color1, SKColorF color2)
    {
        Editor.SetFillGradient(type, Color32Utils.Pack(color1), Color32Utils.Pack(color2));
        UpdateFillColorIcon();
    }

    private void OnColorPickerBegin() => ColorPicker.SetImageTexture(Editor.GetPickColorTex());

    private void OnColorPickerEnd() => ColorPicker.Display(false);

    /// <param name="position">In the window.</param>
    private void OnColorPickerMove(Vector2 position)
    {
        Rect view = CanvasView.contentViewport.worldBound;
        Vector2 pos = CanvasView.ToPaper(position);
        ColorPicker.Display(view.Contains(position));
        // Puts the picker's middle under the pointer, in its parent's coordinates.
        ColorPicker.translate = (ColorPicker.parent?.WorldToLocal(position) ?? position) - ColorPicker.HalfSize;
        // Outside the viewport the pick is not updated, so it stays at the last point inside. The
        // scale is in layout units for each stage unit: at 0.5 for a paper pixel it is 0.5 * 2 =
        // 1.
        if (view.Contains(position))
            ColorPicker.UpdatePickInfo(pos, Editor.GetPixel(pos), CanvasView.UnitsPerPixel * PaperSize.PixelsPerUnit, view);
    }

    private void TakePickedColor()
    {
        if (_colorSlider is not { } slider) return;
        // Read before the picking ends, as that event hides the picker.
        SKColorF color = ColorPicker.PickedColor;
        slider.OnEndPickColor();
        // A colour for a gradient goes to the slider instead of SetFillColor; the editor hears of
        // gradients through OnGradientChanged.
        if (slider.IsOutline) SetOutlineColor(color);
        else if (IsGradientFillColorEnable()) slider.SetGradientPickedColor(color);
        else SetFillColor(color);
        slider.ShowColor(color);
    }

    private void OnChooseFontClick(Rect rect)
    {
        if (_fontList != null) return;
        var list = new PaintFontList { ChooseFontCallback = OnChooseFont };
        ShowPopUp(list, rect, OnFontListHide);
        _fontList = list;
        UpdatePaintState();
    }

    private void OnChooseFont(string font)
    {
        // Set before hiding, since OnFontListHide refreshes the bars and has to find the new font.
        Editor.Font = font;
        DropDownKit.HideWithoutAnimation();
    }

    private void OnFontListHide()
    {
        _fontList = null;
        UpdatePaintState();
    }
}
