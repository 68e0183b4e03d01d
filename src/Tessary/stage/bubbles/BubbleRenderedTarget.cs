/*
 * Lets a text bubble take part in touching and drawing as a target. Bounds and picture come from
 * the owning TextBubble, while the silhouette is a small white square that GetModelMatrix
 * stretches to those bounds.
 */
using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>Gives a bubble its place among the targets, so that sprites touch its white.</summary>
internal sealed class BubbleRenderedTarget : RenderedTarget
{
    private const int Side = 10;

    /// <summary>
    /// One texture serves all bubbles, so disposing of a single bubble must leave it alone.
    /// </summary>
    private static readonly Texture bubbleTex = CreateWhite();

    private readonly TextBubble bubbleOwner;

    public BubbleRenderedTarget(Context context, TextBubble owner) : base(DRAW_TYPE.TEXT_BUBBLE, context)
    {
        bubbleOwner = owner;
        drawable.silhouette.setTexture(bubbleTex);
        drawable.setSkinSize(Side, Side);
    }

    public override Rectangle getAABB(bool clip) => bubbleOwner.getBubbleBounds();

    /// <summary>Stretches the white square over the bubble.</summary>
    public override Matrix3x2 GetModelMatrix()
    {
        // Scaling comes first, then the move: a box 100 wide scales by 100 / 10 = 10. In the other
        // order the move would be scaled too.
        var box = bubbleOwner.getBubbleBounds();
        return Matrix3x2.CreateScale((float)box.width / Side, (float)box.height / Side) * Matrix3x2.CreateTranslation(box.centerF);
    }

    public override Texture? getCostumeTexture() => bubbleTex;

    public override void Draw(SKCanvas canvas) => bubbleOwner.Draw(canvas);

    private static Texture CreateWhite()
    {
        var texture = new Texture(Side, Side);
        var pixels = new Rgba[Side * Side];
        Array.Fill(pixels, new Rgba(255, 255, 255));
        texture.WritePixels(pixels);
        return texture;
    }
}
