using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>An editable drawing.</summary>
public sealed class SvgDocument
{
    public SvgNode? root;

    /// <summary>Draws in the canvas's current coordinates.</summary>
    public void Draw(SKCanvas canvas)
    {
        using var renderer = new SVGRenderer(canvas, 96);
        if (root != null) renderer.renderNode(root);
    }

    /// <summary>Draws the part of the drawing in <paramref name="viewbox"/>, stretched over the picture. The caller disposes it.</summary>
    public SKPicture RenderToPicture(int width, int height, SKRect viewbox)
    {
        using var recorder = new SKPictureRecorder();
        SKCanvas canvas = recorder.BeginRecording(SKRect.Create(width, height));
        RenderOptionsBase options = new RenderOptions()
            .ViewPort(0, 0, width, height)
            .ViewBox(viewbox.Left, viewbox.Top, viewbox.Width, viewbox.Height)
            .PreserveAspectRatio(PreserveAspectRatio.STRETCH);
        using (var renderer = new SVGRenderer(canvas, 96)) renderer.renderDocument(this, options);
        return recorder.EndRecording();
    }
}
