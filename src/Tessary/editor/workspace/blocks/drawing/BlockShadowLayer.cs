using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Lies behind a stack and draws the glows of its blocks as one, so that they don't add up where blocks meet.</summary>
internal sealed class BlockShadowLayer : VisualElement
{
    private static readonly CustomStyleProperty<SKColor> s_colour = new("--glow-color");

    // Lines of growing width fade out like a blur at a fraction of its cost. In view units.
    private static readonly (float Width, byte Alpha)[] Rings = [(56, 28), (42, 56), (30, 110), (18, 255)];

    public BlockShadowLayer()
    {
        name = "BlockShadowLayer";
        this.AddStyleSheet(UiAssetLink.StyleSheetOfBlockShadowUss);
    }

    protected override void Draw(SKCanvas canvas)
    {
        if (childCount == 0 || !customStyle.TryGetValue(s_colour, out SKColor colour)) return;
        BlockPainter painter = BlockPainter.Shared;
        using var outlines = new SKPathBuilder();
        for (int i = 0; i < childCount; i++)
        {
            if (this[i] is not BlockShadow { Outline: var outline, translate: var at }) continue;
            Rect bounds = new Rect(at.X, at.Y, outline.Width, outline.Height + BlockOutline.NotchDepth).Inflate(BlockShadow.overflowWidth);
            if (!canvas.QuickReject(bounds.ToSkia())) outlines.AddPath(painter.PathOf(outline), at.X, at.Y);
        }

        using SKPath path = outlines.Detach();
        foreach ((float width, byte alpha) in Rings) painter.Stroke(canvas, path, colour.WithAlpha(alpha), width);
    }
}
