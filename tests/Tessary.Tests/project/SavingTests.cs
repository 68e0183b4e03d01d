/*
 * Checks what a save writes: the state at the moment of the call, a file that is replaced whole or
 * not at all, and a matching asset for each costume and sound record. The constructor opens the
 * project with everything, and xUnit makes a new instance for each test, so every test may alter
 * its scene and folder freely. AssertHasItsFiles opens the saved bytes and checks records against
 * entries.
 */
using Engine;
using Tessary.Core;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.VM;
using static Tessary.Tests.Projects.ProjectFiles;

namespace Tessary.Tests.Projects;

public sealed class SavingTests : IDisposable
{
    private readonly TestScene _scene = new();
    private readonly TempFolder _folder = new();

    public SavingTests() => _scene.Await(ProjectLoader.LoadProject(EverythingProject.File, _scene.Context));

    /// <summary>
    /// Looked up by name at each use, so it finds nothing once the sprite has been removed.
    /// </summary>
    private RenderedTarget Cat => _scene["Cat"];

    [Fact]
    public void Saved_is_what_was_there_at_the_call()
    {
        string before = Sb3.Serialize(_scene.Context).ToString();
        // Not awaited yet. The changes below happen while the save is under way, and neither they
        // nor the removal of the sprite with its assets may reach the file.
        var saving = ProjectSaver.SaveProjectSb3(_scene.Context, null);
        _scene.Targets.Stage!.variables["l1"].value.ListValue!.Add("late");
        _scene.Targets.Remove(Cat);
        byte[] file = _scene.Await(saving);
        Assert.Equal(before, DocumentOf(file).ToString());
        AssertHasItsFiles(file);
    }

    [Fact]
    public void Half_an_emoji_in_a_variable_hinders_no_save()
    {
        Cat.variables["own"].value = "\uD83D"; // the first letter of a text may be that
        byte[] file = _scene.Await(ProjectSaver.SaveProjectSb3(_scene.Context, null));
        // A variable is stored as name and value, so index 1 is the value. Half a surrogate pair
        // has no form in UTF-8 and is written as the replacement character.
        Assert.Equal("\uFFFD", (string?)DocumentOf(file)["targets"]![1]!["variables"]!["own"]![1]);
    }

    [Fact]
    public void File_is_replaced_by_the_last_save_or_not_at_all()
    {
        string path = _folder.PathOf("my 作品.sb3");
        File.WriteAllText(path, "old");
        string leftover = $"{path}.{Guid.NewGuid():N}.tmp"; // of a program that was killed
        File.WriteAllText(leftover, "half");
        // With a date a day back, the file cannot belong to either of the saves started below.
        File.SetLastWriteTime(leftover, DateTime.Now.AddDays(-1));
        var first = ProjectSaver.SaveProjectSb3(_scene.Context, path);
        Cat.X = 77;
        // Starts before the first save has been awaited, so two saves aim at one path. The later
        // call has to win: the file must hold the 77 set between them.
        var second = ProjectSaver.SaveProjectSb3(_scene.Context, path);
        _scene.Await(first);
        byte[] file = _scene.Await(second);
        Assert.Equal(file, File.ReadAllBytes(path));
        Assert.Equal(77, (double)DocumentOf(file)["targets"]![1]!["x"]!);

        // A folder stands in the way.
        Assert.ThrowsAny<IOException>(() => _scene.Await(ProjectSaver.SaveProjectSb3(_scene.Context, Path.GetDirectoryName(path))));
        // The target alone may remain: the old temporary file has gone, and none of the three
        // saves has left one of its own.
        Assert.Equal([path], Directory.GetFileSystemEntries(_folder.FullName));
        // The failed save was given the folder itself as its path, so its temporary file would lie
        // beside the folder, in the parent.
        Assert.Empty(Directory.GetFiles(Path.GetDirectoryName(_folder.FullName)!, Path.GetFileName(_folder.FullName) + ".*"));
    }

    [Theory]
    [InlineData("bitmap")]
    [InlineData("drawing")]
    [InlineData("sound")]
    [InlineData("other content under the same name")]
    [InlineData("no name")]
    public void Every_record_names_a_file_that_is_there(string trouble)
    {
        var costumes = Cat.getCostumes();
        var sounds = Cat.getSounds();
        var (costume, sound) = (costumes[0], sounds[0]);
        // Each case breaks the link between a record and its bytes in another way. The costume and
        // sound are put back into the sprite's lists afterwards, so a case may also exchange them.
        switch (trouble)
        {
            case "bitmap": // as a sprite that was deleted leaves an asset shared with it
                // Keeps the decoded picture but not the bytes of its file, and the name is no
                // hash. The save has to make a new file from the picture and name it by its
                // content.
                costume.asset = new Asset(AssetType.ImageBitmap, "lost.png", DataFormat.PNG, assetObj: costume.asset!.assetObj);
                costume.md5 = "lost.png";
                break;
            case "drawing":
                // This costume belongs to the stage and also takes the first place in the sprite,
                // so two records depend on one disposed asset.
                costume = _scene.Targets.Stage!.getCostumes()[1];
                costume.asset!.dispose();
                break;
            case "sound":
                // Only the decoded sound is left, under a name and format that say MP3. The format
                // in the saved record must fit the bytes that are really written.
                sound.asset = new Asset(AssetType.Sound, "lost.mp3", DataFormat.MP3, assetObj: sound.asset!.assetObj);
                sound.md5 = "lost.mp3";
                break;
            case "other content under the same name":
                // The name is that of the old picture, the bytes are those of a blue one, so the
                // name may not be trusted without hashing the content.
                costume.asset = new Asset(AssetType.ImageBitmap, costume.md5, DataFormat.PNG, Picture(SkiaSharp.SKColors.Blue, 9, 9));
                break;
            case "no name":
                costume.md5 = "";
                break;
        }
        (costumes[0], sounds[0]) = (costume, sound);
        AssertHasItsFiles(_scene.Await(ProjectSaver.SaveProjectSb3(_scene.Context, null)));
    }

    public void Dispose()
    {
        _scene.Dispose();
        _folder.Dispose();
    }

    private static void AssertHasItsFiles(byte[] file)
    {
        var records = DocumentOf(file)["targets"]!.SelectMany(target => target["costumes"]!.Concat(target["sounds"]!)).ToArray();
        // The fixed count keeps the loop from passing on too few records. The record named "lost"
        // is counted but not looked up, as there is no file for it.
        Assert.Equal(6, records.Length);
        foreach (var record in records.Where(record => (string?)record["name"] != "lost"))
        {
            string name = (string)record["md5ext"]!;
            byte[] content = Read(file, name);
            Assert.Equal(name, $"{MD5.Get(content)}.{record["dataFormat"]}");
            // The content must also be usable: a picture or a sound that decodes, or else the
            // drawing, which is recognised by its exact bytes.
            Assert.True(ImageCodec.TryDecode(content, out _, out _) || AudioClip.Decode(content, name) is not null
                || content.AsSpan().SequenceEqual(SvgFile));
        }
    }
}
