namespace TestKit;

/// <summary>A new empty folder, deleted with all that is in it when it is disposed.</summary>
public sealed class TempFolder : IDisposable
{
    public string FullName { get; } = Directory.CreateTempSubdirectory("tessary-test").FullName;

    public string PathOf(params string[] names) => Path.Combine([FullName, .. names]);

    /// <returns>The path of the new file.</returns>
    public string Write(string name, byte[] bytes)
    {
        File.WriteAllBytes(PathOf(name), bytes);
        return PathOf(name);
    }

    public void Dispose() => Directory.Delete(FullName, recursive: true);
}
