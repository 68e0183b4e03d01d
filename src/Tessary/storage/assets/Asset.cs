using System.Text;
using Engine;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>One stored file of a project and, once decoded, the picture or sound made from it.</summary>
internal sealed class Asset
{
    public TypeItem assetType;

    /// <summary>For most files the digest of the bytes, a point and the extension, which also names the file in a project.</summary>
    public string assetId;

    public DataFormat dataFormat;
    public byte[]? data;

    /// <summary>A <see cref="Texture"/> or an audio clip. Copies share it, so an asset never destroys it.</summary>
    public object? assetObj;

    /// <summary>A drawing that shows nothing; a single pixel stands for it.</summary>
    public bool emptySvg;

    /// <summary>Where a vector picture lies in its own coordinates; empty for others.</summary>
    public SKRect svgViewBox;

    public string? svgXml;
    public bool disposed;

    public Asset(TypeItem assetType, string? assetId, DataFormat dataFormat, byte[]? data = null, bool generateId = false,
        object? assetObj = null)
    {
        this.assetType = assetType;
        this.assetId = assetId ?? "";
        setData(data, dataFormat == DataFormat.None ? assetType.runtimeFormat : dataFormat, generateId);
        this.assetObj = assetObj;
    }

    /// <summary>Shares the decoded object, but not the bytes.</summary>
    public Asset(Asset other)
    {
        assetType = other.assetType;
        assetId = other.assetId;
        dataFormat = other.dataFormat;
        data = (byte[]?)other.data?.Clone();
        assetObj = other.assetObj;
        emptySvg = other.emptySvg;
        svgViewBox = other.svgViewBox;
        svgXml = other.svgXml;
    }

    public void setData(byte[]? data, DataFormat dataFormat, bool generateId)
    {
        if (dataFormat == DataFormat.None && data is not null) ScriptLog.Warn("Data provided without specifying its format");
        this.data = data;
        this.dataFormat = dataFormat;
        if (generateId) assetId = GenerateId(data, dataFormat);
        if (data is not null && dataFormat == DataFormat.SVG) svgXml = ReadDrawing(data);
    }

    // Some drawing programs write UTF-16, which its first two bytes tell.
    public static string ReadDrawing(byte[] data) => data switch
    {
        [0xFF, 0xFE, ..] => Encoding.Unicode.GetString(data, 2, data.Length - 2),
        [0xFE, 0xFF, ..] => Encoding.BigEndianUnicode.GetString(data, 2, data.Length - 2),
        _ => StringUtil.GetUTF8StringWithoutBOM(data),
    };

    public static string GenerateId(byte[]? data, DataFormat dataFormat) =>
        MD5.Get(data) + "." + DataFormatHelper.GetExtLowerCase(dataFormat);

    public Task<bool> createAsset() => createAsset(data);

    /// <summary>Decodes the bytes, unless that was done before. False when there is nothing to decode.</summary>
    /// <param name="tryReserve">Asked before a drawing takes that many bytes, which its file does not tell beforehand.</param>
    public async Task<bool> createAsset(byte[]? data, Predicate<long>? tryReserve = null)
    {
        if (data is null) return false;
        if (assetObj is not null) return true;
        switch (dataFormat)
        {
            case DataFormat.JPG or DataFormat.PNG or DataFormat.GIF or DataFormat.BMP:
                assetObj = await DecodeBitmap(data);
                return true;
            case DataFormat.SVG:
                var (texture, viewBox) = await SpriteTranslater.GetTexture(svgXml ?? "", assetId, CancellationToken.None, tryReserve);
                svgViewBox = viewBox;
                if (texture is null) ScriptLog.Warn($"Load SVG Error: sb3Url = {VEStaticData.Sb3Url} file = {assetId}");
                emptySvg = texture is null;
                assetObj = texture ?? Placeholder();
                return true;
            case DataFormat.WAV or DataFormat.MP3:
                assetObj = await Task.Run(() => SoundUtil.FromData(dataFormat, data, assetId));
                return true;
            default:
                ScriptLog.Warn($"dataFormat {dataFormat} is not supported");
                return false;
        }
    }

    public string decodeText() => Encoding.UTF8.GetString(data ?? []);

    public void encodeTextData(string text, DataFormat dataFormat, bool generateId) =>
        setData(Encoding.UTF8.GetBytes(text), dataFormat, generateId);

    public string encodeDataURI(string? contentType = null) =>
        $"data:{contentType ?? assetType.contentType};base64,{Convert.ToBase64String(data ?? [])}";

    public void dispose()
    {
        data = null;
        disposed = true;
    }

    private async Task<Texture> DecodeBitmap(byte[] data)
    {
        // A child can't bring a cut photo again from here, so it sees what there is.
        var (texture, problem) = await Task.Run(
            () => (ImageCodec.TryDecode(data, out var texture, out string? problem, acceptsPart: true) ? texture : null, problem));
        if (texture is null) ScriptLog.Error($"The picture {assetId} can't be shown: {problem}");
        return texture ?? Placeholder();
    }

    /// <summary>One transparent pixel.</summary>
    private static Texture Placeholder() => new(1, 1);
}
