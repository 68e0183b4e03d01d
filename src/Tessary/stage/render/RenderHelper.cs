using Engine;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>A thing that a touching test may meet.</summary>
internal readonly record struct IntersectionInfo(Drawable drawable, Rectangle intersection);

/// <summary>Takes pictures of the stage.</summary>
internal sealed class RenderHelper(Context context)
{
    /// <summary>Weaker edges neither tint nor hide what lies behind them.</summary>
    public const int WeakestAlpha = 8;

    /// <summary>The colour that the stage shows at a point, without alpha.</summary>
    /// <param name="candidates">Front-most first; behind them the stage is white.</param>
    public static uint sampleColor3b(int x, int y, List<IntersectionInfo> candidates)
    {
        int red = 0, green = 0, blue = 0;
        float rest = 1;
        for (int i = 0; i < candidates.Count && rest > 0; i++)
        {
            uint sample = Drawable.sampleColor4b(x, y, candidates[i].drawable, 0);
            if (Color.Alpha(sample) < WeakestAlpha) continue;
            red += (int)(rest * Color.Red(sample));
            green += (int)(rest * Color.Green(sample));
            blue += (int)(rest * Color.Blue(sample));
            rest *= 1 - Color.Alpha(sample) / 255f;
        }
        int white = (int)(rest * 255);
        return Color.Pack(red + white, green + white, blue + white, 0);
    }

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
