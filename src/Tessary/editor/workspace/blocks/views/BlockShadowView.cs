using SkiaSharp;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The grey shape that shows where a dragged block would land. It takes no colour and never glows.</summary>
internal sealed class BlockShadowView : BlockView
{
    public override void ChangeImageColor(SKColorF color) { }

    public override void AddShadow(BlockShadow.ShadowType shadowType, VisualElement? topBlock) { }

    public override void ChangeToBleak(bool toBleak) { }

    public override void CreateBlock()
    {
        base.CreateBlock();
        foreach (VisualElement part in ShapeParts) part.AddToClassList("shadow-color");
    }
}
