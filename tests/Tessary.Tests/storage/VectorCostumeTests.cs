/*
 * Turns SVG text into textures and checks their size, the box they cover in the drawing's units,
 * and their pixels. Most tests go through SpriteTranslater.GetTexture, and one decodes an Asset
 * from encoded bytes. Textures draw themselves at a larger scale through ImageAt, whose images may
 * be released again when many textures are in use.
 */
using System.Text;
using Engine;
using SkiaSharp;
using Tessary.VM;

namespace Tessary.Tests.Storage;

public class VectorCostumeTests
{
    private const string Red = "<rect x='10' y='10' width='20' height='10' fill='red'/>";
    /// <summary>
    /// Reaches from 10 down to 80 and so leaves a canvas 50 high, while Red ends at 20 and stays
    /// inside.
    /// </summary>
    private const string Below = "<rect x='10' y='10' width='20' height='70' fill='red'/>";

    /// <summary>
    /// A drawing that stays within its canvas keeps the canvas. Otherwise the content decides: a
    /// fill gets half a unit on each side, so x 10 and width 20 become 9.5 and 21. A stroke adds
    /// half its width times the larger scale on both axes: under scale(4 1), width 2 adds 4, and y
    /// from 10 to 30 becomes 6 to 34, which is 28 high.
    /// </summary>
    [Theory]
    [InlineData("width='100' height='50'", Red, 100, 50, "0 0 100 50")]
    [InlineData("width='100' height='50'", Below, 21, 71, "9.5 9.5 21 71")] // leaves its canvas: shown whole, with room for an edge
    [InlineData("width='100' height='50'", "<g transform='translate(0 200000)'>" + Red + "</g>", 21, 11, "9.5 200009.5 21 11")] // beside it
    [InlineData("width='100' height='50'", "<g transform='translate(-50)'>" + Red + "</g>", 21, 11, "-40.5 9.5 21 11")]
    [InlineData("width='100' height='50'", "", 100, 50, "0 0 100 50")]
    [InlineData("viewBox='0 0 40 30'", Red, 40, 30, "0 0 40 30")]
    [InlineData("width='80' height='60' viewBox='0 0 40 30'", Red, 80, 60, "0 0 40 30")]
    [InlineData("", Red, 21, 11, "9.5 9.5 21 11")] // names no size: as large as what it shows
    [InlineData("", "<path d='M10 10h40' stroke='red' stroke-width='4'/>", 44, 4, "8 8 44 4")]
    [InlineData("", "<g transform='scale(4 1)'><path d='M5 10v20' stroke='red' stroke-width='2'/></g>", 8, 28, "16 6 8 28")]
    [InlineData("", "<g transform='scale(8)'><text y='10' font-size='10' stroke='red' stroke-width='2'>I</text></g>", 24, 80, "0 8 24 80")]
    [InlineData("width='100%' height='100%'", "<path d='M50 10h100v20' fill='red'/>", 101, 21, "49.5 9.5 101 21")]
    [InlineData("", "", 0, 0, "0 0 0 0")]
    [InlineData("width='0' height='50'", Red, 0, 0, "0 0 0 0")]
    [InlineData("width='1000000' height='1000000'", Red, 0, 0, "0 0 0 0")] // no memory for what a damaged file claims
    [InlineData("width='100' height='50'><", Red, 0, 0, "0 0 0 0")]
    public async Task Drawing_becomes_a_picture_of(string attributes, string content, int width, int height, string viewBox)
    {
        var (texture, box) = await SpriteTranslater.GetTexture(
            $"<svg xmlns='http://www.w3.org/2000/svg' {attributes}>{content}</svg>", "", CancellationToken.None);
        Assert.Equal((width, height), (texture?.Width ?? 0, texture?.Height ?? 0));
        Assert.Equal(viewBox, $"{box.Left} {box.Top} {box.Width} {box.Height}");
        // An empty drawing that names a size still gives a texture, but a clear one. Where the
        // size is 0, there are no pixels to find.
        Assert.Equal(width > 0 && content != "", texture?.Pixels.ContainsAnyExcept(default(Rgba)) == true);
    }

    [Theory]
    [InlineData("utf-8")]
    [InlineData("utf-16")]
    [InlineData("utf-16BE")]
    public async Task Drawing_may_be_written_as(string encoding)
    {
        Encoding files = Encoding.GetEncoding(encoding);
        // GetBytes writes no byte order mark, so the preamble is put in front by hand.
        byte[] bytes =
            [.. files.Preamble, .. files.GetBytes($"<?xml version='1.0' encoding='{encoding}'?>\n<svg viewBox='0 0 40 30'>{Red}</svg>")];
        var asset = new Asset(AssetType.ImageVector, "a.svg", DataFormat.SVG, bytes, false, null);
        await asset.createAsset();
        Assert.Equal(40, ((Texture)asset.assetObj!).Width);
    }

    [Fact]
    public void Many_large_costumes_share_the_memory()
    {
        // ToArray keeps one set of textures; without it each loop below would build new ones. At
        // four times the size a picture has 1920 * 1440 pixels, about 11 MB at four bytes each, or
        // some 330 MB for all thirty.
        var backdrops = Enumerable.Range(0, 30).Select(_ => SpriteTranslater.GetTexture(
            "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 480 360'><rect width='480' height='100' fill='red'/></svg>",
                out SKRect _)!).ToArray();
        var first = backdrops[0].ImageAt(4);
        foreach (var backdrop in backdrops) Assert.Equal(1920, backdrop.ImageAt(4).Width);
        // A handle of 0 means that the image was released while the others were drawn. An image
        // from ImageAt is therefore not to be kept, but asked for again, which draws it anew.
        Assert.Equal(0, first.Handle);
        Assert.Equal(1920, backdrops[0].ImageAt(4).Width);
        foreach (var backdrop in backdrops) backdrop.Dispose();
    }

    [Fact]
    public void Picture_stays_sharp_when_enlarged()
    {
        var texture = SpriteTranslater.GetTexture(
            "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 8 8'><rect width='8' height='2.5' fill='red'/></svg>", out _)!;
        // Rows of a texture count from the bottom, so 7 is the top one. The red ends 2.5 rows
        // down, which leaves row 5 half covered.
        Assert.Equal(new Rgba(255, 0, 0), texture[4, 7]);
        Assert.InRange(texture[4, 5].A, 100, 150); // half a pixel

        using var large = SKBitmap.FromImage(texture.ImageAt(4));
        // The edge lies at 2.5 * 4 = 10 and rows of a bitmap count from the top: 9 is fully red
        // and 10 is empty. Enlarging the small picture would have blurred them.
        Assert.Equal((32, SKColors.Red, SKColors.Empty), (large.Width, large.GetPixel(16, 9), large.GetPixel(16, 10)));
    }
}
