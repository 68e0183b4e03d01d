/*
 * Checks that Resources finds files under an assets folder by a path without regard to case, with
 * or without extension, and by the kind of content asked for. It also checks that decoded sounds
 * are kept and that the assets folder is found from the program's own folder. The files are made
 * anew in a temporary folder for each test.
 */
namespace Engine.Tests;

public sealed class ResourcesTests : IDisposable
{
    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    /// <summary>
    /// The ".2" of "version.1.2" is no extension, so ".txt" must still be tried behind it.
    /// </summary>
    [Theory]
    [InlineData("Data/sprites", ResourceKind.Text, "Data/sprites.json")]
    [InlineData("data/SPRITES", ResourceKind.Text, "Data/sprites.json")]
    [InlineData("Data/sprites.json", ResourceKind.Text, "Data/sprites.json")]
    [InlineData("Data/sprites.json", ResourceKind.Any, "Data/sprites.json")]
    [InlineData("Data/sprites", ResourceKind.Picture, "Data/sprites.png")]
    [InlineData("Data/sprites", ResourceKind.Sound, null)]
    [InlineData("Data/version.1.2", ResourceKind.Text, "Data/version.1.2.txt")]
    [InlineData("../secret", ResourceKind.Text, null)]
    public void Files_are_found_by_path_and_kind(string path, ResourceKind kind, string? expected)
    {
        var assets = Directory.CreateDirectory(_folder.PathOf("assets", "Data")).Parent!.FullName;
        // The content of each file is its own relative path, so the bytes loaded tell which file
        // was chosen. The secret does exist, one level above the assets, so a null for it means
        // that the path was refused and not that the file was missing.
        foreach (var file in new[] { "Data/sprites.json", "Data/sprites.png", "Data/version.1.2.txt", "../secret.txt" })
            File.WriteAllText(Path.Combine(assets, file), file);
        var found = new Resources(assets).LoadBytes(path, kind);
        Assert.Equal(expected, found is null ? null : System.Text.Encoding.UTF8.GetString(found));
    }

    [Fact]
    public void Sound_is_decoded_once()
    {
        File.WriteAllBytes(_folder.PathOf("pop.wav"), new AudioClip("", [0.5f], 1, 8000).ToWav());
        File.WriteAllText(_folder.PathOf("broken.wav"), "RIFF");
        var resources = new Resources(_folder.FullName);
        Assert.NotNull(resources.LoadSound("pop"));
        // Both spellings must lead to the same object, so the sound is kept by the file found and
        // not only by the name asked for.
        Assert.Same(resources.LoadSound("pop"), resources.LoadSound("Pop"));
        Assert.Null(resources.LoadSound("broken"));
    }

    [Fact]
    public void Assets_are_found_above_the_program()
    {
        var program = Directory.CreateDirectory(_folder.PathOf("bin", "Debug")).FullName;
        var assets = Directory.CreateDirectory(_folder.PathOf("assets")).FullName;
        // The search starts in bin/Debug and has to climb two levels to the folder that contains
        // the assets.
        Assert.Equal(assets, ProgramFolders.FindAssets(program));
    }
}
