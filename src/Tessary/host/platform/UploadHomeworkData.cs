using Engine;

namespace Tessary.Platforms;

/// <summary>Work that a child hands in.</summary>
public sealed record UploadHomeworkData(
    IReadOnlyList<Texture> snapshots, string workName, string workIntroduce, bool useKeypad, byte[] sb3FileData);
