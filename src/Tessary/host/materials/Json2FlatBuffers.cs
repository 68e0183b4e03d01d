using Google.FlatBuffers;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Host;

internal static class Json2FlatBuffers
{
    /// <summary>
    /// The buffer of <see cref="RoleInfos"/> for a catalogue's file. Entries without a name or a file are left out. Any thread.
    /// </summary>
    /// <exception cref="JsonException">The text is no catalogue.</exception>
    public static byte[] Json2FBBytes(string jsonStr, RoleType type)
    {
        var builder = new FlatBufferBuilder(jsonStr.Length + 1);
        Offset<RoleInfo>[] entries =
        [
            .. As<JArray>(JsonExtension.Parse(jsonStr)).Select(As<JObject>)
                .Where(entry => entry.ContainsKey("name") && entry.ContainsKey("md5")).Select(entry => Write(builder, entry, type)),
        ];
        RoleInfos.FinishRoleInfosBuffer(builder, RoleInfos.CreateRoleInfos(builder, RoleInfos.CreateInfosVector(builder, entries)));
        return builder.SizedByteArray();
    }

    private static Offset<RoleInfo> Write(FlatBufferBuilder builder, JObject entry, RoleType type)
    {
        string own = entry.GetString("md5");
        JObject? sprite = entry["json"] is { } json ? As<JObject>(json) : null;
        var further = ItemsOf(sprite, "costumes").Select(As<JObject>).Select(costume => costume.GetString("baseLayerMD5", own));
        return RoleInfo.CreateRoleInfo(
            builder,
            builder.CreateString(entry.GetString("name")),
            RoleInfo.CreateMd5Vector(builder, Texts(further.Where(file => file != own).Prepend(own))),
            RoleInfo.CreateInfoVector(builder, [.. ItemsOf(entry, "info").Select(number => number.GetFloat())]),
            RoleInfo.CreateTagsVector(builder, Texts(ItemsOf(entry, "tags").Select(tag => tag.GetString()))),
            type,
            builder.CreateString(sprite?.ToString(Formatting.None) ?? ""));

        StringOffset[] Texts(IEnumerable<string?> texts) => [.. texts.Select(text => builder.CreateString(text))];
    }

    private static JArray ItemsOf(JObject? record, string key) => record?[key] is { } items ? As<JArray>(items) : [];

    private static T As<T>(JToken? token) where T : JToken =>
        token as T ?? throw new JsonException($"{token?.Path} is no {typeof(T).Name}.");
}
