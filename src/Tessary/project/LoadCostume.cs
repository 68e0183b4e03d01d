using System.Numerics;
using System.Text;
using Engine;
using SkiaSharp;
using Tessary.Core;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Projects;

/// <summary>Makes costumes ready for a sprite.</summary>
internal static class LoadCostume
{
    /// <summary>Finds the picture in storage when the record has none yet.</summary>
    /// <param name="md5ext">The name of the picture's file.</param>
    public static async Task<(bool success, CostumeData costume)> LoadACostume(string md5ext, CostumeData costume, Context context)
    {
        string extension = StringUtil.SplitFirst(md5ext, ".")[1]?.ToLowerInvariant() ?? "";
        costume.dataFormat = extension;
        if (costume.asset is null)
        {
            var storage = context.storage;
            if (!AssetNames.IsPlain(md5ext)) return (false, costume);
            var type = extension == "svg" ? AssetType.ImageVector : AssetType.ImageBitmap;
            costume.asset = await storage.load(type, md5ext, DataFormatHelper.GetDataFormat(extension));
            if (costume.asset is null)
            {
                EngineLog.Warning($"Couldn't fetch costume asset: {md5ext}");
                return (false, costume);
            }
            if (AssetNames.IsPlain(costume.textLayerMD5))
                costume.textLayerAsset = await storage.load(AssetType.ImageBitmap, costume.textLayerMD5, DataFormat.PNG);
        }
        return (true, LoadACostumeFromAsset(costume, costume.asset));
    }

    /// <summary>The older format keeps the texts of a bitmap in a picture of their own. From now on they are a part of it.</summary>
    public static async Task<CostumeData> DrawTextLayer(CostumeData costume, Context context)
    {
        if (costume.textLayerAsset?.assetObj is not Texture texts || costume.asset?.assetType != AssetType.ImageBitmap) return costume;
        if (costume.NormalTex is not { } picture || picture is { Width: 1, Height: 1 }) return costume; // an unreadable one keeps its file
        using var both = new RenderTarget(picture.Width, picture.Height);
        both.Canvas.DrawImage(picture.Image, 0, 0, SKSamplingOptions.Default);
        both.Canvas.DrawImage(texts.Image, 0, 0, SKSamplingOptions.Default);
        Texture merged = both.ReadTexture();
        byte[] file = await Task.Run(() => ImageCodec.EncodePng(merged));
        string name = Asset.GenerateId(file, DataFormat.PNG);
        var asset = await context.storage.createAsset(AssetType.ImageBitmap, DataFormat.PNG, file, name, generateId: false);
        costume = costume with { dataFormat = "png", textLayerMD5 = "", textLayerAsset = null };
        return LoadACostumeFromAsset(costume, asset!); // null only without a format
    }

    /// <summary>
    /// Gives a drawing whose canvas cuts something off, or shows nothing, one that shows all of it. The rotation centre still fits.
    /// </summary>
    public static async Task<CostumeData> ShowWhole(CostumeData costume, bool isBackdrop, Context context, ProjectArchive? zip)
    {
        if (costume.asset is not { dataFormat: DataFormat.SVG, svgXml: { } drawing, svgViewBox: var shown }) return costume;
        if (costume.NormalTex is { Width: 1, Height: 1 }) shown = SKRect.Empty;
        Predicate<long>? tryReserve = zip is null ? null : zip.TryReserve;
        // Records that share a file share its new picture, too.
        var whole = zip is null ? await Make() : await zip.GetAsset($"{costume.assetId} whole {isBackdrop}", Make);
        return whole is null or { emptySvg: true } ? costume : LoadACostumeFromAsset(costume, new Asset(whole));

        async Task<Asset?> Make()
        {
            string? text = await Task.Run(() => SpriteTranslater.ShowWhole(drawing, shown, isBackdrop, tryReserve));
            if (text is null) return null;
            byte[] file = Encoding.UTF8.GetBytes(text);
            string name = Asset.GenerateId(file, DataFormat.SVG);
            return await context.storage.createAsset(
                AssetType.ImageVector, DataFormat.SVG, file, name, generateId: false, tryReserve);
        }
    }

    /// <summary>From now on the record names its picture as storage does, which has decoded it.</summary>
    public static CostumeData LoadACostumeFromAsset(CostumeData costume, Asset asset) =>
        costume with { asset = asset, assetId = asset.assetId, md5 = asset.assetId };

    /// <summary>Changes nothing: storage has drawn the picture already.</summary>
    public static (bool success, CostumeData costume) LoadVector(
        CostumeData costume, Context context, Vector2 rotationCenter, int optVersion) => (true, costume);

    /// <summary>Changes nothing: storage has decoded the picture already.</summary>
    public static (bool success, CostumeData costume) LoadBitmap(CostumeData costume, Context context, Vector2 rotationCenter) =>
        (true, costume);
}
