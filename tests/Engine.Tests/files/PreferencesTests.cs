namespace Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    private readonly TempFolder _folder = new();

    private string PathOf(string name) => _folder.PathOf(name);

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void Saved_values_are_there_next_time()
    {
        var first = new Preferences(PathOf("new/preferences.json"));
        first.Set("text", "猫 \"cat\"\n");
        first.Set("int", int.MinValue);
        first.Set("float", 0.1f);
        first.Set("gone", 1);
        first.Delete("gone");
        Assert.True(first.Save());
        first.Set("never saved", 1);

        var second = new Preferences(PathOf("new/preferences.json"));
        Assert.Equal(("猫 \"cat\"\n", int.MinValue, 0.1f), (second.GetString("text"), second.GetInt("int"), second.GetFloat("float")));
        Assert.Equal((7, false, false), (second.GetInt("text", 7), second.Has("gone"), second.Has("never saved")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"a\":")]
    [InlineData("[1,2]")]
    public void Damaged_file_starts_afresh_and_stays_readable_for_repair(string text)
    {
        File.WriteAllText(PathOf("p"), text);
        var preferences = new Preferences(PathOf("p"));
        Assert.Equal(3, preferences.GetInt("a", 3));
        preferences.Set("a", 1);
        Assert.True(preferences.Save());
        Assert.Equal(1, new Preferences(PathOf("p")).GetInt("a"));
        Assert.Contains(Directory.GetFiles(_folder.FullName), file => File.ReadAllText(file) == text);
    }

    [Theory]
    [InlineData("home", true)]
    [InlineData("a file/home", false)]
    [InlineData("", false)]
    public void Data_has_a_place_though_the_home_folder_is_closed(string home, bool isUsed)
    {
        File.WriteAllText(PathOf("a file"), "");
        if (home.Length > 0) home = PathOf(home);
        var folder = ProgramFolders.UserData("engine-tests", home);
        Assert.True(Directory.Exists(folder));
        Assert.Equal(isUsed, folder == Path.Combine(home, "engine-tests"));
    }

    [Theory]
    [InlineData("/home/Cat", "/home/Cat.sb3")]
    [InlineData("/home/Cat 2.0", "/home/Cat 2.0.sb3")]
    [InlineData("/home/Cat.SB3", "/home/Cat.SB3")]
    [InlineData("/home/cats.zip/Cat.sb2", "/home/cats.zip/Cat.sb2")]
    public void Saved_files_have_an_extension_that_was_offered(string chosen, string expected) =>
        Assert.Equal(expected, SdlFileDialogs.WithExtension(chosen, [new FileFilter("Projects", "sb3", "sb2")]));

    [Fact]
    public void A_dialog_that_answers_with_an_empty_path_was_cancelled() => Assert.Null(SdlFileDialogs.ChoiceOf([""]).Path);
}
