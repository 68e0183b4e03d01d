/*
 * Draws a layer's picture on a Skia canvas from its current motion values. Draw stops if the layer
 * or one of its parents is hidden; else Enter applies the transforms, outermost parent first.
 * Opacity isn't inherited.
 */
using System.Numerics;
using SkiaSharp;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>One layer of a <see cref="LottieAnimator"/>, which draws its picture itself.</summary>
internal sealed class LottieLayer(LottieContent animation, LottieContent.LottieLayer content) : LayerMotion(content)
{
    private readonly LottieContent.LottieAsset? _asset = animation.GetAssetById(content.refId);

    /// <summary>The layer that it moves with, and is hidden with.</summary>
    public LottieLayer? Parent { get; set; }

    private bool IsShownWithParents => IsShown && Parent is not { IsShownWithParents: false };

    public void Draw(SKCanvas canvas)
    {
        if (!IsShownWithParents || _asset?.tex is not { } picture) return;

        // Undoes on return the transforms that Enter stacks up, which would else move the next
        // layer too.
        using var restore = new SKAutoCanvasRestore(canvas);
        Enter(canvas);
        SKColor tint = SKColors.White.WithAlpha((byte)Math.Clamp(CurrentOpacity * 255, 0, 255));
        picture.Draw(canvas, new Rect(0, 0, picture.width, picture.height), new Rect(-Anchor.X, -Anchor.Y, _asset.w, _asset.h), tint);
    }

    private void Enter(SKCanvas canvas)
    {
        Parent?.Enter(canvas);
        (Vector2 position, Vector2 scale) = (CurrentPosition, CurrentScale);
        // The last call acts on the picture first: it is scaled, then turned, then moved.
        canvas.Translate(position.X, position.Y);
        canvas.RotateDegrees(CurrentDegrees);
        canvas.Scale(scale.X, scale.Y);
    }
}
