using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.IDEGUI;

internal static class Swatch
{
    /// <summary>Shows a colour on an element, or the sign for none when it is clear.</summary>
    public static void ShowSwatch(this VisualElement element, SKColor color)
    {
        if (color.Alpha == 0) element.ShowSwatch(AssetLoad.LoadSprite("Icons/GUI/paint-color-slider-fill-none"));
        else (element.style.backgroundColor, element.style.backgroundImage) = (color, null);
    }

    public static void ShowSwatch(this VisualElement element, Picture? picture)
    {
        (element.style.backgroundColor, element.style.backgroundImage) = (SKColors.White, picture);
        element.MarkDirtyRepaint(); // the same picture may have other pixels now
    }
}
