/*
 * Shows the outline's colour and width and reports clicks on the colour and changes of the width.
 * RegisterCallback comes before UpdateInfo, because it also sets the range of the width.
 */
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.ZedavuzPaint;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>Colour and width of the outlines of vector shapes.</summary>
internal sealed class PaintToolbarVectorOutlineTool : PaintToolbar
{
    public const float DimmedOpacity = 0.6f;

    private PaintNumberInput? StrokeWidth => Q<PaintNumberInput>("StrokeWidth");

    /// <param name="outlineColorClick">Gets the button's place in the window.</param>
    public void RegisterCallback(Action<Rect>? outlineColorClick, Action<int>? strokeWidthChange)
    {
        OnClick("OutlineColor", outlineColorClick);
        // Zero must be allowed, as it means no outline. With the field's own range of 1 to 100, a
        // width of 0 would be shown as 1.
        StrokeWidth?.SetRange(0, 100);
        StrokeWidth?.ValueChangeCallback = strokeWidthChange;
    }

    public void UpdateInfo(uint strokeColor, int strokeWidth)
    {
        StrokeWidth?.SetValue(strokeWidth, notify: false);
        Q("OutlineColorIcon")?.style.backgroundColor = Color32Utils.ToGraphicsColor(strokeColor);
        // Either reason is enough: a width of 0 with any colour, or a clear colour with any width.
        Q("NoOutlineIcon").Display(strokeWidth == 0 || Color32Utils.IsClear(strokeColor));
    }

    public void SetEnable(bool enable)
    {
        // Opacity dims the whole bar but does not stop clicks, so the button and the field are
        // switched off one by one.
        style.opacity = enable ? 1 : DimmedOpacity;
        Q("OutlineColor")?.pickingMode = enable ? PickingMode.Position : PickingMode.Ignore;
        StrokeWidth?.SetEnable(enable);
    }

    public void InitLanguage(LanguageConfig languageConfig) => SetCaption("Outline", languageConfig.GetText(LanguageId.paintOutline));
}
