using Engine;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>A thing that a touching test may meet.</summary>
internal readonly record struct IntersectionInfo(Drawable drawable, Rectangle intersection);

/// <summary>Takes pictures of the stage and blends its colours at a point.</summary>
internal sealed class RenderHelper(Context context)
{
    private const int WeakestAlpha = 8; // weaker edges neither tint nor hide what lies behind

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

    /// <summary>The colour that the candidates show together at a stage point, front-most first, over white.</summary>
    public static uint sampleColor3b(float x, float y, ReadOnlySpan<IntersectionInfo> candidates)
    {
        int r = 0, g = 0, b = 0;
        float blendAlpha = 1;
        foreach (ref readonly var candidate in candidates)
        {
            uint colour = Drawable.sampleColor4b(x, y, candidate.drawable, 0);
            if (Color.Alpha(colour) < WeakestAlpha) continue;
            r += (int)(blendAlpha * Color.Red(colour));
            g += (int)(blendAlpha * Color.Green(colour));
            b += (int)(blendAlpha * Color.Blue(colour));
            blendAlpha *= 1 - Color.Alpha(colour) / 255f;
            if (blendAlpha == 0) break;
        }
        int rest = (int)(blendAlpha * 255);
        return Color.Pack(r + rest, g + rest, b + rest, 0);
    }
}
