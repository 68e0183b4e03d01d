using Google.FlatBuffers;

namespace Tessary.Host;

// The builders that the format's conventions give each table. All items of vectors take four bytes.

internal partial struct RoleInfo
{
    public static Offset<RoleInfo> CreateRoleInfo(
        FlatBufferBuilder builder, StringOffset name, VectorOffset md5, VectorOffset info, VectorOffset tags, RoleType type,
        StringOffset json)
    {
        StartRoleInfo(builder);
        AddJson(builder, json);
        AddTags(builder, tags);
        AddInfo(builder, info);
        AddMd5(builder, md5);
        AddName(builder, name);
        AddType(builder, type);
        return EndRoleInfo(builder);
    }

    public static void StartRoleInfo(FlatBufferBuilder builder) => builder.StartTable(Slots);
    public static void AddName(FlatBufferBuilder builder, StringOffset name) => builder.AddOffset(NameSlot, name.Value, 0);
    public static void AddMd5(FlatBufferBuilder builder, VectorOffset md5) => builder.AddOffset(Md5Slot, md5.Value, 0);
    public static void AddInfo(FlatBufferBuilder builder, VectorOffset info) => builder.AddOffset(InfoSlot, info.Value, 0);
    public static void AddTags(FlatBufferBuilder builder, VectorOffset tags) => builder.AddOffset(TagsSlot, tags.Value, 0);
    public static void AddType(FlatBufferBuilder builder, RoleType type) => builder.AddSbyte(TypeSlot, (sbyte)type, 0);
    public static void AddJson(FlatBufferBuilder builder, StringOffset json) => builder.AddOffset(JsonSlot, json.Value, 0);
    public static Offset<RoleInfo> EndRoleInfo(FlatBufferBuilder builder) => new(builder.EndTable());

    public static void StartMd5Vector(FlatBufferBuilder builder, int count) => builder.StartItems(count);
    public static void StartInfoVector(FlatBufferBuilder builder, int count) => builder.StartItems(count);
    public static void StartTagsVector(FlatBufferBuilder builder, int count) => builder.StartItems(count);

    public static VectorOffset CreateMd5Vector(FlatBufferBuilder builder, StringOffset[] files) =>
        builder.CreateItems(files, file => builder.AddOffset(file.Value));

    public static VectorOffset CreateInfoVector(FlatBufferBuilder builder, float[] numbers) =>
        builder.CreateItems(numbers, builder.AddFloat);

    public static VectorOffset CreateTagsVector(FlatBufferBuilder builder, StringOffset[] tags) =>
        builder.CreateItems(tags, tag => builder.AddOffset(tag.Value));

    /// <summary>The same as <see cref="CreateMd5Vector"/>, because offsets can't be copied.</summary>
    public static VectorOffset CreateMd5VectorBlock(FlatBufferBuilder builder, StringOffset[] files) => CreateMd5Vector(builder, files);

    /// <summary>The same as <see cref="CreateTagsVector"/>, because offsets can't be copied.</summary>
    public static VectorOffset CreateTagsVectorBlock(FlatBufferBuilder builder, StringOffset[] tags) => CreateTagsVector(builder, tags);

    /// <summary>In one copy. Offsets can't be copied so: each is relative to its own place.</summary>
    public static VectorOffset CreateInfoVectorBlock(FlatBufferBuilder builder, float[] numbers)
    {
        StartInfoVector(builder, numbers.Length);
        builder.Add(numbers);
        return builder.EndVector();
    }
}

internal partial struct RoleInfos
{
    public static Offset<RoleInfos> CreateRoleInfos(FlatBufferBuilder builder, VectorOffset infos)
    {
        StartRoleInfos(builder);
        AddInfos(builder, infos);
        return EndRoleInfos(builder);
    }

    public static void StartRoleInfos(FlatBufferBuilder builder) => builder.StartTable(1);
    public static void AddInfos(FlatBufferBuilder builder, VectorOffset infos) => builder.AddOffset(0, infos.Value, 0);
    public static Offset<RoleInfos> EndRoleInfos(FlatBufferBuilder builder) => new(builder.EndTable());

    public static void StartInfosVector(FlatBufferBuilder builder, int count) => builder.StartItems(count);

    public static VectorOffset CreateInfosVector(FlatBufferBuilder builder, Offset<RoleInfo>[] infos) =>
        builder.CreateItems(infos, info => builder.AddOffset(info.Value));

    /// <summary>The same as <see cref="CreateInfosVector"/>, because offsets can't be copied.</summary>
    public static VectorOffset CreateInfosVectorBlock(FlatBufferBuilder builder, Offset<RoleInfo>[] infos) =>
        CreateInfosVector(builder, infos);

    public static void FinishRoleInfosBuffer(FlatBufferBuilder builder, Offset<RoleInfos> root) => builder.Finish(root.Value);

    public static void FinishSizePrefixedRoleInfosBuffer(FlatBufferBuilder builder, Offset<RoleInfos> root) =>
        builder.FinishSizePrefixed(root.Value);
}

file static class Vectors
{
    public static void StartItems(this FlatBufferBuilder builder, int count) => builder.StartVector(sizeof(int), count, sizeof(int));

    /// <summary>Buffers are written from their end.</summary>
    public static VectorOffset CreateItems<T>(this FlatBufferBuilder builder, T[] items, Action<T> add)
    {
        builder.StartItems(items.Length);
        for (int i = items.Length - 1; i >= 0; i--) add(items[i]);
        return builder.EndVector();
    }
}
