namespace Tessary.Platforms;

/// <summary>A chosen file is damaged, too large or no picture.</summary>
public sealed class UnreadablePictureException(string fileName) : Exception($"{fileName} can't be read as a picture.")
{
    /// <summary>Without its folder.</summary>
    public string FileName { get; } = fileName;
}
