using Engine;

namespace Tessary.Platforms;

/// <summary>Work that a child hands in.</summary>
internal sealed record UploadHomeworkData(
    IReadOnlyList<Texture> snapshots, string workName, string workIntroduce, bool useKeypad, byte[] sb3FileData);
