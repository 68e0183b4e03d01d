using System.Runtime.InteropServices;
using Engine;
using SkiaSharp;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>Draws the part of the canvas that is in view, over a chessboard, with as many pixels as it has on the screen.</summary>
internal sealed class PaintCamera : IDisposable
{
    private readonly SVGLayer[] _svgLayers;
    private RenderTarget _renderTex = new(PaperSize.Width, PaperSize.Height);
    private SKImage? _painted;

    public PaintCamera()
    {
        _svgLayers = [SceneRoot.crosshairLayer, SceneRoot.svgLayer, SceneRoot.dragCrosshairLayer, SceneRoot.toolLayer];
        foreach (SVGLayer layer in _svgLayers) layer.Changed += () => Dirty = true;
    }

    /// <summary>Raised when the picture has become out of date.</summary>
    public event Action? Changed;

    public PaintSceneRoot SceneRoot { get; } = new();

    /// <summary>Four squares of the pattern behind what is clear.</summary>
    public SKImage ChessBoard { get; } = MakeChessBoard();

    /// <summary>What is in view, in paper pixels.</summary>
    public Rect Viewport { get; private set; } = PaperSize.Whole;

    public bool Dirty
    {
        get;
        set
        {
            bool wasDirty = field;
            field = value;
            if (value && !wasDirty) Changed?.Invoke();
        }
    } = true;

    /// <summary>The canvas as it is now. It belongs to the camera and lasts until the next change.</summary>
    public SKImage PaintedTexture => Dirty || _painted == null ? Compose() : _painted;

    public void SetViewport(Rect viewRect)
    {
        if (viewRect == Viewport || viewRect.isEmpty) return;
        Viewport = viewRect;
        foreach (SVGLayer layer in _svgLayers) layer.Dirty = true;
    }

    public void SetResolution(int width, int height)
    {
        if (width == _renderTex.Width && height == _renderTex.Height) return;
        _renderTex.Dispose();
        _renderTex = new(width, height);
        Dirty = true;
    }

    public void Dispose()
    {
        _painted?.Dispose();
        _renderTex.Dispose();
        ChessBoard.Dispose();
        SceneRoot.Dispose();
    }

    private SKImage Compose()
    {
        _painted?.Dispose(); // or drawing would copy it first
        SKCanvas canvas = _renderTex.Canvas;
        SKMatrix toPixels = LayerPainter.ToPixels(Viewport, _renderTex);
        DrawChessBoard(canvas, toPixels);

        canvas.SetMatrix(toPixels);
        SceneRoot.crosshairLayer.Draw(canvas);
        SceneRoot.bitmapLayer.Draw(canvas);
        SceneRoot.bitmapOpLayer.Draw(canvas);

        // Only the drawing keeps a picture of itself; the few marks of the other layers are quicker drawn anew.
        canvas.ResetMatrix();
        SceneRoot.svgLayer.SetResolution(_renderTex.Width, _renderTex.Height);
        if (SceneRoot.svgLayer.Children.Count > 0) LayerPainter.Lay(canvas, SceneRoot.svgLayer.GetImageTex(Viewport));

        canvas.SetMatrix(toPixels);
        SceneRoot.dragCrosshairLayer.Draw(canvas);
        SceneRoot.toolLayer.Draw(canvas);
        canvas.ResetMatrix();

        Dirty = false;
        return _painted = _renderTex.Snapshot();
    }

    private void DrawChessBoard(SKCanvas canvas, SKMatrix toPixels)
    {
        // Small squares that are no whole number of pixels wide would shimmer.
        const float small = 16;
        float side = BitmapPaper.ChessSquare * toPixels.ScaleX;
        if (side < small) side = MathF.Max(1, MathF.Round(side));
        SKMatrix place = SKMatrix.CreateScaleTranslation(side, side, toPixels.TransX, toPixels.TransY);
        using SKShader squares = ChessBoard.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, SKSamplingOptions.Default, place);
        using var paint = new SKPaint { Shader = squares };
        canvas.DrawPaint(paint);
    }

    private static SKImage MakeChessBoard()
    {
        const uint light = BitmapPaper.LightSquare, dark = BitmapPaper.DarkSquare;
        var info = new SKImageInfo(2, 2, SKImageInfo.PlatformColorType, SKAlphaType.Opaque);
        return SKImage.FromPixelCopy(info, MemoryMarshal.AsBytes<uint>([dark, light, light, dark]));
    }
}
