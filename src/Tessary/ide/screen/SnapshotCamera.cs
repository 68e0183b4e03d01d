using Engine;
using SkiaSharp;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.IDEGUI;

/// <summary>Takes pictures of the whole stage in a size of its own.</summary>
internal sealed class SnapshotCamera(Context context, int width, int height)
{
    /// <summary>The caller disposes the picture.</summary>
    public Texture Capture()
    {
        using var target = new RenderTarget(width, height);
        new StageCamera(context).Draw(target.Canvas, SKRect.Create(width, height));
        return target.ReadTexture();
    }
}
