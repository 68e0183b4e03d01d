namespace Tessary.IDEGUI;

/// <summary>A row of the file dialog.</summary>
internal sealed record FolderEntry(string Name, string Path, bool IsFolder)
{
    /// <summary>Folders first, then the files with one of the extensions, or all. Null when the folder can't be read.</summary>
    /// <param name="folder">Empty for the drives of the computer.</param>
    public static List<FolderEntry>? List(string folder, IReadOnlyCollection<string> extensions)
    {
        try
        {
            if (folder.Length == 0) return [.. Directory.GetLogicalDrives().Select(drive => new FolderEntry(drive, drive, IsFolder: true))];
            var options = new EnumerationOptions { IgnoreInaccessible = false }; // leaves out hidden files
            return
            [
                .. new DirectoryInfo(folder).EnumerateFileSystemInfos("*", options)
                    .Where(item => item is DirectoryInfo || Fits(item.Extension))
                    .Select(item => new FolderEntry(item.Name, item.FullName, item is DirectoryInfo))
                    .OrderBy(entry => !entry.IsFolder)
                    .ThenBy(entry => System.IO.Path.GetFileNameWithoutExtension(entry.Name), StringComparer.OrdinalIgnoreCase),
            ];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }

        bool Fits(string extension) =>
            extensions.Count == 0 || extensions.Contains(extension.TrimStart('.'), StringComparer.OrdinalIgnoreCase);
    }
}
