using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;

namespace Tessary.Blockwork;

/// <summary>The rounded box behind a menu or a grid. Its edges lie on whole pixels at every zoom.</summary>
internal sealed class FieldBox : RoundedElementView
{
    public FieldBox() => name = "box";

    public void SetColors(SKColorF fill, SKColorF border)
    {
        SetBorderColor(border.Solid());
        SetColor(fill.Solid());
    }

    protected override void Draw(SKCanvas canvas) =>
        BlockPainter.Shared.DrawBox(
            canvas, new(layout.width, layout.height), Radius, BgColor.ToColor32(), BorderColor.ToColor32(), BorderWidth);
}
