/*
 * Builds costume data around a new asset: a picture is encoded as PNG, while an empty costume
 * holds the paint editor's blank SVG under the digest of its own bytes. Neither method adds the
 * costume to a sprite.
 */
using System.Text;
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.VM;
using Tessary.ZedavuzPaint;

namespace Tessary.IDEGUI;

/// <summary>The costumes that a child makes: from a picture of its own, or empty, to be painted.</summary>
internal static class NewCostumes
{
    public static CostumeData FromPicture(Texture texture, string name)
    {
        var asset = new Asset(AssetType.ImageBitmap, null, DataFormat.PNG, ImageCodec.EncodePng(texture), generateId: true, texture);
        // The asset is made first because the costume copies the id that it generates. The centre
        // is the middle of the picture, and dividing by 2.0 keeps halves: a width of 5 gives 2.5.
        return new CostumeData
        {
            name = name, bitmapResolution = 1, md5 = asset.assetId, assetId = asset.assetId, dataFormat = "PNG", asset = asset,
            rotationCenterX = texture.Width / 2.0, rotationCenterY = texture.Height / 2.0,
        };
    }

    public static CostumeData Empty(Context context)
    {
        byte[] drawing = Encoding.UTF8.GetBytes(PaintUtils.EmptySvg);
        string digest = MD5.Get(drawing);
        return new CostumeData
        {
            name = context.Text(Texts.FirstCostumeName), bitmapResolution = 1, md5 = digest + ".svg", assetId = digest, dataFormat = "SVG",
            asset = new Asset(AssetType.ImageVector, digest, DataFormat.SVG, drawing, assetObj: PaintUtils.EmptyTex) { emptySvg = true },
        };
    }
}
