/*
 * Converts the costume and sound records of a document to data objects and back. Reading goes
 * through a RecordReader, which notes the keys it is asked for, so that TakeRest can hand the
 * remaining ones to unknownKeys. Writing builds the known keys from the data and then adds those
 * kept ones. A key that is newly read here must therefore also be written, or it is lost with the
 * next save. Pictures and sounds themselves are loaded elsewhere, from the names found here.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Projects;

internal static partial class Sb3
{
    /// <summary>Marks the costumes of the older format, which shows a drawing whole, whatever canvas its file states.</summary>
    public const string ShowsWholeKey = "showsWhole";

    private static CostumeData DeserializeCostumeRecord(JObject record)
    {
        // LoadCostumeOf reads this mark from the record itself. Left unasked, it would land in
        // unknownKeys and be written out again with the costume.
        var json = new RecordReader(record).Skip(ShowsWholeKey);
        // The format comes from dataFormat, else from runtimeFormat inside assetType, else it is
        // png. Since assetType is taken from the record and not through the reader, it stays among
        // the unknown keys.
        string format = json.GetString("dataFormat", record["assetType"].GetString("runtimeFormat", "png"));
        string assetId = json.GetString("assetId");
        // The initializers run in the order they are written, so TakeRest has to stay last.
        // Without md5ext, asset "abc" of format "svg" gets "abc.svg". A resolution below 0.01,
        // which includes the 0 that ReadNumber gives for a missing one, becomes 1.
        return new CostumeData
        {
            name = json.GetString("name"),
            assetId = assetId,
            dataFormat = format,
            md5 = json.GetString("md5ext", $"{assetId}.{format}"),
            bitmapResolution = ReadNumber(json, "bitmapResolution") is >= 0.01 and var resolution ? resolution : 1,
            rotationCenterX = ReadNumber(json, "rotationCenterX"),
            rotationCenterY = ReadNumber(json, "rotationCenterY"),
            textLayerMD5 = json.GetString("textLayerMD5"),
            unknownKeys = json.TakeRest(),
        };
    }

    private static SoundData DeserializeSoundRecord(JObject record)
    {
        var json = new RecordReader(record);
        return new SoundData
        {
            name = json.GetString("name"),
            assetId = json.GetString("assetId"),
            dataFormat = json.GetString("dataFormat"),
            md5 = json.GetString("md5ext", $"{json.GetString("assetId")}.{json.GetString("dataFormat")}"),
            format = json.GetString("format"),
            rate = json.GetInt("rate"),
            sampleCount = json.GetInt("sampleCount"),
            unknownKeys = json.TakeRest(),
        };
    }

    public static JObject SerializeCostume(CostumeData costume)
    {
        // The id is cut from md5, not taken from the assetId field: "abc.svg" gives "abc".
        var json = new JObject
        {
            ["assetId"] = StringUtil.SplitFirst(costume.md5, ".")[0],
            ["name"] = costume.name,
            ["bitmapResolution"] = Finite(costume.bitmapResolution),
            ["md5ext"] = costume.md5,
            ["dataFormat"] = costume.dataFormat.ToLowerInvariant(),
            ["rotationCenterX"] = Finite(costume.rotationCenterX),
            ["rotationCenterY"] = Finite(costume.rotationCenterY),
        };
        UnknownKeys.Add(json, costume.unknownKeys);
        return json;
    }

    public static JObject SerializeSound(SoundData sound)
    {
        var json = new JObject
        {
            ["assetId"] = StringUtil.SplitFirst(sound.md5, ".")[0],
            ["name"] = sound.name,
            ["dataFormat"] = sound.dataFormat.ToLowerInvariant(),
            ["format"] = sound.format,
            ["rate"] = sound.rate,
            ["sampleCount"] = sound.sampleCount,
            ["md5ext"] = sound.md5,
        };
        UnknownKeys.Add(json, sound.unknownKeys);
        return json;
    }
}
