/*
 * Carries a costume onto the canvas and back, keeping its rotation centre on the centre of the
 * paper. LoadInto gives the editor the SVG text or, through LoadPixels, the picture in paper
 * pixels. WithPixels and WithDrawing make new records, in which With turns the offset back into a
 * rotation centre. LoadPixels sets the fraction of the centre that With adds, so loading comes
 * before storing; for a drawing the fraction stays zero.
 */
using System.Numerics;
using System.Text;
using Engine;
using SkiaSharp;
using Tessary.Core;
using Tessary.Projects;
using Tessary.VM;
using Tessary.ZedavuzPaint;

namespace Tessary.IDEGUI;

/// <summary>Brings a costume onto the canvas as it stands on the stage, and makes new records of what is painted.</summary>
internal sealed class PaintedCostume(CostumeData costume)
{
    // Pixels lie on whole places of the paper. What the rotation centre has beyond that is given back when it is stored.
    private Vector2 _centerFraction;

    public void LoadInto(PaintEditor editor)
    {
        // A resolution of zero or less counts as 1, because the scale of the pixels is divided by
        // it.
        float resolution = costume.bitmapResolution > 0 ? (float)costume.bitmapResolution : 1;
        var center = new Vector2((float)costume.rotationCenterX, (float)costume.rotationCenterY);
        if (costume.asset is { dataFormat: DataFormat.SVG, svgXml: { } drawing })
        {
            // In stage units, and the inverse of With at resolution 1: storing the same offset
            // gives the old centre back.
            Vector2 origin = PaperSize.Center / PaperSize.PixelsPerUnit - center;
            editor.SetInitSvg(drawing, origin.X, origin.Y, resolution);
        }
        else if (costume.NormalTex is { } picture) LoadPixels(editor, picture, center, PaperSize.PixelsPerUnit / resolution);
    }

    /// <param name="offsetX">Where the picture's left edge lies on the paper.</param>
    public CostumeData WithPixels(Texture picture, int offsetX, int offsetY)
    {
        byte[] file = ImageCodec.EncodePngQuickly(picture);
        var asset = new Asset(AssetType.ImageBitmap, MD5.Get(file), DataFormat.PNG, file, assetObj: picture);
        return With(asset, PaperSize.PixelsPerUnit, new(offsetX, offsetY));
    }

    /// <param name="offsetX">Where the drawing's origin lies, from the left edge of the stage.</param>
    public CostumeData WithDrawing(string drawing, float offsetX, float offsetY)
    {
        byte[] file = Encoding.UTF8.GetBytes(drawing);
        Texture? picture = SpriteTranslater.GetTexture(drawing, out SKRect viewBox);
        var asset = new Asset(AssetType.ImageVector, MD5.Get(file), DataFormat.SVG, file, assetObj: picture ?? PaintUtils.EmptyTex)
        {
            svgViewBox = viewBox,
            emptySvg = picture == null,
        };
        return With(asset, 1, new(offsetX, offsetY));
    }

    private CostumeData With(Asset asset, int resolution, Vector2 offset)
    {
        // At scale 1 a centre of 47.5 loads as 47 and a fraction of 0.5, with the picture's edge
        // at Center - 47. WithPixels then gives Center + 0.5 - (Center - 47) = 47.5.
        Vector2 center = (PaperSize.Center + _centerFraction) * resolution / PaperSize.PixelsPerUnit - offset;
        return costume with
        {
            asset = asset,
            assetId = asset.assetId,
            md5 = $"{asset.assetId}.{DataFormatHelper.GetExtLowerCase(asset.dataFormat)}",
            dataFormat = asset.dataFormat.ToString(),
            bitmapResolution = resolution,
            rotationCenterX = center.X,
            rotationCenterY = center.Y,
        };
    }

    private void LoadPixels(PaintEditor editor, Texture picture, Vector2 center, float scale)
    {
        Vector2 wholeCenter = Vector2.Truncate(center * scale), corner = PaperSize.Center - wholeCenter;
        _centerFraction = center * scale - wholeCenter;
        if (scale == 1)
        {
            editor.SetInitImage(picture, (int)corner.X, (int)corner.Y);
            return;
        }

        var place = SKRect.Create(corner.X, corner.Y, picture.Width * scale, picture.Height * scale);
        SKRectI kept = SKRectI.Ceiling(SVGLayer.LimitToCostume(place));
        // Cropping can leave nothing, and the target still needs a pixel each way.
        using var scaled = new RenderTarget(Math.Max(kept.Width, 1), Math.Max(kept.Height, 1));
        scaled.Canvas.Translate(-kept.Left, -kept.Top);
        // A whole scale keeps hard edges: at 2 each pixel becomes a block of 2 × 2. Others, such
        // as 1.5, are smoothed.
        scaled.Canvas.DrawImage(picture.Image, place, float.IsInteger(scale) ? SKSamplingOptions.Default : new(SKCubicResampler.Mitchell));
        using Texture pixels = scaled.ReadTexture();
        // The texture is disposed on return, so the editor can use it only during this call.
        editor.SetInitImage(pixels, kept.Left, kept.Top);
    }
}
