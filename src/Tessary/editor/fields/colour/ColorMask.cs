/*
 * Leaves a hole over the stage by laying up to four bands around it, measured once in the
 * constructor, so a later change of layout is not followed.
 */
using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Dims all of the screen but the stage. Takes every press, because blocks may lie over the stage.</summary>
internal sealed class ColorMask : VisualElement
{
    public ColorMask(VisualElement screen, VisualElement stage)
    {
        name = "ColorMask";
        this.AddStyleSheet(IDEGUI.UiAssetLink.StyleSheetOfColorMaskUss);
        Rect hole = stage.worldBound;
        Vector2 start = screen.WorldToLocal(hole.position), end = screen.WorldToLocal(hole.position + hole.size);
        Vector2 whole = screen.layout.size;
        // A 1000 by 600 screen with the stage from (200, 100) to (800, 500) gives bands of 1000 by
        // 100, 200 by 400, 1000 by 100 and 200 by 400.
        AddBand(0, 0, whole.X, start.Y);
        AddBand(end.X, start.Y, whole.X, end.Y);
        AddBand(0, end.Y, whole.X, whole.Y);
        if (start.X > 0) AddBand(0, start.Y, start.X, end.Y);
    }

    private void AddBand(float left, float top, float right, float bottom)
    {
        var band = new VisualElement { style = { left = left, top = top } };
        band.AddToClassList("Mask");
        // A stage that reaches past the screen's edge would give a negative size; it becomes 0.
        band.SetLocBoundSize(MathF.Max(0, right - left), MathF.Max(0, bottom - top));
        Add(band);
    }
}
