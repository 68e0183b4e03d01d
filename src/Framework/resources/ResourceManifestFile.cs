namespace Tessary.Framework;

/// <summary>One bundle in a manifest.</summary>
public sealed class ResourceManifestFile
{
    /// <summary>Its path in the bundle folder, in lower case: "ui/common.ab".</summary>
    public string name { get; set; } = "";

    /// <summary>The CRC-32 of its plain content.</summary>
    public uint d { get; set; }

    /// <summary>Only carried along.</summary>
    public uint d2 { get; set; }

    /// <summary>The MD5 of its file, in upper case.</summary>
    public string hash { get; set; } = "";

    public uint size { get; set; }

    public string[] dependencies { get; set; } = [];

    /// <summary>The paths of its assets.</summary>
    public string[] files { get; set; } = [];

    /// <summary>Names come from a server and become paths: none may lead out of the bundle folder, or to the manifest.</summary>
    public bool HasSafeName => name.EndsWith(ResourceModule.BundleExt, StringComparison.Ordinal)
        && !name.Any(sign => sign is '\\' or ':' || char.IsControl(sign))
        && name.Split('/').All(step => step.Trim('.', ' ').Length > 0);

    public void Deserialize(BytesReader reader)
    {
        (name, d, d2) = (reader.ReadString(), reader.ReadUint32(), reader.ReadUint32());
        (hash, size) = (reader.ReadString(), reader.ReadUint32());
        (dependencies, files) = (reader.ReadStrings(), reader.ReadStrings());
    }

    public void Serialize(BytesWriter writer)
    {
        writer.WriteString(name);
        writer.WriteUint32(d);
        writer.WriteUint32(d2);
        writer.WriteString(hash);
        writer.WriteUint32(size);
        writer.WriteStrings(dependencies);
        writer.WriteStrings(files);
    }
}
