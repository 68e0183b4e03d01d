using SkiaSharp;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The triangle that marks a menu, in the colour of the text beside it.</summary>
internal sealed class DropdownArrow : VisualElement
{
    private static readonly SKPath Triangle =
        SKPath.ParseSvgPathData("M.12 .24H.88Q1 .24 .92 .34L.57 .76Q.5 .84 .43 .76L.08 .34Q0 .24 .12 .24Z");

    public DropdownArrow() => name = "arrow";

    protected override void Draw(SKCanvas canvas)
    {
        canvas.Scale(layout.width, layout.height);
        BlockPainter.Shared.Fill(canvas, Triangle, resolvedStyle.color);
    }
}
