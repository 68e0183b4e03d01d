using Engine;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>A thing that a touching test may meet.</summary>
internal readonly record struct IntersectionInfo(Drawable drawable, Rectangle intersection);

/// <summary>Takes pictures of the stage.</summary>
internal sealed class RenderHelper(Context context)
{
    /// <summary>A picture of a part of the stage at one pixel a unit; null when it is narrower than a pixel.</summary>
    /// <param name="only">When given, shows nothing else.</param>
    public Texture? StageViewCameraRender(in Rectangle bounds, RenderedTarget? only = null)
    {
        int width = Math.Min((int)bounds.width, Drawingboard.WIDTH), height = Math.Min((int)bounds.height, Drawingboard.HEIGHT);
        if (width <= 0 || height <= 0) return null;
        using var picture = new RenderTarget(width, height);
        // What is larger than the stage is shown from its bottom left corner on.
        var view = new Rectangle(bounds.left, bounds.left + width, bounds.bottom, bounds.bottom + height);
        new StageCamera(context).Draw(picture.Canvas, new(0, 0, width, height), view, only);
        return picture.ReadTexture();
    }

    public Texture? GetFullStageViewTex() => StageViewCameraRender(Rectangle.Stage);
}
