using System.Runtime.InteropServices;
using Engine;
using SkiaSharp;
using Toolkit;

namespace Tessary.ZedavuzPaint;

// The picture as a whole: loading, handing out, cutting and mirroring. Offsets are those of a picture's top left corner.
internal sealed partial class BitmapPaper
{
    public const int ChessSquare = 8;
    public const uint LightSquare = 0xFFFFFFFF, DarkSquare = 0xFFE5E5E5;

    private readonly PixelBlock _composed;
    private Texture? _pickColorTex;

    /// <summary>Lays a sheet of the paper's size over the picture, as one step.</summary>
    public void Blend(ReadOnlySpan<uint> srcPixels)
    {
        BeginPaint(false, false, false);
        _paintFragment.IsBlended = true;
        _paintFragment.SetPixels(srcPixels);
        LayOver(srcPixels, _final.Pixels);
        EndPaint();
        Show(isOpLayer: false);
    }

    /// <summary>Cuts a rectangle of the canvas out, as one step. Null when it holds no whole pixel.</summary>
    public Texture? TakePixels(Rect rect)
    {
        static int Round(float value) => (int)MathF.Round(value);
        int width = Round(rect.width), height = Round(rect.height);
        if (width <= 0 || height <= 0) return null;
        var area = SKRectI.Create(Round(rect.x), PaperHeight - Round(rect.y) - height, width, height);
        Texture taken = _final.Copy(area).ToTexture(area);

        BeginPaint(true, false, false);
        area.Intersect(Whole);
        for (int row = area.Top; row < area.Bottom; row++) SetRun(area.Left + row * PaperWidth, area.Width, ClearColor, isOpLayer: false);
        EndPaint();
        Show(isOpLayer: false);
        return taken;
    }

    /// <summary>All that is painted, and where it lies on the canvas. Null for a blank paper.</summary>
    public Texture? CopyPixels(out Rect rect)
    {
        SKRectI box = _final.FindContent();
        rect = box.IsEmpty ? default : new(box.Left, PaperHeight - box.Bottom, box.Width, box.Height);
        return box.IsEmpty ? null : _final.ToTexture(box);
    }

    /// <summary>False when there is nothing to delete, and then no step.</summary>
    public bool DeleteAll() => ReplacePicture(new PixelBlock(Whole), overhang: null);

    public bool FlipHorizontal() => ReplacePicture(_final.Mirror(Whole, isSideways: true), Overhang?.Mirror(Whole, isSideways: true));

    public bool FlipVertical() => ReplacePicture(_final.Mirror(Whole, isSideways: false), Overhang?.Mirror(Whole, isSideways: false));

    /// <summary>Starts with a picture and no history. What lies outside the paper is kept, though no tool reaches it.</summary>
    public void SetInitImage(Texture tex, int offsetX, int offsetY)
    {
        var picture = PixelBlock.Of(tex, offsetX, PaperHeight - offsetY - tex.Height);
        ClearFinalPixels();
        picture.CopyTo(_final);
        _paintFragment.Begin(false, true, false);
        _paintFragment.SetPixels(_final.Pixels);
        _paintFragment.Overhang = Whole.Contains(picture.FindContent()) ? null : picture;
        StartHistory(_paintFragment.GetCompactFragment());
        Show(isOpLayer: false);
    }

    /// <summary>Begins the picture to hand out with the paper's pixels.</summary>
    public void PrepareFinalImage() => _final.CopyTo(_composed);

    public void BlendToFinalImage(ReadOnlySpan<uint> srcPixels) => LayOver(srcPixels, _composed.Pixels);

    /// <summary>The picture without its clear margin. False, and one clear pixel in the middle, when it is blank.</summary>
    public bool GetFinalImage(out Texture tex, out int offsetX, out int offsetY)
    {
        PixelBlock picture = _composed;
        if (Overhang is { } overhang)
        {
            picture = overhang.Copy(SKRectI.Union(overhang.Area, Whole));
            _composed.CopyTo(picture);
        }

        SKRectI box = picture.FindContent();
        (tex, offsetX, offsetY) = box.IsEmpty
            ? (new Texture(1, 1), PaperWidth / 2, PaperHeight / 2)
            : (picture.ToTexture(box), box.Left, PaperHeight - box.Bottom);
        return !box.IsEmpty;
    }

    /// <summary>
    /// What the eyedropper magnifies: the paper and what floats over it, or the rendered vector drawing, on a chessboard. Always the
    /// same texture.
    /// </summary>
    public Texture GetPickColorTex(bool svg, Texture? svgTex)
    {
        var pixels = new uint[PaperWidth * PaperHeight];
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = (i % PaperWidth / ChessSquare + i / PaperWidth / ChessSquare) % 2 == 1 ? DarkSquare : LightSquare;
        if (!svg) LayOver(_final.Pixels, pixels);
        if (svgTex != null) LayOver(PixelBlock.PixelsOf(svgTex), pixels);

        (_pickColorTex ??= new(PaperWidth, PaperHeight)).WritePixels(MemoryMarshal.Cast<uint, Rgba>(pixels.AsSpan()));
        return _pickColorTex;
    }

    private bool ReplacePicture(PixelBlock picture, PixelBlock? overhang)
    {
        if (IsBlank() && Overhang == null) return false;
        BeginPaint(false, true, false);
        _paintFragment.SetPixels(picture.Pixels);
        _paintFragment.Overhang = overhang;
        picture.CopyTo(_final);
        EndPaint();
        Show(isOpLayer: false);
        return true;
    }

    private static void LayOver(ReadOnlySpan<uint> source, Span<uint> target)
    {
        int first = source.IndexOfAnyExcept(0u), last = source.LastIndexOfAnyExcept(0u);
        for (int i = Math.Max(first, 0); i <= last; i++) target[i] = Color32Utils.Over(source[i], target[i]);
    }
}
