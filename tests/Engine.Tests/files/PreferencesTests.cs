/*
 * Checks Preferences, which keeps typed values in a file that several instances may share, and two
 * helpers that choose folders and file names. Each test gets its own temporary folder, removed by
 * Dispose. Setting a value changes only the instance at hand, Save brings it to the file, and
 * Refresh takes in what others have saved.
 */
namespace Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    private readonly TempFolder _folder = new();

    private string PathOf(string name) => _folder.PathOf(name);

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void Saved_values_are_there_next_time()
    {
        // The folder "new" does not exist yet, so Save has to create it.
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
        // A value of another type counts as absent: asking for the text as a number gives the
        // fallback of 7.
        Assert.Equal((7, false, false), (second.GetInt("text", 7), second.Has("gone"), second.Has("never saved")));
    }

    [Fact]
    public void Windows_that_share_a_file_keep_what_the_others_saved()
    {
        var first = new Preferences(PathOf("p"));
        first.Set("same", 1);
        first.Set("deleted", 1);
        first.Save();
        // The second instance reads the file as the first one saved it. From here on each knows
        // something that the other does not.
        var second = new Preferences(PathOf("p"));
        second.Set("same", 2);
        second.Set("unseen", 2);
        second.Set("kept", 2);
        second.Save();
        first.Set("same", 1); // for this window nothing changes, but it chose last
        first.Delete("deleted");
        first.Delete("unseen"); // though it has never read it
        // Only what this instance set or deleted may go over the file. Writing all it knows would
        // lose "kept", which it has never seen.
        first.Save();

        second.Refresh();
        Assert.All([second, new Preferences(PathOf("p"))], it =>
            Assert.Equal((1, 2, false, false), (it.GetInt("same"), it.GetInt("kept"), it.Has("deleted"), it.Has("unseen"))));
    }

    [Fact]
    public void File_that_breaks_or_goes_missing_meanwhile_costs_no_setting()
    {
        var preferences = new Preferences(PathOf("p"));
        preferences.Set("a", 1);
        // Each round saves, harms the file, refreshes and counts b up by one. An unreadable or
        // missing file must not empty the values in memory, so a stays 1 and b reaches 2.
        foreach (Action harm in new Action[] { () => File.WriteAllText(PathOf("p"), "{"), () => File.Delete(PathOf("p")) })
        {
            preferences.Save();
            harm();
            preferences.Refresh();
            preferences.Set("b", preferences.GetInt("b") + 1);
        }
        Assert.True(preferences.Save());
        var next = new Preferences(PathOf("p"));
        Assert.Equal((1, 2), (next.GetInt("a"), next.GetInt("b")));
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
        // The file at p now holds the new settings, so the damaged text must have been kept under
        // some other name in the same folder.
        Assert.Contains(Directory.GetFiles(_folder.FullName), file => File.ReadAllText(file) == text);
    }

    [Theory]
    [InlineData("home", true)]
    [InlineData("a file/home", false)]
    [InlineData("", false)]
    public void Data_has_a_place_though_the_home_folder_is_closed(string home, bool isUsed)
    {
        // A plain file stands where the second case needs a folder, so its home can't be created.
        // Another folder must then be given, and it has to exist.
        File.WriteAllText(PathOf("a file"), "");
        if (home.Length > 0) home = PathOf(home);
        var folder = ProgramFolders.UserData("engine-tests", home);
        Assert.True(Directory.Exists(folder));
        // The comparison covers both outcomes: the wanted home is used when possible, and
        // otherwise the answer must differ from it.
        Assert.Equal(isUsed, folder == Path.Combine(home, "engine-tests"));
    }

    /// <summary>
    /// Only an offered extension counts as one, whatever its case. The ".0" of "Cat 2.0" is part of
    /// the name, so the first extension of the filter is appended.
    /// </summary>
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
